#include "ui/shop/packs/PopPage_FreeDiamond.h"

#include "engine/object/Scene.h"
#include "platform/GameAnalysis.h"
#include "text/LanguageManager.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void PopPage_FreeDiamond::Awake() {
  AbstractPage::Awake();
  _video = FindFirst<VideoAd>();
  _offers = FindFirst<PointWallAd>();
  for (const Ref<Ad>& ad : {Ref<Ad>(_video), Ref<Ad>(_offers)}) {
    if (ad) ad->OnAdAvailabilityChange = {this, &PopPage_FreeDiamond::OnAdAvailabilityChange};
  }
}

void PopPage_FreeDiamond::OnCreate() { Title = LanguageManager::GetValue("DiamondPack_1"); }
void PopPage_FreeDiamond::OnBringIn() {
  for (const Ref<Ad>& ad : {Ref<Ad>(_video), Ref<Ad>(_offers)}) {
    if (ad && !ad->IsAdAvailable()) ad->RequestAd();
  }
  OnAdAvailabilityChange();
}

void PopPage_FreeDiamond::OnAdAvailabilityChange() {
  VideoAvailable = _video && _video->IsAdAvailable();
  OffersAvailable = _offers && _offers->IsAdAvailable();
}

void PopPage_FreeDiamond::ClickVideo() {
  if (!VideoAvailable) return TipsMar::Create("NoVideoMsg", TipsType::Warning);
  _video->PlayAd();
  VideoAvailable = false;
  GA::GameAnalysis::GA_TapVideoAd();
}
void PopPage_FreeDiamond::ClickOffers() {
  if (!OffersAvailable) return TipsMar::Create("NoOfferMsg", TipsType::Warning);
  _offers->PlayAd();
  OffersAvailable = false;
  GA::GameAnalysis::GA_TapPointWallAd();
}

}  // namespace TarnGUI
