#pragma once
#include <map>

#include "config/ParameterType.h"
#include "config/TextCfgData.h"
#include "config/planes/PropertyStc.h"

/// How pages show the attributes of planes.
class PlaneBasePropertyCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "planeBaseProperty"; }

  /// All 0 for an attribute that the file does not have.
  PropertyStc GetPlaneBaseProperty(ParameterType type) const;
  float GetUpperValue(ParameterType type) const { return GetPlaneBaseProperty(type).end; }
  float GetUnderValue(ParameterType type) const { return GetPlaneBaseProperty(type).start; }

  AddtionShowType GetCoatAddDisplay(ParameterType type) const;
  AddtionShowType GetNormalAddDisplay(ParameterType type) const;
  /// "+10%", "-3.5".
  std::string FormatCoatAddStr(ParameterType type, float val) const;
  std::string FormatNormalAddStr(ParameterType type, float val) const;

  /// The value with all bonuses. `combineAdd` is what the plane has without them.
  float CalcAttrVal(ParameterType type, float combineAdd, float planeOffset, float equipAdd, float techAdd,
                    float coatAdd) const;
  float CalPer(AdditionType type, float value) const { return type == AdditionType::PerRedu ? -value : value; }

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<ParameterType, PropertyStc> _baseStcDic;
};
