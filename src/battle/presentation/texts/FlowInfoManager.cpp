#include "battle/presentation/texts/FlowInfoManager.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/texts/InGameLabelItem.h"
#include "core/content/Loader.h"

using TarnGUI::InGameLabelItem;

Ref<InGameLabelItem> FlowInfoManager::GetItem(int index) {
  if (index < 0 || index >= maxCnt) return nullptr;
  if (index >= Owner().ChildCount()) {
    const auto line = Instantiate(Loader::UIPrefabLoader(prefabName), &Owner());
    return line ? line->Get<InGameLabelItem>() : nullptr;
  }
  return Owner().Child(index).Get<InGameLabelItem>();
}

/// The first line that nobody reads any more, or else a new one; the first of all when the list is full.
int FlowInfoManager::FindFree() const {
  const int count = Owner().ChildCount();
  for (int i = 0; i < count; i++) {
    const auto line = Owner().Child(i).Get<InGameLabelItem>();
    if (line && !line->VisibleHint) return i;
  }
  return count < maxCnt ? count : 0;
}

void FlowInfoManager::ShowInfo(const std::string& val) {
  if (!Owner().Active()) return;  // after the battle's end, when planes still fall
  if (const auto line = GetItem(FindFree())) {
    line->Owner().SetSiblingIndex(INT_MAX);
    line->ShowText(fadeInTime, fadeOutTime, showTime, val, 1, "");
  }
  UnitsAudioHelper::PlayeUIClip("killinfo");
}
