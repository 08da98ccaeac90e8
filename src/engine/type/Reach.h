#pragma once
#include <functional>
#include <string>
#include <vector>

// Which files the client may touch: those in its own folders, and those that its start-up options name. Whatever opens,
// changes or removes a file by a path that somebody else may have a say in asks here first, since scripts from outside
// can call nearly everything:
//   std::ifstream file(Reachable(path));

/// Gives the path. Throws FileError when it leads elsewhere.
const std::string& Reachable(const std::string& path);

/// From now on only these paths can be reached, with all below them; before that, as in tools and tests, all can. Files
/// that begin with `secret` stay closed, too, except inside `InSecret`.
void LimitReach(std::vector<std::string> paths, std::string secret);
void InSecret(const std::function<void()>& function);
