-- Two players run a team together, until one throws the other out. Their pages follow what the other does.
local shared = [[
  local function team() return ProfileMgr.TeamProfile() end
  local function title(player) return team():GetTeamTitle(player) end
  -- The other one; all others are played by the services.
  local function human(players)
    for id, player in pairs(players) do
      if id > 1000 and id ~= UserProfile.Inst().id then return player end
    end
  end
  local function confirm()
    open("ConfirmPage")
    tap("ConfirmPage/Panel/Body/Two/Btn_Right")
    closed("ConfirmPage")
  end
  login()
  tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Team")
  open("Team_SearchPage")
]]

local ann = partner("Ann", shared .. [[
  tap("Team_SearchPage/Body/Btn_Create")
  local create = open("Team_CreatePage")
  local form = "Team_CreatePage/Panel/Body/"
  tap(form .. "Name")
  enter("Night Owls")
  tap(form .. "Settings/Emblem")
  open("Team_AvatarPage")
  tap("Team_AvatarPage/Panel/Body/Ground/Btn_Next")
  tap("Team_AvatarPage/Panel/Body/Sign/Btn_Last")
  tap("Team_AvatarPage/Panel/Body/Btn_Ok")
  closed("Team_AvatarPage")
  assert(create.TeamName == "Night Owls" and create.TeamAvatar == "0218")
  tap(form .. "Settings/Type/Btn_More")
  local diamonds = UserProfile.Inst():Diamond()
  tap(form .. "Btn_Create")
  open("Team_MyPage")
  assert(UserProfile.Inst():Diamond() == diamonds - 100)

  local bob = await("Bob's request", function() return human(team().PendingList) end)
  -- Two of the others ask as well. Before that, another row may come under the finger.
  await("all requests", function()
    local count = 0
    for _ in pairs(team().PendingList) do count = count + 1 end
    return count == 3
  end)
  tap("Team_MyPage/Body/Actions/Btn_Request")
  open("Team_JoinRequestPage")
  local rows = FindObject("Canvas/UIParent/Team_JoinRequestPage/Panel/Body/Scroll View/Viewport/Content")
  local last, button = 0
  for _, row in ipairs(rows:Children()) do
    for _, request in pairs(team().PendingList) do
      if request.name == row:Find("Name"):Get(Text).Content then
        assert(request.time >= last)
        last = request.time
        if request.id == bob.id then button = row:Find("Btn_Accept") end
      end
    end
  end
  tap(button)
  await("a new member", function() return team():InTeam(bob.id) end)
  tap("Team_JoinRequestPage/Panel/Btn_Close")
  closed("Team_JoinRequestPage")

  tap(bob.name)
  hold(Key.Back)  -- closes his bubble alone
  for rank = 2, 4 do
    tap(bob.name)
    tap("Promote")
    confirm()
    await("his new title", function() return title(bob.id) == rank end)
  end

  tap("Team_MyPage/Top/Btn_Return")
  open("MainPage")
  tap("MainPage/Canvas1/Top/Economy/Store")
  open("HypermarketPage")
  tap("HypermarketPage/Bg/LeftBtns/Scroll View/Viewport/Content/HypermarketBtn_1")
  tap(LocalizeUtils.GetIAPName("600"))
  open("PopPage_GiftRwdPage")
  tap("PopPage_GiftRwdPage/Panel/Body/Btn_Buy")
  closed("PopPage_GiftRwdPage")
  await("her gift", function() return team().TeamGifts[1] end)
  tap("HypermarketPage/Top/Btn_Return")
  open("MainPage")
  tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Team")

  await("the new name", function() return find("Night Bats") end)
  tap("Team_MyPage/Body/Actions/Btn_Gift")
  open("Team_GiftPage")
  open("Team_SearchPage")  -- he has thrown her out
  closed("Team_GiftPage")
  assert(not PageMgr.GetPage("Team_SearchPage").CanCreateTeam)
  assert(team().TeamMembers[bob.id] == nil)
  done()
]])

local bob = partner("Bob", shared .. [[
  tap("Team_SearchPage/Body/Search")
  enter("owl")
  await("the team", function()
    tap("Search")
    wait(Seconds(2))
    return find("Night Owls")
  end)
  tap("Night Owls")
  open("Team_TeamPage")
  tap("Team_TeamPage/Body/Actions/Btn_Join")
  open("Team_MyPage")  -- by itself, once Ann has let him in
  local ann = human(team().TeamMembers)
  await("the command", function() return title(UserProfile.Inst().id) == 4 end)
  assert(title(ann.id) == 3)

  local gift = await("a gift", function() return team().TeamGifts[1] end)
  tap("Team_MyPage/Body/Actions/Btn_Gift")
  open("Team_GiftPage")
  local diamonds = UserProfile.Inst():Diamond()
  tap("Take one")
  await("the share", function() return UserProfile.Inst():Diamond() == diamonds + gift.Quantity end)
  tap("Team_GiftPage/Panel/Btn_Close")
  closed("Team_GiftPage")

  tap("Team_MyPage/Body/Actions/Btn_Upgrade")
  open("Team_UpgradePage")
  tap("Team_UpgradePage/Panel/Body/Btn_Right")
  await("more places", function() return team().TeamCount == 20 end)
  closed("Team_UpgradePage")

  tap("Team_MyPage/Body/Actions/Btn_Edit")
  open("Team_EditPage")
  tap("Team_EditPage/Panel/Body/Btn_Rename")
  open("Team_RenamePage").TeamName = "Night Bats"
  tap("Team_RenamePage/Panel/Body/Btn_Ok")
  confirm()
  await("the new name", function() return team().TeamName == "Night Bats" end)
  open("Team_EditPage")
  tap("Team_EditPage/Panel/Btn_Close")
  closed("Team_EditPage")

  wait(Seconds(5))
  tap(ann.UserAlias)
  tap("Remove")
  confirm()
  await("her end", function() return not team():InTeam(ann.id) end)

  -- All of it lasts.
  login()
  tap("MainPage/Canvas2/BottomAnchor/Bottom/Up/Menus/Team")
  open("Team_MyPage")
  assert(team().TeamName == "Night Bats" and team().TeamCount == 20 and title(UserProfile.Inst().id) == 4)

  -- An answer that finds him in a battle leads to no page of the hangar.
  tap("Team_MyPage/Body/Actions/Btn_Edit")
  local page = open("Team_EditPage")
  page.TeamDesc = "We fly at night"
  page:OnTapConfirm()
  Scenes.Load("Level4")
  await("the answer", function() return team().TeamDesc == page.TeamDesc end)
  wait(Seconds(1))
  assert(not PageMgr.IsPageActice("Team_MyPage"))
  done()
]])
ann()
bob()
done()
