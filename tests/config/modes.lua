-- The client's own tables of modes, rewards and activities answer scripts by their getters.
wait(OpenContent())
local tables = CfgDataCollection

-- Every mission of the career has its battle, its card and its rewards.
local career, rewards = tables.GetCareerCfgData(), tables.GetCareerRewardCfgData()
local battles = {
  [GameMode.BOSS] = function(id) return tables.GetBossModeCfgData():GetBossWaveData(id) end,
  [GameMode.CANNON_ONLY] = function(id) return tables.GetCoModeCfgData():GetCOWaveData(id) end,
  [GameMode.DUEL] = function(id) return tables.GetDuelModeCfgData():GetDuelData(id) end,
  [GameMode.SCUFFLE] = function(id) return tables.GetScuffleModeCfgData():GetScuffleData(id) end,
}
local stars = 0
for _, task in ipairs(career.TaskList) do
  assert(battles[task.MissionMode](task.MissionID), task:ToString())
  assert(career:GetDisplayItem(task.MissionMode, task.MissionID), task:ToString())
  assert(rewards:GetRewardGold(task.MissionMode, task.MissionID, 1) > 0, task:ToString())
  stars = stars + #task.TaskList
end
assert(stars == career:GetMaxStarWholeCareer() and stars > 0)
assert(tables.GetSurvivalModeCfgData():GetWaveData(99).WaveID == tables.GetSurvivalModeCfgData():MaxWave())

-- A battle goes on without a panel or page that is missing.
for _, mode in pairs(GameMode) do
  local parts = BattleMode.Of(mode)
  for _, template in ipairs({parts.TopPanel, parts.Scoreboard, parts.ResultPage}) do
    assert(template == "" or Loader.UIPrefabLoader(template), GameMode[parts.Mode] .. ": battle/flow/BattleMode.cpp names " .. template .. ", which isn't there")
  end
end

assert(tables.GetGameModeTimeCfgData():GetGameTime(GameMode.REALTIME_VER_1V1) == 150)
assert(#tables.GetACTModeOpenTimeCfgData():GetModeWeek(GameMode.REALTIME_ACT_SC) == 3)
assert(tables.GetLevelRaceCfgData():GetMatchCategory(LevelRaceType.S) == PlaneCategory.S)
assert(tables.GetLevelRaceX2CfgData():GetMaxLevel(LevelRaceType.B) > 0)
assert(tables.GetLevelRaceDateLimitCfgData().CloseOffsetSeconds > 0)
assert(tables.GetLevelRaceDiffCfgData():GetDiffWithSeed(5))
tables.GetLevelRaceExtraBonusCfgData():GetRandomExtraBonus(0.5)

assert(tables.GetMedalEtcCfgData():Get1v1KillGold(1) > 0)
assert(tables.GetLeagueMatchCfgData():GetList())
assert(tables.GetOnlineGameRwdExpCfgData():GetParamValue(1, "nothing") == 0)
assert(tables.GetOnlineGameRwdGoldCfgData():GetParamIdx("nothing") == -1)
assert(tables.GetScoreCalculateCfgData().ScoreCalculateData)

assert(tables.GetExpCfgData():GetLevel(0) == 1)
assert(tables.GetPremiumCfgData():GetPremiumType(3) == PremiumType.Attack)
assert(tables.GetProductIdCfgData():ConfigFileName() == "ProductIdData")
for _, name in ipairs({"BigFightRwd", "DailyConsumeRwd", "DailyFestivalFightRwd", "DailyRechargeRwd", "SumConsumeRwd",
                       "SumFestivalFightRwd", "SumRechargeRwd"}) do
  assert(tables["Get" .. name .. "CfgData"]():GetAllPeriod())
end
assert(tables.GetBulletinCfgData():GetBulletinCfgItem(-1) == nil)
assert(tables.GetAchievementCfgData():GetAllAchievementTag())
assert(tables.GetGoldenHelmetCfgData():GetWeekIdxAtGivenTime(0) == 10)
assert(tables.GetFestivalPlaneIapPackData():GetActiveFestivalPlaneIapPackItem(DateTime()) == nil)
assert(tables.GetGrowUpCfgData():GetListNum() == #tables.GetGrowUpCfgData():GetAllGrowUpPoints())
assert(tables.GetVipCfgData():GetAll())
assert(tables.GetResExchangeCfgData_Store().DataList and tables.GetResExchangeCfgData_LuckyCoin().DataList)
assert(tables.GetStorePropCfgData():GetResExchangeItem(-1) == nil)
assert(tables.GetRepositoryCfgData():IsValidRes("nothing") == false)
assert(tables.GetLuckyChestCfgData():GetAllRewardPlaneList(-1))
assert(tables.GetOwnAvatarCfgData().DefaultAvatarBox == "1001")
done()
