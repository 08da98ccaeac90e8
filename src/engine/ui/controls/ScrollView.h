#pragma once
#include <array>
#include <optional>

#include "engine/render/Rect.h"
#include "engine/tween/Tween.h"
#include "engine/type/Func.h"
#include "engine/ui/controls/PointerEvent.h"

/// Shows a part of something larger, which fingers and the wheel move. In real time, so that lists also scroll while
/// the game is paused.
class ScrollView : public Component, public DragHandler, public KeyHandler {
 public:
  /// "Viewport" and "Viewport/Content" below the object, unless they are set.
  Ref<SceneObject> Viewport, Content;
  /// Along which axes the player moves it.
  bool Horizontal = false, Vertical = true;
  /// How near to a side the content fades, as long as there is more behind that side. The viewport needs a mask for it.
  float Fade = 0;
  /// What shows the position, if wanted: the children "Horizontal" and "Vertical" with a "Handle" in each, unless they
  /// are set. Hidden while everything is seen.
  Ref<SceneObject> HorizontalBar, VerticalBar;

  /// Raised in every frame in which the content moved, whoever moved it, or another part of it came to be seen.
  Event<glm::vec2> Changed;

  /// 0 is left or bottom, 1 right or top. An axis that hides nothing reads as its start: 0 across, 1 upright.
  glm::vec2 Position() const;
  /// The content stays there, also when a flick moved it. Along an axis that hides nothing it does nothing, and neither
  /// does a value that is no finite number.
  void SetPosition(glm::vec2 position);
  /// The axis is 0 across, 1 upright.
  void SetPosition(int axis, float position);
  /// Ends what a flick, the wheel or `ScrollTo` began.
  void StopMovement();
  /// Scrolls by notches of the wheel, upwards. False when it hides nothing.
  bool ScrollBy(float notches);
  /// Scrolls as far as it takes to show all of an object of the content, and the beginning of the next one.
  void Show(const SceneObject& object);

  void Validate() override;
  void Awake() override;
  void LateUpdate() override;
  void OnDisable() override;
  void OnTouch(PointerEvent& event) override;
  bool CanDrag() const override;
  bool WantsDrag(const PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  bool TakeKey(const KeyStroke& stroke) override;

 private:
  bool Scrolls(int axis) const { return axis == 0 ? Horizontal : Vertical; }
  bool IsComplete() const { return Viewport && Content; }
  /// The viewport and the content, both in the viewport's space.
  Rect View() const;
  Rect Inside() const;
  std::array<Rect, 2> Seen() const { return {View(), Inside()}; }
  glm::vec2 Hidden() const;
  /// How far the content lies beyond its end.
  float Beyond(int axis, const Rect& view, const Rect& content) const;
  void MoveContent(glm::vec2 way);
  void Glide(float seconds);
  void ShowBar(int axis);
  void FadeSides(const Rect& content);

  glm::vec2 _speed{0}, _wheel{0};  // units a second; units that the wheel still has to go
  std::optional<int> _finger;
  glm::vec2 _grip{0};  // the finger's place and the content's, when the drag began
  glm::vec2 _gripped{0};
  std::optional<std::array<Rect, 2>> _seen;  // viewport and content as last told
  glm::vec2 _last{0};                        // the content's place in the last frame
};

/// Scrolls to a `ScrollView::Position`. This ends what moved the view before, and a finger on it ends this.
Tween ScrollTo(const Ref<ScrollView>& view, glm::vec2 position, float seconds);
