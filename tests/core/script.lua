-- What scripts of the game do all the time: they listen and broadcast, put things off, keep values and use pools.
local heard = {}
local function onMoney(money) heard[#heard + 1] = money end
Messenger.AddListener("MoneyUpdate", "int", onMoney)
Messenger.Broadcast("MoneyUpdate", 500)
Messenger.Broadcast("NobodyListens")

-- The pause is told, and stops game time only.
local pauses = ""
Messenger.AddListener("ManualPauseGame", "bool", function(paused) pauses = pauses .. tostring(paused) .. " " end)
Tarn.TimeEx.PauseTime()
local invoker = Tarn.Invoker.Inst()
local ran = ""
local function note(text) return function() ran = ran .. text end end
invoker:InvokeDelay(note("game "), 0.1)
invoker:InvokeDelayRealTime(note("real "), 0.1)
invoker:CancelInvokeEvent(invoker:InvokeDelay(note("cancelled "), 0))
coroutine.yield(Yielders.GetWaitForSecondsRealtime(0.2))
assert(ran == "real ", ran)
Tarn.TimeEx.ResumeTime()
coroutine.yield(Yielders.GetWaitForSeconds(0.2))
assert(ran == "real game ", ran)
assert(pauses == "true false ", pauses)

Messenger.RemoveListener("MoneyUpdate", onMoney)
Messenger.Broadcast("MoneyUpdate", 1)
assert(#heard == 1 and heard[1] == 500)

local Game = Tarn.DataScope.Game
Tarn.SGData.Put("Chats", 3, Game)
assert(Tarn.SGData.PopInt("Chats", 0, Game) == 3 and not Tarn.SGData.HasKey("Chats", Game))

-- Times that scripts reckon with are seldom whole seconds.
local hours, minutes, seconds = Tarn.TimeFormatter.ParseHMS(7322.9)
assert(hours == 2 and minutes == 2 and seconds == 2)

local pools = ObjectPooling.PoolManager.Inst()
local template = SceneObject.Create("Explosion")
pools:Init("Boat", template, 2)
local ahead = Euler(0, 0, 0)
local first = pools:CreatePooled("Boat", Vector(1, 2, 3), ahead)
assert(first:Position() == Vector(1, 2, 3) and first:Active() and pools:AvailableCount() == 1)
pools:DestroyPooled("Boat", first)
assert(not first:Active() and pools:AvailableCount() == 2)

done()
