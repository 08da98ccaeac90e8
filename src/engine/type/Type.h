#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/type/Value.h"

// What the running program knows of its own classes. `tools/describe` writes these descriptions from the headers: see
// ARCHITECTURE.md, "Types".

struct EnumType {
  struct Enumerator {
    std::string_view Name;
    int64_t Number;
  };

  std::string_view Name;  // "TarnGUI.PageType"
  ValueKind Storage;      // the integer below it
  std::vector<Enumerator> Enumerators;

  /// None when no enumerator has this number.
  const Enumerator* Find(int64_t number) const;
  const Enumerator* Find(std::string_view name) const;
};

struct Type;

using RefVisitor = std::function<void(RefBase&)>;

struct Field {
  std::string_view Name;
  bool Public;
  /// None where the field can't be read or written by name: its type has no Value form, or it is constant.
  Value (*Get)(const void* object);
  void (*Set)(void* object, const Value& value);  // converts; throws InvalidCast
  /// Copies the field from one object to another when templates are instantiated; none for callbacks and the like.
  void (*Copy)(const void* from, void* to);
  /// Shows the visitor every reference that the field holds, also inside lists and records; none when it can't hold
  /// any.
  void (*VisitRefs)(void* object, const RefVisitor& visit);
  /// What a `Ref<T>` or a list of them refers to; none for other fields.
  const Type& (*Refers)();
};

/// What runs in a method's place.
struct Replacement {
  /// False when it failed, which it has logged: the method's own body runs then. Never throws.
  std::function<bool(void* self, std::span<Value> arguments, Value& result)> Run;
  /// The method behind its idle bytes: its own body.
  void* Body = nullptr;
};

struct Method {
  std::string_view Name;
  std::string_view Parameters;  // "int,string": tells overloads apart
  uint8_t Count;                // of parameters
  bool Public;
  bool Static;
  /// Where the method begins: the five idle bytes.
  char* Entry;
  /// Calls the code at `entry`, which is `Entry` or a place behind it. Arguments that the method takes by reference
  /// come back changed. `self` is none for static methods.
  Value (*Call)(void* entry, void* self, std::span<Value> arguments);
  /// Takes the calls of a replaced method and hands them to `Slot`. None when the method can't be replaced.
  void* Enter;
  Replacement* Slot;
};

/// Puts a function in the method's place, while the program runs; an empty one gives the method back. Throws
/// ArgumentError when the method has no slot.
void Replace(const Method& method, decltype(Replacement::Run) run);

struct Type {
  struct Base {
    const Type& (*Type)();
    void* (*Cast)(void*);
  };

  std::string_view Name;  // "TarnGUI.MainPage"
  const std::type_info* Info;
  std::vector<Base> Bases;
  std::vector<Field> Fields;
  std::vector<Method> Methods;
  /// Scripts may replace its methods.
  bool Overridable;
  /// The member of this name, also an inherited one; 0 when absent. It orders the components' late updates.
  int LateOrder;
  /// Make one with the default constructor; none when it can't be made so. `Make` is for classes derived from Object.
  Ref<Object> (*Make)();
  std::shared_ptr<void> (*MakeRecord)();

  std::string_view ShortName() const { return Name.substr(Name.rfind('.') + 1); }
  bool Is(const Type& base) const;
  /// The object as its class `base` sees it, none when it isn't one. `object` is seen as this type.
  void* Cast(void* object, const Type& base) const;
  /// Whether this class, or a base of it that itself derives from `base`, declares the method: so the engine knows that
  /// a component has an `Update` of its own.
  bool Overrides(std::string_view method, const Type& base) const;

  // `object` is seen as this type; fields of bases are included.

  /// Copies the public data, as templates are instantiated: no private fields, callbacks or events.
  void CopyFields(const void* from, void* to) const;
  /// Shows the visitor every reference in the fields, public or private.
  void VisitRefs(void* object, const RefVisitor& visit) const;
};

/// A member together with the object as the class that declares it sees it.
template <class M>
struct Found {
  const M* Member = nullptr;
  void* Object = nullptr;
  explicit operator bool() const { return Member; }
};
/// Look in the class itself first, then in its bases.
Found<Field> FindField(const Type& type, void* object, std::string_view name);
Found<Method> FindMethod(const Type& type, void* object, std::string_view name, int count = -1);

/// Of the class that the object really is, or the nearest base that is described.
const Type& TypeOf(const Object& object);
/// By full name, or by a short name that only one class has. None when there is no such class, or several.
const Type* FindType(std::string_view name);
const EnumType* FindEnum(std::string_view name);
std::span<const Type* const> AllTypes();
std::span<const EnumType* const> AllEnums();

/// For the generated descriptions: makes them known by name.
struct Described {
  explicit Described(const Type& (*type)());
  explicit Described(const EnumType& (*type)());
};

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
