-- The player shoots planes down, with the cannon and with missiles, and is shot down himself. Another plane crashes.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
battlefield("HD", 2)

local destroyed = 0
Messenger.AddListener("UnitDestroy", "UnitManager", function() destroyed = destroyed + 1 end)

local keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, Vector(0, 1500, -3000), Vector(0, 0, 0), 1)
local player = keeper:PlayerPlaneAction()
assert(keeper.Root.Name == "101" and keeper.Model)
local function enemy(ahead)
  local info = NpcUnitCreateInfo()
  info.aiID, info.hashCode, info.unitId = 11001, HashCodeMgr.GetHashCode(), 102
  info.position = keeper.Root:Position() + Vector(0, 0, ahead)
  return GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
end

-- The cannon: it overheats, cools and goes on as long as the button is held.
local target = enemy(900)
player:CannonPress(true)
await("its end", function() return destroyed == 1 end)
player:CannonPress(false)
wait(NextFrame)
assert(not BattleContext.IsPlayerEnemyExist() and not live(target))

-- A missile, as soon as it is locked; the one below the left wing first.
target = enemy(1500)
await("the lock", function() return player:LockedTarget() end, 10)
local last = keeper:LeftMissile(0)
player:MissileFire(WeaponType.Missile)
wait(NextFrame) wait(NextFrame)
assert(not last:Active() and player:RightMissileReloaded())
local missile = BattleContext.GetMissileList()[1]
assert(missile.TargetUnitManager == target)
await("the hit", function() return target.Action.HP < target.Action.UnitProperty.HP end)

-- Somebody comes from behind.
target = enemy(-300)
local pilot = target.Action
pilot:MissileFire(BattleContext.PlayerUnitManager)
pilot:CannonFireStart(0, 0)
await("the player's end", function()
  if not player:IsAlive() then return true end
  pilot:CannonFire()
end)
assert(player.LastAttackHashCode == target.HashCode)
wait(NextFrame)
assert(not live(player))

-- The sea ends the next flight.
keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(102, Vector(0, 900, -3000), Vector(0, 0, 0), 1)
player = keeper:PlayerPlaneAction()
wait(Seconds(0.5))
keeper.Root:SetEuler(Vector(80, 0, 0))
await("the player's end", function() return not player:IsAlive() end)
assert(BattleContext.FindCurrentPlayerUnit() == nil)
done()
