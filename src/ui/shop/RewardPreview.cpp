#include "ui/shop/RewardPreview.h"

#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "engine/text/Text.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

static constexpr std::string_view kPlane = "FJ_", kCoat = "TZ_";

void RewardPreview::ShowCloseUp(const std::string& rewardId, const Origin& from, int index) {
  const bool isCoat = rewardId.starts_with(kCoat);
  if (!isCoat && !rewardId.starts_with(kPlane)) return;
  const int id = ParseNumber<int>(rewardId.substr(3)).value_or(0);
  int planeId = id;
  if (isCoat) {
    const auto coat = CfgDataCollection::GetCoatCfgData()->GetCoatEtcInfo(id);
    planeId = coat ? coat->plane : 0;
  }
  if (planeId < 1) return;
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
