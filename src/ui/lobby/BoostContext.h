#pragma once
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// One kind of boost, by its row in the table.
class BoostContext : public UIBinding::ItemContext {
 public:
  int id = 0;
  UIBinding::Property<std::string> Icon;
  /// Whether the boost is running.
  UIBinding::Property<bool> Active;
  // Only used where boosts are sold.
  UIBinding::Property<std::string> Effect, LeftTime;
};

}  // namespace TarnGUI
