#include "engine/type/Type.h"

#include <cxxabi.h>
#include <sys/mman.h>
#include <unistd.h>

#include <typeindex>

#include "engine/type/Describe.h"

namespace {

/// The descriptions by name and by C++ type. Generated files add theirs before `main`; the tables are made on first
/// use.
struct Registry {
  std::vector<const Type& (*)()> typeSources;
  std::vector<const EnumType& (*)()> enumSources;
  std::vector<const Type*> types;
  std::vector<const EnumType*> enums;
  std::unordered_map<std::string_view, const Type*> typesByName;  // none: the short name belongs to several
  std::unordered_map<std::string_view, const EnumType*> enumsByName;
  std::unordered_map<std::type_index, const Type*> typesByInfo;

  template <class T>
  static void AddName(std::unordered_map<std::string_view, const T*>& names, const T* type) {
    names[type->Name] = type;
    const std::string_view shortName = type->Name.substr(type->Name.rfind('.') + 1);
    if (shortName == type->Name) return;
    const auto [known, isNew] = names.try_emplace(shortName, type);
    if (!isNew && known->first != known->second->Name) known->second = nullptr;
  }

  void Fill() {
    for (auto source : typeSources) types.push_back(&source());
    for (auto source : enumSources) enums.push_back(&source());
    typeSources.clear();
    enumSources.clear();
    // Full names first: a class without a namespace keeps its name even when others share it as their short one.
    const auto byDepth = [](const auto* a, const auto* b) {
      return std::ranges::count(a->Name, '.') < std::ranges::count(b->Name, '.');
    };
    std::ranges::stable_sort(types, byDepth);
    std::ranges::stable_sort(enums, byDepth);
    for (const Type* type : types) {
      AddName(typesByName, type);
      typesByInfo.emplace(*type->Info, type);
    }
    for (const EnumType* type : enums) AddName(enumsByName, type);
  }
};

Registry& Unfilled() {
  static Registry registry;
  return registry;
}
Registry& Known() {
  Registry& registry = Unfilled();
  if (!registry.typeSources.empty()) registry.Fill();
  return registry;
}

}  // namespace

Described::Described(const Type& (*type)()) { Unfilled().typeSources.push_back(type); }
Described::Described(const EnumType& (*type)()) { Unfilled().enumSources.push_back(type); }

std::span<const Type* const> AllTypes() { return Known().types; }
std::span<const EnumType* const> AllEnums() { return Known().enums; }

const Type* FindType(std::string_view name) {
  const auto found = Known().typesByName.find(name);
  return found == Known().typesByName.end() ? nullptr : found->second;
}
const Type* FindType(const std::type_info& info) {
  const auto found = Known().typesByInfo.find(info);
  return found == Known().typesByInfo.end() ? nullptr : found->second;
}
const EnumType* FindEnum(std::string_view name) {
  const auto found = Known().enumsByName.find(name);
  return found == Known().enumsByName.end() ? nullptr : found->second;
}

const Type& TypeOf(const Object& object) {
  if (const Type* type = FindType(typeid(object))) return *type;
  // A class that no header declares: the first description among its bases stands for it.
  const auto* info = dynamic_cast<const abi::__si_class_type_info*>(&typeid(object));
  while (info) {
    if (const Type* type = FindType(*info->__base_type)) return *type;
    info = dynamic_cast<const abi::__si_class_type_info*>(info->__base_type);
  }
  return TypeOf<Object>();
}

// ---------------------------------------------------------------- types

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
  if (this == &base || !Is(base)) return false;
  return std::ranges::find(Methods, method, &Method::Name) != Methods.end() ||
         std::ranges::any_of(Bases, [&](const Base& own) { return own.Type().Overrides(method, base); });
}

void Type::CopyFields(const void* from, void* to) const {
  for (const Base& base : Bases) base.Type().CopyFields(base.Cast(const_cast<void*>(from)), base.Cast(to));
  for (const Field& field : Fields) {
    if (field.Copy) field.Copy(from, to);
  }
}

void Type::VisitRefs(void* object, const RefVisitor& visit) const {
  for (const Base& base : Bases) base.Type().VisitRefs(base.Cast(object), visit);
  for (const Field& field : Fields) {
    if (field.VisitRefs) field.VisitRefs(object, visit);
  }
}

template <class Member, class Matches>
static Found<Member> FindMember(const Type& type, void* object, std::vector<Member> Type::*members, Matches matches) {
  for (const Member& member : type.*members) {
    if (matches(member)) return {&member, object};
  }
  for (const Type::Base& base : type.Bases) {
    if (auto found = FindMember(base.Type(), object ? base.Cast(object) : nullptr, members, matches)) return found;
  }
  return {};
}

Found<Field> FindField(const Type& type, void* object, std::string_view name) {
  return FindMember(type, object, &Type::Fields, [=](const Field& field) { return field.Name == name; });
}

Found<Method> FindMethod(const Type& type, void* object, std::string_view name, int count) {
  return FindMember(type, object, &Type::Methods,
                    [=](const Method& method) { return method.Name == name && (count < 0 || method.Count == count); });
}

void* CastObject(const Ref<Object>& object, const Type& type) {
  if (!object.Held()) return nullptr;
  return TypeOf(*object.Held()).Cast(dynamic_cast<void*>(object.Held()), type);
}

bool FillRecord(const std::type_info& info, void* record, const Dictionary& entries) {
  const Type* type = FindType(info);
  if (!type) return false;
  for (const auto& [key, value] : entries) {
    const auto field = FindField(*type, record, key.Text);
    if (!field || !field.Member->Public || !field.Member->Set) continue;
    try {
      field.Member->Set(field.Object, value);
    } catch (const Error& error) {
      Log::Error(std::string(type->Name) + "." + key.Text + " keeps its value. " + error.what());
    }
  }
  return true;
}

// ---------------------------------------------------------------- replacing methods

constexpr int kSlotLength = 5;  // -fpatchable-function-entry=5: one x86 jump

static void WriteCode(char* entry, const unsigned char (&code)[kSlotLength]) {
  const uintptr_t page = sysconf(_SC_PAGESIZE);
  const uintptr_t from = reinterpret_cast<uintptr_t>(entry) & ~(page - 1);
  const uintptr_t length = reinterpret_cast<uintptr_t>(entry) + kSlotLength - from;
  if (mprotect(reinterpret_cast<void*>(from), length, PROT_READ | PROT_WRITE | PROT_EXEC)) {
    throw Error("The system does not let the program change its own code.");
  }
  std::memcpy(entry, code, kSlotLength);
  mprotect(reinterpret_cast<void*>(from), length, PROT_READ | PROT_EXEC);
}

void Replace(const Method& method, decltype(Replacement::Run) run) {
  if (!method.Slot) throw ArgumentError("The method " + std::string(method.Name) + " has no override slot.");
  unsigned char code[kSlotLength] = {0x90, 0x90, 0x90, 0x90, 0x90};
  if (run) {
    const auto distance = static_cast<char*>(method.Enter) - (method.Entry + kSlotLength);
    const auto jump = static_cast<int32_t>(distance);
    code[0] = 0xE9;
    std::memcpy(code + 1, &jump, sizeof jump);
  }
  method.Slot->Body = method.Entry + kSlotLength;
  method.Slot->Run = std::move(run);
  WriteCode(method.Entry, code);
}

std::string NameOf(const std::type_info& info) {
  if (info == typeid(std::string)) return "text";
  char* demangled = abi::__cxa_demangle(info.name(), nullptr, nullptr, nullptr);
  std::string name = demangled ? demangled : info.name();
  std::free(demangled);
  for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}

void describe::LogWrongResult(const Replacement&, const Value& result) {
  Log::Error("A script that replaces a method answered \"" + result.Text() + "\", which is not the method's result.");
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

std::string EnumName(EnumValue value) {
  const auto* enumerator = value.Type->Find(value.Number);
  return enumerator ? std::string(enumerator->Name) : std::to_string(value.Number);
}
