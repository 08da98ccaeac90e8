#pragma once
#include <map>

#include "engine/net/GrowingPause.h"
#include "server/player/JsonProfile.h"

class GoldenHelmetCfgTicket;

/// How the player does in the season pass. His level follows from the score: see `GoldenHelmetCfgData`.
class GoldenHelmetProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "GoldenHelmet";

  /// Of the season that this record belongs to; 0 before his first one.
  int GetSeasonId() const { return _seasonId; }
  int GetCurrentScore() const { return _currentScore; }
  /// With one or more, the golden rewards are his, too.
  int GetTicket() const { return _ticket; }
  /// How far he is with a task; negative once he has taken its score.
  int GetTaskTargetAmount(int taskId) const;
  void ReceiveGoldenHelmetTaskScore(int taskId);

  // ---- what diamonds buy: call these when the price has been taken
  void PurchaseGoldenHelmetTicket(int ticketId);
  /// The ticket as it is sold to the player now; none when it isn't.
  Ref<GoldenHelmetCfgTicket> TicketForSale(int ticketId) const;
  /// The page that sells them closes when the server agrees.
  void PurchaseGoldenHelmetLevel(int levels);

  // ---- rewards of levels; also received when the level has no such reward
  enum Row { Platinum = 1, Golden = 2 };  // bits of what was received
  bool IsReceivedPlatinumReward(int level) const;
  bool IsReceivedGoldenReward(int level) const;
  /// The reward that the player gets at a level, or has got. The season's best rewards become coins while he has them
  /// already.
  std::string RewardOf(int level, Row row) const;
  void ReceivePlatinumReward(int level);
  void ReceiveGoldenReward(int level);
  /// Of all levels up to the present one.
  void ReceiveAllLevelReward();

  /// Asks for the record of a new season, until there is an answer. What the old one gave can't be claimed any more.
  void TryRefreshSeason();

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  bool IsOfPresentSeason() const;
  bool IsReceived(int level, Row row) const;
  void ReceiveReward(int level, Row row, const char* call);

  int _seasonId = 0, _currentScore = 0, _ticket = 0;
  int _recordId = 0;  // the season that the record names; a server may keep an old one
  GrowingPause _pause{2};
  double _nextCall = 0;
  std::map<int, int> _tasks, _received;
};
