#pragma once
#include "engine/object/SceneObject.h"
#include "engine/type/Value.h"

/// A row as pages have it by the hundred.
class BenchRow : public Component {
 public:
  std::string Title;
  Color Light;
  int Count = 0;
  Ref<SceneObject> Icon;
};
