-- The beginning of the career, up to its first scuffle, and both races, with the record and the money after each battle.
login()
local user = UserProfile.Inst()
local status
local seen = {}

local function enemies()
  local found = {}
  for _, unit in ipairs(BattleContext.GetAllUnits()) do
    if unit.Camp ~= Camp.Blue then found[#found + 1] = unit end
  end
  return found
end
local function shootDown(unit, attacker)
  unit.Action:ApplyDamage(attacker.HashCode, 1e6, DamageSource.Cannon, 0)
  unit:DestroyUnit()
end

local function fly(mode, mission)
  BattleContext.MissionIndex = mission
  RealtimeHelper.OfflineMode(mode, TerrainName.HD)
  await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
  status = BattleStatusMgr.BattleStatus
  assert(status.gameMode == mode and status.missionID == mission)
end
local function finish(won)
  assert(BattleManager.IsGameOver() and status.gameResult == (won and GameResult.Win or GameResult.Lose))
  wait(NextFrame)
  assert(not BattleManager.Inst().IsInMovie)
  assert(not won or CameraManager.Inst():IsCurCam(CameraType.MainCam))
  assert(not PageMgr.IsPageActice("HUDPage"))
  local result = BattleStatusMgr.BattleResult
  local gold, exp = user.Gold + result.gold, user.Exp
  local sequence = FightFinishPageController.Inst()
  await("the pages", function() return sequence.IsWaitingPageFinish end)
  await("their end", function()
    for page, button in pairs({LevelUpPage = "Btn_Quit", PopPage_PlaneUnlock = "Btn_Close"}) do
      if PageMgr.IsPageActice(page) and PageMgr.GetPage(page):IsOpen() then
        seen[page] = true
        tap(page .. "/Place/" .. button)
        closed(page)
      end
    end
    return not sequence.IsWaitingPageFinish
  end)
  await("the payment", function() return user.Gold == gold end)
  assert(user.Exp == exp)
  tap(LanguageManager.GetValue("Back"))
  await("the way back", function() return Scenes.Find("Level3").Loaded end)
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
  check()
  return result
end
-- All that come, until the battle is over.
local function win()
  await("the victory", function()
    local player = BattleContext.FindCurrentPlayerUnit()
    for _, unit in ipairs(player and enemies() or {}) do
      if live(unit) then shootDown(unit, player) end
    end
    return BattleManager.IsGameOver()
  end, 2000)
end

for _, task in ipairs(CfgDataCollection.GetCareerCfgData(true).TaskList) do
  fly(task.MissionMode, task.MissionID)
  if task.MissionMode == GameMode.CANNON_ONLY then
    Messenger.Broadcast("PlayerFireCannon", 21)
    Messenger.Broadcast("PlayerCannonHitTarget")
  end
  win()
  local result = finish(true)
  assert(result.newStar == 3 and CareerRecordMgr.Inst():GetStarNum(task.MissionMode, task.MissionID) == 3)
  if task.MissionMode == GameMode.SCUFFLE then break end
end

assert(seen.LevelUpPage and seen.PopPage_PlaneUnlock)

-- Three planes take over from each other; with the last one the race is lost.
for slot = 0, 2 do ProfileMgr.LevelRacePlaneProfile():ChoosePlane(101 + slot, LevelRaceType.B, slot) end
BattleContext.LevelRaceType = LevelRaceType.B
for mode, profile in pairs({[GameMode.LEVEL_RACE] = ProfileMgr.LevelRaceProfile, [GameMode.LEVEL_RACE_X2] = ProfileMgr.LevelRaceX2Profile}) do
  fly(mode, 1)
  win()
  finish(true)
  assert(profile():GetCurLevel(LevelRaceType.B) == 1)
end
fly(GameMode.LEVEL_RACE, 2)
for loss = 1, 3 do
  local me = await("plane " .. loss, BattleContext.FindCurrentPlayerUnit)
  assert(BattleContext.CurrentPlaneId == 100 + loss and me.Action.LifeCount == 4 - loss)
  wait(NextFrame)
  assert(PageMgr.GetPage("HUDPage").LeftLifeAmt == 4 - loss)
  shootDown(me, me)
end
assert(status.pkc == 3)
finish(false)

-- Nobody was shot down: the duel is lost by its time.
fly(GameMode.DUEL, 1)
await("the end", BattleManager.IsGameOver, 2000)
assert(finish(false).gold == 0)
done()
