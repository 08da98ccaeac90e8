-- Every button of the main page, by touch: something opens, folds or changes, or the player reads why not.
wait(Stage("MainPage", {OwnerPlanes = "[101, 302]"}))
open("MainPage")
wait(Seconds(0.2))
local page = PageMgr.GetPage("MainPage")
local tip = TipsMar.Inst():AnimatedObject().label

-- What a player would notice.
local function seen()
  local all = {tip.Content, Han.Inst().CurrentPlaneId, page.Expanded, page.fightAreaExpanded, page.LeftRect:Owner():Active(),
    PageMgr.GetPage("PlaneCardPage").Expanded}
  local pages = PageMgr.UIParent()
  for i = 0, pages:ChildCount() - 1 do all[#all + 1] = pages:Child(i).Name .. tostring(pages:Child(i):Active()) end
  for i, value in ipairs(all) do all[i] = tostring(value) end
  return table.concat(all, ", ")
end

local function path(object)
  return object == page:Owner() and "" or path(object:Parent()) .. "/" .. object.Name
end
local function buttons(object, found)
  if not object:Active() then return found end
  local chosen = object:Find("Selected")  -- the card of the plane on the stand has nothing to do
  if object:Get(CustomButton) and not (chosen and chosen:Active()) then found[#found + 1] = object end
  for i = 0, object:ChildCount() - 1 do buttons(object:Child(i), found) end
  return found
end

local function isFolded() return not page.fightAreaExpanded or page:CloseAreaExpanded() end

-- With this plane on the stand, taps each button below an object. Some have to be unfolded first.
local function try(plane, group, count, isReady)
  isReady = isReady or isFolded
  local function begin()
    wait(Seconds(0.5))  -- until a page that the last tap has opened is there
    await("the bare main page", function()
      if not PageMgr.IsPageActice("MainPage") then PageMgr.ShowBasePage("MainPage") end
      PageMgr.HideAllPopPage()  -- also what opens only now
      return PageMgr.GetPage("MainPage"):IsOpen() and not PageHepler.IsMainPageCovered()
    end)
    page.HelmetOpen, page.IsOutSenvenDay = true, true  -- it looks at each return
    Han.Inst():FocusPlane(plane, 0)
    page.HelmetOpen, page.IsOutSenvenDay = true, true
    if not isReady() then wait(Seconds(0.3)) end
    wait(Seconds(0.05))
  end
  begin()
  local all = buttons(page:Owner():Find(group), {})
  assert(#all == count, group .. " has " .. #all .. " buttons")
  for _, button in ipairs(all) do
    assert(button:Active(), path(button) .. " has gone")
    tip.Content = ""
    local before = seen()
    wait(Tap(button))
    await("an answer of " .. path(button), function() return seen() ~= before end, 1)
    begin()
  end
end

for _, way in ipairs({"OnTapMuseum", "OnTapFreeFight", "OnTapTeamMode"}) do
  override(TarnGUI.MainPage, way, function() tip.Content = "off to other scenes or servers" end)
end
override(BattleInviteMessageHandler, "Msgs", function() return {BattleInviteMessage()} end)
page:CheckNewMessager()
try(101, "Canvas1", 16)
local up = "Canvas2/BottomAnchor/Bottom/Up/"
try(101, up .. "Menus", 8)
try(101, up .. "ChatArea", 1)
try(101, up .. "CardArea", 4)
local cards = PageMgr.GetPage("PlaneCardPage")
try(101, up .. "CardArea/Slide/PlaneCardPage/Filter/Filters", 5, function() return cards.Expanded or cards:OnTapExpand() end)
try(101, up .. "PlaneBtn", 3)
try(102, up .. "PlaneBtn", 1)  -- he may buy it, but not fly it
try(401, up .. "PlaneBtn", 1)  -- or this one, which is still locked, with diamonds
try(101, up .. "Btn_Expand", 1)
try(101, up .. "FightTweenArea", 5, function() return page.fightAreaExpanded or page:TweenFightArea() end)
done()
