#pragma once
#include <map>
#include <optional>

#include "config/AttrMap.h"
#include "config/TextCfgData.h"

/// What coats add to their planes.
class CoatAttrCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "coatAttr"; }
  /// None for a coat that only looks different.
  std::optional<AttrMap> GetCoatAttr(int coatId) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, AttrMap> _attrDic;
};
