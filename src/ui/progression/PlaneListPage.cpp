#include "ui/progression/PlaneListPage.h"

#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

void PlaneListPage::OnTapExpand() {
  Expanded = !Expanded;
  if (!filter) return;
  KillTweens(filter);
  const glm::vec2 size = filter->SizeDelta;
  const float width = Expanded ? expandedWidth : folderWidth;
  SizeTo(filter, {width, size.y}, expandedTime * std::abs(width - size.x) / (expandedWidth - folderWidth));
}

void PlaneListPage::ShowCategory(PlaneCategory category) {
  CatIcon = UIDataUtils::GetPlaneCategoryIcon(category, true);
  CatLabel = LocalizeUtils::GetPlaneCategoryLabel(category);
}

}  // namespace TarnGUI
