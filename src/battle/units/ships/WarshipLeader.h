#pragma once
#include <glm/gtc/quaternion.hpp>
#include <vector>

#include "engine/object/SceneObject.h"

/// Leads warships that cruise together: slowly towards the player's side, and back from the edge of their waters. The
/// leader is gone with the last ship.
class WarshipLeader : public Component {
 public:
  static Ref<WarshipLeader> Create();
  void AddWarship(const Ref<SceneObject>& warshipTrans);

  void Awake() override;
  void Start() override;
  void Update() override;

  /// Called later, by name.
  void UpdateRot();

 private:
  void OnRemoveWarshipFromGroup(const Ref<SceneObject>& warshipTrans);
  /// Only the leader moves.
  void ResetCenter();

  std::vector<Ref<SceneObject>> warshipList;
  glm::quat targetRot{1, 0, 0, 0};
  double rotateFinishTime = 0;
  float curRotateSpeed = 1;
};
