-- Two players fly the event modes together, one battle after the other. They fight, fall, drop out and come back at any moment, and both see
-- the same all the time. In the end they read the same result, and each gets what he reads.
-- Other luck, in the folder of a build: ../tests/walk laws/same-battle.lua --seed 2
-- Options: --frames 30 --seed 7

-- What may differ, by how much, and why. Where planes are is not compared, only that they move: what others fly is shown later, the worse the
-- line the more so.
local allowed = {
  ["the seconds left"] = 1,  -- each client's clock goes by whole ones
}

-- On which day of the week each is open (0 is Sunday), and for how many seconds they play: a round of base defence takes long.
local modes = {
  {"REALTIME_ACT_BDB", 0, 150}, {"REALTIME_ACT_CFB", 0, 60}, {"REALTIME_ACT_MELEE", 1, 60}, {"REALTIME_ACT_SC", 2, 60},
  {"REALTIME_ACT_TSC", 0, 60},
}
local battles = {}  -- each in a week of its own
while #modes > 0 do
  local mode, weekday, seconds = table.unpack(table.remove(modes, Random.Range(1, #modes + 1)))
  battles[#battles + 1] = {mode = mode, time = ("2026-03-%02d 10:00:00"):format(1 + 7 * #battles + weekday), seconds = seconds}
end

-- ---------------------------------------------------------------- a player

-- He knows the `battles`, which of them is the present one (`turn`), and how often his client has begun (`run`): now and then it is killed.
local player = [[
  require("wander")
  private(RoomClient)
  local room, rooms, user, Files = GameRoomMgr.Inst(), RealtimeClient.Rooms(), UserProfile.Inst(), Tarn.TextFileHelper
  local field, me
  local function isThere()
    local isLoaded = room:IsInBattle() and room.FinishLoadBattlefield and BattlefieldMgr.Inst().Player
    return isLoaded and rooms.Current and rooms.Current.Master and not BattleManager.IsGameOver()
  end

  -- ---- what he sees, by its name
  local places = {}
  local function look()
    local field, sees = BattlefieldMgr.Inst(), {}
    sees["the seconds left"] = field:LeftTime() / 1000
    sees["who flies all pilots of the game"] = rooms.Current.Master.ActorNr
    for _, score in ipairs({"RedScore", "BlueScore", "RedScoreThisRound", "BlueScoreThisRound"}) do
      pcall(function() sees[score] = field.GameController[score] end)  -- not all modes count it
    end
    for side, camp in pairs({Red = Camp.Red, Blue = Camp.Blue}) do
      local flag = BattleFlagMgr.GetBattleFlag(camp)
      if flag then
        local carrier = field:GetPlayerAgent(flag.hashCode)
        sees["who has the flag of " .. side] = carrier and carrier:NickName() or "nobody"
        if flag.flagStatus ~= BattleFlagStatus.Moving then sees["where the flag of " .. side .. " is"] = flag.position.x end
      end
    end
    for _, unit in ipairs(field.AllUnits) do
      local isPlayer = unit.ActorProperties ~= nil
      local name = isPlayer and unit:NickName() or ("%s %s"):format(Tarn.UnitType[unit.UnitType], unit.HashCode)
      local function see(what, value) sees[name .. ": " .. what] = value end
      see("side", unit.Camp)
      see("hit points", unit.HP)
      see("lives", unit.LifeCount)
      see("deaths", unit.DieCount)
      see("kills", unit:KillCount())
      see("assists", unit.AssistCount)
      see("damage", unit.TotalDamage)
      if isPlayer then
        see("score", unit.Score)
        see("rank", unit.Rank)
      end
      for _, place in ipairs(unit.UnitType == Tarn.UnitType.Building and FacilityRefMgr.Inst().items or {}) do
        if place.id == unit.UnitData[CloudMsgKey.UnitFlag] then
          see("stands", place.obj:Position().y > unit.Coord.Position.y - 1 and "yes" or "no")
        end
      end
      local shown = BattleContext.GetUnit(unit.HashCode)
      local isShown = shown and shown:Root():Active() and shown:IsAlive()
      see("shown", isShown and "yes" or "no")
      if isShown then
        local place, last = shown:Root():Position(), places[unit.HashCode]
        places[unit.HashCode] = place
        see("moves", (not last or (place - last).Length > 1) and "yes" or "no")
        see("shown hit points", shown.Action.HP)
        see("model", shown:Model() and shown:Model().Name or "none")
        see("carries a flag", shown.CaptureFlag and "yes" or "no")
      end
    end
    return sees
  end

  -- ---- what he does
  local deed = "begins"
  local function canSteer() return isThere() and me.Bridge and me:IsAlive() and not EnterAnimMgr.IsAnimPlaying() end
  local function jump(place, way) me.Bridge:SetPositionAndRotation(place, LookRotation(way)) end
  local function fly(seconds, steer)
    local last = Clock.Real() + seconds
    while canSteer() and Clock.Real() < last do
      if steer then steer() end
      wait(NextFrame)
    end
  end
  local deeds = {
    {"hunts", function()
      local planes, buildings = {}, {}
      for _, unit in ipairs(field.OtherUnits) do
        local list = unit.UnitType == Tarn.UnitType.Building and buildings or planes
        if unit:IsAlive() and unit.Bridge and (unit.Camp ~= me.Camp or me.Camp == Camp.Null) then list[#list + 1] = unit end
      end
      local foe = buildings[1] or any(planes)
      fly(buildings[1] and 20 or 6, function()
        if not foe or not foe:IsAlive() then return end
        local way = foe.UnitType == Tarn.UnitType.Plane and foe.Bridge:Forward() * 400 or Vector(300, -250, 0)
        jump(foe.Bridge:Position() - way, way)
        Messenger.Broadcast("CannonPress", true)
        if Random.Range(0, 30) == 0 then Messenger.Broadcast("MissileFire2") end
      end)
      Messenger.Broadcast("CannonPress", false)
    end},
    {"goes for a flag", function()
      local flag, home = BattleFlagMgr.GetEnemyBattleFlag(me.Camp), BattleFlagMgr.GetBattleFlagBase(me.Camp)
      if not flag then return end
      local hasIt = BattleFlagMgr.IsUnitCapturingFlag(BattleContext.FindCurrentPlayerUnit())
      jump((hasIt and home or flag).position - Vector(400, 0, 0), Vector(1, 0, 0))
      fly(4)
    end},
    {"dives into the ground", function()
      jump(Vector(500, 1500, 500), Vector(1, -3, 0))
      fly(8)
    end},
    {"fires a missile", function() hold(any({Key.F, Key.G})) end},
    {"turns", function() hold(any({Key.A, Key.D, Key.Q, Key.E, Key.R}), 1) end},
  }

  -- ---- his line
  -- It breaks after news of each kind alike, however seldom they come: so he also misses what belongs to them. Only on his way back from the
  -- login it holds, since that would lead him to the hangar.
  local heardAt, brokenAt = {}, 0
  rooms.Received:Add(function(code)
    local last = heardAt[code] or 0
    heardAt[code] = Clock.Real()
    if not (field and rooms.Current) or Random.Range(0.0, 150.0) > Clock.Real() - last then return end
    deed, brokenAt = "loses his line after event " .. code, Clock.Real()
    rooms:Lose("The line is cut.")
  end)

  -- ---- the clock that he reads: it leaves out no second, as long as his line holds
  local fault
  local function readClock()
    local isShown = isThere() and PageMgr.IsPageActice("HUDPage") and Clock.Real() > brokenAt + 5
    local panel = isShown and PageMgr.GetPage("HUDPage").TopDataAdapter.topData
    local minutes, seconds = (panel and panel.LabelMiddle or ""):match("(%d+):(%d+)")
    return minutes and minutes * 60 + seconds
  end
  Task.Run(function()
    local last
    while true do
      local now = readClock()
      if now and last and now < last - 1 then fault = ("clock jumps from %d to %d"):format(last, now) end
      last = now
      wait(NextFrame)
    end
  end)

  -- ---- he tells it twice a second
  local told, home = 0
  local function tell(word)
    told = told + 1
    word.deed, word.home, word.fault, word.owns = deed, home, fault, {gold = user.Gold, experience = user.Exp}
    Files.SaveTextToFile(("%s/told-%d-%d"):format(Folders.Writable, run, told), Json.Write(word))
  end
  Task.Run(function()
    while home ~= #battles do
      tell({sees = isThere() and look() or nil})
      wait(RealSeconds(0.5))
    end
  end)

  -- ---- his way
  local function fight()
    field, me = BattlefieldMgr.Inst(), BattlefieldMgr.Inst().Player
    while not BattleManager.IsGameOver() do
      if canSteer() then
        local act
        deed, act = table.unpack(any(deeds))
        act()
      end
      wait(RealSeconds(Random.Range(0.0, 2.0)))
    end
    await("the result", function()
      return FindText(LanguageManager.GetValue("Back")) and not FightFinishPageController.Inst().IsWaitingPageFinish
    end)
    local status, reward = BattleStatusMgr.BattleStatus, BattleStatusMgr.BattleResult
    local result = {["Red's score"] = status.score_red, ["Blue's score"] = status.score_blue}
    for _, pilot in ipairs(field.AllPlayers) do result[pilot:NickName() .. "'s rank"] = pilot.Rank end
    deed = "reads the result"
    tell({result = result, reward = {gold = reward.gold, experience = reward.exp}})
    returnToHangar()
  end

  Scenes.Load("Level0")
  open("SelectServerPage")
  tap("SelectServerPage/Place/Btn_Start")
  -- He is home at once if his client had heard the result before it was killed.
  local function isHome() return isInHangar() and PageMgr.IsPageActice("MainPage") end
  await("the hangar or his battle", function() return isHome() or isThere() or BattleManager.IsGameOver() end)
  if not isHome() then fight() end
  while true do
    skip(0)  -- the server tells what he has now
    deed, home = "is home", turn
    if turn == #battles then break end
    await("the other player", function() return Files.IsFileExist(("%s/battle-%d"):format(Folders.Writable, turn + 1)) end)
    turn = turn + 1
    deed, home = "looks for a battle", nil
    local battle = battles[turn]
    setClock(battle.time)
    SelectPlaneManager.SetPlaneList(GameMode[battle.mode], {104, 101, 102})
    RealtimeHelper.GroupAutoMatch(GameMode[battle.mode], 0, nil, battle.seconds, true)
    await("the battle", function() return isThere() or BattleManager.IsGameOver() end)
    fight()
  end
  tell({})
  tell({})
  done()
]]

-- ---------------------------------------------------------------- what both have seen

local Files, history = Tarn.TextFileHelper, {}
local ann, bob = {name = "Ann", run = 0}, {name = "Bob", run = 0}
local both, turn = {ann, bob}, 0

local function before() return ("%s\nBefore: %s"):format(battles[turn].mode, table.concat(history, ", ")) end
local function fail(what) error(("%s, in %s"):format(what, before()), 0) end
local function note(one, deed)
  one.deed, one.since = deed, Clock.Real()
  history[#history + 1] = ("%.0f s: %s %s"):format(Clock.Real(), one.name, deed)
end

-- News take a moment, and a client's clock may be wrong until the server notices: only what both have not seen alike for five seconds is a fault.
local lately = 11  -- looks
local function seen(one, what)
  local values, least, most = {}, math.huge, -math.huge
  for _, look in ipairs(one.looks) do
    local value = look[what] or "nothing"
    values[value] = true
    if type(value) == "number" then least, most = math.min(least, value), math.max(most, value) end
  end
  return values, least, most
end
local function differs(what)
  local values, least, most = seen(ann, what)
  local others, otherLeast, otherMost = seen(bob, what)
  for value in pairs(values) do if others[value] then return false end end
  local slack = allowed[what] or 0
  return least > otherMost + slack or otherLeast > most + slack
end
local function compare()
  if #ann.looks < lately or #bob.looks < lately then return end
  local hers, his, all, faults = ann.looks[lately], bob.looks[lately], {}, {}
  for _, look in ipairs({hers, his}) do
    for what in pairs(look) do all[what] = true end
  end
  for what in pairs(all) do
    if differs(what) then
      faults[#faults + 1] = ("%s (Ann sees %s, Bob sees %s)"):format(what, hers[what] or "nothing", his[what] or "nothing")
    end
  end
  table.sort(faults)
  if #faults > 0 then fail(table.concat(faults, ", ")) end
end

-- ---------------------------------------------------------------- the battles

local function folder(one) return Folders.Writable .. "/players/" .. one.name end
local function begin(one)
  one.run, one.heard, one.looks = one.run + 1, 0, {}
  local given = "local run, turn, battles = %d, %d, Json.Parse('%s') Random.Seed(%d) "
  one.ended, one.kill = partner(one.name, given:format(one.run, turn, Json.Write(battles), Random.Range(0, 1000000)) .. player)
end
-- Takes what a player has told since the last time. His latest file may not be complete yet.
local function hear(one)
  local function file(number) return ("%s/told-%d-%d"):format(folder(one), one.run, number) end
  while Files.IsFileExist(file(one.heard + 2)) do
    one.heard = one.heard + 1
    one.word = Json.Parse(Files.ReadTextFromFile(file(one.heard)))
    if one.word.deed ~= one.deed then note(one, one.word.deed) end
    if one.word.fault then fail(("%s's %s"):format(one.name, one.word.fault)) end
    if one.word.result then one.reads = one.word end
    table.insert(one.looks, one.word.sees)
    if #one.looks > lately or not one.word.sees then table.remove(one.looks, 1) end
    compare()
  end
end
local function areHome()
  for _, one in ipairs(both) do hear(one) end
  return ann.word and bob.word and ann.word.home == turn and bob.word.home == turn
end

local function fly()
  local nextDeath = Clock.Real() + Random.Range(20.0, 60.0)
  await(function() return "the end of " .. before() end, function()
    local one = both[Random.Range(1, 3)]
    if Clock.Real() > nextDeath and #one.looks == lately then
      nextDeath = Clock.Real() + Random.Range(20.0, 60.0)
      note(one, "is killed")
      one.kill()
      begin(one)
    end
    return areHome()
  end, 1000)
  if math.abs(ann.since - bob.since) > 20 then fail("the battle is over for one, and goes on for the other") end
  for _, one in ipairs(both) do
    for what, reads in pairs(one.reads.reward or {}) do
      local gets = one.word.owns[what] - one.owned[what]
      if reads ~= gets then fail(("%s reads that he gets %s %s, and gets %s"):format(one.name, reads, what, gets)) end
    end
  end
  for what, value in pairs(ann.reads.result or {}) do
    local other = (bob.reads.result or ann.reads.result)[what]
    if value ~= other then fail(("%s in the result (Ann reads %s, Bob reads %s)"):format(what, value, other)) end
  end
end

for _, one in ipairs(both) do begin(one) end
await("both players", areHome, 400)
while turn < #battles do
  turn, history = turn + 1, {}
  for _, one in ipairs(both) do
    one.owned, one.reads = one.word.owns, {}  -- what he has before, and what he reads at the end
    Files.SaveTextToFile(("%s/battle-%d"):format(folder(one), turn), "")
  end
  fly()
end
ann.ended()
bob.ended()
done()
