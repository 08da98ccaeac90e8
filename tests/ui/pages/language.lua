-- The player chooses another language, by touch. At first he thinks better of it.
-- The languages that bear the mark.
local function marked()
  PageMgr.ShowPopPage("PopPage_LanguageSetting")
  open("PopPage_LanguageSetting")
  local names = ""
  for _, row in ipairs(FindObject("Canvas/UIParent/PopPage_LanguageSetting/Panel/Body/List"):Children()) do
    if row:Find("Mark"):Active() then names = names .. row:Find("Name"):Get(Text).Content end
  end
  return names
end
local german = "PopPage_LanguageSetting/Panel/Body/List/LanguageRow_1"

wait(Stage("MainPage"))
open("MainPage")
LanguageManager.Inst():SetLanguage(LanguageName.English)
assert(marked() == "English", marked())
tap("PopPage_LanguageSetting/Panel/Body/List/LanguageRow_0")
assert(not PageMgr.IsPageActice("ConfirmPage"))
tap(german)
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Left")
closed("ConfirmPage")
assert(LanguageManager.CurrentLanguage == LanguageName.English and marked() == "English")

tap(german)
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Right")
arrive()
local task = FindObject("Canvas/UIParent/MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Task/Text")
assert(task:Get(Text).Content == "Aufgaben")
assert(marked() == "Deutsch", marked())
done()
