#pragma once
#include <string>

#include "engine/object/Routine.h"

/// Shows one page by itself, for a look at it while it is being made:
///   Stage("GalleryPage", {Tab = 2})
/// It opens the scene "Stage" if need be. The fields are those of the page's own class.
TaskHandle Stage(const std::string& page, const Value& fields = {});
