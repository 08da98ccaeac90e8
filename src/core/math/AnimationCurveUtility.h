#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/object/KeyCurve.h"

/// Curves as JSON: a list of keys with "time", "value", "outTangent" and "inTangent".
class AnimationCurveUtility {
 public:
  /// None when the text is no JSON list. Keys with an entry that is no number are left out; one without an entry throws
  /// NullReference.
  static std::optional<KeyCurve> FromJson(std::string_view json);
};
std::string ToJson(const KeyCurve& curve);
