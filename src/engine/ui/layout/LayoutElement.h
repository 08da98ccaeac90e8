#pragma once
#include "engine/ui/layout/Box.h"

/// Tells the layout group above what this object measures, in place of what its other components say. -1 is unused.
class LayoutElement : public Component {
 public:
  void Changed();

  Marked<bool, &LayoutElement::Changed> IgnoreLayout{this, false};
  Marked<float, &LayoutElement::Changed> MinWidth{this, -1.0f}, MinHeight{this, -1.0f};
  Marked<float, &LayoutElement::Changed> PreferredWidth{this, -1.0f}, PreferredHeight{this, -1.0f};
  Marked<float, &LayoutElement::Changed> FlexibleWidth{this, -1.0f}, FlexibleHeight{this, -1.0f};

  void OnEnable() override;
  void OnDisable() override;
};
