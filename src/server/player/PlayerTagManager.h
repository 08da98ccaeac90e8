#pragma once
#include <string>

/// Turns player ids into tags that don't look like numbers, and back.
class PlayerTagManager {
 public:
  static std::string Encode(int id, int length = 9);
  /// 0 for what is no tag.
  static int Decode(const std::string& playTag);
};
