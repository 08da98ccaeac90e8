-- Plays the game for the pictures that `readme.py` takes: the hangar, the film of a naval mission, and a fight of four against four.
local function shoot(name)
  wait(EndOfFrame)
  picture(name)
end

login()
local planes = CfgDataCollection.GetPlaneEtcInfoCfgData()
local fleet = {}
for _, plane in ipairs(planes:GetPlaneList()) do fleet[#fleet + 1] = "FJ_" .. plane .. ":1" end
Han.Inst():FocusPlane(302, 0)
wait(RealSeconds(4))
shoot("hangar")

give(table.concat(fleet, ","))
local missions, mission = CfgDataCollection.GetNavalBattleCfgData(true), 4
local level = missions:GetNavalBattleLevelBean(mission, 1)
for slot, plane in ipairs(planes:GetPlaneList(level.planeCategory)) do
  if slot <= 3 then ProfileMgr.NavalBattlePlaneProfile():ChoosePlane(plane, slot - 1, mission, level.planeCategory) end
end
BattleContext.MissionIndex = mission
RealtimeHelper.OfflineMode(GameMode.LABS_NAVAL_BATTLE, missions:GetTerrainName(level.sceneCode), {[CloudMsgKey.MissionId] = mission})
await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end)
wait(Seconds(16))
shoot("ships")
Tarn.Utils.LoadToHangar()
open("SingleModePage")

SelectPlaneManager.SetPlaneList(GameMode.REALTIME_VER_4V4, {101, 102, 103})
RealtimeHelper.GroupAutoMatch(GameMode.REALTIME_VER_4V4, 0, nil, 0, true)
await("the battle", function() return Scenes.Find("Level4").Loaded and BattleContext.FindCurrentPlayerUnit() end, 400)
local field = BattlefieldMgr.Inst()
await("the fight", function() return field.Player.Bridge and not EnterAnimMgr.IsAnimPlaying() end)
local me, foe = field.Player, field:GetUnit(enemies()[1].HashCode)
await("the first kill", function()
  if not foe:IsAlive() then return true end
  local ahead = foe.Bridge:Forward()
  me.Bridge:SetPositionAndRotation(foe.Bridge:Position() - ahead * 170 - Vector(0, 8, 0), LookRotation(ahead))
  Messenger.Broadcast("CannonPress", true)
end, 200)
wait(Seconds(0.5))
shoot("battle")
Frame.Quit()
