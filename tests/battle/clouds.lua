-- A landscape brings its clouds. They face the viewer, and fade far away and close by.
wait(Stage("GalleryPage"))  -- brings content and language
wait(Scenes.LoadAsync("HY"))
local eye = SceneObject.Create("Eye")
eye.Tag = "Main"
local camera = eye:Add(Camera)
camera.Far = 18000
wait(NextFrame)

local clouds = FindObject("CloudSystem_HY(Clone)") or FindObject("CloudSystem_HY")
assert(clouds:ChildCount() >= 100 and clouds:ChildCount() <= 300)
local cloud = clouds:Child(0)
local sprite = cloud:Get(SpriteRenderer)
cloud:SetPosition({0, 4000, 0})
for distance, share in pairs {[400] = 0.64, [600] = 1, [11900] = 1, [15000] = 0.55} do
  eye:SetPosition({0, 4000, -distance})
  for _ = 1, 8 do wait(NextFrame) end
  assert(math.abs(sprite.Color.a - 0.9 * share) < 0.01, "At " .. distance .. " a cloud shows " .. sprite.Color.a)
  assert(cloud:Forward().z < -0.99, "A cloud looks away")
end
-- Where the viewer jumps to another place, it doesn't show its edge in the first picture.
eye:SetPosition({3000, 4000, 0})
eye:SetRotation(LookRotation({-1, 0, 0}))
picture("jump")
assert(cloud:Forward().x > 0.99, "A cloud shows its edge")
done()
