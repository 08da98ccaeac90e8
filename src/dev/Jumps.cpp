#include <fmt/format.h>

#include <unordered_map>

#include "battle/presentation/camera/FadeControl.h"
#include "dev/Faults.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/RawImage.h"
#include "engine/ui/text/Text.h"

namespace {

std::vector<std::string> faults;

/// The last places of something that moves.
class Course {
 public:
  /// What is under way has moved before, and nobody knows how. What has just come stood still.
  explicit Course(bool isUnderWay = false) : _least(isUnderWay ? 4 : 3) {}

  void Add(glm::vec3 place) {
    std::shift_left(_places.begin(), _places.end(), 1);
    std::shift_left(_seconds.begin(), _seconds.end(), 1);
    _places.back() = place;
    _seconds.back() = Clock::UnscaledFrame();
    _known = std::min(_known + 1, 4);
  }
  glm::vec3 Last() const { return _places[3]; }
  float LastStep() const { return _known < 2 ? 0 : glm::distance(_places[3], _places[2]); }

  // Of the last three steps the middle one is judged, by those around it.
  glm::vec3 From() const { return _places[1]; }
  glm::vec3 To() const { return _places[2]; }
  /// How far that step goes beyond what the other two explain, and beyond this speed.
  float Jump(float speed) const {
    constexpr float kLong = 0.05f;  // after such a frame nobody can tell whether something has jumped or flown
    if (_known < _least || std::ranges::max(_seconds) > kLong) return 0;
    const glm::vec3 before = _known < 4 ? glm::vec3(0) : Speed(1), after = Speed(3);
    const float excess = glm::distance(Speed(2), (before + after) / 2.f) - glm::distance(before, after);
    return (excess - speed) * _seconds[2];
  }
  /// Whether it goes back and forth by more than `least`, again and again.
  bool Trembles(float least) {
    constexpr int kOften = 5;
    const glm::vec3 change = _known < 3 ? glm::vec3(0) : (Speed(3) - Speed(2)) * _seconds[3];
    const glm::vec3 last = std::exchange(_change, change);
    const float one = glm::length(last), other = glm::length(change);
    const bool isBack = std::min(one, other) > least && glm::dot(last, change) < -0.7f * one * other;
    _turns = isBack ? _turns + 1 : 0;
    return _turns == kOften;
  }

 private:
  glm::vec3 Speed(int step) const { return (_places[step] - _places[step - 1]) / _seconds[step]; }

  std::array<glm::vec3, 4> _places{};
  std::array<float, 4> _seconds{};  // that the step to each of them took
  int _known = 0, _least;           // how many of them are known, and how many have to be
  glm::vec3 _change{0};             // of the speed, as it shows in one frame
  int _turns = 0;
};

// ---------------------------------------------------------------- the view

Course viewPlace, viewAhead, viewUp, viewHeight;
std::array<std::string, 3> viewers;  // the cameras of the last frames
double lastCut = 0;
bool isOtherView = false;  // so much differs from the last frame that nobody sees how single things move

void JudgeView(const Camera& camera) {
  const SceneObject& eye = camera.Owner();
  viewPlace.Add(eye.Position());
  viewAhead.Add(eye.Forward());
  viewUp.Add(eye.Up());
  const float height = 2 * std::tan(glm::radians(camera.FieldOfView / 2));  // of the picture, one unit ahead
  viewHeight.Add({0, height, 0});
  std::shift_left(viewers.begin(), viewers.end(), 1);
  viewers.back() = eye.Name;

  // Turns in one frame are in radians, but `kSwing` is a part of the picture's height.
  constexpr float kFlight = 600;  // units a second: faster than planes, like the view that goes over to another one
  constexpr float kSwing = 0.03f, kRoll = 0.15f;
  const bool isShaken = glm::length(glm::vec3(camera.View() * glm::vec4(eye.Position(), 1))) > 0.001f;  // by a hit
  const bool isFlying = viewPlace.LastStep() > kFlight * Clock::UnscaledFrame();
  const bool isZooming = viewHeight.LastStep() > 2 * kSwing * height;  // so the picture's edges move as far
  isOtherView = viewers[2] != viewers[1] || isShaken || isFlying || isZooming ||
                viewAhead.LastStep() > kSwing * height || viewUp.LastStep() > kRoll;

  constexpr float kSpeed = 1, kJerk = 0.03f, kShiver = 0.004f;
  constexpr float kCut = 0.35f, kCutFar = 30;  // so large a jump is a cut to another view, which is allowed
  constexpr double kGlimpse = 0.2;             // seconds: each view has to show for longer
  const float turn = std::max(viewAhead.Jump(kSpeed), viewUp.Jump(kSpeed));
  if (turn > kCut || viewPlace.Jump(0) > kCutFar) {
    isOtherView = true;
    const double seen = Clock::Real() - std::exchange(lastCut, Clock::Real());
    if (seen < kGlimpse) faults.push_back(fmt::format("the view of {} shows for {:.2f} s only", viewers[0], seen));
  } else if (turn > kJerk) {
    isOtherView = true;
    const float degrees = glm::degrees(turn);
    faults.push_back(fmt::format("the view jerks by {:.0f}°, from {} to {}", degrees, viewers[0], viewers[1]));
  }
  if (viewAhead.Trembles(kShiver)) faults.push_back("the view of " + eye.Name + " trembles");
}

// ---------------------------------------------------------------- what is in the picture

/// The body of a plane, an image or a text. Places are parts of the picture's height, from the bottom left.
struct Look {
  const SceneObject& Object;
  int Id;
  glm::vec2 Place;
  std::string_view Shows;
  float Alpha = 1;
  bool MayGo = false;  // or have come: it is near the picture's edge, hardly to be seen, or very close
};
std::vector<Look> looks;  // of this frame, in the order in which they are drawn
bool isCovered = false;   // the world, by what fills the screen

void Add(Look look) {
  constexpr float kEdge = 0.1f;
  const float width = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
  const float inside = std::min({look.Place.x, look.Place.y, width - look.Place.x, 1 - look.Place.y});
  look.MayGo |= inside < kEdge;
  if (inside > 0) looks.push_back(look);
}

void LookAtPlanes(const Camera& camera) {
  constexpr float kSmall = 0.01f, kClear = 0.02f, kClose = 1;  // one that flies past so close is there and gone
  const float height = camera.PixelSize().y, slope = std::tan(glm::radians(camera.FieldOfView / 2));
  for (const Renderer* renderer : Renderer::All()) {
    const SceneObject& object = renderer->Owner();
    if (object.Name != "Body" || !(camera.Layers >> object.Layer & 1)) continue;
    const glm::vec3 place = camera.WorldToScreen(object.Position());
    const float size = renderer->Around().Radius / (place.z * slope);
    if (place.z > camera.Near && size > kSmall) {
      Add({object, renderer->Id(), glm::vec2(place) / height, {}, 1, size < kClear || size > kClose});
    }
  }
}

bool FillsScreen(const Graphic& graphic) {
  const bool isFade = FadeControl::Exist() && FadeControl::Inst()->Image.Get() == &graphic;
  return (isFade || dynamic_cast<const RawImage*>(&graphic)) && graphic.Box().Area().Size().x >= Canvas::Reference.x;
}
void LookAt(const Graphic& graphic, float alpha) {
  const SceneObject& object = graphic.Owner();
  const glm::vec3 middle = object.PointToWorld({graphic.Box().Area().Center(), 0});
  const glm::vec2 place = Canvas::ToScreen(middle) / static_cast<float>(Screen::Height());
  if (const auto text = dynamic_cast<const Text*>(&graphic)) {
    if (!text->Content->empty()) Add({object, graphic.Id(), place, text->Content.Get(), alpha});
  } else if (const auto image = dynamic_cast<const Image*>(&graphic)) {
    const auto sprite = image->Shown();
    Add({object, graphic.Id(), place, sprite ? std::string_view(sprite->Name) : "", alpha});
  }
}
void LookBelow(const SceneObject& object, float alpha) {
  constexpr float kFaint = 0.03f, kDense = 0.9f;
  if (!object.Active()) return;
  if (const auto group = object.Get<CanvasGroup>(); group && group->Enabled()) alpha *= group->Alpha;
  const auto graphic = object.Get<Graphic>();
  const float shown = graphic && graphic->Enabled() && !graphic->Culled ? graphic->Color->a * alpha : 0;
  if (shown > kDense && FillsScreen(*graphic)) {
    looks.clear();
    isCovered = true;
  }
  if (shown > kFaint) LookAt(*graphic, shown);
  for (int i = 0; i < object.ChildCount(); i++) LookBelow(object.Child(i), alpha);
}

// ---------------------------------------------------------------- how it moves

/// What is known of something from frame to frame.
struct Thing {
  std::string Name;
  Course Way;
  double Since = 0, Until = 0;  // when it came, and was seen last
  int LastFrame = 0;
  float Alpha = 0;     // in that frame
  bool MayGo = false;  // in one of the frames since it came
  std::string Shows, ShownBefore;
  double ShownSince = 0;
};
std::unordered_map<int, Thing> things;

constexpr double kMoment = 0.08;  // seconds: nothing comes or goes for less

std::string PathOf(const SceneObject& object) {
  const auto parent = object.Parent();
  return parent ? PathOf(*parent) + "/" + object.Name : object.Name;
}
std::string Name(glm::vec2 place) { return fmt::format("({:.2f}, {:.2f})", place.x, place.y); }

void Judge(const Look& look) {
  const auto [found, isNew] = things.try_emplace(look.Id);
  Thing& thing = found->second;
  if (isNew) thing.Name = PathOf(look.Object);
  const auto tell = [&](const std::string& fault) { faults.push_back(thing.Name + " " + fault); };
  const double now = Clock::Real();

  if (std::exchange(thing.LastFrame, Clock::FrameCount()) != Clock::FrameCount() - 1) {
    constexpr float kClear = 0.5f;
    const double gone = now - thing.Until;
    const bool hasFaded = std::max(thing.Alpha, look.Alpha) < kClear;  // out, and in again
    if (!isNew && !hasFaded && !thing.MayGo && !look.MayGo && !isOtherView && gone < kMoment) {
      tell(fmt::format("is gone for {:.2f} s at {}", gone, Name(look.Place)));
    }
    thing.Since = now;
    thing.MayGo = false;
    thing.Way = Course(look.MayGo);
  }
  thing.Until = now;
  thing.Alpha = look.Alpha;
  thing.MayGo |= look.MayGo;

  constexpr float kSpeed = 0.6f, kJump = 0.03f, kShiver = 0.01f;
  if (isOtherView) thing.Way = Course(true);
  thing.Way.Add({look.Place, 0});
  if (thing.Way.Jump(kSpeed) > kJump) tell("jumps from " + Name(thing.Way.From()) + " to " + Name(thing.Way.To()));
  if (thing.Way.Trembles(kShiver)) tell("trembles at " + Name(look.Place));

  if (look.Shows == thing.Shows) return;
  const double shown = now - std::exchange(thing.ShownSince, now);
  if (shown < kMoment && look.Shows == thing.ShownBefore) {
    tell(fmt::format("shows \"{}\" for {:.2f} s, and then \"{}\" again", thing.Shows, shown, look.Shows));
  }
  thing.ShownBefore = std::exchange(thing.Shows, look.Shows);
}

/// Tells what was there for a moment only. Where other things go with it, a page has closed.
void Forget() {
  std::vector<const Thing*> brief;
  size_t gone = 0;
  for (const auto& [id, thing] : things) {
    if (thing.LastFrame != Clock::FrameCount() - 1) continue;
    gone++;
    if (!thing.MayGo && !isOtherView && Clock::Real() - thing.Since < kMoment) brief.push_back(&thing);
  }
  if (brief.size() < gone) brief.clear();
  for (const Thing* thing : brief) {
    const std::string place = Name(thing->Way.Last());
    faults.push_back(fmt::format("{} shows \"{}\" at {} for a moment only", thing->Name, thing->Shows, place));
  }
  std::erase_if(things, [](const auto& pair) { return Clock::Real() - pair.second.Until > kMoment; });
}

// ---------------------------------------------------------------- each frame

void LookAtPicture() {
  looks.clear();
  isCovered = false;
  const auto camera = Camera::Main();
  if (camera) LookAtPlanes(*camera);
  for (const auto& canvas : Canvas::Tops()) LookBelow(canvas->Owner(), 1);

  static bool showsWorld = false;
  const bool showedWorld = std::exchange(showsWorld, camera && !isCovered);
  if (showsWorld != showedWorld) things.clear();  // what was only hidden has neither gone nor come
  if (showsWorld) {
    JudgeView(*camera);
  } else {
    viewPlace = viewAhead = viewUp = viewHeight = Course();
    isOtherView = false;
  }
  const bool isFirst = things.empty();
  for (const Look& look : looks) Judge(look);
  if (isFirst) {
    for (auto& [id, thing] : things) thing.Since = 0;  // nobody knows when these came
  }
  Forget();
}

}  // namespace

std::vector<std::string> Faults::Jumps() {
  [[maybe_unused]] static const bool joined = (Frame::Join(Frame::Place::Layout, LookAtPicture), true);
  return std::exchange(faults, {});
}
