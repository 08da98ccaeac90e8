#pragma once
#include <map>

#include "battle/ai/AIPlaneAttr.h"
#include "config/TextCfgData.h"

/// The numbers of all NPC planes.
class AIPlaneAttrCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiPlaneAttr"; }
  /// An unknown NPC is logged, and the first row stands in for it. None only when there are no rows.
  Ref<AIPlaneAttr> GetAIPlaneAttr(int aiId) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Ref<AIPlaneAttr>> _dataDic;
  Ref<AIPlaneAttr> _defaultAttr;
};
