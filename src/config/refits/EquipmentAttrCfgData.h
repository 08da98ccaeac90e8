#pragma once
#include <map>

#include "config/AttrMap.h"
#include "config/TextCfgData.h"

/// What equipment does at each star and level.
class EquipmentAttrCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "equipAttr"; }

  AttrMap GetEquipmentAttr(int equipId, int star, int level) const;
  /// What the equipment does at this star and level. Those before count, too: each attribute has its largest value.
  AttrMap GetEquipmentTotalAttr(int equipId, int star, int level) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, AttrMap> _attrDic;  // by equipment * 10000 + star * 100 + level
};
