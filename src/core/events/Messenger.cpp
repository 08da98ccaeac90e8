/*
 * Keeps each event's listeners in one table and finds them for a broadcast. Adding and removing,
 * from C++ and scripts alike, pass through `Find`, which drops dead listeners and copies a chain
 * in use, then `RequireType`, then `InFormOf`. Broadcasts in C++ first try `recent`, which points
 * into the table, and search only when that fails. Entries therefore have to leave the table
 * through `Forget`, which clears these pointers too.
 */
#include "core/events/Messenger.h"

#include <typeindex>

#include "engine/text/Text.h"

using namespace detail;
using BroadcastException = MessengerInternal::BroadcastException;
using ListenerException = MessengerInternal::ListenerException;

[[clang::no_destroy]] EventTable MessengerInternal::EventTable;
static EventTable& table = MessengerInternal::EventTable;

// ---------------------------------------------------------------- types by name

std::string detail::ArgumentName(const std::type_info& type) {
  static const std::map<std::type_index, const char*> scriptNames = {
      {typeid(std::string), "string"},   {typeid(uint8_t), "byte"},      {typeid(int16_t), "int16"},
      {typeid(int64_t), "int64"},        {typeid(uint32_t), "uint"},     {typeid(uint64_t), "uint64"},
      {typeid(char16_t), "char"},        {typeid(glm::vec2), "Vector2"}, {typeid(glm::vec3), "Vector"},
      {typeid(glm::quat), "Quaternion"},
  };
  if (const auto known = scriptNames.find(type); known != scriptNames.end()) return known->second;
  std::string name = NameOf(type);
  std::erase(name, ' ');
  // Scripts name the object, not how it is held: "Ref<Car>" has 8 characters, less 4 in front and
  // 1 behind, which leaves "Car".
  for (const std::string_view holder : {"Ref<", "Weak<", "Shared<"}) {
    if (name.starts_with(holder)) return name.substr(holder.size(), name.size() - holder.size() - 1);
  }
  return name;
}

std::string detail::CallbackName(const std::vector<std::string>& arguments) {
  std::string name;
  for (const std::string& argument : arguments) name += (name.empty() ? "" : ",") + argument;
  return arguments.empty() ? "Callback" : "Callback<" + name + ">";
}

/// The type that a script names: "int, string". It is never destroyed, since events refer to it.
static const CallbackType& TypeNamed(const std::string& types) {
  std::vector<std::string> names;
  for (const auto type : Split(types, ',')) names.emplace_back(Trim(type));
  // One blank name means no arguments: the type becomes "Callback" with a Count of 0, not 1.
  if (names == std::vector<std::string>{""}) names.clear();

  static std::map<std::string, CallbackType> known;
  const std::string name = CallbackName(names);
  // The key is the rebuilt name, so "int,string" and "int, string" give the same object.
  return known.try_emplace(name, name, static_cast<int>(names.size()), &ChainOf<CallableRef>::Make).first->second;
}

// ---------------------------------------------------------------- events

/// Where the latest broadcasts found their events, by the place of the name in memory: most names stand in the code,
/// and a search for each would take several times as long as the call of a listener.
static std::array<EventTable::value_type*, 256> recent;
// Looks at the address, not the letters, so different names can share a place and have to be
// compared afterwards. The address 4096 and the length 11 give (1024 + 11) % 256 = 11.
static size_t PlaceOf(std::string_view name) {
  return (reinterpret_cast<uintptr_t>(name.data()) / 4 + name.size()) % recent.size();
}

/// The library's comparison is a call, and would take a third of the broadcast.
static bool IsSame(std::string_view a, std::string_view b) {
  if (a.size() != b.size() || a.size() < 8) return a == b;
  const size_t last = a.size() - 8;
  // Steps of 8 bytes, then the last 8, which may overlap: of 11 bytes it compares 0 to 7, then 3
  // to 10. Shorter texts can't be read this way.
  for (size_t at = 0; at < last; at += 8) {
    if (std::memcmp(&a[at], &b[at], 8)) return false;
  }
  return !std::memcmp(&a[last], &b[last], 8);
}

static void Forget(EventTable::const_iterator event) {
  // One event can stand in several places, since equal names may lie at different addresses. All
  // are cleared, or `FindListeners` would read an entry that is freed.
  recent.fill(nullptr);
  table.erase(event);
}

// ---------------------------------------------------------------- listeners

Ref<Chain> Chain::CopyAs(const CallbackType& type) const {
  Ref<Chain> copy = type.MakeChain(type);
  for (const Value& listener : Listeners()) copy->Add(listener);
  return copy;
}

/// The event's entry, without the listeners whose owners are gone; the end when nobody is left.
static EventTable::iterator Find(std::string_view eventType) {
  const auto entry = table.find(eventType);
  if (entry == table.end()) return entry;
  Ref<Chain>& chain = entry->second;
  // Tidy and a later Add or Remove change the list in place, so they get a copy. The running
  // broadcast keeps the old chain and still calls a listener removed meanwhile.
  if (!chain.IsOnlyHolder()) chain = chain->CopyAs(*chain->Type);  // a broadcast is walking over it
  chain->Tidy();
  if (!chain->Empty()) return entry;
  Forget(entry);
  return table.end();
}

/// Scripts may have made a chain before C++ met its event; C++ needs the typed form.
static Chain& InFormOf(const CallbackType& type, Ref<Chain>& chain) {
  // A chain made by scripts takes the typed form when C++ asks, which the cast in `Send` relies
  // on. A script that asks leaves a typed chain as it is.
  if (chain->Type != &type && type.MakeChain != &ChainOf<CallableRef>::Make) chain = chain->CopyAs(type);
  return *chain;
}

static void RequireType(const Chain& chain, const CallbackType& type, std::string_view eventType, const char* doing,
                        const char* done) {
  if (chain.Type->Name == type.Name) return;
  throw ListenerException(
      Format("Attempting to {0} listener with inconsistent signature for event type {1}. Current "
             "listeners have type {2} and listener being {3} has type {4}",
             doing, eventType, chain.Type->Name, done, type.Name));
}

void detail::AddListener(std::string_view eventType, const CallbackType& type, const Value& listener) {
  if (listener.IsNone()) throw ArgumentError("The event " + std::string(eventType) + " was given an empty listener.");
  auto entry = Find(eventType);
  // `Find` drops an event whose owners are all gone, so the next listener may bring another
  // signature.
  if (entry == table.end()) entry = table.emplace(eventType, type.MakeChain(type)).first;
  RequireType(*entry->second, type, eventType, "add", "added");
  InFormOf(type, entry->second).Add(listener);
}

void detail::RemoveListener(std::string_view eventType, const CallbackType& type, const Value& listener) {
  // Asked before `Find`, which may drop the event itself: an unknown name throws, but one whose
  // owners are all gone ends quietly.
  if (!table.contains(eventType)) {
    throw ListenerException(Format(
        "Attempting to remove listener for type {0} but Messenger doesn't know about this event type.", eventType));
  }
  const auto entry = Find(eventType);
  if (entry == table.end()) return;
  RequireType(*entry->second, type, eventType, "remove", "removed");
  Chain& chain = InFormOf(type, entry->second);
  chain.Remove(listener);
  if (chain.Empty()) Forget(entry);
}

void Messenger::ClearListener(const std::string& eventType) {
  if (const auto entry = table.find(eventType); entry != table.end()) Forget(entry);
}

// ---------------------------------------------------------------- broadcasts

[[noreturn]] static void ThrowMismatch(std::string_view eventType) {
  throw BroadcastException(
      Format("Broadcasting message {0} but listeners have a different signature than the broadcaster.", eventType));
}

/// Finds an event's listeners where the quick way below doesn't.
[[gnu::noinline]] static Chain* SearchListeners(std::string_view eventType, const CallbackType& type,
                                                MessengerMode mode) {
  const auto entry = Find(eventType);
  if (entry == table.end()) {
    if (mode == MessengerMode::DontRequireListener) return nullptr;
    throw BroadcastException(Format("Broadcasting message {0} but no listener found.", eventType));
  }
  if (entry->second->Type->Name != type.Name) ThrowMismatch(eventType);
  // Points to the entry, not the chain, so a chain that is replaced later is seen. Entries stay in
  // place when the table grows.
  recent[PlaceOf(eventType)] = &*entry;
  return &InFormOf(type, entry->second);
}

Chain* detail::FindListeners(std::string_view eventType, const CallbackType& type, MessengerMode mode) {
  const auto* event = recent[PlaceOf(eventType)];
  // An equal address of the type proves that the chain has the typed form. RequireListener takes
  // the search, since only that tidies and notices that nobody is left.
  const bool isSettled = event && event->second->Type == &type && IsSame(event->first, eventType) &&
                         mode == MessengerMode::DontRequireListener;
  return isSettled ? event->second.HeldTarget() : SearchListeners(eventType, type, mode);
}

std::vector<std::string> MessengerHelper::GetAllEventKeys() {
  std::vector<std::string> names;
  for (const auto& [name, chain] : table) names.push_back(name);
  return names;
}

// ---------------------------------------------------------------- scripts

void Messenger::AddListener(FromScript eventType, const CallableRef& listener) { AddListener(eventType, "", listener); }
void Messenger::AddListener(FromScript eventType, const std::string& types, const CallableRef& listener) {
  detail::AddListener(eventType.Passed.Text(), TypeNamed(types), listener);
}

void Messenger::RemoveListener(FromScript eventType, const CallableRef& listener) {
  const std::string name = eventType.Passed.Text();
  const auto entry = table.find(name);
  // A script gives no types here, so the chain's own type is used and matches. For an unknown name
  // the empty type goes unread, as the call throws first.
  detail::RemoveListener(name, entry == table.end() ? TypeNamed("") : *entry->second->Type, listener);
}

void Messenger::Broadcast(FromScript eventType, FromScript a, FromScript b, FromScript c, FromScript d, FromScript e,
                          FromScript f, FromScript g, FromScript h) {
  List arguments;
  for (const FromScript& argument : {a, b, c, d, e, f, g, h}) {
    if (argument.Given) arguments.push_back(argument.Passed);
  }
  const std::string name = eventType.Passed.Text();
  const auto entry = Find(name);
  if (entry == table.end()) return;
  // With a Count of 1, the arguments (5, 0) lose their 0, while a single 0 stays.
  const size_t count = entry->second->Type->Count;
  // Scripts see enumerators as numbers: a MessengerMode is what stands behind all arguments.
  if (arguments.size() == count + 1 && (arguments.back() == 0 || arguments.back() == 1)) arguments.pop_back();
  if (arguments.size() != count) ThrowMismatch(name);
  // Only the number of arguments was checked, not their types. `Listeners` returns a list of its
  // own, so a listener may change the chain during the loop.
  for (const Value& listener : entry->second->Listeners()) (*listener.Peek<CallableRef>())->Call(arguments);
}
