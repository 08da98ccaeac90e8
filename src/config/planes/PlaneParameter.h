#pragma once
#include <string>

#include "config/AttrMap.h"
#include "config/planes/PlaneNature.h"
#include "engine/type/Object.h"

class PlaneCommonAttrCfgData;

/// How one plane departs from the values that all planes share.
class PlaneParameter : public Object {
 public:
  PlaneParameter(int id, PlaneNature nature, AttrMap attr) : Id(id), Nature(nature), Attr(std::move(attr)) {}

  int Id;
  PlaneNature Nature;
  /// The plane's offsets.
  AttrMap Attr;

  /// The plane's value of an attribute: with its own offset, without, or with another one.
  float GetCombineAttr(ParameterType pType, const Ref<PlaneCommonAttrCfgData>& commonAttr) const;
  float GetBasicAttr(ParameterType pType, const Ref<PlaneCommonAttrCfgData>& commonAttr) const;
  float GetAttrWithOffset(ParameterType pType, float offsetAttr, const Ref<PlaneCommonAttrCfgData>& commonAttr) const;
  float GetOffsetAttrOrDefault(ParameterType pType) const { return AttrOrDefault(Attr, pType); }
  /// The attribute that sets this plane apart from the others; `none` for one that only has more or less of the rest.
  ParameterType GetSpecialAttr() const;

  std::string ToString() const;
};
