// Scripts call methods, and replace them.
#include "engine/object/Component.h"
#include "engine/object/Routine.h"
#include "engine/script/Binding.h"
#include "engine/type/Describe.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"

namespace detail {
namespace {

using describe::FormsOf;
using describe::PassForm;

/// Whether the method's caller sees what it does to this argument.
bool ComesBack(const PassForm& form) { return form.Set && !form.Lent; }

// ---------------------------------------------------------------- which overload

/// Numbers of any width are alike.
ValueKind GroupOf(ValueKind kind) {
  switch (kind) {
    case ValueKind::Byte:
    case ValueKind::Int16:
    case ValueKind::Char16:
    case ValueKind::Int32:
    case ValueKind::Enumeration:
      return ValueKind::Int64;
    case ValueKind::Float:
      return ValueKind::Double;
    default:
      return kind;
  }
}

/// How well a value suits a parameter: 0 not at all, 3 exactly.
int Fitness(const Value& value, const PassForm& form) {
  const auto place = std::make_unique<std::byte[]>(form.Size);
  if (!form.Make(place.get(), value)) return 0;
  if (form.End) form.End(place.get());
  const ValueKind given = GroupOf(value.Kind()), wanted = GroupOf(form.Kind);
  return given == wanted ? 3 : given == ValueKind::Int64 && wanted == ValueKind::Double ? 2 : 1;
}

/// The first argument as an object of the methods' class; none when it is something else, or for functions of no class.
void* FindSelf(lua_State* L, const MethodGroup& methods) {
  if (!methods.Class) return nullptr;
  const Handle* handle = HandleAt(L, 1);
  void* self = handle && handle->Class ? handle->Self() : nullptr;
  return self && handle->Class->Class != methods.Class ? handle->Class->Class->Cast(self, *methods.Class) : self;
}
void* SelfOf(lua_State* L, const MethodGroup& methods) {
  if (void* self = FindSelf(L, methods)) return self;
  throw ArgumentError(methods.Overloads[0].Name() + " needs its object first; a colon in the call passes it.");
}

struct Choice {
  const Access<Method>* Way;
  const Method* Called;  // or the same without its last arguments, where those have defaults
  int First;             // its first argument on the stack: the object may come before
};

std::optional<Choice> WithCount(const MethodGroup& methods, const Access<Method>& way, int given, int first) {
  const Method* method = way.Member;
  while (method && method->Count != given - first + 1) method = methods.Original ? nullptr : method->Shorter;
  return method ? std::optional(Choice{&way, method, first}) : std::nullopt;
}
/// Where the arguments begin on the stack. A script that calls a static method with a colon passes the object, too,
/// which is left out then.
int FirstOf(lua_State* L, const MethodGroup& methods, const Access<Method>& way) {
  constexpr int kBehindObject = 2, kExactly = 3;
  if (!way.Member->Static) return kBehindObject;
  if (!FindSelf(L, methods)) return 1;
  const auto all = WithCount(methods, way, lua_gettop(L), 1);
  const bool takesObject = all && Fitness(Read(L, 1), *FormsOf(*all->Called)[0]) == kExactly;
  return takesObject ? 1 : kBehindObject;
}

/// By the number of arguments, then by their kinds: the least suited one decides.
Choice Choose(lua_State* L, const MethodGroup& methods) {
  std::optional<Choice> best;
  int bestFitness = 0;
  for (const auto& way : methods.Overloads) {
    const auto choice = WithCount(methods, way, lua_gettop(L), FirstOf(L, methods, way));
    if (!choice) continue;
    if (methods.Overloads.size() == 1) return *choice;
    int fitness = 4;  // without arguments
    for (int i = choice->First; const PassForm* form : FormsOf(*choice->Called)) {
      fitness = std::min(fitness, Fitness(Read(L, i++), *form));
    }
    if (fitness > bestFitness) best = choice, bestFitness = fitness;
  }
  if (best) return *best;

  // What a method gives back may be left out at the end: `local hours, minutes, seconds = ParseHMS(7322)`.
  for (const auto& way : methods.Overloads) {
    const auto forms = FormsOf(*way.Member);
    const size_t next = lua_gettop(L) + 1 - FirstOf(L, methods, way);
    if (next >= forms.size() || !ComesBack(*forms[next])) continue;
    forms[next]->Kind == ValueKind::Enumeration ? lua_pushinteger(L, 0) : lua_pushnil(L);
    return Choose(L, methods);
  }

  if (!methods.Overloads[0].Member->Static) SelfOf(L, methods);
  std::string known;
  for (const auto& way : methods.Overloads) {
    known += (known.empty() ? "" : " or ") + way.Name() + "(" + std::string(way.Member->Parameters) + ")";
  }
  throw ArgumentError("These arguments don't suit " + known + ".");
}

// ---------------------------------------------------------------- calls

/// Pages are found by any text that is the name of their class. Other classes have names that texts are full of, like
/// "Group"; they count only where an argument is a class.
const Type* FindPage(const Value& argument) {
  const auto* name = argument.Peek<std::string>();
  const Type* type = name ? FindType(*name) : nullptr;
  return type && type->Is(TypeOf<Component>()) ? type : nullptr;
}
/// Throws when a script from outside names a closed page anywhere in an argument, like among a dialog's parameters.
void CheckPages(lua_State* L, const Value& given) {
  if (const Type* page = FindPage(given)) CheckClass(L, *page);
  for (const Value& item : given.Items()) CheckPages(L, item);
  for (const auto& entry : given.Entries()) CheckPages(L, entry.Value);
}

/// Throws when a script from outside makes a call that is closed to it. The engine alone calls the hooks of components.
/// The `original` is only there for methods that can be replaced, and that of a private one only while it is replaced.
void CheckGuest(lua_State* L, const Choice& choice, bool isOriginal, std::span<const Value> arguments) {
  constexpr std::string_view hooks[] = {"Validate", "Awake",      "OnEnable",  "Start",    "FixedUpdate",
                                        "Update",   "LateUpdate", "OnDisable", "OnDestroy"};
  const Method& method = *choice.Called;
  const bool isHook = method.Count == 0 && !method.Static && std::ranges::count(hooks, method.Name) > 0;
  const Method& own = *choice.Way->Member;
  const bool isClosed = isOriginal && (!own.Slot || (!own.Public && !own.Slot->Now));
  if (isClosed || isHook) {
    throw ArgumentError(choice.Way->Name() + " is closed to scripts from outside.");
  }
  for (size_t i = 0; const PassForm* form : FormsOf(method)) {
    const Value& given = arguments[i++];
    CheckPages(L, given);
    if (form->Get == &describe::GetArgument<const Type&>) CheckClass(L, NeedType(given.Text()));
    if (form->Kind != ValueKind::Enumeration || !form->Get) continue;
    alignas(int64_t) std::byte kept[sizeof(int64_t)]{};
    CheckEnumerator(L, form->Get(kept), given);
  }
}

int CallOwn(lua_State* L) {
  return CallMethod(L, *static_cast<const MethodGroup*>(lua_touserdata(L, lua_upvalueindex(1))));
}

// ---------------------------------------------------------------- overrides

/// The `self` of an overridden method when it is no Object: scripts reach it until the method returns.
struct LentHandle : Handle {
  LentHandle(const ScriptClass* c, const std::shared_ptr<void>& lent) : Handle(c), Lent(lent) {}
  void* Self() const override { return Lent.lock().get(); }
  Value Whole() const override { throw ArgumentError("This " + Text() + " can only be used here, not handed on."); }
  std::string Text() const override { return std::string(Class->Class->Name); }

  const std::weak_ptr<void> Lent;
};

/// A script's function in the place of a method.
class Override {
 public:
  Override(const Access<Method>& way, std::shared_ptr<ScriptFunction> function)
      : _way(way), _function(std::move(function)) {}

  /// `object` is `self`, where that is one.
  bool Run(void* self, Object* object, std::span<Value> arguments, Value& result) const try {
    const Binding& home = _function->Home;
    if (home.Ended || (object && !home.Sees(*object))) return false;
    // Scripts from outside don't hear what the client does with a closed page, either.
    const auto isClosed = [&](const Value& argument) {
      const Type* page = FindPage(argument);
      return page && !home.Sees(*page);
    };
    if (home.ForGuests && std::ranges::any_of(arguments, isClosed)) return false;

    if (_isTask) {
      List all(arguments.begin(), arguments.end());
      if (self) all.insert(all.begin(), Ref<Object>(object, object));
      result = _function->Begin(all);
      return true;
    }
    ScriptCall call(_function->Home);
    _function->Push(call.L);
    std::shared_ptr<void> lent;
    if (object) {
      PushObject(call.L, object);
    } else if (self) {
      lent = {self, [](void*) {}};
      const ScriptClass& own = ClassOf(call.L, *_way.Owner);
      PushHandle<LentHandle>(call.L, own.Metatable, &own, lent);
    }
    for (const Value& argument : arguments) Push(call.L, argument);
    call.Run(static_cast<int>(arguments.size()) + !_way.Member->Static);

    int next = call.First;
    if (_way.Member->Signature->Result) result = Read(call.L, next++);
    for (size_t i = 0; const PassForm* form : FormsOf(*_way.Member)) {
      if (ComesBack(*form) && next <= lua_gettop(call.L)) arguments[i] = Read(call.L, next++);
      ++i;
    }
    return true;
  } catch (const std::exception& error) {
    Log::Exception(error, "A script in place of " + _way.Name());
    return false;
  }

 private:
  const Access<Method> _way;
  const std::shared_ptr<ScriptFunction> _function;
  /// The method gives a routine: the function may wait while that runs.
  const bool _isTask = _way.Member->Signature->Result && *_way.Member->Signature->Result == typeid(Routine);
};

/// All functions that replace one method, by the class that `override` named: a method that a class inherits can be
/// replaced for objects of this class only.
class Overrides {
 public:
  explicit Overrides(const Type& owner) : _owner(&owner) {
    char* const any = reinterpret_cast<char*>(0x1000);
    if (void* object = owner.Cast(any, TypeOf<Object>())) _toObject = static_cast<char*>(object) - any;
  }

  bool operator()(void* self, std::span<Value> arguments, Value& result) const {
    auto* object = self && _toObject ? reinterpret_cast<Object*>(static_cast<char*>(self) + *_toObject) : nullptr;
    if (object && object->Dying()) return false;  // no script may hold it any more
    const Override* nearest = Nearest(object ? TypeOf(*object) : *_owner);
    return nearest && nearest->Run(self, object, arguments, result);
  }

  std::map<const Type*, std::shared_ptr<const Override>> ByClass;

 private:
  const Override* Nearest(const Type& type) const {
    if (const auto own = ByClass.find(&type); own != ByClass.end()) return own->second.get();
    for (const Type::Base& base : type.Bases) {
      if (const Override* inherited = Nearest(base.Type())) return inherited;
    }
    return nullptr;
  }

  const Type* _owner;
  std::optional<ptrdiff_t> _toObject;  // from the object as the method's class sees it; none when it is no Object
};

/// The methods that a text names: "Method", or "Method(int)" for one of several. They are the class's own, or else
/// those that it inherits.
std::vector<Access<Method>> FindNamed(const Type& type, const std::string& name, ptrdiff_t offset = 0) {
  std::vector<Access<Method>> found;
  for (const Method& method : type.Methods) {
    const std::string own(method.Name);
    if (name == own || name == own + "(" + std::string(method.Parameters) + ")")
      found.push_back({&type, &method, offset});
  }
  for (const Type::Base& base : type.Bases) {
    if (found.empty()) found = FindNamed(base.Type(), name, offset + base.Offset);
  }
  return found;
}
std::vector<Access<Method>> MethodsNamed(lua_State* L, const Type& type, std::string name) {
  std::erase(name, ' ');
  auto found = FindNamed(type, name);
  std::erase_if(found, [&](const auto& way) { return !BindingOf(L).Sees(*way.Owner, way.Member->Name); });
  if (found.empty()) throw ArgumentError(std::string(type.Name) + " has no method " + name + ".");
  return found;
}

/// A script that replaces a method has to see the types of its arguments and its result. Otherwise it would fail at
/// each call, and the method's own body would run as if nothing had replaced it.
void CheckPassed(lua_State* L, const Access<Method>& way) {
  std::vector<const std::type_info*> passed;
  for (const PassForm* form : FormsOf(*way.Member)) passed.push_back(form->Class);
  if (const auto* result = way.Member->Signature->Result) passed.push_back(result);
  for (const std::type_info* info : passed) {
    std::string name = NameOf(*info);
    if (name.starts_with("Ref<")) name = name.substr(4, name.size() - 5);
    const Type* type = FindType(name);
    if (!type || BindingOf(L).Sees(*type)) continue;
    throw ArgumentError(way.Name() + " can't be replaced by scripts from outside: they don't see its " + name + ".");
  }
}

/// override(Class, "Method", function): from now on the function runs in the method's place. It gets the object, then
/// the arguments. Nil gives the method back.
int OverrideMethod(lua_State* L) {
  const Type& type = ClassAt(L, 1);
  const std::string name = luaL_checkstring(L, 2);
  const Value function = Read(L, 3);
  const auto* callable = function.Peek<CallableRef>();
  const auto own = callable ? std::dynamic_pointer_cast<ScriptFunction>(*callable) : nullptr;
  if (!own && !function.IsNone()) throw ArgumentError("A method is overridden by a function, or by nil.");
  const auto methods = MethodsNamed(L, type, name);
  if (!type.Overridable || std::ranges::any_of(methods, [](const auto& way) { return !way.Member->Slot; })) {
    // People who watch the log know by these words that an update of the game's scripts has not taken effect.
    const std::string text = std::string(type.Name) + "." + name + " has no override slot.";
    Log::Exception(LuaError("LuaException: " + text));
    throw ArgumentError(text);
  }
  for (const Access<Method>& way : methods) {
    if (own) CheckPassed(L, way);
  }
  for (const Access<Method>& way : methods) {
    const auto now = way.Member->Slot->Now;
    const auto* others = now ? now->target<Overrides>() : nullptr;
    Overrides all = others ? *others : Overrides(*way.Owner);
    const Type* const whose = way.Member->Static || !type.Is(TypeOf<Object>()) ? way.Owner : &type;
    all.ByClass.erase(whose);
    if (own) all.ByClass.emplace(whose, std::make_shared<Override>(way, own));
    Replace(*way.Member, all.ByClass.empty() ? nullptr : Substitute(all));
  }
  return 0;
}

/// original(Class, "Method") is the method's own body.
int OriginalMethod(lua_State* L) {
  const Type& type = ClassAt(L, 1);
  const std::string name = luaL_checkstring(L, 2);
  auto& originals = ClassOf(L, type).Originals;
  auto known = originals.find(name);
  if (known == originals.end())
    known = originals.emplace(name, MethodGroup{&type, MethodsNamed(L, type, name), true}).first;
  PushMethods(L, known->second);
  return 1;
}

}  // namespace

int CallMethod(lua_State* L, const MethodGroup& methods) {
  const auto [way, method, first] = Choose(L, methods);
  void* self = method->Static ? nullptr : way->In(SelfOf(L, methods));

  ContentLimit limit;
  describe::CallValues given(method->Count, [&](size_t i) { return Read(L, first + static_cast<int>(i), limit); });
  const std::span<Value> arguments = given;
  if (BindingOf(L).ForGuests) CheckGuest(L, {way, method, first}, methods.Original, arguments);
  const Value result = method->Call(methods.Original ? method->Body() : method->Entry, self, arguments);

  lua_settop(L, 0);
  luaL_checkstack(L, method->Count + LUA_MINSTACK, nullptr);
  if (method->Signature->Result) Push(L, result);
  for (size_t i = 0; const PassForm* form : FormsOf(*method)) {
    if (ComesBack(*form)) Push(L, arguments[i]);
    ++i;
  }
  return lua_gettop(L);
}

void PushMethods(lua_State* L, const MethodGroup& methods) {
  lua_pushlightuserdata(L, const_cast<MethodGroup*>(&methods));
  lua_pushcclosure(L, &Guarded<CallOwn>, 1);
}

void OpenMethods(lua_State* L) {
  lua_register(L, "override", &Guarded<OverrideMethod>);
  lua_register(L, "original", &Guarded<OriginalMethod>);
}
}  // namespace detail
