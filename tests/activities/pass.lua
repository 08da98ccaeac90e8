-- The season pass: a task by a deed, a level, the ticket, all rewards at once, the rankings, the next season.
login()
setClock("2026-12-01 10:00:00")  -- each season has planes of its own
login()
local profile = function() return ProfileMgr.GoldenHelmetProfile() end
PageMgr.ShowBasePage("GoldenHelmetPage", {Index = 1})
local pass = open("GoldenHelmetPage")
local tasks = open("Helmet_TaskPage")
local function see() wait(RealSeconds(1)) tap("PopPage_ShowReward") closed("PopPage_ShowReward") end

-- One of this week's tasks is done: its score makes a level.
local id = tasks.TaskList[1].taskId
set("GoldenHelmet", Json.Write({id = profile():GetSeasonId(), task = {[tostring(id)] = 1000000}}))
await("a finished task", function() return tasks.TaskList[1].TaskState == 2 end)
tap(LanguageManager.GetValue("Receive"))
open("PopPage_ShowReward")
see()
await("its score", function() return profile():GetCurrentScore() == 150 end)
assert(tasks.TaskList[1].TaskState == 3)

-- The ticket opens the golden row, and the player sees it open once.
pass:SelectTab(0)
local rewards = open("Helmet_RewardPage")
assert(rewards.HelmetLevel == 2 and rewards.GoldLockVis and not rewards.CanReceiveAll)
set("Diamond", 5000)
tap(LanguageManager.GetValue("GoldVersion"))
tap("GoldenHelmetPage/Body/Advance/Cards/Gold/Btn_Buy")
open("PurchaseConfirmPage")
tap("PurchaseConfirmPage/Panel/Body/Btn_Ok")
await("the golden row", function() return rewards.GoldUnlock and rewards.GoldUnlockVis end)
wait(RealSeconds(1))
assert(PageMgr.IsPageActice("BlockPage") and rewards.GoldUnlockVis)
await("the end of its opening", function() return not rewards.GoldUnlockVis end)
assert(not rewards.GoldLockVis and ResHelper.GetResAmount("diamond") == 4400)

-- All that he has reached, at once; then ticks show it. Until then the tab has a mark.
local tabs = pass.BtnList
assert(tabs[1].MarkVisible and not tabs[3].MarkVisible)
tap(LanguageManager.GetValue("ReceiveAll"))
open("PopPage_ShowReward")
assert(rewards.RewardList[1].Gold.State == 1)
see()
await("the ticks", function() return rewards.RewardList[1].Gold.State == 2 and rewards.RewardList[1].Silver.State == 2 end)
assert(not rewards.CanReceiveAll and rewards.RewardList[3].Silver.State == 0 and not tabs[1].MarkVisible)

-- A plane that he has already becomes what it is worth, and he reads so before.
assert(rewards.RewardList[40].Gold.rewardId == "FJ_307")
give("FJ_307:1")
set("GoldenHelmet", Json.Write({id = profile():GetSeasonId(), sc = 4000, ti = 1}))
open("LevelUpPage")
tap("OK")
closed("LevelUpPage")
local coins = ResHelper.GetResAmount("coinL")
assert(rewards.RewardList[40].Gold.reward == "coinL:1200")
rewards.RewardList[40]:OnTapGoldReceive()
assert(open("PopPage_ShowReward").RewardList[1].Amt == 1200 and ResHelper.GetResAmount("coinL") == coins + 1200)
see()

pass:SelectTab(2)
local ranks = open("Helmet_RankPage")
await("the ranking", function() return #ranks.RankList == 100 end)
for tab, fetched in ipairs({"friendRequested", "teamRequested"}) do
  ranks:OnTapBtn({tab})
  assert(ranks.InRank, "He reads that he has no place before the list has come")
  await("the list", function() return GoldenHelmetPage[fetched] end)
  assert(ranks.InRank and #ranks.RankList < 100)
end

-- The season ends while he looks. What he has earned waits until the next one begins, and then the page shows that.
local time, seasons = Tarn.TimeManager.Inst(), CfgDataCollection.GetGoldenHelmetCfgData()
local season = seasons:GetSeasonAtGivenTime(time:ServerTimestamp())
pass:SelectTab(0)
open("Helmet_RewardPage")
set("GoldenHelmet", Json.Write({id = season.id, sc = 4900, ti = 1}))
open("LevelUpPage")
tap("OK")
closed("LevelUpPage")
approach(season.closeTimestamp - time:ServerTimestamp())
await("its end", function() return rewards.LeftTime:find(LanguageManager.GetValue("TimeToCollect"), 1, true) end)
tap(LanguageManager.GetValue("ReceiveAll"))
open("PopPage_ShowReward")
see()
assert(not rewards.CanReceiveAll)
tap(LanguageManager.GetValue("MorePoints"))
local over = LanguageManager.GetValue("EventClosed_Tip1")
await("the reason why not", function() return TipsMar.Inst():AnimatedObject().label.Content == over end)

local following = seasons:GetNextSeason(time:ServerTimestamp())
approach(following.startTimestamp - time:ServerTimestamp())
await("the next season", function() return rewards.Season == following.number end)
await("its first level", function()
  return rewards.HelmetLevel == 1 and not rewards.GoldUnlock and rewards.RewardList[1].Silver.State == 1
end)

-- Two levels before the end the ticket with levels has two, and costs as much less.
local function levelUp() open("LevelUpPage") tap("OK") closed("LevelUpPage") end
set("Diamond", 1000)
set("GoldenHelmet", Json.Write({id = following.id, sc = 4700}))
levelUp()
tap(LanguageManager.GetValue("GoldVersion"))
await("the tickets", function() return pass.ShowAdvance end)
assert(pass.SaleLevel == 2 and pass.GoldPackVal == 648 and pass.OffStr == "")
tap("GoldenHelmetPage/Body/Advance/Cards/Pack/Btn_Buy")
open("PurchaseConfirmPage")
tap("PurchaseConfirmPage/Panel/Body/Btn_Ok")
open("LevelUpPage")
set("Diamond", ResHelper.GetResAmount("diamond"))  -- any other news
assert(rewards.GoldLockVis)  -- it opens where he can see that
levelUp()
assert(not rewards.GoldLockVis)
assert(rewards.HelmetLevel == 50 and ResHelper.GetResAmount("diamond") == 352)

-- This season has rewards of its own: nothing becomes coins.
coins = ResHelper.GetResAmount("coinL")
await("the end of the opening", function() return rewards.GoldUnlock and not rewards.GoldUnlockVis end)
tap(LanguageManager.GetValue("ReceiveAll"))
open("PopPage_ShowReward")
see()
assert(ResHelper.GetResAmount("coinL") == coins and ProfileMgr.CoatProfile():IsCoatAvailable(401, 40102))
check()
done()
