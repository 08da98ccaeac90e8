#include "engine/ui/controls/Selection.h"

#include "engine/input/Answer.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/type/Log.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Highlight.h"

static Weak<SceneObject>& Current() {
  static auto& current = *new Weak<SceneObject>;
  return current;
}
static bool usesKeys = false;                                // rather than fingers or the mouse
static auto& covered = *new std::vector<Weak<SceneObject>>;  // where keys were before each dialog
static auto& lost = *new Weak<Selectable>;                   // where they were last, if that has gone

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

static glm::vec3 Middle(const Selectable& control) { return PlayedFinger::MiddleOf(control.Owner()); }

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

void Selection::Return() {
  lost = Control();
  while (!covered.empty()) {
    const auto last = covered.back().Get();
    covered.pop_back();
    if (last && last->Active()) return Set(last);
  }
  Clear();
}

void Selection::Mark(const Ref<SceneObject>& object) {
  if (usesKeys && Object()) covered.emplace_back(Object());
  usesKeys = true;
  Set(object);
  TellOfChange();
}

// ---------------------------------------------------------------- pressed again and again

static struct {
  double at = -1e9;       // in real time
  double pressed = -1e9;  // the last press before it
} change;

void Selection::TellOfChange() {
  change = {Clock::Real(), std::max(Input::LastDown(Key::Enter), Input::LastDown(PadButton::A))};
}
bool Selection::IsEndOfDouble() {
  constexpr double kMoment = 0.6;  // seconds, as for taps
  return change.at - change.pressed < kMoment && Clock::Real() - change.at < kMoment;
}

// ---------------------------------------------------------------- steps

static bool LeadsOut(const Selectable& control) { return control.Get<KeyFinger>() && !control.Get<Answer>(); }

/// The last one in the order of the tree; none when there is none.
static Ref<Selectable> WayOut(const std::vector<Ref<Selectable>>& controls) {
  const auto out = std::find_if(controls.rbegin(), controls.rend(),
                                [](const auto& control) { return LeadsOut(*control) && IsWithinReach(*control); });
  return out == controls.rend() ? nullptr : *out;
}
/// In the row of what leads out there is the player's money, too.
static bool IsBeside(const Ref<Selectable>& out, const Selectable& control) {
  if (!out) return false;
  const auto corners = Box::Need(out->Owner()).WorldCorners();
  const float height = Middle(control).y;
  return corners[0].y < height && height < corners[2].y;
}

/// What the lost control stood on is still there.
static bool IsBesideLost() {
  const auto control = lost.Get();
  const auto hit = control ? Canvas::FirstHitAt(Canvas::ToScreen(Middle(*control))).Graphic : nullptr;
  const SceneObject* at = hit ? &control->Owner() : nullptr;
  while (at && at != &hit->Owner()) at = at->Parent().Get();
  return at;
}

/// At the page's answer. Without one beside the button that has gone, as those of rewards do. Otherwise at the first
/// control, but not in the row of what leads out: there is the player's money.
void Selection::Begin() {
  if (Object()) covered.emplace_back(Object());
  if (const auto answer = Answer::Now()) return Set(answer);
  auto all = AllControls();
  std::erase_if(all, [](const auto& control) { return !IsWithinReach(*control); });
  const auto out = WayOut(all);
  const auto rank = [&](const Ref<Selectable>& control) {
    return LeadsOut(*control) ? 2 : IsBeside(out, *control) ? 1 : 0;
  };
  const auto distance = [](const Ref<Selectable>& control) {
    return glm::distance(Middle(*control), Middle(*lost.Get()));
  };
  const auto first =
      IsBesideLost() ? std::ranges::min_element(all, {}, distance) : std::ranges::min_element(all, {}, rank);
  if (first != all.end()) Set(&(*first)->Owner());
}

static Ref<ScrollView> ListOf(const Selectable& control) { return control.Owner().GetInParents<ScrollView>(); }

/// None when there is none, or a dialog covers it. A list that was scrolled meanwhile comes back to it.
static Ref<Selectable> ControlInSight() {
  const auto control = Control();
  if (!control || IsSeen(*control)) return control;
  if (const auto list = ListOf(*control)) list->Show(control->Owner());
  return IsSeen(*control) ? control : nullptr;
}

void Selection::Step(bool isBack) {
  const auto control = ControlInSight();
  if (!control) return Begin();
  auto all = AllControls();
  if (isBack) std::ranges::reverse(all);
  std::ranges::rotate(all, std::ranges::find(all, control) + 1);
  const auto next = std::ranges::find_if(all, [](const auto& control) { return IsWithinReach(*control); });
  if (next != all.end()) Set(&(*next)->Owner());
}

void Selection::Move(glm::vec2 direction) {
  const auto control = ControlInSight();
  if (!control) return Begin();

  // What lies aside counts as further away, so that a column is left only at its end. So is a list, and the page.
  constexpr float kAside = 2, kOutside = 1000;
  const auto list = ListOf(*control);
  const bool runsAlong = list && (direction.x == 0 ? list->Vertical : list->Horizontal);
  const auto corners = Box::Need(control->Owner()).WorldCorners();
  const float edge = std::abs(glm::dot(glm::vec2(corners[2] - corners[0]), direction)) / 2;
  const auto all = AllControls();
  const auto out = WayOut(all);
  const bool isOnPage = !IsBeside(out, *control);
  std::vector<std::pair<float, Ref<Selectable>>> ahead;
  for (const auto& other : all) {
    const glm::vec2 way = Middle(*other) - Middle(*control);
    const float along = glm::dot(way, direction), aside = std::abs(way.x * direction.y) + std::abs(way.y * direction.x);
    if (along <= std::min(aside * 0.5f, edge)) continue;
    const bool isOutside = (runsAlong && ListOf(*other) != list) || (isOnPage && IsBeside(out, *other));
    ahead.emplace_back(along + aside * kAside + (isOutside ? kOutside : 0), other);
  }
  std::ranges::sort(ahead, {}, [](const auto& one) { return one.first; });

  for (const auto& [distance, next] : ahead) {
    if (!next->ActiveAndEnabled() || !next->CanInteract()) continue;
    const auto own = ListOf(*next);
    if (own && (own == list || IsSeen(*next))) own->Show(next->Owner());
    if (IsSeen(*next)) return Set(&next->Owner());
  }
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
  static constexpr std::pair<PadButton, Key> kController[] = {{PadButton::Left, Key::Left},
                                                              {PadButton::Right, Key::Right},
                                                              {PadButton::Up, Key::Up},
                                                              {PadButton::Down, Key::Down},
                                                              {PadButton::A, Key::Enter}};
  auto strokes = Input::Typed();  // a handler may feed more
  for (const auto& [button, key] : kController) {
    if (Input::ButtonDown(button)) strokes.push_back({.Key = key});
  }
  const bool isNew = Input::KeyDown(Key::Enter) || Input::ButtonDown(PadButton::A);  // it may repeat itself
  for (const KeyStroke& stroke : strokes) {
    try {
      if (Offer(stroke)) continue;
      const auto arrow = std::ranges::find(kArrows, stroke.Key, &std::pair<Key, glm::vec2>::first);
      const bool isStep = stroke.Key == Key::Tab || arrow != std::end(kArrows);
      if ((isStep || stroke.Key == Key::Enter) && PlayedFinger::TakesKeys()) continue;
      if (isStep) {
        usesKeys = true;
        change = {};  // he has seen what is there
      }
      if (stroke.Key == Key::Tab) {
        Step(stroke.Shift);
      } else if (arrow != std::end(kArrows)) {
        Move(arrow->second);
      } else if (stroke.Key == Key::Enter && isNew && !IsEndOfDouble()) {
        if (ByKeys()) {
          Control()->Submit();
        } else if (!Answer::Now()) {  // the next one presses what this one marks
          usesKeys = true;
          if (!ControlInSight()) Begin();
          TellOfChange();
        }
      }
    } catch (...) {
      Log::CurrentException("A key");
    }
  }
  if (std::ranges::any_of(Input::Touches(), [](const Touch& touch) { return !touch.OfKeys && !touch.OfWheel; })) {
    usesKeys = false;
    covered.clear();
  }
  const auto control = Control();
  Highlight::ShowFocus(usesKeys && control && control->CanInteract() ? control : nullptr);
}
