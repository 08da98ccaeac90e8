-- Every landscape opens by its name, with ground, sea and sky, and under every place of the tables lies what should.
wait(Stage("GalleryPage"))  -- brings content and language
local land, water = LayerBit("Terrain"), LayerBit("Water")
local terrains = {"HD", "HM", "HL", "XS", "HG", "HY"}

-- How far the first thing below a place is, and its layer.
local function below(place, layers)
  local hit = Raycast(place, {0, -1, 0}, 5000, layers or land | water)
  return hit.Distance, hit.Collider and hit.Collider:Owner().Layer
end

for number, name in ipairs(terrains) do
  wait(Scenes.LoadAsync(name))
  assert(FindObject("Air/Sea") and FindObject("Air/Sky"), name)
  local height, layer = below({100, 1500, 200})
  assert(layer and height > 1100 and height <= 1501, name .. " has nothing below its middle: " .. height)
end
done()
