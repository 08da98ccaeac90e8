-- A newcomer's way from the start to the hangar, by touch. At first his server can't be reached.
Scenes.Load("Level0")
local bar = open("LoginPage")
local before = bar.LoadingProgress
wait(Seconds(0.1))
assert(bar.LoadingProgress > before)

-- Something moves until the servers have said whether they are open.
await("the end of the first scene", function() return not Scenes.Find("Level0").Valid end)
await("a page", function() return PageMgr.IsPageActice("LoginPage") or PageMgr.IsPageActice("SelectServerPage") end)
assert(PageMgr.IsPageActice("LoginPage"))
open("SelectServerPage")
ServerMgr.Inst().ServerStates[ServerRegion.Global] = ServerState.Maintain  -- as the servers said a while ago
tap("SelectServerPage/Place/Btn_Start")
await("news of the server", function() return PageMgr.GetPage("SelectServerPage").FluencyIcon == "Signin_icon_Fluent" end)

local servers = Loader.ScriptableConfigLoader("ServerConfig").Urls
local server = servers.Global
servers.Global = "http://127.0.0.1:9/"
tap("SelectServerPage/Place/Btn_Start")
tap("ConfirmPage/Panel/Body/Two/Btn_Left")  -- gives up, and may choose another region
tap("SelectServerPage/Place/Btn_Start")
open("ConfirmPage")
servers.Global = server
tap("ConfirmPage/Panel/Body/Two/Btn_Right")  -- tries again

open("MainPage")
await("the end of the login", function() return not Scenes.Find("Level1").Valid end)
assert(UserProfile.Inst().id > 0 and Han.Inst().CurrentPlaneId == 101)

Tarn.Utils.LoadToHangar()  -- as at the end of a battle
arrive()

Tarn.Utils.LoadToLevel1()
open("SelectServerPage")
servers.Global = server:gsub("/game/.*", "/update/versionupdate")  -- answers, but makes no sense
expect("reply")
tap("SelectServerPage/Place/Btn_Start")
assert(open("ConfirmPage").Message == LanguageManager.GetValue("ServerError"))
done()
