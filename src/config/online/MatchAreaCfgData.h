#pragma once
#include <limits>
#include <optional>
#include <vector>

#include "config/TextCfgData.h"
#include "core/math/Threshold.h"

enum class GameMode;

/// From which ranges a match takes its opponents.
class MathAreaData : public Object {
 public:
  int Area = 0;
  /// The match factors that belong here.
  Threshold FactorThreshold;
  Threshold RangeThreshold;
  Threshold MedalThreshold;
  Threshold LevelThreshold;
  Threshold AIFactorThreshold;
  Threshold P4V4LevelThreshold;
  Threshold CFBLevelThreshold;
  Threshold BDBLevelThreshold;
  Threshold TSCLevelThreshold;

  // ---- the factor and the medals of an opponent, at random
  int GetFactor() const;
  int GetMedal() const;
  int GetLevel(GameMode gameMode) const;
  float GetAIFactor() const;
};

/// All areas, from the weakest players to the strongest.
class MatchAreaCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "matchAreaData"; }

  /// The area of a match factor. Beyond the ends the nearest one counts; none in a gap.
  Ref<MathAreaData> GetMathAreaData(float factor) const;
  /// The same by the area's number.
  Ref<MathAreaData> GetMathAreaData(int area) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<MathAreaData>> _datas;
  int _minArea = std::numeric_limits<int>::max();
  int _maxArea = std::numeric_limits<int>::min();
};
