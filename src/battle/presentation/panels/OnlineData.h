#pragma once
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

class PlayerAgent;
namespace Realtime {
class CampScoreController;
}

// The scoreboards of the modes with a server. They follow the battle while they are open.

namespace TarnGUI {

/// A player. Each mode shows those of his numbers that count there.
class OnlineItemDataContext : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> Alias, TeamName, TeamAvatar;
  UIBinding::Property<int> Level;
  UIBinding::Property<int> Kill, Death, Assist, Damage, Point;
  UIBinding::Property<int> Guard;             // buildings that he has destroyed
  UIBinding::Property<int> Flag, FlagBearer;  // brought home, and returned
  UIBinding::Property<int> Rank;              // where everyone fights for himself
  UIBinding::Property<bool> IsTeammate;       // in those modes it marks the player of this client
  /// The best of the winners, once the battle is over.
  UIBinding::Property<bool> IsMvp;

  void SetUp(const Ref<::PlayerAgent>& player);
  void Update();
  /// Shows the player's tag, with what others say of him.
  void OnTapAlias();

  Ref<::PlayerAgent> PlayerAgent;
};

/// Two sides: the player's own stands on the left.
class OnlineScoreDataContext : public UIMonoContext {
 public:
  UIBinding::Property<std::string> Score;
  /// The sums of both sides.
  UIBinding::Property<int> LeftPoint, RightPoint;
  /// Nobody can help where one fights against one.
  UIBinding::Property<bool> HasAssist;
  UIBinding::Collection<OnlineItemDataContext> LeftDataList, RightDataList;
  /// Whether any plane of the battle adds something to its side.
  UIBinding::Property<bool> HasBonus;
  /// What the planes add is shown in the players' place.
  UIBinding::Property<bool> ShowBonus;
  void OnTapBonus();

  void Awake() override;
  void Update() override;

 private:
  void ChooseMvp();

  Ref<Realtime::CampScoreController> CampScore;
  Ref<PlayerAgent> _mvp;
};

// These are alike, but scripts can change that of one mode alone.
class PVPDataContext : public OnlineScoreDataContext {};
class BDBDataContext : public OnlineScoreDataContext {};
class CFBDataContext : public OnlineScoreDataContext {};
class TSCDataContext : public OnlineScoreDataContext {};

/// All players by their rank.
class SCDataContext : public UIMonoContext {
 public:
  UIBinding::Collection<OnlineItemDataContext> LeftDataList, RightDataList;

  void Awake() override;
  void Update() override;
  void UpdateData();

 private:
  double _lastUpdateTime = 0;
};

/// What a plane adds for its side.
class DataAttributeText : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> Text;
  /// False when another plane adds more of the same: only the greatest bonus counts.
  UIBinding::Property<bool> Effective;
};

/// What the planes of both sides add.
class AddPropertiesContext : public UIMonoContext {
 public:
  UIBinding::Collection<DataAttributeText> LeftAttribute, RightAttribute;

  void Awake() override;
};

}  // namespace TarnGUI
