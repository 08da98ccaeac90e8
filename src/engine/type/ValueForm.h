#pragma once
// How C++ types become a Value and are read from one. A further type gets a specialisation beside its class:
//   Implicit  whether it turns into a Value by itself
//   Make      gives the Value
//   Read      converts, empty when it can't
//   Strict    takes the exact kind only, or throws
#include <deque>
#include <limits>
#include <map>
#include <unordered_map>

#include "engine/type/Error.h"
#include "engine/type/Func.h"
#include "engine/type/Value.h"

template <class T>
Value ToValue(T&& v) {
  return ValueForm<std::remove_cvref_t<T>>::Make(std::forward<T>(v));
}

/// The name of a C++ type, with dots: "TarnGUI.LoginModel".
std::string NameOf(const std::type_info& info);
/// Reads a value as T or throws InvalidCast.
template <class T>
T FromValue(const Value& value) {
  auto result = ValueForm<T>::Read(value);
  if (!result) value.ThrowCast(NameOf(typeid(T)));
  return *std::move(result);
}

// For types that are known by their description only.
void* CastObject(const Ref<Object>& object, const Type& type);
/// The description of a class that is known by its C++ type only; none when no header declares it.
const Type* FindType(const std::type_info& info);
/// Sets the described public fields of a record from the entries of the same names. A bad entry is logged, and its
/// field keeps its value. False when there is no description.
bool FillRecord(const std::type_info& info, void* record, const Dictionary& entries);
/// The same for a record or object whose class is known; false when the value is no dictionary.
template <class T>
bool FillRecord(T& record, const Value& value) {
  if (!value.IsDictionary()) return false;
  if constexpr (std::is_polymorphic_v<T>) {
    return FillRecord(typeid(record), dynamic_cast<void*>(&record), value.Entries());
  } else {
    return FillRecord(typeid(T), &record, value.Entries());
  }
}
std::optional<int64_t> ReadEnum(const EnumType& type, const Value& value);

/// While it is active, it fills records in place of `FillRecord`: the reader of a file of objects knows what the texts
/// in the file refer to, and tells what is wrong.
class RecordReader {
 public:
  virtual void Fill(const Type& type, void* record, const Dictionary& entries) = 0;

  static inline thread_local RecordReader* Active = nullptr;  // workers fill records too

 protected:
  ~RecordReader() = default;
};

/// Whether a T can be copied. The standard containers claim it for any content.
template <class T>
constexpr bool Copies = std::is_copy_constructible_v<T>;
template <class T>
constexpr bool Copies<std::vector<T>> = Copies<T>;
template <class T>
constexpr bool Copies<std::deque<T>> = Copies<T>;
template <class T>
constexpr bool Copies<std::optional<T>> = Copies<T>;
template <class K, class V>
constexpr bool Copies<std::map<K, V>> = Copies<V>;
template <class K, class V>
constexpr bool Copies<std::unordered_map<K, V>> = Copies<V>;

/// Owns data of any type with the same code; a `std::make_shared` for each would be a good part of every build.
std::shared_ptr<void> ShareData(void* data, void (*end)(void* data));
template <class T>
std::shared_ptr<void> ShareData(T* data) {
  return ShareData(data, [](void* old) { delete static_cast<T*>(old); });
}

/// Where nothing else fits: the object itself, copied or moved into the value.
template <class T>
struct ValueForm {
  static constexpr bool Implicit = false;
  static constexpr bool IsRecord = true;  // it can be filled from a dictionary
  static Value Make(const T& v) requires Copies<T> { return Record{&typeid(T), ShareData(new T(v))}; }
  static Value Make(T&& v) { return Record{&typeid(T), ShareData(new T(std::move(v)))}; }
  static std::optional<T> Read(const Value& value) {
    if (const auto* record = value.Peek<Record>(); record && *record->Class == typeid(T)) {
      if constexpr (Copies<T>) {
        return *static_cast<T*>(record->Data.get());
      } else {
        return std::move(*static_cast<T*>(record->Data.get()));
      }
    }
    if constexpr (std::is_class_v<T> && std::is_default_constructible_v<T>) {
      T record{};
      if (FillRecord(record, value)) return record;
    }
    return {};
  }
  static T Strict(const Value& value) {
    const auto* record = value.Peek<Record>();
    if (!record || *record->Class != typeid(T)) value.ThrowCast(NameOf(typeid(T)));
    return FromValue<T>(value);
  }
};

template <>
struct ValueForm<Value> {
  static constexpr bool Implicit = false;
  static Value Make(Value v) { return v; }
  static std::optional<Value> Read(const Value& value) { return value; }
  static Value Strict(const Value& value) { return value; }
};

/// For types that a Value stores as they are.
template <class T>
struct StoredForm {
  static constexpr bool Implicit = false;
  static Value Make(const T& v) { return Value(v); }
  static T Strict(const Value& value) {
    const T* stored = value.Peek<T>();
    if (!stored) value.ThrowCast(NameOf(typeid(T)));
    return *stored;
  }
};

template <std::integral T>
struct ValueForm<T> {
  static constexpr bool Implicit = false;
  static Value Make(T v) { return Value(v); }
  static std::optional<T> Read(const Value& value) {
    constexpr auto highest = std::min<uint64_t>(std::numeric_limits<T>::max(), std::numeric_limits<int64_t>::max());
    const auto number = value.ToInteger(static_cast<int64_t>(std::numeric_limits<T>::min()), highest);
    return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
  }
  static T Strict(const Value& value) {
    if constexpr (KindOf<T> == ValueKind::None) {
      const int64_t number = value.StrictInteger(ValueKind::Int64);
      if (sizeof(T) < sizeof number && !std::in_range<T>(number)) value.ThrowCast(NameOf(typeid(T)));
      return static_cast<T>(number);
    } else {
      const T* stored = value.Peek<T>();
      return stored ? *stored : static_cast<T>(value.StrictInteger(KindOf<T>));
    }
  }
};

/// A text of one character is a character too.
std::optional<char16_t> ReadCharacter(const Value& value);
template <>
struct ValueForm<char16_t> : StoredForm<char16_t> {
  static std::optional<char16_t> Read(const Value& value) { return ReadCharacter(value); }
};
template <>
struct ValueForm<char> {
  static constexpr bool Implicit = false;
  static Value Make(char v) { return Value(v); }
  static std::optional<char> Read(const Value& value) {
    const auto character = ReadCharacter(value);
    return character && *character < 0x80 ? std::optional(static_cast<char>(*character)) : std::nullopt;
  }
  static char Strict(const Value& value) { return static_cast<char>(value.As<char16_t>()); }
};

template <>
struct ValueForm<bool> : StoredForm<bool> {
  static std::optional<bool> Read(const Value& value);
};

template <std::floating_point T>
struct ValueForm<T> : StoredForm<T> {
  static std::optional<T> Read(const Value& value) { return value.ToNumber<T>(); }
};

template <class E>
requires std::is_enum_v<E>
struct ValueForm<E> {
  static constexpr bool Implicit = false;  // Value has a constructor of its own for them
  static Value Make(E v) { return Value(v); }
  static std::optional<E> Read(const Value& value) {
    const auto number = ReadEnum(EnumOf<E>(), value);
    return number ? std::optional(static_cast<E>(*number)) : std::nullopt;
  }
  static E Strict(const Value& value) {
    constexpr ValueKind kind = sizeof(E) == 1   ? ValueKind::Byte
                               : sizeof(E) == 2 ? ValueKind::Int16
                               : sizeof(E) == 4 ? ValueKind::Int32
                                                : ValueKind::Int64;
    return static_cast<E>(value.StrictInteger(kind));
  }
};

template <>
struct ValueForm<std::string> : StoredForm<std::string> {
  static std::optional<std::string> Read(const Value& value) { return value.Text(); }
  static std::string Strict(const Value& value) { return value.IsNone() ? std::string() : StoredForm::Strict(value); }
};

// Vectors, rotations and colours read from their text form and from lists of numbers.
template <>
struct ValueForm<glm::vec2> : StoredForm<glm::vec2> {
  static std::optional<glm::vec2> Read(const Value& value);
};
template <>
struct ValueForm<glm::vec3> : StoredForm<glm::vec3> {
  static std::optional<glm::vec3> Read(const Value& value);
};
template <>
struct ValueForm<glm::quat> : StoredForm<glm::quat> {
  static std::optional<glm::quat> Read(const Value& value);
};
template <>
struct ValueForm<Color> : StoredForm<Color> {
  static std::optional<Color> Read(const Value& value);  // also "#RRGGBB" and "#RRGGBBAA"
};

/// Containers, functions and objects may be none.
template <class T>
struct SharedForm {
  static constexpr bool Implicit = false;
  static Value Make(const T& v) { return Value(v); }
  static std::optional<T> Read(const Value& value) {
    if (value.IsNone()) return T{};
    if (const T* stored = value.Peek<T>()) return *stored;
    if constexpr (std::is_same_v<T, DictionaryRef>) {
      if (value.IsDictionary()) return std::make_shared<Dictionary>();
    }
    return {};
  }
  static T Strict(const Value& value) {
    auto result = Read(value);
    if (!result) value.ThrowCast(NameOf(typeid(T)));
    return *result;
  }
};
template <>
struct ValueForm<ListRef> : SharedForm<ListRef> {};
template <>
struct ValueForm<DictionaryRef> : SharedForm<DictionaryRef> {};
template <>
struct ValueForm<CallableRef> : SharedForm<CallableRef> {};

/// A copy: whoever wants to share the entries takes a DictionaryRef.
template <>
struct ValueForm<Dictionary> {
  static constexpr bool Implicit = false;
  static Value Make(const Dictionary& v) { return Value(v); }
  static std::optional<Dictionary> Read(const Value& value) {
    if (!value.IsNone() && !value.IsDictionary()) return {};
    return value.Entries();
  }
  static Dictionary Strict(const Value& value) {
    const DictionaryRef shared = ValueForm<DictionaryRef>::Strict(value);
    return shared ? *shared : Dictionary();
  }
};

template <class T>
struct ValueForm<Ref<T>> {
  static constexpr bool Implicit = false;
  static Value Make(const Ref<T>& v) { return Value(v); }
  static std::optional<Ref<T>> Read(const Value& value) {
    if (value.IsNone()) return Ref<T>();
    const auto* object = value.Peek<Ref<Object>>();
    void* target = object ? Cast(*object) : nullptr;
    return target ? std::optional(Ref<T>(object->Held(), static_cast<T*>(target))) : std::nullopt;
  }
  /// The object as a T; it may be destroyed.
  static void* Cast(const Ref<Object>& object) {
    if constexpr (requires { sizeof(T); }) {
      return dynamic_cast<T*>(object.Held());
    } else {
      return &Description<T>::Get ? CastObject(object, TypeOf<T>()) : nullptr;
    }
  }
  static Ref<T> Strict(const Value& value) {
    auto result = Read(value);
    if (!result) value.ThrowCast(NameOf(typeid(T)));
    return *result;
  }
};

template <class T>
struct ValueForm<Weak<T>> {
  static constexpr bool Implicit = true;
  static Value Make(const Weak<T>& v) { return Value(v.Get()); }
  static std::optional<Weak<T>> Read(const Value& value) { return ValueForm<Ref<T>>::Read(value); }
  static Weak<T> Strict(const Value& value) { return ValueForm<Ref<T>>::Strict(value); }
};

template <class T>
struct ValueForm<std::optional<T>> {
  static constexpr bool Implicit = true;
  static Value Make(const std::optional<T>& v) { return v ? ToValue(*v) : Value(); }
  static std::optional<std::optional<T>> Read(const Value& value) {
    if (value.IsNone()) return std::optional<T>();
    auto result = ValueForm<T>::Read(value);
    return result ? std::optional<std::optional<T>>(std::move(result)) : std::nullopt;
  }
  static std::optional<T> Strict(const Value& value) {
    return value.IsNone() ? std::nullopt : std::optional(ValueForm<T>::Strict(value));
  }
};

/// Each value gets a list of its own; pass a ListRef where both sides should see the same list.
template <class T>
struct ValueForm<std::vector<T>> {
  static constexpr bool Implicit = !std::is_same_v<T, Value>;
  static Value Make(const std::vector<T>& v) {
    auto list = std::make_shared<List>();
    list->reserve(v.size());
    for (const auto& item : v) list->push_back(ToValue(static_cast<const T&>(item)));
    return list;
  }
  static std::optional<std::vector<T>> Read(const Value& value) {
    std::vector<T> result;
    if (value.IsNone()) return result;
    const auto* list = value.Peek<ListRef>();
    if (!list) return {};
    result.reserve((*list)->size());
    for (const Value& entry : **list) {
      auto item = ValueForm<T>::Read(entry);
      if (!item) return {};
      result.push_back(*std::move(item));
    }
    return result;
  }
  static std::vector<T> Strict(const Value& value) { return FromValue<std::vector<T>>(value); }
};

/// Keys become texts.
template <class Map>
struct MapForm {
  using K = typename Map::key_type;
  using V = typename Map::mapped_type;
  static constexpr bool Implicit = true;
  static Value Make(const Map& v) {
    auto entries = std::make_shared<Dictionary>();
    for (const auto& [key, item] : v) entries->Set(ToValue(key).Text(), ToValue(item));
    return entries;
  }
  static std::optional<Map> Read(const Value& value) {
    Map result;
    if (value.IsNone()) return result;
    if (!value.IsDictionary()) return {};
    for (const auto& [key, item] : value.Entries()) {
      auto k = ValueForm<K>::Read(key.Byte < 0 ? Value(key.Text) : Value(static_cast<uint8_t>(key.Byte)));
      auto v = ValueForm<V>::Read(item);
      if (!k || !v) return {};
      result.insert_or_assign(*std::move(k), *std::move(v));
    }
    return result;
  }
  static Map Strict(const Value& value) { return FromValue<Map>(value); }
};
template <class K, class V>
struct ValueForm<std::map<K, V>> : MapForm<std::map<K, V>> {};
template <class K, class V>
struct ValueForm<std::unordered_map<K, V>> : MapForm<std::unordered_map<K, V>> {};

/// Shares the record that the pointer leads to, without a copy.
template <class T>
requires requires { sizeof(T); }
struct ValueForm<std::shared_ptr<T>> {
  static constexpr bool Implicit = false;
  static Value Make(const std::shared_ptr<T>& v) {
    return v ? Value(Record{&typeid(T), std::const_pointer_cast<std::remove_const_t<T>>(v)}) : Value();
  }
  static std::optional<std::shared_ptr<T>> Read(const Value& value) {
    if (value.IsNone()) return std::shared_ptr<T>();
    const auto* record = value.Peek<Record>();
    if (!record || *record->Class != typeid(T)) return {};
    return std::static_pointer_cast<T>(record->Data);
  }
  static std::shared_ptr<T> Strict(const Value& value) { return FromValue<std::shared_ptr<T>>(value); }
};

template <>
struct ValueForm<std::string_view> {
  static constexpr bool Implicit = false;
  static Value Make(std::string_view v) { return v; }
};
template <>
struct ValueForm<const char*> {
  static constexpr bool Implicit = false;
  static Value Make(const char* v) { return v ? Value(v) : Value(); }
};

/// Objects and interfaces: passed by reference or pointer, never copied.
template <class T>
concept IsShared = std::is_class_v<T> && requires {
  sizeof(T);
} &&(std::is_base_of_v<Object, T> || std::is_abstract_v<T>);

/// How a parameter or result of type A is kept in a value. `Make` gives the value; `Storage` is what is read from a
/// value and kept during the call, and `Pass` hands that to the method.
template <class A>
struct Argument {
  using Storage = std::remove_cvref_t<A>;
  static A&& Pass(Storage& kept) { return static_cast<A&&>(kept); }
  static Value Make(std::remove_reference_t<A>& v) {
    if constexpr (Copies<Storage>) {
      return ToValue(v);
    } else if constexpr (!std::is_lvalue_reference_v<A>) {
      return ToValue(std::move(v));
    } else {
      return {};
    }
  }
};
template <>
struct Argument<std::string_view> {
  using Storage = std::string;
  static std::string_view Pass(Storage& kept) { return kept; }
  static Value Make(std::string_view v) { return v; }
};
template <>
struct Argument<const char*> {
  using Storage = std::string;
  static const char* Pass(Storage& kept) { return kept.c_str(); }
  static Value Make(const char* v) { return v ? Value(v) : Value(); }
};
/// A class is passed by its name.
template <>
struct Argument<const Type&> {
  using Storage = std::string;
  static const Type& Pass(Storage& kept);
  static Value Make(const Type& v);
};
template <class T>
requires IsShared<std::remove_const_t<T>>
struct Argument<T&> {
  using Storage = Ref<std::remove_const_t<T>>;
  static T& Pass(Storage& kept) { return *kept; }
  static Value Make(T& v) { return Storage(const_cast<std::remove_const_t<T>*>(&v)); }
};
template <class T>
requires IsShared<std::remove_const_t<T>>
struct Argument<T*> {
  using Storage = Ref<std::remove_const_t<T>>;
  static T* Pass(Storage& kept) { return kept.Get(); }
  static Value Make(T* v) { return Storage(const_cast<std::remove_const_t<T>*>(v)); }
};

/// An object that can be neither copied nor moved has to stand in a value already, and is not shown to scripts.
template <class T>
requires(std::is_class_v<T> && !IsShared<std::remove_const_t<T>> &&
         !std::is_move_constructible_v<std::remove_const_t<T>>) struct Argument<T&> {
  using Storage = std::shared_ptr<T>;
  static T& Pass(Storage& kept) {
    if (!kept) Value().ThrowCast(typeid(T).name());
    return *kept;
  }
  static Value Make(T&) { return {}; }
};

/// A C++ callback inside a value keeps its identity; a script function becomes a callback.
template <class R, class... A>
struct ValueForm<Func<R(A...)>> {
  using F = Func<R(A...)>;
  static constexpr bool Implicit = true;

  static Value Make(const F& v) {
    Callable* callable = v ? new FromCpp(v) : nullptr;
    return CallableRef(callable);
  }
  static std::optional<F> Read(const Value& value) {
    if (value.IsNone()) return F();
    const auto* callable = value.Peek<CallableRef>();
    if (!callable) return {};
    if (const auto* own = dynamic_cast<const FromCpp*>(callable->get())) return own->function;
    const typename F::Target* script = new FromScript(*callable);
    return F(std::shared_ptr<const typename F::Target>(script));
  }
  static F Strict(const Value& value) { return FromValue<F>(value); }

 private:
  struct FromCpp : Callable {
    explicit FromCpp(F f) : function(std::move(f)) {}
    Value Call(std::span<Value> arguments) override {
      if (arguments.size() < sizeof...(A)) throw ArgumentError("The callback takes more arguments.");
      return [&]<size_t... I>(std::index_sequence<I...>)->Value {
        std::tuple<typename Argument<A>::Storage...> read{FromValue<typename Argument<A>::Storage>(arguments[I])...};
        if constexpr (std::is_void_v<R>) {
          function(Argument<A>::Pass(std::get<I>(read))...);
          return {};
        } else {
          return ToValue(function(Argument<A>::Pass(std::get<I>(read))...));
        }
      }
      (std::index_sequence_for<A...>{});
    }
    F function;
  };
  struct FromScript : F::Target {
    explicit FromScript(CallableRef c) : callable(std::move(c)) {}
    R Call(A... arguments) const override {
      Value values[sizeof...(A) + 1] = {Argument<A>::Make(arguments)...};
      Value result = callable->Call({values, sizeof...(A)});
      if constexpr (!std::is_void_v<R>) return FromValue<std::remove_cvref_t<R>>(result);
    }
    bool Equals(const typename F::Target& other) const override {
      const auto* same = dynamic_cast<const FromScript*>(&other);
      return same && same->callable == callable;
    }
    CallableRef callable;
  };
};

/// The keys of dictionaries: scripts use texts.
template <>
struct Argument<KeyView> {
  using Storage = std::string;
  static KeyView Pass(const std::string& kept) { return kept; }
  static Value Make(const KeyView& key) { return Value(std::string(key.Text)); }
};
template <>
struct Argument<Dictionary::Key> {
  using Storage = std::string;
  static Dictionary::Key Pass(const std::string& kept) { return kept; }
  static Value Make(const Dictionary::Key& key) { return Value(key.Text); }
};
