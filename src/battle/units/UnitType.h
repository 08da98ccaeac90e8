#pragma once
#include <cstdint>

namespace Tarn {

enum class UnitType : uint8_t { Plane = 0, CannonBattery = 1, MissileBattery = 2, Building = 3 };

/// Who decides what a unit does.
enum class UnitManType : uint8_t { Player = 0, Npc = 1 };

}  // namespace Tarn
