-- The player walks around his plane, swipes through its class, and tries on a coat: afterwards all is as before.
wait(Stage("MainPage", {OwnerPlanes = "[101, 102, 201]"}))
open("MainPage")
wait(Seconds(1))
local han, eye = Han.Inst(), FindObject("View")
local function yaw() return EulerOf(eye:Rotation()).y end
local function paint()
  local name = CfgDataCollection.GetPlaneMiscCfgData():GetPlanePrefabName(han.CurrentPlaneId)
  return han.Stand:Find("planePivotTrans/" .. name .. "/Body"):Get(Renderer).Material.Name
end
local middle = Vector2(560, 400)
local function stroke(x, seconds)
  wait(Drag(middle, middle + Vector2(x, 0), seconds))
  wait(Seconds(0.5))
end

local before = yaw()
Input.FeedWheel(2, Vector2(900, 400))  -- near the plane's card
wait(NextFrame)
stroke(400, 0.8)
assert(math.abs(yaw() - before) > 30 and han.CurrentPlaneId == 101, "a slow drag walks around, also right after the wheel")
for _, plane in ipairs({103, 104, 102, 101}) do
  stroke(-200, 0.1)
  assert(han.CurrentPlaneId == plane, plane .. ": " .. han.CurrentPlaneId)
end
stroke(200, 0.1)
assert(han.CurrentPlaneId == 102, "a swipe leads back, too")
han:FocusPlane(101, 0)

local own = paint()
tap("MainPage/Canvas1/Right")
local page = open("CloseUpPage")
assert(page.PlaneOwn and paint() == own)
tap("CloseUpPage/Body/Coats/Scroll View/Viewport/Content/CoatCell_1")
assert(paint() ~= own and page.SelectedIndex == 1)
tap("CloseUpPage/Body/Btn_FullScreen")
assert(not find("CloseUpPage/Body/Coats"))
wait(Seconds(0.3))
wait(Drag(middle, middle, 0.05))
assert(find("CloseUpPage/Body/Coats"), "any tap ends the full screen")
tap("CloseUpPage/Body/Btn_FullScreen")
assert(not find("CloseUpPage/Body/Coats"))
hold(Key.Back)
assert(find("CloseUpPage/Body/Coats"), "so does Escape")
tap("CloseUpPage/Top/Btn_Return")
open("MainPage")
assert(paint() == own and han.CurrentPlaneId == 101)

PageMgr.ShowBasePage("CloseUpPage", {planeId = 999})
open("CloseUpPage")
assert(han.CurrentPlaneId == 101, "there is no such plane")
tap("CloseUpPage/Top/Btn_Return")
open("MainPage")

-- A plane that he does not have; a coat that there is not.
PageMgr.ShowBasePage("CloseUpPage", {planeId = 401, coatId = 7, fromBasePage = "RepositoryPage"})
assert(not open("CloseUpPage").PlaneOwn and han.CurrentPlaneId == 401)
assert(find("CloseUpPage/Body/Coats/Scroll View/Viewport/Content/CoatCell_1/Locked"))
tap("CloseUpPage/Top/Btn_Return")
open("RepositoryPage")
assert(han.CurrentPlaneId == 101 and ProfileMgr.PlaneProfile().CurrentPlane == 101)

-- From a plane that he could buy to one of his own: he only looks, and will fly the one that he has chosen.
han:FocusPlane(401, 0)
PageMgr.ShowBasePage("CloseUpPage", {planeId = 201, fromBasePage = "RepositoryPage"})
open("CloseUpPage")
tap("CloseUpPage/Top/Btn_Return")
open("RepositoryPage")
assert(han.CurrentPlaneId == 401 and ProfileMgr.PlaneProfile().CurrentPlane == 101)
done()
