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
  constexpr int kFirst = 3;  // those before it can't be chosen
  Title = LanguageManager::GetValue("CustomizeCommands");
  const int chosen = ProfileMgr::LocalSettings()->InstructionSetting;
  for (int i = 0; i < Choices; i++) {
    const auto row = UIBindingHelper::GetItem(i, ItemGrid);
    row->likeInst = this;
    row->SetItemInfo(i + kFirst);
    row->ItemIsOn = (chosen & 1 << i) != 0;
  }
  PausingPage::TurnOffInGameAudio();
}

void PopPage_Instructions::OnDismiss() {
  const auto settings = ProfileMgr::LocalSettings();
  int chosen = settings->InstructionSetting;
  for (int i = 0; i < ItemGrid.Count(); i++) {
    const int bit = 1 << i;
    chosen = ItemGrid.GetItem(i)->ItemIsOn ? chosen | bit : chosen & ~bit;
  }
  settings->InstructionSetting = chosen;
  if (const auto hud = BattleUIAgent::Hud(); hud && hud->Owner().Active()) hud->InitCommandList();
  PausingPage::TurnOnInGameAudio();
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
