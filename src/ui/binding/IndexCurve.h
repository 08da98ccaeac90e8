#pragma once
#include "engine/object/KeyCurve.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "ui/binding/ValueBindings.h"

namespace TarnGUI {

/// What a view model asks of a curve, as a number.
enum class CurveStatus {
  Normal = 0,  // as the template has it
  Active = 1,  // moves from the other end to the active one
  Deactive = 2,
  Nor_Act = 3,  // jumps to the active end
  Nor_Deact = 4,
  Nor_Normal = 5  // stays where it is
};

/// Moves something between two ends when a number of the view model says so.
class IndexCurve : public UIBinding::IndexActiveBinding {
 public:
  KeyCurve Curve{{{0, 0, 0, 0}, {1, 1, 0, 0}}};
  float DurationTime = 0;
  /// Swaps the two ends.
  bool Invert = false;
  /// A method of the view model, called at the end of each movement.
  std::string FinishCallBack;

  void FixedUpdate() override;
  /// Finishes a movement at once.
  void OnDisable() override;

 protected:
  void Bind() override;
  void Unbind() override;
  void ApplyNewValue(int status) override;

  virtual glm::vec3 Now() const = 0;
  virtual void Set(glm::vec3 value) = 0;
  virtual glm::vec3 End(bool isActive) const = 0;

 private:
  void Finish();

  UIBinding::BoundCommand _finished;
  std::optional<glm::vec3> _rest;              // what the template has
  CurveStatus _running = CurveStatus::Normal;  // `Normal` while nothing moves
  float _time = 0;
};

class UIAlphaCurve : public IndexCurve {
 public:
  /// Defaults to the canvas group on the same object.
  Ref<CanvasGroup> Group;
  float ActiveAlpha = 1, DeactiveAlpha = 1;

  void Validate() override;
  void Awake() override;

 protected:
  glm::vec3 Now() const override;
  void Set(glm::vec3 value) override;
  glm::vec3 End(bool isActive) const override;
};

class UIMoveCurve : public IndexCurve {
 public:
  glm::vec3 ActivePos{0}, DeActivePos{0};

 protected:
  glm::vec3 Now() const override;
  void Set(glm::vec3 value) override;
  glm::vec3 End(bool isActive) const override;
};

class UIScaleCurve : public IndexCurve {
 public:
  glm::vec3 ActiveScale{1}, DeActiveScale{1};

 protected:
  glm::vec3 Now() const override;
  void Set(glm::vec3 value) override;
  glm::vec3 End(bool isActive) const override;
};

}  // namespace TarnGUI
