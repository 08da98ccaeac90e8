#pragma once
#include <string>

/// What the player has of money and goods.
class ResHelper {
 public:
  /// By the name of a cost type, or the id of a good.
  static int GetResAmount(const std::string& resId);
};
