#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Component.h"

/// Carries the settings of components from one run to another, to keep what was tried out.
class SerializeMonoObjects {
 public:
  /// Their public numbers, texts, vectors, ranges and curves, as JSON by class; empty for no components. Throws
  /// ArgumentError when two are of the same class.
  static std::string Serialize(const std::vector<Ref<Component>>& components);
  /// Sets them in the first active component of each class. Throws when there is none, or when a value does not fit.
  static void Deserialize(std::string_view json);
};
