-- Midnight and the end of a week, with pages open: each of them shows what the new day has, and the server agrees.
login()
local time = Tarn.TimeManager.Inst()
local function sleepUntilMidnight(days) approach(time:SecondsToTomorrow() + 86400 * (days or 0)) end

PageMgr.ShowBasePage("TaskPage", {Index = 1})
local tasks = open("Task_DailyPage")
tap(LanguageManager.GetValue("Receive"))
open("PopPage_ShowReward")
wait(RealSeconds(1))
tap("PopPage_ShowReward")
await("the end of a task", function() return tasks.TaskList[1].State == 2 end)
PageMgr.ShowPopPage("NewbiePage")
local week = open("NewbiePage")
sleepUntilMidnight()
assert(tasks.TaskList[1].State == 2 and week.LeftBtnList[2].BtnMask)
await("the next day's tasks", function() return tasks.TaskList[1].State == 1 end)
await("the second day", function() return not week.LeftBtnList[2].BtnMask and week.LeftBtnList[3].BtnMask end)
tap("NewbiePage/Panel/Btn_Close")
closed("NewbiePage")

-- On Sunday at midnight the packs of the weekend are sold no more, and the races begin anew.
sleepUntilMidnight((7 - time:ClientTrustyNowTime():DayOfWeek()) % 7)
set("TaskLevelRace", Json.Write({B = {lev = 2}}))
PageMgr.ShowBasePage("HypermarketPage", {Index = 1})
local shop = open("HypermarketPage")
open("Shop_GiftPage")
local pack = ProfileMgr.IAPRecordProfile():GetActiveWeekendOfferPack()[1]
tap(LocalizeUtils.GetIAPName(pack))
local offer = open("PopPage_GiftRwdPage")
local races = ProfileMgr.LevelRaceProfile()
assert(races:GetCurLevel(LevelRaceType.B) == 2)
await("the end of the offer", function() return offer.StandardModel.Time == LanguageManager.GetValue("Expired") end)
await("the new week", function() return races:GetCurLevel(LevelRaceType.B) == 0 end)
local diamonds = UserProfile.Inst():Diamond()
tap("PopPage_GiftRwdPage/Panel/Body/Btn_Buy")
await("a word of it", function() return TipsMar.Inst():AnimatedObject().label.Content == LanguageManager.GetValue("PackageExpired") end)
await("a list without it", function() return not FindText(LocalizeUtils.GetIAPName(pack)) end)
assert(UserProfile.Inst():Diamond() == diamonds)
assert(not shop:GetTabBtn("Package").MarkVisible)  -- he has seen what is new today

-- The midnight that ends a newcomer's first week takes its button from the main page, as nothing is left to collect.
set("NewbieRecord", Json.Write({reg = time:ServerTimestamp() - 6 * 86400, frozen = 1}))
PageMgr.ShowBasePage("MainPage")
local main = open("MainPage")
sleepUntilMidnight()
assert(main.IsOutSenvenDay)
await("the end of the first week", function() return not main.IsOutSenvenDay end)
done()
