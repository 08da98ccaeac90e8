#include "messaging/ChatEtcProfile.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"

using Tarn::TimeManager;

void ChatEtcProfile::Load(const std::string& jsonContent) {
  const Value counts = Json::Parse(jsonContent);
  if (!counts.IsDictionary()) return;
  lastChatTimestamp = TimeManager::CheckTime(counts.Entries().GetDouble("t"));
  freeChatCountToday = counts.Entries().GetInt("fn");
}

bool ChatEtcProfile::InNewDay() const { return !TimeManager::Inst()->IsToday(lastChatTimestamp); }
int ChatEtcProfile::FreeChatCountToday() const { return InNewDay() ? 0 : freeChatCountToday; }
int ChatEtcProfile::TodayLeftFreeChatCount() const {
  return std::max(0, CfgDataCollection::Get<MiscCfgData>()->WorldChatFreeCount - FreeChatCountToday());
}
