#include "hangar/FloorMirror.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/ShaderValues.h"

void FloorMirror::LateUpdate() {
  if (!Mirror->Target) {
    Mirror->Target = New<RenderTexture>(256, 96, 16);  // so flat that it blurs more from above to below, as floors do
    SetGlobal("_ReflectionTex", Mirror->Target);
  }
  Mirror->SetView(glm::scale(Viewer->View(), {1, -1, 1}));
  Mirror->SetProjection(Viewer->Projection());
  Mirror->Render();
  Mirror->Target->Blur(2);
}
