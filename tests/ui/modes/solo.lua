-- All battles that a player flies alone: locked for a newcomer, and later each one leads there and back.
login()
UserProfile.Inst():SetLevel(1)
tap("Fight")
tap("Solo")
open("SingleModePage")
for card, level in pairs({Career = 4, ["Naval Missions"] = 7, ["Solo Events"] = 13}) do
  tap(card)
  await("the reason", function() return TipsMar.Inst():AnimatedObject().label.Content == "At level " .. level end, 1)
end
Network.Answer = false
tap("Survival")
assert(open("ConfirmPage").Title == LanguageManager.GetValue("ConnectFailed"))
tap("OK")
closed("ConfirmPage")
Network.Answer = true

UserProfile.Inst():SetLevel(15)
local room = GameRoomMgr.Inst()
local function back(tab)
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
  open("SingleModePage")
  return open(tab)
end
-- The battle begins, and leads back to the tab that it was chosen on.
local function fly(mode, mission, tab)
  await("the battle", function() return room.FinishLoadBattlefield and room:IsInBattle() end)
  assert(BattleContext.GameMode == mode and BattleContext.MissionIndex == mission)
  assert(Scenes.Active().Name == TerrainName[BattleContext.TerrainName()])
  Tarn.Utils.LoadToHangar()
  return back(tab)
end

-- The career: the first mission's stars open the second one, and are there after the next login, too.
tap("Career")
open("CareerModePage")
local function career() return PageMgr.GetPage("CareerModePage").StandardModel end
local function tapMission(i)
  tap(FindObject("Canvas/UIParent/SingleModePage/Body/Tabs/CareerModePage/Scroll View/Viewport/Content/CareerRow_" .. i - 1))
end
assert(career().CareerTable[2].IsLocked)
tapMission(2)
tap("Leader")
tap("Cadet")
tapMission(1)
await("the player", BattleContext.FindCurrentPlayerUnit)
winBattle()
local sequence = FightFinishPageController.Inst()
await("the pages", function() return sequence.IsWaitingPageFinish end)
await("their end", function() return not sequence.IsWaitingPageFinish end)
if PageMgr.IsPageActice("GameOver_Career") then Tarn.Utils.LoadToHangar() end
back("CareerModePage")
local function isKept()
  return career().ShowButton == 0 and career().CareerTable[1].StarThree == "Star_career" and not career().CareerTable[2].IsLocked
end
assert(isKept() and PageMgr.GetPage("SingleModePage").StandardModel.StarNum == "3/144")
login()
tap("Fight")
tap("Solo")
tap("Career")
open("CareerModePage")
assert(isKept())
set("TaskDuel", "{}")  -- the server's word comes while he looks on
assert(career().CareerTable[2].IsLocked and PageMgr.GetPage("SingleModePage").StandardModel.StarNum == "0/144")
tap("SingleModePage/Top/Btn_Return")

-- The naval missions: without planes he has to choose them first.
tap("Naval Missions")
await("what opens it", function() return find("Win level 1 of Broken Cordon first") end)
tap("Convoy Hunt")
tap("OK")
closed("ConfirmPage")
tap("Broken Cordon")
assert(not PageMgr.IsPageActice("AntiWarshipPreparePage"))
open("SelectPlanePage")
for slot, plane in ipairs({"KD-5", "A-10", "J-7"}) do
  tap("SelectPlanePage/ShowArea/Plane/Plane" .. slot)
  tap(plane)
end
private(JsonProfile)
ProfileMgr.CoatProfile():Load('{"101": [10101]}')
assert(ProfileMgr.CoatProfile():SetActiveCoat(101, 10101, true))
hold(Key.Enter)  -- on to the mission
assert(open("AntiWarshipPreparePage").MissionPlane1 == UIDataUtils.GetNewPlanePicture(101), "the enemy wears his paint")
tap("AntiWarshipPreparePage/Top/Btn_Return")
open("LABS_NAVAL_BATTLEPage")
PageMgr.ShowBasePage("MainPage")
PageMgr.ShowBasePage("SingleModePage")  -- still closes, and must not forget the tab
Messenger.Broadcast("ChangeTitle", "Back", ModePage.MissionMode)
tap("Broken Cordon")
open("AntiWarshipPreparePage")
tap("AntiWarshipPreparePage/Body/Start")
fly(GameMode.LABS_NAVAL_BATTLE, 1, "LABS_NAVAL_BATTLEPage")

-- The next level but one wants planes that he has yet to get: he is led to them.
set("TaskWarship", '{"M1": {"1": 7, "2": 7}}')
tap("Broken Cordon")
tap("SelectPlanePage/Btn_Answer")
open("MainPage")
assert(CfgDataCollection.GetPlaneEtcInfoCfgData():GetPlaneCategory(Han.ShownPlane()) == PlaneCategory.A)

-- He has won all of a mission, and its rewards begin anew: then it is the first level again, with other planes.
give("FJ_201:1,FJ_202:1,FJ_203:1")
for slot = 0, 2 do ProfileMgr.NavalBattlePlaneProfile():ChoosePlane(201 + slot, slot, 1, PlaneCategory.A) end
local function win(reset) set("TaskWarship", '{"M1": {"1": 7, "2": 7, "3": 7}, "resetRwd": {"1": ' .. reset .. '}}') end
local tomorrow = Tarn.TimeManager.Inst():ServerTimestamp() + 86400
win(tomorrow)
tap("Fight")
tap("Solo")
tap("Naval Missions")
tap("Broken Cordon")
local prepare = open("AntiWarshipPreparePage")
assert(prepare.Step:find("3/3", 1, true) and prepare.RewardGold == 0)
win(1)
await("the first level", function() return prepare.Step:find("1/3", 1, true) and prepare.RewardGold > 0 end)
tap("AntiWarshipPreparePage/Top/Btn_Return")
local missions = open("LABS_NAVAL_BATTLEPage").StandardModel.MissionItem
local function completed(count)
  await(count .. " of 3", function() return missions[1].CompleteNum:find(count .. "/3", 1, true) end)
end
completed(1)  -- a player who has won all of it once is always a level ahead
win(tomorrow)
completed(3)
win(1)  -- the rewards begin anew while he looks on
completed(1)
tap("SingleModePage/Top/Btn_Return")

-- The level race, in both variants.
for slot = 0, 2 do ProfileMgr.LevelRacePlaneProfile():ChoosePlane(101 + slot, LevelRaceType.B, slot) end
local week = CfgDataCollection.GetLevelRaceDateLimitCfgData()
local function always(isFirst)
  week.OpenOffsetSeconds, week.CloseOffsetSeconds = 0, isFirst and 7 * 86400 or 0
  week.OpenOffsetSecondsX2, week.CloseOffsetSecondsX2 = 0, isFirst and 0 or 7 * 86400
end
always(true)
tap("Solo Events")
for _, mode in ipairs({GameMode.LEVEL_RACE, GameMode.LEVEL_RACE_X2}) do
  always(mode == GameMode.LEVEL_RACE)  -- the second one follows while he looks on
  local title = LanguageManager.GetValue("SingleActiveTitle", LocalizeUtils.GetGameModeName(mode))
  await(title, function() return PageMgr.GetPage("SingleModePage").StandardModel.TitleName == title end)
  for _, class in ipairs(open("LEVEL_RACEPage").StandardModel.ActiveItem) do
    assert(class.Attr:find("%d%%") and not class.Attr:find("+-", 1, true), class.Attr)
  end
  tap("Class B")
  fly(mode, 1, "LEVEL_RACEPage")
end
done()
