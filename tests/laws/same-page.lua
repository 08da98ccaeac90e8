-- A page shows the same, whichever way led there. He opens one, looks around and chooses something; perhaps he also plays about, and comes
-- back to the same choice. Then all pages are made anew, and he chooses it at once: they have to show him the same.
-- Other ways, in the folder of a build: ../tests/walk laws/same-page.lua --seed 2
-- Options: --frames 20 --seconds 6000 --seed 5001

require("wander")
require("compare")
drawAlone()

-- ---------------------------------------------------------------- what differs on purpose

-- These may look different afterwards.
local mayDiffer = {
  ["/New$"] = "a red dot goes once he has looked",
  ["/Chat_GroupPage/"] = "groups of others come and go",
  ["/Score/Bar/Fill$"] = "the day's bar follows a wider window only with the next point",
}

-- These stay as he has left them, and so does what they lead to. So he doesn't touch them on his way, but only as his choice.
local staying = {
  ["/Btn_Expand$"] = "the main page's lower half stays folded",
  ["^RankPage/Body/Tabs/"] = "the rankings open with the one that he has seen last",
  ["^LuckyChestPage/Body/Kinds/"] = "so do the chests",
  ["/DailyActiveBtn_%d+$"] = "so do events and offers",
  ["/RepositoryCell_%d+$"] = "so does the depot",
  ["/HelmetRewardCell_.*/Btn_Icon$"] = "so do the season's rewards",
  ["^Team_SearchPage/Body/Btn_Next$"] = "the proposed teams stay until he asks for others",
  ["/Left[^/]*/Scroll View/"] = "a column of tabs stays where he scrolls it, whatever he chooses beside it",
  ["^RefitPage/Body/Detail/"] = "so do the plane's values",
  ["^RefitPage/Body/Planes/.*/Scroll View/"] = "and the planes",
  ["/Refit_TechPage/Scroll View/"] = "so do the technologies, as long as the next one is in view",
}

-- He never touches these.
local leftAlone = {
  ["/Btn_Add"] = "other players answer whenever they like",
  ["/Btn_Apply$"] = "so they do here",
  ["/Btn_BeFriend$"] = "and here",
  ["/Btn_Join$"] = "and here",
  ["/REALTIME_%a+Item_%d+$"] = "a battle begins as soon as there are others",
  ["/Btn_Start$"] = "so it does here",
  ["/Ways/Account$"] = "leads out of the hangar",
  ["/Ways/BackToLogin$"] = "so does this",
  ["/Ways/Tutorial$"] = "and this",
  ["^FirstPayPage/.*/Btn_Charge$"] = "the main page leads there only once",
}

-- What he chooses are tabs, rows and the like. Most buttons do something instead, and so do some rows.
local doing = {"/Btn_", "/More$", "/Less$", "/ResList/", "/DiamondCell_", "/ScoreBoxCell_", "/DailySignCell_", "/SelectPlaneCardItem_",
               "/ShowArea/", "/NewbieDayBtn_", "/ChatFriendRow_%d+/Avatar$"}
local showing = {"/Btn_Info$", "/Btn_Rules$", "/Btn_View", "/Btn_Rewards$", "/Btn_Levels$", "/Btn_Filter$", "/Btn_Invite$"}

-- ---------------------------------------------------------------- what he sees and touches

local function isChoice(path, object)
  local does = matches(path, doing) or object:Get(Toggle) or object:Get(InputField)
  return not matches(path, leftAlone) and (matches(path, showing) or not does)
end

local function lists(object, found)
  if object:Active() and object:Get(ScrollView) then found[#found + 1] = object end
  for _, child in ipairs(object:Active() and object:Children() or {}) do lists(child, found) end
  return found
end

-- Waits until it stands still. Gives false if it is out of reach, or has led out of the hangar.
local function touch(path)
  local last, object, place = Clock.Real() + 2, nil, nil
  repeat
    if Clock.Real() > last then return false end
    local before = place
    wait(NextFrame)
    object = FindObject("Canvas/UIParent/" .. path)
    place = object and object:Active() and MiddleOf(object)
  until place and place == before and InWayOf(object) == ""
  wait(Tap(object))
  wait(RealSeconds(0.7))
  return isInHangar()
end

-- ---------------------------------------------------------------- what he does on his way

local way  -- in words
local function note(...)
  way[#way + 1] = string.format(...)
  print(way[#way])
end

local function visit(page)
  note("opens %s", page.name)
  page.open()
  wait(RealSeconds(0.5))
end
local function tapAnything()
  local path = pick(function(path) return not (matches(path, leftAlone) or matches(path, staying)) end)
  if not path then return end
  note("taps %s", path)
  touch(path)
end
local function goBack()
  note("goes back")
  hold(Key.Back)
  wait(RealSeconds(0.5))
end
-- Not the list in which he is about to choose something.
local function scroll(choice)
  local seen = {}
  for _, list in ipairs(lists(PageMgr.UIParent(), {})) do
    local holdsChoice = choice and choice:find(pathOf(list), 1, true) == 1
    local isTouched = InWayOf(list) == "" and not holdsChoice and not matches(pathOf(list) .. "/", staying)
    if list:Get(ScrollView):CanDrag() and isTouched then seen[#seen + 1] = list end
  end
  if #seen == 0 then return end
  local list, notches = any(seen), any({-9, -3, 3})
  note("scrolls %s by %d", pathOf(list), notches)
  list:Get(ScrollView):ScrollBy(notches)
  wait(RealSeconds(math.random(0, 1)))
end
local function resize()
  local size = any({{1280, 720}, {1024, 768}, {1700, 720}})
  note("makes the window %d x %d", size[1], size[2])
  Screen.Resize(size[1], size[2])
  wait(RealSeconds(0.5))
end
local function fight()
  note("fights a battle")
  home()
  if RealtimePlugin.Group then RealtimePlugin.LeaveGroup() end
  await("the end of the group", function() return not RealtimePlugin.Group end)
  RealtimeHelper.OfflineMode(GameMode.SURVIVAL)
  await("the battle", function() return BattleContext.FindCurrentPlayerUnit() and not EnterAnimMgr.IsAnimPlaying() end)
  Messenger.Broadcast("Surrender")
  await("its end", BattleManager.IsGameOver)
  finishBattle(false)
end

local function playAbout()
  for _ = 1, math.random(5) do
    if FindText(LanguageManager.GetValue("ExitInfo")) then PageMgr.GetPage("ConfirmPage"):OnTapLeftBtn() end  -- or the game would end
    local what = math.random(20)
    if what == 1 then fight() elseif what <= 10 then tapAnything() elseif what <= 14 then visit(any(hangarPages))
    elseif what <= 16 then scroll() elseif what <= 18 then goBack() else resize() end
    returnToHangar()
  end
end

-- ---------------------------------------------------------------- one choice, seen twice

-- Lists may stay where he has scrolled them, so he goes back to their start. Only those that a choice has filled begin there by themselves:
-- after a choice, these are all in reach but the one in which he has made it.
local function rewind(choice)
  for _, list in ipairs(lists(PageMgr.UIParent(), {})) do
    local isFilled = choice and choice:find(pathOf(list), 1, true) ~= 1 and InWayOf(list) == ""
    if not isFilled then list:Get(ScrollView):SetPosition(Vector2(0, 1)) end
  end
end

-- Looks at up to three things beside what he is about to choose, and scrolls there.
local function lookAround(choice)
  for _ = 1, math.random(3) do
    local other = pick(function(path, object)
      local isBeside = path:gsub("%d+", "") == choice:gsub("%d+", "") or path:match("(.*)/") == choice:match("(.*)/")
      return path ~= choice and isBeside and isChoice(path, object)
    end)
    if not other then return end
    note("chooses %s", other)
    touch(other)
    any({scroll, scroll, scroll, resize})(choice)
  end
end

-- Chooses up to four things, each of which the one before has brought. Gives their paths.
local function choose()
  local choices, known = {}, {}
  for _ = 1, any({0, 1, 1, 2, 2, 3, 4}) do
    local now = {}
    local path = pick(function(path, object)
      now[path] = true
      return not known[path] and isChoice(path, object)
    end)
    if not path then break end
    lookAround(path)
    rewind(path)
    note("chooses %s", path)
    if not touch(path) then return end
    choices[#choices + 1], known = path, now
  end
  return choices
end
local function chooseAgain(choices)
  for _, path in ipairs(choices) do
    rewind(path)
    if not touch(path) then return end
  end
  return true
end

-- Gives how the page differs then from one that is made anew; nothing if he couldn't choose the same again.
local function compare(page)
  visit(page)
  local choices = choose()
  if not choices then return end
  local leaves = any({true, false, false})
  if leaves then
    playAbout()
    PageMgr.ShowBasePage("FriendPage")  -- so that the main page opens again, too
    open("FriendPage")
    note("opens %s again, and chooses the same", page.name)
    page.open()
    if not chooseAgain(choices) then return end
  elseif #choices == 0 then resize()
  end

  local function see()
    wait(RealSeconds(2))  -- some lists go to what waits for him, a second after they have come
    rewind(not leaves and choices[#choices])
    local seen = look()
    for path, what in pairs(seen) do
      local isBelow = page.name ~= "MainPage" and path:find("^MainPage/")
      if isBelow or matches(path, mayDiffer) then seen[path] = nil
      elseif what:find("%d:%d%d") or what:find("%d ?[hm]i?n?%A") then seen[path] = what:gsub("%d", "0")  -- time goes on
      end
    end
    return seen
  end
  local function seeAnew()
    renewPages()
    page.open()
    return chooseAgain(choices) and see()
  end
  local seen, expected = see(), seeAnew()
  local faults = expected and differences(seen, expected)
  if not faults or #faults == 0 then return faults end
  -- Perhaps his choice itself changes something each time.
  local again = seeAnew()
  if again and #differences(again, expected) == 0 then return faults end
end

-- ---------------------------------------------------------------- two hundred choices

login()
setClock("2026-12-01 10:00:00")  -- in the middle of a season
give("gold:900000,diamond:90000,coinL:900,coinF:900,keyC:900,powerFragment:900,powerShard:900,powerCrystal:900,darkCrystal:900,FJ_201:1,FJ_202:1")
-- Each friend's chat is long enough to scroll. The service takes fewer than 60 lines a second.
local function friends() return ipairs(ProfileMgr.FriendSysProfile():GetFriendList()) end
for line = 1, 3 do
  for _, friend in friends() do MessageHandler.Inst():SendFriendChatMsg(line .. (" Who flies with me?"):rep(6), friend.id) end
  wait(RealSeconds(0.5))  -- what is said in the same moment counts as one line
end
login()  -- that day's offers begin with it
-- He has opened all chats before, since each is empty for a moment the first time.
for _, friend in friends() do
  await("the answers of " .. friend.UserAlias, function()
    return #MessageHandler.Inst().FriendChatMessageHandler:GetFriendChatMessage(friend.convId) >= 6
  end)
end
wait(RealSeconds(2))

local compared = 0
for _ = 1, 200 do
  way = {}
  returnToHangar()
  renewPages()
  local page = any(hangarPages)
  local faults = compare(page)
  if faults then compared = compared + 1 end
  if faults and #faults > 0 then
    error(("%s shows something else than if it were made anew, in %d places. He\n  %s\n%s"):format(page.name, #faults, table.concat(way, "\n  "),
      table.concat(faults, "\n", 1, math.min(#faults, 5))), 0)
  end
end
assert(compared > 100, "He could compare only " .. compared .. " of 200 choices")
done()
