#pragma once

/// Whether a cannon that fires lets off a shot in this frame; `interval` is the time between two shots, in seconds. A
/// frame brings one shot at most, and yet a second brings as many at every frame rate. `last` is when the last one was
/// due.
bool IsShotDue(double& last, float interval);
