#pragma once
#include "engine/asset/Asset.h"

/// From when on a player's connection counts as bad.
class NetworkDisplayParams : public Asset {
 public:
  /// In milliseconds.
  int WorsePing = 300;
};
