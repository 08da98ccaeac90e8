#pragma once
#include <string_view>

/// How finely the picture is drawn: seven levels, the plainest first. A change counts from the next frame on.
class Quality {
 public:
  /// A level beyond the last one counts as the last.
  static void SetLevel(int index);
  static int Level();
  static std::string_view LevelName();

  /// Samples a pixel along the edges of what renderers show; 0 leaves them hard. Without a graphics card that takes
  /// three times as long: there edges are smoothed in the picture, unless it rests.
  static int Smoothness();
  /// The size of the shadow map, in pixels; 0 is no shadows.
  static int ShadowSize();
  static bool HasSoftShadows();
  /// Up to so many samples make up a pixel of a surface that is seen at a flat angle.
  static int Anisotropy();
  /// While the world moves, it is drawn at this share of each side of the picture, and stretched. The interface always
  /// has its full size.
  static float WorldShare();
};
