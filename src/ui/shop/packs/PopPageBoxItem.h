#pragma once
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// One thing that a pack of the shop gives.
class PopPageBoxItem : public UIBinding::ItemContext {
 public:
  std::string mId;  // "FJ_3" is plane 3, "TZ_5" coat 5
  int mIndex = 0;
  UIBinding::Property<std::string> ItemIcon, ItemNum, ItemName;
  UIBinding::Property<glm::vec3> ItemScale, ItemRotation;
  /// The row is used.
  UIBinding::Property<bool> IsItemOut;
  UIBinding::Property<bool> IsPlane;

  void OnClick();
  void OnLongPress(const List& param);
};

}  // namespace TarnGUI
