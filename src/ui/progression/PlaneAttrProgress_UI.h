#pragma once
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

enum class ParameterType;

namespace TarnGUI {

/// One attribute of a plane as a bar with three lengths: as every plane of its kind has it, as the player's has it, and
/// as it can become.
class PlaneAttrProgressContext : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> AttrName, AttrVal;
  UIBinding::Property<float> BasicProgress, OwnedProgress, MaxProgress;
  UIBinding::Property<bool> Exist;
};

/// How good the plane in the hangar is.
class PlaneAttrProgress_UI : public UIMonoContext {
 public:
  UIBinding::Property<std::string> CurrentPlaneName, CurrentPlaneClass;
  UIBinding::Property<float> CurrentPlanePower;
  /// Four that all planes have, and the one in which this plane is special.
  UIBinding::Collection<PlaneAttrProgressContext> Attrs;

  void Refresh(int planeId);
  /// Opens the close-up of the plane.
  void OnTapPlaneInfo();
};

}  // namespace TarnGUI
