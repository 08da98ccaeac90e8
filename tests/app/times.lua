-- A time that no calendar has costs what it belongs to, and never the way into the hangar.
login()
expect("no time")
expect("No zone")
for key, value in pairs({
  PushPlane = '{"tm": 1700000000000, "pl": 0, "planes": {}}', Vip = -1e300, NewbieRecord = '{"reg": 1e200}',
  IAPRecord = '{"Monthly": {"et": 1e15, "t": -1e15}}', Reputation = '{"time": 1e30, "value": 50}', LuckyChest = '{"1": {"tm": 1e13}}',
}) do
  set(key, value)
end
Tarn.Utils.LoadToLevel1()
tap("SelectServerPage/Place/Btn_Start")
open("MainPage")
await("the end of the login", function() return not Scenes.Find("Level1").Valid end)
local before = Tarn.TimeManager.Inst():ServerTimestamp()
Tarn.TimeManager.Inst():ResetServerTime(-1e308)
Tarn.TimeManager.Inst():UpdateTimezone(1.8e15)
assert(math.abs(Tarn.TimeManager.Inst():ServerTimestamp() - before) < 5)
assert(math.abs(Tarn.TimeManager.Inst().Timezone) <= 86400)
expect("server's time")
done()
