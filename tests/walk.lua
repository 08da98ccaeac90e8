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

local function openPages()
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

-- ---------------------------------------------------------------- what pages show

-- What an object shows by itself, in words; nothing when that can't be seen.
local function describe(object, alpha)
  local graphic, image, picture = object:Get(Graphic), object:Get(Image), object:Get(RawImage)
  if not graphic or not graphic:ActiveAndEnabled() or graphic.Culled then return end
  local color, size = graphic.Color, object:Get(Box):Size()
  if color.a * alpha < 0.02 then return end
  local what
  if object:Get(Text) then what = '"' .. object:Get(Text).Content .. '"'
  elseif image then what = image:Shown() and image:Shown().Name or "an area"
  elseif picture and picture.Texture then what = picture.Texture.Name
  else return
  end
  if image and image.Type == ImageType.Filled then what = what .. (" up to %.0f %%"):format(100 * image.FillAmount) end
  local control = object:Get(Selectable)
  if control and not control:CanInteract() then what = what .. ", out of use" end
  return ("%s, %.0fx%.0f, colour %.1f %.1f %.1f %.1f"):format(what, size.x, size.y, color.r, color.g, color.b, color.a * alpha)
end

-- Much stands on half units, which another way to compute them must not put elsewhere.
local function round(units) return math.floor(units + 0.3) end

-- All that is to be seen in this frame.
local function glance()
  local scale, found = Canvas.ScaleFactor(), {}
  local function collect(object, path, view, alpha)
    local box, group = object:Get(Box), object:Get(CanvasGroup)
    if not object:Active() or not box then return end
    if group then alpha = alpha * group.Alpha end
    local middle, half = MiddleOf(object) / scale, box:Size() / 2
    local x, y = round(middle.x), round(middle.y)
    local what = x > view[1] and x < view[2] and y > view[3] and y < view[4] and describe(object, alpha)
    if what then found[#found + 1] = {path = path, x = x, y = y, what = what} end
    if object:Get(Mask) then
      view = {math.max(view[1], round(middle.x - half.x)), math.min(view[2], round(middle.x + half.x)),
              math.max(view[3], round(middle.y - half.y)), math.min(view[4], round(middle.y + half.y))}
    end
    for _, child in ipairs(object:Children()) do collect(child, path .. "/" .. child.Name, view, alpha) end
  end
  for _, page in ipairs(PageMgr.UIParent():Children()) do
    collect(page, page.Name, {0, Screen.Width() / scale, 0, Screen.Height() / scale}, 1)
  end

  table.sort(found, function(a, b)
    if a.path ~= b.path then return a.path < b.path end
    if a.y ~= b.y then return a.y > b.y end
    return a.x < b.x
  end)
  local seen = {["the stand"] = "plane " .. Han.ShownPlane()}
  local last, number
  for _, one in ipairs(found) do
    number = one.path == last and number + 1 or 1
    last = one.path
    seen[one.path .. (number > 1 and "#" .. number or "")] = ("%s, at %d, %d"):format(one.what, one.x, one.y)
  end
  return seen
end

local moving = "something that moves"
-- What the open pages show once they rest: a table by the paths of objects below the pages. Where several have the same path, the
-- second one from the top is "PATH#2".
function look()
  wait(RealSeconds(1))
  local before = glance()
  wait(RealSeconds(1.1))  -- also finds clocks that count seconds
  local now = glance()
  for path, what in pairs(before) do if now[path] ~= what then now[path] = moving end end
  for path in pairs(now) do if not before[path] then now[path] = moving end end
  return now
end

-- Where a look differs from what it should be: a line for each object. What moves in one of them may differ.
function differences(seen, expected)
  local lines = {}
  local function compare(path)
    local is, should = seen[path] or "nothing", expected[path] or "nothing"
    if is ~= should and is ~= moving and should ~= moving then lines[#lines + 1] = path .. " shows " .. is .. "; it should show " .. should end
  end
  for path in pairs(seen) do compare(path) end
  for path in pairs(expected) do if not seen[path] then compare(path) end end
  table.sort(lines)
  return lines
end

-- Closes all pages, and forgets them: each is made anew from its template when it opens again, the main page at once.
function renewPages()
  wait(RealSeconds(0.1))  -- a hangar that has just come still looks for its first page
  PageCache.Inst():Unload()
  PageMgr.ShowBasePage("MainPage")
  open("MainPage")
  wait(RealSeconds(0.1))  -- its list of planes fills over some frames
end

-- Closes whatever lies over the main page.
function home()
  BubbleManager.HideLastBubble()
  PageMgr.ShowBasePage("MainPage")
  await(function() return "the main page alone; open are: " .. openPages() end, function()
    local isAlone = PageMgr.GetPage("MainPage"):IsOpen()
    for _, page in ipairs(PageMgr.UIParent():Children()) do
      if page:Active() and page.Name ~= "MainPage" then
        page:Get(AbstractPage):HideOnceOpen()
        isAlone = false
      end
    end
    return isAlone
  end)
end

-- Where the hangar leads: each has a name, and an `open` that works from everywhere in it.
hangarPages = {}
local function list(show, pages)
  for _, page in ipairs(pages) do
    local name, param = page[1], page[2] or {}
    local title = name
    for key, value in pairs(param) do title = title .. " with " .. key .. " " .. value end
    hangarPages[#hangarPages + 1] = {name = title, open = function()
      home()
      show(name, param)
      return open(name)
    end}
  end
end
list(PageMgr.ShowBasePage, {
  {"MainPage"}, {"FriendPage"}, {"ChatPage", {BtnId = 0}}, {"Team_SearchPage"}, {"RankPage"}, {"TaskPage", {Index = 0}}, {"TaskPage", {Index = 1}},
  {"TaskPage", {Index = 2}}, {"GoldenHelmetPage", {Index = 0}}, {"GoldenHelmetPage", {Index = 1}}, {"GoldenHelmetPage", {Index = 2}},
  {"LuckyChestPage"}, {"RepositoryPage"}, {"CloseUpPage", {planeId = 101}}, {"WeaponPage", {index = 0}},
  {"RefitPage", {Index = 0}}, {"RefitPage", {Index = 1}}, {"RefitPage", {Index = 2}}, {"SingleModePage"}, {"CareerModePage"}, {"LEVEL_RACEPage"},
  {"LABS_NAVAL_BATTLEPage"}, {"REALTIME_VERPage"}, {"REALTIME_ACTPage"}, {"HypermarketPage", {Index = 0}}, {"HypermarketPage", {Index = 1}},
  {"HypermarketPage", {Index = 2}}, {"HypermarketPage", {Index = 3}}, {"HypermarketPage", {Index = 4}}, {"HypermarketPage", {Index = 5}},
  {"HypermarketPage", {Index = 6}}, {"HypermarketPage", {Index = 7}}})
list(PageMgr.ShowPopPage, {
  {"NewbiePage"}, {"DailySignPage"}, {"DailyFilexiblePage"}, {"FirstPayPage"}, {"PopPage_Profile"}, {"PopPage_AvatarEdit"}, {"PopPage_Setting"},
  {"PopPage_Instructions"}, {"PopPage_Boost"}, {"PopPage_FreeDiamond"}, {"PopPage_BuyHelmetLevel"}, {"PopPage_ReputationInfo"},
  {"PopPage_LuckyExchange"}, {"PopPage_BuyVip", {Id = 1}}, {"PopPage_ACTInfo", {Mode = GameMode.REALTIME_ACT_BDB}}, {"Team_CreatePage"},
  {"Hypermarket_Plane_BuyPage", {planeId = 203}}, {"Hypermarket_Coat_BuyPage", {coatId = 10501}}})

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

-- All that this client knows of the player, by the ways there: what the server has told, what he has set on this device, and which red dots
-- that lights.
function known()
  private(ProfileMgr)
  private(FriendSysProfile)
  local marks, people = {}, {}
  for _, of in ipairs({"Single", "Rank", "Group", "Act", "Newbie", "OANewbie", "FriendApply", "TeamGift", "JoinTeamApply", "MainTask", "DailyTask",
                       "Achieve", "GrowUp", "MainHelmet", "HelmetReward", "HelmetTask"}) do
    marks[of] = UIMark.MarkManager["MarkVisible_" .. of]()
  end
  for activity in pairs(TarnGUI.ActivityType) do  -- which also begins the records of a new day
    if type(activity) == "string" then marks[activity] = UIMark.MarkManager.HasRewardToReceive(activity) end
  end
  for _, list in ipairs({"friendList", "blackList", "myApplyList", "othersApplyList"}) do
    for _, player in ipairs(ProfileMgr.FriendSysProfile()[list]) do people[list .. player.id] = player.UserAlias end
  end

  StoredSettings.Save()
  local stored = Json.Parse(Tarn.TextFileHelper.ReadTextFromFile(Folders.Writable .. "/settings.json"))
  stored.Checksum = nil
  return Contents({Account = UserProfile.Inst(), Profiles = ProfileMgr._made, Career = CareerRecordMgr.Inst(), People = people, Marks = marks,
                   Settings = ProfileMgr.LocalSettings(), Choices = ProfileMgr.LocalUserProfile(), Stored = stored})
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

-- ---------------------------------------------------------------- without any plan

local keys = {Key.W, Key.A, Key.S, Key.D, Key.Space, Key.F, Key.G, Key.X, Key.Q, Key.E, Key.R, Key.V, Key.T, Key.C, Key.Z, Key.Tab, Key.Back,
              Key.Up, Key.Down, Key.Left, Key.Right, Key.Enter}
local function any(list) return list[Random.Range(1, #list + 1)] end
local function anywhere() return Vector2(Random.Range(0.0, Screen.Width()), Random.Range(0.0, Screen.Height())) end

local function pageOf(object)
  while object and not object:Get(AbstractPage) do object = object:Parent() end
  return object and object.Name or "no page"
end

-- What he taps: rather what he knows least. A list of a hundred rows counts as one thing, and now and then he wants to leave.
local taps = {}
local function choose()
  local kinds, names, exits = {}, {}, {}
  for _, object in ipairs(InReach()) do
    local kind = pageOf(object) .. "/" .. object.Name:gsub("%d+", "")
    if not kinds[kind] then
      names[#names + 1], kinds[kind] = kind, {}
      if kind:find("/Btn_Close") or kind:find("/Btn_Return") or kind:find("/Btn_Quit") then exits[#exits + 1] = kind end
    end
    table.insert(kinds[kind], object)
  end
  if #names == 0 then return end
  local kind, other = any(names), any(names)
  if (taps[other] or 0) < (taps[kind] or 0) then kind = other end
  if #exits > 0 and Random.Range(0, 8) == 0 then kind = any(exits) end
  taps[kind] = (taps[kind] or 0) + 1
  return any(kinds[kind]), kind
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

-- He would hardly find his way into a battle before he has seen all else.
local others = {GameMode.REALTIME_VER_1V1, GameMode.REALTIME_VER_4V4, GameMode.REALTIME_ACT_BDB, GameMode.REALTIME_ACT_CFB,
                GameMode.REALTIME_ACT_TSC, GameMode.REALTIME_ACT_SC, GameMode.REALTIME_ACT_MELEE, GameMode.REALTIME_FREE_FLIGHT}
local function fight(career)
  local kind = Random.Range(0, 4)
  if kind == 0 then RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
  elseif kind == 1 then
    local task = any(career)
    BattleContext.MissionIndex = task.MissionID
    RealtimeHelper.OfflineMode(task.MissionMode)
  else
    local mode = any(others)
    SelectPlaneManager.SetPlaneList(mode, {101, 102, 103})
    RealtimeHelper.GroupAutoMatch(mode, 0, nil, 0, true)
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

-- Leads a player who has logged in back to the hangar, wherever he is.
function returnToHangar()
  await("the end of loading", function() return not Scenes.Find("Level3").Valid end)
  if Scenes.Find("Level1").Valid or Scenes.Find("Level2").Loaded then return end
  Tarn.Utils.LoadToHangar()
  await("the way back", function() return Scenes.Find("Level3").Loaded end)
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
end

-- ---------------------------------------------------------------- the end

-- The picture as it is now, beside the client's log.
function picture(name) Screen.Save(Folders.Writable .. "/" .. name .. ".png") end

-- All went well: the last line of each walk.
function done()
  check()
  Frame.Quit(7)
end
