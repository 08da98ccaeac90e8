#include "ui/widgets/images/UIRenderTexture.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/RawImage.h"

void UIRenderTexture::Awake() { Camera = Get<::Camera>(); }

void UIRenderTexture::DisableCameraAndRenderTexture() {
  Camera->SetEnabled(false);
  if (!_renderTexture) {
    const auto pixels = [this](int screen) { return static_cast<int>(std::nearbyint(screen * Scale)); };
    _renderTexture = New<RenderTexture>(pixels(Screen::Width()), pixels(Screen::Height()), 16, PixelFormat::RGB565);
  }
  Camera->Target = _renderTexture;
  Camera->Render();
  if (BKG) BKG->Texture = Ref<Texture>(_renderTexture);
}

void UIRenderTexture::EnableCamera() {
  Camera->Target = nullptr;
  Camera->SetEnabled(true);
}
