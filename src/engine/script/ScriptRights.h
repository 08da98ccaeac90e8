#pragma once
#include <string_view>

#include "engine/type/Type.h"

/// What the scripts of a state may see: those from outside only what these functions agree to, all others everything.
struct ScriptRights {
  bool (*SeesClass)(const Type& type) = nullptr;
  /// As `owner` declares it; "Name=" stands for setting the field Name. Free functions, and Lua's own like `override`,
  /// have an owner without a name.
  bool (*SeesMember)(const Type& owner, std::string_view member) = nullptr;
  bool (*SeesObject)(Object& object) = nullptr;
  bool (*SeesText)(std::string_view text) = nullptr;

  bool FromOutside() const { return SeesClass; }
};
