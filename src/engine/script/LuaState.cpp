#include "engine/script/LuaState.h"

#include "engine/script/Binding.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

using namespace detail;

/// What a state's scripts may use. The client itself always gets its memory.
constexpr size_t kMemoryLimit = size_t{256} << 20, kGuestMemoryLimit = size_t{16} << 20;
/// Calls from the client into scripts, one inside the other. Lua counts for each state and coroutine only.
constexpr int kDepthLimit = 100;
/// A method has at most 255 arguments.
constexpr int kStackRoom = 255 + LUA_MINSTACK;

// ---------------------------------------------------------------- calls

static int depth = 0;

static lua_State* StackOf(const Binding& binding) {
  if (std::this_thread::get_id() != binding.Thread) throw LuaError("Scripts run on the main thread only.");
  if (depth == kDepthLimit || !lua_checkstack(binding.Running, kStackRoom)) {
    throw LuaError("The client and its scripts call each other too deeply.");
  }
  return binding.Running;
}

/// Any value may be an error: it becomes a text.
static int MakeText(lua_State* L) {
  if (lua_type(L, 1) == LUA_TSTRING) return 1;
  if (luaL_getmetafield(L, 1, "__tostring") == LUA_TNIL) {
    lua_pushfstring(L, "a %s was thrown as an error", luaL_typename(L, 1));
  } else {
    luaL_tolstring(L, 1, nullptr);
  }
  return 1;
}

/// Keeps the call stack of `failed` for the error that is on its way.
static void NoteTrace(lua_State* L, lua_State* failed, int level) {
  luaL_traceback(L, failed, nullptr, level);
  std::string& trace = BindingOf(L).Trace;
  trace = std::string(lua_tostring(L, -1)) + "\n";
  for (size_t at; (at = trace.find("\n\t")) != std::string::npos;) trace.replace(at + 1, 1, "  at ");
  trace.erase(0, trace.find('\n') + 1);  // the headline
  lua_pop(L, 1);
}

/// Runs where a script fails, while its call stack is still there.
static int HandleError(lua_State* L) {
  NoteTrace(L, L, 1);
  return MakeText(L);
}

ScriptCall::ScriptCall(Binding& binding)
    : L(StackOf(binding)),
      First(lua_gettop(L) + 2),
      _binding(binding),
      _kept(&binding.Owner),
      _inClient(binding.InScript, false) {
  if (binding.Ended) throw LuaError("This script has used too much, and has ended.");
  if (binding.ForGuests && binding.Calls == 0) binding.LetIn();
  ++binding.Calls;
  ++depth;
  lua_pushcfunction(L, &HandleError);
}

ScriptCall::~ScriptCall() {
  lua_settop(L, First - 2);
  if (--_binding.Calls == 0 && _binding.ForGuests) _binding.LetOut();
  --depth;
}

void ScriptCall::Run(int arguments, int results) {
  _binding.InScript = true;
  const int status = lua_pcall(L, arguments, results, First - 1);
  _binding.InScript = false;
  if (status != LUA_OK) Throw();
  if (results == LUA_MULTRET) lua_checkstack(L, LUA_MINSTACK);  // the results may have filled the stack
}

bool ScriptCall::Resume(lua_State* coroutine, int arguments, int& results) {
  _binding.InScript = true;
  const int status = lua_resume(coroutine, L, arguments, &results);
  _binding.InScript = false;
  if (status == LUA_OK || status == LUA_YIELD) return status == LUA_YIELD;
  NoteTrace(L, coroutine, 0);
  lua_pushcfunction(L, &MakeText);
  lua_xmove(coroutine, L, 1);
  _binding.InScript = true;
  lua_pcall(L, 1, 1, 0);
  _binding.InScript = false;
  Throw();
}

void ScriptCall::Close(lua_State* coroutine) {
  _binding.InScript = true;
  lua_resetthread(coroutine);
  _binding.InScript = false;
}

void ScriptCall::Throw() {
  size_t length = 0;
  const char* text = lua_type(L, -1) == LUA_TSTRING ? lua_tolstring(L, -1, &length) : "";
  const std::string why = length ? std::string(text, length) : "A script failed without a text.";
  throw LuaError(why, std::exchange(_binding.Trace, {}));
}

int detail::Raise(lua_State* L, const std::exception& error) {
  if (dynamic_cast<const LuaError*>(&error)) {  // its text says already where
    lua_pushstring(L, error.what());
  } else {
    luaL_where(L, 1);
    lua_pushstring(L, error.what());
    lua_concat(L, 2);
  }
  return lua_error(L);
}

/// Puts a text on the stack as a function. Precompiled code is refused: Lua does not check it.
bool detail::Load(lua_State* L, std::string_view text, const std::string& name) {
  return luaL_loadbufferx(L, text.data(), text.size(), ("=" + name).c_str(), "t") == LUA_OK;
}

// ---------------------------------------------------------------- limited scripts

constexpr int kStepsAtOnce = 1000;
constexpr int kGuestStepsAtOnce = 100;  // one of them may move megabytes; calls may take longer

/// The hook runs after so many steps, and at each call: once they are used up, other coroutines fail at the next one.
constexpr int kWhenCounted = LUA_MASKCOUNT | LUA_MASKCALL;

static void CountSteps(lua_State* L, lua_Debug* now) {
  Binding& binding = BindingOf(L);
  const bool isCall = now->event != LUA_HOOKCOUNT;
  const int steps = binding.ForGuests ? kGuestStepsAtOnce : kStepsAtOnce;
  const char* const excess = binding.ForGuests ? binding.Excess() : nullptr;
  if (!binding.Steps) {  // the limited script has ended
    lua_sethook(L, nullptr, 0, 0);
  } else if (binding.Steps > (isCall ? 1 : steps) && !excess) {
    if (!isCall) binding.Steps -= steps;
  } else {
    binding.Ended = binding.ForGuests;
    // From now on each step fails: the script can't catch the error and go on.
    binding.Steps = 1;
    lua_sethook(L, &CountSteps, LUA_MASKCOUNT, 1);
    luaL_where(L, isCall);
    lua_pushstring(L, excess ? excess : "The script has run for too long.");
    lua_concat(L, 2);
    lua_error(L);
  }
}

/// While it lives, scripts run so many steps at most.
class StepLimit {
 public:
  StepLimit(lua_State* L, int64_t steps) : _stack(L), _outer(std::exchange(BindingOf(L).Steps, steps)) {
    lua_sethook(L, &CountSteps, kWhenCounted, kStepsAtOnce);
  }
  ~StepLimit() {
    BindingOf(_stack).Steps = _outer;
    lua_sethook(_stack, &CountSteps, kWhenCounted, kStepsAtOnce);  // it ends itself when nothing is limited
  }
  StepLimit(const StepLimit&) = delete;

 private:
  lua_State* const _stack;
  const int64_t _outer;
};

// ---------------------------------------------------------------- the library

static int Print(lua_State* L) {
  luaL_Buffer line;  // in the script's own memory, which is limited
  const int count = lua_gettop(L);
  luaL_buffinit(L, &line);
  for (int i = 1; i <= count; ++i) {
    if (i > 1) luaL_addchar(&line, '\t');
    luaL_tolstring(L, i, nullptr);
    luaL_addvalue(&line);
  }
  luaL_pushresult(&line);
  size_t length;
  const char* text = lua_tolstring(L, -1, &length);
  Log::Info({text, length});
  return 0;
}

static int Require(lua_State* L) {
  const std::string name = luaL_checkstring(L, 1);
  const Binding& binding = BindingOf(L);
  lua_settop(L, 1);
  lua_rawgeti(L, LUA_REGISTRYINDEX, binding.Modules);
  lua_pushvalue(L, 1);
  if (lua_rawget(L, 2) != LUA_TNIL) return 1;

  for (size_t i = 0; i < binding.Loaders.size(); ++i) {
    const auto text = LuaState::Loader(binding.Loaders[i])(name);
    if (!text) continue;
    if (!Load(L, *text, name)) return lua_error(L);
    lua_pushvalue(L, 1);
    lua_call(L, 1, 1);
    if (lua_isnil(L, -1)) lua_pushboolean(L, true);
    lua_pushvalue(L, 1);
    lua_pushvalue(L, -2);
    lua_rawset(L, 2);
    return 1;
  }
  return luaL_error(L, "There is no script \"%s\".", name.c_str());
}

/// Stands in for Lua's own, its upvalue: limited scripts can't have finalizers, whose steps Lua does not count.
static int SetMetatable(lua_State* L) {
  if (BindingOf(L).Steps && lua_istable(L, 2)) {
    lua_pushliteral(L, "__gc");
    if (lua_rawget(L, 2) != LUA_TNIL) throw ArgumentError("A limited script can't have finalizers.");
    lua_pop(L, 1);
  }
  lua_pushvalue(L, lua_upvalueindex(1));
  lua_insert(L, 1);
  lua_call(L, lua_gettop(L) - 1, 1);
  return 1;
}

/// What scripts warn of, and what fails while Lua cleans up. It arrives in pieces.
static void Warn(void* self, const char* text, int more) {
  std::string& warning = static_cast<Binding*>(self)->Warning;
  warning += text;
  if (!more) Log::Warning(std::exchange(warning, {}));
}

static void* Allocate(void* self, void* block, size_t oldSize, size_t newSize) {
  Binding& binding = *static_cast<Binding*>(self);
  if (!block) oldSize = 0;
  const size_t memory = binding.Memory - oldSize + newSize;
  if (binding.InScript && newSize > oldSize && memory > (binding.ForGuests ? kGuestMemoryLimit : kMemoryLimit))
    return nullptr;
  binding.Memory = memory;
  if (newSize) return std::realloc(block, newSize);
  std::free(block);
  return nullptr;
}

/// An error outside of any script: out of memory.
static int Panic(lua_State* L) { throw LuaError(luaL_tolstring(L, -1, nullptr)); }

/// Lua's libraries without what reaches files, processes and Lua's own inside.
static void OpenLibraries(lua_State* L) {
  constexpr luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},        {LUA_TABLIBNAME, luaopen_table},
                                    {LUA_STRLIBNAME, luaopen_string}, {LUA_MATHLIBNAME, luaopen_math},
                                    {LUA_UTF8LIBNAME, luaopen_utf8},  {LUA_COLIBNAME, luaopen_coroutine},
                                    {LUA_OSLIBNAME, luaopen_os}};
  for (const auto& [name, open] : libraries) {
    luaL_requiref(L, name, open, true);
    lua_pop(L, 1);
  }
  constexpr std::pair<const char*, const char*> closed[] = {
      {LUA_GNAME, "dofile"},        {LUA_GNAME, "load"},       {LUA_GNAME, "loadfile"},   {LUA_OSLIBNAME, "execute"},
      {LUA_OSLIBNAME, "exit"},      {LUA_OSLIBNAME, "getenv"}, {LUA_OSLIBNAME, "remove"}, {LUA_OSLIBNAME, "rename"},
      {LUA_OSLIBNAME, "setlocale"}, {LUA_OSLIBNAME, "tmpname"}};
  for (const auto& [library, function] : closed) {
    lua_getglobal(L, library);
    lua_pushnil(L);
    lua_setfield(L, -2, function);
    lua_pop(L, 1);
  }
  lua_pushliteral(L, "");
  lua_getmetatable(L, -1);
  CloseMetatable(L);
  lua_pop(L, 2);
  // `wait` is Lua's `yield`. A task hands over what it waits for; without anything it goes on in the next frame.
  lua_getglobal(L, LUA_COLIBNAME);
  lua_getfield(L, -1, "yield");
  lua_setglobal(L, "wait");
  lua_pop(L, 1);
  lua_getglobal(L, "setmetatable");
  lua_pushcclosure(L, &Guarded<SetMetatable>, 1);
  lua_setglobal(L, "setmetatable");
  lua_register(L, "print", &Guarded<Print>);
  lua_register(L, "require", &Guarded<Require>);
}

/// A table in the registry. `mode` makes its keys or values weak.
static int NewTable(lua_State* L, const char* mode = nullptr) {
  lua_newtable(L);
  if (mode) {
    lua_newtable(L);
    lua_pushstring(L, mode);
    lua_setfield(L, -2, "__mode");
    lua_setmetatable(L, -2);
  }
  return luaL_ref(L, LUA_REGISTRYINDEX);
}

Binding::Binding(LuaState& owner, const ScriptRights& rights)
    : Owner(owner),
      Allowed(rights),
      ForGuests(rights.FromOutside()),
      Main(lua_newstate(&Allocate, this)),
      Running(Main) {
  *static_cast<Binding**>(lua_getextraspace(Main)) = this;
  lua_atpanic(Main, &Panic);
  lua_setwarnf(Main, &Warn, this);
  Objects = NewTable(Main, "v");
  Functions = NewTable(Main);
  Modules = NewTable(Main);
  OpenLibraries(Main);
  OpenValues(Main);
  OpenParts(Main);
  OpenClasses(Main);
  OpenMethods(Main);
  if (!ForGuests) return;
  for (const char* own : {"override", "original", "private", "live", "require", "wait"}) {
    if (!Sees(own)) lua_pushnil(Main), lua_setglobal(Main, own);
  }
  OpenForGuests(Main);
  Steps = 1;  // for ever limited; coroutines inherit it
  lua_sethook(Main, &CountSteps, kWhenCounted, kGuestStepsAtOnce);
}

bool Binding::Sees(const Type& owner, std::string_view name) const {
  return !ForGuests || Allowed.SeesMember(owner, name);
}

Binding::~Binding() {
  Closing = true;
  lua_close(Main);
}

// ---------------------------------------------------------------- the state

LuaState::LuaState(const ScriptRights& rights) : _binding(std::make_unique<Binding>(*this, rights)) {}
LuaState::~LuaState() = default;
Ref<LuaState> LuaState::Create(const ScriptRights& rights, const Ref<LuaState>& before) {
  const auto state = New<LuaState>(rights);
  if (before) state->_binding->TakeTime(*before->_binding);
  return state;
}
bool LuaState::Ended() const { return _binding->Ended; }

void LuaState::AddLoader(Loader loader) { _binding->Loaders.push_back(std::move(loader)); }

List LuaState::Run(std::string_view text, const std::string& chunk, int64_t steps, const List& arguments) {
  ScriptCall call(*_binding);
  if (!detail::Load(call.L, text, chunk)) call.Throw();
  for (const Value& argument : arguments) Push(call.L, argument);
  std::optional<StepLimit> limit;
  if (steps) limit.emplace(call.L, steps);
  call.Run(static_cast<int>(arguments.size()));
  List results;
  for (int i = call.First; i <= lua_gettop(call.L); ++i) results.push_back(Read(call.L, i));
  return results;
}

Value LuaState::Load(std::string_view text, const std::string& chunk) {
  ScriptCall call(*_binding);
  if (!detail::Load(call.L, text, chunk)) call.Throw();
  return Read(call.L, call.First);
}

Value LuaState::Global(const std::string& name) {
  const ScriptCall call(*_binding);
  lua_pushglobaltable(call.L);
  lua_pushlstring(call.L, name.data(), name.size());
  lua_rawget(call.L, -2);
  return Read(call.L, -1);
}

void LuaState::Tick() {
  const ScriptCall call(*_binding);
  ForgetDestroyed(call.L);
  lua_gc(call.L, LUA_GCSTEP, 200);
}
