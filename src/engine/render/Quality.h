#pragma once
#include <string_view>

/// How finely the picture is drawn: seven levels, the plainest first.
class Quality {
 public:
  /// Beyond the last level is the last one.
  static void SetLevel(int index);
  static int Level();
  static std::string_view LevelName();

  /// Samples a pixel along the edges of what renderers show; 0 leaves them hard. Without a graphics card they always
  /// are: smooth ones take three times as long.
  static int Smoothness();
};
