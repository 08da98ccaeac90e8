-- Real money: a pack with its bonus, the card on two days, a pack of the weekend, and the report, in which nobody is
-- named.
login()
local user, record = UserProfile.Inst(), ProfileMgr.IAPRecordProfile()
local function buy(key) IAPManager.Inst():PurchaseProduct("com.game.pack" .. key, 1) end
local function brings(diamonds, act)
  local before = user:Diamond()
  act()
  await(diamonds .. " diamonds", function() return user:Diamond() == before + diamonds end)
end

brings(120, function() buy(100) end)
assert(user.BuyIAP == 1)
brings(300, function() buy(200) end)
assert(record:MonthlyCardPurchased())
for day = 1, 2 do
  brings(50, function() record:ReceiveMonthlyCardReward() end)
  assert(not record:CanReceiveMonthlyCard())
  skip(86400)
end

setClock("2030-05-04 04:00:00")  -- a Saturday
skip(0)
local packs = record:GetActiveWeekendOfferPack()
assert(#packs == 2)
buy(packs[1])
await("the pack of the weekend", function() return #record:GetActiveWeekendOfferPack() == 1 end)

local function reported(text)
  return TextFileHelper.ReadTextFromFile(Folders.Writable .. "/analytics.log"):find(text, 1, true)
end
await("the charge in the report", function() return reported('"charged"') end)
assert(reported("一捧钻石(6元)"))
assert(not reported(Identifys.UserId()))
done()
