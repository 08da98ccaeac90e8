#pragma once
#include <string>
#include <vector>

/// What a walk through the game must not leave behind unnoticed.
struct Faults {
  /// Errors that have been logged since the last call; the first one begins to listen.
  static std::vector<std::string> Logged();
  /// Texts that players read now, and that are only the keys of missing ones.
  static std::vector<std::string> KeysShown();
  /// Texts that are larger than their place, or lie over other texts, icons or controls. Each is a sentence.
  static std::vector<std::string> MisplacedTexts();
  /// What has jumped or flickered since the last call; the first one begins to look.
  static std::vector<std::string> Jumps();
};
