#pragma once
#include <functional>

#include "engine/ui/controls/PointerEvent.h"

/// Notes what it is told: "button.press".
class Witness : public Component, public PressHandler {
 public:
  std::string Name;
  std::function<void(std::string_view what)> Then;
  bool Holds = false;

  /// Since the last call, of all witnesses.
  static std::string Read();
  void Press(PointerEvent& event) override;
  void Release(PointerEvent& event) override;
  bool TakesHeld(const PointerEvent&) const override;

 protected:
  void Note(const char* what, const PointerEvent& event);
};

class ClickWitness : public Witness, public ClickHandler {
 public:
  void Click(PointerEvent& event) override;
};

/// Answers to drags only.
class DragWitness : public Component, public DragHandler {
 public:
  std::string Name;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
};
