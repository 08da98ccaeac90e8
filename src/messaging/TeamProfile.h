#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/type/Value.h"

/// A rank within a team.
enum class TeamTitleEnum {
  TITLE_NULL = 0,
  TITLE_TEAMMATE = 1,
  TITLE_OFFICER = 2,
  TITLE_DEPUTYCOMMANDER = 3,
  TITLE_COMMANDER = 4,
};

/// How players join a team.
enum class TeamTypeEnum {
  TeamType_Allow = 0,   // at once
  TeamType_Verify = 1,  // when an officer agrees
  TeamType_Closed = 2,
};

class TeamMember : public Object {
 public:
  int id = 0;
  std::string UserAlias, UserAvatar;
  int Exp = 0, Level = 1;
  int HonorValue = 0;
  TeamTitleEnum TeamTitle{};
  int64_t Vip = 0;
  int64_t JoinTeamTime = 0;  // seconds since 1970, as all times here
  /// The plane that the member shows in the team's fleet.
  int FleetPlaneId = 0, FleetCoatId = 0;

  void Load(const Value& member);
  std::string ToString() const;
};

/// What a member has bought for all others.
class TeamGift : public Object {
 public:
  int id = 0;
  int TycoonId = 0;  // who gave it
  std::string TycoonAilas;
  bool IsVip = false;
  int Quantity = 0;              // diamonds in each share
  int LeftCount = 0;             // shares
  std::vector<int> ReceiveInfo;  // who has taken one
  int64_t Time = 0;

  /// None when anything is missing.
  static Ref<TeamGift> Load(const Value& gift);
};

/// A player who would like to join.
class PendingData : public Object {
 public:
  int id = 0;
  int medal = 0;
  int64_t time = 0;
  std::string name, avatar;
  int exp = 0;  // his level
};

/// A team of players: the player's own, from `ProfileMgr::Get<TeamProfile>()`, or any other that a page looks at:
///   const auto team = New<TeamProfile>();
///   team->LoadTeam(result["RequestTeam"], -1);
/// Replies and commands keep the own one up to date, and the event "TeamProfileUpdate" tells of commands. It keeps the
/// last team's data when the player leaves: whether he is in one says `UserProfile::InTeam`.
class TeamProfile : public Object {
 public:
  static constexpr int TEAMID_NULL = 0;

  int id = TEAMID_NULL;
  std::string TeamName, TeamTag, TeamAvatar, TeamDesc;
  TeamTypeEnum TeamType{};
  int TeamRequire = 0;  // medals that a player needs
  int TeamCount = 0;    // the most members
  int TeamMemberCount = 0;
  int TotalHonorValue = 0;
  int TeamRank = -1;                           // -1: not told
  std::string TeamConvId;                      // of its chat; may be empty
  std::map<int, Ref<TeamMember>> TeamMembers;  // by player, like the next two; empty when only its size was told
  std::map<int, Ref<PendingData>> PendingList;
  std::map<int, int64_t> BlackList;      // until when they can't join
  std::vector<Ref<TeamGift>> TeamGifts;  // the newest first
  int64_t SN = 0;                        // what was loaded last; older data is ignored

  /// Takes in what a reply says of the player's team.
  void LoadProfile(const Dictionary& reply);
  /// What `team` doesn't name stays as it is. A serial of 0 or less always counts.
  void LoadTeam(const Value& team, int64_t sn);

  /// None for a player who isn't a member.
  Ref<TeamMember> GetTeamMember(int memberId) const;
  int64_t GetJoinTime(int memberId) const;
  TeamTitleEnum GetTeamTitle(int memberId) const;
  bool InTeam(int playerId) const { return TeamMembers.contains(playerId); }
  bool InPendingList(int playerId) const { return PendingList.contains(playerId); }
  bool InBlackList(int playerId) const;
  bool InBlackList(int playerId, int64_t& leftTime) const;
  bool CanEditTeam(int memberId) const;
  bool IsFull() const;
  /// Gifts of which the player can still take a share.
  int GetCanReceiveTeamGiftCount() const;

  std::string ToString() const;

 private:
  void LoadPendingList(const Value& requests);
  void LoadMembers(const Value& members);
  void LoadGifts(const Value& gifts);
};
