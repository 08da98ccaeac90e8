#pragma once
#include <vector>

#include "messaging/PlayerBriefInfo.h"

namespace TarnGUI {
class Helmet_RankPage;
}

/// A player in a ranking of the season pass.
class GoldenHelmetRankPlayerInfo : public PlayerBriefInfo {
 public:
  int Rank = 0;
  int HelmetLevel = 1;
  int Ticket = 0;
  double RankScore = 0;

  /// The score also tells level and ticket.
  void SetRankScore(double rankScore);
};

/// The rankings of the season pass. They are fetched when the player wants to see them.
class GoldenHelmetRankProfile : public Object {
 public:
  using Players = std::vector<Ref<GoldenHelmetRankPlayerInfo>>;
  // Each ranking arrives at the page that shows it, if that is still open. While it is on its way, it is not asked for
  // again.
  void RequestGetTopPlayers();
  void RequestGetTeammates();
  void RequestGetFriends();

  const Players& GetTopPlayers() const { return _top.List; }
  const Players& GetTeamates() const { return _teammates.List; }
  const Players& GetFriends() const { return _friends.List; }
  // Whether the ranking has been asked for, and answered.
  bool IsInitedTopPlayer() const { return _top.IsInited; }
  bool IsInitedTeammates() const { return _teammates.IsInited; }
  bool IsInitedFriends() const { return _friends.IsInited; }

 private:
  struct Ranking {
    const char *Call, *Key;
    bool IsRanked;  // by the server
    void (TarnGUI::Helmet_RankPage::*Show)(const Players&);
    Players List = {};
    bool IsRequesting = false, IsInited = false;
  };
  void Request(Ranking GoldenHelmetRankProfile::*which);

  static const Ranking kTop, kTeammates, kFriends;
  Ranking _top = kTop, _teammates = kTeammates, _friends = kFriends;
};
