#include "engine/type/Value.h"

#include <charconv>

#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

Value::Value(ListRef v) {
  if (v) _data = std::move(v);
}
Value::Value(Dictionary v) : _data(std::make_shared<Dictionary>(std::move(v))) {}
Value::Value(DictionaryRef v) {
  if (v) _data = std::move(v);
}
Value::Value(CallableRef v) {
  if (v) _data = std::move(v);
}
Value::Value(Ref<Object> v) {
  if (v.Held()) _data = std::move(v);
}

// ---------------------------------------------------------------- conversions

void Value::ThrowCast(std::string_view wanted) const {
  if (IsNone()) throw NullReference("There is no value where " + std::string(wanted) + " is needed.");
  throw InvalidCast("A value of kind " + EnumName(Kind()) + " can't be read as " + std::string(wanted) + ".");
}

int64_t Value::StrictInteger(ValueKind kind) const {
  if (const auto* value = Peek<EnumValue>(); value && value->Type->Storage == kind) return value->Number;
  if (Kind() == kind) {
    switch (kind) {
      case ValueKind::Byte:
        return std::get<uint8_t>(_data);
      case ValueKind::Int16:
        return std::get<int16_t>(_data);
      case ValueKind::Char16:
        return std::get<char16_t>(_data);
      case ValueKind::Int32:
        return std::get<int32_t>(_data);
      case ValueKind::Int64:
        return std::get<int64_t>(_data);
      default:
        break;
    }
  }
  ThrowCast(EnumName(kind));
}

static std::string_view Trim(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n\v\f";
  const size_t first = text.find_first_not_of(blanks);
  return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

/// Blanks around, one sign, digits.
static std::optional<int64_t> ParseInteger(std::string_view text) {
  text = Trim(text);
  if (text.starts_with('+')) {
    text.remove_prefix(1);
    if (text.starts_with('-')) return {};
  }
  int64_t number;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return number;
}

/// Also point and exponent; "," is skipped.
static std::optional<double> ParseNumber(std::string_view text) {
  std::string digits(Trim(text));
  std::erase(digits, ',');
  if (digits.starts_with('+')) digits.erase(0, 1);
  if (digits.empty() || !(std::isdigit(static_cast<unsigned char>(digits.back())) || digits.back() == '.')) return {};
  if (digits.starts_with("+")) return {};
  double number;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
  if (error != std::errc() || end != digits.data() + digits.size()) return {};
  return number;
}

std::optional<int64_t> Value::ToInteger(int64_t lowest, int64_t highest) const {
  const auto fitting = [=](int64_t v) { return v >= lowest && v <= highest ? std::optional(v) : std::nullopt; };
  switch (Kind()) {
    case ValueKind::None:
      return fitting(0);
    case ValueKind::Bool:
      return fitting(std::get<bool>(_data));
    case ValueKind::Byte:
    case ValueKind::Int16:
    case ValueKind::Char16:
    case ValueKind::Int32:
    case ValueKind::Int64:
      return fitting(StrictInteger(Kind()));
    case ValueKind::Enumeration:
      return fitting(std::get<EnumValue>(_data).Number);
    case ValueKind::Float:
    case ValueKind::Double: {
      const double number = std::nearbyint(*ToNumber());  // halves to the even one
      if (!(number >= -9.2233720368547758e18 && number < 9.2233720368547758e18)) return {};
      return fitting(static_cast<int64_t>(number));
    }
    case ValueKind::Text: {
      const auto number = ParseInteger(std::get<std::string>(_data));
      return number ? fitting(*number) : std::nullopt;
    }
    default:
      return {};
  }
}

std::optional<double> Value::ToNumber() const {
  switch (Kind()) {
    case ValueKind::Float:
      return std::get<float>(_data);
    case ValueKind::Double:
      return std::get<double>(_data);
    case ValueKind::Text:
      return ParseNumber(std::get<std::string>(_data));
    case ValueKind::Char16:
      return {};
    default: {
      const auto integer = ToInteger(std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max());
      return integer ? std::optional(static_cast<double>(*integer)) : std::nullopt;
    }
  }
}

std::optional<bool> ValueForm<bool>::Read(const Value& value) {
  if (const auto* text = value.Peek<std::string>()) {
    const std::string_view word = Trim(*text);
    if (word == "True" || word == "true") return true;
    if (word == "False" || word == "false") return false;
    return {};
  }
  const auto number = value.ToNumber();
  return number ? std::optional(*number != 0) : std::nullopt;
}

/// The numbers of a list, or of the text form "(1.0, 2.0)".
template <size_t N>
static std::optional<std::array<float, N>> ReadNumbers(const Value& value, size_t needed = N) {
  std::array<float, N> numbers{};
  numbers[N - 1] = 1;  // a colour's opacity, where it may be left out
  if (const auto* list = value.Peek<ListRef>()) {
    if ((*list)->size() < needed || (*list)->size() > N) return {};
    for (size_t i = 0; i < (*list)->size(); i++) {
      const auto number = (**list)[i].template To<float>();
      if (!number) return {};
      numbers[i] = *number;
    }
    return numbers;
  }
  const auto* text = value.Peek<std::string>();
  if (!text) return {};
  std::string_view rest = Trim(*text);
  if (!rest.starts_with('(') || !rest.ends_with(')')) return {};
  rest = rest.substr(1, rest.size() - 2);
  size_t count = 0;
  for (bool more = true; more;) {
    const size_t comma = rest.find(',');
    const auto number = ParseNumber(rest.substr(0, comma));
    if (!number || count == N) return {};
    numbers[count++] = static_cast<float>(*number);
    more = comma != rest.npos;
    if (more) rest.remove_prefix(comma + 1);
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
  for (const auto& enumerator : type.Enumerators) {
    const bool same = rule == EnumText::AnyCase
                          ? std::ranges::equal(
                                enumerator.Name, text, {}, [](unsigned char c) { return std::tolower(c); },
                                [](unsigned char c) { return std::tolower(c); })
                          : enumerator.Name == text;
    if (same) return enumerator.Number;
  }
  const auto [lowest, highest] = StorageRange(type.Storage);
  return rule == EnumText::NamesOnly ? std::nullopt : Value(text).ToInteger(lowest, highest);
}

std::optional<int64_t> ReadEnum(const EnumType& type, const Value& value) {
  if (const auto* text = value.Peek<std::string>()) return ParseEnum(type, *text, EnumText::Exact);
  const auto [lowest, highest] = StorageRange(type.Storage);
  return value.ToInteger(lowest, highest);
}

// ---------------------------------------------------------------- text, content

static std::string VectorText(std::initializer_list<float> numbers) {
  std::string text = "(";
  for (float number : numbers) text += (text.size() > 1 ? ", " : "") + FixedText(number, 1);
  return text + ")";
}

std::string Value::Text() const {
  struct Writer {
    std::string operator()(std::monostate) const { return ""; }
    std::string operator()(bool v) const { return v ? "True" : "False"; }
    std::string operator()(uint8_t v) const { return std::to_string(v); }
    std::string operator()(int16_t v) const { return std::to_string(v); }
    std::string operator()(char16_t v) const { return ToUtf8(std::u16string_view(&v, 1)); }
    std::string operator()(int32_t v) const { return std::to_string(v); }
    std::string operator()(int64_t v) const { return std::to_string(v); }
    std::string operator()(float v) const { return NumberText(v); }
    std::string operator()(double v) const { return NumberText(v); }
    std::string operator()(const std::string& v) const { return v; }
    std::string operator()(glm::vec2 v) const { return VectorText({v.x, v.y}); }
    std::string operator()(glm::vec3 v) const { return VectorText({v.x, v.y, v.z}); }
    std::string operator()(glm::quat v) const { return VectorText({v.x, v.y, v.z, v.w}); }
    std::string operator()(Color v) const { return VectorText({v.r, v.g, v.b, v.a}); }
    std::string operator()(EnumValue v) const { return EnumName(v); }
    std::string operator()(const ListRef&) const { return "List"; }
    std::string operator()(const DictionaryRef&) const { return "Dictionary"; }
    std::string operator()(const Ref<Object>& v) const { return v ? std::string(TypeOf(*v).Name) : ""; }
    std::string operator()(const CallableRef&) const { return "Function"; }
    std::string operator()(const Record& v) const {
      const ::Type* type = FindType(*v.Class);
      return type ? std::string(type->Name) : v.Class->name();
    }
  };
  return std::visit(Writer(), _data);
}

static const Value none;

const Value& Value::operator[](std::string_view key) const {
  const auto* entries = Peek<DictionaryRef>();
  const Value* found = entries ? (*entries)->Find(key) : nullptr;
  return found ? *found : none;
}
const Value& Value::operator[](size_t index) const {
  const auto* list = Peek<ListRef>();
  return list && index < (*list)->size() ? (**list)[index] : none;
}
size_t Value::Size() const {
  if (const auto* list = Peek<ListRef>()) return (*list)->size();
  if (const auto* entries = Peek<DictionaryRef>()) return (*entries)->Size();
  return 0;
}

Value Value::Clone() const {
  if (const auto* list = Peek<ListRef>()) {
    List copy;
    copy.reserve((*list)->size());
    for (const Value& item : **list) copy.push_back(item.Clone());
    return copy;
  }
  if (const auto* entries = Peek<DictionaryRef>()) {
    Dictionary copy;
    for (const auto& [key, value] : **entries) copy.Add(key, value.Clone());
    return copy;
  }
  return *this;
}

bool operator==(const Value& a, const Value& b) {
  if (a.Kind() != b.Kind()) return false;
  return std::visit(
      [&](const auto& own) {
        using T = std::remove_cvref_t<decltype(own)>;
        const T& other = std::get<T>(b._data);
        if constexpr (std::is_same_v<T, EnumValue>) {
          return own.Type == other.Type && own.Number == other.Number;
        } else if constexpr (std::is_same_v<T, Record>) {
          return own.Data == other.Data;
        } else {
          return own == other;
        }
      },
      a._data);
}

// ---------------------------------------------------------------- dictionaries

Dictionary::Dictionary(std::initializer_list<Entry> entries) {
  for (const Entry& entry : entries) Add(entry.Key, entry.Value);
}

void Dictionary::Add(struct Key key, class Value value) {
  if (Find(key))
    throw ArgumentError("The key \"" + (key.Byte < 0 ? key.Text : std::to_string(key.Byte)) + "\" is there already.");
  _entries.push_back({std::move(key), std::move(value)});
}

void Dictionary::Set(struct Key key, class Value value) {
  if (const Value* known = Find(key)) {
    const_cast<class Value&>(*known) = std::move(value);
  } else {
    _entries.push_back({std::move(key), std::move(value)});
  }
}

bool Dictionary::Remove(const struct Key& key) {
  return std::erase_if(_entries, [&](const Entry& entry) { return entry.Key == key; }) > 0;
}
void Dictionary::Clear() { _entries.clear(); }

const Value* Dictionary::Find(std::string_view key) const {
  for (const Entry& entry : _entries) {
    if (entry.Key.Byte < 0 && entry.Key.Text == key) return &entry.Value;
  }
  return nullptr;
}
const Value* Dictionary::Find(uint8_t key) const {
  for (const Entry& entry : _entries) {
    if (entry.Key.Byte == key) return &entry.Value;
  }
  return nullptr;
}
const Value* Dictionary::Find(const struct Key& key) const {
  return key.Byte < 0 ? Find(std::string_view(key.Text)) : Find(static_cast<uint8_t>(key.Byte));
}

Value Callable::Begin(std::span<Value> arguments) { return Call(arguments); }
