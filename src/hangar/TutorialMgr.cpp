#include "hangar/TutorialMgr.h"

#include "engine/asset/Json.h"
#include "engine/type/Type.h"
#include "server/calls/Client.h"

std::vector<TutorialStage> TutorialMgr::completeStage, TutorialMgr::cacheStage;

// ---------------------------------------------------------------- what is finished

void TutorialMgr::Reset() {
  completeStage.clear();
  cacheStage.clear();
}

void TutorialMgr::LoadRecordData(const std::string& jsonData) {
  completeStage.clear();
  const Value record = Json::Parse(jsonData);
  for (const auto& [name, value] : record.Entries()) {
    const auto stage = ParseEnum<TutorialStage>(name.Text);
    if (!stage || EnumName(*stage) != name.Text || value.To<int>() != 1) continue;
    completeStage.push_back(*stage);
    std::erase(cacheStage, *stage);
  }
}

bool TutorialMgr::IsComplete(TutorialStage stage) { return std::ranges::count(completeStage, stage) > 0; }
void TutorialMgr::CompleteStage(TutorialStage stage, bool syn) {
  if (IsComplete(stage)) return;
  completeStage.push_back(stage);
  if (!std::ranges::count(cacheStage, stage)) cacheStage.push_back(stage);
  if (syn) FlushCacheStage();
}

void TutorialMgr::FlushCacheStage() {
  if (cacheStage.empty()) return;
  List names;
  for (const TutorialStage stage : std::exchange(cacheStage, {})) names.push_back(EnumName(stage));
  Client::Request("CompleteTutorialStageBatch", {Json::Write(names)});
}

// ---------------------------------------------------------------- the one that he is in

bool TutorialMgr::IsWork() { return NotBuilt("TutorialMgr.IsWork"); }
void TutorialMgr::StartWork(TutorialStage) { NotBuilt("TutorialMgr.StartWork"); }
void TutorialMgr::LearnHowToFight() { NotBuilt("TutorialMgr.LearnHowToFight"); }
int TutorialMgr::GetTutorialPlaneCoatId() { return 20501; }
void TutorialMgr::EnterHangar() { NotBuilt("TutorialMgr.EnterHangar"); }
void TutorialMgr::StopWork() { NotBuilt("TutorialMgr.StopWork"); }
