#include "ui/social/lists/FakeChatMgr.h"

#include "ui/social/lists/ChatMessageItem.h"

namespace TarnGUI {

void FakeChatMgr::AddFakeItem(int i, ChatAlignment alignment, glm::vec2 itemSize, glm::vec2 textSize,
                              const Ref<TypedMessage>& message) {
  if (i == std::ssize(_lines)) _lines.emplace_back();
  Line& line = _lines.at(i);
  AddPlace(i, itemSize, line.Message != message);
  line.Alignment = alignment;
  line.ItemSize = itemSize;
  line.TextSize = textSize;
  if (line.Message != message) line.Message = message;
}

Ref<MessageItem> FakeChatMgr::GetMsgItem(ChatAlignment alignment) {
  auto& free = _free[static_cast<size_t>(alignment)];
  if (!free.empty()) {
    const auto view = free.back();
    free.pop_back();
    return view;
  }
  const Ref<SceneObject> templates[] = {CenterMessageItem, LeftMessageItem, RightMessageItem};
  const auto& made = templates[static_cast<size_t>(alignment)];
  if (!made) return nullptr;
  const auto view = Instantiate(made, &Owner());
  if (const auto header = view->GetInChildren<ChatHeaderInfoLayout>()) {
    header->MaxTeamNameWidth = header->MaxUserAliasWidth = MaxNameWidth;
  }
  return view->Get<MessageItem>();
}

void FakeChatMgr::Show(int index) {
  Line& line = _lines[index];
  if (line.View && line.View->ChatAlignment != line.Alignment) Hide(index);
  if (!line.View) line.View = GetMsgItem(line.Alignment);
  if (!line.View) return;
  constexpr int kSides[] = {0, -1, 1};
  PlaceView(*Box::Of(line.View->Owner()), index, kSides[static_cast<size_t>(line.Alignment)]);
  line.View->SetUp(line.Message, line.ItemSize, line.TextSize);
}

void FakeChatMgr::Hide(int index) {
  const auto view = std::exchange(_lines[index].View, nullptr);
  if (!view) return;
  view->SetVisible(false);
  _free[static_cast<size_t>(view->ChatAlignment)].push_back(view);
}

}  // namespace TarnGUI
