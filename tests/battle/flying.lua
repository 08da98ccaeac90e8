-- Survival, once by tilt and once by stick, with keys only: the player turns, boosts, brakes, flies all manoeuvres, leaves the battlefield,
-- and ends in the sea.
login()
tap("Fight")
tap("Solo")

local keeper, plane, fly, action
local function flies()
  keeper = BattleContext.FindCurrentPlayerUnit().Keeper
  plane, fly, action = keeper:Owner(), keeper.FlyController, keeper:PlayerPlaneAction()
  action.PlaneProperty.ArmorRecoverPerSec = 1e5  -- nobody shall disturb him
  await("the end of his entry", function() return keeper.PlayerEnterAnimTrigger.IsFinished end)
end

-- Behind each manoeuvre all is at rest again.
local function rests()
  for _, part in ipairs({keeper.CameraOffset, keeper.CameraAero, keeper.AeroRotate, keeper.MainCamera:Owner()}) do
    local turn = part:LocalRotation() * Vector(0, 0, 1)
    if part:LocalPosition().Length > 0.1 or (turn - Vector(0, 0, 1)).Length > 0.01 then return false end
  end
  return keeper.CameraOffset:Parent() == plane
end
local function manoeuvre(key, type)
  await("new energy", function() return action.nowEnergy > 60 end)
  local energy = action.nowEnergy
  hold(key)
  await("manoeuvre " .. type, function() return fly.isAerobatic and fly.aerobaticType == type end, 1)
  assert(action.nowEnergy < energy - 15)
end
local function isOver() return not fly.isAerobatic and not fly.aerobaticLastStep end

local function turnAndBoost()
  local before = plane:Euler().y
  hold(Key.Right, 2)
  local turned = (plane:Euler().y - before) % 360
  assert(turned > 45 and turned < 80, "he has turned by " .. turned)
  Input.FeedKey(Key.Shift, true)
  Input.FeedKey(Key.Right, true)  -- so that he stays
  await("the end of the energy", function() return fly.powerState ~= PowerState.SpeedUp and action.nowEnergy < 1 end)
  assert(action:GetSpeed() > 190)
  Input.FeedKey(Key.Shift, false)
  Input.FeedKey(Key.Right, false)
  Input.FeedKey(Key.Control, true)
  wait(RealSeconds(2))
  assert(fly.powerSystem.currentSpeed < 80)
  Input.FeedKey(Key.Control, false)
  await("his usual speed", function() return fly.powerSystem.currentSpeed > 145 end, 3)
end

local function allManoeuvres()
  for key, type in pairs {[Key.Q] = 3, [Key.E] = 4, [Key.V] = 2, [Key.R] = 1} do
    manoeuvre(key, type)
    await("its end", isOver, 12)
    assert(rests(), "after manoeuvre " .. type)
  end
  manoeuvre(Key.Q, 3)
  await("the next roll", function() return not fly.isAerobatic end)
  hold(Key.E)
  await("two rolls in a row", function() return fly.isAerobatic and fly.aerobaticType == 4 end, 1)
  await("their end", isOver, 8)
  assert(rests(), "after two rolls")
end

local function steerTo(pitch)  -- by short presses, as one does
  local now = (plane:Euler().x + 180) % 360 - 180
  Input.FeedKey(Key.Down, now < pitch - 3)
  Input.FeedKey(Key.Up, now > pitch + 3)
end

local shown
Messenger.AddListener("ShowAutopilot", "bool", function(isShown) shown = isShown end)
for _, byStick in ipairs {false, true} do
  ProfileMgr.LocalUserProfile().IsControlPad = byStick
  open("SingleModePage")
  tap("Survival")
  await("the battle", BattleContext.FindCurrentPlayerUnit)
  flies()
  turnAndBoost()
  allManoeuvres()

  -- Over the edge, and back by itself.
  shown = nil
  await("the edge", function() steerTo(0) return shown end, 200)
  local place = plane:Position()
  assert(place.y >= 4500 or math.max(math.abs(place.x), math.abs(place.z)) >= 9000)
  await("the autopilot's end", function() return shown == false end, 10)

  -- A plane that dies there leaves nothing behind.
  if byStick then
    await("the edge once more", function() steerTo(0) return shown end, 200)
    shootDown(BattleContext.FindCurrentPlayerUnit())
    assert(shown == false)
  end
  await("his end", function()
    if not BattleContext.FindCurrentPlayerUnit() then return true end
    steerTo(60)
  end, 60)
  Input.FeedKey(Key.Down, false)
  Input.FeedKey(Key.Up, false)
  await("the end", BattleManager.IsGameOver)
  assert((find(LanguageManager.GetValue("YouCrashed")) ~= nil) == not byStick)  -- he reads why
  finishBattle(false)
end
done()
