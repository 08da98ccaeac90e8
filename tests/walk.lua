-- What walks share: a player's eyes and fingers. See ARCHITECTURE.md, "Tests".
patience = 60  -- seconds of the client's clock

-- Whatever the device speaks, walks look for English words: login("German") chooses others.
if not StoredSettings.Has(LanguageManager.LanguageKey) then
  StoredSettings.Set(LanguageManager.LanguageKey, "English")
end

-- Fails for errors that were logged and that the walk did not expect, and for keys in the place of texts.
local expected = {}
function expect(part) expected[#expected + 1] = part end
local function isExpected(text)
  for _, part in ipairs(expected) do
    if text:find(part, 1, true) then return true end
  end
end
function check()
  for _, text in ipairs(Faults.Logged()) do
    if not isExpected(text) then error("The log has an error: " .. text, 0) end
  end
  for _, key in ipairs(Faults.KeysShown()) do
    if not isExpected(key) then error("There is no text for " .. key, 0) end
  end
end
Faults.Logged()

-- Waits until the function gives something, and gives that.
function await(what, get, seconds)
  local last = Clock.Real() + (seconds or patience)
  while true do
    local result = get()
    if result then return result end
    if Clock.Real() > last then
      check()
      error("Waited in vain for " .. (type(what) == "function" and what() or what), 0)
    end
    wait(NextFrame)
  end
end

-- ---------------------------------------------------------------- pages

-- What opens by itself on the main page would stand in the way of a walk, unless it wants to meet it.
private(Tarn.AutoPopPageManager)
override(Tarn.AutoPopPageManager, "ShowPage", function() end)
function greetings() override(Tarn.AutoPopPageManager, "ShowPage", nil) end

-- The names of all that are open.
function openPages()
  local names = {}
  for _, page in ipairs(PageMgr.UIParent():Children()) do
    if page:Active() then names[#names + 1] = page.Name end
  end
  return table.concat(names, ", ")
end

-- Waits until a page is open, and gives it.
function open(name)
  local page = await(function() return "the page " .. name .. "; open are: " .. openPages() end, function()
    if not PageMgr.IsPageActice(name) then return end
    local page = PageMgr.GetPage(name)
    return page:IsOpen() and page
  end)
  check()
  return page
end
function closed(name)
  await("the end of the page " .. name, function() return not PageMgr.IsPageActice(name) end)
end

-- Waits until the loading page has gone, back in the hangar.
function arrive()
  await("the loading page", function() return Scenes.Find("Level3").Loaded end)
  await("its end", function() return not Scenes.Find("Level3").Valid end)
  return open("MainPage")
end

-- Leads from the start to the main page, perhaps in another language: login("German"). From the hangar it logs in anew.
function login(language)
  if Tarn.GameEnv.Exist() then
    Tarn.Utils.LoadToLevel1()
    wait(NextFrame)  -- the page may be open already, and goes now
  else
    Scenes.Load("Level0")
  end
  open("SelectServerPage")
  if language then LanguageManager.Inst():SetLanguage(LanguageName[language]) end
  tap("SelectServerPage/Place/Btn_Start")
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level1").Valid end)
  return open("MainPage")
end

-- ---------------------------------------------------------------- fingers and keys

-- Finds an object that is shown, by itself, by its path below the pages, or by a text that it shows.
function find(target)
  if type(target) ~= "string" then return target:Active() and target end
  local object = FindObject("Canvas/UIParent/" .. target) or FindObject(target)
  if object and object:Active() then return object end
  return FindText(target)
end

local lastTap = 0
-- Waits until a finger can reach it, and taps it.
function tap(target)
  local why
  local object = await(function() return "a tap on " .. tostring(target) .. ": " .. why end, function()
    why = "it is not shown"
    local object = find(target)
    if not object then return end
    why = "in the way is " .. InWayOf(object)
    return InWayOf(object) == "" and Clock.Real() - lastTap > 0.6 and object  -- a button hears no second tap before
  end)
  lastTap = Clock.Real()
  wait(Tap(object))
end

-- Drags from the middle of one object to that of another, or by so many units of the interface.
function drag(from, to, seconds)
  local start = MiddleOf(await("the object " .. tostring(from), function() return find(from) end))
  local stop = type(to) == "table" and start + Vector2(to[1], to[2]) * Canvas.ScaleFactor() or MiddleOf(find(to))
  wait(Drag(start, stop, seconds or 0.3))
end

function hold(key, seconds)
  Input.FeedKey(key, true)
  wait(RealSeconds(seconds or 0.05))
  Input.FeedKey(key, false)
  wait(NextFrame)
end

-- Types into the field that has the caret.
function enter(text)
  Input.FeedText(text)
  wait(NextFrame)
end

-- Goes through steps of the hangar's guide, by the first letters and numbers of their names: follow("Sa01", "Sa02").
-- Taps only where the finger points, or on the dialog's button, by their places on the screen: a hole beside its
-- control fails.
function follow(...)
  local function step() return HangarGuideState[HangarGuider.Inst().CurHGState] or "None" end
  local function spot()
    local dialog = PageMgr.IsPageActice("GuideMiscPage") and PageMgr.GetPage("GuideMiscPage")
    if dialog then return dialog:IsOpen() and dialog.btnRect:Owner() end
    local cover = PageMgr.IsPageActice("HangarTutorialPage") and PageMgr.GetPage("HangarTutorialPage")
    return cover and cover.FingerActive and cover.finger
  end
  for _, name in ipairs({...}) do
    local function isNow() return step():find(name, 1, true) end
    await(function() return "the guide's step " .. name .. "; he is in " .. step() end, isNow)
    local place = await("a place to tap in " .. name, function() return isNow() and spot() end)
    wait(RealSeconds(0.7))  -- until it rests, and no tap is taken for the end of the last one
    wait(Tap(place))
  end
  check()
end

-- Fails for texts that don't fit their places now, or lie over each other, an icon or a control.
function fits()
  local faults = Faults.MisplacedTexts()
  if #faults > 0 then error(table.concat(faults, "\n"), 0) end
end

-- ---------------------------------------------------------------- the world

local function ask(method, ...)
  local reply
  Client.Request({Method = method, Values = {...}}, function(_, result) reply = result end)
  await("an answer to " .. method, function() return reply end)
  assert(reply:Success(), method .. " is refused")
  return reply
end

-- The player gets a reward: "gold:500,FJ_201:1".
function give(reward) ask("Walk.Give", reward) end

-- What the server knows of the player from now on, by the names of its replies: set("Exp", 1000).
function set(key, value) ask("Walk.Set", key, value) end

-- The server remembers all that the player has, of which his client hears nothing. `undo` gives that back, so what he has done since has
-- never happened, and tells whether it was anything. What else the client knows of it stays until the next login.
function remember()
  local isDone
  AsyncJsonRPC.Request(ServerConfig.Url(), GameFramework.GameConfig.Region(), {Method = "Walk.Remember", Values = {}},
    function() isDone = true end)
  await("the server to remember", function() return isDone end)
end
function undo() return ask("Walk.Undo"):Entries().HasChanged end

-- One of the players whom the services play writes to the world; `who` is his place among them.
function say(who, text) ask("Walk.Say", who, text) end

-- Sets the time for all players, like "2026-05-04 10:00:00". The device's own clock: Clock.SetCalendar.
function setClock(text) ask("Walk.SetClock", DateTime.Parse(text):ToUnix()) end
-- Lets the devices' time and that of the servers go on by so many seconds, in which nothing else happens.
function skip(seconds)
  Clock.SetLead(Clock.Lead() + seconds)
  wait(NextFrame)
  ask("UpdateUserProfile")  -- tells the time
end
-- To shortly before what happens in so many seconds: the server's answer still comes before it, however busy the
-- machine.
function approach(seconds) skip(seconds - 10) end

-- Somebody logs in with the player's account on a tablet, of which this client hears nothing. Gives what lets him into
-- the other services.
function logInElsewhere()
  private(Identifys)
  local own, tickets = Identifys._deviceId
  Identifys._deviceId = "tablet"
  AsyncJsonRPC.Request(ServerConfig.Url(), GameFramework.GameConfig.Region(), {Method = "Login", Values = {}},
    function(_, reply) tickets = Credential.Open(reply:Entries().Tickets) end)
  Identifys._deviceId = own
  return await("the login", function() return tickets end)
end

-- Another client plays in the same world, and follows a script of its own. The first result waits for its end, the second one kills it:
--   local eve = partner("Eve", "login() ... done()")  ...  eve()
function partner(name, script)
  -- On a busy machine the others may still load while the clock of one runs on.
  local ended = startClient(name, "patience = 400 " .. script)
  return function()
    local code = await("the end of " .. name, function() return ended(false) end, 1800)
    assert(code == 7, name .. " has failed: see the log in players/" .. name)
  end, function() ended(true) end
end

-- ---------------------------------------------------------------- battles

-- Opens a battle over this landscape, without units, mission or room. What is drawn by lot is the same for the same seed.
function battlefield(terrain, seed)
  if GameRoomMgr.Exist() then Destroy(GameRoomMgr.Inst():Owner()) end  -- it would open its own landscape, too
  Scenes.Load("Level4")
  wait(NextFrame)
  BattleContext.ClearWhenLeaveBattlefield()
  wait(Scenes.LoadAsync(terrain, SceneMode.Additive))
  if seed then Random.Seed(seed) end
end
-- All units of the other side.
function enemies()
  local found = {}
  for _, unit in ipairs(BattleContext.GetAllUnits()) do
    if unit ~= BattleContext.PlayerUnitManager and not BattleContext.IsPlayerTeamate(unit.Camp) then found[#found + 1] = unit end
  end
  return found
end
-- Shoots a unit down at once. The player did it, unless somebody else is named.
function shootDown(unit, attacker)
  unit.Action:ApplyDamage((attacker or BattleContext.FindCurrentPlayerUnit()).HashCode, 1e6, DamageSource.Cannon, 0)
  unit:DestroyUnit()
end
-- The player shoots down all that come, until the battle is over.
function winBattle()
  await("the victory", function()
    for _, unit in ipairs(BattleContext.FindCurrentPlayerUnit() and enemies() or {}) do
      if live(unit) then shootDown(unit) end
    end
    return BattleManager.IsGameOver()
  end, 2000)
end

-- Online, the player hangs on to another one and fires, until the battle is over.
function hunt(me, foe)
  await("the end", function()
    if me.Bridge and foe.Bridge and me:IsAlive() and foe:IsAlive() and not EnterAnimMgr.IsAnimPlaying() then
      local ahead = foe.Bridge:Forward()
      me.Bridge:SetPositionAndRotation(foe.Bridge:Position() - ahead * 400, LookRotation(ahead))
      Messenger.Broadcast("CannonPress", true)
    end
    return BattleManager.IsGameOver()
  end, 400)
end

-- From the end of a battle over its pages to the hangar, where the player owns what they have shown. Gives that, and
-- which pages told of his progress.
function finishBattle(won)
  local user, status, seen = UserProfile.Inst(), BattleStatusMgr.BattleStatus, {}
  local function must(holds, fault)
    if not holds then error(fault, 0) end
  end
  must(BattleManager.IsGameOver(), "The battle is not over yet")
  must(status.gameResult == (won and GameResult.Win or GameResult.Lose),
    "The battle is " .. (won and "not won" or "won"))
  wait(NextFrame)
  must(not BattleManager.Inst().IsInMovie, "The battle has ended, and its film goes on")
  must(not won or not BattleContext.FindCurrentPlayerUnit() or CameraManager.Inst():IsCurCam(CameraType.MainCam),
    "The battle was won before the player could steer: wait for Keeper.PlayerEnterAnimTrigger.IsFinished of his unit")
  must(not PageMgr.IsPageActice("HUDPage"), "The HUD is still there after the battle")
  local function isGone(part) must(not FindObject("Canvas/Battle" .. part), "The battle's " .. part .. " are still there") end
  isGone("Hits")
  isGone("Marks")
  local result = BattleStatusMgr.BattleResult
  local gold, exp = user.Gold + result.gold, user.Exp
  local sequence = FightFinishPageController.Inst()
  await("the pages", function() return sequence.IsWaitingPageFinish end)
  isGone("Texts")
  await("their end", function()
    for page, button in pairs({LevelUpPage = "Btn_Quit", PopPage_PlaneUnlock = "Btn_Close"}) do
      if PageMgr.IsPageActice(page) and PageMgr.GetPage(page):IsOpen() then
        seen[page] = true
        tap(page .. "/Place/" .. button)
        -- The page of the next new plane may follow at once.
        await("the end of " .. page, function()
          return not (PageMgr.IsPageActice(page) and PageMgr.GetPage(page):IsOpen())
        end)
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
  return result, seen
end

-- ---------------------------------------------------------------- the end

-- The picture as it is now, beside the client's log.
function picture(name) Screen.Save(Folders.Writable .. "/" .. name .. ".png") end

-- All went well: the last line of each walk.
function done()
  check()
  Frame.Quit(7)
end
