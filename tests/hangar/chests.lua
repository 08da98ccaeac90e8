-- Lucky chests: a free draw, one at half the price, ten at once; what the page shows is what the server has.
Identifys.SetUserId(Identifys.DeviceId())
ProfileMgr.LocalSettings().SoundOn = false  -- since the last time
login()
ProfileMgr.LocalSettings().SoundOn = true
give("keyC:200,gold:20000")
local user, chests = UserProfile.Inst(), LuckyChestManager.Inst()
local function state() return table.concat({user.Gold, user.KeyC, user.CoinL, #ProfileMgr.PlaneProfile():OwnerPlanes()}, " ") end
local function compare()
  local shown = state()
  skip(1)
  assert(state() == shown, shown .. " is " .. state())
end

tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Lucky")
local page = open("LuckyChestPage")
assert(chests.IsInLucky and chests.currentChestId == 2 and chests:IsFalling())
assert(not FindObject("View/Camera"), "the hangar is still drawn")
local listener = AudioListener.Current()
assert(listener and listener:Owner():Get(AudioSource):IsPlaying(), "the chest's fall breaks off")

-- Draws, sees the planes and then all that there was.
local function draw(button)
  tap("LuckyChestPage/Body/Draws/" .. button)
  local count = 0
  while true do
    await("the rewards", function() return PageMgr.IsPageActice("PopPage_LuckyPlaneAnim") or PageMgr.IsPageActice("PopPage_ShowReward") end)
    if PageMgr.IsPageActice("PopPage_ShowReward") then break end
    tap("PopPage_LuckyPlaneAnim/Place/Shade")
    count = count + 1
  end
  open("PopPage_ShowReward")
  assert(not chests:IsOpening() or not find("PopPage_ShowReward/Shade"), "the chest opens in the dark")
  return count
end

-- The page shows what it hides during a draw once the rewards are closed.
local function goOn()
  await("the whole page", function()
    if PageMgr.IsPageActice("PopPage_ShowReward") then PageMgr.GetPage("PopPage_ShowReward"):OnTapClose() end
    return not PageMgr.IsPageActice("PopPage_ShowReward") and not page.HideGameObject
  end)
  compare()
end

assert(page.OnceState == 0)
draw("Btn_Once")
goOn()
assert(page.OnceState == 1 and page.OnceCostVal > 0)  -- the next one costs half

tap("LuckyChestPage/Body/Kinds/Kind_1")
assert(chests.currentChestId == 4)
draw("Btn_Once")
goOn()
local half = page.OnceCostVal
draw("Btn_Once")
goOn()
assert(page.OnceState == 2 and page.OnceCostVal > half)

-- Ten of the best: at least one plane.
tap("LuckyChestPage/Body/Kinds/Kind_2")
assert(draw("Btn_Multi") >= 1)
goOn()

-- A refusal, which comes while the chest still opens, closes it again and costs nothing.
expect("-50002")
set("Diamond", 0)
set("KeyC", 0)
user.KeyC = 500
tap("LuckyChestPage/Body/Draws/Btn_Multi")
await("the refusal", function() return not page.HideGameObject end)
assert(user.KeyC == 0)
await("the landing", function() return not chests:IsFalling() end)
assert(chests:CurrentChestTween().Top:LocalEuler().x == 0)

-- To the shop and back: the chest stands there.
tap("LuckyChestPage/Body/Ways/Btn_Store")
open("HypermarketPage")
assert(not chests.IsInLucky)
tap("HypermarketPage/Top/Btn_Return")
open("LuckyChestPage")
assert(chests.currentChestId == 6 and not chests:IsFalling())
tap("LuckyChestPage/Top/Btn_Return")
open("MainPage")
assert(FindObject("View/Camera"))
done()
