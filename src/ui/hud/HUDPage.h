#pragma once
#include <map>

#include "battle/units/flight/controls/PresentSwipeGesture.h"
#include "ui/hud/CommandContext.h"
#include "ui/pages/AbstractPage.h"

enum class GameMode;
class AudioSource;
class ColorSmoke;
class Graphic;
class HUDTopDataAdapter;
class PlayerPlaneAction;
class TouchJoyStick;

namespace TarnGUI {

class KeyPostionAdapter;

/// What the player sees and touches in a battle. It keeps nothing of the plane: each frame it asks for the plane's
/// state, and what the player does goes on to `FightOperateController`.
class HUDPage : public AbstractPage {
 public:
  // ---- the plane
  Property<float> LifeProgress, EnergyProgress;
  /// The bar that shrinks when a missile has hit.
  Property<float> LastLifeProgress;
  /// Whether the energy's bar blinks as a warning.
  Property<bool> EnergyAnimEnable;
  Property<int> Speed, Height;
  Property<bool> InSpeedUp, InSpeedDown;
  /// Whether these buttons are held.
  Property<bool> HoldsCannon, HoldsSpeedUp, HoldsSpeedDown;
  /// Whether the player steers by a stick on the screen, not by tilting.
  Property<bool> IsControlPad;

  // ---- weapons
  Property<bool> EnableMissile, EnableMissileGr;
  Property<bool> MissileReloaded, MissileGrReloaded, DecoyReloaded;
  /// 0 is endless.
  Property<int> MissileLeftAmount, MissileGrLeftAmount, CannonLeftAmount, DecoyLeftAmount;
  Property<std::string> MissileSprite, MissileGrSprite, CannonSprite;
  Property<float> CannonHeatBarVal;

  // ---- following a target
  Property<bool> DFMVisible, CanDFM, ForbiddenUse;

  // ---- lives
  Property<int> LeftLifeAmt, ReviveTime;
  Property<bool> LifeVisible, ReviveTipVisible;

  // ---- the connection
  Property<bool> ShowPing;
  Property<std::string> Ping;
  Property<Color> PingColor;
  /// Whether the player has lost the connection to the room, and is on his way back.
  bool IsOutOfRealtimeRoom = false;

  // ---- coloured smoke
  Property<bool> YGVisible, CanChangeYG;
  Property<std::string> YGIcon;
  Property<int> YGAmt;
  Property<float> YGHeatVal;

  // ---- commands to others
  Collection<CommandContext> CommandList;
  Property<bool> CommandListVisible;

  // ---- what else there is
  Property<bool> ExpActive, GoldActive, AttackActive, ArmorActive;  // boosts
  Property<bool> InWatching, InLongTimeWatching, CanSwitchPlayer;
  Property<bool> SecTipsVisible;
  Property<bool> CanShowData;
  Property<bool> CanRecord, Recording;
  Property<bool> IsBDB;
  Property<int> RedKill, BlueKill;

  // ---- parts of the template
  Ref<HUDTopDataAdapter> TopDataAdapter;
  Ref<SceneObject> armorTweenRect;
  std::vector<Ref<KeyPostionAdapter>> keyButtons;
  /// Shown over buttons while those are pressed.
  std::vector<Ref<Graphic>> btnClickMask;
  Ref<Graphic> MissileClickMask;
  Ref<::TouchJoyStick> TouchJoyStick;

  void Validate() override;
  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void Update() override;
  void OnPause(bool left) override;

  // ---- what the battle tells
  /// Warns when the battle's end is near. `time` is in seconds.
  void DoUpdateTime(float time);
  void EnableEnergyAnim(bool active);
  void GameOver();
  void ResetBtnClickMask();
  /// Moves the buttons to where the player wants them.
  void RefreshKeyPos();

  // ---- weapons
  void ClickMissile();
  void ReleasMissile();
  void ClickMissileGr();
  void CannonBtnPress();
  /// The player's plane stops firing its cannon.
  void CannonBtnRelease();
  void ClickDecoy();

  // ---- speed: lasts as long as the button is held. When the player steers by tilting, fingers switch it by taps
  void ClickSpeedUp();
  void ClickSpeedDown();
  void SpeedUpPress();
  void SpeedUpRelease();
  void SpeedDownPress();
  void SpeedDownRelease();

  // ---- other buttons
  void ClickDFM();
  void OnSwitchCamera();
  void ClickRecord();
  void ClickSwitchPlayer();
  void ClickExit();
  void OnTapCommand();
  void OnTapPause();
  void ShowData();
  void InitCommandList();

  // ---- coloured smoke: one colour burns at a time
  void InitColorSmoke();
  void ClickYG();
  void ChangYG();
  int GetColorSmokeDisplayAmount(int id) const;
  static std::string GetColorSmokeResId(int id);
  void StartCheckActiveColorSmoke();
  void UpdateColorSmokeInfo();

  // ---- a hit
  void EnableArmorAnim(float hp, float damage);
  /// How much `hp` is of the plane's full health, 0 to 1.
  float GetHpProgress(float hp) const;

  // ---- each frame
  void UpdateSpeedAndHeight();
  void UpdatePing();
  void PlayCannonFireSound();
  void StopCannonAudio();

 private:
  static constexpr int MaxColorSmokeId = 12;
  static constexpr int Unknown = 2147483647;  // shows nothing

  void IsControlPadPropertyChange(bool forceChange);
  void OnNewLife();
  // ---- what is held
  void ObeyHeld();
  /// Lets held buttons act again when the plane has flown in, a new round begins, or the cannon has cooled.
  void ResumeHeld(const Ref<PlayerPlaneAction>& plane);
  /// When one of the two speed buttons is released, the other one acts again if it is still held.
  void KeepSpeed();
  void OnFingerSwipe(const Ref<PresentSwipeGesture>& gesture);
  void EarlyExit();

  Ref<PlayerPlaneAction> LivePlane();
  void UpdatePlane(const Ref<PlayerPlaneAction>& plane);
  void UpdateWeapons(const Ref<PlayerPlaneAction>& plane);
  void UpdateLives();

  GameMode _mode{};
  Ref<PlayerPlaneAction> _plane;
  int _lives = 1;
  int _missileId = 0, _missileGrId = 0, _cannonId = 0;  // whose pictures are shown
  int _missilesLeft = Unknown, _missilesGrLeft = Unknown, _cannonLeft = Unknown, _decoysLeft = Unknown;
  float planeSpeedDisplayScale = 1;
  double _lastSpeed = -1, _lastPing = -1;  // when speed and ping were last shown
  float _lastTime = 0;                     // of the battle's clock
  bool _waitsForPlayer = false;            // the game is paused until the player is back
  bool _isFlownIn = false;

  Ref<AudioSource> _cannonAudio;
  int _cannonAudioId = 0;

  int currentYGId = 0;
  std::map<int, int> _smokes;  // how many of each colour
  float colorSmokeSustain = 0;
  Ref<ColorSmoke> _watchedSmoke;
  bool _watchesSmoke = false;
};

}  // namespace TarnGUI
