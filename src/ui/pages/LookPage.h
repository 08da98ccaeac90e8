#pragma once
#include "engine/input/Gestures.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The base of pages in front of something worth looking at: all controls can be hidden, until the player taps anywhere
/// or presses a key that works on pages.
class LookPage : public AbstractPage {
 public:
  std::vector<Ref<SceneObject>> uiRect;  // the controls to hide

  void OnDismiss() override;
  void EndLook();

 protected:
  /// Hides the controls. For the first `seconds` no tap ends the look, so that the one that has begun it doesn't.
  void BeginLook(float seconds);
  virtual void ActiveUI(bool shown);

 private:
  void WaitForTap();
  void OnTapEvent(TapGesture& tap);

  bool _isLooking = false;
  Ref<SceneObject> _keys;  // a control that only receives keys
};

}  // namespace TarnGUI
