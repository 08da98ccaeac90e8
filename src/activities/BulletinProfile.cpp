#include "activities/BulletinProfile.h"

#include "config/CfgDataCollection.h"
#include "config/events/BulletinCfgData.h"
#include "core/time/TimeManager.h"
#include "profiles/records/GameEtcProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using Tarn::TimeManager;

void BulletinProfile::LoadProfile(const List& record) {
  _checked.clear();
  for (const Value& id : record) {
    if (const auto number = id.To<int>()) _checked.push_back(*number);
  }
}

bool BulletinProfile::IsBulletinChecked(int id) const { return std::ranges::count(_checked, id) > 0; }
/// Some notices are only for players from the game's first time.
static bool IsForPlayer(const BulletinCfgItem& notice) {
  return notice.tag != "Rename" || ProfileMgr::Get<GameEtcProfile>()->RegisterBeforeVer500();
}

/// When a notice goes, in seconds since 1970 by the game's clock.
static std::string EndKey(int id) { return "Bulletin_" + std::to_string(id); }

std::vector<Ref<BulletinCfgItem>> BulletinProfile::GetAllNeedDisplayBulletin() const {
  const DateTime now = TimeManager::Inst()->ClientTrustyNowTime();
  auto notices = CfgDataCollection::Get<BulletinCfgData>()->GetAllActiveBulletin(now);
  std::erase_if(notices, [&](const auto& notice) {
    if (!IsForPlayer(*notice)) return true;
    if (!IsBulletinChecked(notice->id) || notice->hideAfterCheck < 1) return false;
    constexpr double kRounding = 128;
    const double left = ProfileMgr::Prefs().GetFloat(EndKey(notice->id)) - now.ToUnix();
    return left < 0 || left > notice->hideAfterCheck + kRounding;  // longer only by a clock that was put right since
  });
  return notices;
}

void BulletinProfile::CheckBulletin(int id) {
  const auto notice = CfgDataCollection::Get<BulletinCfgData>()->GetBulletinCfgItem(id);
  if (!notice || IsBulletinChecked(id)) return;
  const DateTime end = TimeManager::Inst()->ClientTrustyNowTime().AddSeconds(notice->hideAfterCheck);
  ProfileMgr::Prefs().SetFloat(EndKey(id), TimeManager::GetUnixTimeStamp(end));
  // A player who looks at a notice without a reward has asked for nothing: it only counts as read.
  const auto call =
      notice->reward.empty() ? Client::RequestQuietly("CheckBulletin", {id}) : Client::Request("CheckBulletin", {id});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    if (notice->reward.empty() || !PageMgr::IsPageActice("Task_NoticePage")) return;
    PageMgr::ShowPopPage("PopPage_ShowReward",
                         PageParam::Hash("rewardList", ChestRewardResponseItem::Parse(notice->reward)));
  });
}
