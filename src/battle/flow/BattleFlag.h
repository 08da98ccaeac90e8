#pragma once
#include <cstdint>
#include <glm/vec3.hpp>

#include "battle/flow/Camp.h"
#include "engine/type/Object.h"

enum class BattleFlagStatus : uint8_t { AtTheBase = 0, Moving = 1 /* a unit carries it */, Idle = 2 };

/// One side's flag, in battles for flags.
class BattleFlag : public Object {
 public:
  BattleFlag() = default;
  BattleFlag(Camp camp, glm::vec3 position) : camp(camp), position(position) {}

  Camp camp = Camp::Null;
  BattleFlagStatus flagStatus = BattleFlagStatus::AtTheBase;
  int hashCode = 0;  // who carries it
  glm::vec3 position{0};
};
