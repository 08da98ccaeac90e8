#include "battle/presentation/effects/plane/SpeedLineManager.h"

#include "battle/presentation/effects/plane/SpeedLine.h"
#include "battle/presentation/effects/plane/SpeedLineParams.h"
#include "core/content/Loader.h"
#include "core/events/Messenger.h"

void SpeedLineManager::Validate() { Lines = Owner().GetAllInChildren<SpeedLine>(true); }
void SpeedLineManager::Awake() {
  _speedLineParams = Loader::ScriptableConfigLoader<SpeedLineParams>("SpeedLineParams");
  SetEnabled(_speedLineParams && _speedLineParams->Enabled);
}
void SpeedLineManager::OnEnable() {
  Messenger::AddListener("GameOver", WhileEnabled(&SpeedLineManager::StopSpeedLine));
}
void SpeedLineManager::OnDisable() { StopSpeedLine(); }

void SpeedLineManager::BeginSpeedLine() {
  if (ActiveAndEnabled()) _starting = Run(StartLines());
}
Routine SpeedLineManager::StartLines() {
  IsActive = true;
  for (const auto& line : Lines) {
    line->Owner().SetActive(true);
    line->SetParams(_speedLineParams);
    line->IsActive = true;
    line->BeginMove();
    co_await Seconds(_speedLineParams->Num * _speedLineParams->MoveTime / static_cast<float>(Lines.size()));
  }
}
void SpeedLineManager::StopSpeedLine() {
  if (_starting) Stop(_starting);
  IsActive = false;
  for (const auto& line : Lines) line->IsActive = false;
}
void SpeedLineManager::ResetParam() {
  if (!IsActive) return;
  for (const auto& line : Lines) line->SetParams(_speedLineParams);
}
