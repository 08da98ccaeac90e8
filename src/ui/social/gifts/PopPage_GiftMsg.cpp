#include "ui/social/gifts/PopPage_GiftMsg.h"

#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "core/events/Messenger.h"
#include "engine/text/Text.h"
#include "hangar/Han.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void PopPage_GiftMsg::OnCreate() { Title = LanguageManager::GetValue("GiftMsgTitle"); }

void PopPage_GiftMsg::OnBringIn() {
  const auto gift = Param.Get<Ref<GiftMsg>>("Msg");
  const std::string resId = gift ? gift->resId : "";
  gotPlaneId = ChestRewardResponseItem::PlaneOf(resId).value_or(0);
  gotCoatId = ChestRewardResponseItem::CoatOf(resId).value_or(0);
  Msg = "";
  if (gotPlaneId > 0) {
    Han::NotifyNewPlaneParticleReady(gotPlaneId, false);
    Msg = LanguageManager::GetValue("ReceivePlaneMsg", gift->senderName, LocalizeUtils::GetPlaneName(gotPlaneId));
  } else if (gotCoatId > 0) {
    Msg = LanguageManager::GetValue("ReceivePaintingMsg", gift->senderName, LocalizeUtils::GetCoatName(gotCoatId));
  }
}

void PopPage_GiftMsg::WelcomeCoat(int coatId) {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  if (!coat) return;
  if (!ProfileMgr::Get<PlaneProfile>()->ContainsPlane(coat->plane)) {
    return TipsMar::Create(LanguageManager::GetValue("ReceiveNewPaintingTip", LocalizeUtils::GetCoatName(coatId),
                                                     LocalizeUtils::GetPlaneName(coat->plane)));
  }
  if (const auto page = FindOpenPage<MainPage>()) {
    MainPage::RecordNewCoat(coatId);
    page->WelcomeNewCoat();
  }
}

void PopPage_GiftMsg::OnDismiss() {
  if (const auto page = FindOpenPage<MainPage>(); page && gotPlaneId > 0) page->WelcomeNewPlane();
  if (gotCoatId > 0) WelcomeCoat(gotCoatId);
  gotPlaneId = gotCoatId = 0;
  Messenger::Broadcast("MSG_HasNewMessager");
}

void PopPage_GiftMsg::OnTapOK() { Hide(); }

}  // namespace TarnGUI
