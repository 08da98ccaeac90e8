-- Languages with long words fit the shop, too.
login("Portuguese")
tap("MainPage/Canvas1/Top/Economy/Store")
local shop = open("HypermarketPage")
for tab = 0, 7 do
  shop:RedircetToSubPage(tab)
  wait(Seconds(0.5))
  fits()
end
done()
