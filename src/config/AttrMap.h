#pragma once
#include <map>

#include "config/ParameterType.h"

/// The numbers of a plane, a weapon or a refit.
using AttrMap = std::map<ParameterType, float>;

/// An absent one is 0.
inline float AttrOrDefault(const AttrMap& attr, ParameterType pType) {
  const auto found = attr.find(pType);
  return found == attr.end() ? 0 : found->second;
}
