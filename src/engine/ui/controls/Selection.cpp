#include "engine/ui/controls/Selection.h"

#include "engine/input/Input.h"
#include "engine/input/KeyFinger.h"
#include "engine/input/PlayedFinger.h"
#include "engine/type/Log.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Highlight.h"

static Weak<SceneObject>& Current() {
  static auto& current = *new Weak<SceneObject>;
  return current;
}
static bool usesKeys = false;  // rather than fingers or the mouse

static Ref<Selectable> Control() {
  const auto object = Selection::Object();
  return object ? object->Get<Selectable>() : nullptr;
}

Ref<SceneObject> Selection::Object() { return Current().Get(); }

void Selection::Set(const Ref<SceneObject>& object) {
  if (Object() == object) return;
  const auto last = Control();
  Current() = object;
  if (last) last->OnDeselect();
  if (const auto now = Control(); now && Object() == object) now->OnSelect();
}

// ---------------------------------------------------------------- keys

static glm::vec3 Middle(const Selectable& control) {
  const Box* box = Box::Of(control.Owner());
  return control.Owner().PointToWorld({box ? box->Area().Center() : glm::vec2(0), 0});
}

/// Neither covered nor cut off.
static bool IsSeen(const Selectable& control) {
  if (!control.ActiveAndEnabled()) return false;
  const auto hit = Canvas::FirstHitAt(Canvas::ToScreen(Middle(control)));
  return hit.Graphic && hit.Graphic->Owner().GetInParents<Selectable>().Get() == &control;
}

static bool IsWithinReach(const Selectable& control) { return control.CanInteract() && IsSeen(control); }

/// In the order of the tree.
static std::vector<Ref<Selectable>> AllControls() {
  std::vector<Ref<Selectable>> all;
  for (const auto& top : Canvas::Tops()) {
    const auto below = top->Owner().GetAllInChildren<Selectable>();
    all.insert(all.end(), below.begin(), below.end());
  }
  return all;
}

Ref<SceneObject> Selection::ByKeys() {
  const auto control = Control();
  return usesKeys && control && IsWithinReach(*control) ? &control->Owner() : nullptr;
}

/// Keys begin at a page's answer, and come last to what leads out of it.
static int Rank(const Ref<Selectable>& control) {
  const auto finger = control->Get<KeyFinger>();
  return !finger ? 1 : std::ranges::count(finger->Keys, Key::Enter) ? 0 : 2;
}

void Selection::Step(bool isBack) {
  auto all = AllControls();
  if (isBack) std::ranges::reverse(all);
  const auto current = std::ranges::find(all, Control());
  if (current != all.end() && IsSeen(**current)) {
    std::ranges::rotate(all, current + 1);
  } else {
    std::ranges::stable_sort(all, {}, &Rank);
  }
  const auto next = std::ranges::find_if(all, [](const auto& control) { return IsWithinReach(*control); });
  if (next != all.end()) Set(&(*next)->Owner());
}

void Selection::Move(glm::vec2 direction) {
  const auto control = Control();
  if (!control || !IsSeen(*control)) return Step(false);

  // What lies aside counts as further away, so that a column is left only at its end.
  constexpr float kAside = 3;
  std::vector<std::pair<float, Ref<Selectable>>> ahead;
  for (const auto& other : AllControls()) {
    const glm::vec2 way = Middle(*other) - Middle(*control);
    const float along = glm::dot(way, direction), aside = std::abs(way.x * direction.y) + std::abs(way.y * direction.x);
    if (along > aside * 0.5f) ahead.emplace_back(along + aside * kAside, other);
  }
  std::ranges::sort(ahead, {}, [](const auto& one) { return one.first; });
  const auto next = std::ranges::find_if(ahead, [](const auto& one) { return IsWithinReach(*one.second); });
  if (next != ahead.end()) Set(&next->second->Owner());
}

static bool Offer(const KeyStroke& stroke) {
  for (Ref<SceneObject> at = Selection::Object(); at; at = at->Parent()) {
    for (const auto& handler : at->GetAll<KeyHandler>()) {
      if (handler && handler->TakeKey(stroke)) return true;
    }
  }
  return false;
}

void Selection::ReadKeys() {
  static constexpr std::pair<Key, glm::vec2> kArrows[] = {
      {Key::Left, {-1, 0}}, {Key::Right, {1, 0}}, {Key::Up, {0, 1}}, {Key::Down, {0, -1}}};
  const auto strokes = Input::Typed();  // a handler may feed more
  for (const KeyStroke& stroke : strokes) {
    try {
      if (Offer(stroke)) continue;
      const auto arrow = std::ranges::find(kArrows, stroke.Key, &std::pair<Key, glm::vec2>::first);
      const bool isStep = stroke.Key == Key::Tab || arrow != std::end(kArrows);
      if ((isStep || stroke.Key == Key::Enter) && PlayedFinger::TakesKeys()) continue;
      usesKeys |= isStep;
      if (stroke.Key == Key::Tab) {
        Step(stroke.Shift);
      } else if (arrow != std::end(kArrows)) {
        Move(arrow->second);
      } else if (stroke.Key == Key::Enter && Input::KeyDown(Key::Enter)) {  // not when it repeats itself
        if (const auto control = Control(); control && IsSeen(*control)) control->Submit();
      }
    } catch (...) {
      Log::CurrentException("A key");
    }
  }
  if (std::ranges::any_of(Input::Touches(), [](const Touch& touch) { return !touch.OfKeys && !touch.OfWheel; })) {
    usesKeys = false;
  }
  const auto control = Control();
  Highlight::ShowFocus(usesKeys && control && control->CanInteract() ? control : nullptr);
}
