#include "engine/tween/ClipPlayer.h"

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"

float Clip::Length() const {
  float length = 0;
  for (const Track& track : Tracks) {
    if (!track.Curve.Keys.empty()) length = std::max(length, track.Curve.Keys.back().Time);
  }
  for (const Notice& notice : Notices) length = std::max(length, notice.Time);
  return length;
}

// ---------------------------------------------------------------- properties by name

/// A field, or a method with its counterpart: "LocalPosition" and "SetLocalPosition".
static Value ReadProperty(const Ref<Object>& object, const std::string& property) {
  const Type& type = TypeOf(*object);
  void* self = dynamic_cast<void*>(object.Get());
  if (const auto field = FindField(type, self, property)) return field.Member->Get(field.Object);
  const auto get = FindMethod(type, self, property, 0);
  return get && FindMethod(type, self, "Set" + property, 1) ? get.Member->Call(get.Member->Entry, get.Object, {})
                                                            : Value();
}
static void WriteProperty(const Ref<Object>& object, const std::string& property, Value value) {
  const Type& type = TypeOf(*object);
  void* self = dynamic_cast<void*>(object.Get());
  if (const auto field = FindField(type, self, property)) return field.Member->Set(field.Object, value);
  const auto set = FindMethod(type, self, "Set" + property, 1);
  set.Member->Call(set.Member->Entry, set.Object, {&value, 1});
}

static List PartsOf(const Value& value) {
  if (const auto* v = value.Peek<glm::vec2>()) return {v->x, v->y};
  if (const auto* v = value.Peek<glm::vec3>()) return {v->x, v->y, v->z};
  if (const auto* v = value.Peek<Color>()) return {v->r, v->g, v->b, v->a};
  return {};
}

bool ClipPlayer::Bind(const Clip::Track& track) {
  const auto child = track.Child.empty() ? Ref(&Owner()) : Owner().Find(track.Child);
  if (!child) return false;
  // "Camera.FieldOfView" begins with a component's class, "LocalPosition.x" ends with a part.
  std::vector<std::string_view> words = Split(track.Property, '.');
  Ref<Object> owner = child;
  if (const Type* type = FindType(words[0]); type && words.size() > 1) {
    owner = child->Get(type->Name);
    words.erase(words.begin());
  }
  if (!owner) return false;

  auto target =
      std::ranges::find_if(_targets, [&](const Target& t) { return t.Owner == owner && t.Property == words[0]; });
  if (target == _targets.end()) {
    const std::string property(words[0]);
    const Value now = ReadProperty(owner, property);
    if (now.IsNone()) return false;
    target = _targets.insert(target, {owner, property, PartsOf(now), {}});
  }
  const size_t part =
      words.size() > 1 ? std::min(std::string_view("xyzw").find(words[1]), std::string_view("rgba").find(words[1])) : 0;
  if (words.size() > 1 ? part >= target->Parts.size() : !target->Parts.empty()) return false;
  target->Curves.emplace_back(part, &track.Curve);
  return true;
}

void ClipPlayer::Bind(const Ref<Clip>& clip) {
  _clip = clip;
  _targets.clear();
  for (const Clip::Track& track : clip->Tracks) {
    if (Bind(track)) continue;
    Log::Warning("The clip \"" + clip->Name + "\" moves what \"" + Owner().Name + "\" does not have: " + track.Child +
                 (track.Child.empty() ? "" : ": ") + track.Property + ".");
  }
}

// ---------------------------------------------------------------- playing

static std::vector<Ref<ClipPlayer>>& Playing() {
  static auto* players = new std::vector<Ref<ClipPlayer>>;  // never destroyed: components may end after `main`
  return *players;
}
static const bool clipsJoined = (Frame::Join(Frame::Place::Animation, &ClipPlayer::MoveAll), true);

void ClipPlayer::MoveAll() {
  const auto players = Playing();  // what clips call may start other players
  for (const auto& player : players) {
    try {
      if (player && player->_playing) player->Move();
    } catch (...) {
      Log::CurrentException("The clip \"" + player->_clip->Name + "\"");
      player->Stop();
    }
  }
  std::erase_if(Playing(), [](const Ref<ClipPlayer>& player) { return !player || !player->_playing; });
}

bool ClipPlayer::Play(std::string_view name) {
  const auto isNamed = [&](const Ref<Clip>& clip) {
    return clip && (clip->Name == name || clip->Name.ends_with("/" + std::string(name)));
  };
  const auto found = std::ranges::find_if(Clips, isNamed);
  const Ref<Clip> clip = name.empty() || isNamed(Default) ? Default : found != Clips.end() ? *found : nullptr;
  if (!clip || !ActiveAndEnabled()) return false;
  Bind(clip);
  Progress = 0;
  _fresh = true;
  _playing = true;
  if (!std::ranges::count(Playing(), Ref(this))) Playing().push_back(this);
  return true;
}
void ClipPlayer::Stop() { _playing = false; }

float ClipPlayer::Length() const {
  const auto& clip = _clip ? _clip : Default;
  return clip ? clip->Length() : 0;
}

void ClipPlayer::Move() {
  const float length = Length(), before = _fresh ? -1 : Progress * length;
  const float passed = std::exchange(_fresh, false) ? 0 : RealTime ? Clock::UnscaledFrame() : Clock::Frame();
  Progress = length > 0 ? Progress + passed / length : 1;
  const bool ends = Progress >= 1 - 1e-5f;  // frame times add up to a little less than they should
  const bool goesOn = ends && _clip->Loop && length > 0;
  if (goesOn) {
    Progress -= std::floor(Progress + 1e-5f);
  } else if (ends) {
    Progress = 1;
    _playing = false;
  }
  Sample();
  if (goesOn) {
    Tell(before, length);
    Tell(-1, Progress * length);
  } else {
    Tell(before, Progress * length);
  }
}

void ClipPlayer::Sample() {
  if (!_clip && Default) Bind(Default);
  const float time = Progress * Length();
  // Objects that are switched here may play another clip on this player meanwhile.
  const Ref<Clip> clip = _clip;
  auto targets = std::exchange(_targets, {});
  for (Target& target : targets) {
    if (!target.Owner) continue;
    Value number;
    for (const auto& [part, curve] : target.Curves) {
      (target.Parts.empty() ? number : target.Parts[part]) = curve->At(time);
    }
    WriteProperty(target.Owner, target.Property, target.Parts.empty() ? number : Value(target.Parts));
  }
  if (_clip == clip && _targets.empty()) _targets = std::move(targets);
}

void ClipPlayer::Tell(float after, float until) {
  const Ref<Clip> clip = _clip;  // a notice may play another one
  for (const Clip::Notice& notice : clip->Notices) {
    if (Destroyed()) return;
    if (notice.Time <= after || notice.Time > until) continue;
    for (const auto& component : Owner().GetAll<Component>()) {
      const int count = notice.Argument.IsNone() ? 0 : 1;
      const auto method = FindMethod(TypeOf(*component), dynamic_cast<void*>(component.Held()), notice.Method, count);
      if (!component || !method) continue;
      Value argument = notice.Argument;
      method.Member->Call(method.Member->Entry, method.Object, {&argument, static_cast<size_t>(count)});
    }
  }
}

void ClipPlayer::OnEnable() {
  if (AutoPlay) Play();
}
void ClipPlayer::OnDisable() { Stop(); }
