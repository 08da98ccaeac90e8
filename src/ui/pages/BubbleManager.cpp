#include "ui/pages/BubbleManager.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "engine/input/BackKey.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Canvas.h"
#include "ui/pages/AbstractPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void BubbleManager::Release() { StopAllTasks(); }

void BubbleManager::Show(const std::string& bubbleName, BubbleDirection direction, const Dictionary& pageParams) {
  const auto control = Selection::Object();
  if (!control) return;
  if (bubbleShown && control == lastClickGo.Get()) return Hide(bubbleName);
  const Ref<Box> rt = Box::Of(*control);
  if (!rt || IsInScreenCorner(rt, direction)) return;
  UnitsAudioHelper::PlayeUIClip("BubbleAppear");
  StopAllTasks();
  Run(Open(bubbleName, direction, pageParams, rt));
}

Routine BubbleManager::Open(std::string bubbleName, BubbleDirection direction, Dictionary pageParams, Ref<Box> rt) {
  if (PageMgr::IsPageActice(bubbleName)) {
    Hide(bubbleName);
    const Weak<AbstractPage> last = PageMgr::GetPage(bubbleName, nullptr, false);
    co_await Until([last] { return !last || !last->Shown; });
  }
  if (!rt) co_return;  // the control has gone meanwhile

  const glm::vec3 center = CalcWorldPos(rt, direction);
  pageParams.Set("centerPos", center);
  pageParams.Set("direction", direction);
  const auto page = PageMgr::ShowPopPage(bubbleName, pageParams);
  if (!page) {
    Log::Error("There is no bubble \"" + bubbleName + "\".");
    co_return;
  }
  if (!page->Get<BackKey>()) page->Owner().Add<BackKey>().Close = [bubbleName] { Inst()->Hide(bubbleName); };
  page->Owner().SetPosition(center);
  page->Owner().SetSiblingIndex(INT_MAX);  // also above the reward that it tells of
  lastClickGo = _control = &rt->Owner();
  _controlPlace = Canvas::ToScreen(rt->Owner().Position());
  lastBubbleName = bubbleName;
  bubbleShown = true;
}

void BubbleManager::Hide(const std::string& bubbleName) {
  lastClickGo = nullptr;
  bubbleShown = false;
  if (const auto page = PageMgr::GetPage(bubbleName, nullptr, false)) page->HideOnceOpen();
}
void BubbleManager::HideLastBubble() {
  const auto bubbles = Exist() ? Inst() : nullptr;
  if (bubbles && PageMgr::IsPageActice(bubbles->lastBubbleName)) bubbles->Hide(bubbles->lastBubbleName);
}

void BubbleManager::HideWith(const SceneObject& page) {
  Ref<SceneObject> at = Exist() ? Inst()->_control.Get() : nullptr;
  while (at && at.Get() != &page) at = at->Parent();
  if (at) HideLastBubble();
}

bool BubbleManager::HasControlMoved() const {
  const auto control = _control.Get();
  return control && glm::distance(Canvas::ToScreen(control->Position()), _controlPlace) > 1;
}

/// A press selects its control, or nothing. The frame's presses have been handled by now.
void BubbleManager::LateUpdate() {
  if (bubbleShown && HasControlMoved()) Hide(lastBubbleName);
  if (Input::Touches().empty()) return;
  const auto selected = Selection::Object();
  if (!selected) {
    if (bubbleShown) Hide(lastBubbleName);
    return;
  }
  if (selected == lastClickGo.Get()) return;
  const auto flag = selected->GetInParents<BubbleFlag>();
  if (!flag || flag->hideOnClickMe) Hide(lastBubbleName);
  lastClickGo = selected;
}

bool BubbleManager::IsInScreenCorner(const Ref<Box>& rt, BubbleDirection& direction) const {
  const glm::vec2 center(Screen::Width() / 2, Screen::Height() / 2);  // whole pixels
  const glm::vec2 d = Canvas::ToScreen(rt->Owner().Position()) - center;
  if (direction == BubbleDirection::Auto) {
    const bool isBeside = std::abs(d.x) > std::abs(d.y);
    direction = isBeside ? (d.x > 0 ? BubbleDirection::Left : BubbleDirection::Right)
                         : (d.y > 0 ? BubbleDirection::Bottom : BubbleDirection::Top);
  }
  const glm::vec2 half = center - paddingScreen;
  return std::abs(d.x) > half.x && std::abs(d.y) > half.y;
}

glm::vec3 BubbleManager::CalcWorldPos(const Ref<Box>& rt, BubbleDirection direction) {
  glm::vec3 position = rt->Owner().Position();
  const auto corners = rt->WorldCorners();
  const glm::vec3 &low = corners[0], &high = corners[2];
  switch (direction) {
    case BubbleDirection::Left:
      position.x = low.x;
      break;
    case BubbleDirection::Right:
      position.x = high.x;
      break;
    case BubbleDirection::Top:
      position.y = high.y;
      break;
    case BubbleDirection::Bottom:
    case BubbleDirection::Auto:
      position.y = low.y;
  }
  return position;
}

}  // namespace TarnGUI

// ---------------------------------------------------------------- parts of bubbles

void BubblePositionAdjust::Awake() {
  if (BKG) _originalPosition = BKG->AnchoredPosition;
}

void BubblePositionAdjust::LateUpdate() {
  const auto parent = PageMgr::UIParent();
  const auto canvas = parent ? parent->Parent() : nullptr;
  Box* const screen = canvas ? Box::Of(*canvas) : nullptr;
  if (!BKG || !screen) return;

  // Starts from where the page has put the body. If both ends leave the screen, the right or upper one is brought back.
  BKG->AnchoredPosition = _originalPosition;
  const int axis = isVertical ? 1 : 0;
  const auto body = BKG->WorldCorners(), edge = screen->WorldCorners();
  const float low = body[0][axis] - (isVertical ? Padding.Bottom : Padding.Left);
  const float high = body[2][axis] + (isVertical ? Padding.Top : Padding.Right);
  float move = std::max(0.f, edge[0][axis] - low);
  if (high > edge[2][axis]) move = edge[2][axis] - high;
  if (move == 0) return;
  glm::vec2 position = _originalPosition;
  position[axis] += move / canvas->LocalScale()[axis];
  BKG->AnchoredPosition = position;
}

void BubbleShowHandle::Awake() { mBubble->SetActive(false); }
void BubbleShowHandle::Press(PointerEvent&) { CallLater(&BubbleShowHandle::ShowBubble, 1); }
void BubbleShowHandle::ShowBubble() { mBubble->SetActive(true); }
void BubbleShowHandle::Release(PointerEvent&) {
  CancelCalls(&BubbleShowHandle::ShowBubble);
  mBubble->SetActive(false);
}
void BubbleShowHandle::OnDisable() { CancelCalls(&BubbleShowHandle::ShowBubble); }
