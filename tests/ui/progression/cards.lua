-- The strip of planes below the hangar, by touch: it goes with the plane on the stand, both ways.
wait(Stage("MainPage", {OwnerPlanes = "[101, 205, 302]", Exp = 0}))
open("MainPage")
wait(Seconds(0.2))
local main, cards = PageMgr.GetPage("MainPage"), PageMgr.GetPage("PlaneCardPage")

local function tap(path)
  wait(Tap(cards:Owner():Find(path)))
  wait(Seconds(0.6))  -- until what has unfolded is folded again
end
local function filter(index)
  tap("Filter/Btn_Filter")
  tap("Filter/Filters/Filter_" .. index)
end
-- The cards that are seen; the chosen one has a star.
local function check(expected, plane)
  local seen = {}
  for _, card in ipairs(cards.PlaneCardList) do
    if card.Active then seen[#seen + 1] = card.planeId .. (card.Selected and "*" or "") end
  end
  seen = table.concat(seen, " ")
  assert(seen == expected, seen)
  assert(Han.Inst().CurrentPlaneId == plane, Han.Inst().CurrentPlaneId)
  assert(main.baseAttr.CurrentPlaneName == LocalizeUtils.GetPlaneName(plane), main.baseAttr.CurrentPlaneName)
end

local function swipe()
  wait(Drag(Vector2(560, 300), Vector2(360, 300), 0.1))
  wait(Seconds(0.6))
end

check("101* 102 103 104", 101)
local content = "Scroll View/Viewport/Content/PlaneCard_"
tap(content .. 0)  -- it stands there already
swipe()
check("101 102* 103 104", 102)
Han.Inst():FocusPlane(101, 0)
tap(content .. 1)
check("101 102* 103 104", 102)
assert(main.CurrentPlaneState == 3 and main.currentCostId == "diamond")  -- earlier than at his level
assert(cards.PlaneCardList[2].LockTip == LanguageManager.GetValue("LevelLock", 2))

filter(1)  -- his own
check("302* 205 101", 302)
assert(main.CurrentPlaneState == 1)
tap(content .. 1)
check("302 205* 101", 205)
tap(content .. 0)
filter(2)
filter(1)
swipe()
assert(Han.Inst().CurrentPlaneId == 205, "swipes go through the cards that he sees")
cards.DenyAutoSwitch = true  -- as when the main page comes back
cards:Refresh()
wait(Seconds(0.1))
check("205* 201 202", 205)
filter(3)  -- a class: first those that he has
check("205* 201 202", 205)
swipe()
check("205 201* 202", 201)

Han.Inst():FocusPlane(401, 0)  -- as by a swipe over the hangar
wait(Seconds(0.1))
check("401* 402", 401)

filter(1)
ProfileMgr.PlaneProfile():LoadProfile("[101, 205, 302, 303]")  -- he got one on another page
cards.DenyAutoSwitch = true
cards:Refresh()
wait(Seconds(0.1))
check("303 302* 205 101", 302)
Han.Inst():FocusPlane(401, 0)
wait(Seconds(0.1))

-- Before a battle the player had chosen another class. When he comes back, the class of his plane counts.
TempData.Inst():Put("lastFilterIndex", 4)
cards:Refresh()
wait(Seconds(0.1))
check("401* 402", 401)

Screen.Resize(2560, 1440)  -- he fills his display with the window: the part for swipes grows, too
wait(Seconds(0.5))
wait(Drag(Vector2(1400, 900), Vector2(1000, 900), 0.1))
wait(Seconds(0.6))
check("401 402*", 402)
done()
