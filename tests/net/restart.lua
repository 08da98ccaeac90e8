-- A client that ends in the middle of a battle comes back to it with its next login. The battle takes five minutes, as fast clocks run on
-- while the game loads again.
local start = [[
  Scenes.Load("Level0")
  open("SelectServerPage")
  tap("SelectServerPage/Place/Btn_Start")
  local room = GameRoomMgr.Inst()
  local function battle()
    await("the battle", function() return room:IsInBattle() and room.FinishLoadBattlefield end, 300)
    return await("the plane", function()
      local player = BattlefieldMgr.Inst().Player
      return player and player.Bridge and player
    end)
  end
]]
partner("Eve", start .. [[
  open("MainPage")
  SelectPlaneManager.SetPlaneList(GameMode.REALTIME_VER_4V4, {101, 102, 103})
  RealtimeHelper.GroupAutoMatch(GameMode.REALTIME_VER_4V4, 0, nil, 0, true)
  battle()
  wait(Seconds(5))
  done()
]])()
partner("Eve", start .. [[
  local own = battle()
  assert(room.GameMode == GameMode.REALTIME_VER_4V4 and own.ActorNr == 1)
  done()
]])()
done()
