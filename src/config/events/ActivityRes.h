#pragma once
#include <string>

/// An amount of something that an activity gives or takes.
struct ActivityRes {
  std::string ID;
  int Amount = 0;

  std::string ToString() const { return ID + ":" + std::to_string(Amount); }
};
