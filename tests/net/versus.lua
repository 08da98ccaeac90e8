-- A quick match that nobody else wants becomes a duel against a pilot of the services. All by taps, until Enter leads back: from the main page
-- over the matching page to the result, which the player then has in the hangar.
-- Options: --frames uneven
login()
private(RealtimeParams)
RealtimeParams._pingList = {30, 20}  -- of servers that the settings no longer have
local text, user = LanguageManager.GetValue, UserProfile.Inst()
tap("Fight")
tap("Ranked")
open("REALTIME_VERPage")
open("REALTIME_VERSubPage")
picture("modes")
tap(text("REALTIME_VER_QuickMatch"))
open("SelectPlanePage")  -- he has chosen none yet
for slot = 1, 3 do
  tap("SelectPlanePage/ShowArea/Plane/Plane" .. slot)
  tap("SelectPlanePage/Cards/Scroll View/Viewport/Content/SelectPlaneCardItem_" .. slot - 1)
end
tap("SelectPlanePage/Btn_Answer")  -- and now has what he wanted
local matching = open("PopPage_MatchingPage")
private(TarnGUI.PopPage_MatchingPage)
matching:OnTapCancel()
matching._matchTime = 60
matching:Update()  -- the search for a duel is due before the server has answered
closed("PopPage_MatchingPage")
wait(Seconds(1))
assert(not RealtimePlugin.Group, "another search goes on")
tap(text("REALTIME_VER_QuickMatch"))
open("PopPage_MatchingPage")
wait(Seconds(1))
picture("matching")
local room, since = GameRoomMgr.Inst(), Clock.Real()
await("the battle", function() return room:IsInBattle() and room.FinishLoadBattlefield end)
assert(Clock.Real() - since < 20)
local field = BattlefieldMgr.Inst()
assert(#field.AllPlayers == 2 and room.GameMode == GameMode.REALTIME_VER_1V1)
local me = field.Player
local foe = field.OtherUnits[1]

-- By the tag behind his name the other one is found again later.
await("his plane", function() return me.Bridge and not EnterAnimMgr.IsAnimPlaying() end)
hold(Key.Tab)
open("PopPage_GameData")
tap("PopPage_GameData/Panel/Body/Board/GameData_PvP/Columns/Right/Rows/PvPDataItem_0")
assert(PlayerTagManager.Decode(open("PlayerTagBubble").Tag) > 0)
tap("PopPage_GameData/Panel/Btn_Close")
closed("PopPage_GameData")

-- He hangs on to the other one, and fires whatever he has. The machine's clock was ahead, and is put right meanwhile.
setClock(Clock.Universal():AddHours(-2):ToString("yyyy-MM-dd HH:mm:ss"))
hunt(me, foe)
assert(foe.DieCount > 0 and foe.LifeCount < 3)
local result, medals = BattleStatusMgr.BattleResult, user.VSPoint
local gold, exp = user.Gold + result.gold, user.Exp
assert(result["#win"] == 1 and result["#matchAddGold"] > 0 and result.gold > 0 and result.exp > 0 and result.medal > 0)
open("GameOver_PvP")
await("the pages", function() return not FightFinishPageController.Inst().IsWaitingPageFinish end)
picture("result")
wait(RealSeconds(0.7))  -- until Enter is meant for this page
hold(Key.Enter)
await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level3").Valid end)
await("the payment", function() return user.Gold == gold end)
assert(user.Exp == exp and user.VSPoint == medals + result.medal)
open("REALTIME_VERPage")  -- where he has come from
done()
