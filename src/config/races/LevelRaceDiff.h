#pragma once
#include <string>

#include "config/AttrMap.h"
#include "engine/type/Object.h"

/// How much stronger the NPCs of a level race are: shares of their own numbers.
class LevelRaceDiff : public Object {
 public:
  explicit LevelRaceDiff(AttrMap attr) : Attr(std::move(attr)) {}

  AttrMap Attr;

  float GetAttrValueOrDefault(ParameterType pType) const { return AttrOrDefault(Attr, pType); }
  std::string ToString() const;
};
