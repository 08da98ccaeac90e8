#pragma once
#include <string>

#include "engine/object/Routine.h"

/// Shows one page by itself, for a look at it while it is being made:
///   Stage("GalleryPage", {Tab = 2})
/// It opens the scene "Stage" and the shipped content if need be. The page gets the parameters as from any other
/// caller.
TaskHandle Stage(const std::string& page, const Value& param = {});
