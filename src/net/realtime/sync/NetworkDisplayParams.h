#pragma once
#include "engine/asset/Asset.h"

/// From when on a player's connection counts as bad.
class NetworkDisplayParams : public Asset {
 public:
  static Ref<NetworkDisplayParams> GetParams();

  /// In milliseconds.
  int WorsePing = 300;
  /// After so many steps in a row without a new state the connection counts as bad. A frame without one has two steps.
  int ContinuousExtrapolationTimes = 3;
  /// The mark of a bad line stays for so many seconds at least, or it would flicker.
  float PeakFlagDuration = 3;
};
