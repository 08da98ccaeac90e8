-- What walks compare: all that the pages show, and all that the client knows of the player. They begin with require("compare").

-- Whether a text has one of these patterns. They are a list, or have their reasons beside them: {["/New$"] = "a red dot goes once he has looked"}.
function matches(text, patterns)
  for key, value in pairs(patterns) do
    if text:find(type(key) == "string" and key or value) then return true end
  end
end

-- ---------------------------------------------------------------- what pages show

-- What an object shows by itself, in words; nothing when that can't be seen.
local function describe(object, alpha)
  local graphic, image, picture = object:Get(Graphic), object:Get(Image), object:Get(RawImage)
  if not graphic or not graphic:ActiveAndEnabled() or graphic.Culled then return end
  local color, size = graphic.Color, object:Get(Box):Size()
  if color.a * alpha < 0.02 then return end
  local what
  if object:Get(Text) then what = '"' .. object:Get(Text).Content .. '"'
  elseif image then what = image:Shown() and image:Shown().Name or "an area"
  elseif picture and picture.Texture then what = picture.Texture.Name
  else return
  end
  if image and image.Type == ImageType.Filled then what = what .. (" up to %.0f %%"):format(100 * image.FillAmount) end
  local control = object:Get(Selectable)
  if control and not control:CanInteract() then what = what .. ", out of use" end
  return ("%s, %.0fx%.0f, colour %.1f %.1f %.1f %.1f"):format(what, size.x, size.y, color.r, color.g, color.b, color.a * alpha)
end

-- Much stands on half units, which another way to compute them must not put elsewhere.
local function round(units) return math.floor(units + 0.3) end

-- All that is to be seen in this frame.
local function glance()
  local scale, found = Canvas.ScaleFactor(), {}
  local function collect(object, path, view, alpha)
    local box, group = object:Get(Box), object:Get(CanvasGroup)
    if not object:Active() or not box then return end
    if group then alpha = alpha * group.Alpha end
    local middle, half = MiddleOf(object) / scale, box:Size() / 2
    local x, y = round(middle.x), round(middle.y)
    local what = x > view[1] and x < view[2] and y > view[3] and y < view[4] and describe(object, alpha)
    if what then found[#found + 1] = {path = path, x = x, y = y, what = what} end
    if object:Get(Mask) then
      view = {math.max(view[1], round(middle.x - half.x)), math.min(view[2], round(middle.x + half.x)),
              math.max(view[3], round(middle.y - half.y)), math.min(view[4], round(middle.y + half.y))}
    end
    for _, child in ipairs(object:Children()) do collect(child, path .. "/" .. child.Name, view, alpha) end
  end
  for _, page in ipairs(PageMgr.UIParent():Children()) do
    collect(page, page.Name, {0, Screen.Width() / scale, 0, Screen.Height() / scale}, 1)
  end

  table.sort(found, function(a, b)
    if a.path ~= b.path then return a.path < b.path end
    if a.y ~= b.y then return a.y > b.y end
    return a.x < b.x
  end)
  local seen = {["the stand"] = "plane " .. Han.ShownPlane()}
  local last, number
  for _, one in ipairs(found) do
    number = one.path == last and number + 1 or 1
    last = one.path
    seen[one.path .. (number > 1 and "#" .. number or "")] = ("%s, at %d, %d"):format(one.what, one.x, one.y)
  end
  return seen
end

local moving = "something that moves"
-- What the open pages show once they rest: a table by the paths of objects below the pages. Where several have the same path, the
-- second one from the top is "PATH#2".
function look()
  wait(RealSeconds(1))
  local before = glance()
  wait(RealSeconds(1.1))  -- also finds clocks that count seconds
  local now = glance()
  for path, what in pairs(before) do if now[path] ~= what then now[path] = moving end end
  for path in pairs(now) do if not before[path] then now[path] = moving end end
  return now
end

-- Where a look differs from what it should be: a line for each object. What moves in one of them may differ.
function differences(seen, expected)
  local lines = {}
  local function compare(path)
    local is, should = seen[path] or "nothing", expected[path] or "nothing"
    if is ~= should and is ~= moving and should ~= moving then lines[#lines + 1] = path .. " shows " .. is .. "; it should show " .. should end
  end
  for path in pairs(seen) do compare(path) end
  for path in pairs(expected) do if not seen[path] then compare(path) end end
  table.sort(lines)
  return lines
end

-- Closes all pages, and forgets them: each is made anew from its template when it opens again, the main page at once.
function renewPages()
  wait(RealSeconds(0.1))  -- a hangar that has just come still looks for its first page
  PageCache.Inst():Unload()
  PageMgr.ShowBasePage("MainPage")
  open("MainPage")
  wait(RealSeconds(0.1))  -- its list of planes fills over some frames
end

-- Closes whatever lies over the main page.
function home()
  BubbleManager.HideLastBubble()
  PageMgr.ShowBasePage("MainPage")
  await(function() return "the main page alone; open are: " .. openPages() end, function()
    local isAlone = PageMgr.GetPage("MainPage"):IsOpen()
    for _, page in ipairs(PageMgr.UIParent():Children()) do
      if page:Active() and page.Name ~= "MainPage" then
        page:Get(AbstractPage):HideOnceOpen()
        isAlone = false
      end
    end
    return isAlone
  end)
end

-- Where the hangar leads: each has a name, and an `open` that works from everywhere in it.
hangarPages = {}
local function list(show, pages)
  for _, page in ipairs(pages) do
    local name, param = page[1], page[2] or {}
    local title = name
    for key, value in pairs(param) do title = title .. " with " .. key .. " " .. value end
    hangarPages[#hangarPages + 1] = {name = title, open = function()
      home()
      show(name, param)
      return open(name)
    end}
  end
end
list(PageMgr.ShowBasePage, {
  {"MainPage"}, {"FriendPage"}, {"ChatPage", {BtnId = 2}}, {"Team_SearchPage"}, {"RankPage"}, {"TaskPage", {Index = 0}}, {"TaskPage", {Index = 1}},
  {"TaskPage", {Index = 2}}, {"GoldenHelmetPage", {Index = 0}}, {"GoldenHelmetPage", {Index = 1}}, {"GoldenHelmetPage", {Index = 2}},
  {"LuckyChestPage"}, {"RepositoryPage"}, {"CloseUpPage", {planeId = 101}}, {"WeaponPage", {index = 0}},
  {"RefitPage", {Index = 0}}, {"RefitPage", {Index = 1}}, {"RefitPage", {Index = 2}}, {"SingleModePage"}, {"CareerModePage"}, {"LEVEL_RACEPage"},
  {"LABS_NAVAL_BATTLEPage"}, {"REALTIME_VERPage"}, {"REALTIME_ACTPage"}, {"HypermarketPage", {Index = 0}}, {"HypermarketPage", {Index = 1}},
  {"HypermarketPage", {Index = 2}}, {"HypermarketPage", {Index = 3}}, {"HypermarketPage", {Index = 4}}, {"HypermarketPage", {Index = 5}},
  {"HypermarketPage", {Index = 6}}, {"HypermarketPage", {Index = 7}}})
list(PageMgr.ShowPopPage, {
  {"NewbiePage"}, {"DailySignPage"}, {"DailyFilexiblePage"}, {"FirstPayPage"}, {"PopPage_Profile"}, {"PopPage_AvatarEdit"}, {"PopPage_Setting"},
  {"PopPage_Instructions"}, {"PopPage_Boost"}, {"PopPage_FreeDiamond"}, {"PopPage_BuyHelmetLevel"}, {"PopPage_ReputationInfo"},
  {"PopPage_LuckyExchange"}, {"PopPage_BuyVip", {Id = 1}}, {"PopPage_ACTInfo", {Mode = GameMode.REALTIME_ACT_BDB}}, {"Team_CreatePage"},
  {"Hypermarket_Plane_BuyPage", {planeId = 203}}, {"Hypermarket_Coat_BuyPage", {coatId = 10501}}})

-- ---------------------------------------------------------------- what the client knows

-- All that this client knows of the player, by the ways there: what the server has told, what he has set on this device, and which red dots
-- that lights.
function known()
  private(ProfileMgr)
  private(FriendSysProfile)
  local marks, people = {}, {}
  for _, of in ipairs({"Single", "Rank", "Group", "Act", "Newbie", "OANewbie", "FriendApply", "TeamGift", "JoinTeamApply", "MainTask", "DailyTask",
                       "Achieve", "GrowUp", "MainHelmet", "HelmetReward", "HelmetTask"}) do
    marks[of] = UIMark.MarkManager["MarkVisible_" .. of]()
  end
  for activity in pairs(TarnGUI.ActivityType) do  -- which also begins the records of a new day
    if type(activity) == "string" then marks[activity] = UIMark.MarkManager.HasRewardToReceive(activity) end
  end
  for _, list in ipairs({"friendList", "blackList", "myApplyList", "othersApplyList"}) do
    for _, player in ipairs(ProfileMgr.FriendSysProfile()[list]) do people[list .. player.id] = player.UserAlias end
  end

  StoredSettings.Save()
  local stored = Json.Parse(Tarn.TextFileHelper.ReadTextFromFile(Folders.Writable .. "/settings.json"))
  stored.Checksum = nil
  return Contents({Account = UserProfile.Inst(), Profiles = ProfileMgr._made, Career = CareerRecordMgr.Inst(), People = people, Marks = marks,
                   Settings = ProfileMgr.LocalSettings(), Choices = ProfileMgr.LocalUserProfile(), Stored = stored})
end
