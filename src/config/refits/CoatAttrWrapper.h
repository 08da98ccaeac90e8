#pragma once
#include <string>

#include "config/AttrMap.h"
#include "engine/type/Object.h"

class CoatAttrCfgData;

/// What the coat of a plane adds to it.
class CoatAttrWrapper : public Object {
 public:
  /// 0 is no coat.
  CoatAttrWrapper(int coatId, const Ref<CoatAttrCfgData>& coatAttrCfgData);

  float GetAttrOrDefault(ParameterType techParaType) const { return AttrOrDefault(_attrDic, techParaType); }
  std::string ToString() const;

 private:
  AttrMap _attrDic;
};
