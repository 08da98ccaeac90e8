#include "battle/units/Game.h"

Ref<::CloudContainer> Game::CloudContainer() {
  static const auto instance = New<::CloudContainer>();
  return instance;
}
