-- A duel: what the player holds over a fall and over a pause steers, fires and boosts as soon as he flies, by thumbs and by keys.
login()
ProfileMgr.LocalUserProfile().IsControlPad = true
RealtimeHelper.OfflineMission(GameMode.DUEL, 1, TerrainName.HD, nil)
local me
local function flies()
  me = await("his plane", function()
    local unit = BattleContext.FindCurrentPlayerUnit()
    return unit and unit:IsAlive() and unit
  end)
  await("the end of his entry", function() return me.Keeper.PlayerEnterAnimTrigger.IsFinished end)
  me.Action.PlaneProperty.ArmorRecoverPerSec = 1e6  -- nobody shall disturb him
end
local function does(what)
  await(what, function()
    return FlightAcceleration.currentAcceleration().y > 0.2 and me.Action:IsCannonFiring() and me.Action:InSpeedUp()
  end, 1)
end

local controls = {"JoystickBtns/Left/PosAdapter/Joystick", "Right/PosAdapter/Cannon", "JoystickBtns/Right/PosAdapter/JoystickSpeedUp"}
local function holdByThumbs(down)
  for i, control in ipairs(controls) do
    local place = MiddleOf(FindObject("Canvas/UIParent/HUDPage/" .. control)) + Vector2(30, 0)
    Input.FeedTouch(i, down and TouchPhase.Began or TouchPhase.Ended, place)
  end
end
local function holdByKeys(down)
  for _, key in ipairs({Key.Right, Key.Space, Key.Shift}) do Input.FeedKey(key, down) end
end

flies()
for _, holdAll in ipairs({holdByThumbs, holdByKeys}) do
  holdAll(true)
  does("all that he holds")
  shootDown(me)
  wait(Seconds(1))
  flies()
  does("the same in his next life")
  hold(Key.Back)
  open("PopPage_Pause")
  hold(Key.Back)
  closed("PopPage_Pause")
  does("the same behind a pause")
  holdAll(false)
  wait(Seconds(3))  -- the cannon gets cold
end

-- He presses the cannon anew while it is too hot.
Input.FeedKey(Key.Space, true)
await("its heat", function() return me.Action:GetCannonProgress() == 1 end, 10)
Input.FeedKey(Key.Space, false)
wait(Seconds(0.2))
Input.FeedKey(Key.Space, true)
await("its fire", function() return me.Action:IsCannonFiring() end, 5)
Input.FeedKey(Key.Space, false)

-- Of two fingers on it, one leaves.
wait(Seconds(3))
local cannon = MiddleOf(FindObject("Canvas/UIParent/HUDPage/" .. controls[2]))
for finger = 1, 2 do
  Input.FeedTouch(finger, TouchPhase.Began, cannon)
  wait(Seconds(0.1))
end
Input.FeedTouch(1, TouchPhase.Ended, cannon)
wait(Seconds(0.1))
assert(me.Action:IsCannonFiring())
Input.FeedTouch(2, TouchPhase.Ended, cannon)
wait(Seconds(0.1))
assert(not me.Action:IsCannonFiring())

-- From the brake to the boost without a gap.
for _, step in ipairs({{Key.Control, true}, {Key.Shift, true}, {Key.Control, false}}) do
  Input.FeedKey(step[1], step[2])
  wait(Seconds(0.2))
end
assert(me.Action:InSpeedUp())
Input.FeedKey(Key.Shift, false)

-- While he steers by tilting, a finger switches the boost, and a key still holds it.
ProfileMgr.LocalUserProfile().IsControlPad = false
wait(Seconds(0.2))
hold(Key.Shift, 0.2)
assert(not me.Action:InSpeedUp())
for _, isOn in ipairs({true, false}) do
  tap("HUDPage/AccBtns/PosAdapter/GravitySpeedUp/Button")
  assert(me.Action:InSpeedUp() == isOn)
end

-- Arrows that choose on a page leave the plane alone, and letters steer it meanwhile.
hold(Key.Tab)
open("PopPage_GameData")
Input.FeedKey(Key.Right, true)
wait(Seconds(0.5))
assert(math.abs(FlightAcceleration.currentAcceleration().y) < 0.01)
Input.FeedKey(Key.D, true)
wait(Seconds(0.5))
assert(FlightAcceleration.currentAcceleration().y > 0.2)
done()
