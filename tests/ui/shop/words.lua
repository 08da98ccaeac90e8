-- Languages with long words fit the shop, too.
Scenes.Load("Level0")
open("SelectServerPage")
LanguageManager.Inst():SetLanguage(LanguageName.Portuguese)
tap("SelectServerPage/Place/Btn_Start")
await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level1").Valid end)
open("MainPage")
tap("MainPage/Canvas1/Top/Economy/Store")
local shop = open("HypermarketPage")
for tab = 0, 7 do
  shop:RedircetToSubPage(tab)
  wait(Seconds(0.5))
  fits()
end
done()
