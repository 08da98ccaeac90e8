/*
 * Takes each finger through three states, Ready, InProgress and Over, while the derived class
 * decides when its gesture begins and how it ends. Once a frame, each enabled recogniser first
 * sets up the fingers that came down and then asks about the others. A recognised gesture is sent
 * by method name to the components of the target. The entries in `_fingers` stay after a finger is
 * lifted, so a later touch with the same id finds its gesture object there.
 */
#include "engine/input/GestureRecognizer.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/render/Screen.h"
#include "engine/type/Type.h"
#include "engine/ui/controls/Pointers.h"

static auto& enabled = *new std::vector<GestureRecognizer*>;

void GestureRecognizer::OnEnable() { enabled.push_back(this); }
void GestureRecognizer::OnDisable() {
  for (auto& [id, finger] : _fingers) finger.Now = State::Over;  // a gesture may call this while they are in use
  std::erase(enabled, this);
}

void GestureRecognizer::UpdateAll() {
  if (Input::Touches().empty()) return;
  const std::vector<Ref<GestureRecognizer>> all(enabled.begin(), enabled.end());  // a gesture may change the list
  for (const auto& recognizer : all) {
    if (recognizer && recognizer->ActiveAndEnabled()) recognizer->Follow();
  }
}

float GestureRecognizer::CentimetresToPixels(float centimetres) { return centimetres / 2.54f * Screen::DotsPerInch(); }

FingerList GestureRecognizer::TouchesOf(int id, const Finger& finger) const {
  FingerList list;
  for (const Touch& touch : Input::Touches()) {
    if (touch.Id != id && !std::ranges::count(finger.Others, touch.Id)) continue;
    const auto own = _fingers.find(touch.Id);
    // Where the finger came down, not where it was when the gesture began.
    const glm::vec2 start = own == _fingers.end() ? touch.Position : own->second.StartPosition;
    list.Fingers.push_back({touch.Id, start, touch.Position, touch.Movement});
  }
  return list;
}

void GestureRecognizer::Follow() {
  const auto touches = Input::Touches();
  for (const Touch& touch : touches) {
    if (touch.OfWheel || touch.Phase != TouchPhase::Began) continue;
    const bool isFree = !touch.OfKeys && !Pointers::IsOverInterface(touch.Id);
    for (auto& [id, finger] : _fingers) {
      // Only fingers that came down earlier take the new one in. The new finger's own list is
      // emptied below, so it doesn't count those that were there before it.
      if (isFree && id != touch.Id && finger.Now != State::Over) finger.Others.push_back(touch.Id);
    }
    Finger& finger = _fingers[touch.Id];
    if (!finger.Gesture) finger.Gesture = MakeGesture();
    finger.Now = State::Ready;
    finger.StartPosition = touch.Position;
    finger.Others.clear();
  }

  for (const Touch& touch : touches) {
    const auto known = _fingers.find(touch.Id);
    if (known == _fingers.end() || known->second.Now == State::Over || touch.Phase == TouchPhase::Began) continue;
    Finger& finger = known->second;
    const bool ends = Ends(touch.Phase);
    // A quick finger moves and goes up within one frame.
    if (!ends || touch.Movement != glm::vec2(0)) Ask(finger, TouchesOf(touch.Id, finger));
    if (!ends) continue;
    // The empty list says that the finger was lifted. A cancelled touch goes over without this
    // last question.
    if (touch.Phase == TouchPhase::Ended && finger.Now == State::InProgress) Ask(finger, {});
    finger.Now = State::Over;
    // Ids are given out again, so a later finger with this id would otherwise count for a gesture
    // it never joined.
    for (auto& [id, other] : _fingers) std::erase(other.Others, touch.Id);
  }
}

void GestureRecognizer::Ask(Finger& finger, const FingerList& touches) {
  const Ref<DiscreteGesture> gesture = finger.Gesture;
  if (finger.Now == State::Ready) {
    if (!MayBegin(*gesture, touches)) return;
    finger.Now = State::InProgress;
    finger.Since = DeviceClock::Now() - Clock::UnscaledFrame();  // it began to move in this frame
    gesture->ElapsedTime = 0;
    Begin(*gesture, touches);
    return;
  }
  if (finger.Now != State::InProgress) return;
  gesture->ElapsedTime = static_cast<float>(DeviceClock::Now() - finger.Since);
  const RecognitionState state = Recognize(*gesture, touches);
  if (state == RecognitionState::InProgress) return;
  // Set before the listeners are told: one of them may disable this recogniser, and the Over that
  // `OnDisable` sets must not be overwritten afterwards.
  finger.Now = Reset == GestureReset::AtOnce && touches.Count() > 0 ? State::Ready : State::Over;
  if (state == RecognitionState::Recognized) Tell(gesture);
}

void GestureRecognizer::Tell(const Ref<DiscreteGesture>& gesture) {
  const std::string name = EventMessageName.empty() ? GetDefaultEventMessageName() : EventMessageName;
  SceneObject& target = EventMessageTarget ? *EventMessageTarget : Owner();
  for (const auto& component : target.GetAll<Component>()) {
    // The cast to void* gives the start of the whole object, whichever base class the pointer has.
    const auto [method, object] = FindMethod(TypeOf(*component), dynamic_cast<void*>(component.Get()), name, 1);
    if (!method) continue;
    // An exception ends only this component's call, and the components after it still get the
    // gesture.
    try {
      Value argument = gesture;
      method->Call(method->Entry, object, {&argument, 1});
    } catch (...) {
      Log::CurrentException("A gesture");
    }
  }
}
