-- Whatever comes between a newcomer and the guide's next button, the guide lets go of him, and the lesson comes again later.
local S = HangarGuideState
local guide = HangarGuider.Inst
local function isFree() return not TutorialMgr.IsWork() and not PageMgr.IsPageActice("HangarTutorialPage") end
local function enterHangar()
  Tarn.Utils.LoadToHangar()
  arrive()
end
login()

-- A battle begins while he reads what has opened: its lesson, the first one since the start, comes afterwards.
PageMgr.ShowPopPage("PopPage_Unlock", {func = "friend"})
open("PopPage_Unlock")
RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
check()
assert(isFree())
enterHangar()
follow("F5_01")
TutorialMgr.StopWork()

-- His own profile, which he opened just before the lesson began, lies over it.
local main = "MainPage/Canvas1/Top/Avatar"
TutorialMgr.CompleteStage(TutorialStage.T1, true)
tap(main)
TutorialMgr.StartWork(TutorialStage.F5)
open("PopPage_Profile")
await("the end of the lesson", isFree, 3)
tap("PopPage_Profile/Top/Btn_Return")
closed("PopPage_Profile")

-- A battle begins meanwhile: it has its pause, and nothing lies over its controls.
enterHangar()
follow("F5_01")
RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
assert(isFree())
hold(Key.Back)
open("PopPage_Pause")
enterHangar()

-- He leaves the main page before the guide has said a word.
follow("F5_01")
TutorialMgr.StopWork()
PageMgr.ShowBasePage("WeaponPage")
closed("MainPage")
TutorialMgr.StartWork(TutorialStage.F5)
await("the end of the lesson", isFree, 3)
tap("WeaponPage/Top/Btn_Return")
open("MainPage")

-- This time he gets to its end. Until then it is stored, in case that the client is killed.
local function isStored()
  return Tarn.TextFileHelper.ReadTextFromFile(Folders.Writable .. "/settings.json"):find("LessonPutOff") ~= nil
end
enterHangar()
follow("F5_01")
assert(isStored())
follow("F5_02", "F5_03")
assert(isFree() and PageMgr.IsPageActice("FriendPage") and not isStored())
enterHangar()
wait(Seconds(3))
assert(isFree())
done()
