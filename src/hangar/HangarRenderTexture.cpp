#include "hangar/HangarRenderTexture.h"

#include "engine/ui/graphics/RawImage.h"

void HangarRenderTexture::DisableCameraAndRenderTexture() {
  UIRenderTexture::DisableCameraAndRenderTexture();
  if (BKG) BKG->SetEnabled(true);
}
void HangarRenderTexture::EnableCamera() {
  UIRenderTexture::EnableCamera();
  if (BKG) BKG->SetEnabled(false);
}
