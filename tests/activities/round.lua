-- A pilot's daily round: what he does counts, and each claim gives what its pop-up shows.
login()
setClock("2026-12-01 10:00:00")  -- a season of the pass runs
greetings()
login()
-- The money that he has, and what the pop-up adds to it.
local function money() return {gold = ResHelper.GetResAmount("gold"), diamond = ResHelper.GetResAmount("diamond")} end
local function shown(page)
  local all = {gold = 0, diamond = 0}
  for _, row in ipairs(page.RewardList) do
    local id = row.Target.resId
    if row.Active and all[id] then all[id] = all[id] + row.Amt end
  end
  return all
end
local function claim(target)
  local before = money()
  tap(target)
  local page = open("PopPage_ShowReward")
  local gift, now = shown(page), money()
  for id, amount in pairs(gift) do
    assert(now[id] == before[id] + amount, "The pop-up shows " .. amount .. " " .. id .. ", but " .. now[id] - before[id] .. " came")
  end
  wait(RealSeconds(1))  -- they appear one by one
  tap("PopPage_ShowReward")
  closed("PopPage_ShowReward")
  assert(not PageMgr.IsPageActice("LuckyRewardBubble"), "A short tap tells what the reward is")
end

-- A new season greets him, and each day the sign-in: the cell is stamped once he has seen what he got.
open("PopPage_HelmetOpen")
tap("PopPage_HelmetOpen/Panel/Btn_Close")
await("the sign-in", function()
  if PageMgr.IsPageActice("FirstPayPage") then PageMgr.Hide("FirstPayPage") end
  return PageMgr.IsPageActice("DailySignPage")
end)
local sign = open("DailySignPage")
local first = "DailySignPage/Panel/Body/Scroll View/Viewport/Content/DailySignCell_0"
assert(sign.StandardModel.ItemList[1].CanReceive and Answer.Now():Control() == find(first))
claim(first)
await("the stamp", function() return sign.StandardModel.ItemList[1].IsGet end)
tap(first)
open("DailySignRewardPage")
tap("DailySignRewardPage/Panel/Body/Btn_Ok")
closed("DailySignRewardPage")
tap("DailySignPage/Panel/Btn_Close")
closed("DailySignPage")
open("DailyFilexiblePage")
tap("DailyFilexiblePage/Panel/Btn_Close")
closed("DailyFilexiblePage")

-- Today's tasks. One is done already: he is here.
tap("Tasks")
open("Task_DailyPage")
local daily = PageMgr.GetPage("Task_DailyPage")
local rows = "TaskPage/Body/Tabs/Task_DailyPage/Scroll View/Viewport/Content/DailyTaskRow_"
-- A finger that stays on a reward is told what it is: here, and in the boxes.
local function isTold(reward)
  tap(reward)
  Task.Run(function() drag(reward, {0, 0}, 1) end)  -- he wants to read on
  wait(RealSeconds(0.8))
  open("LuckyRewardBubble")
  closed("LuckyRewardBubble")
end
isTold(rows .. "0/Rewards/TaskRewardCell_0")
tap("TaskPage/Body/Tabs/Task_DailyPage/Score/Boxes/ScoreBoxCell_4/Box")
open("PopPage_ScoreBoxRwds")
isTold("PopPage_ScoreBoxRwds/Panel/Body/Items/NamedRewardCell_0")
tap("PopPage_ScoreBoxRwds/Panel/Btn_Close")
closed("PopPage_ScoreBoxRwds")
claim(rows .. "0/TaskButtons/Waiting/Btn_Receive")
await("the score", function() return daily.ScoreStr == "10/100" end)
PageMgr.GetPage("TaskPage"):SelectTab(2)
local ladders = open("Task_AchievePage").grid
await("the ladder that has a reward", function() return ladders:Position().y < 0.9 end)
local place = ladders:Position().y
claim(LanguageManager.GetValue("Receive"))
assert(ladders:Position().y == place, "The last reward is taken, and the list leaves it")
PageMgr.GetPage("TaskPage"):SelectTab(3)
open("Task_GrowPage")
claim(LanguageManager.GetValue("Receive"))

-- Over midnight the open page gets the next day's tasks.
PageMgr.GetPage("TaskPage"):SelectTab(1)
open("Task_DailyPage")
approach(ProfileMgr.DailyTaskProfile():TimeToNextRefresh())
assert(daily.ScoreStr == "10/100")
await("tomorrow's tasks", function() return daily.ScoreStr == "0/100" end)
check()
done()
