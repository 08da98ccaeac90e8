-- A player without any plan, for walks that look for what nobody has thought of. They begin with require("wander").
expect("-50102")  -- a team may take him in just as he asks another one

local keys = {Key.W, Key.A, Key.S, Key.D, Key.Space, Key.F, Key.G, Key.X, Key.Q, Key.E, Key.R, Key.V, Key.T, Key.C, Key.Z, Key.Tab, Key.Back,
              Key.Up, Key.Down, Key.Left, Key.Right, Key.Enter}
function any(list) return list[Random.Range(1, #list + 1)] end
-- The game draws numbers, too, and never quite the same ones. A walk that calls this goes on with its own, by math.random and `any`.
function drawAlone()
  math.randomseed(Random.Range(0, 1000000))
  function any(list) return list[math.random(#list)] end
end
local function anywhere() return Vector2(Random.Range(0.0, Screen.Width()), Random.Range(0.0, Screen.Height())) end

local function pageOf(object)
  while object and not object:Get(AbstractPage) do object = object:Parent() end
  return object and object.Name or "no page"
end

-- The path of an object below the pages.
function pathOf(object)
  local path, parent = object.Name, object:Parent()
  while parent and parent ~= PageMgr.UIParent() do path, parent = parent.Name .. "/" .. path, parent:Parent() end
  return path
end
-- What a finger reaches now, sorted by kinds: a list of a hundred rows counts as one thing. `nameOf` gives an object's name, whose numbers
-- don't count, or nothing for what is left out.
function kindsInReach(nameOf)
  local kinds = {}
  for _, object in ipairs(InReach()) do
    local name = nameOf(object)
    local kind = name and name:gsub("%d+", "")
    if kind and not kinds[kind] then
      kinds[kind] = {Name = kind}
      kinds[#kinds + 1] = kinds[kind]
    end
    if kind then table.insert(kinds[kind], object) end
  end
  return kinds
end
-- One of the things in reach that are wanted, by its path.
function pick(isWanted)
  local kinds = kindsInReach(function(object)
    local path = pathOf(object)
    return isWanted(path, object) and path
  end)
  return #kinds > 0 and pathOf(any(any(kinds)))
end

-- What he taps: rather what he knows least, and now and then he wants to leave.
local taps = {}
local function choose()
  local kinds, exits = kindsInReach(function(object) return pageOf(object) .. "/" .. object.Name end), {}
  for _, kind in ipairs(kinds) do
    if kind.Name:find("/Btn_Close") or kind.Name:find("/Btn_Return") or kind.Name:find("/Btn_Quit") then exits[#exits + 1] = kind end
  end
  if #kinds == 0 then return end
  local kind, other = any(kinds), any(kinds)
  if (taps[other.Name] or 0) < (taps[kind.Name] or 0) then kind = other end
  if #exits > 0 and Random.Range(0, 8) == 0 then kind = any(exits) end
  taps[kind.Name] = (taps[kind.Name] or 0) + 1
  return any(kind), kind.Name
end

-- Often he taps twice. The second tap never gets to another control.
local heard, clicked = {}, {}
local function hear(object)
  if not object:Active() then return end
  local button = object:Get(Button)
  if button and not heard[button] then
    heard[button] = true
    button.Clicked:Add(function() clicked[#clicked + 1] = pageOf(object) .. "/" .. object.Name end)
  end
  for _, child in ipairs(object:Children()) do hear(child) end
end
local function tapTwice(object)
  local place = MiddleOf(object)
  clicked = {}
  for _ = 1, 2 do
    if FindObject("Canvas") then hear(FindObject("Canvas")) end
    wait(Drag(place, place, 0))
    wait(RealSeconds(Random.Range(0.0, 0.4)))
  end
  if clicked[2] and clicked[2] ~= clicked[1] then error("A second tap on " .. clicked[1] .. " gets to " .. clicked[2]) end
end

local lastWay, tapped
local function act()
  local choice = Random.Range(0, 10)
  if FindText(LanguageManager.GetValue("ExitInfo")) then PageMgr.GetPage("ConfirmPage"):OnTapLeftBtn()  -- or the game would end
  elseif choice == 0 then wait(Drag(anywhere(), anywhere(), 0.3))
  elseif choice == 1 then hold(any(keys), Random.Range(0.0, 2.0))
  elseif choice == 2 then enter("Äß1<b>")
  else
    local object, name = choose()
    if object then
      print("tap " .. name)
      tapped[#tapped + 1] = name
      if Random.Range(0, 2) == 0 then tapTwice(object) else wait(Tap(object)) end
      lastWay = Clock.Real()
    else  -- some views hide everything until they are touched
      local place = anywhere()
      wait(Drag(place, place, 0))
    end
  end
  if Clock.Real() > lastWay + 60 then error("There is nothing left to tap on " .. openPages()) end
end

-- Begins a task of the career, or looks for a battle with others.
function flyCareer(task)
  BattleContext.MissionIndex = task.MissionID
  RealtimeHelper.OfflineMode(task.MissionMode)
end
function flyOnline(mode)
  SelectPlaneManager.SetPlaneList(mode, {101, 102, 103})
  RealtimeHelper.GroupAutoMatch(mode, 0, nil, 0, true)
end

-- He would hardly find his way into a battle before he has seen all else.
local others = {GameMode.REALTIME_VER_1V1, GameMode.REALTIME_VER_4V4, GameMode.REALTIME_ACT_BDB, GameMode.REALTIME_ACT_CFB,
                GameMode.REALTIME_ACT_TSC, GameMode.REALTIME_ACT_SC, GameMode.REALTIME_ACT_MELEE, GameMode.REALTIME_FREE_FLIGHT}
local function fight(career)
  local kind = Random.Range(0, 4)
  if kind == 0 then RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
  elseif kind == 1 then flyCareer(any(career))
  else flyOnline(any(others))
  end
end

-- Nor would he hit anybody.
local function hit()
  local unit = BattleContext.FindCurrentPlayerUnit() and any(enemies())
  if unit and live(unit) then shootDown(unit) end
end

-- For so many seconds the player taps, drags, types and presses keys without any plan, in hangar and battles. There is always a way on.
-- Gives the names of what he has tapped.
function playAtRandom(seconds)
  local career = {}
  for _, task in ipairs(CfgDataCollection.GetCareerCfgData(true).TaskList) do
    if task.NeedStar <= CareerRecordMgr.Inst():GetTotalStar() then career[#career + 1] = task end
  end
  lastWay, tapped = Clock.Real(), {}
  local last, nextFight = Clock.Real() + seconds, Clock.Real() + Random.Range(0, 200)
  while Clock.Real() < last do
    act()
    if Scenes.Find("Level4").Valid then
      nextFight = Clock.Real() + 120
      if BattleContext.GameMode < GameMode.REALTIME_VER_1V1 and Random.Range(0, 20) == 0 then hit() end
    elseif Clock.Real() > nextFight and not (Scenes.Find("Level1").Valid or Scenes.Find("Level3").Valid) then
      nextFight = Clock.Real() + 120
      fight(career)
    end
    check()
    wait(RealSeconds(Random.Range(0.0, 1.0)))
  end
  return tapped
end

function isInHangar()
  return Scenes.Find("Level2").Loaded and not (Scenes.Find("Level1").Valid or Scenes.Find("Level3").Valid or Scenes.Find("Level4").Valid)
end
-- Leads a player who has logged in back to the hangar, wherever he is.
function returnToHangar()
  await("the end of loading", function() return not Scenes.Find("Level3").Valid end)
  if Scenes.Find("Level1").Valid or isInHangar() then return end
  Tarn.Utils.LoadToHangar()
  await("the way back", function() return Scenes.Find("Level3").Loaded end)
  await("the hangar", isInHangar)
end
