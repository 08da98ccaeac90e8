#include "ui/shop/RewardPreview.h"

#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "core/Invoker.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "hangar/chests/LuckyChestManager.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/shop/LuckyChestPage.h"

namespace TarnGUI {

void RewardPreview::ShowCloseUp(const std::string& rewardId, const Origin& from) {
  const int coatId = ChestRewardResponseItem::CoatOf(rewardId).value_or(0);
  const auto coat = coatId > 0 ? CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId) : nullptr;
  const int planeId = coat ? coat->plane : ChestRewardResponseItem::PlaneOf(rewardId).value_or(0);
  if (planeId < 1) return;

  // When the player comes back, the page shows the same kind of chests.
  const auto chests = FindPage<LuckyChestPage>();
  const int index = chests ? chests->ActiveIndex.GetValue() : 0;
  if (LuckyChestManager::Exist() && LuckyChestManager::Inst()->IsInLucky)
    LuckyChestManager::Inst()->ExitLuckyChestPage();
  PageHepler::RedircetToBasePage("CloseUpPage", from.BasePage, "", from.BaseTabPage, from.PopPage,
                                 PageParam::Hash("index", index, "planeId", planeId, "coatId", coatId));
}

static constexpr const char* kBubble = "LuckyRewardBubble";
static void CloseBubble() {
  if (PageMgr::IsPageActice(kBubble)) BubbleManager::Inst()->Hide(kBubble);
}

void RewardPreview::ShowBubble(const std::string& rewardId, const List& param, BubbleDirection direction,
                               glm::vec2 bodyOffset) {
  const bool hasCloseUp = ChestRewardResponseItem::PlaneOf(rewardId) || ChestRewardResponseItem::CoatOf(rewardId);
  if (!hasCloseUp) ShowBubbleOfAny(rewardId, param, direction, bodyOffset);
}
void RewardPreview::ShowBubbleOfAny(const std::string& rewardId, const List& param, BubbleDirection direction,
                                    glm::vec2 bodyOffset) {
  if (param.empty()) return;

  // After a short tap the bubble stays long enough to be read.
  constexpr double kReading = 2;
  static double shown = 0;
  static int closing = 0;
  const auto invoker = Tarn::Invoker::Inst();
  invoker->CancelInvokeEvent(closing);
  if (param[0] != 1) {
    const double rest = std::max(shown + kReading - Clock::Real(), 0.0);
    closing = invoker->InvokeDelayRealTime(&CloseBubble, static_cast<float>(rest));
    return;
  }
  shown = Clock::Real();
  CloseBubble();  // the bubble of the last tap: another press on the same icon would only close it
  BubbleManager::Inst()->Show(kBubble, direction, PageParam::Hash("rewardId", rewardId, "bodyOffset", bodyOffset));
}

}  // namespace TarnGUI
