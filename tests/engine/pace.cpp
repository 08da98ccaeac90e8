#include "engine/net/Pace.h"

#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

using namespace std::chrono_literals;

/// In seconds.
static double Since(std::chrono::steady_clock::time_point start) {
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

TEST_CASE("While one program loads, the time of the others hardly goes on") {
  std::filesystem::create_directories("test-data");
  const std::string file = "test-data/pace";
  std::filesystem::remove(file);
  Pace pace(file);
  const pid_t loading = fork();
  if (loading == 0) {
    pace.Reach(0);
    std::this_thread::sleep_for(2s);
    _exit(0);
  }
  while (pace.Count() == 0) std::this_thread::sleep_for(1ms);

  const auto start = std::chrono::steady_clock::now();
  double own = 0;
  while (Since(start) < 1.5) {
    own += 1.0 / 60;
    pace.Reach(own - Since(start));
    pace.Wait();
  }
  CHECK(own < 0.75);
  waitpid(loading, nullptr, 0);
}
