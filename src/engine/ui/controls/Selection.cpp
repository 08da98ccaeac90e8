/*
 * Keeps one selected object and leads keys and controller buttons to it. `ReadKeys` gathers the
 * strokes of a frame and offers them to the handlers from the selected object upwards; what none
 * takes becomes a press, a step or a move. These rest on `usesKeys`, which tells marking by keys
 * from selection by touch, and on `before`, the trail that `Return` walks back. Two times,
 * `lastEnter` and `quietUntil`, keep a repeated Enter from pressing something that has just
 * appeared.
 */
#include "engine/ui/controls/Selection.h"

#include "engine/input/Input.h"
#include "engine/input/PlayedFinger.h"
#include "engine/object/Clock.h"
#include "engine/type/Log.h"
#include "engine/ui/controls/Answer.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Highlight.h"

// Never destroyed, so controls that go at exit can still ask for the selection.
static auto& current = *new Weak<SceneObject>;
static bool usesKeys = false;                               // rather than fingers or the mouse
static auto& before = *new std::vector<Weak<SceneObject>>;  // what was marked before, the latest at the end

static Ref<Selectable> Control() {
  const auto object = Selection::Object();
  return object ? object->Get<Selectable>() : nullptr;
}

Ref<SceneObject> Selection::Object() { return current.Get(); }

void Selection::Set(const Ref<SceneObject>& object) {
  if (Object() == object) return;
  const auto last = Control();
  // Drops dead entries and the object itself, so that the trail holds an object once at most.
  std::erase_if(before, [&](const auto& one) { return !one || one.Get() == object; });
  if (usesKeys && last && last->ActiveAndEnabled()) before.emplace_back(&last->Owner());
  // Set before the hooks run, as they may select something else. The check below then spares the
  // outdated object its `OnSelect`.
  current = object;
  if (last) last->OnDeselect();
  if (const auto now = Control(); now && Object() == object) now->OnSelect();
}

void Selection::Return() {
  const auto isThere = [](const auto& one) { return one && one->Active(); };
  // Searched from the latest backwards. Inactive objects are passed over, and without an active
  // one the selection is cleared.
  const auto last = std::find_if(before.rbegin(), before.rend(), isThere);
  Set(last == before.rend() ? nullptr : last->Get());
  TellOfChange();
}

// ---------------------------------------------------------------- keys

static glm::vec3 Middle(const Selectable& control) { return PlayedFinger::MiddleOf(control.Owner()); }

/// Whether the control is neither covered nor cut off.
static bool IsSeen(const Selectable& control) {
  if (!control.ActiveAndEnabled()) return false;
  // Only the middle is tested. A hit on a graphic inside the control counts, as long as no other
  // control lies between them in the tree.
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

void Selection::Mark(const Ref<SceneObject>& object) {
  // `Step` and `Move` pass on what `Beginning` finds, which may be nothing.
  if (!object) return;
  // Before `Set`, which keeps the last control in the trail only while keys are used.
  usesKeys = true;
  Set(object);
  TellOfChange();
}

// ---------------------------------------------------------------- Enter

static double lastEnter = -1e9, quietUntil = -1e9;  // in real time

void Selection::TellOfChange() {
  constexpr double kMoment = 0.6;  // seconds, as for taps
  // With Enter at 10.0 and a new page at 10.3, presses are held back until 10.9. Without a recent
  // Enter nothing is held back.
  if (Clock::Real() - lastEnter < kMoment) quietUntil = Clock::Real() + kMoment;
}

static bool IsInHead(const Ref<Selectable>& control) { return bool(control->Owner().GetInParents<PageHead>()); }

static Ref<SceneObject> Beginning() {
  if (const auto answer = Answer::Now()) return answer->Control();
  auto all = AllControls();
  std::erase_if(all, [](const auto& control) { return !IsWithinReach(*control); });
  // False sorts before true and the first of equals wins: the first control outside a head, or
  // else the first one inside.
  const auto first = std::ranges::min_element(all, {}, &IsInHead);
  return first == all.end() ? nullptr : &(*first)->Owner();
}

void Selection::Enter() {
  const auto answer = Answer::Now();
  if (!answer && PlayedFinger::TakesKeys()) return;
  const auto marked = ByKeys(), control = marked ? marked : Beginning();
  // A free answer needs no mark first. During the quiet moment it is neither pressed nor marked.
  const bool isFree = answer && !answer->MarksFirst && answer->Control() == control;
  const bool isQuiet = Clock::Real() < quietUntil;
  if (!isFree && (!marked || isQuiet)) {
    // `ReadKeys` has just set `lastEnter`, so `Mark` starts another 0.6 seconds. Enter at 10.0 and
    // 10.4 stays quiet until 11.0, and only a pause lets a press through.
    Mark(control);  // also once more, which begins the moment anew
  } else if (!isQuiet) {
    control->Get<Selectable>()->Submit();
  }
}

// ---------------------------------------------------------------- steps

static Ref<ScrollView> ListOf(const Selectable& control) { return control.Owner().GetInParents<ScrollView>(); }

/// The selected control; none when a dialog covers it. A list that was scrolled away from it comes back.
static Ref<Selectable> ControlInSight() {
  const auto control = Control();
  if (!control || IsSeen(*control)) return control;
  // `Show` moves the list at once, so the control can be tested again right after. If it is still
  // not seen, something covers it.
  if (const auto list = ListOf(*control)) list->Show(control->Owner());
  return IsSeen(*control) ? control : nullptr;
}

void Selection::Step(bool isBack) {
  const auto control = ControlInSight();
  if (!control) return Mark(Beginning());
  auto all = AllControls();
  if (isBack) std::ranges::reverse(all);
  // Puts the selected control last: with B selected, A B C D becomes C D A B. The search thus
  // wraps around and comes to the control itself only at the end.
  std::ranges::rotate(all, std::ranges::find(all, control) + 1);
  const auto next = std::ranges::find_if(all, [](const auto& control) { return IsWithinReach(*control); });
  if (next != all.end()) Set(&(*next)->Owner());
}

void Selection::Move(glm::vec2 direction) {
  const auto control = ControlInSight();
  if (!control) return Mark(Beginning());

  // What lies aside counts as further away, so that arrows leave a column only at its end. The same goes for leaving a
  // list, and for going to the page's head. Up and down a list it counts less, or arrows would jump over short rows.
  constexpr float kOutside = 1000;
  const auto list = ListOf(*control);
  const bool isOnPage = !IsInHead(control), runsAlong = list && (direction.x == 0 ? list->Vertical : list->Horizontal);
  const float asideCounts = runsAlong && direction.x == 0 ? 1 : 2;
  const auto corners = Box::Need(control->Owner()).WorldCorners();
  // Half the control's extent in the direction of the arrow.
  const float edge = std::abs(glm::dot(glm::vec2(corners[2] - corners[0]), direction)) / 2;
  std::vector<std::pair<float, Ref<Selectable>>> ahead;
  for (const auto& other : AllControls()) {
    const glm::vec2 way = Middle(*other) - Middle(*control);
    const float along = glm::dot(way, direction), aside = std::abs(way.x * direction.y) + std::abs(way.y * direction.x);
    // Leaves out the control itself, what lies behind and what is mostly beside it. With an edge
    // of 40, a control 100 aside must be more than 40 ahead, but one 10 aside only more than 5.
    if (along <= std::min(aside * 0.5f, edge)) continue;
    const bool isOutside = (runsAlong && ListOf(*other) != list) || (isOnPage && IsInHead(other));
    // 80 ahead and 30 aside makes 140, or 110 for up and down in an upright list.
    ahead.emplace_back(along + aside * asideCounts + (isOutside ? kOutside : 0), other);
  }
  std::ranges::sort(ahead, {}, [](const auto& one) { return one.first; });

  for (const auto& [distance, next] : ahead) {
    if (!next->ActiveAndEnabled() || !next->CanInteract()) continue;
    const auto own = ListOf(*next);
    // The own list may scroll to a hidden row, another list only when the control already shows.
    // What stays hidden after that is passed over for the next nearest.
    if (own && (own == list || IsSeen(*next))) own->Show(next->Owner());
    if (IsSeen(*next)) return Set(&next->Owner());
  }
}

static bool Offer(const KeyStroke& stroke) {
  // The innermost handler comes first, so a selected slider takes left and right before a list
  // around it is asked.
  for (Ref<SceneObject> at = Selection::Object(); at; at = at->Parent()) {
    for (const auto& handler : at->GetAll<KeyHandler>()) {
      if (handler && handler->TakeKey(stroke)) return true;
    }
  }
  return false;
}

void Selection::ReadKeys() {
  static constexpr struct {
    Key key;
    PadButton button;
    glm::vec2 direction{0};
  } kMeanings[] = {{Key::Left, PadButton::Left, {-1, 0}},
                   {Key::Right, PadButton::Right, {1, 0}},
                   {Key::Up, PadButton::Up, {0, 1}},
                   {Key::Down, PadButton::Down, {0, -1}},
                   {Key::Enter, PadButton::A},
                   {Key::Tab, PadButton::None}};
  auto strokes = Input::Typed();  // a handler may feed more
  for (const auto& meaning : kMeanings) {
    // Buttons become strokes of the matching key, so handlers needn't know of the controller.
    if (Input::ButtonDown(meaning.button)) strokes.push_back({.Key = meaning.key});
  }
  // Whether it is held tells also of a press that a `KeyFinger` has taken.
  if (Input::KeyHeld(Key::Enter) || Input::ButtonHeld(PadButton::A)) lastEnter = Clock::Real();
  if (!Input::KeyDown(Key::Enter) && !Input::ButtonDown(PadButton::A)) {  // the key only repeats itself
    std::erase_if(strokes, [](const KeyStroke& stroke) { return stroke.Key == Key::Enter; });
  }
  for (const KeyStroke& stroke : strokes) {
    // Caught for one stroke at a time, so that a failing handler doesn't cost the player the other
    // keys.
    try {
      const auto meaning = std::ranges::find_if(kMeanings, [&](const auto& one) { return one.key == stroke.Key; });
      if (Offer(stroke) || meaning == std::end(kMeanings)) continue;
      if (stroke.Key == Key::Enter) {
        Enter();
      } else if (!PlayedFinger::TakesKeys()) {
        usesKeys = true;
        stroke.Key == Key::Tab ? Step(stroke.Shift) : Move(meaning->direction);
        // After the move, since `Mark` may just have begun a quiet moment.
        quietUntil = -1e9;  // the player looks at what is there
      }
    } catch (...) {
      Log::CurrentException("A key");
    }
  }
  if (std::ranges::any_of(Input::Touches(), [](const Touch& touch) { return !touch.OfKeys && !touch.OfWheel; })) {
    // The object stays selected, but loses its highlight and the trail behind it.
    usesKeys = false;
    before.clear();
  }
  const auto control = Control();
  Highlight::ShowFocus(usesKeys && control && control->CanInteract() ? control : nullptr);
}
