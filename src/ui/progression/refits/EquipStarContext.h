#pragma once
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// One star in the row of an equipment.
class EquipStarContext : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> StarIcon;
  UIBinding::Property<glm::vec3> StarIconScale;
  /// A `CurveStatus` each: a new star flies in.
  UIBinding::Property<int> StarScaleCurve, StarAlphaCurve;

  /// Whether they fly in, or are just there.
  void Show(bool animated);
};

/// Shows `count` stars of an equipment that has reached `star`.
void FillStars(UIBinding::Collection<EquipStarContext>& list, int star, int count, float scale);

}  // namespace TarnGUI
