#pragma once
// What the generated descriptions are made of. Nobody else includes this.
#include <deque>

#include "engine/type/Log.h"
#include "engine/type/Type.h"

namespace describe {

// ---------------------------------------------------------------- fields

/// Callbacks and events belong to one object: a copy of the object begins without them.
template <class T>
constexpr bool IsCallback = false;
template <class S>
constexpr bool IsCallback<Func<S>> = true;
template <class... A>
constexpr bool IsCallback<Event<A...>> = true;

/// Whether a T can be copied. The standard containers claim it for any content.
template <class T>
constexpr bool Copies = std::is_copy_constructible_v<T>;
template <class T, class A>
constexpr bool Copies<std::vector<T, A>> = Copies<T>;
template <class T, class A>
constexpr bool Copies<std::deque<T, A>> = Copies<T>;
template <class K, class V, class C, class A>
constexpr bool Copies<std::map<K, V, C, A>> = Copies<V>;
template <class K, class V, class H, class E, class A>
constexpr bool Copies<std::unordered_map<K, V, H, E, A>> = Copies<V>;

/// Shows every reference inside a value of type T.
template <class T>
struct Refs {
  static constexpr bool Any = false;
};
template <class T>
struct Refs<Ref<T>> {
  static constexpr bool Any = true;
  static void Visit(Ref<T>& ref, const RefVisitor& visit) { visit(ref); }
};
/// A record: its description knows its fields.
template <class T>
  requires(std::is_class_v<T> && !IsCallback<T> && !std::is_base_of_v<WeakBase, T>)
struct Refs<T> {
  static constexpr bool Any = true;
  static void Visit(T& record, const RefVisitor& visit) {
    static const Type* const type = FindType(typeid(T));
    if (type) type->VisitRefs(&record, visit);
  }
};
template <class T>
struct Refs<std::optional<T>> {
  static constexpr bool Any = Refs<T>::Any;
  static void Visit(std::optional<T>& held, const RefVisitor& visit) {
    if (held) Refs<T>::Visit(*held, visit);
  }
};
template <class T>
struct Refs<std::vector<T>> {
  static constexpr bool Any = Refs<T>::Any;
  static void Visit(std::vector<T>& list, const RefVisitor& visit) {
    for (T& item : list) Refs<T>::Visit(item, visit);
  }
};
template <class Map>
struct RefsOfMap {
  using V = typename Map::mapped_type;
  static constexpr bool Any = Refs<V>::Any;
  static void Visit(Map& map, const RefVisitor& visit) {
    for (auto& [key, item] : map) Refs<V>::Visit(item, visit);
  }
};
template <class K, class V>
struct Refs<std::map<K, V>> : RefsOfMap<std::map<K, V>> {};
template <class K, class V>
struct Refs<std::unordered_map<K, V>> : RefsOfMap<std::unordered_map<K, V>> {};
template <class C>
struct Refs<std::basic_string<C>> {
  static constexpr bool Any = false;
};

template <class T>
struct Referred {
  static constexpr const Type& (*Type)() = nullptr;
};
template <class T>
struct Referred<Ref<T>> {
  static constexpr const ::Type& (*Type)() = &TypeOf<T>;
};
template <class T>
struct Referred<std::vector<Ref<T>>> : Referred<Ref<T>> {};

template <auto Member>
struct FieldAt;
template <class C, class T, T C::*Member>
struct FieldAt<Member> {
  using V = std::remove_cv_t<T>;

  static Value Get(const void* object) { return ToValue(static_cast<const C*>(object)->*Member); }
  static void Set(void* object, const Value& value) {
    V& member = static_cast<C*>(object)->*Member;
    if constexpr (requires { ValueForm<V>::IsRecord; }) {
      if (FillRecord(member, value)) return;  // what the dictionary does not name stays as it is
    }
    member = FromValue<V>(value);
  }
  static void Copy(const void* from, void* to) { static_cast<C*>(to)->*Member = static_cast<const C*>(from)->*Member; }
  static void VisitRefs(void* object, const RefVisitor& visit) {
    Refs<V>::Visit(static_cast<C*>(object)->*Member, visit);
  }

  static Field Make(std::string_view name, bool isPublic) {
    Field field{name, isPublic, nullptr, nullptr, nullptr, nullptr, Referred<V>::Type};
    if constexpr (Copies<V>) field.Get = &Get;
    if constexpr (Copies<V> && std::is_copy_assignable_v<V> && !std::is_const_v<T>) {
      if constexpr (requires(const Value& value) { ValueForm<V>::Read(value); }) field.Set = &Set;
      if constexpr (!IsCallback<V>) {
        if (isPublic) field.Copy = &Copy;
      }
    }
    if constexpr (Refs<V>::Any && !std::is_const_v<T>) field.VisitRefs = &VisitRefs;
    return field;
  }
};

// ---------------------------------------------------------------- methods

template <class A>
constexpr bool ComesBack = std::is_lvalue_reference_v<A> && !std::is_const_v<std::remove_reference_t<A>> &&
                           !std::is_base_of_v<Object, std::remove_cvref_t<A>>;

template <class A>
void GiveBack(Value& value, const typename Argument<A>::Storage& argument) {
  if constexpr (ComesBack<A>) value = ToValue(argument);
}

template <class R>
Value ResultValue(R&& result) {
  if constexpr (std::is_base_of_v<Object, std::remove_cvref_t<R>>) {
    return ArgumentValue(result);
  } else {
    return ToValue(std::forward<R>(result));  // what can't be copied is moved
  }
}

/// Calls code at an address with arguments read from values. One for all methods of the same signature.
template <class Signature, bool IsStatic>
struct Caller;
template <class R, class... A, bool IsStatic>
struct Caller<R(A...), IsStatic> {
  static Value Call(void* entry, void* self, std::span<Value> arguments) {
    return Apply(entry, self, arguments, std::index_sequence_for<A...>{});
  }

  template <size_t... I>
  static Value Apply(void* entry, [[maybe_unused]] void* self, [[maybe_unused]] std::span<Value> arguments,
                     std::index_sequence<I...>) {
    std::tuple<typename Argument<A>::Storage...> read{FromValue<typename Argument<A>::Storage>(arguments[I])...};
    const auto call = [&]() -> R {
      if constexpr (IsStatic) {
        return reinterpret_cast<R (*)(A...)>(entry)(Argument<A>::Pass(std::get<I>(read))...);
      } else {
        return reinterpret_cast<R (*)(void*, A...)>(entry)(self, Argument<A>::Pass(std::get<I>(read))...);
      }
    };
    Value result;
    if constexpr (std::is_void_v<R>) {
      call();
    } else {
      result = ResultValue(call());
    }
    (GiveBack<A>(arguments[I], std::get<I>(read)), ...);
    return result;
  }
};

template <class A>
void TakeBack(A& argument, const Value& value) {
  if constexpr (ComesBack<A>) {
    if (auto changed = ValueForm<std::remove_reference_t<A>>::Read(value)) argument = *std::move(changed);
  }
}

void LogWrongResult(const Replacement& replacement, const Value& result);

/// Stands in for a method that a script has replaced: same arguments, same result. When the script fails, or answers
/// with something else than the method's result, the method's own body runs.
template <class R, class... A, class Body>
R RunReplacement(R (*)(A...), Replacement& replacement, void* self, Body body,
                 std::remove_reference_t<A>&... arguments) {
  Value values[sizeof...(A) + 1] = {ArgumentValue(arguments)...};
  Value result;
  if (!replacement.Run(self, {values, sizeof...(A)}, result)) return body();
  [[maybe_unused]] const Value* changed = values;
  (TakeBack<A>(arguments, *changed++), ...);
  if constexpr (!std::is_void_v<R>) {
    using Storage = typename Argument<R>::Storage;
    auto read = ValueForm<Storage>::Read(result);
    if (!read) {
      LogWrongResult(replacement, result);
      return body();
    }
    if constexpr (std::is_same_v<R, Storage>) {
      return *std::move(read);
    } else {  // a reference or a view: what it shows has to outlive the call
      static Storage kept;
      kept = *std::move(read);
      return Argument<R>::Pass(kept);
    }
  }
}

/// One for each method that has a slot: `Tag` tells methods of the same signature apart.
template <class Tag, class Signature, bool IsStatic>
struct Slot;
template <class Tag, class R, class... A>
struct Slot<Tag, R(A...), false> {
  static inline Replacement replacement;
  static R Enter(void* self, A... arguments) {
    const auto body = [&]() -> R {
      return reinterpret_cast<R (*)(void*, A...)>(replacement.Body)(self, static_cast<A&&>(arguments)...);
    };
    return RunReplacement(static_cast<R (*)(A...)>(nullptr), replacement, self, body, arguments...);
  }
};
template <class Tag, class R, class... A>
struct Slot<Tag, R(A...), true> {
  static inline Replacement replacement;
  static R Enter(A... arguments) {
    const auto body = [&]() -> R {
      return reinterpret_cast<R (*)(A...)>(replacement.Body)(static_cast<A&&>(arguments)...);
    };
    return RunReplacement(static_cast<R (*)(A...)>(nullptr), replacement, nullptr, body, arguments...);
  }
};

/// Calls a method whose body stands in a header, or one that only derived classes have: as plain code that takes the
/// object first, like every other method's.
template <auto M>
struct Stub;
template <class C, class R, class... A, R (C::*M)(A...)>
struct Stub<M> {
  static R Run(C* self, A... arguments) { return (self->*M)(static_cast<A&&>(arguments)...); }
};
template <class C, class R, class... A, R (C::*M)(A...) const>
struct Stub<M> {
  static R Run(const C* self, A... arguments) { return (self->*M)(static_cast<A&&>(arguments)...); }
};
template <class R, class... A, R (*M)(A...)>
struct Stub<M> {
  static R Run(A... arguments) { return M(static_cast<A&&>(arguments)...); }
};
template <auto M>
void* StubOf() {
  return reinterpret_cast<void*>(&Stub<M>::Run);
}

template <class Signature, bool IsStatic>
Method CallableMethod(std::string_view name, std::string_view parameters, int count, bool isPublic, void* entry) {
  return {name,
          parameters,
          static_cast<uint8_t>(count),
          isPublic,
          IsStatic,
          static_cast<char*>(entry),
          &Caller<Signature, IsStatic>::Call,
          nullptr,
          nullptr};
}
template <class Tag, class Signature, bool IsStatic>
Method ReplaceableMethod(std::string_view name, std::string_view parameters, int count, bool isPublic, void* entry) {
  Method method = CallableMethod<Signature, IsStatic>(name, parameters, count, isPublic, entry);
  method.Enter = reinterpret_cast<void*>(&Slot<Tag, Signature, IsStatic>::Enter);
  method.Slot = &Slot<Tag, Signature, IsStatic>::replacement;
  return method;
}

/// A method of a class template: its types are known only here.
template <class C, class R, class... A>
Method HeaderMethodOf(R (C::*)(A...), std::string_view name, bool isPublic, void* stub) {
  return CallableMethod<R(A...), false>(name, "", sizeof...(A), isPublic, stub);
}
template <class C, class R, class... A>
Method HeaderMethodOf(R (C::*)(A...) const, std::string_view name, bool isPublic, void* stub) {
  return CallableMethod<R(A...), false>(name, "", sizeof...(A), isPublic, stub);
}
template <class R, class... A>
Method HeaderMethodOf(R (*)(A...), std::string_view name, bool isPublic, void* stub) {
  return CallableMethod<R(A...), true>(name, "", sizeof...(A), isPublic, stub);
}
template <auto M>
Method HeaderMethod(std::string_view name, bool isPublic) {
  return HeaderMethodOf(M, name, isPublic, StubOf<M>());
}

// ---------------------------------------------------------------- making objects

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
    return []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
  } else {
    return nullptr;
  }
}

template <class T>
constexpr int LateOrderOf() {
  if constexpr (requires { typename std::integral_constant<int, T::LateOrder>; }) {
    return T::LateOrder;
  } else {
    return 0;
  }
}

template <class Derived, class B>
Type::Base BaseOf() {
  return {&TypeOf<B>, [](void* object) -> void* { return static_cast<B*>(static_cast<Derived*>(object)); }};
}

}  // namespace describe
