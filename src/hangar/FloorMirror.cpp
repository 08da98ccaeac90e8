#include "hangar/FloorMirror.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/shading/ShaderValues.h"

void FloorMirror::Start() {
  // In such flat pictures the blur is stronger up and down than to the sides, as on floors.
  Mirror->Target = New<RenderTexture>(320, 120, 16);
  _half = New<RenderTexture>(160, 60, 0);
  _quarter = New<RenderTexture>(80, 30, 0);
}

void FloorMirror::OnEnable() { Viewer->BeforeDraw += WhileEnabled(&FloorMirror::Draw); }

void FloorMirror::Draw() {
  Mirror->SetView(glm::scale(Viewer->View(), {1, -1, 1}));
  Mirror->SetProjection(Viewer->Projection());
  Mirror->Render();

  // Made smaller, and larger again step by step, it blurs: each one mixes neighbours. The floor does the last one.
  if (_half->Version != Mirror->Target->Version) {
    _half->Copy(*Mirror->Target);
    _quarter->Copy(*_half);
    _half->Copy(*_quarter);
  }
  SetGlobal("_ReflectionTex", _half);
}
