#include "ui/lobby/controls/PopPage_Instructions.h"

#include "battle/presentation/BattleUIAgent.h"
#include "core/time/TimeEx.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/hud/HUDPage.h"
#include "ui/hud/PausingPage.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void InstructionItem::SetItemInfo(int idx) {
  ItemImage = "Message_M" + std::to_string(idx);
  ItemText = LanguageManager::GetValue("Commands_" + std::to_string(idx));
}

bool InstructionItem::ClickBinding() {
  constexpr int kMost = 4;
  const auto page = likeInst.Get();
  if (ItemIsOn || !page || page->GetIsOnCnt() < kMost) return true;
  TipsMar::Create("CustomizeCommandsTip", TipsType::Warning);
  return false;
}

void PopPage_Instructions::OnBringIn() {
  Title = LanguageManager::GetValue("CustomizeCommands");
  DisplayItem();
  SetInstruction();
  PausingPage::TurnOffInGameAudio();
}
void PopPage_Instructions::DisplayItem() {
  constexpr int kFirst = 3;  // those before it can't be chosen
  for (int i = 0; i < Choices; i++) {
    const auto row = UIBindingHelper::GetItem(i, ItemGrid);
    row->likeInst = this;
    row->SetItemInfo(i + kFirst);
  }
}
void PopPage_Instructions::SetInstruction() {
  const int chosen = ProfileMgr::LocalSettings()->InstructionSetting;
  for (const auto& row : ItemGrid.Items()) row->ItemIsOn = (chosen & 1 << row->PositionIndex) != 0;
}

void PopPage_Instructions::OnDismiss() {
  for (const auto& row : ItemGrid.Items()) RecordInstruction(row->PositionIndex, row->ItemIsOn);
  if (const auto hud = BattleUIAgent::Hud(); hud && hud->Owner().Active()) hud->InitCommandList();
  PausingPage::TurnOnInGameAudio();
}
void PopPage_Instructions::RecordInstruction(int index, bool isOn) {
  if (index < 0 || index >= Choices) return;
  const auto settings = ProfileMgr::LocalSettings();
  const int others = settings->InstructionSetting & ~(1 << index);
  settings->InstructionSetting = others | isOn << index;
}

void PopPage_Instructions::OnTapClose() {
  Tarn::TimeEx::ResumeTime();
  Hide();
}

int PopPage_Instructions::GetIsOnCnt() const {
  const auto rows = ItemGrid.Items();
  return static_cast<int>(std::ranges::count_if(rows, [](const auto& row) { return row->ItemIsOn.GetValue(); }));
}

}  // namespace TarnGUI
