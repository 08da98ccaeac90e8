#include "battle/presentation/environment/GlobalFogControl.h"

#include "battle/presentation/environment/QualityController.h"
#include "engine/render/shading/ShaderValues.h"

void GlobalFogControl::Start() {
  FogEnabled = QualityController::FogEnable();
  UpdateForParam();
}

void GlobalFogControl::UpdateForParam() {
  CreateDynamicTexture();
  FogEnabled ? EnableFog() : DisableFog();
  SetGlobal("_DynamicTexture", dynamicTexture);
  SetGlobal("_FogStart", FogParam.FogStartDistance);
  SetGlobal("_FogEnd", FogParam.FogEndDistance);
  SetGlobal("_SkyboxColor", FogParam.SkyboxColor);
}

/// The lower row has the fog's colours, the upper one how much it hides.
void GlobalFogControl::CreateDynamicTexture() {
  constexpr int kWidth = 256;
  if (!dynamicTexture) dynamicTexture = New<Texture>(kWidth, 2);
  for (int i = 0; i < kWidth; i++) {
    const float part = static_cast<float>(i) / (kWidth - 1);
    dynamicTexture->Pixels[i] = FogParam.FogColor.At(part);
    dynamicTexture->Pixels[kWidth + i] = Color{1, FogParam.MixCure.At(part), FogParam.WaterAlphaCure.At(part), 1};
  }
  dynamicTexture->Changed();
}

void GlobalFogControl::OnDestroy() {
  // The next scene may have set its own.
  if (GlobalValues().Texture("_DynamicTexture") != dynamicTexture) return;
  SetGlobal("_DynamicTexture", nullptr);
  SetGlobal("_FogEnd", 0.f);
}

static void SetFog(bool on) {
  GlobalKeyword("FOG_ON", on);
  GlobalKeyword("FOG_OFF", !on);
}
void GlobalFogControl::EnableFog() { SetFog(true); }
void GlobalFogControl::DisableFog() { SetFog(false); }
