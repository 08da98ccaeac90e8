-- A question in the running client, by touch: first while it opens, which must not count, then for good.
wait(Stage("BlockPage", {CircleActive = false}))
PageMgr.Hide("BlockPage")
local answer = ""
TarnGUI.ConfirmPage.Show("Buy it?", "It costs 300 diamonds.", "Cancel", function() answer = answer .. "left" end,
  "Buy", function() answer = answer .. "right" end)
local page = FindObject("Canvas/UIParent/ConfirmPage")

local function tap(path) wait(Tap(page:Find(path))) end
wait(NextFrame)
assert(page:Find("Panel/Body/Two/Btn_Left/Text"):Get(Text).Content == "Cancel")
assert(not page:Find("Panel/Body/One"):Active())
tap("Panel/Body/Two/Btn_Right")
wait(Seconds(0.6))
assert(page:Active() and answer == "")

tap("Panel/Body/Two/Btn_Left")
assert(answer == "")
private(UITools)
assert(UITools.Listener():Owner():Get(AudioSource):IsPlaying(), "the button is silent")
wait(Seconds(0.3))
assert(not page:Active() and answer == "left", answer)

-- Enter answers at once. Only what costs something is first marked by it, and the next dialog doesn't remember that.
local function enters(...)
  answer = ""
  TarnGUI.ConfirmPage.Show("Buy it?", "It costs 300 diamonds.", ...)
  for i = 1, 3 do
    wait(Seconds(1))
    if not page:Active() then return i - 1 end
    hold(Key.Enter)
  end
end
local function pay() answer = "paid" end
assert(enters("Ok", pay, true, true, {costs = true}) == 2 and answer == "paid")
assert(enters("Ok", pay) == 1 and answer == "paid")
assert(enters("Cancel", nil, "Buy", pay, true, true, {costs = true}) == 2 and answer == "paid")
assert(enters("Cancel", nil, "Buy", pay) == 1 and answer == "paid")

-- It grows with its text, and the text scrolls when the screen has no more room.
local panel, scroll = page:Find("Panel"):Get(Box), page:Find("Panel/Body/Message"):Get(ScrollView)
local function show(lines)
  TarnGUI.ConfirmPage.Show("Buy it?", ("It costs 300 diamonds.\n"):rep(lines), "Ok", nil)
  wait(Seconds(0.3))
  local height, hidden = panel:Size().y, scroll.Content:Get(Box):Size().y - scroll.Viewport:Get(Box):Size().y
  PageMgr.Hide("ConfirmPage")
  wait(Seconds(0.3))
  return height, hidden
end
local low, high = show(2), show(10)
assert(low == 512 and high > low and select(2, show(10)) < 1)
local most, hidden = show(60)
assert(most < FindObject("Canvas"):Get(Box):Size().y and hidden > 1000)
assert(show(2) == low)
done()
