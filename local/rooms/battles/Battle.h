#pragma once
#include <memory>

#include "config/places/TerrainName.h"
#include "local/rooms/Match.h"
#include "local/rooms/battles/Pilot.h"

/// The room in which a battle is played. The server counts and decides; what flies is flown by clients, and all pilots
/// of the services by the room's master. Each mode derives from this class, and says what brings points and when it is
/// over. Times are milliseconds of the battle's clock.
class Battle : public ServedRoom {
 public:
  Battle(RoomServer& server, const Match& match);

  int Refuses(int player) const override;
  bool Awaits(int player) const override;
  void Enter(Seat& seat, bool returned) override;
  void Leave(Seat& seat, bool keepsPlace) override;
  void Hear(Seat& from, uint8_t code, const Value& content) override;
  bool HearState(Seat& from, int view, StateStream state) override;
  bool AcceptsMaster(int actorNr) const override { return actorNr == _nextMaster; }
  void Step() override;
  bool IsOver() const override;

 protected:
  // ---- what a mode decides
  /// All units that are there besides the pilots' planes.
  virtual void AddUnits() {}
  /// The clock starts.
  virtual void Begin() {}
  /// A player is about to see the battle, and knows its units already.
  virtual void Welcome(const Seat& /*seat*/) {}
  /// A unit has fallen, or a pilot has given up one of his lives. The killer is none for both, and after a crash.
  virtual void CountDeath(BattleUnit& /*victim*/, BattleUnit* /*killer*/) {}
  /// Whether the result is certain, so that the battle ends.
  virtual bool IsDecided() const = 0;
  /// Whether nobody is ahead when the time is over. Then overtime begins.
  virtual bool IsEven() const { return false; }
  /// Called again and again, for all else that goes by the clock.
  virtual void GoOn() {}
  /// Whether hits count, and the dead return.
  virtual bool IsFought() const { return true; }
  /// A request that only this mode knows. Throws for one that nobody knows.
  virtual void HearRequest(const Seat& from, BattleUnit& unit, uint8_t code);
  /// A player has dropped out: nobody flies his plane.
  virtual void Abandon(BattleUnit& /*unit*/) {}
  /// What all clients show of the battle: its score.
  virtual Dictionary Info() const;
  /// How it has ended, for the report.
  virtual Dictionary Outcome() const { return {}; }

  // ---- for modes
  int Clock() const;
  BattleUnit& AddUnit(Camp side);
  /// Lets a unit begin a life at this place, with all its strength.
  void Bear(BattleUnit& unit, const Ref<Coord>& place);
  Ref<Coord> BirthPlace(const Pilot& pilot) const;
  BattleUnit* FindUnit(int hashCode) const;
  /// To everybody who sees the battle.
  void Announce(uint8_t code, const Value& content);
  /// Tells everybody what has changed since the last time.
  void TellNews();
  List DescribeAll() const;

  const GameMode Mode;
  const TerrainName Terrain;
  const int AllLives;
  std::vector<std::unique_ptr<BattleUnit>> Units;
  std::vector<Pilot> Pilots;
  bool InOvertime = false;
  int RoundBegan = 0;  // when all have begun another life, also who had not fallen; 0 in the first round

 private:
  enum class Phase { Gathering, Loading, Running, Over };
  void GoTo(Phase phase);

  // ---- how it begins
  void Open();
  void Invite(const Seat& seat) const;
  bool IsAnybody(Presence where) const { return std::ranges::count(Pilots, where, &Pilot::Where) > 0; }
  void TellWhoHasLoaded() const;
  void StartClock();
  Pilot& PilotOf(const Seat& seat);
  void Load(Seat& seat, Pilot& pilot);
  bool HasMissedRound(const Seat& seat) const;
  void ShowMissed(const Seat& seat) const;

  // ---- what clients tell
  bool Controls(const Seat& seat, const BattleUnit& unit) const;
  BattleUnit& Controlled(const Seat& seat, const Dictionary& record) const;
  void Fire(const Seat& from, uint8_t code, const Dictionary& record);
  void NoteUse(const Seat& from, uint8_t code, const Dictionary& record);
  void Relay(const Seat& from, uint8_t code, const Value& content);
  void PassCommand(const Seat& from, const Dictionary& record);
  void CompareClocks(const Seat& from, const Dictionary& answer) const;
  void GiveUp(const Seat& from, const Dictionary& record);
  void TakeLives(BattleUnit& unit);
  void TakeFromMissing(const std::function<bool(const Pilot&)>& counts);

  // ---- hits
  void Hit(const Seat& from, const Dictionary& record);
  void Crash(const Seat& from, const Dictionary& record);
  bool IsOfPresentLife(const BattleUnit& unit, const Seat& from, const Dictionary& crash) const;
  void Kill(BattleUnit& victim, BattleUnit* killer);
  void ReturnTheDead();
  Ref<Coord> PlaceToReturn(const BattleUnit& unit) const;
  float ScoreOf(const BattleUnit& unit) const;

  // ---- the clock
  void EachSecond();
  void WatchMaster();
  int EndsAt() const;

  // ---- the end
  bool Answers(const Pilot& pilot) const;
  bool KnowsResult(const Pilot& pilot) const;
  int TimeAway(const Pilot& pilot) const;
  bool MayCome(const Pilot& pilot) const;
  bool HasMissedLittle(const Pilot& pilot) const;
  void Finish();
  void TellResults();
  Dictionary Report() const;
  void Pay(Pilot& pilot);

  const Dictionary _settings;
  const int _draw;  // the seed of all rewards
  Phase _phase = Phase::Gathering;
  int64_t _phaseSince;  // by the server's clock
  int _seconds = 0;     // of the battle's clock, that have passed
  int _endedAt = 0;
  int64_t _closesAt = 0;  // the room, at the latest, by the server's clock; known when the battle is over
  List _kills;            // for the report
  Dictionary _toldInfo;

  int _nextMaster = 0;
  int64_t _lastFlown = 0;  // when the master has last told of an AI pilot, by the server's clock
};
