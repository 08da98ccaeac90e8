#pragma once
#include "engine/object/SceneObject.h"

/// Wipes all local data at the start, when the last run found it unreadable and left that order; on iPhones only.
class AppDebug : public Component {
 public:
  void Awake() override;
};
