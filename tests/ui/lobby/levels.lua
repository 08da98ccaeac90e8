-- A new level: the player hears of it, and of what it opens, which then shows its place.

local questions, lessons = 0, {}
override(TarnGUI.LevelUpPage, "ShowRatePage", function() questions = questions + 1 end)
override(TarnGUI.PopPage_Unlock, "CheckTutorial", function(_, opened) lessons[#lessons + 1] = opened end)

wait(Stage("MainPage", {Exp = 4500}))  -- level 10, which opens the chat
local main = open("MainPage")

-- From the fifth level on each third one asks for an opinion.
for _, case in ipairs({{4, 0}, {7, 0}, {8, 1}, {nil, 1}}) do
  PageMgr.ShowPopPage("LevelUpPage", {isLevelUp = true, level = case[1]})
  assert(open("LevelUpPage").Level == (case[1] or 10))
  tap("LevelUpPage/Place/Btn_Quit")
  closed("LevelUpPage")
  assert(questions == case[2], "question " .. case[2])
  wait(Seconds(0.4))  -- a button hears no second tap before
end

Tarn.SGData.Pop("@LevelUp", Tarn.DataScope.Game)  -- the client was killed, and knows only what is stored
main:RefreshUserProfile()
local news = open("PopPage_Unlock")
assert(news.FuncName == LanguageManager.GetValue("GlobalChat"))
tap("PopPage_Unlock")
assert(news:IsOpen())  -- it is on its way
closed("PopPage_Unlock")
main:RefreshUserProfile()
assert(#lessons == 1 and lessons[1] == "chat" and not PageMgr.IsPageActice("PopPage_Unlock"))

-- A button of the bar comes with it.
local team = main.funcBar:Child(3)
team:SetActive(false)
PageMgr.ShowPopPage("PopPage_Unlock", {func = "team"})
closed("PopPage_Unlock")
assert(team:Active() and lessons[2] == "team")
local landed, there = news.iconRect:Owner():Position(), team:Position()
assert(math.abs(landed.x - there.x) < 0.01 and math.abs(landed.y - there.y) < 0.01)

-- Another page closes it on its way: the button is there all the same, and the next flight is a whole one.
team:SetActive(false)
PageMgr.ShowPopPage("PopPage_Unlock", {func = "team"})
open("PopPage_Unlock")
wait(Seconds(1))
PageMgr.HideAllPopPage()
closed("PopPage_Unlock")
assert(team:Active())
local start = Clock.Game()
PageMgr.ShowPopPage("PopPage_Unlock", {func = "chat"})
closed("PopPage_Unlock")
assert(Clock.Game() - start > 3)

-- Without a function nothing moves, and a tap closes it.
PageMgr.ShowPopPage("PopPage_Unlock")
open("PopPage_Unlock")
wait(Seconds(3.5))
tap("PopPage_Unlock")
closed("PopPage_Unlock")
assert(lessons[5] == "")
done()
