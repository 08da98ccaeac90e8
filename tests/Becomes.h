#pragma once
#include <chrono>
#include <concepts>
#include <thread>

#include "engine/net/Threads.h"
#include "engine/object/Frame.h"

/// Goes on with frames until something is true. The limit is for machines that are busy with other things.
template <class Condition, class OneFrame>
requires std::invocable<OneFrame>
bool Becomes(Condition condition, OneFrame frame) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > end) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    DeliverPosted();
    frame();
  }
  return true;
}
template <class Condition>
bool Becomes(Condition condition, double secondsOfFrame = 1.0 / 60) {
  return Becomes(condition, [=] { Frame::Step(secondsOfFrame); });
}
