-- Each mode ends on its own page, which tells how it went, what it gave, and where to go from there.
wait(Stage("GalleryPage"))
local text = LanguageManager.GetValue
local gifts = {["#originExp"] = 1200, ["#originGold"] = 800, ["#premiumAddGold"] = 80, ["#vipAddGold"] = 40, gold = 920, diamond = -1, powerShard = 3,
  ["#rewardGoldThisDay"] = 4500, ["#maxDailyGold"] = 5000}
expect("In Cache But Destroyed")
local last
local function show(name, mode, fields, result, mission)
  if last then DestroyNow(last:Owner()) end
  BattleContext.GameMode, BattleContext.MissionIndex = mode, mission or 1
  BattleStatusMgr.StartBattle()
  if GameModeHelper.IsOnlineMode(mode) then BattleStatusMgr.BattleStatus = BattleStatus_Online() end
  for field, value in pairs(fields or {}) do BattleStatusMgr.BattleStatus[field] = value end
  BattleStatusMgr.BattleResult = result or {}
  last = PageMgr.ShowPopPage(name)
  open(name)
  return last
end

-- Stars light up one after the other; only new ones give crystals. Then the rewards come.
local page = show("GameOver_Career", GameMode.BOSS, {hpRemainRate = 0.456}, {newStar = 2, oldStar = 1, ["#originExp"] = 5}, 2)
await("the rewards", function() return #page.RewardList == 1 and page.IsAnimationFinished end)
local rows = page.SubTaskList
assert(rows[1].Reward == "+0" and rows[2].Reward == "+1" and rows[3].Reward == "+0")
assert(rows[2].IsCompleted and not rows[3].IsCompleted)
assert(page.ArmorRemain == text("CareerSubtaskType_HpLimit", 45) and not page.ShowTime)
for mode, mission in pairs({BOSS = "Sergeant Lv4", DUEL = "Time: 03:00", CANNON_ONLY = "Wave: 2", SCUFFLE = "Enemy ZK-9"}) do
  page = show("GameOver_Career", GameMode[mode], {}, {}, 2)
  assert(page.SubTitle == mission, page.SubTitle)  -- as its card says
end
check()

-- A tap has all rewards there at once, also before the first one has begun.
page = show("GameOver_Career", GameMode.DUEL, {}, gifts)
if page.IsAnimationFinished then wait(RealSeconds(0.15)) end
tap("GameOver_Career/Skip")
assert(page.IsAnimationFinished and page.RewardLimit == "5,000/5,000")
for i, row in ipairs(FindObject("Canvas/UIParent/GameOver_Career/Panel/Inside/List/Rewards/Cells"):Children()) do
  assert(row:LocalScale().x == 1 and row:Get(CanvasGroup).Alpha == 1)
end
local list = page.RewardList
assert(#list == 4 and list[2].RewardAmount == "+800" and list[2].RewardExtraTip == "+120" and list[4].RewardAmount == "+3")
assert(list[4].RewardName == text("Res_powerShard") and find(list[4].RewardName))
assert(list[3].RewardAmount:find(text("DailyRewardLimit"), 1, true))

local win, lose, draw = GameOver_Base.WinColor, GameOver_Base.LoseColor, GameOver_Base.DrawColor
local M = GameMode
for _, case in ipairs {
  {"GameOver_Survive", M.SURVIVAL, {}, "GAMEOVER", win, again = true},
  {"GameOver_Career", M.SCUFFLE, {}, "Result_CareerFailed", lose, again = true},
  {"GameOver_Career", M.CANNON_ONLY, {}, "Result_CareerFailed", lose, again = true},
  {"GameOver_LevelRace", M.LEVEL_RACE, {gameResult = GameResult.Win}, "Win", win},
  {"GameOver_LevelRace", M.LEVEL_RACE_X2, {}, "Result_Lose", lose},
  {"GameOver_NavalBattle", M.LABS_NAVAL_BATTLE, {gameResult = GameResult.Win, mLev = 3}, "Result_MissionComplete", win},
  {"GameOver_NavalBattle", M.LABS_NAVAL_BATTLE, {mLev = 3}, "Result_MissionFailed", lose, again = true},
  {"GameOver_NavalBattle", M.LABS_NAVAL_BATTLE, {mLev = 99}, "Result_MissionFailed", lose, error = "has no level 99"},
  {"GameOver_PvP", M.REALTIME_VER_2V2, {gameResult = GameResult.Lose, camp = Camp.Red, score_blue = 5, score_red = 3}, "Result_Lose", lose, score = "3 : 5"},
  {"GameOver_PvP", M.REALTIME_PRACTICE_1V1, {gameResult = GameResult.Planish}, "Result_Planish", draw},
  {"GameOver_ActBDB", M.REALTIME_ACT_BDB, {gameResult = GameResult.Win}, "Result_Win", win},
  {"GameOver_ActCFB", M.REALTIME_ACT_CFB, {gameResult = GameResult.Win}, "Result_Win", win},
  {"GameOver_ActTSC", M.REALTIME_ACT_TSC, {gameResult = GameResult.Win}, "Result_Win", win},
  {"GameOver_ActSC", M.REALTIME_ACT_SC, {fightRank = 3}, "Event_Rank", win, rank = 3},
  {"GameOver_ActSC", M.REALTIME_ACT_MELEE, {fightRank = 8}, "Event_Rank", lose, rank = 8},
  {"GameOver_FreeFight", M.REALTIME_FREE_FLIGHT, {}, "GAMEOVER", win},
} do
  local name, mode, fields, title, color = table.unpack(case)
  if case.error then expect(case.error) end
  page = show(name, mode, fields)
  assert(page.Title == (case.rank and text(title, case.rank) or text(title)) and page.TitleColor == color, name .. " " .. mode)
  assert(name == "GameOver_LevelRace" or (page.Btn2Label ~= "") == (case.again or false), name .. " " .. mode)  -- races have their hours
  assert(not case.score or page.Score == case.score)
  assert(InWayOf(FindText(text("Back"))) == "")
  assert(Answer.Now():Control().Name == (page.Btn2Label ~= "" and "Btn2" or "Btn1"), name .. " " .. mode)
  check()
end

-- All kinds of rewards at once, with the longest names.
LanguageManager.Inst():SetLanguage(LanguageName.German)
gifts.diamond, gifts.powerFragment, gifts.powerCrystal = 5, 12, 2
page = show("GameOver_Survive", M.SURVIVAL, {}, gifts)
await("the rewards", function() return #page.RewardList == 6 and page.IsAnimationFinished end)
fits()
done()
