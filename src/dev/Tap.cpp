#include "dev/Tap.h"

#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/type/Error.h"
#include "engine/ui/layout/Box.h"
#include "ui/widgets/layout/RectTransformExtend.h"

static Routine Touch(glm::vec2 place) {
  Input::FeedTouch(1, TouchPhase::Began, place);
  co_await NextFrame;
  Input::FeedTouch(1, TouchPhase::Ended, place);
  co_await NextFrame;
}

TaskHandle Tap(const Ref<SceneObject>& object) {
  Box* const box = object ? Box::Of(*object) : nullptr;
  if (!box) throw ArgumentError("There is no object of the interface to tap.");
  if (!object->Active()) throw ArgumentError("\"" + object->Name + "\" can't be tapped: it is not shown.");
  const glm::vec3 middle = RectTransformExtend::GetWidgetWorldPoint(*box);
  return Task::Run(Touch(FindObject("UICamera")->Get<Camera>()->WorldToScreen(middle)));
}
