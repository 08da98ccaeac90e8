#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include <cstdio>
#include <filesystem>

#include "engine/asset/Folders.h"
#include "engine/net/Threads.h"

/// What tests write lies in a folder of this run's own, never among the developer's own settings. By the number of the
/// process alone, a test would meet what was left behind by another one that was killed: the system gives the numbers
/// again.
int main(int count, char** words) {
  std::string folder = std::filesystem::temp_directory_path() / "tests-XXXXXX";
  if (!mkdtemp(folder.data())) {
    std::perror(folder.c_str());
    return 1;
  }
  setenv("TMPDIR", folder.c_str(), 1);
  Folders::Writable = folder + "/writable";
  Folders::Cache = folder + "/cache";
  const int code = doctest::Context(count, words).run();
  JoinWorkers();
  std::filesystem::remove_all(folder);
  return code;
}
