#include "engine/render/drawing/WorldSize.h"

static constexpr int kSteps = 12, kLeast = 8;  // steps of the whole size, and the fewest: two thirds
static int steps = kSteps;
static int framesLeft = 0;  // until the last change shows in the mean
static double mean = 0;

float WorldSize::Share() { return static_cast<float>(steps) / kSteps; }

void WorldSize::Adapt(double seconds, double most) {
  constexpr int kFrames = 20;
  // A frame that loads something says nothing about the others.
  mean += (std::min(seconds, most * 2) - mean) / kFrames;
  if (framesLeft-- > 0) return;
  const int before = steps;
  if (mean > most * 0.95 && steps > kLeast) steps--;
  // The next size up has about a quarter more pixels, which have to fit in with room to spare, or both would alternate.
  if (mean * 1.25 < most * 0.85 && steps < kSteps) steps++;
  framesLeft = steps == before ? 0 : kFrames;
}
