-- On all pages texts keep to their places: in languages with long words, with long names and large numbers. And a player with only keys gets
-- everywhere: he begins at the orange button, arrows lead to all others, and Escape leads out.
local function press(key)
  Input.FeedKey(key, true)
  wait(NextFrame)
  Input.FeedKey(key, false)
  wait(NextFrame)
  return Selection.Object()
end
local function isOfRow(object) return object and (object:Get(ItemModelView) or isOfRow(object:Parent())) end
local function go(page)
  local left, orange = {}, {}
  for _, object in ipairs(InReach()) do
    if object:Get(Selectable) then left[object] = true end
    local image = object:Get(AdvancedImage)
    local isOrange = left[object] and image and image.Sprite and image.Sprite.Name == "H_BTN_Orange"
    if isOrange and not isOfRow(object) then orange[#orange + 1] = object end
  end
  Selection.Clear()
  local first = press(Key.Down)
  if #orange == 1 and not (Answer.Now() and first == Answer.Now():Control()) then error(page .. ": Enter has no answer, as " .. orange[1].Name .. " would be", 0) end
  local known, queue = {[first] = true}, {first}
  for _, at in ipairs(queue) do
    left[at] = nil
    if not next(left) then break end
    for _, key in ipairs({Key.Down, Key.Up, Key.Left, Key.Right}) do
      Selection.Set(at)
      local to = press(key)
      if not known[to] then known[to], queue[#queue + 1] = true, to end
    end
  end
  Selection.Clear()
  for object in pairs(left) do error(page .. ": no arrow leads to " .. object:Parent().Name .. "/" .. object.Name, 0) end
end
local function look(page)
  open(page)
  wait(RealSeconds(0.7))
  local fine, faults = pcall(fits)
  if not fine then error(LanguageName[LanguageManager.CurrentLanguage] .. ": " .. faults, 0) end
  if LanguageManager.CurrentLanguage == LanguageName.German then go(page) end
end
local function pop(page, param)
  PageMgr.ShowPopPage(page, param or {})
  look(page)
  hold(Key.Back)
  closed(page)
end
-- Once for each tab, which the parameter `key` chooses.
local function base(page, key, first, last)
  for tab = first or 0, last or 0 do
    PageMgr.ShowBasePage(page, key and {[key] = tab} or {})
    look(page)
    hold(Key.Back)
    open("MainPage")
  end
end
local function group(mode)
  SelectPlaneManager.SetPlaneList(mode, {101, 102, 103})
  RealtimeHelper.GroupAutoMatch(mode, 0, nil, 0, false)
  await("a group", function() return RealtimePlugin.Group end)
  base("GroupRoomPage")
  RealtimePlugin.LeaveGroup()
  await("its end", function() return not RealtimePlugin.Group end)
end

-- What groups say in the chat, when they use all the letters that they have.
local function calls()
  PageMgr.ShowBasePage("ChatPage", {BtnId = 3})
  open("ChatPage")
  local groups = await("groups", function() return #RealtimePlugin.DisplayGroupList > 0 and RealtimePlugin.DisplayGroupList end)
  for _, group in ipairs(groups) do group.GameMsg = ("Who flies with us? "):rep(7):sub(1, 120) end
  PageMgr.GetPage("Chat_GroupPage"):UpdateMsg()
  look("ChatPage")
end

for _, language in ipairs({"German", "Italian", "Russian", "Japanese"}) do
  login(language)
  for key, value in pairs({UserAlias = "WolfgangAmadeusMozart1", Gold = 9999999, Diamond = 99999, VSPoint = 12345, MissileGr = '{"13": 12345, "23": 12345}'}) do
    set(key, value)
  end
  for _, money in ipairs({"PowerFragment", "PowerShard", "PowerCrystal", "DarkCrystal", "CoinL", "KeyC", "CoinF"}) do set(money, 9999) end
  for _, weapon in ipairs({13, 23}) do ProfileMgr.LocalUserProfile():SwitchWeapon(weapon, false) end
  look("MainPage")

  setClock("2027-01-23 10:00:00")  -- between two seasons of the pass
  base("GoldenHelmetPage", "Index", 0, 2)
  setClock("2026-12-01 10:00:00")  -- in one, on a day of Base Defense
  base("HypermarketPage", "Index", 0, 7)
  base("LuckyChestPage", "index", 0, 2)
  base("RefitPage", "Index", 1, 3)
  base("WeaponPage", "index", 0, 3)
  base("FriendPage", "id", 0, 4)
  base("ChatPage", "BtnId", 0, 3)
  base("TaskPage", "Index", 1, 3)
  base("GoldenHelmetPage", "Index", 0, 2)
  for _, page in ipairs({"RepositoryPage", "RankPage", "Team_SearchPage", "SingleModePage", "REALTIME_VERPage", "REALTIME_ACTPage"}) do base(page) end
  for _, page in ipairs({
    "Team_CreatePage", "PopPage_Boost", "FirstPayPage", "NewbiePage", "DailySignPage", "DailyFilexiblePage", "PopPage_Profile", "PopPage_AvatarEdit",
    "PopPage_LuckyExchange", "PopPage_BuyHelmetLevel", "PopPage_Setting", "PopPage_Instructions", "PopPage_AccountBinding", "PopPage_TopPlayerInfo",
  }) do pop(page) end
  pop("Hypermarket_Plane_BuyPage", {planeId = 201})
  pop("PopPage_PlaneUnlock", {planeId = 201})
  pop("PopPage_ACTInfo", {Mode = GameMode.LABS_NAVAL_BATTLE})
  for _, mode in ipairs({"REALTIME_PRACTICE_2V2", "REALTIME_ACT_BDB", "REALTIME_FREE_FLIGHT"}) do group(GameMode[mode]) end
  calls()
end
done()
