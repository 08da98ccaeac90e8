#pragma once
#include <string>
#include <vector>

#include "config/CostType.h"
#include "config/places/TerrainName.h"
#include "core/content/GameConfig.h"
#include "engine/object/SceneObject.h"

enum class GameMode;
class Camera;

namespace Tarn {

/// Ways between the scenes, and small questions that many parts of the game ask.
class Utils {
 public:
  // ---- scenes
  static void LoadToHangar();
  /// Back to the login, from anywhere.
  static void LoadToLevel1();
  /// The hangar opens anew, so that its pages read their texts anew.
  static void SwitchLanguage();
  static void SwitchAccount(const std::string& newUserId);

  // ---- the game
  /// A random landscape; never the present one, where there is a choice.
  static TerrainName GenerateRandomTerrain(GameMode gameMode);
  /// 0 to 1: how much of all that can be researched for a plane the player has.
  static float CaclTechProgress(int planeId);
  static bool IsCrystal(CostType costType);
  static bool IsCrystal(const std::string& costType);
  /// The player's choice, where he has one; else the one that this build is for.
  static GameFramework::ServerRegion GetSelectRegion();
  static constexpr const char* SelectedRegionKey = "SelectedRegion";
  static bool IsObjInCameraView(const Ref<SceneObject>& tag, const Ref<Camera>& cam);

  // ---- texts
  /// Puts characters in the place of references like "&#20013;", which have five digits.
  static std::string GetAsciiString(std::string asciiCode);
  /// "45 %" is 0.45; 0 for texts without the sign. Hundredths are all that counts.
  static float PercentStrToFloat(const std::string& str);
  static std::string SecondToMinSecFormate(float timer);
  /// Digits and capitals.
  static std::string GetRandomString(int count);

  /// A value of a reply as the type that the player's record keeps. Throws when it is no such number; all else goes by
  /// the rules of the tables: see `ConvertToBaseType`.
  static Value ConvertToType(const Value& obj, const std::type_info& type);
};

}  // namespace Tarn
