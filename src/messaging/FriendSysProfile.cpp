#include "messaging/FriendSysProfile.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "server/calls/Client.h"
#include "server/player/GameFuncMgr.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "ui/pages/TipsMar.h"

using Players = FriendSysProfile::Players;

static Ref<PlayerFriendInfo> Find(const Players& players, int playerId) {
  const auto found = std::ranges::find(players, playerId, [](const auto& player) { return player->id; });
  return found == players.end() ? nullptr : *found;
}

static void Tell(std::string_view event) { Messenger::Broadcast(event, MessengerMode::DontRequireListener); }

// ---------------------------------------------------------------- what the server tells

void PlayerFriendInfo::Load(const Dictionary& from) {
  const auto text = [&](const char* key) { return InputFilter::FromOthers(from[key].Text()); };
  id = from.GetInt("id");
  UserAlias = text("UserAlias");
  Avatar = text("UserAvatar");
  Exp = from.GetInt("Exp");
  Medal = from.GetInt("SeasonVSPoint");
  TeamId = from.GetInt("TeamId");
  TeamName = text("TeamName");
  TeamAvatar = text("TeamAvatar");
  timestamp = from.GetInt("#tm");
  commonFriendCount = from.GetInt("#c");
  convId = from["#cid"].Text();
  lastLoginTime = from.GetDouble("#lt");
}

static void Load(Players& players, const Value& list, std::string_view event) {
  players.clear();
  for (const Value& entry : list.Items()) {
    if (entry.Kind() != ValueKind::Dictionary) continue;
    players.push_back(New<PlayerFriendInfo>());
    players.back()->Load(entry.Entries());
  }
  Tell(event);
}

void FriendSysProfile::LoadProfile(const Dictionary& reply) {
  constexpr int kOtherIsFull = 2;
  struct Source {
    const char *Key, *Event;
    Players& List;
  };
  try {
    for (const auto& [key, event, list] : {Source{"#friendList", "FriendMyListUpdate", friendList},
                                           {"#myApplyList", "FriendMyApplyListUpdate", myApplyList},
                                           {"#othersApplyList", "FriendOthersApplyListUpdate", othersApplyList},
                                           {"#blackList", "FriendBlackUpdate", blackList},
                                           {"#recentMatchList", "FriendMatchUpdate", recentMatchList}}) {
      if (const Value* players = reply.Find(key)) Load(list, *players, event);
    }
    if (ParseNumber<int>(reply["#friendOpError"].Text()) == kOtherIsFull) {
      TipsMar::Create("OtherFriendsListAlreadyFull", TipsType::Warning);
    }
  } catch (...) {
    Log::CurrentException("好友系统数据导入错误!");
  }
}

// ---------------------------------------------------------------- questions

bool FriendSysProfile::IsFriend(int playerId) const { return bool(Find(friendList, playerId)); }
Ref<PlayerFriendInfo> FriendSysProfile::GetFriendInfo(int playerId) const { return Find(friendList, playerId); }
int FriendSysProfile::GetFriendsCount() const { return static_cast<int>(friendList.size()); }
bool FriendSysProfile::IsFriendListFull() const {
  return GetFriendsCount() >= CfgDataCollection::Get<MiscCfgData>()->MaxFriendCount;
}
bool FriendSysProfile::IsMeApplyFriend(int otherPlayerId) const { return bool(Find(myApplyList, otherPlayerId)); }
bool FriendSysProfile::IsInBlackList(int playerId) const { return bool(Find(blackList, playerId)); }

// ---------------------------------------------------------------- friends

static bool IsUnlocked() {
  if (GameFuncMgr::IsFriendUnlocked()) return true;
  TipsMar::Create("FriendLocked", TipsType::Warning);
  return false;
}

void FriendSysProfile::ApplyForFriend(int otherPlayerId, const Action<>& refused) {
  const auto refuse = [=] {
    if (refused) refused();
  };
  if (!IsUnlocked() || IsFriend(otherPlayerId)) return refuse();
  if (IsMeApplyFriend(otherPlayerId)) return TipsMar::Create("ApplicationAlreadySent");
  Client::Request("ApplyForFriend", {otherPlayerId}).Then([=](const JsonRPCResult& result) {
    result.Success() ? TipsMar::Create("ApplicationAlreadySent") : refuse();
  });
}

void FriendSysProfile::ApplyForFriendBatch(const std::vector<int>& otherPlayerIdList, const Action<>& done) {
  if (!IsUnlocked()) return;
  std::vector<int> strangers = otherPlayerIdList;
  std::erase_if(strangers, [&](int playerId) { return IsFriend(playerId) || IsMeApplyFriend(playerId); });
  if (strangers.empty()) return;
  Client::Request("ApplyForFriendBatch", {Json::Write(ToValue(strangers))}).Then([=](const JsonRPCResult& result) {
    if (!result.Success()) return;
    TipsMar::Create("ApplicationAlreadySent");
    if (done) done();
  });
}

void FriendSysProfile::HandleFriendApply(int otherPlayerId, int op, const Action<>& done) {
  constexpr int kMost = 20;
  if (op == 1 && GetFriendsCount() >= kMost) {
    return TipsMar::Create("YourFriendsListAlreadyFull", TipsType::Warning);
  }
  Client::Request("HandleFriendApply", {otherPlayerId, op}).Then([=](const JsonRPCResult& result) {
    if (result.Success() && done) done();
  });
}

void FriendSysProfile::DissolveFriend(int friendId) {
  if (IsFriend(friendId)) Client::Request("DissolveFriend", {friendId});
}

// ---------------------------------------------------------------- blocked players

void FriendSysProfile::AddToBlackList(int playerId) { ChangeBlackList("AddToBlackList", playerId, "AddBlacklistSuc"); }
void FriendSysProfile::RemoveFromBlackList(int playerId) {
  ChangeBlackList("RemoveFromBlackList", playerId, "RemoveBlacklistSuc");
}
void FriendSysProfile::RecordAliasForTips(const std::string& alias) { aliasForTips = alias; }

void FriendSysProfile::ChangeBlackList(const char* call, int playerId, const std::string& tip) {
  Client::Request(call, {playerId}).Then([=, self = Ref(this)](const JsonRPCResult& result) {
    if (!result.Success()) return;
    const std::string alias = std::exchange(self->aliasForTips, "");
    if (!alias.empty()) TipsMar::Create(LanguageManager::GetValue(tip, alias));
    for (const char* chat : {"UpdateWorldMsg", "UpdateTeamMsg", "UpdateFriendMsg"}) Tell(chat);
  });
}

// ---------------------------------------------------------------- what is asked for

void FriendSysProfile::RequestRecommend() {
  Client::Request("GetRecommendFriends").Then([self = Ref(this)](const JsonRPCResult& result) {
    if (result.Success()) Load(self->recommendList, result["#recommendFriends"], "FriendRecommendUpdate");
  });
}
void FriendSysProfile::RequestSearch(const std::string& searchCond) {
  Client::Request("SearchFriends", {searchCond}).Then([self = Ref(this)](const JsonRPCResult& result) {
    if (result.Success()) Load(self->searchResultList, result["#searchFriends"], "FriendSearchResultUpdate");
  });
}
void FriendSysProfile::RequestRecentMatchList() { Client::Request("GetRecentMatchList"); }

void FriendSysProfile::TryFirstRequestRecommend() {
  if (!std::exchange(triedFirstRequestRecommend, true)) RequestRecommend();
}
void FriendSysProfile::TryFirstRequestRecentMatchList() {
  if (!std::exchange(triedFirstRequestRecentMatchList, true)) RequestRecentMatchList();
}
/// Others have changed something. The player hasn't asked for it, so none of his taps gets lost meanwhile.
void FriendSysProfile::RequestUpdateFriendSys(const std::string&) { Client::Tell("RequestUpdateFriendSys"); }
