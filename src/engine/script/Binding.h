#pragma once
// What the parts of the script layer share; nobody else includes it.
#include <lua5.4/lauxlib.h>  // not lua.hpp: it asks for functions of C, and the library for C++ may have none
#include <lua5.4/lualib.h>

#include <deque>
#include <map>
#include <thread>
#include <unordered_map>
#include <unordered_set>

#include "engine/script/LuaState.h"
#include "engine/type/During.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

namespace detail {

// ---------------------------------------------------------------- classes

/// A member, and how far the part of the object that declares it lies from where the script's class begins.
template <class M>
struct Access {
  const Type* Owner;
  const M* Member;
  ptrdiff_t Offset;

  void* In(void* object) const { return object ? static_cast<char*>(object) + Offset : nullptr; }
  std::string Name() const {
    return std::string(Owner->Name) + (Owner->Name.empty() ? "" : ".") + std::string(Member->Name);
  }
};

/// The methods that share a name.
struct MethodGroup {
  const Type* Class;
  std::vector<Access<Method>> Overloads;
  bool Original = false;  // runs the methods' own bodies, whatever scripts have put in their place
};

/// A field, and the method that is called when scripts set it: `SetLevel` for `Level`, if that takes the same type.
struct FieldAccess : Access<Field> {
  const MethodGroup* Setter = nullptr;
};

/// What the scripts of one state see of a class.
struct ScriptClass {
  const Type* Class;
  // In the registry: the members that were looked up by name, the metatable of the objects, the class as a value.
  int Members;
  int Metatable;
  int Value;
  // Scripts hold pointers to these.
  std::deque<FieldAccess> Fields;
  std::deque<MethodGroup> Methods;
  std::map<std::string, MethodGroup> Originals;
};

// ---------------------------------------------------------------- the state

/// What belongs to one Lua state.
struct Binding {
  Binding(LuaState& owner, const ScriptRights& rights);
  ~Binding();

  LuaState& Owner;
  const std::thread::id Thread = std::this_thread::get_id();
  size_t Memory = 0;
  bool InScript = false;  // a script runs, which can catch errors: so memory is limited
  int64_t Steps = 0;      // that a limited script has left
  int Calls = 0;          // from the client that have not returned

  // ---- scripts from outside
  const ScriptRights Allowed;
  const bool ForGuests;
  /// Whether scripts see a member of a class, or a free function. What they don't see does not exist for them.
  bool Sees(const Type& owner, std::string_view name) const;
  bool Sees(std::string_view name) const { return Sees(Type(), name); }
  bool Sees(const Type& type) const;
  bool Sees(Object& object) const { return !ForGuests || (Sees(TypeOf(object)) && Allowed.SeesObject(object)); }
  bool Ended = false;  // the scripts have used too much time or memory
  /// Called when a call from the client begins and ends, unless it is inside another.
  void LetIn();
  void LetOut();
  void TakeTime(const Binding& before) { _left = before._left, _seconds = before._seconds; }
  /// Why the scripts have to end; none while they may go on.
  const char* Excess();
  bool Closing = false;
  std::string Warning;  // its pieces so far
  std::string Trace;    // of the error that is on its way

  lua_State* const Main;
  /// The coroutine that called the client last: calls back into scripts go on from there.
  lua_State* Running;

  std::vector<LuaState::Loader> Loaders;
  std::unordered_map<const Type*, ScriptClass> Classes;
  std::unordered_set<const Type*> Opened;  // by `private`
  std::deque<MethodGroup> FreeFunctions;

  // Tables in the registry.
  int Objects;    // handles by object, weak
  int Functions;  // each `ScriptFunction` that C++ holds, by function
  int Modules;    // what `require` gave, by name
  // Metatables there.
  int Plain;  // for what has no members
  int Numbers;
  int Items;

 private:
  std::chrono::steady_clock::time_point _entered, _left, _nextLook;
  double _seconds = 0;
};

inline Binding& BindingOf(lua_State* L) { return **static_cast<Binding**>(lua_getextraspace(L)); }

/// One call from the client into a script.
class ScriptCall {
 public:
  /// Push the function and its arguments next.
  explicit ScriptCall(Binding& binding);
  ~ScriptCall();
  ScriptCall(const ScriptCall&) = delete;
  /// Throws LuaError. Missing results are nil; without a number all are kept.
  void Run(int arguments, int results = LUA_MULTRET);
  /// The same for a coroutine, to which function and arguments were pushed, up to its next pause. The results lie on
  /// its own stack. False when it has ended.
  bool Resume(lua_State* coroutine, int arguments, int& results);
  /// Ends a coroutine wherever it waits, with all that it has to close.
  void Close(lua_State* coroutine);
  /// Throws the error that lies on the stack.
  [[noreturn]] void Throw();

  lua_State* const L;
  const int First;  // where the function lies, and then the first result

 private:
  Binding& _binding;
  const Ref<LuaState> _kept;     // the script may drop the last reference to its own state
  const During<bool> _inClient;  // clears `InScript` until the calling script goes on
};

/// Gives scripts from outside their own library: see GuestLibrary.cpp.
void OpenForGuests(lua_State* L);
extern const char* const kGuestLibrary;

/// Puts a text on the stack as a function, or its error.
bool Load(lua_State* L, std::string_view text, const std::string& name);

/// Turns an error of the client into one of the script.
int Raise(lua_State* L, const std::exception& error);

/// F as a function of Lua that may throw our own errors and call scripts.
template <lua_CFunction F>
int Guarded(lua_State* L) {
  const During running(BindingOf(L).Running, L);
  try {
    return F(L);
  } catch (const std::exception& error) {
    return Raise(L, error);
  }
}

// ---------------------------------------------------------------- what scripts hold

/// Every userdata of a state is a handle; scripts can't make any themselves.
struct Handle {
  explicit Handle(const ScriptClass* c = nullptr) : Class(c) {}
  virtual ~Handle() = default;
  /// What C++ gets when a script hands it over.
  virtual Value Whole() const { return {}; }
  virtual std::string Text() const { return Whole().Text(); }
  /// Where it lies, as its class sees it; none when it is gone.
  virtual void* Self() const { return nullptr; }

  const ScriptClass* Class;  // none when it has no members
};

/// A class as a value. C++ gets its name.
struct ClassHandle : Handle {
  using Handle::Handle;
  ::Value Whole() const override { return Class->Class->Name; }
};

/// Puts a new handle on the stack. It has room for one value that the collector keeps with it.
template <class H, class... A>
void PushHandle(lua_State* L, int metatable, A&&... arguments) {
  new (lua_newuserdatauv(L, sizeof(H), 1)) H(std::forward<A>(arguments)...);
  lua_rawgeti(L, LUA_REGISTRYINDEX, metatable);
  lua_setmetatable(L, -2);
}

/// None when something else stands at this place. No value from a script is taken for a handle without this check.
template <class H = Handle>
const H* HandleAt(lua_State* L, int index) {
  if (lua_type(L, index) != LUA_TUSERDATA) return nullptr;
  const auto* handle = static_cast<const Handle*>(lua_touserdata(L, index));
  return std::is_same_v<H, Handle> || typeid(*handle) == typeid(H) ? static_cast<const H*>(handle) : nullptr;
}
/// The handle that a function of its metatable is called for. Scripts may have passed anything else: then it throws.
template <class H = Handle>
const H& OwnHandle(lua_State* L, int index = 1) {
  if (const auto* handle = HandleAt<H>(L, index)) return *handle;
  throw ArgumentError("This can't be done with a " + std::string(luaL_typename(L, index)) + ".");
}

/// Keeps scripts from getting at the metatable on the stack.
inline void CloseMetatable(lua_State* L) {
  lua_pushboolean(L, false);
  lua_setfield(L, -2, "__metatable");
}
/// Makes a metatable in the registry: with what all handles have, and functions that share the upvalues on the stack.
int NewMetatable(lua_State* L, const std::string& name, const luaL_Reg* functions, int upvalues = 0);
/// Collects handles that hold something. An empty one stays in their place, since scripts that end may still use it.
int Collect(lua_State* L);

/// A function of a script that C++ holds. As long as it does, the same function gives the same callable, by which
/// events find their listeners.
class ScriptFunction : public Callable, public std::enable_shared_from_this<ScriptFunction> {
 public:
  ScriptFunction(Binding& binding, int reference);
  ~ScriptFunction() override;
  Value Call(std::span<Value> arguments) override;
  Value Begin(std::span<Value> arguments) override;
  void Push(lua_State* L) const { lua_rawgeti(L, LUA_REGISTRYINDEX, _reference); }

  Binding& Home;

 private:
  const Ref<LuaState> _state;
  const int _reference;
};

// ---------------------------------------------------------------- between scripts and C++

/// Limits what scripts hand over at once. They can put lists into each other without end, and the same text into a list
/// again and again, but code that walks through a value has to come to its end, and needs room for it.
class ContentLimit {
 public:
  /// Counts all that lies in a value. `container` is where it is going to lie itself.
  void Take(const Value& value, const void* container = nullptr);
  void TakeBytes(size_t count);
  void Enter(size_t items);
  void Leave() { ++_depth; }
  bool IsInside() const { return _depth < kDepth; }

 private:
  static constexpr int kDepth = 50;
  int _depth = kDepth;
  size_t _bytes = 100'000'000;
};

// These throw our own errors, never Lua's: there may be no script to catch them.
void Push(lua_State* L, const Value& value);
Value Read(lua_State* L, int index);
Value Read(lua_State* L, int index, ContentLimit& limit);

void PushObject(lua_State* L, const Ref<Object>& object);
/// Throws unless an enumeration has the number that a script from outside gives it: the client takes such numbers for
/// places in its tables. `now` is the present value.
void CheckEnumerator(lua_State* L, const Value& now, const Value& given);
/// Lets go of destroyed objects.
void ForgetDestroyed(lua_State* L);
/// Pushes a record, list or dictionary.
void PushPart(lua_State* L, const Value& value);
/// A field of the handle at `parent`, which lies at `self`. Records, events, lists and dictionaries stay there; of all
/// else scripts get a copy.
void PushField(lua_State* L, int parent, void* self, const Access<Field>& field);
void PushMethods(lua_State* L, const MethodGroup& methods);
/// Calls the method that suits the arguments, which are all that lies on the stack. Leaves the results there, and gives
/// their number.
int CallMethod(lua_State* L, const MethodGroup& methods);
/// Pushes a class, enumeration or namespace; false when nothing has this name.
bool PushNamed(lua_State* L, const std::string& name);

ScriptClass& ClassOf(lua_State* L, const Type& type);
// These throw when the state's scripts may not use a class, or change a field.
void CheckClass(lua_State* L, const Type& type);
void CheckChange(lua_State* L, const Access<Field>& field);
/// The class that a script has passed.
const Type& ClassAt(lua_State* L, int index);

void OpenValues(lua_State* L);
void OpenParts(lua_State* L);
void OpenClasses(lua_State* L);
void OpenMethods(lua_State* L);
}  // namespace detail
