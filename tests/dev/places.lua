-- A walk notices texts that have left their places.
wait(Stage("PopPage_Setting"))
fits()
local place = "PopPage_Setting/Panel/Body/"
local function wrong(name, fault, text, way)
  local object = FindObject("Canvas/UIParent/" .. place .. name)
  local label, box = object:Get(Text), object:Get(Box)
  local content, from = label.Content, box.AnchoredPosition
  label.Content, box.AnchoredPosition = text or content, from + Vector2(way or 0, 0)
  local isFine, why = pcall(fits)
  assert(not isFine and why:find(fault, 1, true), fault .. ": " .. tostring(why))
  label.Content, box.AnchoredPosition = content, from
end
wrong("Music/Text", "(" .. place .. "Music/Text) is too long for its place.", ("Music "):rep(20))
wrong("Sound/Text", "\"Music\" (" .. place .. "Music/Text) lies over \"Sound effects\"", nil, -672)
wrong("Music/Text", "lies over " .. place .. "Music/Icon.", nil, -72)
wrong("Music/Text", "lies over " .. place .. "Music/Switch", nil, 440)
wrong("Ways/Tutorial/Text", "touches the edge of its button.", ("Fly "):rep(20))
fits()
done()
