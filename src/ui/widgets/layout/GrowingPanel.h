#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Box.h"

namespace TarnGUI {

/// Makes a panel as high as what scrolls in it, as far as the screen allows. It never gets lower than its template.
class GrowingPanel : public Component {
 public:
  Ref<ScrollView> List;

  void Awake() override;
  void LateUpdate() override;

 private:
  float _least = 0;
};

}  // namespace TarnGUI
