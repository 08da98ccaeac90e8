#include "ui/shop/RewardPreview.h"

#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "engine/text/Text.h"
#include "hangar/chests/LuckyChestManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/shop/LuckyChestPage.h"

namespace TarnGUI {

static constexpr std::string_view kPlane = "FJ_", kCoat = "TZ_";

void RewardPreview::ShowCloseUp(const std::string& rewardId, const Origin& from) {
  const bool isCoat = rewardId.starts_with(kCoat);
  if (!isCoat && !rewardId.starts_with(kPlane)) return;
  const int id = ParseNumber<int>(rewardId.substr(3)).value_or(0);
  int planeId = id;
  if (isCoat) {
    const auto coat = CfgDataCollection::GetCoatCfgData()->GetCoatEtcInfo(id);
    planeId = coat ? coat->plane : 0;
  }
  if (planeId < 1) return;

  // The chests that the player leaves are those that he comes back to.
  const auto chests = PageMgr::GetPage("LuckyChestPage", nullptr, false).As<LuckyChestPage>();
  const int index = chests ? chests->ActiveIndex.GetValue() : 0;
  if (LuckyChestManager::Exist() && LuckyChestManager::Inst()->IsInLucky)
    LuckyChestManager::Inst()->ExitLuckyChestPage();
  PageHepler::RedircetToBasePage("CloseUpPage", from.BasePage, "", from.BaseTabPage, from.PopPage,
                                 PageParam::Hash("index", index, "planeId", planeId, "coatId", isCoat ? id : 0));
}

void RewardPreview::ShowBubble(const std::string& rewardId, const List& param, BubbleDirection direction,
                               glm::vec2 bodyOffset) {
  if (param.empty() || rewardId.starts_with(kPlane) || rewardId.starts_with(kCoat)) return;
  if (param[0] != 1) return BubbleManager::Inst()->Hide("LuckyRewardBubble");
  BubbleManager::Inst()->Show("LuckyRewardBubble", direction,
                              PageParam::Hash("rewardId", rewardId, "bodyOffset", bodyOffset));
}

}  // namespace TarnGUI
