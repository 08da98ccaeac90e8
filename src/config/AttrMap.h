#pragma once
#include "config/ParameterType.h"
#include "core/data/OrderedMap.h"

/// The numbers of a plane, a weapon or a refit. Pages list them in the order of the file.
using AttrMap = OrderedMap<ParameterType, float>;

/// The value of an attribute; an absent one is 0.
inline float AttrOrDefault(const AttrMap& attr, ParameterType pType) {
  const auto found = attr.find(pType);
  return found == attr.end() ? 0 : found->second;
}
