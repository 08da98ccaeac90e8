#include "hangar/airfield/PlaneOwnerPanel.h"

#include "core/content/Loader.h"
#include "engine/render/Camera.h"
#include "engine/ui/layout/Box.h"
#include "hangar/airfield/PlaneClusterPage.h"
#include "ui/widgets/screen/ScreenHelper.h"

void PlaneOwnerPanel::Construct() {}
void PlaneOwnerPanel::Release() {}

void PlaneOwnerPanel::AddItem(const Ref<SceneObject>& plane, const PlaneArrangementInfo& info) {
  const auto label = Instantiate(Loader::UIPrefabLoader("PlaneOwnerItem"), &Owner());
  const auto item = label->Get<PlaneOwnerItem>();
  item->Alias = info.playerAlias;
  item->TeamAvatar = info.teamAvatar;
  item->PlaneObj = plane;
  items.push_back(item);
}

void PlaneOwnerPanel::LateUpdate() {
  for (const auto& item : items) {
    const glm::vec3 place = mainCamera->WorldToScreen(item->PlaneObj->Position() + offset);
    const bool isSeen = !TarnGUI::PlaneClusterPage::IsUiHidden && place.z > 0;
    item->Owner().SetActive(isSeen);
    if (isSeen) Box::Need(item->Owner()).AnchoredPosition = ScreenHelper::Inst()->ScreenToUISpace(place);
  }
}
