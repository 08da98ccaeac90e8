-- A page that stays open while time passes shows what it would show if it were opened anew, and a tap does what the button says.
-- Other pages and moments, in the folder of a build: ../tests/walk laws/open-page.lua --seed 2
-- Options: --seconds 9000 --seed 3
require("wander")
require("compare")
drawAlone()
login()
expect("error: -50")  -- the server may refuse what he taps
local time = Tarn.TimeManager.Inst()
local function now() return math.floor(time:ServerTimestamp()) end
local function isLucky() return math.random(2) == 1 end
local function namesOf(things)
  local names = {}
  for name in pairs(things) do names[#names + 1] = name end
  table.sort(names)
  return names
end

-- ---------------------------------------------------------------- what differs on purpose

-- What may differ, by a part of its path.
local free = {
  ["^the stand$"] = "after a new login another plane may stand there",
  ["/New$"] = "a mark goes once he has looked",
  ["/Store/Prompt$"] = "so does that of the store",
  ["/DiamondCell_0/"] = "a monthly card that has run out stays in the store until he taps it",
  ["/Shop_GiftPage/"] = "so does an offer",
  ["/AvatarEdit_AvatarBox/Chosen/"] = "a VIP's frame says \"Use\" until he taps that, also when his time as one is over",
  ["^PopPage_BuyVip/Panel/Body/Left$"] = "his time as a VIP counts down to 0",
  ["^RankPage/"] = "a ranking is that of the moment when he opened it",
  ["/Helmet_RankPage/"] = "so is that of the season pass",
  ["/Medals$"] = "and what he reads of friends",
  ["/FriendAddRow_"] = "others are proposed each time",
  ["/TeamRow_"] = "so are teams",
  ["/REALTIME_ACTItem_"] = "modes that are closed keep the order of the days before",
  ["^NewbiePage/"] = "the day that he looks at stays",
  ["^DailyFilexiblePage/Panel/Body/Choices/"] = "the newcomers' tab stays until he closes the page",
  ["/Task_DailyActivePage/"] = "a new day begins with the first event",
  ["^the page Chat_"] = "who was too young for a chat stays in that of the world",
  ["^PopPage_ChestRewardDetail/"] = "a chest's rewards are those of the season in which he opened their list",
}
-- What he doesn't tap.
local never = {
  ["^PopPage_Instructions/"] = "the device remembers what he chooses there",
  ["^PopPage_Setting/"] = "there, too",
  ["^SelectPlanePage/"] = "and there",
  ["/REALTIME_ACTItem_"] = "another mode may stand there by then",
  ["/GiftCell_"] = "another offer",
  ["/%a*Rank%a*Row_"] = "another player",
  ["/DiamondCell_[1-9]"] = "the store tells the game server of a payment whenever it likes",
  ["Bubble/Body/Btn_View"] = "others win and lose medals each day",
  ["/Helmet_RewardPage/Shown/"] = "another season's reward",
  ["/Helmet_TaskPage/Head/"] = "another week's tasks",
  ["/Choices/Newbie$"] = "this tab may be gone by then",
  ["/Btn_Delete$"] = "the server can undo what he has done, but not what that has changed for his friend",
  ["/Btn_BeFriend$"] = "nor here",
  ["/Btn_Add$"] = "others answer whenever they like",
  ["/Btn_Apply$"] = "so they do here",
  ["/Btn_AddAll$"] = "after a refusal it stays out of use until his lists of friends come again",
  ["/Btn_Join$"] = "others come to a group and leave it",
  ["/Menus/Fleet$"] = "leads out of the hangar",
  ["/Btn_Fight$"] = "leads into a battle",
  ["/Btn_Match$"] = "so does this",
  ["/Btn_Start$"] = "and this",
  ["/Survive$"] = "and this",
  ["/CareerRow_"] = "and each of these",
}

-- ---------------------------------------------------------------- what comes meanwhile

local day = 86400
local passes = CfgDataCollection.GetGoldenHelmetCfgData()
local function record(key, value) set(key, Json.Write(value)) end

-- Each gives in how many seconds it comes.
local moments = {
  ["midnight"] = function() return time:SecondsToTomorrow() end,
  ["a new week"] = function() return time:SecondsToTomorrow() + day * ((7 - time:ClientTrustyNowTime():DayOfWeek()) % 7) end,
  ["a new ranked season"] = function() return math.ceil(ProfileMgr.SeasonProfile():SeasonLeftTime()) end,
  ["a new season pass"] = function() return passes:GetNextSeason(now()).startTimestamp - now() end,
  ["the end of a season pass"] = function() return passes:GetLastSeason(now()).closeTimestamp - now() end,
  ["the end of his first week"] = function()
    for _, key in ipairs({"NewbieRecord", "OAProfile"}) do record(key, {reg = now() - 6 * day, frozen = 1}) end
    return time:SecondsToTomorrow()
  end,
}
-- What may end at that time, too.
local ends = {
  ["his time as a VIP"] = function(at) set("Vip", at) end,
  ["his boosts"] = function(at) record("Premiums", {["1"] = "3600@" .. at - 3600, ["2"] = "3600@" .. at - 3600}) end,
  ["his monthly card and the newcomers' offer"] = function(at)
    record("IAPRecord", {Monthly = {et = at, t = at - 2 * day}, Novice = {et = at}})
  end,
}

-- ---------------------------------------------------------------- his eyes and fingers

-- Nothing is new to him, or marks would be there only the first time.
for _, method in ipairs({"CheckIfMarkClicked", "CheckIfMarkVipClicked", "CheckIfMarkClicked_Period"}) do
  override(UIMark.MarkManager, method, function() return true end)
end

local function mayTap(path) return not matches(path, never) end

-- All that the children show, but for numbers, which go on with time.
local function textsOf(object)
  local texts = object:Get(Text) and object:Get(Text).Content:gsub("%d+", "") or ""
  for _, child in ipairs(object:Children()) do if child:Active() then texts = texts .. textsOf(child) end end
  return texts
end
local function pagesBelow(object)
  local names = object:Get(AbstractPage) and object.Name .. " " or ""
  for _, child in ipairs(object:Children()) do if child:Active() then names = names .. pagesBelow(child) end end
  return names
end

local function tip() return TipsMar.Inst():AnimatedObject().label end

-- Gives what the button says, and where it is and leads to.
local function touch(path)
  wait(RealSeconds(0.7))  -- a button hears no second tap before
  local object = FindObject("Canvas/UIParent/" .. path)
  if not object or not object:Active() or InWayOf(object) ~= "" then return "nothing" end
  local says, around = textsOf(object), textsOf(object:Parent())
  tip().Content = ""
  wait(Tap(object))
  wait(RealSeconds(0.5))
  return says, around .. pagesBelow(PageMgr.UIParent())
end
local function see()
  local seen = look()
  seen["the tip"] = tip().Content
  for page in pagesBelow(PageMgr.UIParent()):gmatch("%S+") do seen["the page " .. page] = "open" end
  return seen
end

-- ---------------------------------------------------------------- a page and a moment

-- What he has done since the last `remember` has never happened, and all pages are new. Tells whether he had done anything.
local function beginAnew()
  local isAway = RealtimeHelper.IsInGroup() or Scenes.Find("Level4").Valid or not Scenes.Find("Level2").Valid
  local hasChanged = undo()
  if hasChanged or isAway then
    login()
    remember()  -- the server notes a login
  else
    renewPages()
  end
  return hasChanged
end

-- Opens a plan's page and taps his way on from there. False when that has cost him something, or leads elsewhere than the last time: then
-- there is nothing to compare.
local function visit(plan)
  local isOpen, why = pcall(plan.page.open)
  if not isOpen then
    assert(why:find("^Waited in vain for the page "), why)  -- no levels are sold between two season passes
    return false
  end
  for i = 1, plan.steps do
    local step = plan.way[i] or {path = pick(mayTap) or "nothing"}
    local _, place = touch(step.path)
    if plan.way[i] and place ~= step.place then return false end
    step.place, plan.way[i] = place, step
  end
  BubbleManager.HideLastBubble()
  tip().Content = ""
  -- These close with the last boost, and with the season pass.
  if PageMgr.IsPageActice("PopPage_Boost") or PageMgr.IsPageActice("PopPage_BuyHelmetLevel") then return false end
  return not undo()
end

-- Of what differs, the lines that tell of a fault.
local function faultsAmong(lines, plan)
  local wrong = {}
  for _, line in ipairs(lines) do
    local path = line:match("^(.-) shows ")
    -- A new level comes with the report of a battle, which is hardly ever late. Then a page shows it when he taps.
    if not matches(path, free) and (not plan.exp or path:find("^the ")) then wrong[#wrong + 1] = line end
  end
  return wrong
end

-- Lets the plan's moment pass while its page is open, and taps something wanted, if that is given. Gives what differs from the page opened
-- anew, and what he has tapped; nothing where there is nothing to compare.
local function play(plan, isWanted)
  beginAnew()
  setClock(plan.date)
  skip(0)
  local at = now() + plan.comes()
  for _, name in ipairs(plan.ends) do ends[name](at) end
  if plan.exp then
    set("Exp", plan.exp)
    login()  -- the client knows no way down
  end
  remember()
  if not visit(plan) then return end
  approach(at - now())
  await(plan.moment, function() return now() > at + 3 end)
  if plan.exp then set("Exp", 900000) end
  wait(RealSeconds(1))

  remember()
  local button = isWanted and pick(isWanted)
  local says = button and touch(button)
  local seen = see()
  local hasPaid = beginAnew()
  if not visit(plan) then return end
  local anew = see()
  if not button then return differences(seen, anew) end

  local saysNow = touch(button)
  if hasPaid and says ~= saysNow then
    return {'the button shows "' .. says .. '", and costs or brings something; it should show "' .. saysNow .. '"'}, button
  end
  if saysNow == "nothing" then return end  -- it stands elsewhere; had it gone, he would have seen that before he tapped
  -- The first tap may also just bring the page up to date.
  local lines, others = faultsAmong(differences(seen, see()), plan), faultsAmong(differences(seen, anew), plan)
  return #others < #lines and others or lines, button
end

local tried, faults = 0, {}
local function judge(plan, lines, button)
  if not lines then return end
  tried = tried + 1
  local wrong = faultsAmong(lines, plan)
  if #wrong == 0 then return end
  local story = {plan.date .. ": " .. plan.page.name .. " is open"}
  for _, step in ipairs(plan.way) do story[#story + 1] = "he taps " .. step.path end
  story[#story + 1] = plan.moment .. " comes"
  for _, name in ipairs(plan.ends) do story[#story + 1] = "the end of " .. name end
  if plan.exp then story[#story + 1] = "he reaches level 40" end
  if button then story[#story + 1] = "he taps " .. button end
  faults[#faults + 1] = table.concat(story, ", ") .. ":\n  " .. table.concat(wrong, "\n  ", 1, math.min(#wrong, 5))
end

local function try()
  local moment = any(namesOf(moments))
  local plan = {page = any(hangarPages), date = ("2026-%02d-%02d 10:00:00"):format(math.random(9, 12), math.random(28)),
                steps = math.random(0, 3), way = {}, moment = moment, comes = moments[moment], ends = {}}
  if isLucky() then plan.moment, plan.comes = "the next hour", function() return 3600 end end
  for _, name in ipairs(namesOf(ends)) do if isLucky() then table.insert(plan.ends, name) end end
  if isLucky() then plan.exp = any({300, 3000}) end

  local lines = play(plan)
  judge(plan, lines)
  if not lines then return end
  -- Then he taps: rather something that shows what is over.
  local stale = {}
  for _, line in ipairs(lines) do if not line:find("^%S+/New ") then stale[#stale + 1] = line end end
  local function isStale(path)
    for _, line in ipairs(stale) do if line:find(path, 1, true) == 1 then return mayTap(path) end end
  end
  if #stale > 0 or isLucky() then judge(plan, play(plan, #stale > 0 and isStale or mayTap)) end
end

setClock("2026-08-01 10:00:00")
set("Exp", 900000)
give("gold:900000,diamond:90000")
remember()
for _ = 1, 45 do try() end
if #faults > 0 then error(table.concat(faults, "\n"), 0) end
assert(tried > 15, "He has tried only " .. tried .. " pages")
done()
