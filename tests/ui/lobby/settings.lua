-- The settings, by touch: from the gear to another language and back in the hangar, and at last to the login.
local function openSettings()
  tap("MainPage/Canvas1/Top/Economy/Settings")
  open("PopPage_Setting")
end
local body = "PopPage_Setting/Panel/Body/"
local function text(path) return FindObject("Canvas/UIParent/" .. body .. path):Get(Text).Content end
local function isOn(path) return FindObject("Canvas/UIParent/" .. body .. path):Find("Check"):Active() end

wait(Stage("MainPage"))
open("MainPage")
LanguageManager.Inst():SetLanguage(LanguageName.English)
local settings = ProfileMgr.LocalSettings()
settings.MusicOn, settings.PictrueQuality, settings.FPSQuality = true, 0, 0
openSettings()
local page = PageMgr.GetPage("PopPage_Setting")

tap(body .. "Music/Switch")
assert(not settings.MusicOn and not isOn("Music/Switch"))

-- Picture and pace count when the page closes. The fast one is asked about, and the player may think better of it.
tap(body .. "Picture/Choices/Low")
tap(body .. "Pace/Choices/Smooth")
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Left")
closed("ConfirmPage")
wait(NextFrame)
assert(isOn("Pace/Choices/Sparing") and not isOn("Pace/Choices/Smooth"))
assert(not PageMgr.IsPageActice("ConfirmPage"))
tap(body .. "Pace/Choices/Smooth")
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Right")
closed("ConfirmPage")
assert(settings.PictrueQuality == 0 and settings.FPSQuality == 0)
tap("PopPage_Setting/Panel/Btn_Close")
closed("PopPage_Setting")
assert(Quality.Level() == 1 and Screen.FrameRate == 60)

-- Each way leads to its page and back; the layout of the buttons takes the whole screen.
for way, name in pairs({Buttons = "KeyPositionSettingPage", Commands = "PopPage_Instructions", Account = "PopPage_DeviceLink"}) do
  if not PageMgr.IsPageActice("PopPage_Setting") then openSettings() end
  tap(body .. "Ways/" .. way)
  open(name)
  tap(name .. (way == "Buttons" and "/Bar/Btn_Close" or "/Panel/Btn_Close"))
  closed(name)
end
if not PageMgr.IsPageActice("PopPage_Setting") then openSettings() end
assert(not page.KeyPosMarkVisible and not page.InstructionMarkVisible)

tap(body .. "Ways/Language")
open("PopPage_LanguageSetting")
tap("PopPage_LanguageSetting/Panel/Body/List/LanguageRow_1")
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Right")
arrive()

-- All is as he left it, and nobody asks again.
settings:Reload()
openSettings()
assert(text("Ways/Language/Value") == "Deutsch" and text("Ways/Language/Text") == "Sprache")
assert(isOn("Picture/Choices/Low") and isOn("Pace/Choices/Smooth") and not isOn("Music/Switch"))
assert(not PageMgr.IsPageActice("ConfirmPage"))

tap(body .. "Picture/Choices/Medium")
local user = Identifys.UserId()
tap(body .. "Ways/BackToLogin")
await("the login", function() return Scenes.Find("Level1").Loaded end)
assert(StoredSettings.Get(user .. "_PictrueQuality", 0) == 1)
done()
