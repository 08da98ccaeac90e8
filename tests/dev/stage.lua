-- The gallery in the running client: all of its parts, by touch.
wait(Stage("GalleryPage", {Tab = 1}))
local page = FindObject("Canvas/UIParent/GalleryPage")
local gallery, parts = page:Get(GalleryPage), page:Find("Body/Parts")
local function shown()
  local names = ""
  for i = 0, parts:ChildCount() - 1 do
    if parts:Child(i):Active() then names = names .. parts:Child(i).Name end
  end
  return names
end
assert(shown() == "Widgets", shown())

for i, tab in ipairs(page:Find("Body/Tabs"):Children()) do
  local place = FindObject("UICamera"):Get(Camera):WorldToScreen(tab:Position())
  Input.FeedTouch(1, TouchPhase.Began, {place.x, place.y})
  wait(NextFrame)
  Input.FeedTouch(1, TouchPhase.Ended, {place.x, place.y})
  wait(NextFrame)
  assert(gallery.Tab == i - 1 and shown() == parts:Child(i - 1).Name, shown())
end
assert(page:Find("Body/Parts/Sprites/Scroll View/Viewport/Content"):ChildCount() > 600)
Frame.Quit(7)
