#pragma once
#include <string>

#include "engine/type/Value.h"

/// Any value as people read it in logs: "{207=5, 37=[a, b, null]}". An object of the game shows its members, one a
/// line. With `includeTypes` lists and dictionaries say what each part is: "{(Text)k=(Int32)5}".
std::string ToStringExt(const Value& value, bool includeTypes = false);
/// The static members of a class.
std::string ToStringExt(const Type& type);
