#include "battle/presentation/environment/PlayerShadow.h"

#include "battle/flow/BattleContext.h"
#include "engine/render/Light.h"

void PlayerShadow::Awake() { _sun = Get<Light>(); }
void PlayerShadow::Update() {
  _sun->ShadowsAround = BattleContext::Player;
  _sun->Range = BattleContext::Player ? kRange : 0;
}
