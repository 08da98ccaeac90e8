#pragma once
#include <string>
#include <vector>

#include "engine/type/Func.h"
#include "messaging/PlayerBriefInfo.h"

/// The player's friends, and players who might become friends. The server decides, and sends the lists that have
/// changed with any reply; an event tells of each.
class FriendSysProfile : public Object {
 public:
  using Players = std::vector<Ref<PlayerFriendInfo>>;

  void LoadProfile(const Dictionary& reply);

  // ---- the lists themselves: pages may sort them, and see what comes later. Behind each its event.
  Players& GetFriendList() { return friendList; }              // "FriendMyListUpdate"
  Players& GetMyApplyList() { return myApplyList; }            // "FriendMyApplyListUpdate"
  Players& GetOthersApplyList() { return othersApplyList; }    // "FriendOthersApplyListUpdate"
  Players& GetBlackList() { return blackList; }                // "FriendBlackUpdate"
  Players& GetRecentMatchList() { return recentMatchList; }    // "FriendMatchUpdate"
  Players& GetRecommendList() { return recommendList; }        // "FriendRecommendUpdate"
  Players& GetSearchResultList() { return searchResultList; }  // "FriendSearchResultUpdate"

  // ---- questions
  bool IsFriend(int playerId) const;
  /// None for a player who is no friend.
  Ref<PlayerFriendInfo> GetFriendInfo(int playerId) const;
  int GetFriendsCount() const;
  bool IsFriendListFull() const;
  bool IsMeApplyFriend(int otherPlayerId) const;
  bool IsInBlackList(int playerId) const;

  // ---- friends
  // Pages that wait for an answer hear of it by the action, not from the lists: the server may send those later.
  void ApplyForFriend(int otherPlayerId, const Action<>& refused = nullptr);
  void ApplyForFriendBatch(const std::vector<int>& otherPlayerIdList, const Action<>& done = nullptr);
  /// 1 accepts, 0 refuses; `done` hears of success.
  void HandleFriendApply(int otherPlayerId, int op, const Action<>& done = nullptr);
  void DissolveFriend(int friendId);

  // ---- blocked players
  void AddToBlackList(int playerId);
  void RemoveFromBlackList(int playerId);
  /// The name that the next tip of these two calls shows.
  void RecordAliasForTips(const std::string& alias);

  // ---- what only comes when it is asked for
  void RequestRecommend();
  void RequestSearch(const std::string& searchCond);
  void RequestRecentMatchList();
  // Only once after a login.
  void TryFirstRequestRecommend();
  void TryFirstRequestRecentMatchList();
  /// All lists anew.
  void RequestUpdateFriendSys(const std::string& updateFlag);

 private:
  void ChangeBlackList(const char* call, int playerId, const std::string& tip);

  Players friendList, myApplyList, othersApplyList, blackList, recommendList, searchResultList, recentMatchList;
  bool triedFirstRequestRecommend = false, triedFirstRequestRecentMatchList = false;
  std::string aliasForTips;
};
