#pragma once
#include <map>
#include <vector>

#include "config/TextCfgData.h"

/// How attractive a target is by where it is around the pilot.
class AILocationWeightCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiLocationWeight"; }
  /// `area` is one of `AIUtilities::CalcRelativeArea`. An area without a row has no weight.
  float GetCfgWeight(int area, float distance) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<float> _distances;  // up to which each weight of an area counts; the last weight has no limit
  std::map<int, std::vector<float>> _weights;
};
