/*
 * Holds a weapon's id, kind and attributes, as WeaponAttrCfgData fills them from its table.
 */
#pragma once
#include <string>

#include "config/AttrMap.h"
#include "config/weapons/WeaponType.h"
#include "engine/type/Object.h"

/// The numbers of one weapon.
class WeaponAttr : public Object {
 public:
  // Takes the attributes by value and moves them on, so a temporary map is not copied.
  WeaponAttr(WeaponType wType, int id, AttrMap attr) : Id(id), WType(wType), Attr(std::move(attr)) {}

  int Id;
  WeaponType WType;
  AttrMap Attr;

  float GetAttrValueOrDefault(ParameterType pType) const { return AttrOrDefault(Attr, pType); }
  std::string ToString() const;
};
