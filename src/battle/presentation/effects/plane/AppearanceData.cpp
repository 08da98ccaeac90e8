#include "battle/presentation/effects/plane/AppearanceData.h"

#include "ui/UIDataUtils.h"

AppearanceData::AppearanceData() {
  const auto color = UIDataUtils::ConvertColor;
  EngineColor = {{"Agility", color(38.6f, 85.2f, 131.3f, 90)},
                 {"Defense", color(183.8f, 124, 68.9f, 70)},
                 {"Attack", color(211.9f, 74.6f, 51.4f, 80)},
                 {"Blance", color(195, 108, 193, 80)}};
  const Color grey = color(188, 188, 188, 43), faint = color(188, 188, 188, 37), last = color(188, 188, 188, 41);
  for (const auto& [nature, engine] : EngineColor) {
    EngineAlpha[nature] = {color(0, 0, 0, 40).a, color(0, 0, 0, 140).a};
    ColorAnim[nature] = {color(180, 180, 180, 86), color(188, 188, 188, 115), grey, faint, last};
  }
  ColorAnim["Blance"] = {color(62, 163, 234, 86), color(105, 167, 219, 115), grey, faint, last};

  constexpr float kSmokeColors[][3] = {{140, 188, 102}, {230, 230, 25}, {20, 230, 20},   {95, 159, 159}, {0, 102, 255},
                                       {128, 128, 128}, {15, 15, 15},   {234, 234, 234}, {128, 64, 0},   {240, 23, 23},
                                       {255, 102, 0},   {153, 50, 205}, {215, 112, 112}};
  for (const auto& [r, g, b] : kSmokeColors) {
    ColorSmokeColor.emplace(static_cast<int>(ColorSmokeColor.size()), color(r, g, b, 102));
  }
}
