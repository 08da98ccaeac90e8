#pragma once
#include <chrono>
#include <thread>

#include "engine/net/Threads.h"
#include "engine/object/Frame.h"

/// Goes on with frames until something is true. The limit is for machines that are busy with other things.
template <class Condition>
bool Becomes(Condition condition, double secondsOfFrame = 1.0 / 60) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > end) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    DeliverPosted();
    Frame::Step(secondsOfFrame);
  }
  return true;
}
