-- Every plane of the tables stands in the hangar, with its paint and its shadow, and has all that battles look for.
wait(Stage("MainPage"))
wait(NextFrame)
assert(Han.Inst().CurrentPlaneId ~= 0)

local looks = CfgDataCollection.GetPlaneMiscCfgData()
private(PlaneMiscCfgData)
local rudders = Loader.ScriptableConfigLoader("RudderAngleData").RudderAngles
local function isWhole(name)
  assert(rudders[name], name .. " has default limits, which are far too large")
  local plane = Loader.PlayerPlanePrefabLoader(name)
  for _, part in ipairs({"ML0", "MR0", "ML1", "MR1", "TL", "TR", "EL", "ER", "WAL", "WAR", "SP", "SO", "Flag", "CannonGun", "LZ", "Collider"}) do
    assert(plane:Find(part), name .. " has no " .. part)
  end
  assert(Loader.PlaneLod1Loader(name) and Loader.PlaneLod2Loader(name), name)
end
for boss = 1, 8 do isWhole("BOSS" .. boss) end

-- However it turns, nose and tail stay between the page's controls.
local stand = Han.Inst().Stand
local window = FindObject("Canvas/UIParent/MainPage/Canvas1/Window")
local function onScreen(corner) return PageMgr.UICam:WorldToScreen(window:PointToWorld(Vector(corner.x, corner.y, 0))) end
local area = window:Get(Box):Area()
local low, high = onScreen(area.Min), onScreen(area.Max)
local function fitsIn(plane)
  local size = plane:Find("Collider"):Get(BoxCollider).Size
  for turn = 0, 330, 30 do
    stand:SetLocalRotation(Euler(0, turn, 0))
    for _, point in ipairs({Vector(0, 0, size.z / 2), Vector(0, 0, -size.z / 2), Vector(size.x / 2, 0, -2), Vector(-size.x / 2, 0, -2)}) do
      local place = Camera.Main():WorldToScreen(plane:PointToWorld(point))
      assert(place.x > low.x - 2 and place.x < high.x + 2 and place.y > low.y and place.y < high.y, plane.Name .. " at " .. turn)
    end
  end
end

local last
for _, id in ipairs(CfgDataCollection.GetPlaneEtcInfoCfgData(true):GetPlaneList()) do
  Han.Inst():FocusPlane(id, 0)
  wait(NextFrame)
  local name = looks:GetPlanePrefabName(id)
  local plane = FindObject("Han/Stand/planePivotTrans/" .. name)
  assert(plane and plane:Active(), name)
  assert(plane:Find("Body"):Get(Renderer).Material.Name == name, name)
  assert(plane:Find("Body/" .. name .. "_Glass"):Get(Renderer).Material.Name == name .. "_Glass", name)
  assert(Han.Inst().Shadow.spriteRenderer.Values:Texture("_MainTex"), name)
  assert(not last or not last:Active(), "the last plane is still there")
  last = plane
  isWhole(name)
  wait(Seconds(1))
  fitsIn(plane)
end
-- Also when he comes back to one that has been drawn.
picture("last")
local drawn = last
local id = Han.Inst().CurrentPlaneId
for _, shown in ipairs({101, id}) do
  Han.Inst():FocusPlane(shown, 0)
  wait(Seconds(1))
end
fitsIn(drawn)
assert(FindObject("Parked/205/RAFALE") and FindObject("Parked/302/F15"))

for _, coat in pairs(looks._planeMaterial) do
  for _, isClose in ipairs({true, false}) do
    local paint = Loader.PlaneMaterialLoader(coat, isClose):Texture("_MainTex")
    assert(paint:Width() == (isClose and 1024 or 512), coat)  -- what stands in for a damaged one is smaller
    assert(Loader.GlassMaterialLoader(coat .. "_Glass", isClose), coat)
  end
end
done()
