-- A question in the running client, by touch: first while it opens, which must not count, then for good.
wait(Stage("BlockPage", {CircleActive = false}))
PageMgr.Hide("BlockPage")
local answer = ""
TarnGUI.ConfirmPage.Show("Buy it?", "It costs 300 diamonds.", "Cancel", function() answer = answer .. "left" end,
  "Buy", function() answer = answer .. "right" end)
local page = FindObject("Canvas/UIParent/ConfirmPage")

local function tap(path)
  local place = FindObject("UICamera"):Get(Camera):WorldToScreen(page:Find(path):Position())
  Input.FeedTouch(1, TouchPhase.Began, {place.x, place.y})
  wait(NextFrame)
  Input.FeedTouch(1, TouchPhase.Ended, {place.x, place.y})
  wait(NextFrame)
end
wait(NextFrame)
assert(page:Find("Panel/Body/Two/Btn_Left/Text"):Get(Text).Content == "Cancel")
assert(not page:Find("Panel/Body/One"):Active())
tap("Panel/Body/Two/Btn_Right")
wait(Seconds(0.6))
assert(page:Active() and answer == "")

tap("Panel/Body/Two/Btn_Left")
assert(answer == "")
wait(Seconds(0.3))
assert(not page:Active() and answer == "left", answer)
Frame.Quit(7)
