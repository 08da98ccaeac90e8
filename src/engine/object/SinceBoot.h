#pragma once
#include <ctime>

/// Seconds since the device was started, to measure time on any thread. Unlike the calendar, this clock is never
/// corrected. Unlike the library's steady clock, it goes on while the machine sleeps, as the time of servers does.
inline double SinceBoot() {
  timespec time;
  clock_gettime(CLOCK_BOOTTIME, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}
