#pragma once
#include "battle/presentation/panels/InGameTopData.h"
#include "ui/binding/Collection.h"

class Unit;
namespace Realtime {
class CampScoreController;
}

// The panels of the modes with a server. They show what the server has said last.

namespace TarnGUI {

/// The score of both sides: the player's own is on the left.
class CampScoreInGameTopData : public TimeInGameTopData {
 public:
  UIBinding::Property<int> LeftScore, RightScore;

  void Init(::GameMode gameMode) override;
  void Update() override;

 private:
  Ref<Realtime::CampScoreController> _campScore;
};
class InGameTopData_Ver : public CampScoreInGameTopData {};

/// How many of its hit points a unit still has.
class TopHpContext : public UIBinding::ItemContext {
 public:
  UIBinding::Property<float> HPProgress;  // 0 to 1
  UIBinding::Property<bool> IsMate;

  void Setup(const Ref<Unit>& unit);
  void Update();

 private:
  Ref<Unit> _unit;
};

/// The score, and the hit points of all buildings of the bases.
class InGameTopData_BDB : public CampScoreInGameTopData {
 public:
  UIBinding::Collection<TopHpContext> BlueList, RedList;  // the player's side, and the other one

  void Init(::GameMode gameMode) override;
  void Update() override;
};
/// The score, and the hit points of all players. The first ones stand in the middle.
class InGameTopData_TSC : public CampScoreInGameTopData {
 public:
  UIBinding::Collection<TopHpContext> BlueList, RedList;

  void Init(::GameMode gameMode) override;
  void Update() override;
};

/// One of the flags that a side needs.
class TopFlagContext : public UIBinding::ItemContext {
 public:
  UIBinding::Property<bool> Got, IsMate;
};
class InGameTopData_CFB : public CampScoreInGameTopData {
 public:
  UIBinding::Collection<TopFlagContext> BlueList, RedList;

  void Init(::GameMode gameMode) override;
  void Update() override;
};

/// Everyone against everyone.
class InGameTopData_SC : public TimeInGameTopData {
 public:
  // ---- the player himself
  UIBinding::Property<int> Score, Rank;
  UIBinding::Property<float> HPProgress;

  UIBinding::Collection<TopHpContext> RedList;  // all others

  void Init(::GameMode gameMode) override;
  void Update() override;
};

}  // namespace TarnGUI
