#pragma once
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"

/// Shows the model of the weapon that flies.
class MissileModelManager : public Component {
 public:
  std::vector<Ref<SceneObject>> MissileModels;  // each with the name of its weapon's model

  void SetMissileModel(int weaponId);
  void SetMissileModelVisible(bool visible);

 private:
  std::string _currentMissileName;
};
