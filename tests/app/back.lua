-- The back key leads out of a page. Where there is none it asks whether the player wants to leave the game, and pressed again it
-- takes the question back: not in battles, before he has seen how they ended.
wait(Stage("MainPage"))
ObbManager.ObbLoaded = true
SceneObject.Create("keys"):Add(Back)
local function press()
  Input.FeedKey(Key.Back, true)
  wait(NextFrame)
  Input.FeedKey(Key.Back, false)
  wait(Seconds(0.5))
  return PageMgr.IsPageActice("ConfirmPage")
end
local function pressB()
  Input.FeedButton(PadButton.B, true)
  wait(NextFrame)
  Input.FeedButton(PadButton.B, false)
  wait(Seconds(0.5))
end
local function asks()
  local asked = press()
  assert(not asked or not press())
  return asked
end
local main = open("MainPage")
assert(asks())
PageMgr.ShowBlockPage("BlockPage")
assert(not press())  -- something waits for the server
PageMgr.Hide("BlockPage")
closed("BlockPage")
tap("MainPage/Canvas1/Top/Economy/ResList/ResItem_0/Icon")
open("GeneralBubble")
assert(not press())
closed("GeneralBubble")
main:OnTapFight()
assert(not press() and not main.fightAreaExpanded)  -- what is unfolded there folds first
main:OnTapFight()
pressB()
assert(not main.fightAreaExpanded)
pressB()
assert(not PageMgr.IsPageActice("ConfirmPage"), "a controller asks whether to leave the game")
assert(asks())
PageMgr.ShowPopPage("PopPage_Instructions")  -- a page that can be left
open("PopPage_Instructions")
assert(not press())
closed("PopPage_Instructions")
local battle = SceneObject.Create("battle")
battle:Add(BattleManager)
assert(not asks())
BattleManager.Inst().OverPageReady = true
assert(asks())
done()
