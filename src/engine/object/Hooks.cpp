#include "engine/object/Hooks.h"

#include "engine/type/Log.h"
#include "engine/type/Type.h"

namespace {

/// What a component's class takes part in.
struct ClassHooks {
  bool start, fixedUpdate, update, lateUpdate;
  int lateOrder;
};

const ClassHooks& HooksOf(const Component& component) {
  static std::unordered_map<const Type*, ClassHooks> known;
  const Type& type = TypeOf(component);
  const auto found = known.find(&type);
  if (found != known.end()) return found->second;
  const auto declares = [&](std::string_view hook) {
    return FindMethod(type, nullptr, hook, 0).Member != FindMethod(TypeOf<Component>(), nullptr, hook, 0).Member;
  };
  return known[&type] = {declares("Start"), declares("FixedUpdate"), declares("Update"), declares("LateUpdate"), 0};
}

}  // namespace

/// One of the frame's walks over the components, in the order of their late order number, then of their waking.
class Pass {
 public:
  explicit Pass(void (Component::*hook)(), const char* name) : _hook(hook), _name(name) {}

  /// From the next walk on.
  void Join(Component& component, int lateOrder) { _arriving.push_back({lateOrder, component._order, &component}); }

  void Leave(Component& component, int lateOrder) {
    const Entry entry{lateOrder, component._order, &component};
    const auto place = std::lower_bound(_entries.begin(), _entries.end(), entry);
    if (place != _entries.end() && place->component == &component) {
      place->component = nullptr;
      _hasGaps = true;
    } else {
      std::erase_if(_arriving, [&](const Entry& arriving) { return arriving.component == &component; });
    }
  }

  void Run() {
    TakeArriving();
    // One `try` around the loop, not one around each call: it begins again behind the component that failed.
    for (size_t i = 0; i < _entries.size();) {
      try {
        for (; i < _entries.size(); i++) {
          if (Component* component = _entries[i].component) (component->*_hook)();
        }
      } catch (...) {
        if (Component* failed = _entries[i].component) {
          Hooks::LogError(*failed, _name);
        } else {
          Log::CurrentException(_name);
        }
        i++;
      }
    }
  }

 private:
  struct Entry {
    int lateOrder;
    int order;
    Component* component;  // none: it has left
    bool operator<(const Entry& other) const {
      return std::pair(lateOrder, order) < std::pair(other.lateOrder, other.order);
    }
  };

  void TakeArriving() {
    if (_hasGaps) std::erase_if(_entries, [](const Entry& entry) { return !entry.component; });
    _hasGaps = false;
    if (_arriving.empty()) return;
    std::sort(_arriving.begin(), _arriving.end());
    const auto middle = _entries.insert(_entries.end(), _arriving.begin(), _arriving.end());
    std::inplace_merge(_entries.begin(), middle, _entries.end());
    _arriving.clear();
  }

  void (Component::*_hook)();
  const char* _name;
  std::vector<Entry> _entries;
  std::vector<Entry> _arriving;
  bool _hasGaps = false;
};

struct HookLists {
  Pass fixedUpdate{&Component::FixedUpdate, "FixedUpdate"};
  Pass update{&Component::Update, "Update"};
  Pass lateUpdate{&Component::LateUpdate, "LateUpdate"};
  std::vector<Component*> starting;
  int lastOrder = 0;

  void Join(Component& component) {
    const ClassHooks& hooks = HooksOf(component);
    if (component._order == 0) component._order = ++lastOrder;
    if (!component._started) {
      if (hooks.start) {
        starting.push_back(&component);
      } else {
        component._started = true;
      }
    }
    if (hooks.fixedUpdate) fixedUpdate.Join(component, 0);
    if (hooks.update) update.Join(component, 0);
    if (hooks.lateUpdate) lateUpdate.Join(component, hooks.lateOrder);
  }

  void Leave(Component& component) {
    const ClassHooks& hooks = HooksOf(component);
    if (!component._started) std::ranges::replace(starting, &component, nullptr);
    if (hooks.fixedUpdate) fixedUpdate.Leave(component, 0);
    if (hooks.update) update.Leave(component, 0);
    if (hooks.lateUpdate) lateUpdate.Leave(component, hooks.lateOrder);
  }

  void Start() {
    for (size_t i = 0; i < starting.size(); i++) {
      Component* component = starting[i];
      if (!component) continue;
      starting[i] = nullptr;
      component->_started = true;
      Hooks::Call(*component, "Start", &Component::Start);
    }
    starting.clear();
  }
};

static HookLists& Lists() {
  static HookLists* lists = new HookLists;  // never destroyed: components may end after `main`
  return *lists;
}

namespace Hooks {
void LogError(Component& component, const char* hook) {
  Log::CurrentException(std::string(TypeOf(component).Name) + "." + hook);
}
void Join(Component& component) { Lists().Join(component); }
void Leave(Component& component) { Lists().Leave(component); }
void RunStart() { Lists().Start(); }
void RunFixedUpdate() { Lists().fixedUpdate.Run(); }
void RunUpdate() { Lists().update.Run(); }
void RunLateUpdate() { Lists().lateUpdate.Run(); }
}  // namespace Hooks
