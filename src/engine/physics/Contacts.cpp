#include "engine/object/Frame.h"
#include "engine/object/Layers.h"
#include "engine/physics/Contact.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"

/// Finds out in each fixed step which colliders touch, and tells their handlers.
class Contacts {
 public:
  void Step();

 private:
  /// A collider in this step.
  struct Body {
    Collider* Of;
    SceneObject* Object;
    Solid At;
    glm::vec3 Way;  // since the last step
    bool IsWeapon;
    bool Listens;
  };
  struct Place {
    Solid::Bounds Around;  // its whole way
    uint32_t Body;
    bool IsUnit;
  };
  /// One of the two colliders that meet.
  struct Party {
    Ref<::Collider> Collider;
    int Visit = 0;
    Ref<SceneObject> Object, Root;
    glm::vec3 Place{0};  // of the object when they met

    bool IsHere() const { return Collider->_visit == Visit; }
    bool LeftBefore(float time) const { return !IsHere() && Collider->_left < time; }
  };
  struct Meeting {
    std::array<Party, 2> Parties;
    float Time = 1;  // in the step
    bool IsNew = true;
    bool GoesOn = false;  // the next step has found them together again

    std::pair<int, int> Key() const { return {Parties[0].Visit, Parties[1].Visit}; }
    static bool ByKey(const Meeting& a, const Meeting& b) { return a.Key() < b.Key(); }
    static bool ByTime(const Meeting& a, const Meeting& b) { return a.Time != b.Time ? a.Time < b.Time : ByKey(a, b); }
  };
  using Notice = void (ContactHandler::*)(const Contact&);

  void TakePlaces();
  void FindMeetings();
  void KeepOrder();
  void Test(const Place& a, const Place& b);
  void TellAll();
  void Tell(const Meeting& meeting, Notice notice, const char* name);

  // These lists keep their memory from step to step.
  std::vector<Body> _bodies;
  std::vector<Place> _movers, _others;  // sorted along the x axis
  std::vector<Meeting> _meetings;
  std::vector<Meeting> _known;  // those of the last step, sorted by their keys
  std::vector<Ref<ContactHandler>> _handlers;
};

void Contacts::Step() {
  TakePlaces();
  FindMeetings();
  TellAll();
}

// ---------------------------------------------------------------- finding

void Contacts::TakePlaces() {
  constexpr int kWeapon = FindLayer("Weapon"), kUnit = FindLayer("FightUnit");
  _bodies.clear();
  _movers.clear();
  _others.clear();
  for (Collider* const collider : Collider::All()) {
    SceneObject& object = collider->Owner();
    const glm::vec3 last = std::exchange(collider->_last, object.Position());
    const Solid* const body = collider->Body();
    if (!body) continue;
    const bool isWeapon = object.Layer == kWeapon, isUnit = object.Layer == kUnit;
    constexpr float kLeap = 100;  // a unit that comes back to life elsewhere has not flown there
    const bool moves = isWeapon || (isUnit && glm::distance(collider->_last, last) < kLeap);
    const glm::vec3 way = moves && std::isfinite(glm::dot(last, last)) ? collider->_last - last : glm::vec3(0);
    Solid::Bounds around = collider->Around();
    around = {glm::min(around.Low, around.Low - way), glm::max(around.High, around.High - way)};
    (isWeapon || isUnit ? _movers : _others).push_back({around, static_cast<uint32_t>(_bodies.size()), isUnit});
    _bodies.push_back({collider, &object, *body, way, isWeapon, bool(object.Get<ContactHandler>())});
  }
}

/// Puts the list of all colliders into this order, too, so that the next step sorts them in half the time.
void Contacts::KeepOrder() {
  auto& all = Collider::List();
  for (size_t i = 0; i < _movers.size(); i++) {
    Collider *const mover = _bodies[_movers[i].Body].Of, *const here = all[i];
    std::swap(all[i], all[mover->_place]);
    std::swap(here->_place, mover->_place);
  }
}

/// Whether they overlap along the y and z axes. Computed without branches, since the processor can't predict them.
static bool Overlap(const Solid::Bounds& a, const Solid::Bounds& b) {
  return int(a.Low.y <= b.High.y) & int(a.High.y >= b.Low.y) & int(a.Low.z <= b.High.z) & int(a.High.z >= b.Low.z);
}

/// Those that overlap along the x axis are neighbours in the sorted list.
void Contacts::FindMeetings() {
  const auto isLeft = [](const Place& a, const Place& b) { return a.Around.Low.x < b.Around.Low.x; };
  std::ranges::sort(_movers, isLeft);
  KeepOrder();
  float widest = 0;
  for (auto a = _movers.begin(); a != _movers.end(); ++a) {
    widest = std::max(widest, a->Around.High.x - a->Around.Low.x);
    for (auto b = a + 1; b != _movers.end() && b->Around.Low.x <= a->Around.High.x; ++b) {
      if (Overlap(a->Around, b->Around) && !(a->IsUnit && b->IsUnit)) Test(*a, *b);
    }
  }
  for (const Place& other : _others) {
    Place first = other;
    first.Around.Low.x -= widest;
    auto mover = std::ranges::lower_bound(_movers, first, isLeft);
    for (; mover != _movers.end() && mover->Around.Low.x <= other.Around.High.x; ++mover) {
      if (mover->Around.High.x >= other.Around.Low.x && Overlap(mover->Around, other.Around)) Test(*mover, other);
    }
  }
}

void Contacts::Test(const Place& a, const Place& b) {
  const Body *one = &_bodies[a.Body], *two = &_bodies[b.Body];
  if (!one->Listens && !two->Listens) return;
  if (one->Of->_visit > two->Of->_visit) std::swap(one, two);

  // Bodies that touched before are tested where they are now, not along their way; so are pairs without a shot.
  const std::pair key(one->Of->_visit, two->Of->_visit);
  const auto known = std::ranges::lower_bound(_known, key, {}, &Meeting::Key);
  const bool isKnown = known != _known.end() && known->Key() == key;
  const bool isShot = one->IsWeapon || two->IsWeapon;
  const glm::vec3 way = isKnown || !isShot ? glm::vec3(0) : one->Way - two->Way;
  float time = TimeOfContact(one->At, way, two->At);
  if (time == Solid::Never) return;
  if (way == glm::vec3(0)) time = 1;
  if (isKnown) known->GoesOn = true;

  const auto party = [&](const Body& body) {
    return Party{body.Of, body.Of->_visit, body.Object, body.Object->Root(), body.Of->_last - body.Way * (1 - time)};
  };
  _meetings.push_back({{party(*one), party(*two)}, time, !isKnown});
}

// ---------------------------------------------------------------- telling

/// Handlers may do anything, also to colliders whose turn is still to come.
void Contacts::TellAll() {
  Collider::_now = 0;
  for (Meeting& meeting : _known) {
    if (meeting.GoesOn) continue;
    for (Party& party : meeting.Parties) {
      if (party.IsHere()) party.Place = party.Collider->_last;
    }
    Tell(meeting, &ContactHandler::OnContactEnd, "OnContactEnd");
  }

  std::ranges::sort(_meetings, Meeting::ByTime);
  for (Meeting& meeting : _meetings) {
    Collider::_now = meeting.Time;
    // A shot that has ended at the ridge never came to the plane behind it.
    const auto& [one, two] = meeting.Parties;
    meeting.GoesOn = !one.LeftBefore(meeting.Time) && !two.LeftBefore(meeting.Time);
    if (!meeting.GoesOn) continue;
    if (meeting.IsNew) {
      Tell(meeting, &ContactHandler::OnContactBegin, "OnContactBegin");
    } else {
      Tell(meeting, &ContactHandler::OnContactStay, "OnContactStay");
    }
  }
  std::erase_if(_meetings, [](const Meeting& meeting) { return meeting.IsNew && !meeting.GoesOn; });
  for (Meeting& meeting : _meetings) meeting.GoesOn = false;
  std::ranges::sort(_meetings, Meeting::ByKey);
  std::swap(_known, _meetings);
  _meetings.clear();
}

void Contacts::Tell(const Meeting& meeting, Notice notice, const char* name) {
  for (const int i : {0, 1}) {
    const Party &own = meeting.Parties[i], &other = meeting.Parties[1 - i];
    if (!own.IsHere()) continue;
    own.Object->GetAll(_handlers);
    const Contact contact{other.Collider, other.Object, other.Root, own.Place};
    for (const auto& handler : _handlers) {
      auto* const component = static_cast<Component*>(handler.Held());
      if (!own.IsHere() || !component->HasOwner() || !component->ActiveAndEnabled()) continue;
      try {
        (handler.HeldTarget()->*notice)(contact);
      } catch (...) {
        Log::CurrentException(std::string(TypeOf(*component).Name) + "." + name);
      }
    }
    _handlers.clear();
  }
}

static void Step() {
  static auto& contacts = *new Contacts;  // never destroyed: what it holds may need others that are gone by then
  contacts.Step();
}
static const bool contactsJoined = (Frame::Join(Frame::Place::Contacts, Step), true);
