-- With keys only, in survival: the player does everything at once; his cannon runs hot, and his last bought round and missile are followed by free ones.
-- He shoots a plane down with each, and his flares divert missiles.
login()
for weapon, amount in pairs({[12] = 1, [22] = 10}) do
  ProfileMgr.WeaponProfile():AddWeaponAmount(weapon, amount)
  ProfileMgr.LocalUserProfile():SwitchWeapon(weapon, false)
end
tap("Fight")
tap("Solo")
open("SingleModePage")
tap("Survival")
local me = await("the battle", BattleContext.FindCurrentPlayerUnit)
local player, keeper, fly = me.Action, me.Keeper, me.Keeper.FlyController
await("the end of his entry", function() return keeper.PlayerEnterAnimTrigger.IsFinished end)
wait(Seconds(2))
player.PlaneProperty.ArmorRecoverPerSec = 1e5

local function press(down, ...)
  for _, key in ipairs {...} do Input.FeedKey(key, down) end
end
assert(player.CannonProperty.Id == 22)
press(true, Key.Right, Key.Shift, Key.Space, Key.X, Key.E)
await("all at once", function()
  return fly.flySystem.currentRotateSpeed.y > 10 and player:InSpeedUp() and player:IsCannonFiring() and player:IsDecoyActive() and player:IsAerobatic()
end, 1)
press(false, Key.Right, Key.Shift, Key.X, Key.E)
await("the heat", function() return player:GetCannonProgress() == 1 end, 5)
local burst = player.LastCannonFireId
await("the next burst", function() return player.LastCannonFireId == burst + 1 end, 5)
press(false, Key.Space)
assert(player.CannonProperty.Id == 21)

-- ---------------------------------------------------------------- two planes

local source = {}
Messenger.AddListener("UnitDecreaseHP", "Dictionary", function(hit)
  source[hit[CloudMsgKey.HashCode]] = hit[CloudMsgKey.DamageSource]
end)
-- An enemy whom his pilot leaves so far ahead of the player.
local function ahead(unit, distance)
  local plane = keeper.Root
  unit:Owner():SetPosition(plane:Position() + plane:Forward() * distance)
  unit:Owner():SetRotation(plane:Rotation())
end
local target = await("an enemy", function() return enemies()[1] end)
local hash = target.HashCode
press(true, Key.Space)
await("his end by the cannon", function()
  if not live(target) then return true end
  ahead(target, 500)
end, 60)
press(false, Key.Space)
assert(source[hash] == DamageSource.Cannon)

target = await("another enemy", function() return enemies()[1] end)
hash = target.HashCode
local shown = player.MissilePropertyToAir.Id
assert(shown == 12)
await("his end by missiles", function()
  if not live(target) then return true end
  ahead(target, 900)
  Input.FeedKey(Key.F, player:LockedTarget() ~= nil and Clock.Game() % 1 < 0.5)
end, 60)
press(false, Key.F)
assert(source[hash] == DamageSource.Missile)
assert(player.MissilePropertyToAir.Id == 11 and ProfileMgr.WeaponProfile():GetAmount(12) == 0)
await("the free missile below the wing", function() return keeper:LeftMissile(0):Child(0):Active() end)
assert(keeper:LeftMissile(0):Child(0).Name == CfgDataCollection.GetPlaneMiscCfgData():GetWeaponId2Name(11))

-- ---------------------------------------------------------------- flares

-- Of the missiles that come from behind. Without flares none loses him.
local function diverted(withFlares)
  local count = 0
  for _ = 1, 8 do
    await("ready flares", function() return player:IsDecoyReady() and not player:IsDecoyActive() end)
    target = live(target) and target or await("an enemy", function() return enemies()[1] end)
    ahead(target, -900)
    target.Action:MissileFire(me)
    local missile
    for _, flying in ipairs(BattleContext.GetMissileList()) do
      if flying.Attacker == target then missile = flying end
    end
    local lost = false
    await("its end", function()
      if live(target) then ahead(target, -900) end
      if not missile:Enabled() then return true end
      lost = lost or missile.TargetUnitManager == nil
      local near = (missile:Owner():Position() - keeper.Root:Position()).Length < 500
      Input.FeedKey(Key.X, withFlares and near)
      return lost
    end, 12)
    press(false, Key.X)
    if lost then count = count + 1 end
  end
  return count
end
player.DecoyProperty.Effect = 50  -- no luck: near enough, each of them works
local without, with = diverted(false), diverted(true)
assert(with > without + 3, with .. " with flares, " .. without .. " without")
done()
