#pragma once

/// Asked in each frame in which a cannon fires, with the seconds between two shots: whether one leaves now. A frame
/// brings one at most, and yet a second brings as many at every frame rate. `last` is when the last one was due.
bool IsShotDue(double& last, float interval);
