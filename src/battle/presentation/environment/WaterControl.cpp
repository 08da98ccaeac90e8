#include "battle/presentation/environment/WaterControl.h"

#include "engine/asset/Identifiers.h"
#include "engine/object/Clock.h"

void WaterControl::Validate() {
  if (!Renderer) Renderer = Get<::Renderer>();
}
void WaterControl::Awake() { Init(); }

void WaterControl::Init() {
  if (Renderer) Mat = Renderer->Material;
  if (!Mat) return;
  Mat->Set("_OceanWidth", 1.0f / static_cast<float>(Width));
  Mat->Set("_OceanHeight", 1.0f / static_cast<float>(Height));
  const auto choose = [&](const std::string& keyword, bool on) {
    Mat->Keyword(keyword + "_ON", on);
    Mat->Keyword(keyword + "_OFF", !on);
  };
  choose("SHORELINE", HasShoreLine);
  choose("REFLECTION", HasReflection);
  choose("TEXTUREDEPENDENT", DeviceName != "iPad 3");
}

void WaterControl::Update() {
  if (!Mat) return;
  // Two sets of waves cross each other; these are their ways in shares of the waves' picture, which repeats.
  const auto moved = [](double speed) {
    const double way = Clock::Game() * speed;
    return static_cast<float>(way - std::floor(way));
  };
  Mat->Set("_Waves", Color{moved(0.018), moved(0.026), moved(-0.006), moved(0.004)});
  if (!SpecularLight) return;
  Mat->Set("_WorldLightDir", SpecularLight->Forward());
}
