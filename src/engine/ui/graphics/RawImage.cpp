/*
 * Stretches the chosen part of a texture over the box, or sizes the box to that part.
 */
#include "engine/ui/graphics/RawImage.h"

void RawImage::SetNativeSize() {
  if (Texture.Get()) Box().SetOwnSize(glm::vec2(Texture->Width(), Texture->Height()) * Part->Size());
}

void RawImage::FillMesh(VertexList& mesh) { mesh.AddQuad(Box().Area(), ColorBytes(Color), Part); }
Ref<::Texture> RawImage::MainTexture() { return Texture; }
