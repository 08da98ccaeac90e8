#include "ui/activities/news/PopPage_SharePage.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Folders.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/Clock.h"
#include "platform/GameAnalysis.h"
#include "platform/sdk/Channel.h"
#include "profiles/records/GameEtcProfile.h"
#include "server/calls/Reports.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void PopPage_SharePage::OnCreate() {
  ShareIcon = "Icon_weixin";
  TopTip = LanguageManager::GetValue("WriteAMessage_Wechat");
  Count = CfgDataCollection::Get<MiscCfgData>()->Get("FirstShareRewardCount", 20);
}

void PopPage_SharePage::OnBringIn() {
  _file.clear();
  _isPaid = ProfileMgr::Get<GameEtcProfile>()->SharedPlane;
  if (picture) picture->Texture = Param.Get("texture", Ref<::Texture>());
  Refresh();
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&PopPage_SharePage::Refresh));
}
void PopPage_SharePage::OnFinishDismiss() {
  Param.Clear();
  if (picture) picture->Texture = nullptr;
}
void PopPage_SharePage::Refresh() {
  HasShared = ProfileMgr::Get<GameEtcProfile>()->SharedPlane;
  if (!HasShared || std::exchange(_isPaid, true)) return;
  TipsMar::Create(LanguageManager::GetValue("YouGotThe", Count.GetValue(), LanguageManager::GetValue("Store_Diamond")),
                  TipsType::CommonBuy);
}

void PopPage_SharePage::ClickShare() {
  const auto shown = picture ? Ref<::Texture>(picture->Texture) : nullptr;
  if (!shown) return;
  if (_file.empty()) {
    _file = Folders::Writable + "/shareImage_" + Clock::Local().ToString("yyyy-MM-dd-HH-mm-ss") + ".jpg";
    ReplaceFile(_file, shown->EncodeJpeg());
  }
  Channel::Inst()->Share(
      Json::Write(Dictionary{{"title", ""}, {"text", ""}, {"imagePath", _file}, {"mediaType", "1"}, {"shareTo", "1"}}));
  RequestAfterShareSucceess();
}

void PopPage_SharePage::RequestAfterShareSucceess() {
  if (!HasShared) GA::GameAnalysis::Reward_FirstSharePlane(Count);
  HasShared = true;
  GA::GameAnalysis::GA_SharePlane(Param.GetInt("flag"));
  Reports::Keep("SharePlane", {});
  Reports::Send();
}

}  // namespace TarnGUI
