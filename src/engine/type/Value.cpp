#include "engine/type/Value.h"

#include <charconv>
#include <random>

#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

// ---------------------------------------------------------------- storage

template <class T>
void Shared<T>::ThrowNone() {
  throw NullReference("There is no list or dictionary here.");
}
template class Shared<List>;
template class Shared<Dictionary>;

Value::Value(List v) : Value(std::make_shared<List>(std::move(v))) {}
Value::Value(std::shared_ptr<List> v) {
  if (v) Keep<ListRef>(std::move(v));
}
Value::Value(Dictionary v) : Value(std::make_shared<Dictionary>(std::move(v))) {}
Value::Value(std::shared_ptr<Dictionary> v) {
  if (v) Keep<DictionaryRef>(std::move(v));
}
Value::Value(Ref<Object> v) {
  if (v.Held()) Keep<Ref<Object>>(std::move(v));
}
Value::Value(CallableRef v) {
  if (v) Keep<CallableRef>(std::move(v));
}
std::shared_ptr<void> ShareData(void* data, void (*end)(void* data)) { return {data, end}; }
Value::Value(Record v) { Keep<Record>(std::make_shared<const Record>(std::move(v))); }

template <class F>
inline auto Value::Visit(F f) const {
  switch (_kind) {
    case ValueKind::None:
      return f(nullptr);
    case ValueKind::Bool:
      return f(Held<bool>());
    case ValueKind::Byte:
      return f(Held<uint8_t>());
    case ValueKind::Int16:
      return f(Held<int16_t>());
    case ValueKind::Char16:
      return f(Held<char16_t>());
    case ValueKind::Int32:
      return f(Held<int32_t>());
    case ValueKind::Int64:
      return f(Held<int64_t>());
    case ValueKind::Float:
      return f(Held<float>());
    case ValueKind::Double:
      return f(Held<double>());
    case ValueKind::Vector2:
      return f(Held<glm::vec2>());
    case ValueKind::Vector:
      return f(Held<glm::vec3>());
    case ValueKind::Quaternion:
      return f(Held<glm::quat>());
    case ValueKind::Color:
      return f(Held<Color>());
    case ValueKind::Enumeration:
      return f(Held<EnumValue>());
    case ValueKind::Text:
      return f(Held<std::string>());
    case ValueKind::List:
      return f(Held<ListRef>());
    case ValueKind::Dictionary:
      return f(Held<DictionaryRef>());
    case ValueKind::Object:
      return f(Held<Ref<Object>>());
    case ValueKind::Function:
      return f(Held<CallableRef>());
    case ValueKind::Record:
      return f(Held<Record>());
  }
  __builtin_unreachable();
}

void Value::Share(const Value& other) {
  other.Visit([this]<class T>(const T& held) { new (_data) T(held); });
}

void Value::Release() {
  Visit([]<class T>(const T& held) { held.~T(); });
}

// ---------------------------------------------------------------- strict reading

void Value::ThrowCast(std::string_view wanted) const {
  if (IsNone()) throw NullReference("There is no value where " + std::string(wanted) + " is needed.");
  throw InvalidCast("\"" + Text() + "\" (" + EnumName(_kind) + ") can't be read as " + std::string(wanted) + ".");
}

int64_t Value::StrictInteger(ValueKind kind) const {
  const auto* enumerator = Peek<EnumValue>();
  if (_kind != kind && !(enumerator && enumerator->Type->Storage == kind)) ThrowCast(EnumName(kind));
  return *ToInteger(std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max());
}

// ---------------------------------------------------------------- conversions

std::optional<int64_t> Value::ToInteger(int64_t lowest, int64_t highest) const {
  const auto fitting = [=](int64_t v) { return v >= lowest && v <= highest ? std::optional(v) : std::nullopt; };
  switch (_kind) {
    case ValueKind::None:
      return fitting(0);
    case ValueKind::Bool:
      return fitting(Held<bool>());
    case ValueKind::Byte:
      return fitting(Held<uint8_t>());
    case ValueKind::Int16:
      return fitting(Held<int16_t>());
    case ValueKind::Char16:
      return fitting(Held<char16_t>());
    case ValueKind::Int32:
      return fitting(Held<int32_t>());
    case ValueKind::Int64:
      return fitting(Held<int64_t>());
    case ValueKind::Enumeration:
      return fitting(Held<EnumValue>().Number);
    case ValueKind::Float:
    case ValueKind::Double: {
      const double number = std::nearbyint(*ToNumber<double>());  // halves to the even one
      constexpr double limit = 0x1p63;
      return number >= -limit && number < limit ? fitting(static_cast<int64_t>(number)) : std::nullopt;
    }
    case ValueKind::Text: {
      const auto number = ParseNumber<int64_t>(*Peek<std::string>());
      return number ? fitting(*number) : std::nullopt;
    }
    default:
      return {};
  }
}

template <std::floating_point T>
std::optional<T> Value::ToNumber() const {
  switch (_kind) {
    case ValueKind::Float:
      return static_cast<T>(Held<float>());
    case ValueKind::Double:
      return static_cast<T>(Held<double>());
    case ValueKind::Text:
      return ParseNumber<T>(*Peek<std::string>());
    case ValueKind::Char16:
      return {};
    default: {
      const auto integer = ToInteger(std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max());
      return integer ? std::optional(static_cast<T>(*integer)) : std::nullopt;
    }
  }
}
template std::optional<float> Value::ToNumber<float>() const;
template std::optional<double> Value::ToNumber<double>() const;

std::optional<bool> ValueForm<bool>::Read(const Value& value) {
  if (const auto* text = value.Peek<std::string>()) {
    if (EqualsAnyCase(Trim(*text), "true")) return true;
    if (EqualsAnyCase(Trim(*text), "false")) return false;
    return {};
  }
  const auto number = value.ToNumber<double>();
  return number ? std::optional(*number != 0) : std::nullopt;
}

std::optional<char16_t> ReadCharacter(const Value& value) {
  if (const auto* text = value.Peek<std::string>()) {
    const std::u16string units = ToUtf16(*text);
    return units.size() == 1 ? std::optional(units[0]) : std::nullopt;
  }
  const auto code = value.ToInteger(0, 0xFFFF);
  return code ? std::optional(static_cast<char16_t>(*code)) : std::nullopt;
}

/// The numbers of a list, or of a text: "(1.0, 2.0)" or "1,2".
template <size_t N>
static std::optional<std::array<float, N>> ReadNumbers(const Value& value, size_t needed = N) {
  std::array<float, N> numbers{};
  numbers[N - 1] = 1;  // a colour's opacity, where it may be left out
  size_t count = 0;
  const auto add = [&](std::optional<float> number) {
    if (!number || count == N) return false;
    numbers[count++] = *number;
    return true;
  };
  if (const auto* text = value.Peek<std::string>()) {
    std::string_view rest = Trim(*text);
    if (rest.starts_with('(') && rest.ends_with(')')) rest = rest.substr(1, rest.size() - 2);
    for (std::string_view part : Split(rest, ',')) {
      if (!add(ParseNumber<float>(part))) return {};
    }
  } else {
    for (const Value& item : value.Items()) {
      if (!add(item.To<float>())) return {};
    }
  }
  return count >= needed ? std::optional(numbers) : std::nullopt;
}

std::optional<glm::vec2> ValueForm<glm::vec2>::Read(const Value& value) {
  if (const auto* same = value.Peek<glm::vec2>()) return *same;
  const auto n = ReadNumbers<2>(value);
  return n ? std::optional(glm::vec2((*n)[0], (*n)[1])) : std::nullopt;
}
std::optional<glm::vec3> ValueForm<glm::vec3>::Read(const Value& value) {
  if (const auto* same = value.Peek<glm::vec3>()) return *same;
  const auto n = ReadNumbers<3>(value);
  return n ? std::optional(glm::vec3((*n)[0], (*n)[1], (*n)[2])) : std::nullopt;
}
std::optional<glm::quat> ValueForm<glm::quat>::Read(const Value& value) {
  if (const auto* same = value.Peek<glm::quat>()) return *same;
  const auto n = ReadNumbers<4>(value);
  return n ? std::optional(glm::quat((*n)[3], (*n)[0], (*n)[1], (*n)[2])) : std::nullopt;
}
std::optional<Color> ValueForm<Color>::Read(const Value& value) {
  if (const auto* same = value.Peek<Color>()) return *same;
  if (const auto* text = value.Peek<std::string>(); text && text->starts_with('#')) {
    uint32_t bits;
    const char* end = text->data() + text->size();
    const auto [read, error] = std::from_chars(text->data() + 1, end, bits, 16);
    if (error != std::errc() || read != end || (text->size() != 7 && text->size() != 9)) return {};
    if (text->size() == 7) bits = bits << 8 | 0xFF;
    const auto part = [=](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255.0f; };
    return Color{part(24), part(16), part(8), part(0)};
  }
  const auto n = ReadNumbers<4>(value, 3);
  return n ? std::optional(Color{(*n)[0], (*n)[1], (*n)[2], (*n)[3]}) : std::nullopt;
}

static std::pair<int64_t, int64_t> StorageRange(ValueKind storage) {
  switch (storage) {
    case ValueKind::Byte:
      return {0, 255};
    case ValueKind::Int16:
      return {INT16_MIN, INT16_MAX};
    case ValueKind::Int32:
      return {INT32_MIN, INT32_MAX};
    default:
      return {INT64_MIN, INT64_MAX};
  }
}

std::optional<int64_t> ParseEnum(const EnumType& type, std::string_view text, EnumText rule) {
  if (rule != EnumText::NamesOnly) text = Trim(text);
  for (const auto& enumerator : type.Enumerators) {
    if (rule == EnumText::AnyCase ? EqualsAnyCase(enumerator.Name, text) : enumerator.Name == text)
      return enumerator.Number;
  }
  if (rule == EnumText::NamesOnly) return {};
  const auto number = ParseNumber<int64_t>(text);
  const auto [lowest, highest] = StorageRange(type.Storage);
  return number && *number >= lowest && *number <= highest ? number : std::nullopt;
}

std::optional<int64_t> ReadEnum(const EnumType& type, const Value& value) {
  switch (value.Kind()) {
    case ValueKind::Enumeration:
      if (value.Peek<EnumValue>()->Type == &type) return value.Peek<EnumValue>()->Number;
      break;
    case ValueKind::Byte:
    case ValueKind::Int16:
    case ValueKind::Int32:
    case ValueKind::Int64: {
      const auto [lowest, highest] = StorageRange(type.Storage);
      return value.ToInteger(lowest, highest);
    }
    case ValueKind::List: {  // flags
      int64_t all = 0;
      for (size_t i = 0; i < value.Size(); i++) {
        const auto one = ReadEnum(type, value[i]);
        if (!one) return {};
        all |= *one;
      }
      return all;
    }
    default:
      break;
  }
  return ParseEnum(type, value.Text(), EnumText::Exact);
}

// ---------------------------------------------------------------- text, content

static std::string NumberList(std::initializer_list<float> numbers, int decimals) {
  std::string text = "(";
  for (float number : numbers) text += (text.size() > 1 ? ", " : "") + FixedText(number, decimals);
  return text + ")";
}

/// What the `ToString` of the object's class returns, or the name of the class.
static std::string ObjectText(const Type& type, void* object) {
  const auto toString = FindMethod(type, object, "ToString", 0);
  if (!toString || !toString.Member->Public || toString.Member->Static) return std::string(type.Name);
  return toString.Member->Call(toString.Member->Entry, toString.Object, {}).Text();
}

namespace {
struct TextWriter {
  std::string operator()(std::nullptr_t) const { return ""; }
  std::string operator()(bool v) const { return v ? "True" : "False"; }
  std::string operator()(char16_t v) const { return ToUtf8({&v, 1}); }
  std::string operator()(std::integral auto v) const { return std::to_string(v); }
  std::string operator()(std::floating_point auto v) const { return NumberText(v); }
  std::string operator()(glm::vec2 v) const { return NumberList({v.x, v.y}, 1); }
  std::string operator()(glm::vec3 v) const { return NumberList({v.x, v.y, v.z}, 1); }
  std::string operator()(glm::quat v) const { return NumberList({v.x, v.y, v.z, v.w}, 1); }
  std::string operator()(Color v) const { return NumberList({v.r, v.g, v.b, v.a}, 3); }
  std::string operator()(EnumValue v) const { return EnumName(v); }
  std::string operator()(const std::shared_ptr<const std::string>& v) const { return *v; }
  std::string operator()(const ListRef&) const { return "List"; }
  std::string operator()(const DictionaryRef&) const { return "Dictionary"; }
  std::string operator()(const Ref<Object>& v) const {
    return v ? ObjectText(TypeOf(*v), dynamic_cast<void*>(v.Get())) : "";
  }
  std::string operator()(const CallableRef&) const { return "Function"; }
  std::string operator()(const std::shared_ptr<const Record>& v) const {
    const Type* type = FindType(*v->Class);
    return type ? ObjectText(*type, v->Data.get()) : NameOf(*v->Class);
  }
};
}  // namespace

std::string Value::Text() const { return Visit(TextWriter()); }

static const Value none = nullptr;

const Value& Value::operator[](KeyView key) const {
  const auto* list = Peek<ListRef>();
  return list && key.Byte >= 0 ? (*this)[static_cast<size_t>(key.Byte)] : Entries()[key];
}
const Value& Value::operator[](size_t index) const {
  const List& items = Items();
  return index < items.size() ? items[index] : none;
}

const List& Value::Items() const {
  static const List empty;
  const auto* list = Peek<ListRef>();
  return list ? **list : empty;
}
const Dictionary& Value::Entries() const {
  static const Dictionary empty;
  const auto* entries = Peek<DictionaryRef>();
  return entries ? **entries : empty;
}
size_t Value::Size() const { return Items().size() + Entries().Size(); }

Value Value::Clone() const {
  if (_kind == ValueKind::List) {
    List copy;
    copy.reserve(Items().size());
    for (const Value& item : Items()) copy.push_back(item.Clone());
    return copy;
  }
  if (_kind == ValueKind::Dictionary) {
    Dictionary copy = Entries();
    for (auto& [key, value] : copy._entries) value = value.Clone();
    return copy;
  }
  return *this;
}

bool operator==(const Value& a, const Value& b) {
  if (a._kind != b._kind) return false;
  return a.Visit([&]<class T>(const T& own) {
    if constexpr (std::is_same_v<T, std::nullptr_t>) {
      return true;
    } else {
      const T& other = *std::launder(reinterpret_cast<const T*>(b._data));
      if constexpr (std::is_same_v<T, std::shared_ptr<const std::string>>) {
        return *own == *other;
      } else if constexpr (std::is_same_v<T, EnumValue>) {
        return own.Type == other.Type && own.Number == other.Number;
      } else if constexpr (std::is_same_v<T, std::shared_ptr<const Record>>) {
        return own->Data == other->Data;
      } else {
        return own == other;
      }
    }
  });
}

// ---------------------------------------------------------------- dictionaries

/// With fewer entries, one after the other is compared.
constexpr size_t kIndexed = 8;

/// Others choose keys, too, like servers and players. If all of theirs had the same hash, each look-up would be as slow
/// as a search: so the hash is the key as a polynomial modulo a prime, at a random point that nobody knows.
static size_t HashOf(std::string_view key) {
  constexpr int kBits = 61, kPart = 7;  // bits of the prime, and bytes in a part of the key
  constexpr uint64_t kPrime = (uint64_t{1} << kBits) - 1;
  static const uint64_t point = (uint64_t{std::random_device()()} << 28 ^ std::random_device()()) | 1;
  uint64_t hash = key.size();
  const auto add = [&](uint64_t part) {
    const auto product = static_cast<unsigned __int128>(hash + part) * point;
    hash = static_cast<uint64_t>(product & kPrime) + static_cast<uint64_t>(product >> kBits);
  };
  for (; key.size() >= kPart; key.remove_prefix(kPart)) {
    uint64_t part = 0;
    std::memcpy(&part, key.data(), kPart);
    add(part);
  }
  uint64_t rest = 0;
  for (const uint8_t byte : key) rest = rest << 8 | byte;
  add(rest);
  return hash;
}
static size_t HashOf(uint8_t key) { return key; }

static bool Matches(const Dictionary::Key& own, std::string_view key) { return own.Text == key && own.Byte < 0; }
static bool Matches(const Dictionary::Key& own, uint8_t key) { return own.Byte == key; }

/// Where the entry stands; the number of entries when there is none.
template <class K>
static size_t LocateIn(const std::vector<Dictionary::Entry>& entries, const std::vector<uint32_t>& slots, K key) {
  if (slots.empty()) {
    size_t i = 0;
    while (i < entries.size() && !Matches(entries[i].Key, key)) i++;
    return i;
  }
  const size_t mask = slots.size() - 1;
  for (size_t slot = HashOf(key) & mask; slots[slot]; slot = (slot + 1) & mask) {
    const size_t at = slots[slot] - 1;
    if (Matches(entries[at].Key, key)) return at;
  }
  return entries.size();
}
size_t Dictionary::Locate(std::string_view key) const { return LocateIn(_entries, _slots, key); }
size_t Dictionary::Locate(uint8_t key) const { return LocateIn(_entries, _slots, key); }

Dictionary::Dictionary(std::initializer_list<Entry> entries) {
  Reserve(entries.size());
  for (const Entry& entry : entries) Add(entry.Key, entry.Value);
}

void Dictionary::Add(struct Key key, class Value value) {
  if (Has(key)) {
    throw ArgumentError("The key \"" + (key.Byte < 0 ? key.Text : std::to_string(key.Byte)) + "\" is there already.");
  }
  Append(std::move(key), std::move(value));
}

void Dictionary::Set(struct Key key, class Value value) {
  const size_t at = Locate(key);
  if (at < Size()) {
    _entries[at].Value = std::move(value);
  } else {
    Append(std::move(key), std::move(value));
  }
}

bool Dictionary::Remove(KeyView key) {
  const size_t at = Locate(key);
  if (at == Size()) return false;
  _entries.erase(_entries.begin() + at);
  Index();
  return true;
}

void Dictionary::Clear() {
  _entries.clear();
  _slots.clear();
}

const Value& Dictionary::operator[](KeyView key) const {
  const auto* found = Find(key);
  return found ? *found : none;
}

void Dictionary::Append(struct Key&& key, class Value&& value) {
  if (_entries.empty()) Reserve(4);
  _entries.emplace_back(std::move(key), std::move(value));
  if (Size() < kIndexed) return;
  if (2 * Size() > _slots.size()) {
    Index();
  } else {
    EnterSlot(Size() - 1);
  }
}

void Dictionary::Index() {
  _slots.clear();
  if (Size() < kIndexed) return;
  _slots.resize(2 * std::bit_ceil(_entries.capacity() + 1));
  for (size_t at = 0; at < Size(); at++) EnterSlot(at);
}

void Dictionary::EnterSlot(size_t at) {
  const struct Key& key = _entries[at].Key;
  const size_t mask = _slots.size() - 1;
  size_t slot = (key.Byte < 0 ? HashOf(key.Text) : HashOf(static_cast<uint8_t>(key.Byte))) & mask;
  while (_slots[slot]) slot = (slot + 1) & mask;
  _slots[slot] = static_cast<uint32_t>(at + 1);
}

Value Callable::Begin(std::span<Value> arguments) { return Call(arguments); }
