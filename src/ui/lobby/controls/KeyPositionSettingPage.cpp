#include "ui/lobby/controls/KeyPositionSettingPage.h"

#include "battle/flow/BattleManager.h"
#include "battle/presentation/BattleUIAgent.h"
#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/text/Text.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalNumbers.h"
#include "ui/UIDataUtils.h"
#include "ui/hud/HUDPage.h"
#include "ui/hud/KeyPostionAdapter.h"
#include "ui/hud/PausingPage.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void KeyPositionSettingPage::OnCreate() {
  AddObjectToList();
  slider->Changed += [this](float) { OnValueChange(); };
}

void KeyPositionSettingPage::AddObjectToList() {
  for (const auto& button : parent->Children()) GOList.push_back(button);
}
void KeyPositionSettingPage::SetCustomBKG() {
  PrefabLoader->PrefabPath = BattleManager::Exist() ? "KeyPositionInGameBKG" : "KeyPositionBKG";
  PrefabLoader->LoadPrefab();
}

void KeyPositionSettingPage::OnBringIn() {
  SetCustomBKG();
  isReset = false;
  SelectSpeedControlMode({ProfileMgr::LocalUserProfile()->IsControlPad ? 1 : 0});

  const auto icon = [](WeaponType type) {
    const int weapon = ProfileMgr::LocalUserProfile()->GetActiveWeapon(type);
    const auto attributes = CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(weapon);
    return attributes ? UIDataUtils::GetWeaponSprite(attributes->Id) : "";
  };
  CannonIcon = icon(WeaponType::Cannon);
  MissileIcon = icon(WeaponType::Missile);
  MissileGrIcon = icon(WeaponType::MissileGr);
  PausingPage::TurnOffInGameAudio();
}

void KeyPositionSettingPage::OnDismiss() {
  Messenger::Broadcast("CloseExpanded", MessengerMode::DontRequireListener);
  PausingPage::TurnOnInGameAudio();
}

void KeyPositionSettingPage::OnTapClose() {
  if (BattleUIAgent::Exist()) BattleUIAgent::BringInHUD();
  Tarn::TimeEx::ResumeTime();
  Hide();
}

// ---------------------------------------------------------------- the layout

void KeyPositionSettingPage::SelectSpeedControlMode(const List& mode) {
  isGravity = mode.at(0).To(0) == 0;
  isReset = false;  // the reset was meant for the other buttons
  SelectMode = isGravity;
  PlaceAll();
  CancelSelect();
  Select(1);
}

void KeyPositionSettingPage::PlaceAll() {
  const auto settings = ProfileMgr::LocalSettings();
  settings->SetIsGravity(isGravity);
  for (const auto& button : GOList) {
    glm::vec3 position{0};
    float scale = 1;
    settings->GetSingleKeyPosition(button->Name, position, scale, isReset);
    button->SetLocalScale(glm::vec3(scale));
    KeyPostionAdapter::Place(Box::Need(*button), position);
  }
}

void KeyPositionSettingPage::SetKeyPosition() {
  const auto settings = ProfileMgr::LocalSettings();
  settings->SetIsGravity(isGravity);
  for (const auto& button : GOList) {
    const glm::vec2 place = Box::Need(*button).AnchoredPosition;
    settings->SetKeyPosition(button->Name, Format("{0:F4},{1:F4},{2:F2}", place.x, place.y, button->LocalScale().x));
  }
  CancelSelect();
  TipsMar::Create("CurrentChangeSaved");
  isReset = false;
  ApplySettings();
}

void KeyPositionSettingPage::ResetPosition() {
  isReset = true;
  TipsMar::Create("ResetTip");
  PlaceAll();
  CancelSelect();
  ApplySettings();
}

/// A hidden battle page needs no refresh: it reads the settings when it opens again.
void KeyPositionSettingPage::ApplySettings() {
  if (const auto hud = BattleUIAgent::Hud(); hud && hud->Owner().Active()) hud->RefreshKeyPos();
}

// ---------------------------------------------------------------- the selected button

void KeyPositionSettingPage::SelectGameObject(const List& index) { Select(index.at(0).To(-1)); }

void KeyPositionSettingPage::Select(int index) {
  current = index >= 0 && index < static_cast<int>(GOList.size()) ? GOList[index] : nullptr;
  IsShow = IsSetSize = bool(current);
  if (!current) return;

  const auto settings = ProfileMgr::LocalSettings();
  settings->SetIsGravity(isGravity);
  glm::vec3 position{0};
  float scale = 1;
  settings->GetSingleKeyPosition(current->Name, position, scale, isReset);
  const int unsaved = GetTempSize(current->Name);
  SetSize(unsaved ? static_cast<float>(unsaved) : scale * 100);
  current->SetSiblingIndex(INT_MAX);  // above the others
  constexpr float kFrame = 20;
  Box::Need(*SelectBg).SizeDelta = Box::Need(*current).Size() + kFrame;
  Update();
}

void KeyPositionSettingPage::CancelSelect() {
  Select(-1);
  (isGravity ? _tiltSizes : _stickSizes).clear();
}

void KeyPositionSettingPage::Update() {
  if (!current) return;
  const glm::vec3 scale(static_cast<float>(Size()) / 100);
  current->SetLocalScale(scale);
  SelectBg->SetLocalScale(scale);
  SelectBg->SetPosition(current->Position());
}

void KeyPositionSettingPage::OnBeginDrag(PointerEvent& event) { SetPosition(event); }
void KeyPositionSettingPage::OnDrag(PointerEvent& event) { SetPosition(event); }
void KeyPositionSettingPage::OnEndDrag(PointerEvent& event) { SetPosition(event); }

/// A button only follows a finger that is close to it, so that touches on the empty screen don't move it.
void KeyPositionSettingPage::SetPosition(PointerEvent& event) {
  if (!current || !event.Camera) return;
  event.Position = glm::clamp(event.Position, glm::vec2(0), glm::vec2(Screen::Width(), Screen::Height()));
  const glm::vec3 old = current->Position();
  const glm::vec3 finger(glm::vec2(event.Camera->ScreenToWorld({event.Position, 1})), old.z);
  const float reach = 3 * static_cast<float>(Size()) / 100;
  if (std::abs(finger.x - old.x) > reach || std::abs(finger.y - old.y) > reach) return;
  current->SetPosition(finger);
  SelectBg->SetPosition(finger);
}

// ---------------------------------------------------------------- its size

int KeyPositionSettingPage::Size() const {
  return SmallestSize + static_cast<int>(std::lround(slider->Value * (LargestSize - SmallestSize)));
}
void KeyPositionSettingPage::SetSize(float percent) {
  slider->Value = glm::clamp((percent - SmallestSize) / (LargestSize - SmallestSize), 0.f, 1.f);
  OnValueChange();
}

void KeyPositionSettingPage::OnValueChange() {
  SizeNum = LocalNumbers::Format("{0:0%}", Size() / 100.f);
  if (current) SetTempSize(current->Name, Size());
}

int KeyPositionSettingPage::GetTempSize(const std::string& name) {
  const auto& unsaved = UnsavedSizes(name);
  const auto size = unsaved.find(name);
  return size == unsaved.end() ? 0 : size->second;
}
void KeyPositionSettingPage::SetTempSize(const std::string& name, int size) { UnsavedSizes(name)[name] = size; }

/// The stick's own size is kept with the places for tilting, so it outlasts the selection.
std::map<std::string, int>& KeyPositionSettingPage::UnsavedSizes(const std::string& button) {
  return isGravity || button == "Joystick" ? _tiltSizes : _stickSizes;
}

}  // namespace TarnGUI
