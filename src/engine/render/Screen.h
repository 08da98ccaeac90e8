#pragma once
#include <string>

/// What the player sees: a window, or a picture without one.
class Screen {
 public:
  static void Resize(int width, int height);
  /// Writes the picture of the last frame, as PNG.
  static void Save(const std::string& file);
};
