#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <new>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/type/Object.h"

struct Color {
  float r = 0, g = 0, b = 0, a = 1;
  friend bool operator==(const Color&, const Color&) = default;
};

class Value;
class Dictionary;
struct EnumType;
struct Type;

using List = std::vector<Value>;
/// Lists and dictionaries are shared: the copy of a value is the same list. Reaching into none throws NullReference.
template <class T>
class Shared : public std::shared_ptr<T> {
 public:
  using std::shared_ptr<T>::shared_ptr;
  Shared(std::shared_ptr<T> shared) : std::shared_ptr<T>(std::move(shared)) {}
  T& operator*() const {
    if (!*this) ThrowNone();
    return *this->get();
  }
  T* operator->() const { return &**this; }

 private:
  [[noreturn]] static void ThrowNone();
};
using ListRef = Shared<List>;
using DictionaryRef = Shared<Dictionary>;

/// An enumerator that keeps its type. It is stored as its underlying integer.
struct EnumValue {
  const EnumType* Type;
  int64_t Number;
};

/// A function as a value: whoever has it can call it, whether it was written in C++ or in Lua.
struct Callable {
  virtual ~Callable() = default;
  virtual Value Call(std::span<Value> arguments) = 0;
  /// Starts the function and returns a value that reads as a `Routine`: a script function started like this may wait.
  virtual Value Begin(std::span<Value> arguments);
};
using CallableRef = std::shared_ptr<Callable>;

/// A plain record, or anything else that C++ copies. Scripts reach its fields when its class is described.
struct Record {
  const std::type_info* Class;
  std::shared_ptr<void> Data;
};

/// `tools/describe` writes one for each class and enumeration that a header declares. `Get` is none for those that only
/// a source file knows, though headers may name them.
template <class T>
struct Description {
  [[gnu::weak]] static const Type& Get();
};
template <class E>
  requires std::is_enum_v<E>
struct Description<E> {
  [[gnu::weak]] static const EnumType& Get();
};
[[noreturn]] void ThrowNoDescription(const char* function);
template <class T>
const Type& TypeOf() {
  if (!&Description<T>::Get) ThrowNoDescription(__PRETTY_FUNCTION__);
  return Description<T>::Get();
}
/// Of an enumeration that no header declares only the numbers are known.
const EnumType& UnnamedEnum(const std::type_info& info, size_t size);
template <class E>
const EnumType& EnumOf() {
  return &Description<E>::Get ? Description<E>::Get() : UnnamedEnum(typeid(E), sizeof(E));
}

/// Turns a C++ type into a Value and back: `Make` and `Read`. See "engine/type/ValueForm.h".
template <class T>
struct ValueForm;

enum class ValueKind : uint8_t {
  None,
  Bool,
  Byte,
  Int16,
  Char16,
  Int32,
  Int64,
  Float,
  Double,
  Vector2,
  Vector,
  Quaternion,
  Color,
  Enumeration,
  Text,  // from here on, the copies of a value share what it holds
  List,
  Dictionary,
  Object,
  Function,
  Record,
};

template <class...>
struct TypeList {};
/// The C++ types that values store, in the order of their kinds.
using ValueTypes =
    TypeList<std::nullptr_t, bool, uint8_t, int16_t, char16_t, int32_t, int64_t, float, double, glm::vec2, glm::vec3,
             glm::quat, Color, EnumValue, std::string, ListRef, DictionaryRef, Ref<Object>, CallableRef, Record>;
template <class T, class... All>
consteval ValueKind FindKind(TypeList<All...>) {
  int kind = 0;
  const bool found = ((std::is_same_v<T, All> || (++kind, false)) || ...);
  return found ? static_cast<ValueKind>(kind) : ValueKind::None;
}
/// The kind that keeps a T as it is, none for other types.
template <class T>
inline constexpr ValueKind KindOf = FindKind<T>(ValueTypes());

/// The key of an entry that is looked for: a text, or a byte as realtime records have it.
struct KeyView {
  KeyView(std::string_view text) : Text(text) {}
  KeyView(const std::string& text) : Text(text) {}
  KeyView(const char* text) : Text(text) {}
  KeyView(uint8_t byte) : Byte(byte) {}
  template <class E>
    requires(std::is_enum_v<E> && sizeof(E) == 1)
  KeyView(E byte) : Byte(static_cast<uint8_t>(byte)) {}

  std::string_view Text;
  int Byte = -1;  // -1: a text
};

/// The one dynamic type: JSON, realtime records, page parameters and script arguments are all made of it. It keeps the
/// exact kind that it was given.
class Value {
 public:
  Value() = default;
  Value(std::nullptr_t) {}
  template <class T>
    requires(KindOf<T> > ValueKind::None && KindOf<T> < ValueKind::Text)
  Value(T v) {
    Keep<T>(v);
  }
  Value(char v) : Value(static_cast<char16_t>(static_cast<unsigned char>(v))) {}
  /// Any other integer is kept in 64 bits.
  template <std::integral I>
    requires(KindOf<I> == ValueKind::None)
  Value(I v) : Value(static_cast<int64_t>(v)) {}
  template <class E>
    requires std::is_enum_v<E>
  Value(E v) : Value(EnumValue{&EnumOf<E>(), static_cast<int64_t>(v)}) {}
  Value(std::string v) { Keep<std::string>(std::make_shared<const std::string>(std::move(v))); }
  Value(std::string_view v) : Value(std::string(v)) {}
  Value(const char* v) : Value(std::string(v)) {}
  Value(List v);
  Value(std::shared_ptr<List> v);
  Value(Dictionary v);
  Value(std::shared_ptr<Dictionary> v);
  Value(Ref<Object> v);
  template <class T>
  Value(const Ref<T>& v) : Value(Ref<Object>(v.Held(), v.Held())) {}
  Value(CallableRef v);
  Value(Record v);
  template <class T>
    requires std::is_class_v<T> && ValueForm<T>::Implicit
  Value(const T& v) : Value(ValueForm<T>::Make(v)) {}

  Value(const Value& other) : _kind(other._kind) {
    if (_kind < ValueKind::Text) {
      std::memcpy(_data, other._data, sizeof _data);
    } else {
      Share(other);
    }
  }
  // Nothing that a value holds points back into the value, so its bytes may move.
  Value(Value&& other) noexcept : _kind(std::exchange(other._kind, ValueKind::None)) {
    std::memcpy(_data, other._data, sizeof _data);
  }
  Value& operator=(Value other) noexcept {
    const Value old(std::move(*this));  // ends last: it may own what contains this value
    return *new (this) Value(std::move(other));
  }
  ~Value() {
    if (_kind >= ValueKind::Text) Release();
  }

  ValueKind Kind() const { return _kind; }
  bool IsNone() const { return _kind == ValueKind::None; }

  /// Strict: the value must be of exactly this storage kind, else InvalidCast; none throws NullReference. Where a text,
  /// list, dictionary, function or object is wanted, none is an empty one.
  template <class T>
  T As() const {
    return ValueForm<T>::Strict(*this);
  }
  /// Converting: empty when there is no sensible way. Numbers round to the nearest, halves to the even one; texts are
  /// read; none is 0.
  template <class T>
  std::optional<T> To() const {
    return ValueForm<T>::Read(*this);
  }
  /// The same with a default, which also stands in for none.
  template <class T>
  T To(T otherwise) const {
    return IsNone() ? std::move(otherwise) : To<T>().value_or(std::move(otherwise));
  }
  /// The text form: "1.5", "True", "(1.0, 2.0, 3.0)", an enumerator's name; none is empty.
  std::string Text() const;

  // With `lifetimebound` the compiler warns where an entry would outlive a temporary value.

  /// An entry of a dictionary or list, none when it is not there: for walking through parsed data.
  const Value& operator[](KeyView key) const [[clang::lifetimebound]];
  const Value& operator[](size_t index) const [[clang::lifetimebound]];
  const Value& operator[](std::same_as<uint8_t> auto key) const [[clang::lifetimebound]] {
    return (*this)[KeyView(key)];
  }
  /// What a list or dictionary holds, for loops; empty for all else.
  const List& Items() const [[clang::lifetimebound]];
  const Dictionary& Entries() const [[clang::lifetimebound]];
  /// A dictionary, or an empty list: scripts write both as {}.
  bool IsDictionary() const {
    return Kind() == ValueKind::Dictionary || (Kind() == ValueKind::List && Items().empty());
  }
  /// The number of items of a list or dictionary, 0 for all else.
  size_t Size() const;
  /// A deep copy: its lists and dictionaries are its own.
  Value Clone() const;

  /// Same kind and same content. Lists, dictionaries, functions and objects are equal when they are the same one.
  friend bool operator==(const Value& a, const Value& b);

  /// What the value holds when it is exactly of this type, for code that branches on `Kind()`.
  template <class T>
  const T* Peek() const [[clang::lifetimebound]] {
    static_assert(KindOf<T> != ValueKind::None, "values keep this type in another form");
    if (_kind != KindOf<T>) return nullptr;
    if constexpr (IsBoxed<T>) {
      return Held<T>().get();
    } else {
      return &Held<T>();
    }
  }

  // What `To` and `As` are made of.
  std::optional<int64_t> ToInteger(int64_t lowest, int64_t highest) const;
  template <std::floating_point T = double>
  std::optional<T> ToNumber() const;
  /// The stored integer of exactly this kind, also that of an enumerator; throws when there is none.
  int64_t StrictInteger(ValueKind kind) const;
  /// Throws InvalidCast, or NullReference when this is none.
  [[noreturn]] void ThrowCast(std::string_view wanted) const;

 private:
  /// Whether a T is kept behind a counted pointer, since it is too large for a value's own bytes.
  template <class T>
  static constexpr bool IsBoxed = std::is_same_v<T, std::string> || std::is_same_v<T, Record>;
  template <class T>
  using Stored = std::conditional_t<IsBoxed<T>, std::shared_ptr<const T>, T>;

  template <class T>
  void Keep(Stored<T> v) {
    if constexpr (KindOf<T> < ValueKind::Text) {
      // All bytes at once: a value is often moved right away, and reading it whole would wait for shorter writes.
      std::byte whole[sizeof _data] = {};
      std::memcpy(whole, &v, sizeof v);
      std::memcpy(_data, whole, sizeof _data);
    } else {
      new (_data) Stored<T>(std::move(v));
    }
    _kind = KindOf<T>;
  }
  template <class T>
  const Stored<T>& Held() const {
    return *reinterpret_cast<const Stored<T>*>(_data);
  }
  /// Calls f with what the value holds.
  template <class F>
  auto Visit(F f) const;
  void Share(const Value& other);
  void Release();

  alignas(8) std::byte _data[16];
  ValueKind _kind = ValueKind::None;
};

/// Text or byte keys, in the order in which they were added.
class Dictionary {
 public:
  struct Key {
    Key(std::string text) : Text(std::move(text)) {}
    Key(std::string_view text) : Text(text) {}
    Key(const char* text) : Text(text) {}
    Key(uint8_t byte) : Byte(byte) {}
    template <class E>
      requires(std::is_enum_v<E> && sizeof(E) == 1)
    Key(E byte) : Byte(static_cast<uint8_t>(byte)) {}
    operator KeyView() const { return Byte < 0 ? KeyView(Text) : KeyView(static_cast<uint8_t>(Byte)); }

    std::string Text;
    int Byte = -1;  // -1: a text
  };
  struct Entry {
    Key Key;
    Value Value;
  };

  Dictionary() = default;
  Dictionary(std::initializer_list<Entry> entries);

  /// Throws ArgumentError when the key is there.
  void Add(Key key, Value value);
  /// A key that is there keeps its place.
  void Set(Key key, Value value);
  bool Remove(KeyView key);
  void Clear();
  void Reserve(size_t size) { _entries.reserve(size); }

  const Value* Find(KeyView key) const [[clang::lifetimebound]] {
    const size_t at = Locate(key);
    return at < _entries.size() ? &_entries[at].Value : nullptr;
  }
  bool Has(KeyView key) const { return Find(key); }
  /// None when the key is not there.
  const Value& operator[](KeyView key) const [[clang::lifetimebound]];

  // How the game reads its data. The default counts when the key is not there.

  /// For records whose senders store exact types: throws as `Value::As` does.
  template <class T>
  T Get(KeyView key, T otherwise = T()) const {
    const Value* value = Find(key);
    return value ? value->As<T>() : std::move(otherwise);
  }
  /// The default counts for none and for another type, too: a byte is no enumerator here.
  template <class T>
  T SafeGet(KeyView key, T otherwise = T()) const;
  /// For design data and replies: converts. The default also counts when that can't be done, but none is 0.
  int GetInt(KeyView key, int otherwise = 0) const { return Convert(key, otherwise); }
  int64_t GetLong(KeyView key, int64_t otherwise = 0) const { return Convert(key, otherwise); }
  float GetFloat(KeyView key, float otherwise = 0) const { return Convert(key, otherwise); }
  double GetDouble(KeyView key, double otherwise = 0) const { return Convert(key, otherwise); }
  /// By name, in exactly this spelling, or by number.
  template <class E>
  E GetEnum(KeyView key, E otherwise = E()) const {
    return Convert(key, otherwise);
  }

  size_t Size() const { return _entries.size(); }
  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }

 private:
  friend Value Value::Clone() const;

  template <class T>
  T Convert(KeyView key, T otherwise) const {
    const Value* value = Find(key);
    return value ? value->To<T>().value_or(otherwise) : otherwise;
  }
  size_t Locate(KeyView key) const { return key.Byte < 0 ? Locate(key.Text) : Locate(static_cast<uint8_t>(key.Byte)); }
  size_t Locate(std::string_view key) const;
  size_t Locate(uint8_t key) const;
  void Append(Key&& key, Value&& value);
  void Index();
  void EnterSlot(size_t at);

  std::vector<Entry> _entries;
  /// A hash table, empty while there are few entries. It has each entry's place in `_entries`, plus 1, in the slot of
  /// its key's hash or in the next free one behind.
  std::vector<uint32_t> _slots;
};

#include "engine/type/ValueForm.h"  // IWYU pragma: export

template <class T>
T Dictionary::SafeGet(KeyView key, T otherwise) const {
  const Value& value = (*this)[key];
  if (value.IsNone()) return otherwise;
  if constexpr (std::is_enum_v<T>) {
    const auto* enumerator = value.Peek<EnumValue>();
    return enumerator && enumerator->Type == &EnumOf<T>() ? static_cast<T>(enumerator->Number) : otherwise;
  } else if constexpr (KindOf<T> != ValueKind::None) {
    const T* stored = value.Peek<T>();
    return stored ? *stored : std::move(otherwise);
  } else {
    return value.To<T>().value_or(std::move(otherwise));
  }
}
