#pragma once
#include "config/events/ActivityType.h"
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// A tab on the left side: of an activity, a notice or an event of the first days. It has a line below its name, and
/// may have a badge.
class DailyActiveBtn : public UIBinding::ItemContext {
 public:
  int actId = 0;
  ActivityType actType{};

  UIBinding::Property<bool> BtnActive;
  UIBinding::Property<std::string> NameLabel, TimeLable;
  UIBinding::Property<bool> IconActive;
  UIBinding::Property<std::string> BtnText, BtnOutImage;
  UIBinding::Property<bool> MarkVisible;
  /// Whether the event is over.
  UIBinding::Property<bool> TextColor;
};

}  // namespace TarnGUI
