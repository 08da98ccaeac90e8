#pragma once
#include <functional>
#include <string>
#include <vector>

// Which files the client may touch: those in its own folders, and those that its start-up options name. Scripts from
// outside can call nearly everything, so code that opens, changes or removes a file asks here first when others may
// have a say in its path:
//   std::ifstream file(Reachable(path));
//   std::ofstream made(Changeable(path));

/// Returns the path. Throws FileError when it leads anywhere else.
const std::string& Reachable(const std::string& path);
/// The same for code that writes, moves or removes the file. Files that came with the game or an update can be changed
/// inside `AsInstaller` only.
const std::string& Changeable(const std::string& path);

struct ReachLimits {
  std::vector<std::string> Open;   // files and folders that can be reached, with all below them
  std::vector<std::string> Fixed;  // those that only the installer changes, with all below them
  std::string Secret;              // files whose path begins with it stay closed, except inside `InSecret`
};
/// Sets the limits for good. Before that, as in tools and tests, all files can be reached and changed.
void LimitReach(const ReachLimits& limits);

// Lift these limits for what the function does on this thread.
void InSecret(const std::function<void()>& function);
void AsInstaller(const std::function<void()>& function);
