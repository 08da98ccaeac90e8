#pragma once

/// Plays the music.
class BGMController {
 public:
  static void PlayLoginMenuMusic();
  static void PlayMainMenuMusic();
  static void PlayAirportMusic();
  /// That of the present mode.
  static void PlayInGameMusic();
  static void FadeOut();
};
