#include "battle/units/Game.h"

Ref<::CloudContainer> Game::CloudContainer() { return NotBuilt("Game.CloudContainer"); }
