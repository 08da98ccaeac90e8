-- The guide knows what the player has done already, gives each gift once, and lets go of him when he can't go on.
local S = HangarGuideState
local guide, user = HangarGuider.Inst, UserProfile.Inst
local function learned(...)
  local stages = {}
  for _, stage in ipairs({"LearnFight", ...}) do stages[stage] = 1 end
  return stages
end
local function enterHangar(stages)
  set("TutorialStage", Json.Write(stages))
  Tarn.Utils.LoadToHangar()
  arrive()
end
local function isFree()
  return not TutorialMgr.IsWork() and not PageMgr.IsPageActice("HangarTutorialPage")
end

-- The first engine, with what the guide gives for it.
login()
set("PowerFragment", 0)
enterHangar(learned("BuyPlane", "Rename", "PlaySuvive", "BuyMissile", "T1"))
follow("Sc02", "Sc03", "Sc04", "Sc05", "Sc06", "Sc07", "Sc08", "Sc09")
assert(isFree() and user().PowerFragment == 0)
assert(ProfileMgr.EquipmentProfile():GetEquipmentRecordItem(101, 1).star == 1)

-- The client ended when the first missiles were paid, and not equipped yet.
local weapons = ProfileMgr.LocalUserProfile()
set("MissileGr", '{"13": "120"}')
weapons:SwitchWeapon(11, false)
enterHangar(learned("BuyPlane", "Rename", "PlaySuvive", "BuyEngine", "T1"))
follow("Sb02", "Sb03", "Sb06", "Sb07", "Sb08")
assert(weapons:GetActiveWeapon(WeaponType.Missile) == 13 and ProfileMgr.WeaponProfile():GetAmount(13) == 120)

-- A player who can't pay for missiles is led back, and isn't told that they hang under his wings.
set("MissileGr", "{}")
set("Gold", 0)
enterHangar(learned("BuyPlane", "Rename", "PlaySuvive", "BuyEngine", "T1"))
follow("Sb02", "Sb03", "Sb08")
assert(isFree())

-- Without the money for his first plane he is told so, and not held. Next time the guide begins there, without a gift.
set("OwnerPlanes", "[]")
set("Gold", 0)
enterHangar(learned("BuyPlane"))
follow("Sa02", "Sa03")
open("PopPage_NeedMoreMoney")
await("the end of the lesson", isFree, 2)
set("Gold", 5000)
enterHangar(learned("BuyPlane"))

-- Nothing else can be touched, Escape does not lead out, and neither a drag nor the mouse wheel counts as a tap.
local cover = PageMgr.GetPage("HangarTutorialPage")
await("the hand", function() return cover.FingerActive end)
Input.FeedWheel(-1, MiddleOf(cover.finger))
wait(Drag(Vector2(500, 400), MiddleOf(cover.finger), 0.3))
assert(cover.FingerActive)
for _, control in ipairs({"Canvas1/Top/Economy/Settings", "Canvas1/Top/Economy/Store", "Canvas1/Top/Avatar"}) do
  wait(Tap(FindObject("Canvas/UIParent/MainPage/" .. control)))
end
hold(Key.Back)
assert(guide().CurHGState == S.Sa02_WaitEnterPurchasePlanePage and not PageHepler.IsMainPageCovered())
follow("Sa02")

-- The connection breaks while he pays.
local servers = Loader.ScriptableConfigLoader("ServerConfig").Urls
local server = servers.Global
servers.Global = "http://127.0.0.1:9/"
follow("Sa03")
open("ConfirmPage")
await("the end of the lesson", isFree, 2)
servers.Global = server
tap("ConfirmPage/Panel/Body/One/Btn_Center")
closed("ConfirmPage")
assert(user().Gold == 5000)

-- Three planes for battles against others, by one who has two. Their page is opened by hand, as the way there is long.
PageMgr.HideAllPopPage()
closed("Hypermarket_Plane_BuyPage")
set("OwnerPlanes", "[101, 102]")
local planes = ProfileMgr.PlaneProfile()
for slot = 1, 3 do planes["SetPlane" .. slot](planes, 0) end
TutorialMgr.StartWork(TutorialStage.T2)
follow("T2_01", "T2_02")
PageMgr.ShowPopPage("SelectPlanePage", {Mode = GameMode.REALTIME_VER_2V2})
follow("T2_04", "T2_06", "T2_08")
assert(isFree() and planes:ReadyForVersusMode())

-- A function that opens later: the guide leads there.
PageMgr.HideAllPopPage()
closed("SelectPlanePage")
Han.Inst():FocusPlane(103, 0)  -- one that he could buy
TutorialMgr.StartWork(TutorialStage.F1)
follow("F1_01", "F1_02", "F1_03", "F1_04", "F1_05")
assert(isFree() and PageMgr.IsPageActice("CareerModePage"))
done()
