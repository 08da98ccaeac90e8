#pragma once
#include <string>
#include <vector>

#include "engine/asset/Bundle.h"
#include "engine/object/SceneObject.h"

/// A scene's file. Each loading of the scene builds its objects anew.
class SceneAsset : public Asset {
 public:
  std::vector<Ref<SceneObject>> Build() const;

  Weak<Bundle> Source;
  std::string Text;
};
