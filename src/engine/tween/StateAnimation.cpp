#include "engine/tween/StateAnimation.h"

void StateAnimation::Set(std::string_view, int) { NotBuilt("StateAnimation.Set"); }
int StateAnimation::Parameter(std::string_view) const { return NotBuilt("StateAnimation.Parameter"); }
bool StateAnimation::PlayState(std::string_view) { return NotBuilt("StateAnimation.PlayState"); }
std::string_view StateAnimation::StateName() const { return NotBuilt("StateAnimation.StateName"); }
