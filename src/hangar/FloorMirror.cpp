#include "hangar/FloorMirror.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/ShaderValues.h"

void FloorMirror::Start() {
  Mirror->Target = New<RenderTexture>(320, 120, 16);  // so flat that it blurs more from above to below, as floors do
}

void FloorMirror::LateUpdate() {
  Mirror->SetView(glm::scale(Viewer->View(), {1, -1, 1}));
  Mirror->SetProjection(Viewer->Projection());
  SetGlobal("_ReflectionTex", Texture::White());  // a mirror does not show itself
  Mirror->Render();
  Mirror->Target->Blur(2);
  SetGlobal("_ReflectionTex", Mirror->Target);
}
