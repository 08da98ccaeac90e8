#pragma once
#include <functional>
#include <string>
#include <vector>

// Which files the client may touch: those in its own folders, and those that its start-up options name. Whatever opens,
// changes or removes a file by a path that somebody else may have a say in asks here first, since scripts from outside
// can call nearly everything:
//   std::ifstream file(Reachable(path));
//   std::ofstream made(Changeable(path));

/// Gives the path. Throws FileError when it leads elsewhere.
const std::string& Reachable(const std::string& path);
/// The same for whoever writes, moves or removes the file: nobody does that with one that came with the game or an
/// update, except inside `AsInstaller`.
const std::string& Changeable(const std::string& path);

struct ReachLimits {
  std::vector<std::string> Open;   // with all below them
  std::vector<std::string> Fixed;  // of these only the installer changes any, with all below them
  std::string Secret;              // files that begin with it stay closed, except inside `InSecret`
};
/// From now on. Before that, as in tools and tests, all files can be reached and changed.
void LimitReach(const ReachLimits& limits);

// For what the function does on this thread.
void InSecret(const std::function<void()>& function);
void AsInstaller(const std::function<void()>& function);
