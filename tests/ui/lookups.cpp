#include <doctest/doctest.h>

#include "config/CostType.h"
#include "config/modes/GameMode.h"
#include "config/planes/PlaneCategory.h"
#include "ui/UIDataUtils.h"

using U = UIDataUtils;

TEST_CASE("pictures for the game's data") {
  const std::pair<std::string, const char*> names[] = {
      {U::GetResIcon("gold"), "Icon_Gold"},
      {U::GetResIcon("Gold"), ""},
      {U::GetCostSprite(CostType::gold, false), "Icon_BigGold"},
      {U::GetCostSprite(CostType::none, true), "Icon_gold_Ingame"},
      {U::GetPlaneCategoryIcon(PlaneCategory::S, true), "Rarity_Epic"},
      {U::GetPlaneCategoryIcon(PlaneCategory::S, false), "Rarity_Epic_2"},
      {U::GetPlaneCategoryIcon(PlaneCategory::None, false), "Type_Have"},
      {U::GetEquipmentIcon(3, 2), "Icon_armor_2"},
      {U::GetEquipmentStarIcon(0, 1), "Bottom_Equipment_Star"},
      {U::GetEquipmentStarIcon(3, 3), "Equipment_Star"},
      {U::GetEquipmentStarIcon(3, 4), "Bottom_Equipment_Star"},
      {U::GetEquipmentStarIcon(8, 3), "Equipment_Supper_Star"},
      {U::GetEquipmentStarIcon(8, 4), "Equipment_Star"},
      {U::GetListItemBgIcon(-3, false), "Bkg_List_2"},
      {U::GetListItemBgIcon(4, false), "Bkg_List"},
      {U::GetListItemBgIcon(4, true), "Bkg_List_Myself"},
      {U::GetGameModeIcon(GameMode::REALTIME_VER_2V2), "Schema_Icon_5"},
      {U::GetGameModeIcon(GameMode::REALTIME_VER_1V1), ""},
      {U::GetGameModeBKG(GameMode::DUEL), "GameMode_DUEL"},
      {U::GetRankIcon(4), ""},
      {U::GetSelectPlaneIndexIcon(2), "Number_3"},
      {U::GetScoreBgIcon(7), "Bg_AC_Received"},
      {U::GetLuckyRewardPlaneBgIcon(5), "Legend_floor"},
      {U::GetBoostIcon(2, true), "Boost_reward_active1"},
      {U::GetBoostIcon(5, false), ""},
  };
  for (const auto& [name, wanted] : names) CHECK(name == wanted);
}

TEST_CASE("rewards have an icon that lies right in each size of cell") {
  struct Case {
    const char* id;
    int size;
    bool pile;
    const char* icon;
    float angle, scale;
  };
  const Case cases[] = {
      {"gold", -1, false, "Icon_Gold", 0, 0.8f},
      {"gold", -1, true, "Gold_pile", 0, 0.3f},
      {"keyC", 2, true, "Icon_Key", 0, 1},
      {"coinF", 0, true, "Icon_Friendship_small", 0, 0.6f},
      {"coinF_1", 0, false, "", 0, 0.6f},
      {"YG_3", -1, false, "Item_Smoke_3", 45, 0.35f},
      {"XK_1002", 0, false, "Avatar_Box_1002", 0, 0.4f},
      {"S2_5", 1, false, "Item_Score_Card_5", 0, 1.2f},
      {"DB_101", 0, false, "DB_101", 0, 1},
      {"ZZ_1", 0, false, "Mode_labs_unknown", 0, 1},
  };
  for (const Case& c : cases) {
    CAPTURE(c.id);
    glm::vec3 euler, scale;
    CHECK(U::GetRewardIcon(c.id, euler, scale, c.size, c.pile) == c.icon);
    CHECK(euler == glm::vec3(0, 0, c.angle));
    CHECK(scale == glm::vec3(c.scale));
  }
}

TEST_CASE("numbers and coloured texts") {
  CHECK(U::FormatFloat_D1(2.25f) == "2.3");
  CHECK(U::Float2Percentage(0.3333f) == "33.33%");
  CHECK(U::GetWeaponAmmount(999999) == "999,999");
  CHECK(U::GetWeaponAmmount(1000000) == "999,999+");
  CHECK(U::GetWeaponAmmount(2047483647) == "∞");
  CHECK(U::GetEquipmentAttr(2, 15, false) == "+15");
  CHECK(U::GetEquipmentAttr(1, 0.125f, true) == "<color=#EB63FCFF>+12.5%</color>");
  std::string text = "5";
  U::GetColorText(text, "tintBlue");
  CHECK(text == "<color=#35c6e6>5</color>");
}
