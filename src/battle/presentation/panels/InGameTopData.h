#pragma once
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

enum class GameMode;

namespace TarnGUI {

/// The base of the panels at the top of the battle's page: each mode has its own, with the numbers that count there.
class InGameTopData : public UIMonoContext {
 public:
  ::GameMode GameMode{};
  int PlayerCount = 0;

  virtual void Init(::GameMode gameMode);
};

/// Shows how much time the battle has left.
class TimeInGameTopData : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelMiddle;
  UIBinding::Property<Color> LabelMiddleColor{Color{1, 1, 1, 1}};

  void Init(::GameMode gameMode) override;
  /// In seconds; nothing for a battle without an end, which is below 0.
  void UpdateTime(float time);
};

}  // namespace TarnGUI
