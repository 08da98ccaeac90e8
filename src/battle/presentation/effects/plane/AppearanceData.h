#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/asset/Asset.h"

using IntColorDictionary = std::map<int, Color>;

/// The colours of planes' effects: a settings object. Those of engines go by the name of the plane's nature.
class AppearanceData : public Asset {
 public:
  AppearanceData();

  std::map<std::string, Color> EngineColor;
  std::map<std::string, std::vector<float>> EngineAlpha;
  std::map<std::string, std::vector<Color>> ColorAnim;
  /// By the id of the smoke's colour.
  IntColorDictionary ColorSmokeColor;
};
