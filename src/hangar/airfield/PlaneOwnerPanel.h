#pragma once
#include "core/MonoSingleton.h"
#include "hangar/airfield/AirportPlanesArrangement.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

class Camera;

namespace TarnGUI {

/// Says whose plane it is: the name, and the sign of the team.
class PlaneOwnerItem : public UIMonoContext {
 public:
  UIBinding::Property<std::string> Alias, TeamAvatar;
  Ref<SceneObject> PlaneObj;
  float Width = 0;  // of the name

  bool IsOver(const PlaneOwnerItem& other) const;
};

}  // namespace TarnGUI

/// The labels above the planes of a team. One that would lie over that of a nearer plane is hidden, and all go when the
/// player wants to see the planes alone.
class PlaneOwnerPanel : public MonoSingleton<PlaneOwnerPanel> {
 public:
  static constexpr int LateOrder = 0;  // after the camera

  Ref<Camera> mainCamera;
  glm::vec3 offset{0, 3, 0};  // from the plane

  void AddItem(const Ref<SceneObject>& plane, const PlaneArrangementInfo& info);
  void LateUpdate() override;

 private:
  std::vector<Ref<TarnGUI::PlaneOwnerItem>> items;
};
