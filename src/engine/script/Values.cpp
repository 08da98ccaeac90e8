#include <glm/gtc/quaternion.hpp>

#include "engine/script/Binding.h"

namespace detail {

// ---------------------------------------------------------------- vectors, rotations, colours

namespace {

/// Such values never change: setting `object.Place.x` would only reach the script's own copy.
struct NumbersHandle : Handle {
  NumbersHandle(ValueKind kind, glm::vec4 numbers) : Kind(kind), Numbers(numbers) {}
  Value Whole() const override {
    const glm::vec4& n = Numbers;
    switch (Kind) {
      case ValueKind::Vector2:
        return glm::vec2(n);
      case ValueKind::Vector:
        return glm::vec3(n);
      case ValueKind::Quaternion:
        return glm::quat(n.w, n.x, n.y, n.z);
      default:
        return Color{n.r, n.g, n.b, n.a};
    }
  }

  const ValueKind Kind;
  const glm::vec4 Numbers;  // 0 behind the last component
};

std::string_view Components(ValueKind kind) {
  switch (kind) {
    case ValueKind::Vector2:
      return "xy";
    case ValueKind::Vector:
      return "xyz";
    case ValueKind::Quaternion:
      return "xyzw";
    default:
      return "rgba";
  }
}

void PushNumbers(lua_State* L, ValueKind kind, glm::vec4 numbers) {
  for (int i = static_cast<int>(Components(kind).size()); i < 4; ++i) numbers[i] = 0;
  PushHandle<NumbersHandle>(L, BindingOf(L).Numbers, kind, numbers);
}

/// Vector(1, 2, 3) and the like. What is left out is 0, the last one of a rotation or colour 1.
template <ValueKind Kind>
int NewNumbers(lua_State* L) {
  glm::vec4 numbers(0, 0, 0, 1);
  for (int i = 0; i < static_cast<int>(Components(Kind).size()); ++i) {
    numbers[i] = static_cast<float>(luaL_optnumber(L, i + 1, numbers[i]));
  }
  PushNumbers(L, Kind, numbers);
  return 1;
}

int GetComponent(lua_State* L) {
  const auto& numbers = OwnHandle<NumbersHandle>(L);
  const std::string_view name = luaL_checkstring(L, 2);
  const size_t component = name.size() == 1 ? Components(numbers.Kind).find(name[0]) : name.npos;
  if (component != name.npos) {
    lua_pushnumber(L, numbers.Numbers[static_cast<int>(component)]);
  } else if (name == "Length") {
    lua_pushnumber(L, glm::length(numbers.Numbers));
  } else {
    throw ArgumentError("A " + EnumName(numbers.Kind) + " has no member " + std::string(name) + ".");
  }
  return 1;
}

int SetComponent(lua_State* L) {
  const auto& numbers = OwnHandle<NumbersHandle>(L);
  throw ArgumentError("A " + EnumName(numbers.Kind) + " never changes: put a new one in its place.");
}

/// Each component by itself; a plain number counts for all of them.
template <class Operation>
int Calculate(lua_State* L) {
  const auto* a = HandleAt<NumbersHandle>(L, 1);
  const auto* b = HandleAt<NumbersHandle>(L, 2);
  if (a && b && a->Kind != b->Kind) {
    throw ArgumentError("A " + EnumName(a->Kind) + " and a " + EnumName(b->Kind) + " don't go together.");
  }
  const glm::vec4 left = a ? a->Numbers : glm::vec4(luaL_checknumber(L, 1));
  const glm::vec4 right = b ? b->Numbers : glm::vec4(luaL_checknumber(L, 2));
  PushNumbers(L, (a ? a : b)->Kind, Operation()(left, right));
  return 1;
}

int Multiply(lua_State* L) {
  const auto* a = HandleAt<NumbersHandle>(L, 1);
  const auto* b = HandleAt<NumbersHandle>(L, 2);
  if (!a || !b || a->Kind != ValueKind::Quaternion) return Calculate<std::multiplies<glm::vec4>>(L);
  // A rotation turns the vector or rotation on its right.
  const glm::quat rotation = *a->Whole().Peek<glm::quat>();
  const Value right = b->Whole();
  if (const auto* vector = right.Peek<glm::vec3>()) {
    Push(L, rotation * *vector);
  } else if (const auto* other = right.Peek<glm::quat>()) {
    Push(L, rotation * *other);
  } else {
    throw ArgumentError("A Quaternion turns only Vectors and Quaternions.");
  }
  return 1;
}

int Negate(lua_State* L) {
  const auto& numbers = OwnHandle<NumbersHandle>(L);
  PushNumbers(L, numbers.Kind, -numbers.Numbers);
  return 1;
}

int EqualNumbers(lua_State* L) {
  const auto* a = HandleAt<NumbersHandle>(L, 1);
  const auto* b = HandleAt<NumbersHandle>(L, 2);
  lua_pushboolean(L, a && b && a->Kind == b->Kind && a->Numbers == b->Numbers);
  return 1;
}

// ---------------------------------------------------------------- functions

/// A function of the client inside the closure that scripts call.
struct FunctionHandle : Handle {
  explicit FunctionHandle(CallableRef function) : Function(std::move(function)) {}
  Value Whole() const override { return Function; }

  const CallableRef Function;
};

int CallFunction(lua_State* L) {
  const Value function = static_cast<Handle*>(lua_touserdata(L, lua_upvalueindex(1)))->Whole();
  List arguments;
  ContentLimit limit;
  for (int i = 1, count = lua_gettop(L); i <= count; ++i) arguments.push_back(Read(L, i, limit));
  Push(L, (*function.Peek<CallableRef>())->Call(arguments));
  return 1;
}

void PushFunction(lua_State* L, const CallableRef& function) {
  if (const auto* own = dynamic_cast<const ScriptFunction*>(function.get()); own && &own->Home == &BindingOf(L)) {
    return own->Push(L);
  }
  PushHandle<FunctionHandle>(L, BindingOf(L).Plain, function);
  lua_pushcclosure(L, &Guarded<CallFunction>, 1);
}

Value ReadFunction(lua_State* L, int index) {
  if (lua_tocfunction(L, index) == &Guarded<CallFunction>) {
    lua_getupvalue(L, index, 1);
    const auto* function = static_cast<Handle*>(lua_touserdata(L, -1));
    lua_pop(L, 1);
    return function->Whole();
  }
  Binding& binding = BindingOf(L);
  if (binding.Closing) throw LuaError("A script that ends can't hand over functions.");
  lua_rawgeti(L, LUA_REGISTRYINDEX, binding.Functions);
  lua_pushvalue(L, index);
  lua_rawget(L, -2);
  CallableRef function;
  if (auto* known = static_cast<ScriptFunction*>(lua_touserdata(L, -1))) {
    function = known->shared_from_this();
  } else {
    lua_pushvalue(L, index);
    const auto made = std::make_shared<ScriptFunction>(binding, luaL_ref(L, LUA_REGISTRYINDEX));
    lua_pushvalue(L, index);
    lua_pushlightuserdata(L, made.get());
    lua_rawset(L, -4);
    function = made;
  }
  lua_pop(L, 2);
  return function;
}

// ---------------------------------------------------------------- tables

Dictionary::Key ReadKey(lua_State* L, int index, ContentLimit& limit) {
  if (lua_isinteger(L, index)) {
    const lua_Integer number = lua_tointeger(L, index);
    return number >= 0 && number <= 255 ? Dictionary::Key(static_cast<uint8_t>(number)) : std::to_string(number);
  }
  if (lua_type(L, index) != LUA_TSTRING) {
    throw ArgumentError("Keys of a table must be texts or whole numbers here, not " +
                        std::string(luaL_typename(L, index)) + ".");
  }
  size_t length;
  const char* text = lua_tolstring(L, index, &length);
  limit.TakeBytes(length);
  return std::string(text, length);
}

/// A table with the keys 1, 2, 3 and so on is a list, any other a dictionary.
Value ReadTable(lua_State* L, int table, ContentLimit& limit) {
  if (!lua_checkstack(L, 10)) throw ArgumentError("There is no room left for this table.");
  const auto length = static_cast<lua_Integer>(lua_rawlen(L, table));
  lua_Integer count = 0, inList = 0;
  for (lua_pushnil(L); lua_next(L, table); lua_pop(L, 1)) {
    ++count;
    if (lua_isinteger(L, -2) && lua_tointeger(L, -2) >= 1 && lua_tointeger(L, -2) <= length) ++inList;
  }
  limit.Enter(static_cast<size_t>(count));

  Value read;
  if (count == length && inList == length) {
    List items;
    items.reserve(static_cast<size_t>(length));
    for (lua_Integer i = 1; i <= length; ++i) {
      lua_rawgeti(L, table, i);
      items.push_back(Read(L, -1, limit));
      lua_pop(L, 1);
    }
    read = std::move(items);
  } else {
    std::vector<Dictionary::Entry> entries;
    for (lua_pushnil(L); lua_next(L, table); lua_pop(L, 1)) {
      entries.push_back({ReadKey(L, -2, limit), Read(L, -1, limit)});
    }
    // Lua's own order differs from run to run.
    std::ranges::sort(entries, {}, [](const auto& entry) { return std::tie(entry.Key.Byte, entry.Key.Text); });
    Dictionary dictionary;
    for (auto& [key, value] : entries) dictionary.Add(std::move(key), std::move(value));
    read = std::move(dictionary);
  }
  limit.Leave();
  return read;
}

}  // namespace

Value Read(lua_State* L, int index, ContentLimit& limit) {
  index = lua_absindex(L, index);
  switch (lua_type(L, index)) {
    case LUA_TBOOLEAN:
      return lua_toboolean(L, index) != 0;
    case LUA_TNUMBER:
      if (!lua_isinteger(L, index)) return lua_tonumber(L, index);
      if (const lua_Integer number = lua_tointeger(L, index); static_cast<int32_t>(number) != number) {
        return static_cast<int64_t>(number);
      } else {
        return static_cast<int32_t>(number);  // as the client's own code writes it
      }
    case LUA_TSTRING: {
      size_t length;
      const char* text = lua_tolstring(L, index, &length);
      limit.TakeBytes(length);
      return std::string(text, length);
    }
    case LUA_TTABLE:
      return ReadTable(L, index, limit);
    case LUA_TFUNCTION:
      return ReadFunction(L, index);
    case LUA_TUSERDATA: {
      Value whole = OwnHandle(L, index).Whole();
      if (limit.IsInside()) limit.Take(whole);
      return whole;
    }
    case LUA_TTHREAD:
      throw ArgumentError("A coroutine can't be handed over: give its function.");
    default:
      return {};
  }
}

void ContentLimit::TakeBytes(size_t count) {
  if (count > _bytes) throw ArgumentError("This is too large to be handed over.");
  _bytes -= count;
}
void ContentLimit::Enter(size_t items) {
  constexpr size_t kItem = 100;  // with what lists, dictionaries and the client keep beside it
  if (_depth == 0) throw ArgumentError("The table contains itself, or is too deep.");
  TakeBytes(items * kItem);
  --_depth;
}

void ContentLimit::Take(const Value& value, const void* container) {
  const auto* list = value.Peek<ListRef>();
  const auto* dictionary = value.Peek<DictionaryRef>();
  if (!list && !dictionary) return;
  if (container && (list ? static_cast<const void*>(list->get()) : dictionary->get()) == container) {
    throw ArgumentError("A list or dictionary can't contain itself.");
  }
  Enter(value.Size());
  for (const Value& item : value.Items()) Take(item, container);
  for (const auto& entry : value.Entries()) Take(entry.Value, container);
  Leave();
}

ScriptFunction::ScriptFunction(Binding& binding, int reference)
    : Home(binding), _state(&binding.Owner), _reference(reference) {}

ScriptFunction::~ScriptFunction() {
  lua_State* L = Home.Running;
  lua_checkstack(L, 5);
  lua_rawgeti(L, LUA_REGISTRYINDEX, Home.Functions);
  Push(L);
  lua_pushnil(L);
  lua_rawset(L, -3);
  lua_pop(L, 1);
  luaL_unref(L, LUA_REGISTRYINDEX, _reference);
}

Value ScriptFunction::Call(std::span<Value> arguments) {
  if (Home.Ended) return {};  // not an error: listeners are called again and again
  ScriptCall call(Home);
  Push(call.L);
  for (const Value& argument : arguments) detail::Push(call.L, argument);
  call.Run(static_cast<int>(arguments.size()), 1);
  return Read(call.L, call.First);
}

// ---------------------------------------------------------------- handles

static void PushText(lua_State* L, const std::string& text) {
  const Binding& home = BindingOf(L);
  if (home.ForGuests && !home.Allowed.SeesText(text))
    throw ArgumentError("This text is no matter for scripts from outside.");
  lua_pushlstring(L, text.data(), text.size());
}

int Collect(lua_State* L) {
  auto* handle = static_cast<Handle*>(lua_touserdata(L, 1));
  handle->~Handle();
  new (handle) Handle;
  return 0;
}

static int HandleText(lua_State* L) {
  PushText(L, OwnHandle(L).Text());
  return 1;
}

/// Parts of an object are equal when they lie at the same place.
static int SameHandle(lua_State* L) {
  const Handle &a = OwnHandle(L, 1), &b = OwnHandle(L, 2);
  lua_pushboolean(L, a.Class == b.Class && a.Self() && a.Self() == b.Self());
  return 1;
}

int NewMetatable(lua_State* L, const std::string& name, const luaL_Reg* functions, int upvalues) {
  constexpr luaL_Reg common[] = {{"__tostring", Guarded<HandleText>}, {"__eq", Guarded<SameHandle>}, {}};
  lua_newtable(L);
  luaL_setfuncs(L, common, 0);
  lua_insert(L, -upvalues - 1);
  luaL_setfuncs(L, functions, upvalues);
  lua_pushstring(L, name.c_str());
  lua_setfield(L, -2, "__name");
  CloseMetatable(L);
  return luaL_ref(L, LUA_REGISTRYINDEX);
}

// ---------------------------------------------------------------- any value

Value Read(lua_State* L, int index) {
  ContentLimit limit;
  return Read(L, index, limit);
}

void Push(lua_State* L, const Value& value) {
  switch (value.Kind()) {
    case ValueKind::None:
      return lua_pushnil(L);
    case ValueKind::Bool:
      return lua_pushboolean(L, *value.Peek<bool>());
    case ValueKind::Int32:
      return lua_pushinteger(L, *value.Peek<int32_t>());
    case ValueKind::Byte:
    case ValueKind::Int16:
    case ValueKind::Char16:
    case ValueKind::Int64:
      return lua_pushinteger(L, value.StrictInteger(value.Kind()));
    case ValueKind::Enumeration:
      return lua_pushinteger(L, value.Peek<EnumValue>()->Number);
    case ValueKind::Float:
      return lua_pushnumber(L, *value.Peek<float>());
    case ValueKind::Double:
      return lua_pushnumber(L, *value.Peek<double>());
    case ValueKind::Text:
      return PushText(L, *value.Peek<std::string>());
    case ValueKind::Vector2:
      return PushNumbers(L, value.Kind(), {*value.Peek<glm::vec2>(), 0, 0});
    case ValueKind::Vector:
      return PushNumbers(L, value.Kind(), {*value.Peek<glm::vec3>(), 0});
    case ValueKind::Quaternion: {
      const auto& q = *value.Peek<glm::quat>();
      return PushNumbers(L, value.Kind(), {q.x, q.y, q.z, q.w});
    }
    case ValueKind::Color: {
      const auto& c = *value.Peek<Color>();
      return PushNumbers(L, value.Kind(), {c.r, c.g, c.b, c.a});
    }
    case ValueKind::Object:
      return PushObject(L, *value.Peek<Ref<Object>>());
    case ValueKind::Function:
      return PushFunction(L, *value.Peek<CallableRef>());
    case ValueKind::List:
    case ValueKind::Dictionary:
    case ValueKind::Record:
      return PushPart(L, value);
  }
}

void OpenValues(lua_State* L) {
  constexpr luaL_Reg numbers[] = {{"__index", Guarded<GetComponent>},
                                  {"__newindex", Guarded<SetComponent>},
                                  {"__add", Guarded<Calculate<std::plus<glm::vec4>>>},
                                  {"__sub", Guarded<Calculate<std::minus<glm::vec4>>>},
                                  {"__mul", Guarded<Multiply>},
                                  {"__div", Guarded<Calculate<std::divides<glm::vec4>>>},
                                  {"__unm", Guarded<Negate>},
                                  {"__eq", EqualNumbers},
                                  {}};
  BindingOf(L).Numbers = NewMetatable(L, "vector", numbers);
  lua_register(L, "Vector2", NewNumbers<ValueKind::Vector2>);
  lua_register(L, "Vector", NewNumbers<ValueKind::Vector>);
  lua_register(L, "Quaternion", NewNumbers<ValueKind::Quaternion>);
  lua_register(L, "Color", NewNumbers<ValueKind::Color>);
}
}  // namespace detail
