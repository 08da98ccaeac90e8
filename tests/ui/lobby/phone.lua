-- An account by phone: signed up with the second code, left, found again, and given a new password.
-- Options: --store Official
local number, password = "13800138000", "geheim 密码"
local function body(page) return page .. "/Panel/Body/" end
local function fill(field, text)
  tap(field)
  enter(text)
end

-- What the phone shows.
local function sms(number)
  local request = WebRequest()
  request.Url = Loader.UserAccountSettingsLoader("UserAccountSettings")._baseUrl .. "/sms/" .. number
  wait(request:Send())
  return request.Bytes
end
local function reads(key)
  local text = LanguageManager.GetValue(key)
  await("the tip " .. text, function() return TipsMar.Inst():AnimatedObject().label.Content == text end)
end
local function enterGame()
  open("SelectServerPage")
  tap("SelectServerPage/Place/Btn_Start")
  await("the hangar", function() return Scenes.Find("Level2").Loaded and not Scenes.Find("Level1").Valid end)
  open("MainPage")
end
local function leave()
  tap("MainPage/Canvas1/Top/Economy/Settings")
  open("PopPage_Setting")
  tap(body("PopPage_Setting") .. "Ways/BackToLogin")
  open("PopPage_AccountLogin")
end

Scenes.Load("Level0")
open("PopPage_AccountLogin")
picture("login")
tap(body("PopPage_AccountLogin") .. "Btn_Login")
reads("IncorrectUserNameOrPassword")
tap(body("PopPage_AccountLogin") .. "Ways/Btn_SignUp")

open("PopPage_AccountRegistration")
picture("sign-up")
local page = body("PopPage_AccountRegistration")
fill(page .. "Number/Phone", number)
tap(page .. "Number/Ways/Btn_Next")
tap(page .. "Code/Btn_Code")
await("the SMS", function() return sms(number) ~= "" end)
fill(page .. "Code/SmsCode", "wrong")
fill(page .. "Code/Password", password)
picture("code")
tap(page .. "Code/Ways/Btn_Commit")
reads("AcountResult_-3")
PageMgr.GetPage("PopPage_AccountRegistration").SmsCode = sms(number)
tap(page .. "Code/Ways/Btn_Commit")
open("SelectServerPage")
open("PopPage_WelcomePage")  -- still there
enterGame()
local user = Identifys.UserId()
assert(user ~= Identifys.DeviceId())

leave()
assert(PageMgr.GetPage("PopPage_AccountLogin").PhoneNum == "")  -- nobody has logged in here yet
fill(body("PopPage_AccountLogin") .. "Phone", number)
fill(body("PopPage_AccountLogin") .. "Password", password)
tap(body("PopPage_AccountLogin") .. "Btn_Login")
enterGame()
assert(Identifys.UserId() == user)

leave()
local login = PageMgr.GetPage("PopPage_AccountLogin")
assert(login.PhoneNum == number and login.Password == password)
tap(body("PopPage_AccountLogin") .. "Btn_Forgot")
open("PopPage_AccountRegistration")
fill(page .. "Number/Phone", number)
tap(page .. "Number/Ways/Btn_Next")
local old = sms(number)
tap(page .. "Code/Btn_Code")
await("the next SMS", function() return sms(number) ~= old end)
fill(page .. "Code/SmsCode", sms(number))
fill(page .. "Code/Password", "new password")
tap(page .. "Code/Ways/Btn_Commit")
open("PopPage_AccountLogin")
tap(body("PopPage_AccountLogin") .. "Btn_Login")
reads("AcountResult_-2")

-- A late answer calls nobody back from where he has gone.
private(TarnGUI.PopPage_AccountRegistration)
tap(body("PopPage_AccountLogin") .. "Btn_Guest")
open("PopPage_GuestAccountTip")
PageMgr.GetPage("PopPage_AccountRegistration"):OnResetPassword({code = 0})
reads("ResetPasswordSuccess")
assert(not PageMgr.IsPageActice("PopPage_AccountLogin"))

-- A guest makes something of himself, and signs up for it: that is what the new account opens from then on.
picture("guest")
tap(body("PopPage_GuestAccountTip") .. "Btn_Ok")
enterGame()
assert(Identifys.UserId() == Identifys.DeviceId())
await("what the servers tell him, too", function() return ProfileMgr.Prefs():GetBool("SubscribeSysConv") end)
give("gold:777")
local gold = UserProfile.Inst().Gold

local other = "13800138001"
local function openBinding()
  tap(body("PopPage_Setting") .. "Ways/Account")
  open("PopPage_AccountBinding")
end
tap("MainPage/Canvas1/Top/Economy/Settings")
open("PopPage_Setting")
openBinding()
picture("binding")
fill(body("PopPage_AccountBinding") .. "Phone", number)  -- another pilot has it
fill(body("PopPage_AccountBinding") .. "Password", "new password")
tap(body("PopPage_AccountBinding") .. "Ways/Btn_Bind")
open("AccountQuestionPage")
picture("overwrite")
tap("AccountQuestionPage/Panel/Body/Two/Btn_Left")
closed("AccountQuestionPage")
tap(body("PopPage_AccountBinding") .. "Ways/Btn_SignUp")
open("PopPage_AccountRegistration")
fill(page .. "Number/Phone", other)
tap(page .. "Number/Ways/Btn_Next")
skip(60)  -- as long as one waits for the next code
tap(page .. "Code/Btn_Code")
await("the SMS", function() return sms(other) ~= "" end)
fill(page .. "Code/SmsCode", sms(other))
fill(page .. "Code/Password", password)
tap(page .. "Code/Ways/Btn_Commit")
reads("BindingSuccessful")
closed("PopPage_AccountBinding")
assert(StoredSettings.Get("SignType", "") == "OfficialAccount")
assert(not find(body("PopPage_Setting") .. "Ways/Account"))

tap(body("PopPage_Setting") .. "Ways/BackToLogin")
open("PopPage_AccountLogin")
fill(body("PopPage_AccountLogin") .. "Phone", other)
fill(body("PopPage_AccountLogin") .. "Password", password)
tap(body("PopPage_AccountLogin") .. "Btn_Login")
enterGame()
assert(UserProfile.Inst().Gold == gold)

for _, file in ipairs {"log.txt", "settings.json"} do
  assert(not TextFileHelper.ReadTextFromFile(Folders.Writable .. "/" .. file):find(password, 1, true), file)
end
assert(not TextFileHelper.ReadTextFromFile(Folders.Writable .. "/log.txt"):find(user, 1, true))
done()
