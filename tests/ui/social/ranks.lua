-- The rankings: where the player and his team stand, what the last season has brought, and the way to the others.
login()
set("SeasonVSPoint", 400)  -- the first three have pictures in the place of numbers
set(".hasFlown", 1)  -- in this season
Client.Request({Method = "RequestJoinTeam", Values = {1, ""}}, function() end)
await("a team", function() return UserProfile.Inst():InTeam() end)
local user = UserProfile.Inst()
tap("MainPage/Canvas1/Top/Avatar")
open("PopPage_Profile")
tap("PopPage_Profile/Top/Btn_Return")
closed("PopPage_Profile")
tap(LanguageManager.GetValue("Ranks"))
open("RankPage")

-- Takes the reward, once, and reads the rules.
local function visit(name, reward, rules)
  local place = "RankPage/Body/Tab/" .. name .. "/"
  local page = open(name)
  await("the ranking", function() return #page.ItemList > 0 end)
  if reward then
    local diamonds = user:Diamond()
    tap(place .. "Season/Btn_Reward")
    open("PopPage_ShowReward"):HideOnceOpen()
    closed("PopPage_ShowReward")
    assert(user:Diamond() == diamonds + reward)
    await("the button's end", function() return not page.HasReward end)
    tap(place .. "Season/Btn_Rules")
    open(rules)
    tap(rules .. "/Panel/Btn_Close")
    closed(rules)
  end
  return page
end

local players = visit("Rank_TopPlayerPage", 100, "PopPage_TopPlayerInfo")
local own
for place, row in ipairs(players.ItemList) do
  assert(row.RankNum == place and row.IsFront == (place < 4))
  if row.IsMy then own = row end
end
assert(own.MedalNum == "400" and players.MyRank == tostring(own.RankNum) and players.FirstName ~= "")

tap("RankPage/Body/Tabs/HypermarketBtn_0")
local all = visit("Rank_TotalMedalPage")
assert(#all.ItemList == 100 and all.MyRank == LanguageManager.GetValue("NotListed"))

tap("RankPage/Body/Tabs/HypermarketBtn_2")
local teams = visit("Rank_TopTeamPage", 50, "PopPage_TopTeamInfo")
assert(not teams.IsNotListed and teams.TeamName == ProfileMgr.TeamProfile().TeamName)

-- To another team, and back to where he was.
local other
for _, row in ipairs(teams.ItemList) do other = other or not row.IsMy and row end
tap(other.TeamName)
open("Team_TeamPage")
tap("Team_TeamPage/Top/Btn_Return")
open("Rank_TopTeamPage")

-- His own changes all the time, and he reads on.
tap(teams.TeamName)
local mine = open("Team_MyPage")
mine.scroll:SetPosition(1, 0)
mine:OnRefresh()
assert(mine.scroll:Position().y < 0.01)
tap("Team_MyPage/Top/Btn_Return")
open("Rank_TopTeamPage")

tap("RankPage/Body/Tabs/HypermarketBtn_1")
open("Rank_TopPlayerPage")
local avatar = "RankPage/Body/Tab/Rank_TopPlayerPage/Scroll View/Viewport/Content/RankPlayerRow_1/Avatar"
tap(avatar)
open("RankPlayerBubble")
find("RankPage/Body/Tab/Rank_TopPlayerPage/Scroll View"):Get(ScrollView):ScrollBy(-1)
closed("RankPlayerBubble")  -- or it would point to another player
tap(avatar)
open("RankPlayerBubble")
tap("RankPlayerBubble/Body/Btn_ViewProfile")
assert(open("PopPage_Profile").PlayerAlias == players.ItemList[2].alias)
-- The rankings still cover the hall, which nobody draws for nothing.
tap("PopPage_Profile/Top/Btn_Return")
closed("PopPage_Profile")
wait(Seconds(1))
assert(not PageHepler.IsCamera3DActive())

-- The server has no such list: he reads that, and the circle goes.
expect("-32608")
override(Client, "RequestWithoutMask", function() return original(Client, "RequestWithoutMask")("GetNothing", {}) end)
tap("RankPage/Body/Tabs/HypermarketBtn_0")
await("the reason", function()
  return TipsMar.Inst():AnimatedObject().label.Content == LanguageManager.GetValue("RequestFailed", "-32608")
end)
assert(not all.IsLoading)
done()
