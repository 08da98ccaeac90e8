#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

/// While it lives, nothing is drawn that was there before: other benchmarks keep their worlds.
class Alone {
 public:
  Alone() {
    GlobalKeyword("FOG_ON", false);
    for (const auto& camera : Camera::All()) Hide(camera);
    for (Renderer* renderer : std::vector(Renderer::All())) Hide(renderer);
  }
  ~Alone() {
    GlobalKeyword("FOG_ON", _hadFog);
    for (const auto& hidden : _hidden) {
      if (hidden) hidden->SetEnabled(true);
    }
  }

 private:
  void Hide(const Ref<Component>& shown) {
    shown->SetEnabled(false);
    _hidden.push_back(shown);
  }
  const bool _hadFog = GlobalValues().IsOn("FOG_ON");
  std::vector<Ref<Component>> _hidden;
};
