#pragma once

/// The manoeuvres of the game's pilots.
enum class AIAerobaticType {
  top,        // a steep climb
  left,       // two rolls that slide to the left
  right,      // the same to the right
  back,       // half a loop, and out the other way
  rapidBack,  // a pull-up until the target lies ahead, and out the other way
  none
};
