-- All that a battle shows of planes and hits, from the content: each explosion returns to its pool, and the player's plane
-- breaks the sound barrier, opens its brakes and trails smoke.
wait(Stage("GalleryPage"))
UserProfile.Inst().id = 7
HashCodeMgr.Reset()
BattleContext.GameMode = GameMode.LABS_NAVAL_BATTLE  -- needs all explosions
Scenes.Load("Level4")
wait(NextFrame) wait(NextFrame)

local pools = ObjectPooling.PoolManager.Inst()
local place, turn = Vector(0, 100, 0), LookRotation(Vector(1, 0, 0), Vector(0, 1, 0))
local waiting = pools:AvailableCount()
for _, kind in ipairs({"OtherPlaneExplosion", "PlayerPlaneExplosion", "MissileExplosion_HitOther", "MissileExplosion_HitPlayer", "MissileExplosion_HitWater",
                       "MissileExplosion_HitTerrain", "CannonExplosion_HitTerrain", "GroundUnitExplosion"}) do ExplosionManager[kind](place) end
for _, kind in ipairs({"CannonExplosion_HitOther", "BoatExplosion"}) do ExplosionManager[kind](place, turn) end
for i = 1, 9 do ExplosionManager.CannonExplosion_HitWater(place) end  -- one more than wait
assert(pools:ActiveCount() == 19 and pools:TotalCount() == waiting + 1)
Tarn.TimeEx.PauseTime()
local begun = Clock.Real()
await("a while", function() return Clock.Real() > begun + 2 end)
assert(pools:ActiveCount() == 19)
Tarn.TimeEx.ResumeTime()
wait(Seconds(1.2))
assert(pools:ActiveCount() == 8)  -- hits of the cannon are over
wait(Seconds(7))
assert(pools:ActiveCount() == 0)

local keeper = GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode(202, Vector(0, 1500, 0), Vector(0, 0, 0), 1)
local model = keeper.Model
local function hung(place, class) return model:Find(place):Child(0):Get(class) end
for place, class in pairs({EL = IEngineFlame, ER = IEngineFlame, TL = TrailRender, TR = TrailRender, WAL = WingAirflow, WAR = WingAirflow, SO = SonicBoom}) do
  assert(hung(place, class), place)
end
wait(Seconds(1))
local line = keeper.SpeedLineManager.Lines[1]
line:SetColor(Color(1, 0, 0, 1))  -- scripts may paint one that has never flown
assert(line:Owner():Get(SpriteRenderer).Color.g == 0)
Messenger.Broadcast("UpSpeedAction", true)
await("the boom", function() return keeper.SonicBoom1.IsDisplaying end, 5)
assert(keeper.SpeedLineManager.IsActive)
local wing = model:Find("Body/VN20_SwingL") or model:Find("Body/Hinge/VN20_SwingL")
local swept = wing:LocalEuler().y
Messenger.Broadcast("UpSpeedAction", false)
Messenger.Broadcast("DownSpeedAction", true)
wait(Seconds(1.5))
assert(not keeper.SonicBoom1:Owner():Active() and not keeper.SpeedLineManager.IsActive)
assert(math.abs(wing:LocalEuler().y - swept) > 15)
assert(model:Find("Body/Hinge/VN20_SpoilerL"):LocalEuler().x > 40)

-- Smoke keeps its time while it pauses, and fades before it returns.
local player = keeper:PlayerPlaneAction()
player:ReleaseColorSmoke_Base(4, 1, 3)
local smoke = player:GetActiveColorSmoke(4)
wait(Seconds(1))
wait(EndOfFrame)
assert((smoke:Owner():Position() - keeper:SP():Position()).Length < 0.01, "the smoke isn't at the engine")
smoke:PauseEffect(true)
local left = smoke:Remain()
wait(Seconds(1))
assert(smoke:Remain() == left and left < 2.1)
smoke:PauseEffect(false)
wait(Seconds(2.2))
assert(not smoke:IsActive() and smoke:Owner():Active() and player:GetColorSmokeRemain(4) == 0)
wait(Seconds(3.2))
assert(not smoke:Owner():Active())

-- The next battle has its own.
Scenes.Load("Level4")
wait(NextFrame) wait(NextFrame)
assert(pools:ActiveCount() == 0 and pools:AvailableCount() == waiting)
ExplosionManager.OtherPlaneExplosion(place)
assert(pools:ActiveCount() == 1)
done()
