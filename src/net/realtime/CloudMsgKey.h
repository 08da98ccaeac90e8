#pragma once
#include <cstdint>

/// What the entries of realtime records mean.
struct CloudMsgKey {
  static constexpr uint8_t UserId = 6;
  static constexpr uint8_t PlaneIds = 160;
  static constexpr uint8_t CoatIds = 188;
};
