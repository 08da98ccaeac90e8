#include "ui/hud/markers/TargetRect.h"

#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/UnitManager.h"
#include "config/modes/GameMode.h"
#include "core/content/SpriteCache.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/text/Text.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/NetworkDisplayParams.h"
#include "net/realtime/sync/PlayerAgent.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/TextInterceptionMgr.h"
#include "ui/hud/markers/LockRectMove.h"

using Tarn::UnitType;

void TargetRect::Awake() {
  ScreenMark::Awake();
  _networkDisplayParams = NetworkDisplayParams::GetParams();
}

// ---------------------------------------------------------------- who it is

void TargetRect::InitTarget(const Ref<UnitManager>& unit) {
  _unitManager = unit;
  _targetTransform = unit->Root();
  _visiable = _showsTexts = true;
  Texts->Alpha = 1;
  Owner().SetLocalScale(glm::vec3(1));

  const GameMode mode = BattleContext::GameMode;
  const auto pilot = unit->Action.As<AIPlaneAction>();
  const bool hasScore = mode == GameMode::LEVEL_RACE_X2 && pilot && pilot->BindScore >= 1;
  ScoreBoxObj->SetActive(hasScore);
  if (hasScore) ScoreText->Content = LocalNumbers::Text(pilot->BindScore);
  RankObj->SetActive(mode == GameMode::REALTIME_ACT_SC || mode == GameMode::REALTIME_ACT_MELEE);
  WhatBg->Owner().SetActive(false);

  const bool isMate = BattleContext::IsPlayerTeamate(unit->Camp);
  switch (unit->UnitType) {
    case UnitType::Plane:
      ShowPlane(isMate);
      break;
    case UnitType::CannonBattery:
    case UnitType::MissileBattery:
      SetLockSprite("Mark_3", mode == GameMode::LABS_NAVAL_BATTLE ? CannonBatteryColor
                              : isMate                            ? MateUnlockedMarkColor
                                                                  : OppoUnlockedMarkColor);
      SetAlias("");
      SetBloodScale(0.65f);
      break;
    case UnitType::Building:
      ShowBuilding(isMate);
      break;
    default:
      break;
  }

  const bool isOnline = GameRoomMgr::IsOnlineGame() && BattlefieldMgr::Exist();
  _hasPeak = false;
  _playerAgent = isOnline ? BattlefieldMgr::Inst()->GetPlayerAgent(unit->HashCode) : nullptr;
  Wifi->SetEnabled(false);
  BloodBar->Color = isMate ? MateColor : OppoColor;
  UnLock();
}

void TargetRect::ShowPlane(bool isMate) {
  if (_unitManager->IsBoss()) {
    SetLockSprite("Mark_2", OppoUnlockedMarkColor);
  } else {
    SetLockSprite("Mark_1", isMate ? MateUnlockedMarkColor : OppoUnlockedMarkColor);
  }
  const bool isTutorial = BattleContext::GameMode == GameMode::TUTORIAL;
  SetAlias(isTutorial ? LanguageManager::GetValue("EnemyPlane") : _unitManager->NickName);
  SetAliasColor(isMate && !isTutorial ? MateAliasColor : OppoAliasColor);
  SetBloodScale(1);
}

void TargetRect::ShowBuilding(bool isMate) {
  SetLockSprite("Mark_4", isMate ? MateUnlockedMarkColor : OppoUnlockedMarkColor);
  SetIcon("Icon_Base", isMate ? "Radar_Teammate_2" : "Radar_Enemy_2");
  SetAlias(isMate ? "" : LanguageManager::GetValue("Target"));
  SetAliasColor(isMate ? MateAliasColor : OppoAliasColor);
  SetBloodScale(1);
}

static void ShowSprite(const Ref<Image>& image, const char* name) {
  const auto sprite = SpriteCache::Get(name);
  if (image->Sprite == sprite) return;
  image->Sprite = sprite;
  image->SetNativeSize();
}

void TargetRect::SetLockSprite(const char* sprite, Color color) {
  UnlockedMark->Color = color;
  ShowSprite(UnlockedMark, sprite);
}
void TargetRect::SetIcon(const char* icon, const char* background) {
  WhatBg->Owner().SetActive(true);
  ShowSprite(WhatBg, background);
  ShowSprite(WhatIcon, icon);
}
void TargetRect::SetAlias(const std::string& alias) {
  constexpr float kWidth = 240;
  AliasText->Content = TextInterceptionMgr::InterceptionText(InputFilter::OneLine(alias), kWidth, 24, 0);
  constexpr float kHealthWidth = 88;
  _textWidth = alias.empty() ? 0 : std::max(kHealthWidth, AliasText->PreferredWidth(AliasText->Content.Get()));
}
void TargetRect::SetAliasColor(Color color) { AliasText->Color = color; }
void TargetRect::SetBloodScale(float scale) {
  if (BloodBKG) BloodBKG->Owner().SetLocalScale(glm::vec3(scale));
}
void TargetRect::SetBlood(float blood) { BloodBar->FillAmount = blood; }

// ---------------------------------------------------------------- each frame

void TargetRect::SetVisiable(bool visiable) { ScreenMark::SetVisiable(visiable); }

bool TargetRect::UpdateTargetRect() {
  if (BattleManager::IsGameOver() || BattleManager::IsMoviePlaying()) {
    Park();
    return true;
  }
  if (!_targetTransform || !_unitManager || !_unitManager->IsAlive()) {
    Park();
    return false;
  }
  if (!_visiable) {
    Park();
    return true;
  }
  if (PlaceOver(_targetTransform->Position())) SetBlood(_unitManager->Action->GetHpProgress());
  if (_unitManager->UnitType == UnitType::Plane) {
    UpdateRank();
    UpdateFlagState();
  }
  UpdateNetworkState();
  return true;
}

void TargetRect::UpdateRank() {
  if (_playerAgent && RankObj->Active()) RankText->Content = LocalNumbers::Format("#{0}", _playerAgent->Rank);
}

/// A plane carries the flag of the other side, so the icon has that side's colour.
void TargetRect::UpdateFlagState() {
  if (_unitManager->CaptureFlag) {
    SetIcon("Icon_Flag", BattleContext::IsPlayerTeamate(_unitManager->Camp) ? "Radar_Enemy_2" : "Radar_Teammate_2");
  } else if (WhatBg->Owner().ActiveSelf()) {
    WhatBg->Owner().SetActive(false);
  }
}

void TargetRect::UpdateNetworkState() {
  if (!_playerAgent) return;
  const bool isInactive = _playerAgent->IsInactive();
  const bool isLate = _playerAgent->IsExtrapolation();
  if (isLate && !_hasPeak) _peakTime = Clock::Game();
  _hasPeak = isLate || (_hasPeak && Clock::Game() - _peakTime <= _networkDisplayParams->PeakFlagDuration);
  const bool isBad = isInactive || _hasPeak || RealtimeClient::Rooms()->Ping() > _networkDisplayParams->WorsePing;
  if (isBad) Wifi->Sprite = SpriteCache::Get(isInactive ? "Wifi_Gray" : "Wifi_Yellow");
  if (Wifi->Enabled() != isBad) Wifi->SetEnabled(isBad);
}

// ---------------------------------------------------------------- its texts and those of others

bool TargetRect::HasTexts() const { return _textWidth > 0 && !IsParked(); }

bool TargetRect::IsOver(const TargetRect& other) const {
  constexpr float kHeight = 44, kRoom = 24;  // hidden texts only return when there is more room than they need
  const auto place = [](const TargetRect& mark) {
    return glm::vec2(mark.Owner().LocalPosition() + mark.Below->LocalPosition());
  };
  const glm::vec2 between = glm::abs(place(*this) - place(other));
  const float room = other._showsTexts ? 0 : kRoom;
  return between.x < (_textWidth + other._textWidth) / 2 + room && between.y < kHeight + room;
}

float TargetRect::Farness() const {
  constexpr float kClearlyNearer = 0.75f;  // or the texts of two planes side by side would alternate
  const auto camera = CameraManager::Viewer();
  if (LockRect->Enabled() || !camera) return 0;
  return glm::distance(camera->Owner().Position(), _targetTransform->Position()) * (_showsTexts ? kClearlyNearer : 1);
}

void TargetRect::FadeTexts(bool shown) {
  constexpr float kSeconds = 0.2f;
  _showsTexts = shown;
  Texts->Alpha = std::clamp(Texts->Alpha + (shown ? 1 : -1) * Clock::Frame() / kSeconds, 0.f, 1.f);
}

// ---------------------------------------------------------------- the player's lock

void TargetRect::ShowLock(bool frame, bool mark) {
  constexpr float kTight = -36, kWide = -62;
  LockRect->SetEnabled(frame);
  UnlockedMark->SetEnabled(mark);
  if (Below) Below->SetLocalPosition({0, frame ? kWide : kTight, 0});
}

void TargetRect::Locking(float, float time) {
  if (LockRectMove) LockRectMove->StartMove(time);
  ShowLock(true, true);
}
void TargetRect::Locked() {
  if (LockRectMove) LockRectMove->ResetToNormal();
  ShowLock(true, false);
  UnitsAudioHelper::PlayeUIClip("MissileLocked");
}
void TargetRect::UnLock() {
  if (LockRectMove) LockRectMove->ResetToNormal();
  ShowLock(false, true);
}
