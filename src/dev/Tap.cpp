/*
 * Feeds touches into the input as a finger would, and tells which objects of the interface such a
 * touch would reach. Tap turns an object into a point on the screen with MiddleOf, and InWayOf
 * looks at what is hit at that same point. InReach puts the press and click handlers under the
 * canvas through InWayOf. Touch and Move both use finger 1 and last several frames, so one has to
 * end before the next starts.
 */
#include "dev/Tap.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/type/Error.h"
#include "engine/ui/controls/Pointers.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/Box.h"
#include "engine/ui/text/Text.h"
#include "ui/widgets/layout/RectTransformExtend.h"

// Press and lift fall into different frames, so that the press can be handled by itself. The last
// wait gives the lift its frame before the task ends.
static Routine Touch(glm::vec2 place) {
  Input::FeedTouch(1, TouchPhase::Began, place);
  co_await NextFrame;
  Input::FeedTouch(1, TouchPhase::Ended, place);
  co_await NextFrame;
}

static Routine Move(glm::vec2 from, glm::vec2 to, float seconds) {
  Input::FeedTouch(1, TouchPhase::Began, from);
  const double start = Clock::Real();
  // With zero seconds the loop is skipped, which also avoids dividing by zero. Half a second into
  // a drag of two seconds, the finger is a quarter of the way along.
  for (double passed = 0; passed < seconds; passed = Clock::Real() - start) {
    Input::FeedTouch(1, TouchPhase::Moved, glm::mix(from, to, passed / seconds));
    co_await NextFrame;
  }
  // The loop stops short of the full time, so the finger is put exactly on the goal here before it
  // lifts.
  Input::FeedTouch(1, TouchPhase::Moved, to);
  co_await NextFrame;
  Input::FeedTouch(1, TouchPhase::Ended, to);
  co_await NextFrame;
}

// Throws for an object that is missing, has no box or is not shown.
glm::vec2 MiddleOf(const Ref<SceneObject>& object) {
  Box* const box = object ? Box::Of(*object) : nullptr;
  if (!box) throw ArgumentError("There is no object of the interface to tap.");
  if (!object->Active()) throw ArgumentError("\"" + object->Name + "\" can't be tapped: it is not shown.");
  return FindObject("UICamera")->Get<Camera>()->WorldToScreen(RectTransformExtend::GetWidgetWorldPoint(*box));
}

// The place is worked out before the task starts: a wrong object throws at the caller, and one
// that moves later is not followed.
TaskHandle Tap(const Ref<SceneObject>& object) { return Task::Run(Touch(MiddleOf(object))); }
TaskHandle Drag(glm::vec2 from, glm::vec2 to, float seconds) { return Task::Run(Move(from, to, seconds)); }

Ref<SceneObject> FindText(const std::string& text) {
  const auto canvas = FindObject("Canvas");
  if (!canvas) return nullptr;
  for (const auto& shown : canvas->GetAllInChildren<Text>()) {
    // The whole content has to match. The result is the text's own object, not a button around it.
    if (shown->Content == text) return &shown->Owner();
  }
  return nullptr;
}

bool IsBelow(const SceneObject& object, const SceneObject& top) {
  const SceneObject* at = &object;
  while (at && at != &top) at = at->Parent().Get();
  return at != nullptr;
}

std::string InWayOf(const Ref<SceneObject>& object) {
  // MiddleOf throws when there is no object, so this also guards the uses of `*object` below.
  if (Pointers::IsEndOfTap(MiddleOf(object))) return "the tap before";
  const auto hit = Canvas::FirstHitAt(MiddleOf(object)).Graphic;
  if (!hit) return "nothing that takes taps";
  const SceneObject& reached = hit->Owner();
  // Both directions count: a hit on a button's label reaches the button, and a label is reached
  // when the button around it is hit.
  if (IsBelow(reached, *object) || IsBelow(*object, reached)) return "";
  return reached.Parent() ? reached.Parent()->Name + "/" + reached.Name : reached.Name;
}

std::vector<Ref<SceneObject>> InReach() {
  std::vector<Ref<SceneObject>> found;
  const auto canvas = FindObject("Canvas");
  if (!canvas) return found;
  const auto add = [&found](const auto& handlers) {
    for (const auto& handler : handlers) {
      const auto component = handler.template As<Component>();
      const Ref<SceneObject> object = &component->Owner();
      const bool isNew = std::ranges::find(found, object) == found.end();
      const auto control = handler.template As<Selectable>();
      // The cheap checks come first, and InWayOf last because MiddleOf throws for objects that are
      // hidden or have no box.
      if (isNew && (!control || control->CanInteract()) && component->ActiveAndEnabled() && Box::Of(*object) &&
          InWayOf(object).empty())
        found.push_back(object);
    }
  };
  add(canvas->GetAllInChildren<PressHandler>());
  // Objects with both kinds of handler were found in the first pass and are not added twice.
  add(canvas->GetAllInChildren<ClickHandler>());
  return found;
}
