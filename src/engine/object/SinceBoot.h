#pragma once
#include <ctime>

/// Seconds since the device began: for whatever takes its time, on any thread. The calendar may be put right meanwhile;
/// this clock never is. It goes on while the machine sleeps, unlike the steady clock of the library: so does the time
/// of servers.
inline double SinceBoot() {
  timespec time;
  clock_gettime(CLOCK_BOOTTIME, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}
