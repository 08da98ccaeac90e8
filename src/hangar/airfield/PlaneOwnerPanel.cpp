#include "hangar/airfield/PlaneOwnerPanel.h"

#include "core/content/Loader.h"
#include "engine/render/Camera.h"
#include "engine/ui/layout/Box.h"
#include "engine/ui/text/Text.h"
#include "hangar/airfield/PlaneClusterPage.h"
#include "ui/widgets/layout/CoveredLabels.h"
#include "ui/widgets/screen/ScreenHelper.h"

using TarnGUI::PlaneOwnerItem;

bool PlaneOwnerItem::IsOver(const PlaneOwnerItem& other) const {
  const Box &own = Box::Need(Owner()), &box = Box::Need(other.Owner());
  const glm::vec2 between = glm::abs(own.AnchoredPosition.Get() - box.AnchoredPosition.Get());
  return between.x < (Width + other.Width) / 2 && between.y < own.Size().y;
}

void PlaneOwnerPanel::AddItem(const Ref<SceneObject>& plane, const PlaneArrangementInfo& info) {
  const auto label = Instantiate(Loader::UIPrefabLoader("PlaneOwnerItem"), &Owner());
  const auto item = label->Get<PlaneOwnerItem>();
  item->Alias = info.playerAlias;
  item->TeamAvatar = info.teamAvatar;
  item->PlaneObj = plane;
  item->Width = label->Find("Name")->Get<Text>()->PreferredWidth(info.playerAlias);
  items.push_back(item);
}

void PlaneOwnerPanel::LateUpdate() {
  std::vector<std::pair<float, PlaneOwnerItem*>> seen;  // with their distance
  for (const auto& item : items) {
    const glm::vec3 place = mainCamera->WorldToScreen(item->PlaneObj->Position() + offset);
    if (TarnGUI::PlaneClusterPage::IsUiHidden || place.z <= 0) {
      item->Owner().SetActive(false);
      continue;
    }
    Box::Need(item->Owner()).AnchoredPosition = ScreenHelper::Inst()->ScreenToUISpace(place);
    seen.emplace_back(place.z, item.Get());
  }
  HideCoveredLabels(std::move(seen), [](PlaneOwnerItem& item, bool isFree) { item.Owner().SetActive(isFree); });
}
