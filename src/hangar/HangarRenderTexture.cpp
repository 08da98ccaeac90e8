#include "hangar/HangarRenderTexture.h"

#include "engine/render/Screen.h"
#include "engine/ui/graphics/RawImage.h"

void HangarRenderTexture::DisableCameraAndRenderTexture() {
  const auto camera = Get<Camera>();
  camera->SetEnabled(false);
  if (!_renderTexture) {
    const auto size = [&](int pixels) { return static_cast<int>(std::lround(static_cast<float>(pixels) * Scale)); };
    _renderTexture = New<RenderTexture>(size(Screen::Width()), size(Screen::Height()), 16, PixelFormat::RGB565);
  }
  camera->Target = _renderTexture;
  camera->Render();
  if (!BKG) return;
  BKG->Texture = _renderTexture;
  BKG->SetEnabled(true);
}

void HangarRenderTexture::EnableCamera() {
  const auto camera = Get<Camera>();
  camera->Target = nullptr;
  camera->SetEnabled(true);
  if (BKG) BKG->SetEnabled(false);
}
