#include "battle/presentation/environment/WaterControl.h"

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
  choose("TEXTUREDEPENDENT", true);
}

void WaterControl::Update() {
  if (!Mat || !SpecularLight) return;
  Mat->Set("_WorldLightDir", SpecularLight->Forward());
}
