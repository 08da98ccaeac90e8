#pragma once
#include "platform/ads/Ad.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Diamonds for looking at advertisements.
class PopPage_FreeDiamond : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<bool> VideoAvailable, OffersAvailable;

  void Awake() override;
  void OnCreate() override;
  void OnBringIn() override;
  void ClickVideo();
  void ClickOffers();
  void OnAdAvailabilityChange();

 private:
  Ref<VideoAd> _video;
  Ref<PointWallAd> _offers;
};

}  // namespace TarnGUI
