#pragma once
#include <map>
#include <optional>

#include "config/AttrMap.h"
#include "config/TextCfgData.h"

/// The numbers of the buildings and batteries of a base.
class BaseGuardBattleUnitAttrCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "baseGuardBattleUnitAttr"; }
  /// None when there is no unit with this AI id.
  std::optional<AttrMap> GetAttrDic(int id) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, AttrMap> _dataDic;
};
