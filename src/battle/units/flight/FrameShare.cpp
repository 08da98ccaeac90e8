/*
 * Converts a smoothing share to the length of the current frame.
 */
#include "battle/units/flight/FrameShare.h"

#include "engine/object/Clock.h"

// In a thirtieth of a second, 0.5 becomes 1 - 0.5^2 = 0.75.
float FrameShare(float share) { return 1 - std::pow(1 - std::clamp(share, 0.f, 1.f), Clock::Frame() * 60); }
