-- One pilot of the game in all that may happen to him.
wait(Stage("GalleryPage"))  -- brings content and language
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
battlefield("HD", 1)
wait(Seconds(1))

local function add(id, camp, place, yaw)
  local info = NpcUnitCreateInfo()
  info.aiID, info.camp, info.hashCode, info.unitId = id, camp, HashCodeMgr.GetHashCode(), 101
  info.position, info.rotation = place, Euler(0, yaw or 0, 0)
  return GameObjectCreator.CreateOfflineNpcUnit(info).UnitManager
end
local unit = add(11301, Camp.Red, Vector(0, 2000, 0))
local plane, brain = unit:Owner(), unit.Keeper.Control.iEntity

-- All manoeuvres end, and leave the plane upright. The last one needs a target.
local target = add(11101, Camp.Blue, Vector(0, 2000, 6000))
for _, type in ipairs {AIAerobaticType.top, AIAerobaticType.left, AIAerobaticType.right, AIAerobaticType.back, AIAerobaticType.rapidBack} do
  plane:SetPosition(Vector(0, 2000, 0))
  plane:SetEuler(Vector(0, 0, 0))
  brain.isInAerobatic, brain.aerobaticCmd = true, type
  wait(NextFrame)
  await("the end of manoeuvre " .. type, function() return not brain.isInAerobatic end, 15)
  local isBack = type == AIAerobaticType.back or type == AIAerobaticType.rapidBack
  assert(isBack == (plane:Forward().z < -0.9), "manoeuvre " .. type .. " leads the wrong way")
  assert(plane:Up().y > 0.3, "manoeuvre " .. type .. " leaves the plane upside down")
end

-- A missile comes, and he dodges it, after a moment of shock.
brain.enterAerobaticProb, brain.aerobaticReactDelay = 1, 1
target:Owner():SetPosition(plane:Position() + Vector(0, 0, 1500))
target:Owner():SetEuler(Vector(0, 180, 0))
target.Action:MissileFire(unit)
local fired = Clock.Game()
await("his manoeuvre", function() return brain.isInAerobatic end, 5)
assert(Clock.Game() > fired + 1)
await("its end", function() return not brain.isInAerobatic end, 15)

-- Too low he climbs, outside he turns back.
plane:SetPosition(Vector(0, 300, 0))
await("his climb", function() return plane:Position().y > 600 end, 15)
plane:SetPosition(Vector(8500, 2000, 0))
plane:SetEuler(Vector(0, 90, 0))
await("his way back", function() return plane:Position().x < 8000 end, 25)

-- Poses that have no direction: a target at the same place, and one straight above.
for _, above in ipairs {0, 300} do
  target:Owner():SetPosition(plane:Position() + Vector(0, above, 0))
  for _ = 1, 30 do wait(NextFrame) end
  assert(plane:Position().Length < 20000 and brain.CurrentSpeed > 0)
end

-- Two side by side don't climb away from each other, out of everybody's reach.
local pair = {add(11014, Camp.Red, Vector(0, 2000, -3000)), add(11014, Camp.Red, Vector(200, 2000, -3000))}
wait(Seconds(30))
for _, one in ipairs(pair) do
  assert(one:Owner():Position().y < 4000, "two side by side climb away")
  one:DestroyUnit(nil)
end

-- Whatever he does, his target may be gone.
for _, enter in ipairs {"EnterSearchTargetState", "EnterFireCannonState", "EnterFireMissileState", "SwitchState"} do
  target = live(target) and target or add(11101, Camp.Blue, plane:Position() + plane:Forward() * 800)
  wait(NextFrame)
  brain.sm[enter](brain.sm)
  wait(NextFrame)
  target:DestroyUnit(nil)
  wait(Seconds(2))
  assert(not brain.AttackTarget)
end

-- One who fails over a hit neither undoes it nor keeps it from the others.
expect("AIControl.OnApplyDamage")
local hurt = add(20005, Camp.Blue, Vector(0, 2000, 0))
local pilot, strength = hurt.Keeper.Control.iEntity, hurt.Action.HP
local own = pilot.PlaneAction
pilot.PlaneAction = nil
hurt.Action:ApplyDamage(unit.HashCode, 1, DamageSource.Cannon, 0)
pilot.PlaneAction = own
assert(hurt.Action.HP == strength - 1)
done()
