#pragma once
#include <vector>

#include "config/TextCfgData.h"
#include "config/planes/PlaneParameter.h"

/// What is special about each plane.
class PlaneParameterCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "planeParameter"; }

  /// An unknown plane is logged, and the first row stands in for it. None only when there are no rows.
  Ref<PlaneParameter> GetPlaneParameter(int planeId) const;
  /// The plane's offset, 0 without one.
  float GetAttrValue(int planeId, ParameterType paraType) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<PlaneParameter>> _dataList;
};
