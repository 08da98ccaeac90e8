-- Every plane of the tables stands in the hangar, with its paint and its shadow.
wait(Stage("MainPage"))
wait(NextFrame)
assert(Han.Inst().CurrentPlaneId ~= 0)

local planes = {[101] = "J7", [102] = "A10", [201] = "F35", [205] = "RAFALE", [302] = "F15", [401] = "YF-23"}
local last
for id, name in pairs(planes) do
  Han.Inst():FocusPlane(id, 0)
  wait(NextFrame)
  local plane = FindObject("Han/Stand/" .. name)
  assert(plane and plane:Active(), name)
  assert(plane:Find("Body/" .. name .. "_Body"):Get(Renderer).Material.Name == name, name)
  assert(plane:Find("Body/" .. name .. "_Glass"):Get(Renderer).Material.Name == name .. "_Glass", name)
  assert(Han.Inst().Shadow.Values:Texture("_MainTex"), name)
  assert(not last or not last:Active(), "the last plane is still there")
  last = plane
end
assert(FindObject("Parked/205/RAFALE") and FindObject("Parked/302/F15"))
done()
