/*
 * Starts and flies aerobatics, taking every frame until the flight is over. A request only sets
 * two fields in the entity, so other states can make one too; the flight begins at the next
 * AIExcute.
 */
#include "battle/ai/moves/reflexes/AIAerobaticState.h"

#include "battle/ai/moves/AIEntity.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

void AIAerobaticState::StartAerobaticMove(AIEntity& entity, AIAerobaticType aerobaticType) {
  entity.isInAerobatic = true;
  entity.aerobaticCmd = aerobaticType;
}

bool AIAerobaticState::AIExcute(AIEntity& entity) {
  if (!entity.isInAerobatic) {
    WatchForMissiles(entity);
    return false;
  }
  if (_flight.Type == AIAerobaticType::none) _flight.Start(entity, entity.aerobaticCmd);
  _flight.Fly(entity);
  entity.isInAerobatic = _flight.Type != AIAerobaticType::none;
  return true;
}

void AIAerobaticState::WatchForMissiles(AIEntity& entity) {
  // A negative time means that no reaction is pending. While one is pending, no new notice is
  // taken.
  if (_nextAerobaticTime < 0) {
    if (_watch.Notices(entity) && Random::Range(0.f, 1.f) < entity.enterAerobaticProb) {
      _nextAerobaticTime = Clock::Game() + entity.aerobaticReactDelay;
    }
  } else if (Clock::Game() > _nextAerobaticTime) {
    _nextAerobaticTime = -1;
    StartAerobaticMove(entity, ChooseAerobatic());
  }
}
AIAerobaticType AIAerobaticState::ChooseAerobatic() {
  const float chance = Random::Range(0.f, 1.f);
  // Left and right get 35% each, back 20% and top 10%.
  if (chance < 0.35f) return AIAerobaticType::left;
  if (chance < 0.7f) return AIAerobaticType::right;
  return chance < 0.9f ? AIAerobaticType::back : AIAerobaticType::top;
}
