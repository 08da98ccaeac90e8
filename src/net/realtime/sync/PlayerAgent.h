#pragma once
#include "net/realtime/sync/PlaneAgent.h"

/// A plane that belongs to a player, or to a seat of the room that nobody has taken.
class PlayerAgent : public PlaneAgent {
 public:
  int Rank = 0;  // the place in the battle, once the mode has ranked its players
  // ---- what the server counts
  float Score = 0;  // as players see it: ten times the server's
  int CaptureFlagCount = 0, ReturnFlagCount = 0, CompleteCaptureFlagCount = 0;

  // ---- who the player is; empty where he has not told
  int Level() const;
  int Medal() const;
  std::string NickName() const;
  std::string Avatar() const;
  std::string TeamName() const;
  std::string TeamAvatar() const;
  std::string PlayerTag() const;

  /// Takes the server's number.
  void SetScore(float score);
  void UpdateUnitData(const DictionaryRef& data) override;

 protected:
  Ref<UnitBridge> Build() override;
};
