#pragma once
#include <string>

/// What only phones with Android have; elsewhere it does nothing.
class Android {
 public:
  /// A text that vanishes by itself.
  static void ShowToast(const std::string& text);
};
