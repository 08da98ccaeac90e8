#pragma once
#include "ui/hud/markers/ScreenMark.h"

class CanvasGroup;
class Image;
class LockRectMove;
class NetworkDisplayParams;
class PlayerAgent;
class Text;
class UnitManager;

/// The mark over a unit: who it is, how much health it has left, and how far the player's lock on it has got.
class TargetRect : public ScreenMark {
 public:
  // ---- parts of the template
  Ref<Text> AliasText, RankText, ScoreText;
  Ref<SceneObject> RankObj, ScoreBoxObj;
  Ref<Image> BloodBKG, BloodBar;
  Ref<Image> UnlockedMark;  // what kind of unit it is
  Ref<Image> LockRect;
  Ref<::LockRectMove> LockRectMove;
  Ref<SceneObject> Below;       // moves down when that frame is there
  Ref<CanvasGroup> Texts;       // all texts below the mark
  Ref<Image> WhatBg, WhatIcon;  // what the unit carries
  Ref<Image> Wifi;              // shown when the connection to its player is bad

  // ---- own side and enemies
  Color MateColor{65 / 255.f, 160 / 255.f, 215 / 255.f, 1}, OppoColor{1, 0, 0, 1};
  Color MateAliasColor{1, 1, 1, 1}, OppoAliasColor{1, 1, 1, 1};
  Color MateUnlockedMarkColor{65 / 255.f, 160 / 255.f, 215 / 255.f, 1}, OppoUnlockedMarkColor{1, 0, 0, 1};
  /// In battles against warships.
  Color CannonBatteryColor{1, 235 / 255.f, 4 / 255.f, 1};

  void InitTarget(const Ref<UnitManager>& unit);
  /// Called each frame. False when the unit is gone.
  bool UpdateTargetRect();
  /// Declared here, too, so that scripts of servers can replace it for these marks alone.
  void SetVisiable(bool visiable) override;

  // ---- its parts
  void SetLockSprite(const char* sprite, Color color);
  void SetIcon(const char* icon, const char* background);
  void SetAlias(const std::string& alias);
  void SetAliasColor(Color color);
  void SetBloodScale(float scale);
  void SetBlood(float blood);
  void UpdateRank();
  void UpdateFlagState();
  void UpdateNetworkState();

  // ---- its name and health, which may overlap those of other marks
  bool HasTexts() const;
  bool IsOver(const TargetRect& other) const;
  /// Of marks that overlap, the one with the lowest value keeps its texts.
  float Farness() const;
  /// Called each frame: fades the texts in or out.
  void FadeTexts(bool shown);

  // ---- the frame of the player's lock
  void Locking(float distance, float time);
  void Locked();
  void UnLock();

  void Awake() override;

 private:
  void ShowLock(bool frame, bool mark);
  void ShowPlane(bool isMate);
  void ShowBuilding(bool isMate);

  Ref<UnitManager> _unitManager;
  Ref<SceneObject> _targetTransform;
  Ref<PlayerAgent> _playerAgent;  // none offline
  bool _hasPeak = false;          // news of this player came late
  double _peakTime = 0;           // when they did, in game time
  Ref<NetworkDisplayParams> _networkDisplayParams;
  float _textWidth = 0;
  bool _showsTexts = true;
};
