-- A plane gets an engine, technologies and a coat. What the pages show is what the server has, also after a refusal.
login()
give("gold:20000,powerFragment:200,diamond:500")
local han, user = Han.Inst(), UserProfile.Inst()
local plane = han.CurrentPlaneId

local function equipment(id)
  local item = ProfileMgr.EquipmentProfile():GetEquipmentRecordItem(plane, id)
  return item.star .. "." .. item.level
end
local function techLevel(pos)
  return ProfileMgr.TechnologyProfile():GetTechLevel(plane, CfgDataCollection.GetTechCfgData():GetTechIdOnPosition(plane, pos))
end
local function state()
  return table.concat({user.Gold, user.PowerFragment, user:Diamond(), equipment(1), techLevel(1), techLevel(2), MatchFactorCalc.GetDisplayCombatPower(plane, 0)}, " ")
end
-- The server tells all that it has.
local function compare()
  local shown = state()
  skip(1)
  assert(state() == shown, shown .. " is " .. state())
end

tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Refit")
local page = open("RefitPage")
open("Refit_EquipPage")
local power = page.planeDetail.PlanePower

-- ---- an engine: built, improved by quick taps, and its second star
wait(RealSeconds(0.7))
Selection.Mark(find("Refit_EquipPage/Place/Slots/EquipSlot_0"))
wait(RealSeconds(0.7))
hold(Key.Enter)
local shop = await("the page for engines", function() return PageMgr.GetPage("PopPage_UpgradeEquipment", nil, false) end)
local button = "Refit_EquipPage/Place/Pages/PopPage_UpgradeEquipment/Panel/Body/Foot/Btn_Create"
await("the keys at its button", function() return Selection.ByKeys() == find(button) end)
local fragments = user.PowerFragment
local function upgrade(expected)
  tap(button)
  await("engine " .. expected, function() return equipment(1) == expected end)
end
for _, level in ipairs({"1.0", "1.1", "1.2", "1.3", "1.4", "1.5", "2.0"}) do upgrade(level) end
await("the next level", function() return shop.CurLevel == 0 and not shop.IsAdvance and not shop.aniMgr.RunningUpgradeAni end)
assert(user.PowerFragment == fragments - 20 - 5 * 3 - 25, user.PowerFragment)
compare()
tap("Refit_EquipPage/Place/Pages/PopPage_UpgradeEquipment/Panel/Btn_Close")
await("the strip of planes", function() return PageMgr.IsPageActice("PlaneCardPage") end)
assert(page.planeDetail.PlanePower > power)

-- ---- technologies up to the first fork
tap("RefitPage/Body/Tabs/Tab_2")
local tree = await("the technologies", function() return PageMgr.GetPage("Refit_TechPage", nil, false) end)
local node = "RefitPage/Body/Pages/Refit_TechPage/Scroll View/Viewport/Content/TechNode_"
for pos = 1, 2 do
  assert(not tree.TechTree[pos + 2].IsOpen)
  tap(node .. pos - 1)
  open("PopPage_TechUpgrade")
  for level = 1, 5 do
    tap("PopPage_TechUpgrade/Panel/Body/Foot/Btn_Upgrade")
    await("level " .. level, function() return techLevel(pos) == level end)
  end
  tap("PopPage_TechUpgrade/Panel/Btn_Close")
  closed("PopPage_TechUpgrade")
end
assert(tree.TechTree[3].IsOpen and tree.TechTree[4].IsOpen and not tree.TechTree[5].IsOpen)
assert(tree.ProgressStr:find("13%%"), tree.ProgressStr)
compare()
Selection.Set(find(node .. 4))
hold(Key.Down)
assert(Selection.Object() == find(node .. 6), "arrows go past the technology between two columns")
Selection.Clear()

-- The server refuses what is not open, a plane that he doesn't have, and a coat that is no longer offered.
expect("-32609")
expect("-50008")
local function techAt(pos) return CfgDataCollection.GetTechCfgData():GetTechIdOnPosition(plane, pos) end
for _, call in ipairs({{"UpgradeTechnology", plane, techAt(5)}, {"UpgradeEquipment", 401, 1}, {"PurchaseCoatCommon", plane, plane * 100 + 2}}) do
  local reply
  Client.Request({Method = call[1], Values = {call[2], call[3]}}, function(_, result) reply = result end)
  await("an answer", function() return reply end)
  assert(not reply:Success(), call[1])
end
-- Then money and level come back.
local shown = state()
ResHelper.SubResAmount("gold", 600)
ProfileMgr.TechnologyProfile():UpgradeTechnology(plane, techAt(5))
assert(techLevel(5) == 1)
await("the refusal", function() return techLevel(5) == 0 end)
assert(state() == shown, state())

-- ---- a coat: tried on, bought, worn
tap("RefitPage/Body/Tabs/Tab_3")
local coats = await("the coats", function() return PageMgr.GetPage("Refit_CoatPage", nil, false) end)
tap("RefitPage/Body/Pages/Refit_CoatPage/Panel/Scroll View/Viewport/Content/CoatCell_1")
assert(coats.CurCoatState == 2 and coats.SelectedIndex == 1)
local coat = coats.CoatList[2].coatId
tap("RefitPage/Body/Pages/Refit_CoatPage/Panel/State/Btn_Buy")
assert(open("PopPage_BuyCoat").CoatAttr == "", "it adds nothing")
tap("PopPage_BuyCoat/Panel/Body/Btn_Buy")
await("the new coat", function() return coats.CurCoatState == 5 end)
assert(coats.SelectedIndex == 1 and ProfileMgr.CoatProfile():GetActiveCoat(plane) == coat)
tap("RefitPage/Body/Pages/Refit_CoatPage/Panel/Scroll View/Viewport/Content/CoatCell_0")
assert(coats.CurCoatState == 3)
compare()

-- ---- the plane alone, and back with a tap
tap("RefitPage/Body/Pages/Refit_CoatPage/Tools/Btn_FullScreen")
await("the plane alone", function() return not FindObject("Canvas/UIParent/RefitPage/Top") end)
wait(RealSeconds(0.6))
wait(Tap(FindObject("Canvas/UIParent/RefitPage")))
await("the page", function() return FindObject("Canvas/UIParent/RefitPage/Top") end)

tap("RefitPage/Top/Btn_Return")
open("MainPage")
assert(ProfileMgr.CoatProfile():GetActiveCoat(plane) == coat)  -- what was only tried on is off again
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/CardArea/Slide/PlaneCardPage/Scroll View/Viewport/Content/PlaneCard_1")
assert(han.CurrentPlaneId ~= plane)

-- ---- a new login
local before = state()
Tarn.Utils.LoadToLevel1()
open("SelectServerPage")
tap("SelectServerPage/Place/Btn_Start")
await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level1").Valid end)
open("MainPage")
user = UserProfile.Inst()
assert(state() == before, state())
done()
