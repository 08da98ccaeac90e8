#pragma once
#include "engine/text/Pattern.h"

/// Patterns by which several parts of the game recognise names and inputs.
struct RegexPools {
  // The moving parts of a plane's model.
  static const Pattern SpoilerRegex, SpoilerLRegex, SpoilerRRegex;
  static const Pattern WingQRegex, WingMRegex;
  static const Pattern TailHRegex, TailVRegex;

  /// Half of an emoji.
  static const Pattern WordRegex;
  static const Pattern PhoneNumberRegex;
  static const Pattern GiftCodeRegex;
  /// "2019-02-05 10:00:00"
  static const Pattern TimeFormatRegex;
};
