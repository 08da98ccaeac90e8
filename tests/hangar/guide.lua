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

-- Without the money for his first plane he is told so, and not held. Next time the guide begins there, without a gift.
set("OwnerPlanes", "[]")
set("Gold", 0)
enterHangar(learned("BuyPlane"))
follow("Sa02", "Sa03")
open("PopPage_NeedMoreMoney")
await("the end of the lesson", isFree, 2)
set("Gold", 5000)
enterHangar(learned("BuyPlane"))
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

-- A function that opens later: the guide leads there.
PageMgr.HideAllPopPage()
closed("Hypermarket_Plane_BuyPage")
set("OwnerPlanes", "[101]")
Han.Inst():FocusPlane(102, 0)  -- one that he could buy
TutorialMgr.StartWork(TutorialStage.F1)
follow("F1_01", "F1_02", "F1_03", "F1_04", "F1_05")
assert(isFree() and PageMgr.IsPageActice("CareerModePage"))
done()
