/*
 * Draws the share of a texture that Part selects as one quad over the box.
 */
#include "engine/ui/RawImage.h"

void RawImage::SetNativeSize() {
  if (!Texture.Get()) return;
  for (const int axis : {0, 1}) {
    const int pixels = axis == 0 ? Texture->Width() : Texture->Height();
    // A texture 512 pixels wide with a Part 0.5 wide gives a width of 256 units.
    Box().SetSizeKeepAnchors(axis, static_cast<float>(pixels) * Part->Size()[axis]);
  }
}

void RawImage::FillMesh(VertexList& mesh) { mesh.AddQuad(Box().Area(), ColorBytes(Color), Part); }
Ref<::Texture> RawImage::MainTexture() { return Texture; }
