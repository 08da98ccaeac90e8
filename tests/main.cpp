#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include <cstdio>
#include <filesystem>

/// Temporary files lie in a folder of this run's own. By the number of the process alone, a test would meet what was
/// left behind by another one that was killed: the system gives the numbers again.
int main(int count, char** words) {
  std::string folder = std::filesystem::temp_directory_path() / "tests-XXXXXX";
  if (!mkdtemp(folder.data())) {
    std::perror(folder.c_str());
    return 1;
  }
  setenv("TMPDIR", folder.c_str(), 1);
  const int code = doctest::Context(count, words).run();
  std::filesystem::remove_all(folder);
  return code;
}
