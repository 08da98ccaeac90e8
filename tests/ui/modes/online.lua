-- What online modes ask of a player: a level, planes, and for some the right day.
login()
local user, text = UserProfile.Inst(), LanguageManager.GetValue
local function tip(wanted)
  await("the tip " .. wanted, function() return TipsMar.Inst():AnimatedObject().label.Content == wanted end, 2)
end
user:SetLevel(4)
tap("Fight")
tap("Ranked")
open("REALTIME_VERSubPage")
tap("4 vs 4")
tip("At level 5")
tap("2 vs 2")
open("SelectPlanePage")
tap("SelectPlanePage/Btn_Close")
closed("SelectPlanePage")
tap("REALTIME_VERPage/Top/Btn_Return")

user:SetLevel(11)
Clock.SetCalendar(DateTime.Parse("2026-05-04 23:59:50"))  -- a Monday
tap("Fight")
tap("Special")
local page = open("REALTIME_ACTSubPage")
local function modes()
  local names = {}
  for i, row in ipairs(page.StandardModel.REALTIME_ACTItemTable) do
    names[i] = GameMode[row:BindGameMode()]:sub(14) .. (row.LockActive and "" or "-")
  end
  return table.concat(names, " ")
end
local monday = "CFB MELEE BDB- TSC- SC-"  -- what is open comes first
assert(modes() == monday, modes())
tap("Team Score")
tip("At level 12")
tap("Base Defense")
tip("Open: Tuesday, Saturday, Sunday")
tap(GuideTargets.BaseDefence():Owner())
open("PopPage_ACTInfo")
tap("PopPage_ACTInfo/Panel/Btn_Close")
await("the next day", function() return modes() ~= monday end, 20)
assert(modes() == "BDB SC CFB- MELEE- TSC-", modes())
done()
