#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ICfgData.h"

class ScoreBoxCfgDetail : public Object {
 public:
  int score = 0;       // the score that opens it
  std::string reward;  // "gold:100,coinF:5"
};

/// Boxes that open with the score of the day's tasks.
class ScoreBoxCfgData : public ICfgData {
 public:
  void LoadConfig() override;
  /// None when there is no such box.
  Ref<ScoreBoxCfgDetail> GetScoreBoxCfgDetail(int id) const;
  std::vector<int> GetIds() const;

 private:
  std::map<int, Ref<ScoreBoxCfgDetail>> _boxes;
};
