-- All planes, coats and bosses side by side, in the hangar's light:
--   ./play --headless --size 2400x1440 --seconds 4 --lua tools/planes/sheet.lua --shot sheet.png
wait(Stage("MainPage"))
wait(NextFrame)
for _, name in ipairs({"Hangar", "Han", "Parked", "FloorMirror"}) do FindObject(name):SetActive(false) end
for _, name in ipairs({"GateLeft", "GateRight", "Floor"}) do FindObject("Lights/" .. name):SetActive(false) end
FindObject("Lights/Front"):Get(Light).Range = 0  -- no shadows

local camera, columns = Camera.Main(), 10
for _, other in ipairs(Camera.All()) do
  if other ~= camera then other:SetEnabled(false) end
end
camera.Orthographic, camera.Size, camera.Far = true, 51, 900
local eye = camera:Owner()
eye:SetRotation(Euler(32, 155, 0))
eye:SetPosition(eye:Forward() * -300)

private(PlaneMiscCfgData)
local coats = {}
for id, name in pairs(CfgDataCollection.GetPlaneMiscCfgData()._planeMaterial) do table.insert(coats, {id, name}) end
table.sort(coats, function(a, b) return a[1] < b[1] end)

local root = SceneObject.Create("sheet")
for i, coat in ipairs(coats) do
  local name = coat[2]:gsub("_.*", "")
  local plane = Instantiate(Loader.PlayerPlanePrefabLoader(name), root)
  local across, down = (i - 1) % columns - (columns - 1) / 2, (i - 1) // columns - 2.5
  plane:SetPosition(eye:Right() * (across * 16.5) - eye:Up() * (down * 16))
  -- The large ones are as long as the others here.
  local box = plane:Find("Collider"):Get(BoxCollider).Size
  plane:SetLocalScale(Vector(1, 1, 1) * math.min(1, 16 / math.max(box.x * 1.25, box.z)))
  plane:Find("LZ"):SetActive(false)
  plane:Find("Body"):Get(PlaneMaterialLoader):Load(coat[2], true, true, false)
end
