#pragma once
#include <glm/vec3.hpp>
#include <string>

#include "engine/text/DateTime.h"
#include "engine/type/Value.h"

enum class CostType;
enum class GameMode;
enum class PlaneCategory;
enum class ServerState;

/// What pages show for the game's data: the names of pictures, and how numbers, dates and colours are written. Where
/// there is no picture, its name is empty.
class UIDataUtils {
 public:
  static constexpr const char* BTN_Gray = "H_BTN_Gray";
  static constexpr const char* BTN_Blue = "H_BTN_Blue";
  static constexpr const char* BTN_Organge = "H_BTN_Orange";
  static constexpr const char* BTN_None = "Bottom_Button_List_03";

  // ---- money and things to buy
  /// `resId` is the name of a cost type, like "gold".
  static std::string GetResIcon(const std::string& resId);
  static glm::vec3 GetIconScale(const std::string& costId);
  static std::string GetCostSprite(CostType cType, bool inGame);
  static std::string GetRespositoryResIcon(const std::string& resId);
  static std::string IconId2Name(int iconId);
  static std::string GetDiamondIcon(int id);
  static std::string GetIAPSprite(const std::string& primaryKey);
  static std::string GetOfferIcon(const std::string& tag);
  static std::string GetExpIconName();

  // ---- rewards: "gold", "DD_7" for weapon 7, "FJ_3" for plane 3
  /// Also gives the icon's pose in a large cell (1), a normal one (0) or a small one (-1). `pile` is a heap of money.
  static std::string GetRewardIcon(const std::string& resId, glm::vec3& euler, glm::vec3& scale, int sizeCat,
                                   bool pile);
  static std::string GetRewardIcon(const std::string& rewardId);

  // ---- planes, coats, weapons and equipment
  static std::string GetWeaponSprite(int weaponId);
  static std::string GetPlaneTexture(int coatId);
  /// The plane as the player has painted it. Empty for plane 0.
  static std::string GetPlanePicture(int planeId);
  /// The plane in the coat that it comes with.
  static std::string GetNewPlanePicture(int planeId);
  static std::string GetPlaneSamllSprite(int planeId);
  static std::string GetRewardCoatIcon(int coatId);
  static std::string GetCoatIcon(int coatId);
  static std::string GetPlaneCategoryIcon(PlaneCategory cat, bool bigger);
  static std::string GetEquipmentIcon(int equipId, int star);
  static glm::vec3 GetEquipmentIconEulers(int equipId);
  /// From the sixth star on, stars turn into super stars one by one. Slots begin at 1.
  static std::string GetEquipmentStarIcon(int star, int slot);
  static std::string GetSelectPlaneIndexIcon(int slot);
  static std::string GetWarshipMissionTexture(const std::string& shipCode);

  // ---- players and lists
  static std::string GetAvatarSprite(const std::string& id);
  static std::string GetAvatarBoxIcon(const std::string& id);
  static std::string GetListItemBgIcon(int index, bool isMyself);
  static std::string GetRankIcon(int rank);
  static std::string GetCustomCommandIcon(int commandId);

  // ---- modes, servers and activities
  static std::string GetGameModeIcon(GameMode gameMode);
  static std::string GetMainModeIcon(const std::string& mode);
  static std::string GetGameModeBKG(GameMode mode);
  static std::string GetFluencyIcon(ServerState state);
  static std::string GetFluencyIcon(int fluency);
  static std::string GetScoreBoxIcon(int index);
  static std::string GetScoreBgIcon(int state);
  static std::string GetLuckyRewardPlaneBgIcon(int chestId);
  static std::string GetBoostIcon(int boostId, bool inGame);
  static std::string GetHelmetCoatAdImage(int seasonId);
  static std::string GetHelmetCoatAdIcon(int seasonId);
  static std::string GetGoldenHelmetSeaonOpenBannerBG(int seasonId);

  // ---- numbers and dates
  /// At most one decimal, or two.
  static std::string FormatFloat_D1(float v);
  static std::string FormatFloat_D2(float v);
  /// 0.125 gives "12.5%".
  static std::string Float2Percentage(float v);
  static std::string GetFormatTime(DateTime t);
  /// The first and the last day in the device's time zone. `timestamp` counts from 1970; both are in seconds.
  static std::string MakeDateDisplayRange(double timestamp, double duration);
  static std::string GetWeaponAmmount(int annount);
  /// What equipment adds, with the colour of such bonuses or without.
  static std::string GetEquipmentAttr(int equipId, float addVal, bool colouring);
  static std::string GetShipLevel(const std::string& shipCode);
  static std::string GetFluencyText(ServerState state);
  static std::string GetFluencyText(int fluency);

  // ---- colours
  /// A price that the player can't pay.
  static constexpr Color RED_TXT_COLOR{250 / 255.f, 50 / 255.f, 90 / 255.f, 1};
  static constexpr Color BLUE_TXT_COLOR{81 / 255.f, 162 / 255.f, 247 / 255.f, 1};
  /// Turns a colour's byte (0..255) into a share.
  static constexpr float CX = 0.00392f;
  static Color ConvertColor(float r, float g, float b, float a);
  /// Puts the text between colour tags. The colour is written like "FA325A", or is "tintBlue".
  static void GetColorText(std::string& text, const std::string& color);

  // ---- tables of values
  /// Make a table of keys and values in turn. When the last key has no value, they give none and log an error. `Hash`
  /// makes numbers floats, as animations want them.
  static Value Hash(const List& args);
  static Value HashArgs(const List& args);

  /// Taken off a plane's agility before it is shown.
  static constexpr float AGILITY_DISPLAY_OFFSET = 24;
};
