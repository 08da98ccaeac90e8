-- Options: --new-player
-- A newcomer's road from the end of his first flight to his first missile, tapped only where the guide's finger points.
local S = HangarGuideState
local guide, user = HangarGuider.Inst, UserProfile.Inst


-- ---------------------------------------------------------------- the first flight is skipped

local function answer(page, button)
  open(page)
  tap(page .. "/Panel/" .. button)
end
Scenes.Load("Level0")
open("SelectServerPage")
tap("SelectServerPage/Place/Btn_Start")
local bar = 0  -- it leads through two scenes
await("the second loading page", function()
  if PageMgr.IsPageActice("LoadingPage") then return true end
  if PageMgr.IsPageActice("LoginPage") then bar = PageMgr.GetPage("LoginPage").LoadingProgress end
end)
assert(bar > 0 and PageMgr.GetPage("LoadingPage").LoadingProgress >= bar)
answer("Tutorial_ConfirmDialog", "Btn_Center")
answer("PopPage_SelectControlMode", "Body/Stick")
answer("PopPage_SelectControlMode", "Body/Btn_Confirm")
answer("Tutorial_ConfirmDialog", "Btn_Center")
tap("HUDTutorialPage/TopLeft/PosAdapter/Skip")
answer("Tutorial_ConfirmDialog", "Two/Btn_Right")
arrive()

-- ---------------------------------------------------------------- a gift, a plane, a name

follow("Sa01", "Sa02", "Sa03")
await("the plane", function() return ProfileMgr.PlaneProfile():ContainsPlane(101) end)
local gold = user().Gold
assert(gold > 0)
login()  -- he goes on another day: there, and without a second gift
follow("Sa05")
assert(user().Gold == gold)
await("the form", function() return guide().CurHGState == S.Sa06_WaitChangeName and PageMgr.GetPage("GuideMiscPage").State == 2 end)
local dialog = PageMgr.GetPage("GuideMiscPage")
dialog.NewAlias = "Hasty"
wait(Tap(dialog.btnRect:Owner()))  -- by a second tap in the same place he chooses no name
wait(RealSeconds(0.6))
assert(user().UserAlias ~= "Hasty")
enter(" ")  -- takes the old name's place
follow("Sa06")
assert(guide().CurHGState == S.Sa06_WaitChangeName)  -- he has to have one
dialog.NewAlias = "Mira"
follow("Sa06", "Sa07", "Sa08", "Sa09", "Sa10")
assert(user().UserAlias == "Mira" and not TutorialMgr.IsWork())

-- ---------------------------------------------------------------- a battle that ends early

await("the battle", BattleContext.FindCurrentPlayerUnit)
BattleStatusMgr.BattleStatus.wave = 1
Messenger.Broadcast("Surrender")
while not Scenes.Find("Level3").Loaded do  -- through whatever he is told, back to the hangar
  local way = find("LevelUpPage") and FindText("OK") or find("PopPage_PlaneUnlock/Place/Btn_Close") or FindText("Back")
  if way then wait(Tap(way)) end
  wait(RealSeconds(0.6))
end
arrive()
gold = user().Gold
follow("Sb02", "Sb03", "Sb04")
open("PopPage_BuyWeapon")
local refused  -- something else than the missile, which the guide has no part in
Client.Request({Method = "ChangeAlias", Values = {"Pilot7"}}, function(_, result) refused = not result:Success() end)
await("a refusal", function() return refused end)
follow("Sb05", "Sb06", "Sb07", "Sb08")
assert(ProfileMgr.WeaponProfile():GetAmount(13) == 120 and user().Gold == gold - 300)

-- He is free. A hand stays at the button for battles until he uses it.
follow("T1_01")
await("the hand", function() return guide().UiCtrl:HasFreeFinger("FF001") end)
local function way(a, b) return (find(a):Position() - find(b):Position()).Length end
local kHand, kButton = "MainPage/GuideFinger", "MainPage/Canvas2/BottomAnchor/Bottom/Up/PlaneBtn/Btn_Fight"
local apart = way(kHand, kButton)
Screen.Resize(2400, 800)
wait(Seconds(0.5))
assert(math.abs(way(kHand, kButton) - apart) < 1)  -- it has gone with the button
assert(not TutorialMgr.IsWork())
tap("Fight")
await("its end", function() return not guide().UiCtrl:HasFreeFinger("FF001") end)

-- The server has given the same, and nothing begins again.
local before = {user().Gold, user().TotalDiamond}
TutorialMgr.FlushCacheStage()
login()
wait(Seconds(3))
assert(user().Gold == before[1] and user().TotalDiamond == before[2] and user().UserAlias == "Mira")
assert(not TutorialMgr.IsWork())
done()
