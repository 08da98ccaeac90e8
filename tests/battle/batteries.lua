-- Over a base: its batteries turn to a plane that comes near and hit it, until ground missiles destroy them; then a building sinks. Pilots
-- of the game find their way there, too.
-- Options: --frames uneven
login()
BattleContext.GameMode = GameMode.Demo_BDB
battlefield("HD", 1)
local Type, coords = Tarn.UnitType, CfgDataCollection.GetBaseGuardBattleCoordCfgData()

local function add(id, type, place)
  local info = NpcUnitCreateInfo()
  info.aiID, info.unitType, info.unitFlag, info.hashCode = id, type, place, HashCodeMgr.GetHashCode()
  info.position = coords:GetCoord(TerrainName.HD, place).Position
  return GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
end
local building = add(30001, Type.Building, 11)
local cannon, launcher = add(30011, Type.CannonBattery, 13), add(30021, Type.MissileBattery, 15)
local base = cannon:Owner():Position()

local keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, base + Vector(1500, 500, 0), Vector(17, 270, 0), 1)
local player = keeper:PlayerPlaneAction()
player.PlaneProperty.ArmorRecoverPerSec, player.MissilePropertyToGround.Damage = 1e5, 100
local source, own = {}, keeper.UnitManager.HashCode
Messenger.AddListener("UnitDecreaseHP", "Dictionary", function(hit)
  if hit[CloudMsgKey.HashCode] == own then source[hit[CloudMsgKey.DamageSource]] = true end
end)
local again = 0
local function approach()  -- time and again, by a shallow dive
  if Clock.Game() < again then return end
  again = Clock.Game() + 7
  keeper.Root:SetPosition(base + Vector(1500, 500, 0))
  keeper.Root:SetEuler(Vector(17, 270, 0))
end
-- A server's script chooses whom the cannon fires at.
LuaEnvManager.RunForGameServer([[override(CannonBatteryAction, "SearchNearestTarget", function()
  for _, unit in ipairs(BattleContext.GetAllUnits()) do
    if unit:IsMyself() then return unit:Owner() end
  end
end)]])
await("both weapons", function() approach() return source[DamageSource.Cannon] and source[DamageSource.Missile] end)
LuaEnvManager.RunForGameServer([[override(CannonBatteryAction, "SearchNearestTarget", nil)]])
local towards = keeper.Root:Position() - base
assert(towards.x * cannon.Keeper.Model:Find("Horizontal"):Forward().x > 0)

-- The cannon and a missile know how fast he flies, however long each frame is.
private(CannonBatteryAction) private(MissileTrace) private(LocalTrace)
local missile
await("a missile at one who flies evenly", function()
  approach()
  missile = BattleContext.GetMissileList()[1]
  return missile and missile.TargetUnitManager and missile.FlyTime < 0.2 and Clock.Game() > again - 5
end)
wait(Seconds(0.1))
for _ = 1, 30 do
  local place = keeper.Root:Position()
  wait(NextFrame)
  local speed = (keeper.Root:Position() - place).Length / Clock.Frame()
  for _, aim in ipairs {cannon.Action._speed, missile._localTrace._targetSpeed} do
    local seen = aim:PerSecond().Length
    assert(math.abs(seen / speed - 1) < 0.05, ("Aims at one who flies %.0f m/s, and he flies %.0f"):format(seen, speed))
  end
end

private(Tarn.NpcBuildingHierarchyKeeper)
local shown = building.Keeper.buildingEffect:Owner()
local height, cover = shown:Position().y, shown:Get(BuildingCoverController)
assert(cover.ConverRenderer.Values:Color("_TintColor") == cover.OpponColor, "it doesn't show whose it is")
await("the end of the base", function()
  approach()
  if player:GroundMissileLockedTarget() then player:MissileFire(WeaponType.MissileGr) end
  return not BattleContext.IsPlayerEnemyExist()
end, 400)
await("a building that sinks", function() return shown:Position().y < height - 100 end, 20)

-- Two pilots against the next one, which nobody defends.
if live(keeper) then keeper.UnitManager:DestroyUnit(nil) end
building, cannon = add(30001, Type.Building, 12), add(30011, Type.CannonBattery, 14)
local states, last = {}, {}
Messenger.AddListener("UnitDecreaseHP", "Dictionary", function(hit)
  last[hit[CloudMsgKey.HashCode]] = hit[CloudMsgKey.DamageSource]
end)
local function pilot(grade)
  local info = NpcUnitCreateInfo()
  info.aiID, info.camp, info.unitId, info.hashCode = 20000 + grade, Camp.Blue, 101, HashCodeMgr.GetHashCode()
  info.position, info.rotation = base + Vector(2500, 900, 0), Euler(0, 270, 0)
  return GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
end
local pilots, strength = {pilot(5), pilot(10)}, building.Action.HP
await("the end of the next base", function()
  -- It stands until one of them has come so near that he has to turn away.
  if not states[AIPlaneStateType.NearMoveAwayGround] then building.Action.HP = strength end
  for i, unit in ipairs(pilots) do
    if live(unit) then
      states[unit.Keeper.Control.iEntity.MajorStateMachine:CurrentStateType()] = true
    else
      assert(last[unit.HashCode] ~= DamageSource.Terrain, "a pilot has crashed")
      pilots[i] = pilot(i * 5)
    end
  end
  return not BattleContext.IsPlayerEnemyExist()
end, 900)
for _, name in ipairs {"NearDownSpeedAttackGround", "NearMoveAwayGround"} do
  assert(states[AIPlaneStateType[name]], "nobody has flown " .. name)
end
done()
