-- The hub of the activities: on each tab there is something to do, and each claim gives what its pop-up shows.
login()
setClock("2026-12-01 10:00:00")  -- midnight comes where he wants it
-- All that the player has of what the pop-ups may show.
local function owned(id) return ResHelper.GetResAmount(id) end
local function claimed(before, page)
  for _, row in ipairs(page.RewardList) do
    local id = row.Target.resId
    if row.Active and before[id] then
      assert(owned(id) == before[id] + row.Amt, "The pop-up shows " .. row.Amt .. " " .. id .. ", but " .. owned(id) - before[id] .. " came")
    end
  end
end
local kinds = {"gold", "diamond", "powerFragment", "powerShard", "powerCrystal", "keyC", "coinF", "darkCrystal", "DB_101", "DB_103", "DB_104", "DB_105"}
local function claim(target, confirm)
  local before = {}
  for _, id in ipairs(kinds) do before[id] = owned(id) end
  tap(target)
  if confirm then
    open("ConfirmPage")
    tap(LanguageManager.GetValue("OK"))
  end
  claimed(before, open("PopPage_ShowReward"))
  wait(RealSeconds(1))
  tap("PopPage_ShowReward")
  closed("PopPage_ShowReward")
end

local page, hub
local function openHub()
  tap(LanguageManager.GetValue("Offers"))
  page = open("DailyFilexiblePage")
  assert(page.BtnActiveIndex == 0 and page.IsNewbieOut)
  page:OnTapChooseIndex({1})
  hub = open("Task_DailyActivePage")
  assert(#hub.BtnList == 13, "There are " .. #hub.BtnList .. " tabs")
end
openHub()

local rows = "DailyFilexiblePage/Panel/Body/Tabs/Task_DailyActivePage/Right/Task_SubExceptCouponPage/Scroll View/Viewport/Content/DailyActiveRow_"
local function choose(name)
  for _, button in ipairs(hub.BtnList) do
    if button.actType == ActivityType[name] then
      hub:BtnList_OnItemSelect(button)
      return button
    end
  end
end
local function tasks() return PageMgr.GetPage("Task_SubExceptCouponPage").ItemList end
-- The game server has counted enough for each task of the period.
local function finish(key, id)
  local amounts = {CNY = 10000, USD = 10000}
  for _, row in ipairs(tasks()) do amounts[row.targetType] = 100000 end
  local now = Tarn.TimeManager.Inst():ServerTimestamp()
  set("OAProfile", Json.Write({[key] = {id = id, tm = now, rcv = 0, amt = amounts}}))
end
-- What is no activity has no tasks, and changes nothing.
PageMgr.GetPage("Task_SubExceptCouponPage"):RefreshPage(ActivityType.End)
-- What is still to do leads there. A newcomer, who can't do it yet, reads why and stays.
choose("SumConsume")
local exp = UserProfile.Inst().Exp
set("Exp", 0)
tap(rows .. "0/Action/Btn_Do")
await("the reason why not", function()
  return TipsMar.Inst():AnimatedObject().label.Content == LanguageManager.GetValue("ResearchLockedTip", {GameFuncMgr.CrtstalLimitLev()})
end)
assert(PageMgr.IsPageActice("Task_DailyActivePage"))
set("Exp", exp)
tap(rows .. "0/Action/Btn_Do")
open("RefitPage")
assert(not PageMgr.IsPageActice("DailyFilexiblePage"))
PageMgr.ShowBasePage("MainPage")
openHub()

-- What the last event has counted is forgotten at the first look.
choose("SumFight")
set("OAProfile", Json.Write({SumFFRwd = {id = 1, amt = {C = 99, W = 99, K = 99}}}))
assert(tasks()[1].PrograssNum:sub(1, 2) == "0/", tasks()[1].PrograssNum)

for name, key in pairs({DailyFight = "DailyFFRwd", SumFight = "SumFFRwd", BigFight = "BigFightRwd", DailyCharge = "DailyRecharge",
                        SumCharge = "SumRecharge", DailyConsume = "DailyConsume", SumConsume = "SumConsume"}) do
  local button = choose(name)
  assert(#tasks() >= 4 and tasks()[1].mRewardTaskState == 0, name .. " is not at its beginning")
  finish(key, button.actId)
  await("a finished task of " .. name, function() return tasks()[1].mRewardTaskState == 1 end)
  await("its red dot", function() return button.MarkVisible end)
  claim(rows .. "0/Action/Btn_Do")
  await("the end of the task", function() return tasks()[1].mRewardTaskState == 2 end)
end

-- A broken connection takes nothing: the reward is still there afterwards.
choose("FestivalLogin")
local urls, kept = ServerConfig.LoadConfig().Urls, {}
for region, url in pairs(urls) do kept[region] = url end
for region in pairs(kept) do urls[region] = "http://127.0.0.1:1/" end
tap(rows .. "0/Action/Btn_Do")
open("ConfirmPage")
for region, url in pairs(kept) do urls[region] = url end
tap(LanguageManager.GetValue("OK"))
closed("ConfirmPage")
claim(rows .. "0/Action/Btn_Do")
assert(tasks()[1].mRewardTaskState == 2 and tasks()[2].mRewardTaskState == 0)

-- Pictures count for the day and for the festival.
Client.Tell("SharePlane")
choose("DailyShare")
await("a share", function() return tasks()[1].mRewardTaskState == 1 end)
claim(rows .. "0/Action/Btn_Do")
choose("FestivalShare")
claim(rows .. "0/Action/Btn_Do")

-- A voucher takes the festival's tokens.
choose("FestivalExchange")
local token = tasks()[1].FromItemList[1].rewardId
give(token .. ":20")
await("enough tokens", function() return tasks()[1].mRewardTaskState == 1 end)
claim(rows .. "0/Action/Btn_Do", true)
assert(tasks()[1].PrograssNum == "1/10")
for _, voucher in ipairs(tasks()) do
  local gift = voucher.ToItemList[#voucher.ToItemList].rewardId
  assert(voucher.toResName ~= "" and voucher.toResName ~= gift, gift .. " has no name")
end
-- Nobody pays for a plane that he has.
local last = #tasks()
assert(tasks()[last].mRewardTaskState == 0)
give(tasks()[last].ToItemList[1].rewardId .. ":1")
await("a voucher that he needs no more", function() return tasks()[last].mRewardTaskState == 2 end)

choose("GiftCode")
local code = open("Task_SubCouponPage").StandardModel
for _, count in ipairs({1, 0}) do
  code.Code = "TEST"
  local before = owned("gold")
  code:OnTapExchange()
  if count == 1 then
    open("PopPage_ShowReward")
    wait(RealSeconds(1))
    tap("PopPage_ShowReward")
    closed("PopPage_ShowReward")
  else
    wait(RealSeconds(1))
  end
  assert(owned("gold") == before + 5000 * count)
end

-- At noon a gift waits; at midnight the open hub begins anew.
choose("DailyPeriod")
skip(Tarn.TimeManager.Inst():SecondsToTomorrow() + 12 * 3600 + 60)
await("the first tab", function() return hub.BtnList[1].BtnActive end, 5)
choose("DailyPeriod")
claim(rows .. "0/Action/Btn_Do")
approach(Tarn.TimeManager.Inst():SecondsToTomorrow() - 6 * 3600)
assert(tasks()[2].mRewardTaskState == 0)
await("the evening's gift", function() return tasks()[2].mRewardTaskState == 1 end)

-- With more of them the list is longer, and stays where he has scrolled it.
local gifts = {}
for i = 1, 12 do gifts[i] = {id = i, s = 2 * i - 2, h = 2, rwd = "gold:1"} end
CfgDataCollection.GetDailyPeriodRwdCfgData():LoadConfig(Json.Write(gifts))
choose("DailyPeriod")
wait(RealSeconds(1))
local list = PageMgr.GetPage("Task_SubExceptCouponPage").rect
list:SetPosition(1, 1)
wait(RealSeconds(4))
assert(list:Position().y == 1)

-- Notices: one is read at once, another has a gift.
page:OnTapChooseIndex({2})
local notices = open("Task_NoticePage")
assert(#notices.BtnList == 4)
await("the first one to be read", function() return not notices.BtnList[1].MarkVisible end)
notices:BtnList_OnItemSelect(notices.BtnList[2])
assert(notices.BtnList[2].MarkVisible)
claim(LanguageManager.GetValue("Receive"))
await("its red dot to go", function() return not notices.BtnList[2].MarkVisible end)

-- One that hides some hours after it was read is gone then.
CfgDataCollection.GetBulletinCfgData():GetBulletinCfgItem(notices.BtnList[2].actId).hideAfterCheck = 3600
page:OnTapChooseIndex({1})
page:OnTapChooseIndex({2})
await("the other notices", function() return #notices.BtnList == 3 end)
tap("DailyFilexiblePage/Panel/Btn_Close")
closed("DailyFilexiblePage")
check()
done()
