#pragma once
#include "core/MonoSingleton.h"
#include "engine/ui/controls/PointerEvent.h"
#include "engine/ui/layout/Box.h"

namespace TarnGUI {

/// The side of its control that a bubble stands on. `Auto` is the one towards the middle of the screen.
enum class BubbleDirection { Left = 0, Bottom = 1, Right = 2, Top = 3, Auto = 4 };

/// Opens bubbles: small pages that point to the control that was just tapped. A tap elsewhere closes them, and so do
/// Escape and a list that moves the control away.
class BubbleManager : public MonoSingletonAC<BubbleManager> {
 public:
  /// Another tap on the same control closes the bubble. Its page also gets "centerPos", where its arrow points, and
  /// "direction".
  void Show(const std::string& bubbleName, BubbleDirection direction, const Dictionary& pageParams = {});
  void Hide(const std::string& bubbleName);
  /// For pages that change what the bubble points to.
  static void HideLastBubble();
  /// Closes the bubble if it points to a control on this page, which is closing.
  static void HideWith(const SceneObject& page);

  /// Whether the control lies in a corner of the screen, where no bubble opens. Also turns `Auto` into a side.
  bool IsInScreenCorner(const Ref<Box>& rt, BubbleDirection& direction) const;
  static glm::vec3 CalcWorldPos(const Ref<Box>& rt, BubbleDirection direction);

  /// How far the screen's corners reach in from its edges, in pixels.
  glm::vec2 paddingScreen{0};

  void LateUpdate() override;

 protected:
  void Release() override;

 private:
  Routine Open(std::string bubbleName, BubbleDirection direction, Dictionary pageParams, Ref<Box> rt);
  bool HasControlMoved() const;

  Weak<SceneObject> lastClickGo;
  std::string lastBubbleName;
  bool bubbleShown = false;
  Weak<SceneObject> _control;  // the control that the bubble points to
  glm::vec2 _controlPlace{0};  // where that control was, in pixels
};

}  // namespace TarnGUI

/// Tells whether a press on its control, or on one below that, closes the open bubble. Without this component, it does.
class BubbleFlag : public Component {
 public:
  bool hideOnClickMe = true;
};

/// Keeps the body of a bubble on the screen.
class BubblePositionAdjust : public Component {
 public:
  Ref<Box> BKG;
  bool isVertical = true;
  /// In world units.
  Edges Padding;

  void Awake() override;
  void LateUpdate() override;

 private:
  glm::vec2 _originalPosition{0};
};

/// Shows an object while its control is held down.
class BubbleShowHandle : public Component, public PressHandler {
 public:
  Ref<SceneObject> mBubble;

  void Press(PointerEvent& event) override;
  void Release(PointerEvent& event) override;
  void Awake() override;
  void OnDisable() override;
  /// Called when the control has been held for a second.
  void ShowBubble();
};
