-- The player picks planes for his battles, by touch: whatever the mode, a tap puts one into the chosen place.
wait(Stage("MainPage", {OwnerPlanes = "[101, 102, 103, 201, 202, 205]", Exp = 90000}))
open("MainPage")

local card = "SelectPlanePage/Cards/Scroll View/Viewport/Content/SelectPlaneCardItem_"
local place = "SelectPlanePage/ShowArea/Plane/Plane"
local page
local function show(param)
  PageMgr.ShowPopPage("SelectPlanePage", param)
  page = open("SelectPlanePage")
end
local function leave(button)
  tap("SelectPlanePage/" .. (button or "Btn_Close"))
  closed("SelectPlanePage")
end
local function choose(slot, plane)
  if slot ~= page.PlaneActiveIndex + 1 then tap(place .. slot) end
  for i, row in ipairs(page.PlaneCardList) do
    if row.Active and row.planeId == plane then
      page.scroll:SetPosition(0, i > 3 and 1 or 0)
      return tap(card .. i - 1)
    end
  end
  error("no card of " .. plane)
end
-- The cards that are seen, and behind them their places.
local function cards()
  local seen = {}
  for _, row in ipairs(page.PlaneCardList) do
    if row.Active then seen[#seen + 1] = row.planeId .. (row.IsSelected and "=" .. row.IndexIcon:sub(-1) or "") end
  end
  return table.concat(seen, " ")
end
local function check(expected, actual) assert(actual == expected, actual) end
local profile = ProfileMgr.PlaneProfile()
local function versus() return profile.Plane1 .. " " .. profile.Plane2 .. " " .. profile.Plane3 end

show({Mode = GameMode.REALTIME_VER_1V1})
check("205 202 201 103 102 101", cards())
choose(2, 205)
choose(1, 205)  -- moves, and leaves a gap
check("205 0 0", versus())
assert(page.PlaceTip:find("Still empty: 2, 3", 1, true), page.PlaceTip)
choose(2, 102)
choose(3, 205)  -- they change places
check("0 102 205", versus())
choose(1, 101)
choose(2, 101)  -- everybody has this one as often as he likes
check("101 101 205", versus())
check("205=3 202 201 103 102 101=1", cards())
assert(page.PlaneName3 == LocalizeUtils.GetPlaneName(205) and page.SelectNum == 3)
tap("SelectPlanePage/Cards/Filter/Btn_Filter")
tap("SelectPlanePage/Cards/Filter/Filters/Filter_3")
check("205=3 202 201", cards())
leave()

for slot = 1, 3 do profile["SetPlane" .. slot](profile, 0) end
local flights = 0
local function fly() flights = flights + 1 end
show({Mode = GameMode.REALTIME_VER_1V1, GoOn = fly})
assert(not find("SelectPlanePage/Btn_Answer"))
for i = 0, 2 do tap(card .. i) end  -- the next empty place is chosen by itself
check("205 202 201", versus())
assert(page.PlaneActiveIndex == 2)
leave()
assert(flights == 0)
show({Mode = GameMode.REALTIME_VER_1V1, GoOn = fly})
leave("Btn_Answer")
show({Mode = GameMode.REALTIME_VER_1V1})  -- only to change something
leave("Btn_Answer")
assert(flights == 1)

show({Mode = GameMode.REALTIME_ACT_MELEE})
assert(not find(place .. 2) and page.PlaceTip == "")
choose(1, 103)
leave()
assert(profile.ExercisePlane == 103 and versus() == "205 202 201")

-- Races and missions take planes of one class, and have no gaps.
show({Mode = GameMode.LEVEL_RACE, LevelRaceType = LevelRaceType.A})
check("205 202 201", cards())
for slot, plane in ipairs({201, 202, 205}) do choose(slot, plane) end
choose(1, 205)
check("205=1 202=2 201=3", cards())
leave()
local race = ProfileMgr.LevelRacePlaneProfile()
assert(race:GetChoosePlane(LevelRaceType.A, 2) == 201 and race:IsPlaneMatch(GameMode.LEVEL_RACE, LevelRaceType.A))
-- The other race flies the first plane of the same line-up.
show({Mode = GameMode.LEVEL_RACE_X2, LevelRaceType = LevelRaceType.A})
choose(1, 201)
check("205 202 201=1", cards())
leave()
show({Mode = GameMode.LEVEL_RACE, LevelRaceType = LevelRaceType.A})
check("205=3 202=2 201=1", cards())
leave()
show({Mode = GameMode.LEVEL_RACE, LevelRaceType = LevelRaceType.S})  -- he can't fill that one yet
assert(page.PlaceTip:find("3 more planes of class S", 1, true), page.PlaceTip)
leave()

-- Wingmen fly what he leaves to them.
local mission = CfgDataCollection.GetNavalBattleCfgData(true):GetNavalBattleLevelBean(1, 1)
local naval = {Mode = GameMode.LABS_NAVAL_BATTLE, MissionID = 1, CanChoosePlaneCnt = 0}
show(naval)
local own = page.PlaneCardList[1].planeId
choose(1, own)
leave()
naval.CanChoosePlaneCnt = 2
show(naval)
assert(not cards():find(own, 1, true) and page.SelectNum == 2, cards())
local wing = page.PlaneCardList[1].planeId
choose(1, wing)
leave()
assert(ProfileMgr.NavalBattlePlaneProfile():GetWingmanChoosedPlane(0) == wing)

show({Mode = GameMode.REALTIME_VER_QuickMatch, MissionID = "much", CanChoosePlaneCnt = -3})
assert(page.SelectNum == 3)
leave()
done()
