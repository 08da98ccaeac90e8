#include "ui/marks/Mark.h"

#include "engine/type/FindItem.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageMgr.h"

namespace UIMark {

void Mark::Awake() {
  if (MarkManager::Exist()) MarkManager::Inst()->Regsiter(this, inUpdate);
}
void Mark::OnDestroy() {
  if (MarkManager::Exist()) MarkManager::Inst()->UnRegister(this, inUpdate);
}

bool Mark::IsCreate() const { return bool(markTrans); }

void Mark::Refresh(bool active) {
  Create();
  ActiveTip(active);
}

void Mark::Create() {
  if (IsCreate() || !PageMgr::PageLoader) return;
  const auto made = Instantiate(PageMgr::PageLoader("Prompt"), &Owner());
  if (!made) return;
  markTrans = &Box::Need(*made);
  static constexpr glm::vec2 anchors[] = {{0.5f, 0.5f}, {1, 1}, {0, 1}, {1, 0}, {0, 0}};
  if (const auto anchor = FindItem(anchors, anchorType)) markTrans->AnchorMin = markTrans->AnchorMax = *anchor;
  markTrans->AnchoredPosition = achorPos;
  ActiveTip(false);
}

void Mark::ActiveTip(bool active) {
  if (!markTrans) return;
  if (active) markTrans->Owner().SetSiblingIndex(INT_MAX);  // above all else on the button
  if (const auto graphic = markTrans->Get<Graphic>()) graphic->SetEnabled(active);
}

}  // namespace UIMark
