#pragma once
#include "engine/tween/Tween.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Slides one line of text up from the lower edge, and away again after a while. Show it as a pop-up first.
class BottomToastPage : public AbstractPage {
 public:
  /// Shows a ready text, in place of one that is still there.
  void DisplayMsg(const std::string& msg);

  Property<std::string> Message, RollHint;
  Property<float> TxtAlpha;
  /// The object that slides.
  Ref<SceneObject> msgTrans;

 private:
  void ClearTween();
  void SlideTo(glm::vec3 position, Action<> next);
  void WaitThenHide();
  void TweenOutThenHide();

  Tween tweener;
};

}  // namespace TarnGUI
