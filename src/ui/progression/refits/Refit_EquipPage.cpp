#include "ui/progression/refits/Refit_EquipPage.h"

#include "config/CfgDataCollection.h"
#include "config/refits/EquipmentCfgData.h"
#include "core/events/Messenger.h"
#include "hangar/Han.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/EquipmentProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/progression/refits/PopPage_UpgradeEquipment.h"
#include "ui/progression/refits/UpgradeEquipmentAniMgr.h"

namespace TarnGUI {

static constexpr const char* kUpgradePage = "PopPage_UpgradeEquipment";
static constexpr const char* kPlaneCards = "PlaneCardPage";

// ---------------------------------------------------------------- a place

void EquipContext::Refresh(int planeId) {
  constexpr int kStars = 5;
  const auto [star, level] = ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordItem(planeId, equipId);
  Own = star > 0;
  EquipIcon = UIDataUtils::GetEquipmentIcon(equipId, star);
  IconEuler = UIDataUtils::GetEquipmentIconEulers(equipId);
  EquipLevel = star || level ? "lv" + LocalNumbers::Text(level) : "";
  EquipName = LocalizeUtils::GetEquipmentName(equipId, star);
  FillStars(StarList, star, kStars, 0.7f);

  const auto& table = CfgDataCollection::Get<EquipmentCfgData>();
  const bool isNextStar = star < 1 || level >= table->GetMaxLevel(equipId, star);
  const auto price = table->GetEquipmentPrice(planeId, equipId, star + 1, 0);
  CanUpgrade = isNextStar && star < table->GetMaxStar(equipId) && price && ResHelper::IsResEnough(*price, false);
}

// ---------------------------------------------------------------- the list

void Refit_EquipPage::OnCreate() {
  for (int i = 0; i < 4; i++) UIBindingHelper::GetItem(i, EquipList)->equipId = i + 1;
}

void Refit_EquipPage::OnBringIn() {
  MaskVisible = false;
  RefreshEquipList();
  EquipList.OnItemSelect += WhileOpen(&Refit_EquipPage::EquipList_OnItemSelect);
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&Refit_EquipPage::OnUserProfileUpdate));
  Messenger::AddListener("ChangePlane", WhileOpen(&Refit_EquipPage::OnChangePlane));
  Messenger::Broadcast("MSG_PageBringIn", "Refit_EquipPage");
}

void Refit_EquipPage::RefreshEquipList() {
  for (const auto& row : EquipList.Items()) row->Refresh(Han::Inst()->CurrentPlaneId);
}
void Refit_EquipPage::OnUserProfileUpdate() { RefreshEquipList(); }
void Refit_EquipPage::OnChangePlane(int) { RefreshEquipList(); }

// ---------------------------------------------------------------- choosing

void Refit_EquipPage::Highlight(bool selected) {
  if (const auto row = EquipList.GetItem(selectedIndex)) row->Selected = selected;
}

bool Refit_EquipPage::IsAnimating() const {
  const auto animations = ChildrenPageParent ? ChildrenPageParent->GetInChildren<UpgradeEquipmentAniMgr>() : nullptr;
  return animations && (animations->RunningCreateAni || animations->RunningUpgradeAni);
}

void Refit_EquipPage::EquipList_OnItemSelect(Ref<ItemContext> itemContext) {
  EquipList.SelectedItem = nullptr;
  const auto row = itemContext.As<EquipContext>();
  if (!row || IsAnimating()) return;

  Highlight(false);
  selectedIndex = row->PositionIndex;
  Highlight(true);
  MaskVisible = true;
  const auto open = PageMgr::GetPage(kUpgradePage, ChildrenPageParent, false).As<PopPage_UpgradeEquipment>();
  if (open && open->Shown) {
    open->RefreshOnShown(row->equipId);
  } else {
    ShowTabPage(kUpgradePage, PageParam::Hash("equipId", row->equipId, "isUpgrade", row->Own.GetValue()));
  }
  PageMgr::Hide(kPlaneCards);
}

void Refit_EquipPage::OnSubPageDismiss() {
  MaskVisible = false;
  Highlight(false);
  if (const auto cards = PageMgr::GetPage(kPlaneCards, nullptr, false)) {
    cards->Show(cards->PageName, cards->PageType, {});
  }
}

}  // namespace TarnGUI
