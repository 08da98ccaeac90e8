#pragma once
#include <string>
#include <vector>

#include "config/ParameterType.h"
#include "config/TextCfgData.h"

/// One attribute that a technology raises.
struct TechnologyPara {
  ParameterType TechParaType = ParameterType::none;
  std::vector<float> AttrList;  // of level 1, 2, 3

  /// 0 below level 1; beyond the last one its value stays.
  float GetAttr(int level) const;
  std::string ToString() const;
};

/// What a technology does for its plane.
class TechnologyAttr : public Object {
 public:
  TechnologyAttr(int id, std::vector<TechnologyPara> dataList) : Id(id), DataList(std::move(dataList)) {}

  int Id;
  std::vector<TechnologyPara> DataList;

  std::string ToString() const;
};

/// The effects of all technologies.
class TechAttrCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "techAttr"; }
  /// None when there is no such technology.
  Ref<TechnologyAttr> GetTechnologyAttr(int techId) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<TechnologyAttr>> _attrDataList;
};
