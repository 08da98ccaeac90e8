-- Options: --size 1280x720
-- Where the battle's buttons are is the player's choice, for each way of steering; so are his quick commands.
login()
local settings, profile = ProfileMgr.LocalSettings(), ProfileMgr.LocalUserProfile()
local editor, body = "KeyPositionSettingPage/", "PopPage_Setting/Panel/Body/Ways/"
local function place(path) return FindObject("Canvas/UIParent/" .. path):Get(Box).AnchoredPosition end
local function isAt(path, x, y)
  local at = place(path)
  return math.abs(at.x - x) < 3 and math.abs(at.y - y) < 3
end
local function edit()
  tap("MainPage/Canvas1/Top/Economy/Settings")
  open("PopPage_Setting")
  tap(body .. "Buttons")
  open("KeyPositionSettingPage")
end

-- The missile button moves under the finger, and grows. The other way of steering keeps its own places.
edit()
local missile = editor .. "Place/Buttons/Missile"
assert(isAt(missile, -139, 134))
tap(missile .. "/Face")
drag(missile, {-200, 60})
assert(isAt(missile, -339, 194), tostring(place(missile)))
drag(editor .. "Bar/Size/Range/Handle", {172, 0})
assert(PageMgr.GetPage("KeyPositionSettingPage").SizeNum == "150%")
tap(editor .. "Bar/Btn_Save")
tap(editor .. "Bar/Choices/Stick")
assert(isAt(missile, -139, 134))
tap(missile .. "/Face")
drag(missile, {0, 100})
tap(editor .. "Bar/Btn_Close")  -- not saved
closed("KeyPositionSettingPage")

-- Four commands, and no fifth.
tap("MainPage/Canvas1/Top/Economy/Settings")
tap(body .. "Commands")
local commands = open("PopPage_Instructions")
local row = "PopPage_Instructions/Panel/Body/Rows/InstructionRow_"
for _, i in ipairs({2, 9, 4}) do tap(row .. i .. "/Switch") end
assert(commands:GetIsOnCnt() == 4 and not commands.ItemGrid[5].ItemIsOn)
tap("PopPage_Instructions/Panel/Btn_Close")
closed("PopPage_Instructions")
tap("PopPage_Setting/Panel/Btn_Close")

-- In a battle all is there.
profile.IsControlPad = false
tap("Fight")
tap("Solo")
open("SingleModePage")
tap("Survival")
await("the battle", BattleContext.FindCurrentPlayerUnit)
await("the end of his entrance", function() return not EnterAnimMgr.IsAnimPlaying() end)
local hud = PageMgr.GetPage("HUDPage")
assert(isAt("HUDPage/Right/PosAdapter/Missile", -339, 194) and #hud.CommandList == 6)
local player = BattleContext.FindCurrentPlayerUnit().Action
tap("HUDPage/Right/PosAdapter/Missile/Button")
await("the missile", function() return not player:LeftMissileReloaded() or not player:RightMissileReloaded() end, 1)
local sent
RealtimeClient.Rooms().Received:Add(function(code) sent = sent or code == 59 end)
hold(Key.Z)
hold(Key.Digit1)  -- while the list still opens
await("the command", function() return sent end, 2)

-- The editor also opens from there. What was reset but not saved does not count.
hold(Key.Back)
open("PopPage_Pause")
tap("Controls")
tap("Battle buttons")
open("KeyPositionSettingPage")
assert(Tarn.TimeEx.IsPaused() and not PageMgr.IsPageActice("HUDPage"))
tap(editor .. "Bar/Btn_Reset")
assert(isAt(missile, -139, 134))
tap(editor .. "Bar/Btn_Close")
open("HUDPage")
assert(not Tarn.TimeEx.IsPaused() and isAt("HUDPage/Right/PosAdapter/Missile", -339, 194))
tap("HUDPage/TopRight/PosAdapter/SubMenus/Button")
open("PopPage_GameData")
assert(FindObject("Canvas/UIParent/PopPage_GameData/Panel/Body/Board/GameData_Survive"))

-- What he has placed on a wider screen is still there on a narrower one.
Screen.Resize(2560, 1080)
settings:SetIsGravity(true)
settings:SetKeyPosition("Missile", "-2400,194,1.5")
hud:RefreshKeyPos()
wait(NextFrame)
assert(isAt("HUDPage/Right/PosAdapter/Missile", -2400, 194))
Screen.Resize(1280, 720)
wait(NextFrame)
wait(NextFrame)
assert(isAt("HUDPage/Right/PosAdapter/Missile", -1779, 194))
done()
