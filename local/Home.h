#pragma once
#include <string>

/// The folder of the user's own world: it lies with his other data, outlasts every build, and all his checkouts share
/// it. A world that still lies in `build`, as in older versions, moves there first. If that is interrupted, the world
/// is whole in one of the two places. Throws Error.
std::string HomeOfWorld(const std::string& build);
