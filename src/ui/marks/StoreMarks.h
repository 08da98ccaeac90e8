#pragma once
#include <string_view>

namespace UIMark {

/// The red dots of the shop's tabs, which are known by the ids of their buttons: "Diamond", "Package".
class StoreMarks {
 public:
  static bool IsNew(std::string_view tab);
  static bool IsAnyNew();
  /// The player looks at the tab.
  static void See(std::string_view tab);
  /// Whether something waits there to be taken. The dot stays then, however often the player looks.
  static bool IsWaiting(std::string_view tab);
};

}  // namespace UIMark
