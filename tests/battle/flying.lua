-- The player flies his own plane by keys: he turns, boosts, brakes, flies all manoeuvres, leaves the battlefield and dies.
login()
wait(Scenes.LoadAsync("HD"))
SceneObject.Create("sounds"):Add(AudioManager)
ProfileMgr.LocalUserProfile().IsControlPad = false
local keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(101, Vector(0, 1500, -3000), Vector(0, 0, 0), 3)
local plane, fly = keeper:Owner(), keeper.FlyController
local action = plane:Get("PlayerPlaneAction")
local controls = FightOperateController.Inst()
Instantiate(Loader.GameEctPrefabLoader("GestureRecognizer"))
GestureEvents.OnPresentSwipeEvt:Add(function(swipe) controls:FingerSwipe(swipe) end)  -- as the battle's page does
plane:Add(KeySwipe)
wait(Seconds(1))

-- Turning and the throttle.
hold(Key.Right, 2)
assert(plane:Euler().y > 50 and plane:Euler().y < 80)
controls:SpeedingUp()
await("the end of the energy", function() return fly.powerState ~= PowerState.SpeedUp end)
assert(action:GetSpeed() > 220 and action.nowEnergy < 0.1)
controls:SpeedingDown()
wait(Seconds(2))
assert(action:GetSpeed() < 80)
controls:CancelSpeedingDown()

-- Manoeuvres. Behind each of them all is at rest again.
local parts = {keeper.CameraOffset, keeper.CameraAero, keeper.AeroRotate, keeper.MainCamera:Owner()}
local function rests()
  for _, part in ipairs(parts) do
    local turn = part:LocalRotation() * Vector(0, 0, 1)
    if part:LocalPosition().Length > 0.1 or (turn - Vector(0, 0, 1)).Length > 0.01 then return false end
  end
  return keeper.CameraOffset:Parent() == plane
end
local function manoeuvre(key, type)
  wait(Seconds(10))  -- new energy
  local energy = action.nowEnergy
  hold(key)
  await("manoeuvre " .. type, function() return fly.isAerobatic and fly.aerobaticType == type end, 1)
  assert(action.nowEnergy < energy - 15)
end
for key, type in pairs {[Key.Q] = 3, [Key.E] = 4, [Key.V] = 2, [Key.R] = 1} do
  manoeuvre(key, type)
  await("its end", function() return not fly.isAerobatic and not fly.aerobaticLastStep end, 12)
  assert(rests(), "after manoeuvre " .. type)
end
manoeuvre(Key.Q, 3)
await("the next roll", function() return not fly.isAerobatic end)
hold(Key.E)
await("two rolls in a row", function() return fly.isAerobatic and fly.aerobaticType == 4 end, 1)
await("their end", function() return not fly.isAerobatic and not fly.aerobaticLastStep end, 8)
assert(rests(), "after two rolls")

-- Out of the battlefield and back. A plane that dies there leaves nothing behind.
local shown
Messenger.AddListener("ShowAutopilot", "bool", function(isShown) shown = isShown end)
plane:SetPosition(Vector(9100, 1500, 0))
await("the autopilot", function() return shown end, 1)
await("its end", function() return shown == false end, 10)
assert(plane:Position().x < 9000)
plane:SetPosition(Vector(0, 4600, 0))
await("the autopilot", function() return shown end, 1)
keeper.UnitManager:DestroyUnit(nil)
assert(shown == false)
done()
