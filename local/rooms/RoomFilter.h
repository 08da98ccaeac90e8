#pragma once
#include <string_view>

#include "engine/type/Value.h"

/// Whether a room's properties are as a filter wants them: "C0 = 1 AND (C1 = 100 OR C1 = 9)". An empty one fits all.
/// Throws an ArgumentError for one that nobody can read.
bool Fits(std::string_view filter, const Dictionary& properties);
