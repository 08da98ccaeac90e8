-- The back key asks whether the player wants to leave: not in battles, before he has seen how they ended.
wait(Stage("BlockPage"))
PageMgr.Hide("BlockPage")
ObbManager.ObbLoaded = true
SceneObject.Create("keys"):Add(Back)
local function asks()
  Input.FeedKey(Key.Back, true)
  wait(NextFrame)
  Input.FeedKey(Key.Back, false)
  wait(Seconds(0.5))
  local asked = PageMgr.IsPageActice("ConfirmPage")
  PageMgr.Hide("ConfirmPage")
  wait(Seconds(0.5))
  return asked
end
assert(asks())
local battle = SceneObject.Create("battle")
battle:Add(BattleManager)
assert(not asks())
BattleManager.Inst().OverPageReady = true
assert(asks())
done()
