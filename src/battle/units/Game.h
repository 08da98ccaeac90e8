#pragma once
#include "battle/units/CloudContainer.h"

class Game {
 public:
  static Ref<::CloudContainer> CloudContainer();
};
