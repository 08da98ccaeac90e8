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

set("Exp", CfgDataCollection.GetExpCfgData():GetMinExp(11))
setClock("2026-05-04 23:59:50")  -- a Monday
tap("Fight")
tap("Events")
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
tap("REALTIME_ACTPage/Top/Btn_Return")

-- Who is in a group begins no battle beside it, and isn't left alone in its room when the line ends.
SelectPlaneManager.SetPlaneList(GameMode.REALTIME_VER_2V2, {101, 102, 103})
tap("Fight")
tap("Team Battle")
open("GroupRoomPage")
tap("GroupRoomPage/Top/Btn_Return")
tap("Fight")
tap("Ranked")
tap("2 vs 2")
tip(text("AlreadyInGroupRoom"))
tap("REALTIME_VERPage/Top/Btn_Return")
tap(text("ReturnGroup"))
tap("GroupRoomPage/Body/Btn_Right")
open("PopPage_MatchingPage")
private(RoomClient)
RealtimeClient.Rooms():Lose("The line is cut.")
tap(text("Back"))
open("MainPage")
closed("GroupRoomPage")
done()
