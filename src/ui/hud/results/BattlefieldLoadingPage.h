#pragma once
#include <map>

#include "engine/ui/graphics/RawImage.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// A player who is on his way into the battle.
class BattlefieldLoadingItem : public ItemContext {
 public:
  Property<std::string> UserAlias, PlaneName;
  Property<bool> IsTeammate;
  Property<float> Progress;
  Property<std::string> UserAvatar, PlaneIcon, TeamAvatar;
  /// True, despite its name, if the player has several planes: `Plane1` and `Plane2` are the others.
  Property<bool> IsOnePlane;
  Property<std::string> Plane1, Plane2;
  Property<std::string> MissileIcon, CannonIcon;
  std::string UserId;

  BattlefieldLoadingItem() = default;
  /// From the properties that the room sends of a player: see `CloudMsgKey`.
  BattlefieldLoadingItem(const Dictionary& properties, bool isTeammate);
};

/// Shows before an online battle who takes part, and how far each player has loaded. The exact progress isn't known: a
/// bar moves slowly up to some point, and fills once the room has said that its player is ready.
class BattlefieldLoadingPage : public AbstractPage {
 public:
  struct ProgressState {
    float Progress = 0;  // 0 to 1
    float Speed = 0;     // a second
    float Max = 1;
  };

  Property<std::string> GameRule, TerrainNameText, GameModeText;
  /// Whether the players above fight those below.
  Property<bool> HasSides;
  Collection<BattlefieldLoadingItem> TopList, BottomList;

  void OnCreate() override;
  void Update() override;
  Routine EndLoadingDisplay();

 private:
  void AddPlayers();
  void AddProgress(const Dictionary& player);
  void LiftLimits(float elapsed);

  double _startTime = 0;
  std::map<std::string, float> _virtualPlayerLoadedTimes;  // by user id: seconds until a seat without a player is ready
  std::map<std::string, ProgressState> _loadingProgressDict;
  float _maxWaitTime = 20;
};

/// The picture behind a loading page.
class GameLoadingBKGBinding : public Component {
 public:
  Ref<RawImage> picture;

  void Awake() override;
};

}  // namespace TarnGUI
