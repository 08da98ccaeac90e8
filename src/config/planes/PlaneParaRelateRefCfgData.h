#pragma once
#include "config/AttrMap.h"
#include "config/ICfgData.h"

/// What an attribute is measured against.
class PlaneParaRelateRefCfgData : public ICfgData {
 public:
  void LoadConfig() override;
  /// 100 where the file says nothing.
  float GetRefVal(ParameterType paraType) const;

 private:
  AttrMap _paraRelateRef;
};
