#include "engine/type/Describe.h"

#include <cxxabi.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/type/Log.h"

using namespace describe;

std::string NameOf(const std::type_info& info) {
  if (info == typeid(std::string)) return "text";
  char* demangled = abi::__cxa_demangle(info.name(), nullptr, nullptr, nullptr);
  std::string name = demangled ? demangled : info.name();
  std::free(demangled);
  for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}

/// "Tarn::Utils::LoadToHangar(int)", or the bare name as long as the method has no code.
static std::string NameOf(const Method& method) {
  const std::string name = Error::FunctionAt(method.Entry);
  return name.empty() ? std::string(method.Name) : name;
}

// ---------------------------------------------------------------- references

/// Every `Ref<T>` lies in memory like this one.
static Ref<Object>& AsRef(void* data) { return *static_cast<Ref<Object>*>(data); }

Value AnyRef::Get(const void* data) {
  Object* object = AsRef(const_cast<void*>(data)).Held();
  return Ref<Object>(object, object);
}
bool AnyRef::Set(void* data, const Value& value, void* (*cast)(const Ref<Object>&)) {
  Ref<Object> read;
  if (!Make(&read, value, cast)) return false;
  AsRef(data) = std::move(read);
  return true;
}
bool AnyRef::Make(void* place, const Value& value, void* (*cast)(const Ref<Object>&)) {
  const auto* object = value.Peek<Ref<Object>>();
  void* target = object ? cast(*object) : nullptr;
  if (!target && !value.IsNone()) return false;
  new (place) Ref<Object>(object ? object->Held() : nullptr, static_cast<Object*>(target));
  return true;
}
void AnyRef::End(void* data) { AsRef(data).~Ref(); }
void AnyRef::VisitRefs(void* data, const RefVisitor& visit) { visit(AsRef(data)); }

// ---------------------------------------------------------------- dictionaries in place

/// A number below 256 is a byte key, unless the dictionary has it as a text.
static Dictionary::Key KeyIn(const Dictionary& dictionary, const Value& key) {
  std::string text = key.Text();
  const auto byte = key.Kind() == ValueKind::Text ? std::nullopt : key.To<uint8_t>();
  if (byte && !dictionary.Find(std::string_view(text))) return *byte;
  return text;
}

const ItemsForm describe::DictionaryItemsForm{
    &FormOf<Value>, [](const void* items) { return static_cast<const Dictionary*>(items)->Size(); },
    [](void* items, const Value& key) -> void* {
      const auto& dictionary = *static_cast<const Dictionary*>(items);
      return const_cast<Value*>(dictionary.Find(KeyIn(dictionary, key)));
    },
    [](void* items, const Value& key, const Value& item) {
      auto& dictionary = *static_cast<Dictionary*>(items);
      if (item.IsNone()) {
        dictionary.Remove(KeyIn(dictionary, key));
      } else {
        dictionary.Set(KeyIn(dictionary, key), item);
      }
    },
    [](const void* items) {
      List keys;
      for (const auto& [key, item] : *static_cast<const Dictionary*>(items)) {
        keys.push_back(key.Byte < 0 ? Value(key.Text) : Value(static_cast<uint8_t>(key.Byte)));
      }
      return keys;
    }};

const FieldForm ListForm = FormOf<List>;
const FieldForm DictionaryForm = FormOf<Dictionary>;

// ---------------------------------------------------------------- calls

std::span<const PassForm* const> describe::FormsOf(const Method& method) {
  if (!method.Signature) return {};
  return {method.Signature->Arguments + !method.Static, method.Count};
}

namespace {

/// The arguments of a call, read from values and kept until it has returned.
class Arguments {
 public:
  Arguments(const Method& method, void* self, std::span<const Value> given) : _forms(FormsOf(method)), _self(self) {
    size_t size = Aligned((_forms.size() + 1) * sizeof(void*));
    for (const PassForm* form : _forms) size += Aligned(form->Size);
    if (size > sizeof _near) _far.reset(new std::byte[size]);
    std::byte* place = _far ? _far.get() : _near;
    Places = reinterpret_cast<void**>(place);
    _own = Places;
    if (!method.Static) *_own++ = &_self;
    place += Aligned((_forms.size() + 1) * sizeof(void*));
    for (; _count < _forms.size(); _count++) {
      const PassForm& form = *_forms[_count];
      if (!form.Make(place, given[_count])) {
        End();
        throw InvalidCast(NameOf(method) + " takes " + NameOf(*form.Class) + " as argument " +
                          std::to_string(_count + 1) + ", not \"" + given[_count].Text() + "\".");
      }
      _own[_count] = place;
      place += Aligned(form.Size);
    }
  }
  ~Arguments() { End(); }

  /// Hands back the arguments that the method took by reference.
  void GiveBack(std::span<Value> given) {
    for (size_t i = 0; i < _forms.size(); i++) {
      if (_forms[i]->Set && !_forms[i]->Lent) given[i] = _forms[i]->Get(_own[i]);
    }
  }

  void** Places;

 private:
  static size_t Aligned(size_t size) { return (size + 15) & ~size_t{15}; }
  void End() {
    for (size_t i = 0; i < _count; i++) {
      if (_forms[i]->End) _forms[i]->End(_own[i]);
    }
  }

  std::span<const PassForm* const> _forms;
  void* _self;
  void** _own;        // the arguments' places, behind that of the object
  size_t _count = 0;  // arguments that have been read so far
  alignas(16) std::byte _near[256];
  std::unique_ptr<std::byte[]> _far;
};

}  // namespace

Value Method::Call(void* code, void* self, std::span<Value> arguments) const {
  if (!Signature) throw ArgumentError(NameOf(*this) + " has an argument or a result that no value can hold.");
  if (!code) throw ArgumentError(NameOf(*this) + " is declared, but not written yet.");
  if (arguments.size() < Count) {
    throw ArgumentError(NameOf(*this) + " takes " + std::to_string(Count) + " arguments, not " +
                        std::to_string(arguments.size()) + ".");
  }
  Arguments kept(*this, self, arguments);
  Value result = Signature->Run(code, kept.Places);
  kept.GiveBack(arguments);
  return result;
}

// ---------------------------------------------------------------- overrides

#ifndef __x86_64__
#error "The client is for x86-64 processors alone: this writes a jump of theirs."
#endif
constexpr int kIdleLength = 5;  // -fpatchable-function-entry=5: one x86 jump

void* Method::Body() const { return Slot && Entry ? Entry + kIdleLength : Entry; }

static void WriteCode(char* entry, const std::array<unsigned char, kIdleLength>& code) {
  const uintptr_t page = sysconf(_SC_PAGESIZE);
  const uintptr_t from = reinterpret_cast<uintptr_t>(entry) & ~(page - 1);
  const uintptr_t length = reinterpret_cast<uintptr_t>(entry) + kIdleLength - from;
  if (mprotect(reinterpret_cast<void*>(from), length, PROT_READ | PROT_WRITE | PROT_EXEC)) {
    throw Error("The system does not let the program change its own code.");
  }
  std::memcpy(entry, code.data(), kIdleLength);
  mprotect(reinterpret_cast<void*>(from), length, PROT_READ | PROT_EXEC);
}

void Replace(const Method& method, Substitute substitute) {
  if (!method.Slot) throw ArgumentError(NameOf(method) + " has no override slot.");
  if (!method.Entry) throw ArgumentError(NameOf(method) + " is declared, but not written yet.");
  OverrideSlot& slot = *method.Slot;
  if (!slot.Replaced) {
    slot.Replaced = &method;
    std::memcpy(slot.Idle.data(), method.Entry, kIdleLength);
  }
  if (substitute) {
    slot.Now = std::make_shared<const Substitute>(std::move(substitute));
    std::array<unsigned char, kIdleLength> jump{0xE9};
    const auto distance = static_cast<int32_t>(static_cast<char*>(method.Enter) - (method.Entry + kIdleLength));
    std::memcpy(&jump[1], &distance, sizeof distance);
    WriteCode(method.Entry, jump);
  } else {
    WriteCode(method.Entry, slot.Idle);
    slot.Now = nullptr;
  }
}

bool describe::RunSubstitute(const OverrideSlot& slot, void* const* arguments, const PassForm* result, void* place) {
  const Method& method = *slot.Replaced;
  const std::shared_ptr<const Substitute> substitute = slot.Now;  // the function may end its own override
  const std::span forms = FormsOf(method);
  void* const self = method.Static ? nullptr : **reinterpret_cast<void** const*>(arguments++);

  CallValues made(forms.size(), [&](size_t i) { return forms[i]->Get(arguments[i]); });
  const std::span<Value> values = made;

  Value answer;
  bool done = (*substitute)(self, values, answer);
  if (done && result && !result->Make(place, answer)) {
    Log::Error("The script that replaces " + NameOf(method) + " answered \"" + answer.Text() + "\", which is no " +
               NameOf(*result->Class) + ".");
    done = false;
  }
  // After success the caller gets what the script changed; otherwise the method's own body gets back what was lent.
  for (size_t i = 0; i < forms.size(); i++) {
    if (forms[i]->Set && forms[i]->Lent != done) forms[i]->Set(arguments[i], values[i]);
  }
  return done;
}
