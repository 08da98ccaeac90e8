#pragma once
#include <string>
#include <vector>

#include "tests/engine/type.h"

struct TestSettings {
  struct Sound {
    float Volume = 0.5f;
    bool On = true;
  };

  std::string Title = "none";
  int Retries = 3;
  TestMode Mode = TestMode::First;
  Sound Music{.Volume = 0.75f};
  std::vector<TestRecord> Rows;
};
