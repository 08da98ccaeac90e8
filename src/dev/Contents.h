#pragma once
#include <map>
#include <string>

#include "engine/type/Value.h"

/// All that these values hold, for walks that compare it: each number and text by the way to it, through lists, records
/// and private fields of objects. Contents({planes = ProfileMgr.PlaneProfile()}) has "planes.FreeFlyPlane". What is
/// empty, 0 or false is left out, and so is what belongs to a scene.
std::map<std::string, std::string> Contents(const Dictionary& values);
