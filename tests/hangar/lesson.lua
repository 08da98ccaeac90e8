-- The first flight, by the keys that tilt the device, with a wrong turn and a crash: each step waits for the right thing.
-- It is flown again from the settings, and the plane that the player had chosen is back afterwards.
-- Options: --frames uneven
login()
give("FJ_201:1")
Han.Inst():FocusPlane(201, 0)
tap("MainPage/Canvas1/Top/Economy/Settings")
open("PopPage_Setting")
tap("PopPage_Setting/Panel/Body/Ways/Tutorial")
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Right")
await("the lesson", function() return Scenes.Find("Level4").Loaded and TutorialController.Exist() end)
assert(ProfileMgr.Prefs():GetInt("CurrentPlane") == 201)  -- also for one who leaves the game now

local S = FightTutorialState
local state = TutorialController.CurFTState
local function now(name, seconds)
  await(function() return name .. " in " .. S[state()] end, function() return state() == S[name] end, seconds)
end
local function continue()
  open("Tutorial_ConfirmDialog")
  tap("Tutorial_ConfirmDialog/Panel/Btn_Center")
end
local function steer(key, next)
  Input.FeedKey(key, true)
  now(next)
  Input.FeedKey(key, false)
end

continue()
open("PopPage_SelectControlMode")
assert(Tarn.TimeEx.IsPaused())
local engine = BattleContext.FindCurrentPlayerUnit().Keeper.FlyAudioSource
Frame.Pause(true)
assert(engine.Mute, "he hears his engine in another program")
Frame.Pause(false)
assert(not engine.Mute)
tap("PopPage_SelectControlMode/Panel/Body/Btn_Confirm")  -- nothing is chosen yet
hold(Key.Left)  -- the left one
hold(Key.Enter)
continue()
open("PopPage_Calibrate")
assert(Tarn.TimeEx.IsPaused())
continue()
now("c04_LeftTilt")
hold(Key.Right, 4)  -- the other left
assert(state() == S.c04_LeftTilt and not Tarn.TimeEx.IsPaused())
steer(Key.Left, "c05_RightTilt")
steer(Key.Right, "e07_FireMissile")

local player = BattleContext.FindCurrentPlayerUnit()
player.Action:ApplyDamage(0, 1e6, DamageSource.Terrain, 0)
player:DestroyUnit()
await("the reason", function() return find(LanguageManager.GetValue("YouCrashed")) end, 1)
await("a new plane", function() return BattleContext.FindCurrentPlayerUnit() ~= player and BattleContext.FindCurrentPlayerUnit() end)
wait(Seconds(3))
assert(state() == S.e07_FireMissile)
Screen.Resize(2400, 800)
await("the finger at its button", function()
  return (find("HUDTutorialPage/Finger"):Position() - find("HUDPage/Right/PosAdapter/Missile"):Position()).Length < 1
end, 1)
hold(Key.F)
now("e08_FireCannon")
Input.FeedButton(PadButton.RightTrigger, true)
now("e10_LeftRoll")
Input.FeedButton(PadButton.RightTrigger, false)
assert(find("Swipe to the left, or press RS ←"))  -- the player has taken up a controller
hold(Key.E)
wait(Seconds(6))
assert(state() == S.e10_LeftRoll)
hold(Key.Q)
now("e11_RightRoll")
hold(Key.E)
now("e17_DownRoll")
hold(Key.V)
now("e14_DialogDestroyEnemy")

-- Time stands still while he is in another program, and no page comes and goes meanwhile.
Frame.Pause(true)
wait(NextFrame)
assert(Tarn.TimeEx.IsPaused() and not PageMgr.IsPageActice("PopPage_Calibrate"))
Frame.Pause(false)
assert(not Tarn.TimeEx.IsPaused())

-- The enemy is easy prey for somebody who only turns towards him and fires when he may.
local held = {}
local function press(key, isDown)
  if (held[key] or false) ~= isDown then Input.FeedKey(key, isDown) end
  held[key] = isDown
end
local function chase()
  local me, enemy = BattleContext.FindCurrentPlayerUnit(), nil
  for _, unit in ipairs(BattleContext.GetAllUnits()) do
    if unit.Camp ~= Camp.Blue then enemy = unit end
  end
  if not me or not enemy then return end
  local plane = me:Owner()
  local way = enemy:Owner():Position() - plane:Position()
  local function along(x, y)
    local axis = plane:Rotation() * Vector(x, y, 0)
    return (axis.x * way.x + axis.y * way.y + axis.z * way.z) / way.Length
  end
  press(Key.Left, along(1, 0) < -0.1)
  press(Key.Right, along(1, 0) > 0.1)
  press(Key.Down, along(0, 1) < -0.1)
  press(Key.Up, along(0, 1) > 0.1)
  press(Key.F, me.Action:LockedTarget() ~= nil)
end
await("his end", function() chase() return state() ~= S.e14_DialogDestroyEnemy end, 60)
for key in pairs(held) do press(key, false) end

-- He may fly on, and is led again, before he goes home.
open("Tutorial_ConfirmDialog")
TutorialController.Inst():OnTapRestart()
open("PopPage_Calibrate")
assert(PageMgr.IsPageActice("HUDTutorialPage"))
continue()
now("c04_LeftTilt")
TutorialController.Inst():EnterState(S.e13_DialogFindEnemy)
shootDown(enemies()[1])  -- before he is told to
now("e16_DialogCompleteFight", 10)
continue()
arrive()
assert(ProfileMgr.PlaneProfile().CurrentPlane == 201 and not TutorialMgr.IsWork())
done()
