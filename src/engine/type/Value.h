#pragma once
#include <concepts>
#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <variant>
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
/// Lists and dictionaries are shared: the copy of a value is the same list.
using ListRef = std::shared_ptr<List>;
using DictionaryRef = std::shared_ptr<Dictionary>;

/// The description of an enumeration; `tools/describe` writes one for each that a header declares.
template <class E>
const EnumType& EnumOf();

/// An enumerator that keeps its type. It is stored as the integer below it.
struct EnumValue {
  const EnumType* Type;
  int64_t Number;
};

/// A function as a value: whoever has it can call it, whether it was written in C++ or in Lua.
struct Callable {
  virtual ~Callable() = default;
  virtual Value Call(std::span<Value> arguments) = 0;
};
using CallableRef = std::shared_ptr<Callable>;

/// A plain record, or anything else that C++ copies. Scripts reach its fields when its class is described.
struct Record {
  const std::type_info* Class;
  std::shared_ptr<void> Data;
};

/// `tools/describe` writes one for each class that a header declares. `Get` is none for classes that only a source file
/// knows, though headers may name them.
template <class T>
struct Description {
  [[gnu::weak]] static const Type& Get();
};
[[noreturn]] void ThrowNoDescription(const char* function);
template <class T>
const Type& TypeOf() {
  if (!&Description<T>::Get) ThrowNoDescription(__PRETTY_FUNCTION__);
  return Description<T>::Get();
}

/// How a C++ type travels as a Value: `Make` and `Read`. See "engine/type/ValueForm.h".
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
  Text,
  Vector2,
  Vector,
  Quaternion,
  Color,
  Enumeration,
  List,
  Dictionary,
  Object,
  Function,
  Record,
};

/// The one dynamic type: JSON, realtime records, page parameters and script arguments are all made of it. It keeps the
/// exact kind that it was given.
class Value {
 public:
  Value() = default;
  Value(std::nullptr_t) {}
  Value(std::same_as<bool> auto v) : _data(v) {}  // not from pointers
  Value(uint8_t v) : _data(v) {}
  Value(int16_t v) : _data(v) {}
  Value(char16_t v) : _data(v) {}
  Value(int32_t v) : _data(v) {}
  Value(int64_t v) : _data(v) {}
  /// Any other integer is kept in 64 bits.
  template <std::integral I>
    requires(!std::same_as<I, bool>)
  Value(I v) : _data(static_cast<int64_t>(v)) {}
  Value(float v) : _data(v) {}
  Value(double v) : _data(v) {}
  Value(std::string v) : _data(std::move(v)) {}
  Value(std::string_view v) : _data(std::string(v)) {}
  Value(const char* v) : _data(std::string(v)) {}
  Value(glm::vec2 v) : _data(v) {}
  Value(glm::vec3 v) : _data(v) {}
  Value(glm::quat v) : _data(v) {}
  Value(Color v) : _data(v) {}
  Value(List v) : _data(std::make_shared<List>(std::move(v))) {}
  Value(ListRef v);
  Value(Dictionary v);
  Value(DictionaryRef v);
  Value(CallableRef v);
  Value(Record v) : _data(std::move(v)) {}
  Value(EnumValue v) : _data(v) {}
  template <class E>
    requires std::is_enum_v<E>
  Value(E v) : _data(EnumValue{&EnumOf<E>(), static_cast<int64_t>(v)}) {}
  template <class T>
  Value(const Ref<T>& v) : Value(Ref<Object>(v.Held(), v.Held())) {}
  Value(Ref<Object> v);
  template <class T>
    requires ValueForm<T>::Implicit
  Value(const T& v) : Value(ValueForm<T>::Make(v)) {}

  ValueKind Kind() const { return static_cast<ValueKind>(_data.index()); }
  bool IsNone() const { return Kind() == ValueKind::None; }

  /// Strict: the value must be of exactly this storage kind, else InvalidCast; none throws NullReference. Texts, lists,
  /// dictionaries, functions and objects may be none where their type can say so.
  template <class T>
  T As() const {
    return ValueForm<T>::Strict(*this);
  }
  /// Converting: empty when there is no sensible way. Numbers round to the nearest, halves to the even one; texts are
  /// read.
  template <class T>
  std::optional<T> To() const {
    return ValueForm<T>::Read(*this);
  }
  template <class T>
  T To(T otherwise) const {
    return To<T>().value_or(std::move(otherwise));
  }
  /// The text form: "1.5", "True", "(1.0, 2.0, 3.0)", an enumerator's name; none is empty.
  std::string Text() const;

  /// An entry of a list or dictionary, none when it is not there: for walking through parsed data.
  const Value& operator[](std::string_view key) const;
  const Value& operator[](size_t index) const;
  /// The items of a list or dictionary, 0 for all else.
  size_t Size() const;
  /// A deep copy: its lists and dictionaries are its own.
  Value Clone() const;

  /// Same kind and same content. Lists, dictionaries, functions and objects are equal when they are the same one.
  friend bool operator==(const Value& a, const Value& b);

  /// The stored datum when it is exactly of this type, for code that branches on `Kind()`.
  template <class T>
  const T* Peek() const {
    return std::get_if<T>(&_data);
  }

  // What `To` and `As` are made of.
  std::optional<int64_t> ToInteger(int64_t lowest, int64_t highest) const;
  std::optional<double> ToNumber() const;
  /// The stored integer of this kind, plain or below an enumerator; throws.
  int64_t StrictInteger(ValueKind kind) const;
  /// InvalidCast, or NullReference when this is none.
  [[noreturn]] void ThrowCast(std::string_view wanted) const;

 private:
  using Data = std::variant<std::monostate, bool, uint8_t, int16_t, char16_t, int32_t, int64_t, float, double,
                            std::string, glm::vec2, glm::vec3, glm::quat, Color, EnumValue, ListRef, DictionaryRef,
                            Ref<Object>, CallableRef, Record>;
  Data _data;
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
    friend bool operator==(const Key&, const Key&) = default;

    std::string Text;
    int Byte = -1;  // -1: a text key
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
  bool Remove(const Key& key);
  void Clear();

  const Value* Find(std::string_view key) const;
  const Value* Find(uint8_t key) const;
  const Value* Find(const Key& key) const;
  template <class E>
    requires(std::is_enum_v<E> && sizeof(E) == 1)
  const Value* Find(E key) const {
    return Find(static_cast<uint8_t>(key));
  }
  bool Has(const Key& key) const { return Find(key); }

  size_t Size() const { return _entries.size(); }
  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }

 private:
  std::vector<Entry> _entries;
};

#include "engine/type/ValueForm.h"  // IWYU pragma: export
