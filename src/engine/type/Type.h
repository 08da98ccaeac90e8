#pragma once
#include <array>
#include <atomic>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/type/Value.h"

// What the running program knows of its own classes. `tools/describe` writes these descriptions from the headers: see
// ARCHITECTURE.md, "Types".

struct EnumType {
  struct Enumerator {
    std::string_view Name;
    int64_t Number;
  };

  std::string_view Name;  // "TarnGUI.PageType"
  ValueKind Storage;      // its underlying integer
  std::span<const Enumerator> Enumerators;

  /// None when no enumerator has this number.
  const Enumerator* Find(int64_t number) const;
  const Enumerator* Find(std::string_view name) const;
};

struct Type;
struct ItemsForm;
namespace describe {
struct Signature;
}

// ---------------------------------------------------------------- members

/// Is shown the references of an object; the weak ones only with `SeesWeak`, and then as if they were strong.
struct RefVisitor : std::function<void(RefBase&)> {
  using function::function;
  bool SeesWeak = false;
  /// What callbacks, lists and other values refer to can't be seen, so they are emptied as a whole.
  bool EmptiesOthers = false;
};

/// What can be done with the fields of one C++ type. A function is none where the type does not allow it.
struct FieldForm {
  const std::type_info* Class = nullptr;  // none when only the field's name is known
  Value (*Get)(const void* field) = nullptr;
  bool (*Set)(void* field, const Value& value) = nullptr;  // converts; false when that can't be done
  /// Shows the visitor every reference that the field holds, also inside lists and records.
  void (*VisitRefs)(void* field, const RefVisitor& visit) = nullptr;
  /// What a `Ref<T>` or a list of them refers to.
  const Type& (*Refers)() = nullptr;

  // For what scripts change in its place; none for plain values.
  const Type* (*Members)() = nullptr;  // of a record or event; gives none when no header declares its class
  const ItemsForm* Items = nullptr;    // of a list or dictionary

  /// The base that the field's class names as `Common`. The field can be used as this base in its place: so code that
  /// doesn't know Property<int> finds the properties of a class.
  const std::type_info* Common = nullptr;
};

/// What can be done with the items of one type of list or dictionary. The keys of a list are numbers from 0.
struct ItemsForm {
  const FieldForm* Item;
  size_t (*Size)(const void* items);
  /// Where the item lies until the next change; none when it is not there.
  void* (*At)(void* items, const Value& key);
  /// The place behind a list's end adds an item. Setting none removes a dictionary's item, or the last one of a list.
  void (*Set)(void* items, const Value& key, const Value& item);
  List (*Keys)(const void* items);  // none for lists
};
/// The forms of the list and the dictionary that a Value holds.
extern const FieldForm ListForm, DictionaryForm;

struct Field {
  std::string_view Name;
  const FieldForm* Form;
  size_t Offset;  // in the object
  void* Static;   // where a static field lies, none for the others
  bool Public;

  /// Both throw InvalidCast where the field can't be read or written by name.
  Value Get(const void* object) const;
  void Set(void* object, const Value& value) const;
  void* Place(void* object) const { return Static ? Static : static_cast<char*>(object) + Offset; }
};

/// Runs in a method's place. False when it failed, which it has logged: the method's own body runs then. Never throws.
using Substitute = std::function<bool(void* self, std::span<Value> arguments, Value& result)>;

struct Method;
/// Where a method keeps what replaces it.
struct OverrideSlot {
  std::shared_ptr<const Substitute> Now;
  const Method* Replaced = nullptr;
  std::array<unsigned char, 5> Idle{};  // the bytes that the jump overwrites
};

struct Method {
  std::string_view Name;
  std::string_view Parameters;  // "int,string": tells overloads apart
  uint8_t Count;                // of parameters
  bool Public;
  bool Static;
  bool Abstract;  // only derived classes have a body
  /// Where the method begins: the idle bytes. None as long as nobody has written its body.
  char* Entry;
  /// None when an argument or the result has no form as a value.
  const describe::Signature* Signature;
  /// Takes the calls of a replaced method and hands them to `Slot`. Both are none when scripts can't replace the
  /// method.
  void* Enter;
  OverrideSlot* Slot;
  /// The same method without its last argument, where that has a default.
  const Method* Shorter;

  /// Calls `code`, which is `Entry` or `Body()`. Arguments that the method takes by reference come back changed. `self`
  /// is none for static methods.
  Value Call(void* code, void* self, std::span<Value> arguments) const;
  /// The method's own code behind the idle bytes: runs also while the method is replaced.
  void* Body() const;
};

/// Puts a function in the method's place, while the program runs; an empty one gives the method back. Throws
/// ArgumentError when the method has no slot.
void Replace(const Method& method, Substitute substitute);

// ---------------------------------------------------------------- classes

struct Type {
  struct Base {
    const Type& (*Type)();
    ptrdiff_t Offset;  // in the derived object
    void* Cast(void* object) const { return static_cast<char*>(object) + Offset; }
  };

  std::string_view Name;  // "TarnGUI.MainPage"
  const std::type_info* Info;
  std::span<const Base> Bases;
  std::span<const Field> Fields;  // its own, in the order of the header
  std::span<const Method> Methods;
  /// Scripts may replace its methods.
  bool Overridable;
  /// The constant `LateOrder` of the class or its bases, 0 when there is none. It orders the components' late updates.
  int LateOrder;
  /// Copies its own public data; `CopyFields` copies that of the bases, too.
  void (*CopyOwn)(const void* from, void* to);
  /// Make an object by the default constructor; none if that can't be done. `Make` is for classes derived from Object.
  Ref<Object> (*Make)();
  std::shared_ptr<void> (*MakeRecord)();

  std::string_view ShortName() const;
  bool Is(const Type& base) const;
  /// Whether this class, or a base of it that itself derives from `base`, declares the method: so the engine knows that
  /// a component has an `Update` of its own.
  bool Overrides(std::string_view method, const Type& base) const;

  // Below, `object` is the address of an object as this type.

  /// The object as its class `base` sees it, none when it isn't one.
  void* Cast(void* object, const Type& base) const;
  /// Copies the public data, with that of the bases, as templates are instantiated.
  void CopyFields(const void* from, void* to) const;
  /// Shows the visitor every reference in the fields, public or private.
  void VisitRefs(void* object, const RefVisitor& visit) const;

  struct Members;
  /// Its own members and the inherited ones, for quick searches; made when first asked for.
  const Members& All() const;
  mutable std::atomic<const Members*> Known = nullptr;
};

/// A member, and the object's address as the class that declares the member.
template <class M>
struct Found {
  const M* Member = nullptr;
  void* Object = nullptr;
  explicit operator bool() const { return Member; }
};
/// Look in the class itself first, then in its bases. `object` may be none for static members, or just to ask.
Found<Field> FindField(const Type& type, void* object, std::string_view name);
Found<Method> FindMethod(const Type& type, void* object, std::string_view name, int count = -1);
/// The method whose code begins at `entry`.
Found<Method> MethodAt(const Type& type, void* object, const void* entry);

/// The description of the object's real class, or of its nearest base that has one.
const Type& TypeOf(const Object& object);
/// By full name, or by a short name that only one class has. None when there is no such class, or several.
const Type* FindType(std::string_view name);
/// The same, but throws ArgumentError.
const Type& NeedType(std::string_view name);
const EnumType* FindEnum(std::string_view name);
std::span<const Type* const> AllTypes();
std::span<const EnumType* const> AllEnums();
/// The free functions and constants that scripts see, as static members of types without a name.
std::span<const Type* const> AllFunctions();

// ---------------------------------------------------------------- enumerations by name

enum class EnumText { Exact, AnyCase, NamesOnly };

/// The enumerator's name, or the number when it has none.
std::string EnumName(EnumValue value);
template <class E>
std::string EnumName(E value) {
  return EnumName(EnumValue{&EnumOf<E>(), static_cast<int64_t>(value)});
}
std::optional<int64_t> ParseEnum(const EnumType& type, std::string_view text, EnumText rule);
/// `Exact` and `AnyCase` also take a decimal number that fits the storage.
template <class E>
std::optional<E> ParseEnum(std::string_view text, EnumText rule = EnumText::Exact) {
  const auto number = ParseEnum(EnumOf<E>(), text, rule);
  return number ? std::optional(static_cast<E>(*number)) : std::nullopt;
}
