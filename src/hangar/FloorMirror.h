#pragma once
#include "engine/render/Camera.h"

/// Draws what a camera would see in a polished floor at height 0: small, and without the floor itself. Materials with
/// the shader "Polished" show it.
class FloorMirror : public Component {
 public:
  Ref<Camera> Viewer;
  /// The camera that draws the mirrored view. It stands beside this component, disabled.
  Ref<Camera> Mirror;

  void Start() override;
  void OnEnable() override;

 private:
  void Draw();

  Ref<RenderTexture> _half, _quarter;
};
