#pragma once
#include "platform/IAPProduct.h"
#include "ui/pages/AbstractPage.h"
#include "ui/shop/packs/PopPageBoxItem.h"

namespace TarnGUI {

class PopPage_GiftRwdModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<std::string> Title, Time, MoneyNum;
  /// What the player gets, unless this is a team offer.
  Collection<PopPageBoxItem> ItemList;
  Property<bool> HorizontalActive;
  /// The offer ends.
  Property<bool> LimiteActive;
  // Only for team offers.
  Property<std::string> DiamondNum, RewardInfo, TeamRwdIcon;
  Property<int> RwdCount;

  std::string mId;  // the primary key
  IAP::IAPType mType = IAP::IAPType::None;

  void SureClick();
};

/// Shows what an offer gives, and sells it. Parameters: "Id", the product in the store of this build, "Type" and
/// "Name".
class PopPage_GiftRwdPage : public ModelPage<PopPage_GiftRwdModel> {
 public:
  void OnBringIn() override;
  void DisplayRwds(const std::vector<IAP::IAPRes>& rewards);
  void SetTimeInfo();

 private:
  void ShowTeamOffer(const IAP::IAPProduct_TeamOffer& offer);
};

}  // namespace TarnGUI
