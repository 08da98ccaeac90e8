-- Somebody taps, drags, types and presses keys without any plan, in hangar and battles. Nothing breaks, there is always a way on, and
-- in the end his money is what the server says. Other luck, in the folder of a build: ../tests/walk app/random.lua --seed 2
require("wander")
login()
playAtRandom(600)
returnToHangar()  -- what a battle has just paid shows there

local user = UserProfile.Inst()
wait(RealSeconds(5))  -- until all he has asked for is answered
local gold, diamonds = user.Gold, user:Diamond()
local answered = false
Client.Request({Method = "UpdateUserProfile", Values = {}}, function() answered = true end)
await("the server's word", function() return answered end)
assert(user.Gold == gold and user:Diamond() == diamonds, "He has " .. user.Gold .. " and not " .. gold)
done()
