-- Each online mode but duels, from the match to its result, against pilots of the services.
login()
local text, M, room = LanguageManager.GetValue, GameMode, GameRoomMgr.Inst()
local profile = ProfileMgr.PlaneProfile()
profile:SetExercisePlane(101)

local function fly(mode)
  local asked = mode == M.REALTIME_FREE_FLIGHT and RealtimeHelper.FreeFightMatch() or RealtimeHelper.GroupAutoMatch(mode, 0, nil, 60, true)
  await("the battle", function() return room:IsInBattle() and room.FinishLoadBattlefield and room.GameMode == mode end)
  return BattlefieldMgr.Inst()
end

for _, case in ipairs({
  {M.REALTIME_ACT_BDB, "ActBDB", units = 22},
  {M.REALTIME_ACT_CFB, "ActCFB", units = 8},
  {M.REALTIME_ACT_TSC, "ActTSC", units = 8},
  {M.REALTIME_ACT_SC, "ActSC", units = 8},
  {M.REALTIME_ACT_MELEE, "ActSC", units = 8},
}) do
  local mode, page = table.unpack(case)
  local field = fly(mode)
  await("all units", function()
    local built = 0
    for _, unit in ipairs(field.AllUnits) do built = built + (unit.Bridge and 1 or 0) end
    return built == case.units
  end)
  wait(Seconds(8))
  picture(M[mode])
  await("the end of " .. M[mode], function() return BattleManager.IsGameOver() end, 200)
  open("GameOver_" .. page)
  await("the pages", function() return not FightFinishPageController.Inst().IsWaitingPageFinish end)
  tap(text("Back"))
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
  check()
end
done()
