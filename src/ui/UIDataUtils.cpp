/*
 * Turns ids, enum values and amounts into sprite and texture names, angles, scales and short
 * display texts. Fixed choices sit in small tables searched by the two Look helpers, while icons
 * of weapons, coats and repository items are asked of the config collections. A reward id is split
 * at "_": its first part picks a RewardLook, whose function then builds the icon name, often by
 * calling the other getters here. Nothing is cached apart from the constant tables, so language
 * and worn coat are read anew on each call.
 */
#include "ui/UIDataUtils.h"

#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/CostType.h"
#include "config/modes/GameMode.h"
#include "config/planes/PlaneCategory.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/settings/UIMiscCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "profiles/planes/CoatProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/regions/ServerMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"

/// The text that belongs to a key, or `otherwise`.
template <class Key, size_t N>
static std::string Look(const std::pair<Key, const char*> (&table)[N], const auto& key, const char* otherwise = "") {
  // The match is exact and case counts. If a key stood in a table twice, the first entry would
  // win.
  const auto found = std::ranges::find_if(table, [&](const auto& entry) { return entry.first == key; });
  return found == std::end(table) ? otherwise : found->second;
}
/// The same for numbers that begin at `first`.
template <size_t N>
static std::string Look(const char* const (&table)[N], int number, int first = 0, const char* otherwise = "") {
  // The range is checked before the index is formed, so ids from servers or configs can be passed
  // as they are. With four entries and `first` 1, number 1 reads entry 0, 4 reads entry 3, and 0
  // or 5 give `otherwise`.
  return number < first || number >= first + static_cast<int>(N) ? otherwise : table[number - first];
}

// Anything but simplified Chinese gets the second name.
static const char* ByLanguage(const char* chinese, const char* other) {
  return LanguageManager::IsChineseSimplified() ? chinese : other;
}

// ---------------------------------------------------------------- money and things to buy

std::string UIDataUtils::GetResIcon(const std::string& resId) {
  static constexpr std::pair<std::string_view, const char*> icons[] = {
      {"gold", "Icon_Gold"},
      {"diamond", "Icon_Diamond"},
      {"powerCrystal", "Energy_crystal"},
      {"powerFragment", "Energy_fragment"},
      {"powerShard", "Energy_shard"},
      {"darkCrystal", "Dark_energy_crystal"},
      {"coinF", "Icon_Friendship_small"},
      {"keyC", "Icon_key"},
      {"coinL", "Icon_Lucky_Coin"},
  };
  return Look(icons, resId);
}

// The three ids named here keep full size; every other cost, unknown ones included, is drawn at
// 0.4.
glm::vec3 UIDataUtils::GetIconScale(const std::string& costId) {
  return glm::vec3(costId == "gold" || costId == "diamond" || costId == "coinF" ? 1 : 0.4f);
}

std::string UIDataUtils::GetCostSprite(CostType cType, bool inGame) {
  static constexpr std::pair<CostType, const char*> icons[] = {
      {CostType::gold, "Icon_BigGold"},
      {CostType::diamond, "Icon_Diamond"},
      {CostType::powerFragment, "Energy_fragment"},
      {CostType::powerShard, "Energy_shard"},
      {CostType::powerCrystal, "Energy_crystal"},
      {CostType::darkCrystal, "Dark_energy_crystal"},
  };
  // A cost type without an entry falls back to the gold icon. The suffix is added after the
  // lookup, so the fallback gets it too, and each icon that is used in game needs a twin whose
  // name ends in "_Ingame".
  return Look(icons, cType, "Icon_gold") + (inGame ? "_Ingame" : "");
}

std::string UIDataUtils::GetRespositoryResIcon(const std::string& resId) {
  return CfgDataCollection::Get<UIMiscCfgData>()->GetIconNameWithResId(resId);
}
std::string UIDataUtils::IconId2Name(int iconId) {
  return CfgDataCollection::Get<UIMiscCfgData>()->GetIconNameWithIconId(iconId);
}
// Id 1 has an image of its own; any other id shares the shop's naming, so 3 gives "IAP_3".
std::string UIDataUtils::GetDiamondIcon(int id) { return id == 1 ? "Free_diamond" : GetIAPSprite(std::to_string(id)); }
std::string UIDataUtils::GetIAPSprite(const std::string& primaryKey) { return "IAP_" + primaryKey; }
std::string UIDataUtils::GetOfferIcon(const std::string& tag) { return tag + "Offer"; }
std::string UIDataUtils::GetExpIconName() { return ByLanguage("Icon_XP_CN_Ingame", "Icon_XP_Ingame"); }

// ---------------------------------------------------------------- rewards

namespace {
/// How the rewards of one kind are shown.
struct RewardLook {
  // Compared as a whole with the part before "_", so "DD" matches "DD_12" but not "DDX_12".
  std::vector<std::string_view> Prefixes;  // what the id begins with, up to "_"
  // Gets the full reward id and the part behind "_", which is empty if there is none. It is a
  // plain function pointer, so the lambdas in the tables can't capture anything. As it runs on
  // each request, a name that depends on the language stays right although the tables are built
  // once.
  std::string (*Icon)(const std::string& resId, const std::string& item);
  // Scales for a size category above zero, of zero and below zero.
  float Large, Normal, Small;
  // Rotation about z; looks that leave it out stay upright.
  float Angle = 0;
};
}  // namespace

// Text that is no number, or is empty, becomes 0 instead of an error, and the icon getters are
// then asked for id 0.
static int ToNumber(const std::string& item) { return Value(item).To<int>().value_or(0); }

// Finds how a reward is shown. The tables are static, so the returned reference stays valid after
// the call.
static const RewardLook& FindLook(const std::string& prefix, bool pile) {
  using U = UIDataUtils;
  using Text = const std::string&;
  static const RewardLook piles[] = {
      {{"gold"}, [](Text, Text) -> std::string { return "Gold_pile"; }, 0.6f, 0.4f, 0.3f},
      {{"diamond"}, [](Text, Text) -> std::string { return "IAP_100"; }, 1, 0.7f, 0.7f},
  };
  static const RewardLook looks[] = {
      {{"gold", "diamond"}, [](Text id, Text) { return U::GetResIcon(id); }, 1, 1, 0.8f},
      {{"keyC"}, [](Text, Text) -> std::string { return "Icon_Key"; }, 1, 0.7f, 0.7f},
      {{"powerFragment", "powerShard", "powerCrystal", "darkCrystal", "coinF", "coinL"},
       [](Text id, Text) { return U::GetResIcon(id); },
       0.7f,
       0.6f,
       0.3f},
      {{"DD"}, [](Text, Text item) { return U::GetWeaponSprite(ToNumber(item)); }, 0.5f, 0.35f, 0.2f, 45},
      {{"VIP", "DJ", "GMK"}, [](Text id, Text) { return U::GetRespositoryResIcon(id); }, 1, 0.8f, 0.35f},
      {{"YG"}, [](Text, Text item) { return "Item_Smoke_" + item; }, 1, 0.8f, 0.35f, 45},
      {{"FJ"}, [](Text, Text item) { return U::GetPlaneSamllSprite(ToNumber(item)); }, 1.2f, 1, 1},
      {{"XK"}, [](Text, Text item) { return U::GetAvatarBoxIcon(item); }, 0.5f, 0.4f, 0.4f},
      {{"TZ"}, [](Text, Text item) { return U::GetRewardCoatIcon(ToNumber(item)); }, 1.2f, 1, 1},
      {{"helmetScore"}, [](Text, Text) -> std::string { return "Icon_Gold_Helmet_LV"; }, 1.2f, 1, 1},
      {{"liveness"}, [](Text, Text) -> std::string { return "Icon_Activity-1"; }, 1, 1, 1},
      {{"EXP"}, [](Text, Text) -> std::string { return ByLanguage("Icon_XP_CN", "Icon_XP"); }, 0.7f, 0.7f, 0.7f, 30},
      {{"DB"}, [](Text id, Text) { return id; }, 1, 1, 1},
  };
  // Has no prefixes, because season cards are recognised by CfgDataUtils and not by a fixed list
  // here.
  static const RewardLook scoreCard = {{}, [](Text, Text item) { return "Item_Score_Card_" + item; }, 1.2f, 1, 1};
  static const RewardLook unknown = {{}, [](Text, Text) -> std::string { return "Mode_labs_unknown"; }, 1, 1, 1};

  const auto has = [&](const RewardLook& look) { return std::ranges::count(look.Prefixes, prefix) > 0; };
  // Piles are tried first and exist just for gold and diamonds. Any other reward falls through to
  // the common table, so callers may ask for a pile without knowing the kind.
  if (pile) {
    if (const auto found = std::ranges::find_if(piles, has); found != std::end(piles)) return *found;
  }
  if (const auto found = std::ranges::find_if(looks, has); found != std::end(looks)) return *found;
  // Reached when no table knows the prefix. An unknown reward still gets a picture, so new kinds
  // don't leave an empty place.
  return CfgDataUtils::IsSeasonCardPrefix(prefix) ? scoreCard : unknown;
}

// Returns the icon name and overwrites both `euler` and `scale`, which the caller must apply
// together with it. "DD_12" with category 0 gives the sprite of weapon 12, turned by 45 and scaled
// to 0.35.
std::string UIDataUtils::GetRewardIcon(const std::string& resId, glm::vec3& euler, glm::vec3& scale, int sizeCat,
                                       bool pile) {
  const auto parts = Split(resId, '_');
  const RewardLook& look = FindLook(std::string(parts.at(0)), pile);
  euler = {0, 0, look.Angle};
  scale = glm::vec3(sizeCat > 0 ? look.Large : sizeCat == 0 ? look.Normal : look.Small);
  // Only the second part is handed on as the item; a third one would be ignored. The full id goes
  // along for looks that search by it.
  return look.Icon(resId, parts.size() > 1 ? std::string(parts[1]) : "");
}
// For callers that need just the name: angle and scale are thrown away, and gold and diamonds come
// as piles.
std::string UIDataUtils::GetRewardIcon(const std::string& rewardId) {
  glm::vec3 euler, scale;
  return GetRewardIcon(rewardId, euler, scale, 0, true);
}

// ---------------------------------------------------------------- planes, coats, weapons and equipment

std::string UIDataUtils::GetWeaponSprite(int weaponId) {
  return CfgDataCollection::Get<UIMiscCfgData>()->GetIconNameWithWeaponId(weaponId);
}
std::string UIDataUtils::GetPlaneTexture(int coatId) {
  // Coat 0 stands for no coat and gives an empty name without asking the config.
  return coatId == 0 ? "" : CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlaneTextureName(coatId);
}
std::string UIDataUtils::GetPlanePicture(int planeId) {
  if (planeId == 0) return "";
  const int coat = ProfileMgr::Get<CoatProfile>()->GetActiveCoat(planeId);
  // An active coat of 0 means that the player has chosen none, so the plane's default coat is
  // shown.
  const int worn = coat ? coat : CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(planeId);
  return "plane/display/texture:" + GetPlaneTexture(worn);
}
// Uses the default coat whatever the player has put on, unlike GetPlanePicture.
std::string UIDataUtils::GetNewPlanePicture(int planeId) {
  return "plane/display/texture:" + GetPlaneTexture(CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(planeId));
}
std::string UIDataUtils::GetPlaneSamllSprite(int planeId) {
  return "Icon_" + GetPlaneTexture(CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(planeId));
}
std::string UIDataUtils::GetRewardCoatIcon(int coatId) {
  return "Icon_" + CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlaneTextureName(coatId);
}
std::string UIDataUtils::GetCoatIcon(int coatId) { return "Coat_" + std::to_string(coatId); }

std::string UIDataUtils::GetPlaneCategoryIcon(PlaneCategory cat, bool bigger) {
  static constexpr const char* icons[] = {"Rarity_Common", "Rarity_Rare", "Rarity_Epic", "Rarity_Legendary"};
  // The categories are counted from B, so the table must keep the order of the enum's four values
  // that start there.
  const std::string icon = Look(icons, static_cast<int>(cat), static_cast<int>(PlaneCategory::B));
  // The smaller picture is the one with the suffix "_2". A category outside the table gives
  // "Type_Have" in both sizes.
  return icon.empty() ? "Type_Have" : icon + (bigger ? "" : "_2");
}

std::string UIDataUtils::GetEquipmentIcon(int equipId, int star) {
  static constexpr const char* words[] = {"engine", "wing", "armor", "radar"};
  // Ids count from 1: equipment 2 with star 3 gives "Icon_wing_3".
  return "Icon_" + Look(words, equipId, 1) + "_" + std::to_string(star);
}
glm::vec3 UIDataUtils::GetEquipmentIconEulers(int equipId) {
  return {0, 0, equipId == 1 ? 30 : equipId == 2 ? -60 : equipId == 4 ? 120 : 0};
}
std::string UIDataUtils::GetEquipmentStarIcon(int star, int slot) {
  // Up to star 5, slots up to the star are filled and the rest show the empty bottom image.
  if (star <= 5) return slot <= star ? "Equipment_Star" : "Bottom_Equipment_Star";
  // From star 6 on no slot is empty: super stars replace plain ones from the left. Star 6 gives 6
  // % 6 + 1 = 1 super star, star 8 gives 3, and star 11 gives 6.
  return slot <= star % 6 + 1 ? "Equipment_Supper_Star" : "Equipment_Star";
}

std::string UIDataUtils::GetSelectPlaneIndexIcon(int slot) {
  // Slots count from 0 but the pictures from 1, so slot 2 shows "Number_3".
  return slot < 0 || slot > 2 ? "" : "Number_" + std::to_string(slot + 1);
}
std::string UIDataUtils::GetWarshipMissionTexture(const std::string& shipCode) { return "warship_" + shipCode; }

// ---------------------------------------------------------------- players and lists

std::string UIDataUtils::GetAvatarSprite(const std::string& id) { return "Avatar_" + id; }
std::string UIDataUtils::GetAvatarBoxIcon(const std::string& id) { return "Avatar_Box_" + id; }
std::string UIDataUtils::GetListItemBgIcon(int index, bool isMyself) {
  // The player's own row wins over the striping of odd and even rows.
  return isMyself ? "Bkg_List_Myself" : index & 1 ? "Bkg_List_2" : "Bkg_List";
}
// Only the first three ranks have a picture; the rest get an empty name.
std::string UIDataUtils::GetRankIcon(int rank) { return rank < 1 || rank > 3 ? "" : "Ranking" + std::to_string(rank); }
std::string UIDataUtils::GetCustomCommandIcon(int commandId) { return "Message_M" + std::to_string(commandId + 1); }

// ---------------------------------------------------------------- modes, servers and activities

std::string UIDataUtils::GetGameModeIcon(GameMode gameMode) {
  static constexpr std::pair<GameMode, const char*> icons[] = {
      {GameMode::REALTIME_ACT_TSC, "Schema_Icon_1"},      {GameMode::REALTIME_ACT_CFB, "Schema_Icon_2"},
      {GameMode::REALTIME_ACT_BDB, "Schema_Icon_3"},      {GameMode::REALTIME_VER_4V4, "Schema_Icon_4"},
      {GameMode::REALTIME_VER_2V2, "Schema_Icon_5"},      {GameMode::REALTIME_FREE_FLIGHT, "Schema_Icon_6"},
      {GameMode::REALTIME_PRACTICE_2V2, "Schema_Icon_7"}, {GameMode::REALTIME_PRACTICE_1V1, "Schema_Icon_8"},
  };
  // Modes that are not in the table give an empty name.
  return Look(icons, gameMode);
}
std::string UIDataUtils::GetMainModeIcon(const std::string& mode) {
  static constexpr std::pair<std::string_view, const char*> icons[] = {
      {"FREE", "Schema_Icon_11"}, {"VS", "Schema_Icon_12"}, {"ACT", "Schema_Icon_13"}};
  return Look(icons, mode);
}
std::string UIDataUtils::GetGameModeBKG(GameMode mode) { return "GameMode_" + EnumName(mode); }

std::string UIDataUtils::GetFluencyIcon(ServerState state) { return GetFluencyIcon(static_cast<int>(state)); }
std::string UIDataUtils::GetFluencyIcon(int fluency) {
  static constexpr const char* icons[] = {"Signin_icon_Fluent", "Signin_icon_Maintain"};
  return Look(icons, fluency);
}

std::string UIDataUtils::GetScoreBoxIcon(int index) { return "Activity_Chest_" + std::to_string(index + 1); }
std::string UIDataUtils::GetScoreBgIcon(int state) {
  static constexpr const char* icons[] = {"Bg_AC_Locking", "Bg_AC_Available"};
  // 0 is locked and 1 available; any other state counts as received.
  return Look(icons, state, 0, "Bg_AC_Received");
}
std::string UIDataUtils::GetLuckyRewardPlaneBgIcon(int chestId) {
  // Chests go in pairs: 1 and 2, 3 and 4, 5 and 6. Anything above 6 has no floor.
  return chestId <= 2 ? "rare_floor" : chestId <= 4 ? "epic_floor" : chestId <= 6 ? "Legend_floor" : "";
}
std::string UIDataUtils::GetBoostIcon(int boostId, bool inGame) {
  static constexpr const char* icons[] = {"Boost_XP", "Boost_reward", "Boost_attack", "Boost_armor"};
  static constexpr const char* running[] = {"Boost_XP_active", "Boost_reward_active1", "Boost_attack_active1",
                                            "Boost_armor_active1"};
  // Both tables must keep the same order, since boost ids 1 to 4 index either of them.
  return Look(inGame ? running : icons, boostId, 1);
}
std::string UIDataUtils::GetHelmetCoatAdImage(int seasonId) { return "Cover_S" + std::to_string(seasonId); }
std::string UIDataUtils::GetHelmetCoatAdIcon(int) { return ByLanguage("Cover_Limited_CN", "Cover_Limited_EN"); }
std::string UIDataUtils::GetGoldenHelmetSeaonOpenBannerBG(int seasonId) {
  return "GH_Bg_S" + std::to_string(seasonId) + ByLanguage("_CN", "_EN");
}

// ---------------------------------------------------------------- numbers and dates

std::string UIDataUtils::FormatFloat_D1(float v) { return LocalNumbers::Format("{0:0.#}", v); }
std::string UIDataUtils::FormatFloat_D2(float v) { return LocalNumbers::Format("{0:0.##}", v); }
// The percent sign in the format multiplies by 100, so `v` is a fraction: 0.5 is written as 50
// percent.
std::string UIDataUtils::Float2Percentage(float v) { return LocalNumbers::Format("{0:0.##%}", v); }

std::string UIDataUtils::GetFormatTime(DateTime t) { return LocalNumbers::Date(t); }
std::string UIDataUtils::MakeDateDisplayRange(double timestamp, double duration) {
  // The start is turned into local time first and the duration is added in seconds, so 86400 ends
  // the range one day later.
  const DateTime start = Tarn::TimeManager::TimestampToLocalTime(timestamp);
  return LocalNumbers::Dates(start, start.AddSeconds(duration));
}

std::string UIDataUtils::GetWeaponAmmount(int annount) {
  // Must come before the cap below, or unlimited ammunition would be shown as 999999 with a plus.
  if (annount > 2047483646) return LocalizeUtils::GetUnlimitedText();
  constexpr int kMost = 999999;
  // The plus tells that the number was cut: 999999 is written without it, 1000000 with it.
  return LocalNumbers::Format(annount > kMost ? "{0}+" : "{0}", std::min(annount, kMost));
}

std::string UIDataUtils::GetEquipmentAttr(int equipId, float addVal, bool colouring) {
  const bool isNumber = equipId == 2;  // a wing adds a number, all else a share
  const std::string text = LocalNumbers::Format(isNumber ? "+{0:0.#}" : "+{0:0.#%}", addVal);
  return colouring ? "<color=#EB63FCFF>" + text + "</color>" : text;
}

std::string UIDataUtils::GetShipLevel(const std::string& shipCode) {
  return LanguageManager::GetValue(shipCode + "_ShipLevel");
}
std::string UIDataUtils::GetFluencyText(ServerState state) { return GetFluencyText(static_cast<int>(state)); }
std::string UIDataUtils::GetFluencyText(int fluency) {
  static constexpr const char* keys[] = {"Status_Fluid", "Status_Maintenance"};
  return LanguageManager::GetValue(Look(keys, fluency));
}

// ---------------------------------------------------------------- colours

Color UIDataUtils::ConvertColor(float r, float g, float b, float a) { return {r * CX, g * CX, b * CX, a * CX}; }
// Wraps the text in place. `color` is either the name "tintBlue" or hex digits without "#", which
// is added here; other colour names are not translated.
void UIDataUtils::GetColorText(std::string& text, const std::string& color) {
  text = "<color=#" + (color == "tintBlue" ? "35c6e6" : color) + ">" + text + "</color>";
}

// ---------------------------------------------------------------- tables of values

Value UIDataUtils::HashArgs(const List& args) {
  if (args.size() % 2 != 0) {
    Log::Error("Tween Error: Hash requires an even number of arguments!");
    return {};
  }
  Dictionary table;
  for (size_t i = 0; i < args.size(); i += 2) table.Add(args[i].Text(), args[i + 1]);
  return table;
}
Value UIDataUtils::Hash(const List& args) {
  List floats = args;
  // Values sit at the odd places, so the keys between them are left untouched.
  for (size_t i = 1; i < floats.size(); i += 2) {
    const ValueKind kind = floats[i].Kind();
    // Whole numbers and doubles become floats, so that readers of the table find one kind of
    // number. Other kinds, such as texts, pass unchanged.
    if (kind == ValueKind::Int32 || kind == ValueKind::Double) floats[i] = floats[i].To(0.0f);
  }
  return HashArgs(floats);
}
