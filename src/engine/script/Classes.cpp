// What scripts see of the described classes: objects with their members, classes, enumerations and namespaces by name.
#include "engine/script/Binding.h"
#include "engine/type/Describe.h"
#include "engine/type/Error.h"

namespace detail {
namespace {

// ---------------------------------------------------------------- members by name

/// Looks for a name in a class and its bases. A field hides what the bases have; methods add up, except for those that
/// another one overrides.
struct Search {
  struct FoundMethod {
    Access<Method> Way;
    bool Visible;
  };

  void In(const Type& type, ptrdiff_t offset) {
    if (Home.Sees(type, Name)) InItself(type, offset);
    for (const Type::Base& base : type.Bases) {
      if (!Field.Member) In(base.Type(), offset + base.Offset);
    }
  }
  void InItself(const Type& type, ptrdiff_t offset) {
    const bool opened = Home.Opened.contains(&type);
    const auto isVisible = [&](const auto& member) {
      if (!member.Public && !opened) HiddenIn = &type;
      return member.Public || opened;
    };
    for (const ::Field& field : type.Fields) {
      if (field.Name != Name || !Methods.empty() || !isVisible(field)) continue;
      Field = {&type, &field, offset};
      return;
    }
    for (const Method& method : type.Methods) {
      if (method.Name != Name) continue;
      const auto overriding = std::ranges::find_if(Methods, [&](const FoundMethod& found) {
        return found.Way.Member->Count == method.Count && found.Way.Member->Parameters == method.Parameters;
      });
      if (overriding == Methods.end()) {
        Methods.push_back({{&type, &method, offset}, isVisible(method)});
      } else if (isVisible(method)) {
        overriding->Visible = true;  // private in the derived class, but its base opens it to all
      }
    }
  }

  const std::string_view Name;
  const Binding& Home;
  Access<::Field> Field{};
  std::vector<FoundMethod> Methods;
  const Type* HiddenIn = nullptr;
};

const MethodGroup* FindSetter(lua_State* L, ScriptClass& own, const Access<Field>& field) {
  const std::string name = "Set" + std::string(field.Member->Name);
  Search search{.Name = name, .Home = BindingOf(L)};
  search.In(*own.Class, 0);
  for (const auto& [way, visible] : search.Methods) {
    const Method& method = *way.Member;
    const std::type_info* const kept = field.Member->Form->Class;
    const bool fits = visible && method.Count == 1 && method.Static == !!field.Member->Static && method.Signature &&
                      kept && *describe::FormsOf(method)[0]->Class == *kept;
    if (fits) return &own.Methods.emplace_back(MethodGroup{own.Class, {way}});
  }
  return nullptr;
}

/// For functions that hold a class and the table of its members. Puts the member on the stack that the second argument
/// names: the way to a field as light userdata, all else as scripts get it.
int PushMember(lua_State* L) {
  lua_pushvalue(L, 2);
  if (const int type = lua_rawget(L, lua_upvalueindex(2)); type != LUA_TNIL) return type;

  auto& own = *static_cast<ScriptClass*>(lua_touserdata(L, lua_upvalueindex(1)));
  const std::string name = lua_type(L, 2) == LUA_TSTRING ? lua_tostring(L, 2) : luaL_typename(L, 2);
  Search search{.Name = name, .Home = BindingOf(L)};
  search.In(*own.Class, 0);
  MethodGroup methods{own.Class, {}};
  for (const auto& [way, visible] : search.Methods) {
    if (visible) methods.Overloads.push_back(way);
  }

  if (search.Field.Member) {
    lua_pushlightuserdata(L, &own.Fields.emplace_back(FieldAccess{search.Field, FindSetter(L, own, search.Field)}));
  } else if (!methods.Overloads.empty()) {
    PushMethods(L, own.Methods.emplace_back(std::move(methods)));
  } else if (search.HiddenIn && !BindingOf(L).ForGuests) {
    const std::string owner(search.HiddenIn->Name);
    throw ArgumentError(owner + "." + name + " is private: private(" + owner + ") opens it.");
  } else if (!PushNamed(L, std::string(own.Class->Name) + "." + name)) {
    throw ArgumentError(std::string(own.Class->Name) + " has no member " + name + ".");
  }
  lua_pushvalue(L, 2);
  lua_pushvalue(L, -2);
  lua_rawset(L, lua_upvalueindex(2));
  return lua_type(L, -1);
}

// ---------------------------------------------------------------- objects

const ScriptClass& OwnClass(lua_State* L) {
  return *static_cast<const ScriptClass*>(lua_touserdata(L, lua_upvalueindex(1)));
}

void* SelfOf(lua_State* L) {
  const Handle& handle = OwnHandle(L);
  if (void* self = handle.Class == &OwnClass(L) ? handle.Self() : nullptr) return self;
  throw NullReference("This " + std::string(OwnClass(L).Class->Name) + " is gone.");
}

int GetMember(lua_State* L) {
  if (PushMember(L) != LUA_TLIGHTUSERDATA) return 1;
  PushField(L, 1, SelfOf(L), *static_cast<const FieldAccess*>(lua_touserdata(L, -1)));
  return 1;
}

/// The field that a script sets.
const FieldAccess& FieldToSet(lua_State* L) {
  if (PushMember(L) == LUA_TLIGHTUSERDATA) return *static_cast<const FieldAccess*>(lua_touserdata(L, -1));
  throw ArgumentError(std::string(OwnClass(L).Class->Name) + "." + lua_tostring(L, 2) +
                      " is no field, so it can't be set.");
}

void Set(lua_State* L, const Access<Field>& field, void* object, const Value& value) {
  const FieldForm& form = *field.Member->Form;
  CheckChange(L, field);
  if (!form.Set) throw ArgumentError(field.Name() + " can't be set.");
  if (form.Get && !form.Members && !form.Items) {
    CheckEnumerator(L, form.Get(field.Member->Place(field.In(object))), value);
  }
  if (form.Set(field.Member->Place(field.In(object)), value)) return;
  throw ArgumentError(field.Name() + " takes " + NameOf(*form.Class) + ", not \"" + value.Text() + "\".");
}

/// With the arguments of an assignment.
void CallSetter(lua_State* L, const MethodGroup& methods) {
  lua_settop(L, 3);
  lua_remove(L, 2);
  if (methods.Overloads[0].Member->Static) lua_remove(L, 1);
  CallMethod(L, methods);
}
/// Not while the setter is replaced: the function in its place may want to set the field itself.
bool HasSetter(const FieldAccess& field) {
  if (!field.Setter) return false;
  const OverrideSlot* slot = field.Setter->Overloads[0].Member->Slot;
  return !slot || !slot->Now;
}

/// `page.Title = text` calls SetTitle where there is no field Title. False when there is no such method either.
bool CallSetter(lua_State* L) {
  lua_pushvalue(L, 2);
  const int known = lua_rawget(L, lua_upvalueindex(2));
  lua_pop(L, 1);
  if (known == LUA_TLIGHTUSERDATA || lua_type(L, 2) != LUA_TSTRING) return false;
  const std::string name = lua_tostring(L, 2), setter = "Set" + name;
  const auto find = [&](std::string_view member) {
    Search search{.Name = member, .Home = BindingOf(L)};
    search.In(*OwnClass(L).Class, 0);
    return search;
  };
  if (find(name).Field.Member || find(setter).Methods.empty()) return false;

  lua_pushstring(L, setter.c_str());
  lua_replace(L, 2);
  PushMember(L);
  lua_getupvalue(L, -1, 1);
  CallSetter(L, *static_cast<const MethodGroup*>(lua_touserdata(L, -1)));
  return true;
}

int SetMember(lua_State* L) {
  if (CallSetter(L)) return 0;
  const FieldAccess& field = FieldToSet(L);
  HasSetter(field) ? CallSetter(L, *field.Setter) : Set(L, field, SelfOf(L), Read(L, 3));
  return 0;
}

/// The same object always has the same handle: scripts may use it as the key of a table.
struct ObjectHandle : Handle {
  ObjectHandle(const ScriptClass* c, Object& object) : Handle(c), Held(&object), Info(&typeid(object)) {}
  Value Whole() const override { return Held; }
  void* Self() const override { return dynamic_cast<void*>(Held.Held()); }

  Ref<Object> Held;
  const std::type_info* Info;
};

// ---------------------------------------------------------------- classes as values

/// The static field that a script means.
const Access<Field>& Static(const Access<Field>& field) {
  if (field.Member->Static) return field;
  throw ArgumentError(field.Name() + " is a field of each object, not of the class.");
}

int GetStatic(lua_State* L) {
  if (PushMember(L) != LUA_TLIGHTUSERDATA) return 1;
  PushField(L, 1, nullptr, Static(*static_cast<const FieldAccess*>(lua_touserdata(L, -1))));
  return 1;
}

int SetStatic(lua_State* L) {
  if (CallSetter(L)) return 0;
  const FieldAccess& field = FieldToSet(L);
  HasSetter(field) ? CallSetter(L, *field.Setter) : Set(L, Static(field), nullptr, Read(L, 3));
  return 0;
}

/// Class() makes an object. Not for scripts from outside: the methods of an object that nobody has set up yet may crash
/// the client.
int Make(lua_State* L) {
  const Type& type = *OwnClass(L).Class;
  if (BindingOf(L).ForGuests) throw ArgumentError("Scripts from outside can't make a " + std::string(type.Name) + ".");
  if (lua_gettop(L) > 1) throw ArgumentError(std::string(type.Name) + " is made without arguments.");
  if (type.Make) {
    PushObject(L, type.Make());
  } else if (type.MakeRecord) {
    Push(L, Record{type.Info, type.MakeRecord()});
  } else {
    throw ArgumentError("Scripts can't make a " + std::string(type.Name) +
                        ": it has no constructor without arguments.");
  }
  return 1;
}

// ---------------------------------------------------------------- names

/// "Tarn" of "Tarn.Utils".
bool IsNamespace(std::string_view name) {
  static const std::unordered_set<std::string_view> known = [] {
    std::unordered_set<std::string_view> names;
    const auto add = [&](std::string_view full) {
      full = full.substr(0, full.find('<'));
      for (size_t dot; (dot = full.rfind('.')) != full.npos;) names.insert(full = full.substr(0, dot));
    };
    for (const Type* type : AllTypes()) add(type->Name);
    for (const EnumType* type : AllEnums()) add(type->Name);
    return names;
  }();
  return known.contains(name);
}

/// For tables that hold names as soon as they are asked for, below the one that stands in the upvalue.
int GetNamed(lua_State* L) {
  if (lua_type(L, 1) != LUA_TTABLE || lua_type(L, 2) != LUA_TSTRING) return 0;
  const std::string prefix = lua_tostring(L, lua_upvalueindex(1));
  if (!PushNamed(L, prefix + lua_tostring(L, 2))) {
    if (prefix.empty()) return 0;  // an unset global
    throw ArgumentError("There is no " + prefix + lua_tostring(L, 2) + ".");
  }
  lua_pushvalue(L, 2);
  lua_pushvalue(L, -2);
  lua_rawset(L, 1);
  return 1;
}

/// Gives the table on the stack a metatable that finds names below `prefix`.
void FindNamesIn(lua_State* L, const std::string& prefix) {
  lua_newtable(L);
  lua_pushstring(L, prefix.c_str());
  lua_pushcclosure(L, &Guarded<GetNamed>, 1);
  lua_setfield(L, -2, "__index");
  CloseMetatable(L);
  lua_setmetatable(L, -2);
}

int ThrowNoEnumerator(lua_State* L) {
  if (lua_type(L, 2) == LUA_TNUMBER) return 0;  // a number may have no name
  throw ArgumentError(std::string(lua_tostring(L, lua_upvalueindex(1))) + " has no member " +
                      luaL_tolstring(L, 2, nullptr) + ".");
}

/// The numbers by name, and the names by number.
void PushEnum(lua_State* L, const EnumType& type) {
  lua_newtable(L);
  for (const auto& [name, number] : type.Enumerators) {
    lua_pushlstring(L, name.data(), name.size());
    lua_pushinteger(L, number);
    lua_rawset(L, -3);
    const std::string_view first = type.Find(number)->Name;
    lua_pushlstring(L, first.data(), first.size());
    lua_rawseti(L, -2, number);
  }
  lua_newtable(L);
  lua_pushlstring(L, type.Name.data(), type.Name.size());
  lua_pushcclosure(L, &Guarded<ThrowNoEnumerator>, 1);
  lua_setfield(L, -2, "__index");
  CloseMetatable(L);
  lua_setmetatable(L, -2);
}

/// live(object) is the object, or nil once it is destroyed: a script's own variables still hold it then.
int FindLive(lua_State* L) {
  Push(L, Read(L, 1));
  return 1;
}

/// private(Class) shows scripts its private members too.
int OpenPrivate(lua_State* L) {
  Binding& binding = BindingOf(L);
  const Type& type = ClassAt(L, 1);
  if (&type == &TypeOf<Object>()) throw ArgumentError("How objects are counted is no matter for scripts.");
  if (!binding.Opened.insert(&type).second) return 0;
  // Names that were looked up before may mean more methods now.
  for (const auto& [known, own] : binding.Classes) {
    lua_rawgeti(L, LUA_REGISTRYINDEX, own.Members);
    for (lua_pushnil(L); lua_next(L, -2);) {
      lua_pop(L, 1);
      lua_pushvalue(L, -1);
      lua_pushnil(L);
      lua_rawset(L, -4);
    }
    lua_pop(L, 1);
  }
  return 0;
}

}  // namespace

bool Binding::Sees(const Type& type) const { return !ForGuests || Classes.contains(&type) || Allowed.SeesClass(type); }
void CheckClass(lua_State* L, const Type& type) {
  if (BindingOf(L).Sees(type)) return;
  throw ArgumentError(std::string(type.Name) + " is closed to scripts from outside.");
}

void CheckChange(lua_State* L, const Access<Field>& field) {
  const Binding& home = BindingOf(L);
  if (!home.ForGuests || home.Sees(*field.Owner, std::string(field.Member->Name) + "=")) return;
  throw ArgumentError(field.Name() + " can't be set by scripts from outside.");
}

ScriptClass& ClassOf(lua_State* L, const Type& type) {
  CheckClass(L, type);
  const auto [known, isNew] = BindingOf(L).Classes.try_emplace(&type);
  ScriptClass& own = known->second;
  if (!isNew) return own;

  // Half a class would be of no use, so memory is not limited here.
  const During unlimited(BindingOf(L).InScript, false);
  own.Class = &type;
  const std::string name(type.Name);
  const auto metatable = [&](const char* kind, const luaL_Reg* functions) {
    lua_pushlightuserdata(L, &own);
    lua_rawgeti(L, LUA_REGISTRYINDEX, own.Members);
    return NewMetatable(L, kind + name, functions, 2);
  };
  lua_newtable(L);
  own.Members = luaL_ref(L, LUA_REGISTRYINDEX);
  constexpr luaL_Reg ofObjects[] = {
      {"__index", Guarded<GetMember>}, {"__newindex", Guarded<SetMember>}, {"__gc", Guarded<Collect>}, {}};
  own.Metatable = metatable("", ofObjects);
  constexpr luaL_Reg ofClass[] = {
      {"__index", Guarded<GetStatic>}, {"__newindex", Guarded<SetStatic>}, {"__call", Guarded<Make>}, {}};
  PushHandle<ClassHandle>(L, metatable("class ", ofClass), &own);
  own.Value = luaL_ref(L, LUA_REGISTRYINDEX);
  return own;
}

const Type& ClassAt(lua_State* L, int index) {
  if (const auto* handle = HandleAt<ClassHandle>(L, index)) return *handle->Class->Class;
  throw ArgumentError("A class must stand here, not a " + std::string(luaL_typename(L, index)) + ".");
}

void PushObject(lua_State* L, const Ref<Object>& ref) {
  if (!ref) return lua_pushnil(L);
  Object& object = *ref;
  lua_rawgeti(L, LUA_REGISTRYINDEX, BindingOf(L).Objects);
  lua_rawgetp(L, -1, &object);
  auto* handle = static_cast<ObjectHandle*>(lua_touserdata(L, -1));
  if (!handle || *handle->Info != typeid(object)) {
    const ScriptClass& own = ClassOf(L, TypeOf(object));
    if (handle) {  // a constructor has handed the object out before it was whole
      handle->Class = &own;
      handle->Info = &typeid(object);
      lua_rawgeti(L, LUA_REGISTRYINDEX, own.Metatable);
      lua_setmetatable(L, -2);
    } else {
      if (!BindingOf(L).Sees(object)) {
        throw ArgumentError("This " + std::string(own.Class->Name) + " is closed to scripts from outside.");
      }
      lua_pop(L, 1);
      PushHandle<ObjectHandle>(L, own.Metatable, &own, object);
      lua_pushvalue(L, -1);
      lua_rawsetp(L, -3, &object);
    }
  }
  lua_remove(L, -2);
}

void ForgetDestroyed(lua_State* L) {
  // An object may hold a listener of a script, which holds the object in turn: so the handles let go of destroyed ones.
  std::vector<Ref<Object>> destroyed;
  lua_rawgeti(L, LUA_REGISTRYINDEX, BindingOf(L).Objects);
  const int objects = lua_gettop(L);
  for (lua_pushnil(L); lua_next(L, objects); lua_pop(L, 1)) {
    auto& held = static_cast<ObjectHandle*>(lua_touserdata(L, -1))->Held;
    if (held) continue;
    destroyed.push_back(std::exchange(held, nullptr));
    lua_pushvalue(L, -2);
    lua_pushnil(L);
    lua_rawset(L, objects);
  }
  lua_pop(L, 1);
}

/// A free function or constant.
static bool PushFunction(lua_State* L, std::string_view name) {
  if (!BindingOf(L).Sees(name)) return false;
  MethodGroup functions{nullptr, {}};
  for (const Type* type : AllFunctions()) {
    for (const Field& constant : type->Fields) {
      if (constant.Name != name) continue;
      Push(L, constant.Get(nullptr));
      return true;
    }
    for (const Method& function : type->Methods) {
      if (function.Name == name) functions.Overloads.push_back({type, &function, 0});
    }
  }
  if (functions.Overloads.empty()) return false;
  PushMethods(L, BindingOf(L).FreeFunctions.emplace_back(std::move(functions)));
  return true;
}

bool PushNamed(lua_State* L, const std::string& name) {
  const EnumType* enumeration = FindEnum(name);
  // Otherwise a class could be found whose name only ends in this one.
  const Type* type = enumeration && enumeration->Name == name ? nullptr : FindType(name);
  if (type) {
    lua_rawgeti(L, LUA_REGISTRYINDEX, ClassOf(L, *type).Value);
  } else if (enumeration) {
    PushEnum(L, *enumeration);
  } else if (IsNamespace(name)) {
    lua_newtable(L);
    FindNamesIn(L, name + ".");
  } else {
    return PushFunction(L, name);
  }
  return true;
}

void OpenClasses(lua_State* L) {
  lua_pushglobaltable(L);
  FindNamesIn(L, "");
  lua_pop(L, 1);
  lua_register(L, "live", &Guarded<FindLive>);
  lua_register(L, "private", &Guarded<OpenPrivate>);
}
}  // namespace detail
