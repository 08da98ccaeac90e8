#pragma once
// What the generated descriptions are made of. Besides them only `type/` and the bindings of scripts include this.
//
// A description is plain data. Code is made once for each C++ type that fields and arguments have, and once for each
// signature: thousands of methods share it, and a build of the whole game stays short.
#include <array>
#include <deque>

#include "engine/type/Marked.h"
#include "engine/type/Type.h"

namespace describe {

// ---------------------------------------------------------------- fields

template <class T>
constexpr bool IsCallback = false;
template <class S>
constexpr bool IsCallback<Func<S>> = true;
template <class S>
constexpr bool IsCallback<std::function<S>> = true;
template <class... A>
constexpr bool IsCallback<Event<A...>> = true;

/// For copies of objects. Callbacks and events belong to one object: its copy begins without them.
template <class T>
void CopyField(const T& from, T& to) {
  if constexpr (std::is_array_v<T>) {
    for (size_t i = 0; i < std::extent_v<T>; i++) CopyField(from[i], to[i]);
  } else if constexpr (Copies<T> && std::is_copy_assignable_v<T> && !IsCallback<T>) {
    to = from;
  }
}

/// A constant stays as it is.
template <class T>
void CopyField(const T&, const T&) {}

/// Shows every reference inside data of type T; `Any` tells whether there can be one.
template <class T>
struct Refs {
  static constexpr bool Any = false;
};
template <class T>
struct Refs<Ref<T>> {
  static constexpr bool Any = true;
  static void Visit(Ref<T>& ref, const RefVisitor& visit) { visit(ref); }
};
template <class T>
struct Refs<Weak<T>> {
  static constexpr bool Any = true;
  static void Visit(Weak<T>& weak, const RefVisitor& visit) {
    if (!visit.SeesWeak || !weak) return;
    Ref<T> ref = weak.Get();
    visit(ref);
    weak = ref;
  }
};
template <class T>
requires(IsCallback<T>) struct Refs<T> {
  static constexpr bool Any = true;
  static void Visit(T& callback, const RefVisitor& visit) {
    if (visit.EmptiesOthers) callback = T();
  }
};
template <>
struct Refs<Value> {
  static constexpr bool Any = true;
  static void Visit(Value& value, const RefVisitor& visit) {
    if (visit.EmptiesOthers && value.Kind() > ValueKind::Text) value = nullptr;
  }
};
template <class T>
struct Refs<std::optional<T>> {
  static constexpr bool Any = Refs<T>::Any;
  static void Visit(std::optional<T>& held, const RefVisitor& visit) {
    if (held) Refs<T>::Visit(*held, visit);
  }
};
template <class T, auto Mark>
struct Refs<Marked<T, Mark>> {
  static constexpr bool Any = Refs<T>::Any;
  static void Visit(Marked<T, Mark>& field, const RefVisitor& visit) { Refs<T>::Visit(field._value, visit); }
};
template <class A, class B>
struct Refs<std::pair<A, B>> {
  static constexpr bool Any = Refs<A>::Any || Refs<B>::Any;
  static void Visit(std::pair<A, B>& pair, const RefVisitor& visit) {
    if constexpr (Refs<A>::Any) Refs<A>::Visit(pair.first, visit);
    if constexpr (Refs<B>::Any) Refs<B>::Visit(pair.second, visit);
  }
};
template <class T>
concept IsContainer = requires(T& items) {
  typename T::value_type;
  items.begin();
};
template <IsContainer T>
struct Refs<T> {
  using Item = typename T::value_type;
  static constexpr bool Any = Refs<Item>::Any;
  static void Visit(T& items, const RefVisitor& visit) {
    for (auto& item : items) {
      if constexpr (std::is_same_v<decltype(item), Item&>) Refs<Item>::Visit(item, visit);  // constant in a set
    }
  }
};
template <class T, size_t N>
struct Refs<T[N]> {
  static constexpr bool Any = Refs<T>::Any;
  static void Visit(T (&items)[N], const RefVisitor& visit) {
    for (T& item : items) Refs<T>::Visit(item, visit);
  }
};
/// A record: its description knows its fields. What is copied like plain bytes holds no references.
template <class T>
requires(std::is_class_v<T> && !IsContainer<T> && !IsCallback<T> && !std::is_trivially_copyable_v<T>) struct Refs<T> {
  static constexpr bool Any = true;
  static void Visit(T& record, const RefVisitor& visit) {
    static const Type* const type = FindType(typeid(T));
    if (type) type->VisitRefs(&record, visit);
  }
};

/// Code for data of type T, wherever it lies: in an object, or as an argument.
template <class T>
struct DataOf {
  static Value Get(const void* data) { return ToValue(*static_cast<const T*>(data)); }
  static bool Set(void* data, const Value& value) {
    T& old = *static_cast<T*>(data);
    if constexpr (requires { ValueForm<T>::IsRecord; }) {
      if (FillRecord(old, value)) return true;  // what the dictionary does not name stays as it is
    }
    auto read = ValueForm<T>::Read(value);
    if (read) old = *std::move(read);
    return read.has_value();
  }
  static bool Make(void* place, const Value& value) {
    auto read = ValueForm<T>::Read(value);
    if (read) new (place) T(*std::move(read));
    return read.has_value();
  }
  static void End(void* data) { static_cast<T*>(data)->~T(); }
  static void VisitRefs(void* data, const RefVisitor& visit) { Refs<T>::Visit(*static_cast<T*>(data), visit); }
};
/// Arrays read and write as lists.
template <class T, size_t N>
struct DataOf<T[N]> {
  static Value Get(const void* data) {
    const T* items = static_cast<const T*>(data);
    return std::vector<T>(items, items + N);
  }
  static bool Set(void* data, const Value& value) {
    auto read = ValueForm<std::vector<T>>::Read(value);
    if (!read || read->size() > N) return false;
    std::ranges::move(*read, static_cast<T*>(data));
    return true;
  }
  static void VisitRefs(void* data, const RefVisitor& visit) { Refs<T[N]>::Visit(*static_cast<T(*)[N]>(data), visit); }
};
/// All references share this code, whatever they refer to.
struct AnyRef {
  static Value Get(const void* data);
  static bool Set(void* data, const Value& value, void* (*cast)(const Ref<Object>&));
  static bool Make(void* place, const Value& value, void* (*cast)(const Ref<Object>&));
  static void End(void* data);
  static void VisitRefs(void* data, const RefVisitor& visit);
};
template <class T>
struct DataOf<Ref<T>> : AnyRef {
  static bool Set(void* data, const Value& value) { return AnyRef::Set(data, value, &Cast); }
  static bool Make(void* place, const Value& value) { return AnyRef::Make(place, value, &Cast); }
  static void* Cast(const Ref<Object>& object) { return ValueForm<Ref<T>>::Cast(object); }
};

// How to reach what lies inside a field: members of a record or event, items of a list or dictionary.

template <class V>
constexpr FieldForm MakeForm();
template <class V>
constexpr FieldForm FormOf = MakeForm<V>();

/// The members of records and events.
template <class T>
constexpr const Type* (*MembersOf)() = nullptr;
template <class T>
requires(std::is_class_v<T>&& ValueForm<T>::IsRecord) constexpr const Type* (*MembersOf<T>)() = [] {
  static const Type* const type = FindType(typeid(T));
  return type;
};
template <class... A>
const Type& EventType();
template <class... A>
constexpr const Type* (*MembersOf<Event<A...>>)() = [] { return &EventType<A...>(); };

template <class T>
struct ListItems {
  using Items = std::vector<T>;

  static size_t Size(const void* items) { return static_cast<const Items*>(items)->size(); }
  static void* At(void* items, const Value& key) {
    Items& list = *static_cast<Items*>(items);
    const auto index = key.To<size_t>();
    return index && *index < list.size() ? &list[*index] : nullptr;
  }
  static void Set(void* items, const Value& key, const Value& item) {
    Items& list = *static_cast<Items*>(items);
    if (void* place = At(items, key)) {
      if (item.IsNone() && place == &list.back()) {
        list.pop_back();
      } else {
        *static_cast<T*>(place) = FromValue<T>(item);
      }
    } else if (key.To<size_t>() != list.size()) {
      throw IndexError("A list of " + std::to_string(list.size()) + " items has no such place.");
    } else if (!item.IsNone()) {
      list.push_back(FromValue<T>(item));
    }
  }
};
template <class Map>
struct MapItems {
  using K = typename Map::key_type;

  static size_t Size(const void* items) { return static_cast<const Map*>(items)->size(); }
  static void* At(void* items, const Value& key) {
    Map& map = *static_cast<Map*>(items);
    const auto known = ValueForm<K>::Read(key);
    const auto found = known ? map.find(*known) : map.end();
    return found == map.end() ? nullptr : &found->second;
  }
  static void Set(void* items, const Value& key, const Value& item) {
    Map& map = *static_cast<Map*>(items);
    if (item.IsNone()) {
      map.erase(FromValue<K>(key));
    } else {
      map.insert_or_assign(FromValue<K>(key), FromValue<typename Map::mapped_type>(item));
    }
  }
  static List Keys(const void* items) {
    List keys;
    for (const auto& [key, item] : *static_cast<const Map*>(items)) keys.push_back(ToValue(key));
    return keys;
  }
};

template <class T>
constexpr const ItemsForm* ItemsOf = nullptr;
template <class T>
constexpr ItemsForm ListItemsForm{&FormOf<T>, &ListItems<T>::Size, &ListItems<T>::At, &ListItems<T>::Set, nullptr};
template <class T>
requires(Copies<T> && !std::is_same_v<T, bool>) constexpr const ItemsForm* ItemsOf<std::vector<T>> = &ListItemsForm<T>;
template <class Map>
constexpr ItemsForm MapItemsForm{&FormOf<typename Map::mapped_type>, &MapItems<Map>::Size, &MapItems<Map>::At,
                                 &MapItems<Map>::Set, &MapItems<Map>::Keys};
template <class Map>
requires Copies<typename Map::mapped_type>
constexpr const ItemsForm* ItemsOf<Map> = &MapItemsForm<Map>;

extern const ItemsForm DictionaryItemsForm;
template <>
inline constexpr const ItemsForm* ItemsOf<Dictionary> = &DictionaryItemsForm;

template <class T>
constexpr const Type& (*Referred)() = nullptr;
template <class T>
constexpr const Type& (*Referred<Ref<T>>)() = &Description<T>::Get;
template <class T>
constexpr const Type& (*Referred<std::vector<Ref<T>>>)() = &Description<T>::Get;

template <class T, auto Mark>
constexpr const Type& (*Referred<Marked<T, Mark>>)() = Referred<T>;
/// Other list classes name the type of their items as `Item`.
template <class T>
requires requires { typename T::Item; }
constexpr const Type& (*Referred<T>)() = &Description<typename T::Item>::Get;

template <class V>
constexpr FieldForm MakeForm() {
  using T = std::remove_cv_t<V>;
  using Item = std::remove_extent_t<T>;
  constexpr bool isOpen = !std::is_const_v<V>;
  FieldForm form{&typeid(T)};
  if constexpr (Copies<Item>) {
    form.Get = &DataOf<T>::Get;
    if constexpr (isOpen && std::is_copy_assignable_v<Item>) {
      if constexpr (requires(const Value& v) { ValueForm<Item>::Read(v); }) form.Set = &DataOf<T>::Set;
    }
  }
  if constexpr (isOpen && Refs<T>::Any) form.VisitRefs = &DataOf<T>::VisitRefs;
  form.Refers = Referred<T>;
  if constexpr (isOpen) {
    form.Members = MembersOf<T>;
    form.Items = ItemsOf<T>;
  }
  if constexpr (requires { typename T::Common; }) form.Common = &typeid(typename T::Common);
  return form;
}
/// A bit field has no address, so its functions get the whole object.
template <class T, T (*Read)(const void* self), void (*Write)(void* self, T bits)>
constexpr FieldForm BitForm{&typeid(T), [](const void* self) { return ToValue(Read(self)); },
                            [](void* self, const Value& value) {
                              const auto bits = ValueForm<T>::Read(value);
                              if (bits) Write(self, *bits);
                              return bits.has_value();
                            }};
/// For fields of which only the name can be known.
constexpr FieldForm NameOnly;
/// Gives an address to a constant that has none of its own.
template <auto V>
constexpr auto Constant = V;

// ---------------------------------------------------------------- methods

/// How arguments and results of one type are passed. "Kept" is how an argument lies in memory between its reading and
/// the call: see `Argument`.
struct PassForm {
  ValueKind Kind;  // the kind of value that it becomes
  const std::type_info* Class;
  size_t Size;                                      // of what is kept
  bool (*Make)(void* kept, const Value& value);     // false when the value can't be read as this type
  void (*End)(void* kept);                          // none when nothing is to be done
  Value (*Get)(const void* argument);               // reads the argument where C++ passes it
  bool (*Set)(void* argument, const Value& value);  // none when the caller would not see the change
  /// The argument can't be copied: it moves into the value, and back if it is still needed.
  bool Lent;
};

template <class T>
constexpr ValueKind NaturalKind = KindOf<T> != ValueKind::None     ? KindOf<T>
                                  : std::is_integral_v<T>          ? ValueKind::Int64
                                  : std::is_enum_v<T>              ? ValueKind::Enumeration
                                  : std::is_base_of_v<RefBase, T>  ? ValueKind::Object
                                  : std::is_base_of_v<WeakBase, T> ? ValueKind::Object
                                  : IsCallback<T>                  ? ValueKind::Function
                                  : ItemsOf<T>&& ItemsOf<T>->Keys  ? ValueKind::Dictionary
                                  : IsContainer<T>                 ? ValueKind::List
                                                                   : ValueKind::Record;
template <class T>
requires std::is_base_of_v<Dictionary, T>
inline constexpr ValueKind NaturalKind<T> = std::is_same_v<T, Dictionary> ? ValueKind::Dictionary : ValueKind::Record;

template <class A>
Value GetArgument(const void* argument) {
  return Argument<A>::Make(*static_cast<std::remove_reference_t<A>*>(const_cast<void*>(argument)));
}
template <class A>
constexpr PassForm MakePassForm() {
  using Kept = typename Argument<A>::Storage;
  using Data = DataOf<Kept>;
  constexpr bool isPlain = Copies<Kept> && std::is_same_v<std::remove_cvref_t<A>, Kept>;
  constexpr bool isLent = !Copies<Kept> && std::is_same_v<A, Kept>;
  PassForm form{NaturalKind<Kept>, &typeid(Kept), sizeof(Kept), &Data::Make, nullptr, nullptr, nullptr, isLent};
  if constexpr (!std::is_trivially_destructible_v<Kept>) form.End = &Data::End;
  if constexpr (isPlain) {
    form.Get = &Data::Get;
  } else {
    form.Get = &GetArgument<A>;
  }
  if constexpr (std::is_move_assignable_v<Kept> && (isLent || (isPlain && std::is_same_v<A, Kept&>))) {
    form.Set = &Data::Set;
  }
  return form;
}
template <class A>
constexpr PassForm PassFormOf = MakePassForm<A>();

/// The object that a method takes before its arguments, whatever its class.
struct Instance;
template <>
inline constexpr PassForm PassFormOf<Instance*>{};

/// The values of one call, made in their place by `make(number)`. Up to `kNear` of them need no memory from the heap.
class CallValues {
 public:
  template <class F>
  CallValues(size_t count, F make) : CallValues(count) {
    for (; _made < count; ++_made) new (_places + _made) Value(make(_made));
  }
  CallValues(const CallValues&) = delete;
  ~CallValues() { std::destroy_n(_places, _made); }
  operator std::span<Value>() { return {_places, _made}; }

 private:
  explicit CallValues(size_t count) {
    if (count > kNear) _far.reset(new std::byte[count * sizeof(Value)]);
    _places = reinterpret_cast<Value*>(_far ? _far.get() : _near);
  }

  static constexpr size_t kNear = 5;
  alignas(Value) std::byte _near[kNear * sizeof(Value)];
  std::unique_ptr<std::byte[]> _far;
  Value* _places;
  size_t _made = 0;
};

/// How all methods with the same arguments and the same result are called.
struct Signature {
  Value (*Run)(void* code, void* const* kept);
  const PassForm* const* Arguments;  // the object first, unless the method is static
  const std::type_info* Result;      // none when nothing is returned
};
/// How the arguments that scripts give are passed.
std::span<const PassForm* const> FormsOf(const Method& method);
template <class S, size_t... I>
struct SignatureFor;
template <class R, class... A, size_t... I>
struct SignatureFor<R(A...), I...> {
  static Value Run(void* code, [[maybe_unused]] void* const* kept) {
    const auto method = reinterpret_cast<R (*)(A...)>(code);
    if constexpr (std::is_void_v<R>) {
      method(Argument<A>::Pass(*static_cast<typename Argument<A>::Storage*>(kept[I]))...);
      return {};
    } else {
      R&& result = method(Argument<A>::Pass(*static_cast<typename Argument<A>::Storage*>(kept[I]))...);
      return Argument<R>::Make(result);
    }
  }
  static constexpr const PassForm* Arguments[] = {&PassFormOf<A>..., nullptr};
  static constexpr const std::type_info* Result = std::is_void_v<R> ? nullptr : &typeid(R);
};
/// `I` counts the arguments.
template <class S, size_t... I>
constexpr Signature SignatureOf{&SignatureFor<S, I...>::Run, SignatureFor<S, I...>::Arguments,
                                SignatureFor<S, I...>::Result};

// ---------------------------------------------------------------- replaced methods

/// Runs the function that replaces a method, and makes its result at `place`. False when the function failed, or its
/// answer isn't of the result's type.
bool RunSubstitute(const OverrideSlot& slot, void* const* arguments, const PassForm* result, void* place);

/// Moves a result out of the place where it was made.
template <class R>
R TakeResult(void* place) {
  using Kept = typename Argument<R>::Storage;
  struct Made {
    Kept& Result;
    ~Made() { Result.~Kept(); }
  } made{*static_cast<Kept*>(place)};
  if constexpr (std::is_same_v<R, Kept>) {
    return std::move(made.Result);
  } else {
    // A result that is a reference or a view shows this value, which has to outlive the call, and a few more calls.
    static auto& kept = *new std::array<std::optional<Kept>, 16>;
    static size_t next = 0;
    return Argument<R>::Pass(kept[next++ % kept.size()].emplace(std::move(made.Result)));
  }
}

/// Same arguments, same result as the method. When the script fails, the method's own body runs.
template <class R, class... A>
R RunReplaced(const OverrideSlot& slot, std::remove_reference_t<A>&... arguments) {
  void* const places[] = {const_cast<void*>(static_cast<const void*>(std::addressof(arguments)))..., nullptr};
  if constexpr (std::is_void_v<R>) {
    if (RunSubstitute(slot, places, nullptr, nullptr)) return;
  } else {
    using Kept = typename Argument<R>::Storage;
    alignas(Kept) std::byte result[sizeof(Kept)];
    if (RunSubstitute(slot, places, &PassFormOf<R>, result)) return TakeResult<R>(result);
  }
  return reinterpret_cast<R (*)(A...)>(slot.Replaced->Body())(static_cast<A&&>(arguments)...);
}

/// One for each method with a slot: while the method is replaced, its calls jump here.
template <OverrideSlot& Slot, class S>
struct Detour;
template <OverrideSlot& Slot, class R, class... A>
struct Detour<Slot, R(A...)> {
  static R Take(A... arguments) { return RunReplaced<R, A...>(Slot, arguments...); }
};

// ---------------------------------------------------------------- methods without code of their own

template <class S, size_t... I>
constexpr const Signature* SignatureWith(std::index_sequence<I...>) {
  return &SignatureOf<S, I...>;
}
/// For a method whose body stands in a header or only in derived classes: a function that takes the object first.
template <auto M>
struct Stub;
template <class C, class R, class... A, bool N, R (C::*M)(A...) noexcept(N)>
struct Stub<M> {
  static R Run(C* self, A... arguments) { return (self->*M)(static_cast<A&&>(arguments)...); }
  static constexpr auto Form = SignatureWith<R(Instance*, A...)>(std::index_sequence_for<C, A...>());
};
template <class C, class R, class... A, bool N, R (C::*M)(A...) const noexcept(N)>
struct Stub<M> {
  static R Run(const C* self, A... arguments) { return (self->*M)(static_cast<A&&>(arguments)...); }
  static constexpr auto Form = SignatureWith<R(Instance*, A...)>(std::index_sequence_for<C, A...>());
};
template <class R, class... A, bool N, R (*M)(A...) noexcept(N)>
struct Stub<M> {
  static R Run(A... arguments) { return M(static_cast<A&&>(arguments)...); }
  static constexpr auto Form = SignatureWith<R(A...)>(std::index_sequence_for<A...>());
};

// ---------------------------------------------------------------- classes

template <class Derived, class B>
constexpr Type::Base BaseOf() {
  Derived* const derived = reinterpret_cast<Derived*>(0x1000);
  return {&TypeOf<B>, reinterpret_cast<char*>(static_cast<B*>(derived)) - reinterpret_cast<char*>(derived)};
}

template <class T>
constexpr int LateOrderOf() {
  if constexpr (requires { typename std::integral_constant<int, T::LateOrder>; }) {
    return T::LateOrder;
  } else {
    return 0;
  }
}

template <class T>
constexpr Ref<Object> (*MakeObject())() {
  if constexpr (std::is_base_of_v<Object, T> && std::is_default_constructible_v<T>) {
    return []() -> Ref<Object> { return New<T>(); };
  } else {
    return nullptr;
  }
}
template <class T>
constexpr std::shared_ptr<void> (*MakeRecord())() {
  if constexpr (!std::is_base_of_v<Object, T> && std::is_default_constructible_v<T> && std::is_destructible_v<T>) {
    return []() -> std::shared_ptr<void> { return ShareData(new T()); };
  } else {
    return nullptr;
  }
}

/// Scripts know the operators of events as methods.
template <class... A>
const Type& EventType() {
  using Self = Event<A...>;
  static const std::string name = NameOf(typeid(Self));
  constexpr auto add = &Stub<static_cast<void (Self::*)(Action<A...>)>(&Self::operator+=)>::Run;
  constexpr auto remove = &Stub<static_cast<void (Self::*)(const Action<A...>&)>(&Self::operator-=)>::Run;
  static const Method methods[] = {
      {"Add", "Func", 1, true, false, false, (char*)add, &SignatureOf<void(Instance*, Action<A...>), 0, 1>},
      {"Remove", "Func", 1, true, false, false, (char*)remove,
       &SignatureOf<void(Instance*, const Action<A...>&), 0, 1>}};
  static const Type type{name, &typeid(Self), {}, {}, methods, false, 0, nullptr, nullptr};
  return type;
}

/// Makes the descriptions of a file known by name.
struct Described {
  using Type = const ::Type& (*)();
  using Enum = const EnumType& (*)();
  /// `headers` has the header of each type, in the same order. `functions` are free ones, none in most files.
  Described(std::span<const Type> types, std::span<const std::string_view> headers, std::span<const Enum> enums,
            const ::Type* functions);
};

}  // namespace describe
