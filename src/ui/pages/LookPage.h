#pragma once
#include "engine/input/Gestures.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The base of pages that stand before something worth a look: all controls may go, until the player taps anywhere or
/// presses a key that answers pages.
class LookPage : public AbstractPage {
 public:
  std::vector<Ref<SceneObject>> uiRect;  // what goes

  void OnDismiss() override;
  void EndLook();

 protected:
  /// For so many seconds no tap ends it: the one that has begun it must not.
  void BeginLook(float seconds);
  virtual void ActiveUI(bool shown);

 private:
  void WaitForTap();
  void OnTapEvent(TapGesture& tap);

  bool _isLooking = false;
  Ref<SceneObject> _keys;  // a control for them alone
};

}  // namespace TarnGUI
