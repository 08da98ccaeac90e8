-- Nothing jumps and nothing flickers, in battles and in the hangar: camera, planes, marks and texts move steadily from frame to frame.
-- Cuts, fades and new lives are allowed. Other luck, in the folder of a build: ../tests/walk laws/motion.lua --seed 2
-- Options: --frames uneven
require("wander")
login()

-- ---------------------------------------------------------------- the law

-- What looks like a fault and is none: why, and patterns for what is told of it.
local meant = {
  ["he has chosen another view"] = {"jerks.* SecondCamera"},
  ["where a plane flies straight up or down, the horizon turns over, the map, and the view of who watches it"] = {
    "HUDPage/.*/Level/", "MiniMapDummy", "jerks.* from WatchCamera to WatchCamera"},
  ["warnings and hits blink, and the ring around a target that he follows sparkles"] = {"/Warning", "/BattleHits/", "/Following/"},
  ["somebody only touches the picture's edge, or is lost as soon as he is found"] = {
    "Arrow/Entity.* for ", "/TargetRect/.* for ", "/Ready shows"},
  ["the frame around a new target comes from the middle of the picture"] = {"/Lock jumps"},
  ["he holds a key for a moment only"] = {"HUDPage/.*/On shows"},
  ["one thing makes room for another"] = {
    "BattleTexts/.* jumps", "BattleTexts/.* is gone", "GameInfo/Shown/SubHint .* for a moment", "Tips/", "/Watching/",
    "TopData_Naval/", "/TargetRect/Below/.* jumps"},
  ["a page shows what he has chosen"] = {
    "a tap on.* Canvas/.* jumps", "leads back.* Canvas/.* jumps", "a tap on ChatFriendRow.*/With shows", "a tap on.*/Selected shows"},
  ["somebody takes a flag, or loses it"] = {"FlagTargetRect"},
  ["one picture fades out and the next one in"] = {"PopPage_UpgradeEquipment/", "PopPage_LuckyPlaneAnim/", "Curtain/"},
  ["a new fade of the picture begins at its own end, wherever the last one was"] = {"Fade/Black is gone"},
  ["the server answers at once"] = {
    "BlockPage/", "/Btn_AddAll shows", "DailyActiveBtn_%d+/New", "/Lines/Empty is gone", "/Btn_Receive.* is gone",
    "/Circle shows"},
  ["a list is filled over several frames, and goes to the row that it marks. Only the mark, Selected, is right at once"] = {
    "/Viewport/Content/.*[^d] shows .* for a moment", "/PlaneCard_%d+.*[^d] is gone"},
  ["the display of his money counts up and down"] = {"/ResItem_%d+/Amount shows"},
  ["his hit rate goes up and down, and the server's time may come late"] = {
    "/TopCenter/.* shows", "/Countdown/.* shows", "/Revive/Time shows"},
  ["the others have flown on while his line was lost"] = {"a lost line.* jumps"},
  ["red dots are looked after once a second, and a page may open shortly before"] = {"/Prompt shows \"Mark\" .* for a moment"},
  ["news from the server write his time as a VIP in short, until the next second"] = {"/Vip/Time shows"},
  ["this walk has put his plane near the ground, and its finger moves a frame late"] = {
    "his fall.* jumps", "his fall.* jerks", "his fall.* SecondCamera shows", "a look around.* trembles"},
}
local function isMeant(fault)
  for _, patterns in pairs(meant) do
    for _, pattern in ipairs(patterns) do
      if fault:find(pattern) then return true end
    end
  end
end

local doing  -- what he has begun last
local function begin(what)
  doing = what
  print(string.format("%.2f s: %s", Clock.Real(), what))
end
local function watch()
  while true do
    wait(EndOfFrame)
    for _, jump in ipairs(Faults.Jumps()) do
      local fault = string.format("%.2f s, after %s: %s", Clock.Real(), doing, jump)
      if not isMeant(fault) then
        picture("jump")
        error(fault, 0)
      end
    end
    wait(NextFrame)
  end
end

-- ---------------------------------------------------------------- how he flies

local held = {}
local function press(key, isDown)
  if (held[key] or false) ~= isDown then Input.FeedKey(key, isDown) end
  held[key] = isDown
end
local function target()
  for _, unit in ipairs(enemies()) do
    if live(unit) and unit:IsAlive() then return unit end
  end
end
-- Towards an enemy, but not into the ground.
local function steer()
  local me = BattleContext.FindCurrentPlayerUnit()
  local foe = me and live(me) and not BattleManager.IsGameOver() and target()
  local way = foe and me:Owner():PointToLocal(foe:Owner():Position()) or Vector(0, 0, 1)
  local x, y = way.x / way.Length, way.y / way.Length
  if foe and me:Owner():Position().y + me:Owner():Forward().y * 500 < 300 then y = 0.5 end
  press(Key.Left, x < -0.04)
  press(Key.Right, x > 0.04)
  press(Key.Down, y < -0.04)
  press(Key.Up, y > 0.04)
  press(Key.Space, foe and way.z > 0 and way.z < 1300 and math.abs(x) + math.abs(y) < 0.05 or false)
end

-- ---------------------------------------------------------------- his battles

setClock("2026-05-0" .. Random.Range(3, 10) .. " 10:00:00")  -- each day of the week has events of its own
local planes, fleet = CfgDataCollection.GetPlaneEtcInfoCfgData(), {}
for _, plane in ipairs(planes:GetPlaneList()) do fleet[#fleet + 1] = "FJ_" .. plane .. ":1" end
give(table.concat(fleet, ","))

expect("-50099")  -- the server doesn't pay for missions that he hasn't reached yet
local function career() flyCareer(any(CfgDataCollection.GetCareerCfgData(true).TaskList)) end
local function sea()
  local missions, chosen = CfgDataCollection.GetNavalBattleCfgData(true), ProfileMgr.NavalBattlePlaneProfile()
  local mission = Random.Range(1, missions:GetOpenMissionCnt() + 1)
  local level = missions:GetNavalBattleLevelBean(mission, ProfileMgr.NavalBattleProfile():GetMissionLevel(mission))
  for slot = 0, 2 do chosen:ChoosePlane(planes:GetPlaneList(level.planeCategory)[slot + 1], slot, mission, level.planeCategory) end
  BattleContext.MissionIndex = mission
  RealtimeHelper.OfflineMode(GameMode.LABS_NAVAL_BATTLE, missions:GetTerrainName(level.sceneCode), {[CloudMsgKey.MissionId] = mission})
end
local events, versus = {}, {GameMode.REALTIME_VER_1V1, GameMode.REALTIME_VER_2V2, GameMode.REALTIME_VER_4V4}
for mode = GameMode.REALTIME_ACT_BDB, GameMode.REALTIME_ACT_MELEE do
  local sortie = Sortie()
  sortie.Mode = mode
  if sortie:Lock() == ModeLock.None then events[#events + 1] = mode end
end
local function event() flyOnline(any(events)) end
local function duel() flyOnline(any(versus)) end
local battles = {career, career, sea, sea, event, event, event, duel}

local function isInBattle() return Scenes.Find("Level4").Valid end
local function isLoading() return Scenes.Find("Level3").Valid end

-- ---------------------------------------------------------------- what he does

local keys = {Key.F, Key.G, Key.X, Key.Q, Key.E, Key.R, Key.V, Key.T, Key.C, Key.B, Key.N, Key.Shift, Key.Control, Key.Tab}
local usual = {
  {"a key", function() hold(any(keys), Random.Range(0.2, 1.0)) end},
  {"a look around", function()
    local place = Vector2(Random.Range(0.0, Screen.Width()), Random.Range(0.0, Screen.Height()))
    wait(Drag(place, place + Vector2(Random.Range(-200, 200), Random.Range(-100, 100)), 2))
  end},
  {"a chase", function()
    local latest, me = Clock.Real() + 5
    repeat
      wait(NextFrame)
      me = BattleContext.FindCurrentPlayerUnit()
    until Clock.Real() > latest or me and me.Action:LockedTarget()
    if DFMStateMachine.dfmStateEnum == DfmStateEnum.None then hold(Key.T) end
  end},
}
local fall = {"his fall", function()
  local me = BattleContext.FindCurrentPlayerUnit()
  local flies = me and me.Keeper.PlayerEnterAnimTrigger.IsFinished and not BattleManager.IsMoviePlaying()
  if not flies then return end
  local place = me:Owner():Position()
  me:Owner():SetPosition(Vector(place.x, 80, place.z))
  me:Owner():SetEuler(Vector(60, 0, 0))
end}
local alone = {fall, {"the end of a wave", function()
  for _, foe in ipairs(BattleContext.FindCurrentPlayerUnit() and enemies() or {}) do
    if live(foe) and foe:IsAlive() then shootDown(foe) end
  end
end}}
local online = {fall, {"a lost line", function() RealtimeClient.Rooms():Disconnect() end}, {"his return", function()
  local mode = BattleContext.GameMode
  returnToHangar()
  flyOnline(mode)
end}}
local function actInBattle()
  local isOnline = BattleContext.GameMode >= GameMode.REALTIME_VER_1V1
  local act = any(Random.Range(0, 5) > 0 and usual or isOnline and online or alone)
  begin(act[1] .. " in " .. GameMode[BattleContext.GameMode])
  act[2]()
end

local function tapAnything()
  local object = any(InReach())
  local exits = FindText(LanguageManager.GetValue("ExitInfo"))  -- the game would end
  if exits or not object or Random.Range(0, 6) == 0 then
    begin("the key that leads back")
    return hold(Key.Back)
  end
  begin("a tap on " .. object.Name)
  wait(Tap(object))
end

-- ---------------------------------------------------------------- eleven minutes

begin("his login")
wait(RealSeconds(2))  -- until the page has taken in the new day
Task.Run(watch)
Task.Run(function()
  while true do
    steer()
    wait(NextFrame)
  end
end)

local last, nextChange = Clock.Real() + 660, Clock.Real() + 20
while Clock.Real() < last do
  local isLate = Clock.Real() > nextChange
  if isLoading() then
    wait(NextFrame)
  elseif isInBattle() and isLate then
    returnToHangar()
    nextChange = Clock.Real() + 10
  elseif isInBattle() and not BattleManager.IsGameOver() then
    actInBattle()
  elseif isLate and #battles > 0 and not RealtimeClient.Rooms().Current then  -- or a tap has just begun another one
    if RealtimePlugin.Group then
      RealtimePlugin.LeaveGroup()  -- its members can't fly elsewhere. He needs a moment to begin something else
    else
      table.remove(battles, Random.Range(1, #battles + 1))()
      nextChange = Clock.Real() + 70
    end
  else
    tapAnything()
  end
  check()
  wait(RealSeconds(Random.Range(0.4, 1.5)))
end
done()
