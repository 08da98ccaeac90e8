#pragma once
#include <map>
#include <vector>

#include "config/TextCfgData.h"

/// How much a target draws by where it is around the pilot.
class AILocationWeightCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiLocationWeight"; }
  /// For an area of `AIUtilities::CalcRelativeArea`. One without a row weighs nothing.
  float GetCfgWeight(int area, float distance) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<float> _distances;  // up to which each weight of an area counts; the last one has no end
  std::map<int, std::vector<float>> _weights;
};
