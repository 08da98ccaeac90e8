-- A player looks for a team, is told why some don't take him, and founds his own.
login()
tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Team")
local search = open("Team_SearchPage")
local function reads(key)
  local text = LanguageManager.GetValue(key)
  await("the note " .. text, function() return TipsMar.Inst():AnimatedObject().label.Content == text end)
end
local function shown()
  local count = 0
  for _, row in ipairs(search.TeamList) do count = count + (row.Visible and 1 or 0) end
  return count
end
await("the first batch", function() return shown() == 10 end)

for name, why in pairs({["Top of the Sky"] = "JoinTeamFailed_5", ["Dogfight Club"] = "JoinTeamFailed_2", ["Les Cigognes"] = "JoinTeamFailed_3"}) do
  search.SearchText = name
  tap("Team_SearchPage/Body/Btn_Search")
  await(name, function() return shown() == 1 and search.TeamList[1].TeamName == name end)
  tap(FindObject("Canvas/UIParent/Team_SearchPage/Body/Scroll View/Viewport/Content"):Children()[1])
  open("Team_TeamPage")
  tap("Team_TeamPage/Body/Actions/Btn_Join")
  reads(why)
  tap("Team_TeamPage/Top/Btn_Return")
  open("Team_SearchPage")
  assert(search.SearchText == name)
end

-- Filters narrow down what is shown, until the next batch comes.
tap("Team_SearchPage/Body/Btn_Filter")
open("Team_AdvancedSearchPage")
tap("Team_AdvancedSearchPage/Panel/Body/List/Open")
tap("Team_AdvancedSearchPage/Panel/Body/List/Honor/Btn_More")
tap("Team_AdvancedSearchPage/Panel/Body/Btn_Ok")
closed("Team_AdvancedSearchPage")
local left = shown()
assert(left > 0 and left < 10)
for i = 1, left do
  local row = search.TeamList[i]
  assert(row.TeamType == LanguageManager.GetValue("TeamType0") and row.HonorValue >= 500)
end
tap("Team_SearchPage/Body/Btn_Next")
await("the next batch", function() return shown() > left end)

tap("Team_SearchPage/Body/Btn_Create")
local create = open("Team_CreatePage")
local function found() tap("Team_CreatePage/Panel/Body/Btn_Create") end
found()
reads("TeamNameIsNull")
create.TeamName = "Old Crows"
wait(Seconds(2))
found()
reads("DuplicatedTeamName")

-- The chat can't be made: he pays nothing, and may try again.
local diamonds = UserProfile.Inst():Diamond()
create.TeamName = "Night Owls"
expect("CreateConversation Failed")
override(AV, "CreateConversation", function(_, answer) answer("no connection", "") end)
found()
reads("RequestResult_-50199")
assert(UserProfile.Inst():Diamond() == diamonds)
override(AV, "CreateConversation", nil)
found()
open("Team_MyPage")
assert(UserProfile.Inst():Diamond() == diamonds - 100)

-- A player who has left his team has to wait.
tap("Team_MyPage/Body/Actions/Btn_Leave")
open("ConfirmPage")
tap("ConfirmPage/Panel/Body/Two/Btn_Right")
open("Team_SearchPage")
tap("Team_SearchPage/Body/Btn_Create")
reads("CanNotCreatTeamTip")
skip(600)
await("the end of the wait", function() return search.CanCreateTeam end)
done()
