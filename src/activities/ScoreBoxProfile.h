#pragma once
#include <optional>
#include <vector>

#include "server/player/JsonProfile.h"

struct ScoreBoxRecordDetail {
  int id = 0;
  int recieve = 0;  // 1 once the player has taken what is in it
};

/// The boxes that the player opens with the score of his daily tasks.
class ScoreBoxProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "ScoreBox";

  int Score = 0;  // of today
  /// The lowest id first.
  const std::vector<ScoreBoxRecordDetail>& GetAllScoreBox() const { return _boxes; }
  std::optional<ScoreBoxRecordDetail> GetScoreBoxWithId(int boxId) const;
  /// In seconds; 0 or less when the next day's boxes are due.
  double TimeToNextRefresh() const;
  /// Takes what is in a box that the score has opened.
  void ReceiveScoreBoxReward(int boxId);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::vector<ScoreBoxRecordDetail> _boxes;
  double _lastRefresh = 0;  // in server time
};
