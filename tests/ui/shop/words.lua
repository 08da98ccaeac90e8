-- Languages with long words fit the shop, too. A store's price stays as the store writes it.
login("Portuguese")
local products = CfgDataCollection.GetIAPProductCfgData()
products:UpdateProductPrice(products:Take(IAP.IAPType.Diamond)[1].productId, "$ 4.990")
tap("MainPage/Canvas1/Top/Economy/Store")
local shop = open("HypermarketPage")
await("the price", function() return FindText("$ 4.990") end)
for tab = 0, 7 do
  shop:RedircetToSubPage(tab)
  wait(Seconds(0.5))
  fits()
end
done()
