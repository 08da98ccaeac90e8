-- Two clients meet in one world, and in one time, however fast they are.
login()
local user, time = UserProfile.Inst(), Tarn.TimeManager.Inst()
wait(Seconds(100))
local eve = partner("Eve", ([[
  login()
  local user, time = UserProfile.Inst(), Tarn.TimeManager.Inst()
  assert(user.id ~= %d)
  assert(math.abs(time:ServerTimestamp() - %d) < 30, time:ServerTimestamp())
  local gold = user.Gold
  give("gold:7")
  assert(user.Gold == gold + 7)
  done()
]]):format(user.id, time:ServerTimestamp() // 1))
local gold = user.Gold
eve()

skip(86400)
setClock("2031-05-04 10:00:00")
assert(math.abs(time:ServerTimestamp() - DateTime.Parse("2031-05-04 10:00:00"):ToUnix()) < 30)
assert(user.Gold == gold)
done()
