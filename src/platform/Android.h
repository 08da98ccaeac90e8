#pragma once
#include <string>

#include "engine/type/Func.h"

/// What only phones with Android have; elsewhere it does nothing.
class Android {
 public:
  /// A dialog of the system. The callback gets -1 for the positive button and -2 for the negative one, on another
  /// thread.
  static void ShowDialog(const std::string& title, const std::string& message, const std::string& positive,
                         const std::string& negative, bool cancelable, Action<int> callback);
  /// A text that vanishes by itself.
  static void ShowToast(const std::string& text);
};
