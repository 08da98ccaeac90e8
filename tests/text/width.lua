-- Names fit the cards that show them, in every language.
wait(OpenContent())
local manager = SceneObject.Create("languages"):Add(LanguageManager)
SceneObject.Create("clock"):Add(TimeManager)  -- cards are named after the present season

local function names()
  local coats, weapons, items, planes = {}, {}, {}, {}
  for kind = 1, 2 do
    for _, coat in ipairs(CfgDataCollection.GetCoatCfgData(true):GetCoatEtcInfoByType(kind)) do
      coats[#coats + 1] = LocalizeUtils.GetCoatName(coat.id)
    end
  end
  local table = CfgDataCollection.GetWeaponAttrCfgData(true)
  for _, kind in ipairs({table.MissileList, table.CannonList, table.MissileGrList, table.DecoyList}) do
    for _, id in ipairs(kind) do weapons[#weapons + 1] = LocalizeUtils.GetWeaponName(id) end
  end
  for id in pairs(CfgDataCollection.GetRepositoryCfgData(true):GetAllRepoCfgRes()) do
    items[#items + 1] = LocalizeUtils.GetRewardName(id)
  end
  for _, plane in ipairs(CfgDataCollection.GetPlaneEtcInfoCfgData(true):GetAllPlaneEtcInfo()) do
    planes[#planes + 1] = LocalizeUtils.GetPlaneName(plane.Id)
  end
  return {CoatCell = coats, WeaponCard = weapons, RepositoryCell = items, HypermarketPlaneItem = planes}
end

local checked = 0
for _, language in ipairs(LanguageManager.SupportedLanguages) do
  manager:SetLanguage(language.Language)
  for card, list in pairs(names()) do
    local name = Instantiate(Loader.UIPrefabLoader(card)):Find("Name")
    local label, room = name:Get(Text), name:Get(Box):Size().x + 16  -- the card's edge is free, too
    for _, text in ipairs(list) do
      checked = checked + 1
      local width = label:PreferredWidth(text) * label.Style.MinSize / label.Style.Size
      assert(width <= room, language.DisplayName .. ": \"" .. text .. "\" is too long for " .. card)
    end
  end
end
assert(checked > 500, checked)
done()
