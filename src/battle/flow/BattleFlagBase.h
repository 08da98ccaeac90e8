/*
 * Pairs a camp with the point where its carriers score and above which its flag returns.
 */
#pragma once
#include <glm/vec3.hpp>

#include "battle/flow/Camp.h"
#include "engine/type/Object.h"

/// Where a side's flag belongs.
class BattleFlagBase : public Object {
 public:
  BattleFlagBase() = default;
  BattleFlagBase(Camp camp, glm::vec3 position) : camp(camp), position(position) {}

  Camp camp = Camp::Null;
  glm::vec3 position{0};
};
