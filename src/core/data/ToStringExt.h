#pragma once
#include <string>

#include "engine/type/Value.h"

/// Any value as people read it in logs: "{207=5, 37=[a, b, null]}". An object of the game shows its members, one a
/// line.
std::string ToStringExt(const Value& value);
/// The static members of a class.
std::string ToStringExt(const Type& type);
