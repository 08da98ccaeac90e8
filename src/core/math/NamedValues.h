/*
 * Holds fixed colours and vectors that are ready at compile time and need no setup.
 */
#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/type/Value.h"

// Colours and vectors by their names, also for scripts.

struct ColorExtension {
  // The fourth number is the opacity, 0 only for clear. As grey copies gray, it has to stand after
  // it.
  static constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1}, black{0, 0, 0, 1},
      yellow{1, 0.9215686f, 0.01568628f, 1}, cyan{0, 1, 1, 1}, magenta{1, 0, 1, 1}, gray{0.5f, 0.5f, 0.5f, 1},
      grey = gray, clear{0, 0, 0, 0};
};

struct Vector2Extension {
  static constexpr glm::vec2 zero{0, 0}, one{1, 1};
};

struct Vector3Extension {
  static constexpr glm::vec3 zero{0, 0, 0}, one{1, 1, 1}, forward{0, 0, 1}, back{0, 0, -1}, up{0, 1, 0}, down{0, -1, 0},
      left{-1, 0, 0}, right{1, 0, 0};
};
