/*
 * Turns a number into a jump or a timed movement between two ends. ApplyNewValue puts the value at
 * the start and sets `_running`; FixedUpdate then carries it along the curve until Finish resets
 * `_running` and calls the view model. The derived classes only say how to read and write the
 * value and where its ends are.
 */
#include "ui/binding/IndexCurve.h"

#include "engine/object/Clock.h"

namespace TarnGUI {

void IndexCurve::Bind() {
  IndexActiveBinding::Bind();
  std::string_view name = FinishCallBack;
  if (!name.empty()) _finished = UIBinding::BindingCore::FindCommand(UIBinding::FindContext(Owner(), name), name, 0);
}

void IndexCurve::Unbind() {
  IndexActiveBinding::Unbind();
  _finished = {};
}

void IndexCurve::ApplyNewValue(int number) {
  // Must come before the first Set, or the template's own value would be lost and Normal could not
  // restore it.
  if (!_rest) _rest = Now();
  const auto status = static_cast<CurveStatus>(number);
  switch (status) {
    case CurveStatus::Normal:
      return Set(*_rest);
    case CurveStatus::Active:
    case CurveStatus::Deactive:
      Set(End(status == CurveStatus::Deactive));
      // Asking again for the movement that is running keeps its time; another one starts from
      // zero.
      if (status != _running) _time = 0;
      _running = status;
      return;
    case CurveStatus::Nor_Act:
    case CurveStatus::Nor_Deact:
      return Set(End(status == CurveStatus::Nor_Act));
    case CurveStatus::Nor_Normal:
      return;
  }
}

void IndexCurve::FixedUpdate() {
  if (_running == CurveStatus::Normal) return;
  _time += Clock::FixedStep;
  // With a DurationTime of 0.5 and 0.1 passed, this reads the curve at 0.2. Without a duration it
  // reads the curve's end at once.
  const float way = Curve.At(DurationTime > 0 ? std::min(_time / DurationTime, 1.0f) : 1);
  const bool isActive = _running == CurveStatus::Active;
  Set(glm::mix(End(!isActive), End(isActive), std::clamp(way, 0.0f, 1.0f)));
  // The curve's value decides, not the time, so a curve that reaches 1 halfway ends the movement
  // there.
  if (way >= 1) Finish();
}

void IndexCurve::OnDisable() {
  if (_running == CurveStatus::Normal) return;
  Set(End(_running == CurveStatus::Active));
  Finish();
}

void IndexCurve::Finish() {
  // Reset before the call, since the method may start the next movement, which a later reset would
  // stop.
  _running = CurveStatus::Normal;
  _finished.Call();
}

// ---------------------------------------------------------------- what moves

void UIAlphaCurve::Validate() {
  IndexCurve::Validate();
  if (!Group) Group = Get<CanvasGroup>();
}
void UIAlphaCurve::Awake() {
  if (!Group) Group = Get<CanvasGroup>();
  IndexCurve::Awake();
}
glm::vec3 UIAlphaCurve::Now() const { return glm::vec3(Group ? Group->Alpha : 1); }
void UIAlphaCurve::Set(glm::vec3 value) {
  if (Group) Group->Alpha = value.x;
}
// Invert flips the choice: with it set, the active end is DeactiveAlpha.
glm::vec3 UIAlphaCurve::End(bool isActive) const { return glm::vec3(isActive != Invert ? ActiveAlpha : DeactiveAlpha); }

glm::vec3 UIMoveCurve::Now() const { return Owner().LocalPosition(); }
void UIMoveCurve::Set(glm::vec3 value) { Owner().SetLocalPosition(value); }
glm::vec3 UIMoveCurve::End(bool isActive) const { return isActive != Invert ? ActivePos : DeActivePos; }

glm::vec3 UIScaleCurve::Now() const { return Owner().LocalScale(); }
void UIScaleCurve::Set(glm::vec3 value) { Owner().SetLocalScale(value); }
glm::vec3 UIScaleCurve::End(bool isActive) const { return isActive != Invert ? ActiveScale : DeActiveScale; }

}  // namespace TarnGUI
