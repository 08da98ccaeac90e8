-- Each online mode but duels, from the match to its result, against pilots of the services.
private(WatchFightMgr)
login()
setClock("2026-05-03 10:00:00")  -- a Sunday, when most of them are open
give("YG_1:1")
local text, M, room = LanguageManager.GetValue, GameMode, GameRoomMgr.Inst()
SelectPlaneManager.SetPlaneList(M.REALTIME_ACT_BDB, {101})
SelectPlaneManager.SetPlaneList(M.REALTIME_FREE_FLIGHT, {101})

local function fly(mode)
  if mode ~= M.REALTIME_FREE_FLIGHT then RealtimeHelper.GroupAutoMatch(mode, 0, nil, mode == M.REALTIME_ACT_BDB and 300 or 60, true) end
  await("the battle", function() return room:IsInBattle() and room.FinishLoadBattlefield and room.GameMode == mode end)
  return BattlefieldMgr.Inst()
end

local function leave()
  await("the result", BattleManager.IsGameOver, 320)  -- longer than any of them
  local pages = FightFinishPageController.Inst()
  await("the pages", function() return pages.IsWaitingPageFinish end)
  await("their end", function() return not pages.IsWaitingPageFinish end)
  tap(text("Back"))
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
  check()
end

-- The player shoots at both buildings of the others until they fall. Then everything stands again, once.
local function winRound(field)
  local targets = {}
  for _, unit in ipairs(field.OtherUnits) do
    if unit.UnitType == Tarn.UnitType.Building and unit.Camp ~= field.Player.Camp then targets[#targets + 1] = unit end
  end
  assert(#targets == 2)
  local hasEntered = true  -- each life begins with a flight straight ahead, which would end in the ground from there
  for _, target in ipairs(targets) do
    local fallen = target.DieCount
    await("the fall of a building", function()
      local me = field.Player
      hasEntered = me:IsAlive() and (hasEntered or EnterAnimMgr.IsAnimPlaying())
      if hasEntered and not EnterAnimMgr.IsAnimPlaying() then
        local way = Vector(300, -250, 0)
        me.Bridge:SetPositionAndRotation(target.Bridge:Position() - way, LookRotation(way))
        Messenger.Broadcast("CannonPress", true)
      end
      return target.DieCount > fallen
    end, 200)
  end
  await("the next round", function()
    for _, unit in ipairs(field.AllUnits) do
      if not (unit:IsAlive() and unit.Bridge:RootObject():Active()) then return false end
    end
    return true
  end, 20)
  assert(field.GameController:OwnScore() >= 2 and #BattleContext.GetAllUnits() == #field.AllUnits)
end

for _, case in ipairs({
  {M.REALTIME_ACT_BDB, 22},
  {M.REALTIME_ACT_CFB, 8},
  {M.REALTIME_ACT_TSC, 8},
  {M.REALTIME_ACT_MELEE, 8, 1},  -- on Monday
  {M.REALTIME_ACT_SC, 8, 1},
}) do
  local mode, units, days = table.unpack(case)
  if days then skip(days * 86400) end
  local field = fly(mode)
  assert(open("HUDPage").ExpActive == (mode ~= M.REALTIME_ACT_BDB))  -- a boost that he got during the first battle
  set("Premiums", Json.Write({["1"] = "300000@" .. Tarn.TimeManager.Inst():ServerTimestamp()}))
  await("all units", function()
    local built = 0
    for _, unit in ipairs(field.AllUnits) do built = built + (unit.Bridge and 1 or 0) end
    return built == units
  end)
  wait(Seconds(8))
  picture(M[mode])
  if mode == M.REALTIME_ACT_BDB then winRound(field) end
  if mode == M.REALTIME_ACT_SC then  -- a player who is out needn't wait for the end
    field.Player.Bridge:SetPosition(Vector(500, -900, 500))
    await("his fall", function() return field.Player.DieCount == 1 end)
    local watched = WatchFightMgr.Inst()._plane
    tap(text("NextPlane"))
    assert(WatchFightMgr.Inst()._plane ~= watched)
    Tarn.Utils.LoadToHangar()  -- he looks in again later, and is with one of the others before it gets light
    await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
    RealtimeHelper.GroupAutoMatch(mode, 0, nil, 60, true)
    await("the battle again", function() return Scenes.Find("Level4").Loaded and not Scenes.Find("Level3").Valid end)
    await("the light", function() return FadeControl.Inst().Image.Color.a < 0.8 end, 2)
    watched = WatchFightMgr.Inst()._plane
    assert(watched and (Camera.Main():Owner():Position() - watched:Owner():Position()).Length < 60, "he sees nobody")
    hold(Key.Enter)
    tap("OK")
  end
  leave()
end

-- Free flight lasts as long as he likes.
tap("REALTIME_ACTPage/Top/Btn_Return")
tap("Fight")
tap("Free Flight")
open("GroupRoomPage")
tap("GroupRoomPage/Body/Btn_Right")
local field = fly(M.REALTIME_FREE_FLIGHT)
await("his plane", function() return field.Player and field.Player.Bridge and not EnterAnimMgr.IsAnimPlaying() end)
assert(#field.AllUnits == 1)
local function burns() return field.Player.Bridge:RootObject():Get(PlayerPlaneAction):GetColorSmokeRemain(1) > 0 end
hold(Key.B)
await("his smoke", burns)
await("its end", function() return not burns() end)
hold(Key.Back)
open("PopPage_Pause")
tap(text("SURRENDER"))
leave()
await("the smaller stock", function() return ProfileMgr.RepositoryProfile():GetAmount("YG_1") == 0 end)
assert(ProfileMgr.GameEtcProfile().YGTime > 0)
done()
