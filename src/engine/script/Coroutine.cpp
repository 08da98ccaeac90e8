// Scripts as tasks: what a function yields is waited for.
#include "engine/object/Routine.h"
#include "engine/script/Binding.h"

namespace detail {
namespace {

/// A script's function that runs from one wait to the next.
class Coroutine {
 public:
  Coroutine(const ScriptFunction& function, std::span<const Value> arguments)
      : _home(function.Home), _state(&_home.Owner), _given(static_cast<int>(arguments.size())) {
    const ScriptCall call(_home);
    _own = lua_newthread(call.L);
    _reference = luaL_ref(call.L, LUA_REGISTRYINDEX);
    lua_checkstack(_own, _given + LUA_MINSTACK);
    function.Push(_own);
    for (const Value& argument : arguments) Push(_own, argument);
  }
  ~Coroutine() {
    try {
      if (!_home.Ended) ScriptCall(_home).Close(_own);
    } catch (const LuaError&) {  // scripts and the client call each other too deeply: it stays open
    }
    luaL_unref(_home.Running, LUA_REGISTRYINDEX, _reference);
  }
  Coroutine(const Coroutine&) = delete;

  /// False when the function has ended.
  bool GoOn(Value& wait) {
    ScriptCall call(_home);
    int count = 0;
    const bool goesOn = call.Resume(_own, std::exchange(_given, 0), count);
    wait = count ? Read(_own, -count) : Value();
    lua_pop(_own, count);
    return goesOn;
  }

 private:
  Binding& _home;
  const Ref<LuaState> _state;
  lua_State* _own;
  int _reference;
  int _given;  // arguments that lie on its stack
};

Routine Run(std::unique_ptr<Coroutine> script) {
  Value wait;
  while (script->GoOn(wait)) co_await std::exchange(wait, {});
  const auto* result = wait.Peek<Record>();
  // A script may end with `return original(...)(...)`, which gives a routine.
  if (result && *result->Class == typeid(Routine)) co_await std::move(wait);
}

}  // namespace

Value ScriptFunction::Begin(std::span<Value> arguments) {
  if (Home.Ended) return ToValue(Routine());
  return ToValue(Run(std::make_unique<Coroutine>(*this, arguments)));
}
}  // namespace detail
