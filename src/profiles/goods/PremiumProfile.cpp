/*
 * Keeps one time span for each type of boost and tells how much of it is left on the server's
 * clock. Load replaces the spans; whether a boost is active follows from the time left at the
 * moment of asking. The snapshot stands apart: once taken, it stays as it was until TakeSnapshoot
 * is called again.
 */
#include "profiles/goods/PremiumProfile.h"

#include "config/CfgDataCollection.h"
#include "config/economy/PremiumCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"

void PremiumProfile::Load(const std::string& jsonContent) {
  _spans.clear();
  const Value premiums = Json::Parse(jsonContent);
  if (!premiums.IsDictionary()) return;
  for (const auto& [key, value] : premiums.Entries()) {
    const std::string text = value.Text();  // "3600@1700000000"
    const auto parts = Split(text, '@');
    const auto id = ParseNumber<int>(key.Text);
    const auto time = ParseNumber<double>(parts[0]);
    const auto start = parts.size() == 2 ? ParseNumber<double>(parts[1]) : 0;
    const auto type = CfgDataCollection::Get<PremiumCfgData>()->GetPremiumType(id.value_or(0));
    // One bad entry is logged and skipped, so the others still load.
    if (type == PremiumType::None || !time || !start) {
      Log::Error("The boost \"" + key.Text + "\": \"" + text + "\" is left out: it is unknown, or no time.");
      continue;
    }
    _spans[type] = {Tarn::TimeManager::CheckTime(*time), Tarn::TimeManager::CheckTime(*start)};
  }
}

float PremiumProfile::GetTimeLeft(PremiumType pType) const {
  const auto found = _spans.find(pType);
  if (found == _spans.end() || found->second.TimeLeft <= 0) return 0;
  const auto& [left, started] = found->second;
  // For "3600@1700000000", 1000 seconds after the start leave 2600. A lone end time has a start of
  // 0, so the same sum gives the end minus now.
  return static_cast<float>(std::max(left - (Tarn::TimeManager::Inst()->ServerTimestamp() - started), 0.0));
}
float PremiumProfile::GetTimeLeft(int premiumID) const {
  return GetTimeLeft(CfgDataCollection::Get<PremiumCfgData>()->GetPremiumType(premiumID));
}

bool PremiumProfile::IsAnyActive() const {
  return std::ranges::any_of(_spans, [&](const auto& entry) { return IsActive(entry.first); });
}
std::vector<int> PremiumProfile::GetAllActivePremium() const {
  std::vector<int> active;
  for (const auto& premium : CfgDataCollection::Get<PremiumCfgData>()->PremiumList) {
    if (IsActive(premium->Type)) active.push_back(premium->Id);
  }
  return active;
}

const PremiumSnapshot& PremiumProfile::Snapshot() {
  if (!_snapshot) TakeSnapshoot();
  return *_snapshot;
}
