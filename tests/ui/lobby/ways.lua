-- Options: --size 1280x720
-- Each control of the main page leads somewhere, and from there the player finds back.
local function wayBack(object)
  if not object:Active() then return end
  if object.Name == "Btn_Return" or object.Name == "Btn_Close" then return object end
  for _, child in ipairs(object:Children()) do
    local found = wayBack(child)
    if found then return found end
  end
end
local function visit(control, name)
  tap(control)
  local page = open(name)
  tap(await("a way back from " .. name, function() return wayBack(page:Owner()) end))
  closed(name)
  open("MainPage")
end

login()
setClock("2026-12-01 10:00:00")  -- a season of the pass runs
local top, left, up = "MainPage/Canvas1/Top/", "MainPage/Canvas1/Left/", "MainPage/Canvas2/BottomAnchor/Bottom/Up/"
for _, way in ipairs({
  {top .. "Avatar", "PopPage_Profile"}, {top .. "Boosts", "PopPage_Boost"}, {top .. "Economy/Store", "HypermarketPage"},
  {top .. "Economy/Settings", "PopPage_Setting"}, {left .. "SignIn", "DailySignPage"}, {left .. "SevenDays", "NewbiePage"},
  {left .. "Helmet", "GoldenHelmetPage"}, {left .. "FirstPay", "FirstPayPage"}, {left .. "Offers", "DailyFilexiblePage"},
  {"MainPage/Canvas1/Right", "CloseUpPage"}, {up .. "Menus/Repository", "RepositoryPage"}, {up .. "Menus/Lucky", "LuckyChestPage"},
  {up .. "Menus/Refit", "RefitPage"}, {up .. "Menus/Team", "Team_SearchPage"}, {up .. "Menus/Rank", "RankPage"},
  {up .. "Menus/Friend", "FriendPage"}, {up .. "Menus/Task", "TaskPage"}, {up .. "Menus/Fleet", "PlaneClusterPage"},
  {up .. "ChatArea/Btn_Chat", "ChatPage"}, {up .. "PlaneBtn/Weapons/Panel/Cannon", "WeaponPage"},
  {up .. "PlaneBtn/Weapons/Panel/Missile", "WeaponPage"},
}) do
  visit(way[1], way[2])
end

-- A player who has a group gets back to it by each of these buttons.
for _, way in ipairs({{"ActMode", "REALTIME_ACTPage"}, {"RankMode", "REALTIME_VERPage"}, {"SingleMode", "SingleModePage"},
  {"FreeFlight", "GroupRoomPage"}, {"TeamMode", "GroupRoomPage"}}) do
  tap(up .. "PlaneBtn/Btn_Fight")
  visit(up .. "FightTweenArea/" .. way[1], way[2])
end
assert(PageMgr.GetPage("MainPage").IsInGroup)
visit("MainPage/Canvas1/Btn_Group", "GroupRoomPage")
done()
