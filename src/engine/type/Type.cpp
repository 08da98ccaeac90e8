#include "engine/type/Type.h"

#include <cxxabi.h>

#include "engine/type/Describe.h"
#include "engine/type/HeaderOf.h"

using describe::Described;

// ---------------------------------------------------------------- finding classes

namespace {

/// The descriptions by name and by C++ type, complete before `main`.
struct Registry {
  template <class T>
  struct Names {
    std::vector<const T*> all;
    std::unordered_map<std::string_view, const T*> byName;
    std::unordered_map<std::string_view, const T*> byShortName;  // none when several types share the name

    void Add(const T* type, std::string_view shortName) {
      all.push_back(type);
      byName.emplace(type->Name, type);
      const auto [known, isNew] = byShortName.emplace(shortName, type);
      if (!isNew) known->second = nullptr;
    }
    const T* Find(std::string_view name) const {
      if (const auto found = byName.find(name); found != byName.end()) return found->second;
      const auto found = byShortName.find(name);
      return found == byShortName.end() ? nullptr : found->second;
    }
  };

  Registry() { typesByInfo.max_load_factor(0.25f); }  // searched all the time: colliding keys would double the cost

  Names<Type> types;
  Names<EnumType> enums;
  std::unordered_map<const std::type_info*, const Type*> typesByInfo;
  std::unordered_map<const Type*, std::string_view> headers;
  std::vector<const Type*> functions;

  /// Adds the bases, too, since nothing else tells of class templates.
  void Add(const Type& type) {
    if (!typesByInfo.emplace(type.Info, &type).second) return;
    types.Add(&type, type.ShortName());
    for (const Type::Base& base : type.Bases) Add(base.Type());
  }
};

Registry& Known() {
  static Registry* registry = new Registry;  // never destroyed: destructors log the names of their classes
  return *registry;
}

std::string_view AfterLast(std::string_view name, char mark) { return name.substr(name.rfind(mark) + 1); }

}  // namespace

Described::Described(std::span<const Type> types, std::span<const std::string_view> headers,
                     std::span<const Enum> enums, const ::Type* functions) {
  for (size_t i = 0; i < types.size(); ++i) {
    const ::Type& type = types[i]();
    Known().Add(type);
    Known().headers[&type] = headers[i];
  }
  for (const Enum type : enums) Known().enums.Add(&type(), AfterLast(type().Name, '.'));
  if (functions) Known().functions.push_back(functions);
}

std::string_view HeaderOf(const Type& type) {
  const auto header = Known().headers.find(&type);
  return header == Known().headers.end() ? "" : header->second;
}
std::span<const Type* const> AllTypes() { return Known().types.all; }
std::span<const EnumType* const> AllEnums() { return Known().enums.all; }
std::span<const Type* const> AllFunctions() { return Known().functions; }
const Type* FindType(std::string_view name) { return Known().types.Find(name); }
const EnumType* FindEnum(std::string_view name) { return Known().enums.Find(name); }

const Type& NeedType(std::string_view name) {
  if (const Type* type = FindType(name)) return *type;
  throw ArgumentError("There is no class \"" + std::string(name) + "\", or several have this name.");
}

const Type& Argument<const Type&>::Pass(std::string& kept) { return NeedType(kept); }
Value Argument<const Type&>::Make(const Type& v) { return v.Name; }

const Type* FindType(const std::type_info& info) {
  const auto found = Known().typesByInfo.find(&info);
  return found == Known().typesByInfo.end() ? nullptr : found->second;
}

/// For a class that only a source file declares: the nearest base that a header declares.
static const Type* NearestType(const std::type_info& info) {
  if (const Type* type = FindType(info)) return type;
  if (const auto* derived = dynamic_cast<const abi::__si_class_type_info*>(&info))
    return NearestType(*derived->__base_type);
  if (const auto* derived = dynamic_cast<const abi::__vmi_class_type_info*>(&info)) {
    for (unsigned i = 0; i < derived->__base_count; i++) {
      const Type* type = NearestType(*derived->__base_info[i].__base_type);
      if (type && type->Is(TypeOf<Object>())) return type;
    }
  }
  return nullptr;
}

void ThrowNoDescription(const char* function) {
  throw ArgumentError("There is no description of a class that no header declares: " + std::string(function) + ".");
}

const Type& TypeOf(const Object& object) { return *NearestType(typeid(object)); }

// ---------------------------------------------------------------- members

Value Field::Get(const void* object) const {
  if (!Form->Get) throw InvalidCast("The field " + std::string(Name) + " has no form that could be read by name.");
  return Form->Get(Place(const_cast<void*>(object)));
}
void Field::Set(void* object, const Value& value) const {
  if (!Form->Set) throw InvalidCast("The field " + std::string(Name) + " can't be set by name.");
  if (!Form->Set(Place(object), value)) {
    throw InvalidCast("The field " + std::string(Name) + " takes " + NameOf(*Form->Class) + ", not \"" + value.Text() +
                      "\".");
  }
}

std::string_view Type::ShortName() const {
  const size_t template_ = Name.find('<');
  return AfterLast(Name.substr(0, template_), '.').data() == Name.data() ? Name
                                                                         : Name.substr(Name.rfind('.', template_) + 1);
}

/// Without a hash class of our own, the standard library compares a few names one by one instead of hashing.
struct NameHash {
  size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};

/// All members by name, and what is done with whole objects as a few plain steps.
struct Type::Members {
  template <class M>
  struct Entry {
    const M* member;
    ptrdiff_t offset;  // of the declaring class
    const Type* owner;
    int next = -1;  // the next one of the same name, in the order of the search
  };
  template <class M>
  struct Index {
    std::vector<Entry<M>> entries;
    std::unordered_map<std::string_view, std::pair<int, int>, NameHash> byName;  // first and last

    void Add(const Entry<M>& entry) {
      const int place = static_cast<int>(entries.size());
      entries.push_back(entry);
      const auto [known, isNew] = byName.emplace(entry.member->Name, std::pair(place, place));
      if (!isNew) entries[std::exchange(known->second.second, place)].next = place;
    }
    const Entry<M>* Find(std::string_view name) const {
      const auto found = byName.find(name);
      return found == byName.end() ? nullptr : &entries[found->second.first];
    }
    const Entry<M>* Next(const Entry<M>* entry) const { return entry->next < 0 ? nullptr : &entries[entry->next]; }
  };
  struct Copy {
    ptrdiff_t offset;
    void (*copy)(const void* from, void* to);
  };
  struct Visit {
    size_t offset;
    void (*visit)(void* field, const RefVisitor& visitor);
  };

  Index<Field> fields;
  Index<Method> methods;
  std::vector<Copy> copies;
  std::vector<Visit> visits;

  explicit Members(const Type& type) { Add(type, 0); }

  void Add(const Type& type, ptrdiff_t offset) {
    if (type.CopyOwn) copies.push_back({offset, type.CopyOwn});
    for (const Field& field : type.Fields) {
      fields.Add({&field, offset, &type});
      if (!field.Static && field.Form->VisitRefs) visits.push_back({offset + field.Offset, field.Form->VisitRefs});
    }
    for (const Method& method : type.Methods) methods.Add({&method, offset, &type});
    for (const Base& base : type.Bases) Add(base.Type(), offset + base.Offset);
  }
};

const Type::Members& Type::All() const {
  if (const Members* known = Known.load(std::memory_order_acquire)) return *known;
  auto made = std::make_unique<const Members>(*this);
  const Members* known = nullptr;  // another thread may have been faster
  return Known.compare_exchange_strong(known, made.get()) ? *made.release() : *known;
}

bool Type::Is(const Type& base) const {
  if (this == &base) return true;
  return std::ranges::any_of(Bases, [&](const Base& own) { return own.Type().Is(base); });
}

void* Type::Cast(void* object, const Type& base) const {
  if (this == &base) return object;
  for (const Base& own : Bases) {
    if (void* found = own.Type().Cast(own.Cast(object), base)) return found;
  }
  return nullptr;
}

bool Type::Overrides(std::string_view method, const Type& base) const {
  const auto& methods = All().methods;
  for (const auto* entry = methods.Find(method); entry; entry = methods.Next(entry)) {
    if (entry->owner != &base && entry->owner->Is(base)) return true;
  }
  return false;
}

void Type::CopyFields(const void* from, void* to) const {
  for (const auto& [offset, copy] : All().copies) {
    copy(static_cast<const char*>(from) + offset, static_cast<char*>(to) + offset);
  }
}

void Type::VisitRefs(void* object, const RefVisitor& visitor) const {
  for (const auto& [offset, visit] : All().visits) visit(static_cast<char*>(object) + offset, visitor);
}

template <class M>
static Found<M> At(const Type::Members::Entry<M>* entry, const M* member, void* object) {
  return {member, object ? static_cast<char*>(object) + entry->offset : nullptr};
}

Found<Field> FindField(const Type& type, void* object, std::string_view name) {
  const auto* entry = type.All().fields.Find(name);
  return entry ? At(entry, entry->member, object) : Found<Field>();
}

Found<Method> FindMethod(const Type& type, void* object, std::string_view name, int count) {
  const auto& methods = type.All().methods;
  for (const auto* entry = methods.Find(name); entry; entry = methods.Next(entry)) {
    for (const Method* method = entry->member; method; method = method->Shorter) {
      if (count < 0 || method->Count == count) return At(entry, method, object);
    }
  }
  return {};
}

Found<Method> MethodAt(const Type& type, void* object, const void* entry) {
  for (const auto& known : type.All().methods.entries) {
    if (known.member->Entry == entry) return At(&known, known.member, object);
  }
  return {};
}

void* CastObject(const Ref<Object>& object, const Type& type) {
  if (!object.Held()) return nullptr;
  return TypeOf(*object.Held()).Cast(dynamic_cast<void*>(object.Held()), type);
}

bool FillRecord(const std::type_info& info, void* record, const Dictionary& entries) {
  const Type* type = FindType(info);
  if (!type) return false;
  if (RecordReader::Active) {
    RecordReader::Active->Fill(*type, record, entries);
    return true;
  }
  for (const auto& [key, value] : entries) {
    const auto field = FindField(*type, record, key.Text);
    if (!field || !field.Member->Public || field.Member->Static || !field.Member->Form->Set) continue;
    try {
      field.Member->Set(field.Object, value);
    } catch (const Error& error) {
      Log::Error(std::string(type->Name) + "." + key.Text + " keeps its value. " + error.what());
    }
  }
  return true;
}

// ---------------------------------------------------------------- enumerations

const EnumType::Enumerator* EnumType::Find(int64_t number) const {
  const auto found = std::ranges::find(Enumerators, number, &Enumerator::Number);
  return found == Enumerators.end() ? nullptr : &*found;
}
const EnumType::Enumerator* EnumType::Find(std::string_view name) const {
  const auto found = std::ranges::find(Enumerators, name, &Enumerator::Name);
  return found == Enumerators.end() ? nullptr : &*found;
}

const EnumType& UnnamedEnum(const std::type_info& info, size_t size) {
  struct Unnamed {
    Unnamed(const std::type_info& info, ValueKind storage) : name(NameOf(info)), type{name, storage, {}} {}
    const std::string name;
    const EnumType type;
  };
  static std::mutex lock;
  static auto& known = *new std::unordered_map<const std::type_info*, Unnamed>;
  const ValueKind storage = size == 1   ? ValueKind::Byte
                            : size == 2 ? ValueKind::Int16
                            : size == 4 ? ValueKind::Int32
                                        : ValueKind::Int64;
  const std::lock_guard guard(lock);
  return known.try_emplace(&info, info, storage).first->second.type;
}

std::string EnumName(EnumValue value) {
  const auto* enumerator = value.Type->Find(value.Number);
  return enumerator ? std::string(enumerator->Name) : std::to_string(value.Number);
}
