#pragma once

enum class QualityLevel { High = 0, Medium = 1, Low = 2 };

/// How finely the 3D world is drawn, as the player has chosen.
class QualityController {
 public:
  static void SetQualityLevel(int level);
  static void SetQualityLevel(::QualityLevel level);
  static ::QualityLevel QualityLevel;

  static void High();
  static void Medium();
  static void Low();
  /// Whether scenes have their fog.
  static bool FogEnable();
};
