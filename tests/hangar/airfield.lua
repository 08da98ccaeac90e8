-- The player looks at all his planes on the airfield: around them, from nearby, and alone; then he goes back.
local ids = {101, 102, 103, 104, 105, 108, 201, 202, 203, 205, 206, 210, 302, 303, 305, 306, 307, 310, 312, 401, 402, 403, 405, 406}
wait(Stage("MainPage", {OwnerPlanes = "[" .. table.concat(ids, ",") .. "]"}))
open("MainPage")
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Fleet")
local page = open("PlaneClusterPage")
local root = FindObject("PlanesRoot")
local function planes()
  local count = 0
  for _, object in ipairs(root:Children()) do
    if object:Find("Body") then count = count + 1 end
  end
  return count
end
await("all planes", function() return planes() == #ids end)
assert(page.CanShare and not page.ShowInfo and not Scenes.Find("Level3").Valid)

local eye = Camera.Main():Owner()
local function distance() return eye:LocalPosition().z end
local before = distance()
Input.FeedWheel(2, Vector2(640, 360))
wait(Seconds(0.3))
assert(distance() > before + 3, "the wheel leads nearer")
Input.FeedWheel(-1, Vector2(640, 360))
wait(NextFrame)
before = eye:Position()
wait(Drag(Vector2(400, 400), Vector2(800, 400), 0.5))
assert(math.abs(eye:Position().x - before.x) > 30, "a finger walks around, also right after the wheel")

tap("PlaneClusterPage/Tools/Btn_Look")
assert(not find("PlaneClusterPage/Top"))
wait(Seconds(0.7))
wait(Drag(Vector2(640, 300), Vector2(640, 300), 0.05))
assert(find("PlaneClusterPage/Top"))
local picture = page.GetShareTexture(page.laymask2d, page.laymask3d)
assert(picture:Width() == Screen.Width() and not page.GetShareTexture(1, 2))
tap("PlaneClusterPage/Top/Btn_Return")
arrive()

-- Of a team there is a plane of each member, with his name; its commander's stands in front. The large ones are parked behind each
-- other, where a nearer one's name hides the next.
local members = {}
for i, plane in ipairs({201, 302, 999, 406, 406}) do
  members[i] = {id = 10 + i, UserAlias = "<b>Pilot " .. i .. "</b>", T = i == 2 and 4 or 1, TeamEtc = '{"fp": ' .. plane .. "}"}
end
local team = TeamProfile()
team:LoadTeam({id = 3, TN = "Hawks", TA = "0203", TMS = members}, -1)
AirportFleet.EnterAirportFleet_TeamFleet(false, team)
page = open("PlaneClusterPage")
assert(not page.CanShare and page.Title == LanguageManager.GetValue("TeamPlaneClusterName", "Hawks"))
await("the names", function() return FindText("Pilot 2") and FindText("Pilot 3") and FindText("Pilot 4") and not FindText("Pilot 5") end, 1)
local label = FindText("Pilot 1")
assert(FindObject("PlanesRoot"):Child(0).Name == CfgDataCollection.GetPlaneMiscCfgData():GetPlanePrefabName(302))
page:OnTapLook()
wait(NextFrame)
assert(not label:Active())

PageMgr.ShowBasePage("MainPage")  -- as a message may do: it knows his plane without the hangar
open("MainPage")
done()
