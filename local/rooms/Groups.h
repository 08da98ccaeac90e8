#pragma once
#include <set>
#include <string>
#include <vector>

#include "local/rooms/RoomServer.h"
#include "server/player/GameFuncMgr.h"

enum class GameMode;

/// Players who gather before a battle, and are matched with others. Groups keep the order in which they were made.
class Groups {
 public:
  using Peer = RoomServer::Peer;

  explicit Groups(RoomServer& server) : _server(server) {}

  void Hear(Peer from, const RoomServer::Visitor& visitor, uint8_t code, const Dictionary& request);
  /// The connection has ended.
  void Forget(Peer peer);
  void Leave(Peer peer);
  void Step();

  /// A player of the services has been invited, and comes soon. The seat may be -1.
  void Expect(int player, const std::string& group, int seat);
  /// One of the player's friends, whom the services play, sits down in a group and asks him to come, too.
  void InviteByFriend(int player);

 private:
  struct Member {
    int Player;
    Peer Connection;  // 0: the services play him
    Dictionary Record;

    bool IsReal() const { return Connection != 0; }
    int Seat() const;
    bool IsReady() const;
  };
  struct Group {
    std::string Id;
    Dictionary Properties;
    std::vector<Member> Members;  // the master is the first real player, or else the one who has made it
    int Master = 0;
    int64_t MatchesSince = 0;  // 0: it isn't looking for others
    int64_t NextGuest = 0;     // when a player of the services joins who has seen it in the list
    int64_t ReadySince = 0;    // 0: not all members are ready

    GameMode Mode() const;
    size_t Size() const;
    /// Whether others read of it in the list. Nobody can join a group that looks for others already.
    bool IsListed() const;
    /// Newcomers meet pilots of the services alone.
    bool MeetsAIOnly() const;
    bool HasReal() const;
    bool IsReady() const;  // all but the master are
    std::vector<int> FreeSeats() const;
  };
  struct Guest {
    int Player;
    std::string Group;
    int Seat;
    int64_t At;
  };

  // ---- requests
  void Create(Peer from, int player, const Dictionary& request);
  void Join(Peer from, int player, const Dictionary& request);
  void Change(Group& group, Member& member, const Dictionary& request);
  void ChangeGroup(Group& group, const Dictionary& wish) const;
  void Advertise(Group& group, const Member& member, const Dictionary& wish) const;
  void Sign(Group& group, const Member& member) const;
  void StartMatch(Group& group, const Member& member);
  void StartNow(Group& group);

  // ---- members
  /// What keeps a member from a mode: his own client asks the same. Players of the services may play all.
  ModeLock LockOf(const Member& member, GameMode mode) const;
  /// Members who may not fly any more aren't ready either: their reputation has fallen, or the day is over.
  void CheckReady(Group& group);
  /// What others may know of a player. His planes and weapons are as his client has `told` them; his name and level
  /// come from the world.
  Dictionary RecordOf(const Player& player, const Dictionary& told) const;
  void Add(Group& group, Member member, int seat);
  void Remove(Group& group, const Member& member);
  void CancelMatch(Group& group);
  void End(const Group& group);
  Group* Find(const std::string& id);
  Group* Of(Peer peer);

  // ---- what members hear
  void Tell(const Group& group, uint8_t code, Dictionary content) const;
  /// Tells an event together with the group and all its members.
  void Show(const Group& group, uint8_t code, Dictionary content = {});
  void Refuse(Peer to, uint8_t code, uint8_t result) const;
  Dictionary Entry(const Group& group) const;
  void Subscribe(Peer peer, bool listens);
  void TellList(const std::string& id, const Dictionary& entry) const;

  // ---- what goes by the clock
  void Match();
  bool Match(const std::vector<Group*>& waiting);
  void Begin(GameMode mode, const std::vector<std::pair<Group*, uint8_t>>& sides);
  Dictionary SettingsOf(GameMode mode, const Group& group);
  void PlayGuests();
  void Come(const Guest& guest);
  static Dictionary ChoicesOf(const Player& player);
  void KeepListFilled();
  void MakeScripted(GameMode mode, size_t members);
  bool IsBusy(int player) const;
  int FreeStranger();  // 0: all are busy

  RoomServer& _server;
  std::vector<std::unique_ptr<Group>> _groups;
  std::vector<Guest> _guests;
  std::set<Peer> _readers;  // of the list
};
