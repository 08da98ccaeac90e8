#include "profiles/records/ReputationProfile.h"

#include "config/CfgDataCollection.h"
#include "config/CfgFields.h"
#include "config/settings/MiscCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "server/calls/Client.h"

void ReputationProfile::Load(const std::string& jsonContent) {
  const Value record = Json::Parse(jsonContent);
  if (record.Kind() != ValueKind::Dictionary) return;
  const CfgFields fields(record);
  const double time = Tarn::TimeManager::CheckTime(FromValue<double>(fields.Need("time")));
  ReputationValue = FromValue<int>(fields.Need("value"));
  DeliverTime = static_cast<int64_t>(time);
}
std::string ReputationProfile::RestoreProfile() const {
  return Json::Write(Dictionary{{"time", DeliverTime}, {"value", ReputationValue}});
}

bool ReputationProfile::CanBattle() const { return ReputationValue >= BattleReputationValue; }
void ReputationProfile::AddReputationValue(int delta) { ReputationValue = std::clamp(ReputationValue + delta, 0, 100); }

/// How much comes back every two hours.
static int Recovery() { return CfgDataCollection::Get<MiscCfgData>()->Get("RecoveryReputationPerTwoHours", 0); }

int ReputationProfile::ValueAt(double time) const {
  const int64_t steps = std::max<int64_t>((static_cast<int64_t>(time) - DeliverTime) / TwoHours, 0);
  return static_cast<int>(std::min<int64_t>(ReputationValue + steps * Recovery(), 100));
}
bool ReputationProfile::MayMeetOthers(double time) const { return ValueAt(time) >= BattleReputationValue; }

int64_t ReputationProfile::RefreshReputationValue() {
  const int recovery = Recovery();
  const int missing = BattleReputationValue - ReputationValue;
  if (missing <= 0 || recovery <= 0) return 0;

  const int steps = (missing + recovery - 1) / recovery;
  const auto now = static_cast<int64_t>(Tarn::TimeManager::Inst()->ServerTimestamp());
  const int64_t left = DeliverTime + int64_t{steps} * TwoHours - now;
  const bool isDue = now - DeliverTime >= TwoHours || left <= 0;
  if (isDue && Clock::Real() >= _nextCall) {
    _nextCall = INFINITY;  // each answer shows the page anew, which leads back here
    Client::RequestWithoutMask("UpdateReputation", {0}).Then([self = Ref(this)](const JsonRPCResult& result) {
      // A failure opens a dialog, and the player has to get out from under it.
      self->_nextCall = Clock::Real() + (result.Success() ? 1 : 60);
    });
  }
  return left;
}
