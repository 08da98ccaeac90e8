#include "engine/object/Hooks.h"

#include "engine/object/ComponentClass.h"
#include "engine/object/Scene.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"

// ---------------------------------------------------------------- errors

void Hooks::LogError(Component& component, const char* hook) {
  Log::CurrentException(std::string(TypeOf(component).Name) + "." + hook);
}

void Hooks::LogEndlessCalls(Component& component, const char* hook) {
  Log::Error(std::string(TypeOf(component).Name) + "." + hook + " is left out: hooks call each other without end.");
}

// ---------------------------------------------------------------- walks

/// One of the frame's walks over the components, in the order of their late order number, then of their waking.
template <void (Component::*Hook)()>
class Hooks::Walk {
 public:
  explicit Walk(const char* name) : _name(name) {}

  /// From the next walk on.
  void Add(Component& component, int lateOrder) { _arriving.push_back({lateOrder, component._order, &component}); }

  void Run() {
    TakeArriving();
    const Entry* at = _entries.data();
    const Entry* const end = at + _entries.size();
    // One `try` around the loop, not one around each call: it goes on behind the component that failed.
    while (at != end) {
      try {
        for (; at != end; at++) {
          if (at->component->_running) (at->component->*Hook)();
        }
      } catch (...) {
        LogError(*at->component, _name);
        at++;
      }
    }
  }

  void TidyUp() {
    const auto hasLeft = [](const Entry& entry) {
      if (entry.component->_running) return false;
      entry.component->_listed = false;
      return true;
    };
    std::erase_if(_entries, hasLeft);
    std::erase_if(_arriving, hasLeft);
  }

 private:
  struct Entry {
    int lateOrder;
    int order;
    Component* component;
    bool operator<(const Entry& other) const {
      return lateOrder != other.lateOrder ? lateOrder < other.lateOrder : order < other.order;
    }
  };

  void TakeArriving() {
    if (_arriving.empty()) return;
    std::sort(_arriving.begin(), _arriving.end());
    // Merged from the end, which needs no further memory: shots come and go all the time.
    size_t known = _entries.size(), next = _arriving.size();
    _entries.resize(known + next);
    for (size_t to = _entries.size(); next > 0;) {
      const bool comesLater = known > 0 && _arriving[next - 1] < _entries[known - 1];
      _entries[--to] = comesLater ? _entries[--known] : _arriving[--next];
    }
    _arriving.clear();
  }

  const char* _name;
  std::vector<Entry> _entries;
  std::vector<Entry> _arriving;
};

struct Hooks::Walks {
  std::vector<Component*> starting;
  Walk<&Component::FixedUpdate> fixedUpdate{"FixedUpdate"};
  Walk<&Component::Update> update{"Update"};
  Walk<&Component::LateUpdate> lateUpdate{"LateUpdate"};
  int lastOrder = 0;
  bool someLeft = false;

  void Add(Component& component) {
    const ComponentClass& type = *component._class;
    if (type.FixedUpdates) fixedUpdate.Add(component, 0);
    if (type.Updates) update.Add(component, 0);
    if (type.LateUpdates) lateUpdate.Add(component, type.LateOrder);
    component._listed = type.FixedUpdates || type.Updates || type.LateUpdates;
  }
};

Hooks::Walks& Hooks::All() {
  static Walks& walks = *new Walks;
  return walks;
}

void Hooks::Awake(Component& component) {
  component._order = ++All().lastOrder;
  Call(component, "Awake", &Component::Awake);
}

void Hooks::Enable(Component& component) {
  if (!component._listed && component._class->TakesPart()) {
    if (component._started) {
      All().Add(component);
    } else {
      All().starting.push_back(&component);
      component._listed = true;
    }
  }
  Call(component, "OnEnable", &Component::OnEnable);
}

void Hooks::Disable(Component& component) {
  All().someLeft = true;
  component._enabledTime.End();
  Call(component, "OnDisable", &Component::OnDisable);
}

void Hooks::RunStart() {
  auto& starting = All().starting;
  // Components whose `Start` makes others without end go on in the next frame.
  for (int round = 0; round < MostNested && !starting.empty(); round++) {
    std::vector<Component*> now = std::exchange(starting, {});
    for (Component* component : now) {
      component->_listed = false;
      if (!component->_running) continue;
      component->_started = true;
      Call(*component, "Start", &Component::Start);
      if (component->_running && !component->_listed) All().Add(*component);
    }
    now.clear();
    if (starting.empty()) starting = std::move(now);  // its memory serves the next frame
  }
}

void Hooks::RunFixedUpdate() { All().fixedUpdate.Run(); }
void Hooks::RunUpdate() { All().update.Run(); }
void Hooks::RunLateUpdate() { All().lateUpdate.Run(); }

void Hooks::TidyUp() {
  if (!std::exchange(All().someLeft, false)) return;
  std::erase_if(All().starting, [](Component* component) {
    if (!component->_running) component->_listed = false;
    return !component->_running;
  });
  All().fixedUpdate.TidyUp();
  All().update.TidyUp();
  All().lateUpdate.TidyUp();
}

std::vector<Ref<Component>> Hooks::AllAwake() {
  std::vector<Ref<Component>> awake;
  for (const auto& scene : Scenes::All()) {
    for (const auto& root : scene->Roots()) {
      for (auto& component : root->GetAllInChildren<Component>(true)) {
        if (component->_life == Component::Life::Awake) awake.push_back(std::move(component));
      }
    }
  }
  return awake;
}
