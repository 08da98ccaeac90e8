#include "engine/ui/controls/Pointers.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/type/Log.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Highlight.h"

glm::vec2 PointerEvent::In(const SceneObject& object) const {
  const glm::vec3 world = Camera ? Camera->ScreenToWorld({Position, 1}) : glm::vec3(Position, 0);
  return object.PointToLocal(world);
}

namespace {

template <class Handler>
bool Listens(const Ref<Handler>& handler) {
  const auto component = handler.template As<Component>();
  return component && component->ActiveAndEnabled();
}

/// The enabled handlers of the nearest object at or above this one that has any.
template <class Handler>
std::vector<Ref<Handler>> FindHandlers(Ref<SceneObject> at) {
  for (; at; at = at->Parent()) {
    auto found = at->GetAll<Handler>();
    std::erase_if(found, [](const auto& handler) { return !Listens(handler); });
    if (!found.empty()) return found;
  }
  return {};
}

template <class Handler>
void Tell(const std::vector<Ref<Handler>>& handlers, void (Handler::*what)(PointerEvent&), PointerEvent& event) {
  for (const auto& handler : handlers) {
    if (!handler) continue;  // an earlier handler has destroyed it
    try {
      (handler.Get()->*what)(event);
    } catch (...) {
      Log::CurrentException("A touch");
    }
  }
}

/// None when there is no handler, or it is gone.
SceneObject* OwnerOf(const auto& handlers) {
  const auto component = handlers.empty() ? nullptr : handlers.front().template As<Component>();
  return component && component->HasOwner() ? &component->Owner() : nullptr;
}

/// The handlers of the nearest object that wants the drag, or else of the nearest that has something to drag.
std::vector<Ref<DragHandler>> FindDragged(const PointerEvent& event) {
  std::vector<Ref<DragHandler>> nearest;
  for (auto handlers = FindHandlers<DragHandler>(event.Target); !handlers.empty();) {
    const Ref<SceneObject> above = OwnerOf(handlers)->Parent();
    std::erase_if(handlers, [](const auto& handler) { return !handler->CanDrag(); });
    if (nearest.empty()) nearest = handlers;
    std::erase_if(handlers, [&](const auto& handler) { return !handler->WantsDrag(event); });
    if (!handlers.empty()) return handlers;
    handlers = FindHandlers<DragHandler>(above);
  }
  return nearest;
}

/// What a click there would reach. A press handler in between keeps it from those above.
std::vector<Ref<ClickHandler>> FindClicked(const Ref<SceneObject>& at) {
  auto clicked = FindHandlers<ClickHandler>(at);
  const SceneObject* pressed = OwnerOf(FindHandlers<PressHandler>(at));
  for (Ref<SceneObject> up = at; up && up.Get() != OwnerOf(clicked); up = up->Parent()) {
    if (up.Get() == pressed) return {};
  }
  return clicked;
}

/// The last tap that counted.
struct {
  glm::vec2 position{0};
  Weak<SceneObject> interface;  // goes with its scene
  bool hadControl = false;
  Weak<SceneObject> control;  // none when that means something else by now
  float age = 1e9;            // seconds since it began or clicked, or since a page has changed, as frames count
} lastTap;

Ref<SceneObject> ControlAt(const Ref<SceneObject>& object) {
  const auto clicked = FindClicked(object);
  return clicked.empty() ? OwnerOf(FindHandlers<PressHandler>(object)) : OwnerOf(clicked);
}

bool TakeHeld(const std::vector<Ref<PressHandler>>& handlers, const PointerEvent& event) {
  return std::ranges::any_of(handlers, [&](const auto& handler) { return handler->TakesHeld(event); });
}

struct Finger {
  PointerEvent event;
  std::vector<Ref<PressHandler>> pressed;
  std::vector<Ref<ClickHandler>> clicked;
  std::vector<Ref<DragHandler>> dragged;  // as soon as the finger moves far enough
  bool canDrag = false;
  double since = 0, held = 0;  // in real time

  void Press(const Touch& touch);
  void Move(const Touch& touch);
  void Lift(const Touch& touch);
  /// A control that was hidden or covered when the finger came down may take the press now.
  void PressHeld();
  bool IsClick(const Touch& touch) const;
  /// Whether the finger is too far from where it went down for a tap.
  bool HasLeft() const {
    return glm::distance(event.PressPosition, event.Position) >= Pointers::DragDistance * Canvas::ScaleFactor();
  }
  /// Handlers that were switched off since are told of the end now: a button would otherwise miss its next tap.
  void ReleaseHidden();
};
std::map<int, Finger> fingers;

Ref<SceneObject> Hit(glm::vec2 position, Ref<Camera>* camera = nullptr) {
  const auto hit = Canvas::FirstHitAt(position);
  if (camera) *camera = hit.Camera;
  return hit.Graphic ? &hit.Graphic->Owner() : nullptr;
}

void Finger::Press(const Touch& touch) {
  since = Clock::Real();
  event = {.Finger = touch.Id, .Position = touch.Position, .PressPosition = touch.Position, .OfKeys = touch.OfKeys};
  event.Target = Hit(touch.Position, &event.Camera);
  event.Clicks = touch.OfKeys || !Pointers::IsEndOfTap(touch.Position);
  const auto selectable = event.Target ? event.Target->GetInParents<Selectable>() : nullptr;
  if (!touch.OfKeys && event.Clicks) {
    Selection::Set(selectable ? &selectable->Owner() : nullptr);
    const auto control = ControlAt(event.Target);
    lastTap = {touch.Position, event.Target ? event.Target->Root() : nullptr, bool(control), control, 0};
  }
  if (!event.Target) return;
  if (event.Clicks) {
    pressed = FindHandlers<PressHandler>(event.Target);
    clicked = FindClicked(event.Target);
  }
  for (auto handlers = FindHandlers<DragHandler>(event.Target); !handlers.empty();) {
    canDrag = true;
    const Ref<SceneObject> above = OwnerOf(handlers)->Parent();
    Tell(handlers, &DragHandler::OnTouch, event);
    handlers = FindHandlers<DragHandler>(above);
  }
  Tell(pressed, &PressHandler::Press, event);
}

void Finger::Move(const Touch& touch) {
  event.Position = touch.Position;
  event.Movement = touch.Movement;
  if (!canDrag || touch.Movement == glm::vec2(0)) return;
  if (!event.Moving) {
    if (!HasLeft()) return;
    dragged = FindDragged(event);
    if (dragged.empty()) return;
    event.Moving = true;
    Tell(std::exchange(pressed, {}), &PressHandler::Release, event);
    Tell(dragged, &DragHandler::OnBeginDrag, event);
  }
  Tell(dragged, &DragHandler::OnDrag, event);
}

void Finger::PressHeld() {
  if (!pressed.empty() || event.Moving || (!event.Clicks && Pointers::IsEndOfTap(event.PressPosition))) return;
  const auto there = FindHandlers<PressHandler>(Hit(event.PressPosition));
  if (!TakeHeld(there, event)) return;
  pressed = there;
  Tell(pressed, &PressHandler::Press, event);
}

void Finger::Lift(const Touch& touch) {
  Move(touch);
  Tell(pressed, &PressHandler::Release, event);
  if (event.Moving) {
    Tell(dragged, &DragHandler::OnEndDrag, event);
  } else if (IsClick(touch)) {
    if (!event.OfKeys) lastTap.age = 0;  // another control may take its place only now, however long it was held
    Tell(clicked, &ClickHandler::Click, event);
  }
}

bool Finger::IsClick(const Touch& touch) const {
  if (!event.Clicks || touch.Phase != TouchPhase::Ended || !OwnerOf(clicked)) return false;
  // A quick tap means what lay there when it began, whatever a slow frame has moved or opened meanwhile.
  if (held == 0 && !HasLeft()) return true;
  return OwnerOf(FindClicked(Hit(event.Position))) == OwnerOf(clicked);
}

void Finger::ReleaseHidden() {
  const auto end = [&](auto& handlers, auto what) {
    auto hidden = handlers;
    std::erase_if(hidden, [](const auto& handler) { return Listens(handler); });
    std::erase_if(handlers, [](const auto& handler) { return !Listens(handler); });
    if (what) Tell(hidden, what, event);
  };
  end(pressed, &PressHandler::Release);
  end(dragged, event.Moving ? &DragHandler::OnEndDrag : nullptr);
  std::erase_if(clicked, [](const auto& handler) { return !Listens(handler); });
}

/// Highlights the control that the mouse points at, or holds down.
void ShowHover() {
  const auto mouse = Input::Mouse();
  const auto object = mouse ? Hit(*mouse) : nullptr;
  const auto hovered = object ? object->GetInParents<Selectable>() : nullptr;
  const bool isFree = fingers.empty();
  const bool isHeld = hovered && std::ranges::any_of(fingers, [&](const auto& finger) {
                        return OwnerOf(finger.second.pressed) == &hovered->Owner();
                      });
  Highlight::ShowHover(isFree || isHeld ? hovered : nullptr, isHeld);
}

}  // namespace

bool Pointers::IsOverInterface(int finger) {
  const auto& touches = Input::Touches();
  const auto touch = std::ranges::find(touches, finger, &Touch::Id);
  return touch != touches.end() && Hit(touch->Position);
}

double Pointers::HeldFor(int finger) {
  const auto known = fingers.find(finger);
  return known == fingers.end() ? 0 : known->second.held;
}

bool Pointers::TakesHeldKey(glm::vec2 position) {
  return TakeHeld(FindHandlers<PressHandler>(Hit(position)), {.OfKeys = true});
}

void Pointers::TellOfChange(const SceneObject& page) {
  Selection::TellOfChange();
  lastTap.age = 0;
  Ref<SceneObject> at = lastTap.control.Get();
  while (at && at.Get() != &page) at = at->Parent();
  if (at) lastTap.control = nullptr;
}
bool Pointers::IsEndOfTap(glm::vec2 position) {
  constexpr float kMoment = 0.6f, kApart = 60;  // seconds and units
  if (!lastTap.interface || lastTap.age >= kMoment) return false;
  if (glm::distance(lastTap.position, position) >= kApart * Canvas::ScaleFactor()) return false;
  // The same control may be tapped as often as the player likes.
  const bool isGone = lastTap.hadControl && !lastTap.control;
  return isGone || ControlAt(Hit(position)) != lastTap.control.Get();
}

void Pointers::Update() {
  lastTap.age += std::min(Clock::UnscaledFrame(), 0.1f);
  for (auto& [id, finger] : fingers) finger.ReleaseHidden();
  for (const Touch touch : Input::Touches()) {
    if (touch.OfWheel) continue;
    Finger& finger = fingers[touch.Id];
    if (touch.Phase == TouchPhase::Began) {
      finger.Press(touch);
    } else if (Ends(touch.Phase)) {
      finger.Lift(touch);
      fingers.erase(touch.Id);
    } else {
      finger.held = Clock::Real() - finger.since;
      finger.Move(touch);
      finger.PressHeld();
    }
  }
  Selection::ReadKeys();
  ShowHover();
}

static bool ScrollAt(glm::vec2 position, float notches) {
  Ref<SceneObject> at = Hit(position);
  for (; at; at = at->Parent()) {
    if (const auto view = at->Get<ScrollView>(); view && view->ScrollBy(notches)) return true;
  }
  return false;
}
static const bool pointersJoined =
    (Frame::Join(Frame::Place::Interface, &Pointers::Update), Input::ScrollAt = &ScrollAt, true);
