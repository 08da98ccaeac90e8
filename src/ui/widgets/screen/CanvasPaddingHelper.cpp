#include "ui/widgets/screen/CanvasPaddingHelper.h"

#include "engine/asset/Folders.h"
#include "engine/render/Rect.h"
#include "engine/render/Screen.h"

bool CanvasPaddingHelper::IsIPhoneX() {
  static constexpr glm::ivec2 sizes[] = {{2688, 1242}, {2436, 1125}, {1792, 828}};
  const glm::ivec2 screen(Screen::Width(), Screen::Height());
  return Folders::Platform == "iOS" && std::ranges::find(sizes, screen) != std::end(sizes);
}

void CanvasPaddingHelper::SafeArea(int& top, int& bottom, int& left, int& right, const std::string& key) {
  static constexpr std::pair<std::string_view, Edges> areas[] = {
      {"Main", {.Left = 85, .Bottom = 38, .Right = 85}},
      {"Avatar", {.Left = 85}},
      {"Currency", {.Right = 85}},
      {"Score", {.Left = 85}},
      {"Network", {.Left = 85}},
      {"MiniMap", {.Right = 85}},
      {"Status", {.Bottom = 28}},
      {"BackBtn", {.Bottom = 28}},
  };
  const auto* area = std::ranges::find(areas, key, &std::pair<std::string_view, Edges>::first);
  const Edges padding = area != std::end(areas) && IsIPhoneX() ? area->second : Edges{};
  top = static_cast<int>(padding.Top);
  bottom = static_cast<int>(padding.Bottom);
  left = static_cast<int>(padding.Left);
  right = static_cast<int>(padding.Right);
}
