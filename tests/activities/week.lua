-- A player's first week: tasks and boxes, planes for medals, the fund.
login()
local function see()
  open("PopPage_ShowReward")
  wait(RealSeconds(1))
  tap("PopPage_ShowReward")
  closed("PopPage_ShowReward")
end
local function planes() return #ProfileMgr.PlaneProfile():OwnerPlanes() end

-- Being here is the first task. The days to come are locked.
tap(LanguageManager.GetValue("SevenDays"))
local week = open("NewbiePage")
assert(#week.LeftBtnList == 7 and #week.ItemList == 7 and week.PrograssText == "0/50")
assert(not week.LeftBtnList[1].BtnMask and week.LeftBtnList[2].BtnMask and week.LeftBtnList[1].MarkVisible)
tap("NewbiePage/Panel/Body/Scroll View/Viewport/Content/NewbieTaskRow_0/Action/Btn_Do")
see()
await("the end of the task", function() return week.ItemList[1].mRewardTaskState == 2 and week.PrograssText == "1/50" end)
week:BtnList_Click(week.LeftBtnList[2])
assert(not week.LeftBtnList[2].BtnActive)

-- A box shows what is in it, and the last one has a plane.
tap("NewbiePage/Panel/Body/Score/Boxes/ScoreBoxCell_0/Box")
open("DailySignRewardPage")
tap("DailySignRewardPage/Panel/Body/Btn_Ok")
closed("DailySignRewardPage")
local received = {}
for kind = 1, 7 do
  for day = 1, 7 do received[tostring(kind * 1000 + day)] = 1 end
end
set("NewbieRecord", Json.Write({reg = ProfileMgr.NewbieRecord().RegisterTime, frozen = 0, rcv = received}))
await("all boxes", function() return week.BottomItemList[5].State == 1 end)
local before = planes()
tap("NewbiePage/Panel/Body/Score/Boxes/ScoreBoxCell_4/Box")
see()
assert(planes() == before + 1)
tap("NewbiePage/Panel/Btn_Close")
closed("NewbiePage")

-- The other events of these days.
tap(LanguageManager.GetValue("Offers"))
open("DailyFilexiblePage")
local events = open("Task_NewbieActivePage")
assert(#events.LeftBtnList == 3 and #events.GrowUpItemList == 6)
set("OAProfile", Json.Write({GrowFund = {reg = ProfileMgr.GrowFundProfile().RegisterTime, lev = -1, CNY = 30, USD = 4.99},
                             MoH = {reg = ProfileMgr.MedalOfHonorProfile().RegisterTime, med = -1}}))
await("an open fund", function() return events.GrowUpItemList[1].mRewardTaskState == 1 end)
local diamonds = ResHelper.GetResAmount("diamond")
tap("DailyFilexiblePage/Panel/Body/Tabs/Task_NewbieActivePage/Right/Rewards/Scroll View/Viewport/Content/DailyActiveRow_0/Action/Btn_Do")
see()
assert(ResHelper.GetResAmount("diamond") == diamonds + 80)
events:BtnClick(events.LeftBtnList[2])
before = planes()
tap("DailyFilexiblePage/Panel/Body/Tabs/Task_NewbieActivePage/Right/Planes/PlaneForMedals_0")
open("PopPage_ShowReward")
wait(RealSeconds(1))
-- A tap doesn't show the plane here, so a finger that stays on it is told what it is.
Task.Run(function() drag("PopPage_ShowReward/Content/Scroll View/Viewport/Content/GotRewardCell_0", {0, 0}, 1) end)
open("LuckyRewardBubble")
closed("LuckyRewardBubble")
see()
assert(planes() == before + 1 and events.PlaneCardList[1].ItemState == 2 and events.PlaneCardList[2].ItemState == 0)
events:BtnClick(events.LeftBtnList[3])
assert(#events.GrowUpItemList == 3)
events:BtnClick(events.LeftBtnList[1])
tap(LanguageManager.GetValue("ToTheShop"))  -- the fund is filled there
open("HypermarketPage")
PageMgr.ShowBasePage("MainPage")
open("MainPage")

-- A week later all of it is over: what he has paid for still waits, and nobody is sent to pay for more.
skip(8 * 86400)
PageMgr.ShowPopPage("DailyFilexiblePage")
open("Task_DailyActivePage")
PageMgr.GetPage("DailyFilexiblePage"):OnTapChooseIndex({0})
open("Task_NewbieActivePage")
assert(events.GrowUpItemList[2].mRewardTaskState == 1 and events.IsGrowFound and not find(LanguageManager.GetValue("ToTheShop")))
check()
done()
