#pragma once
#include <map>
#include <string>

#include "config/AttrMap.h"
#include "engine/type/Object.h"

class TechAttrCfgData;

/// What the technologies of a plane add to it.
class TechnologyParaWrapper : public Object {
 public:
  /// Takes the level of each technology.
  TechnologyParaWrapper(const std::map<int, int>& currentTechnology, const Ref<TechAttrCfgData>& techAttrCfgData);

  float GetAttrOrDefault(ParameterType techParaType) const { return AttrOrDefault(_attrDic, techParaType); }
  std::string ToString() const;

 private:
  AttrMap _attrDic;
};
