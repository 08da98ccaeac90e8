#pragma once
#include "ui/hud/markers/ScreenMark.h"

class CanvasGroup;
class Image;
class LockRectMove;
class NetworkDisplayParams;
class PlayerAgent;
class Text;
class UnitManager;

/// The mark over a unit: who it is, how much it still bears, and how far the player's lock on it is.
class TargetRect : public ScreenMark {
 public:
  // ---- parts of the template
  Ref<Text> AliasText, RankText, ScoreText;
  Ref<SceneObject> RankObj, ScoreBoxObj;
  Ref<Image> BloodBKG, BloodBar;
  Ref<Image> UnlockedMark;  // what kind of unit it is
  Ref<Image> LockRect;
  Ref<::LockRectMove> LockRectMove;
  Ref<SceneObject> Below;       // makes room for that frame
  Ref<CanvasGroup> Texts;       // all that lies there
  Ref<Image> WhatBg, WhatIcon;  // what it carries
  Ref<Image> Wifi;              // bad when its player can hardly be heard

  // ---- own side and enemies
  Color MateColor{65 / 255.f, 160 / 255.f, 215 / 255.f, 1}, OppoColor{1, 0, 0, 1};
  Color MateAliasColor{1, 1, 1, 1}, OppoAliasColor{1, 1, 1, 1};
  Color MateUnlockedMarkColor{65 / 255.f, 160 / 255.f, 215 / 255.f, 1}, OppoUnlockedMarkColor{1, 0, 0, 1};
  /// In battles against warships.
  Color CannonBatteryColor{1, 235 / 255.f, 4 / 255.f, 1};

  void InitTarget(const Ref<UnitManager>& unit);
  /// One frame. False when the unit is gone.
  bool UpdateTargetRect();
  /// Scripts of servers may replace it here, not in the base.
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

  // ---- its name and health, which may lie over those of another one
  bool HasTexts() const;
  bool IsOver(const TargetRect& other) const;
  /// The one with less is more important to the player.
  float Farness() const;
  /// One frame of their coming or going.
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
  bool _hasPeak = false;          // news of him have come late
  double _peakTime = 0;           // since then, by the game's time
  Ref<NetworkDisplayParams> _networkDisplayParams;
  float _textWidth = 0;
  bool _showsTexts = true;
};
