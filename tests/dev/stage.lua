-- The gallery in the running client: all of its parts, by touch.
wait(Stage("GalleryPage", {Tab = 2}))
local page = FindObject("Canvas/UIParent/GalleryPage")
local gallery, parts = page:Get(GalleryPage), page:Find("Body/Parts")
assert(gallery.Param:Has("Tab") and not gallery.Param:Has("Other"))
local function shown()
  local names = ""
  for i = 0, parts:ChildCount() - 1 do
    if parts:Child(i):Active() then names = names .. parts:Child(i).Name end
  end
  return names
end
assert(shown() == "Widgets", shown())

for i, tab in ipairs(page:Find("Body/Tabs"):Children()) do
  wait(Tap(tab))
  assert(gallery.Tab == i - 1 and shown() == parts:Child(i - 1).Name, shown())
end
assert(page:Find("Body/Parts/Sprites/Scroll View/Viewport/Content"):ChildCount() > 600)

-- One slider, one switch and one text field drive all bindings.
gallery.Tab = 3
wait(NextFrame)
local bindings = parts:Find("Bindings")
local controls, cells = bindings:Find("Controls"), bindings:Find("Below/Scroll View/Viewport/Content")
controls:Child(0):Get(Slider).Value = 0.1
controls:Child(1):Get(AdvancedToggle).IsOn = false
controls:Child(2):Get(InputField).Content = "Kite"
wait(NextFrame)
wait(NextFrame)
assert(cells:Find("UIMultiTextBinding/Body/Label"):Get(CustomText).Content == "Kite: 10")
assert(not cells:Find("ActiveBinding/Body/Picture"):Active())
assert(cells:Find("UISliderBinding/Body/Range"):Get(Slider).Value < 0.11)

-- From the hangar to a page and back, nothing lies before it.
wait(Stage("MainPage"))
wait(Stage("PopPage_LanguageSetting"))
local back = FindObject("Canvas"):Find("Back")
assert(back:Active())
wait(Stage("MainPage"))
assert(not back:Active() and not pcall(Tap, back))
done()
