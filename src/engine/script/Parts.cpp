// Records, events, lists and dictionaries in scripts. What lies inside an object stays there: a script changes the
// object, not a copy.
#include "engine/asset/Json.h"
#include "engine/script/Binding.h"
#include "engine/type/Error.h"

namespace detail {
namespace {

/// A part by itself, or of an object or another part: then it is found anew at each use, since lists move their items.
struct PartHandle : Handle {
  PartHandle(const ScriptClass* c, const FieldForm* form, Value own, void* place)
      : Handle(c), Form(form), Own(std::move(own)), Place(place) {}
  PartHandle(const ScriptClass* c, const FieldForm* form, const Handle* parent, const Access<Field>* field, Value key)
      : Handle(c), Form(form), Parent(parent), Field(field), Key(std::move(key)) {}

  void* Self() const override {
    if (!Parent) return Place;
    void* parent = Parent->Self();
    if (Field) return Field->Member->Static || parent ? Field->Member->Place(Field->In(parent)) : nullptr;
    return parent ? static_cast<const PartHandle*>(Parent)->Form->Items->At(parent, Key) : nullptr;
  }
  Value Whole() const override {
    if (!Parent) return Own;
    const void* self = Self();
    if (self && !Form->Get) throw ArgumentError("This part of an object can't be copied.");
    return self ? Form->Get(self) : Value();
  }
  std::string Text() const override { return Json::Write(Whole()); }

  const FieldForm* const Form;  // none for records by themselves
  // For a part by itself.
  const Value Own{};
  void* const Place = nullptr;
  // For a part inside: its field, or the key of the item.
  const Handle* const Parent = nullptr;
  const Access<::Field>* const Field = nullptr;
  const Value Key{};
};

/// Pushes what lies at `place`, which is a field or an item of the handle at `parent`.
void PushInside(lua_State* L, int parent, const FieldForm& form, void* place, const Access<Field>* field, Value key) {
  const Type* members = !form.Items && form.Members ? form.Members() : nullptr;
  if (!members && !form.Items) {
    if (!form.Get) throw ArgumentError((field ? field->Name() : "This item") + " has no form that scripts can read.");
    return Push(L, form.Get(place));
  }
  parent = lua_absindex(L, parent);
  const ScriptClass* own = members ? &ClassOf(L, *members) : nullptr;
  PushHandle<PartHandle>(L, own ? own->Metatable : BindingOf(L).Items, own, &form, &OwnHandle(L, parent), field,
                         std::move(key));
  lua_pushvalue(L, parent);
  lua_setiuservalue(L, -2, 1);
}

// ---------------------------------------------------------------- lists and dictionaries

/// The list or dictionary that a function of their metatable is called for.
struct Container {
  explicit Container(lua_State* L) {
    const auto& part = OwnHandle<PartHandle>(L);
    Form = part.Form ? part.Form->Items : nullptr;
    Place = Form ? part.Self() : nullptr;
    if (!Place) throw NullReference("This list or dictionary is gone.");
  }
  /// Lists begin with 1 for scripts.
  Value KeyAt(lua_State* L, int index) const {
    if (Form->Keys) return Read(L, index);
    int isNumber;
    const lua_Integer number = lua_tointegerx(L, index, &isNumber);
    if (!isNumber) throw ArgumentError("The keys of a list are whole numbers from 1.");
    return number - 1;
  }

  void* Place;
  const ItemsForm* Form;
};

int GetItem(lua_State* L) {
  const Container container(L);
  Value key = container.KeyAt(L, 2);
  void* item = container.Form->At(container.Place, key);
  if (!item) return 0;
  PushInside(L, 1, *container.Form->Item, item, nullptr, std::move(key));
  return 1;
}

int SetItem(lua_State* L) {
  const Value item = Read(L, 3);
  const Container container(L);
  for (const auto* part = &OwnHandle<PartHandle>(L); part; part = dynamic_cast<const PartHandle*>(part->Parent)) {
    if (part->Field) CheckChange(L, *part->Field);
  }
  ContentLimit().Take(item, container.Place);
  container.Form->Set(container.Place, container.KeyAt(L, 2), item);
  return 0;
}

int CountItems(lua_State* L) {
  const Container container(L);
  lua_pushinteger(L, static_cast<lua_Integer>(container.Form->Size(container.Place)));
  return 1;
}

/// What `pairs` gives: it finds the next item that is not none. Upvalues: how far it has come, and a dictionary's keys.
int NextItem(lua_State* L) {
  const Container container(L);
  const Value keys = Read(L, lua_upvalueindex(2));
  const size_t size = container.Form->Keys ? keys.Size() : container.Form->Size(container.Place);
  for (auto i = static_cast<size_t>(lua_tointeger(L, lua_upvalueindex(1))); i < size; ++i) {
    Value key = container.Form->Keys ? keys[i] : Value(i);
    void* item = container.Form->At(container.Place, key);
    if (!item) continue;
    lua_settop(L, 1);
    lua_pushinteger(L, static_cast<lua_Integer>(i) + 1);
    lua_copy(L, -1, lua_upvalueindex(1));
    if (container.Form->Keys) Push(L, key), lua_replace(L, 2);
    PushInside(L, 1, *container.Form->Item, item, nullptr, std::move(key));
    if (!lua_isnil(L, -1)) return 2;
  }
  lua_pushnil(L);
  return 1;
}

int Pairs(lua_State* L) {
  const Container container(L);
  lua_pushinteger(L, 0);
  Push(L, container.Form->Keys ? Value(container.Form->Keys(container.Place)) : Value());
  lua_pushcclosure(L, &Guarded<NextItem>, 2);
  lua_pushvalue(L, 1);
  return 2;
}

}  // namespace

void PushField(lua_State* L, int parent, void* self, const Access<Field>& field) {
  PushInside(L, parent, *field.Member->Form, field.Member->Place(field.In(self)), &field, {});
}

void PushPart(lua_State* L, const Value& value) {
  if (const auto* list = value.Peek<ListRef>()) {
    PushHandle<PartHandle>(L, BindingOf(L).Items, nullptr, &ListForm, value, list->get());
  } else if (const auto* dictionary = value.Peek<DictionaryRef>()) {
    PushHandle<PartHandle>(L, BindingOf(L).Items, nullptr, &DictionaryForm, value, dictionary->get());
  } else {
    const auto& record = *value.Peek<Record>();
    const Type* type = FindType(*record.Class);
    const ScriptClass* own = type ? &ClassOf(L, *type) : nullptr;
    PushHandle<PartHandle>(L, own ? own->Metatable : BindingOf(L).Plain, own, nullptr, value, record.Data.get());
  }
}

void OpenParts(lua_State* L) {
  constexpr luaL_Reg functions[] = {{"__index", Guarded<GetItem>},  {"__newindex", Guarded<SetItem>},
                                    {"__len", Guarded<CountItems>}, {"__pairs", Guarded<Pairs>},
                                    {"__gc", Guarded<Collect>},     {}};
  BindingOf(L).Items = NewMetatable(L, "list", functions);
  constexpr luaL_Reg onlyCollected[] = {{"__gc", Guarded<Collect>}, {}};
  BindingOf(L).Plain = NewMetatable(L, "value", onlyCollected);
}
}  // namespace detail
