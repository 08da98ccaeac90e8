#include "engine/asset/Json.h"

// The library's functions may be inlined, unlike the project's own: see cmake/calls.h.
#pragma GCC visibility push(hidden)
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#pragma GCC visibility pop

#include <charconv>

#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

/// Texts nested deeper are refused: no content needs them, and code that walks through them could overflow the stack.
constexpr int kDeepest = 256;

// ---------------------------------------------------------------- reading

namespace {

/// Makes values of what the reader meets. The items of all lists and objects that are still open wait in `_items`.
class ValueBuilder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, ValueBuilder> {
 public:
  bool Null() { return Add(nullptr); }
  bool Bool(bool v) { return Add(v); }
  /// The library only checks a number's text: its own conversion reads beyond its tables for some, and errs on others.
  bool RawNumber(const char* text, unsigned length, bool) {
    const char* const end = text + length;
    int64_t whole;
    if (const auto read = std::from_chars(text, end, whole); read.ptr == end && read.ec == std::errc()) {
      return Add(whole);
    }
    double number;
    if (std::from_chars(text, end, number).ec == std::errc()) return Add(number);
    number = std::strtod(text, nullptr);  // tells too large ones from those too close to 0
    return std::isfinite(number) ? Add(number) : Refuse("The number is too large.");
  }
  bool String(const char* text, unsigned length, bool) { return Add(std::string(text, length)); }

  bool StartArray() { return Enter(); }
  bool EndArray(unsigned count) {
    const auto first = _items.end() - count;
    auto list = std::make_shared<List>(std::move_iterator(first), std::move_iterator(_items.end()));
    _items.erase(first, _items.end());
    return Close(std::move(list));
  }

  bool StartObject() { return Enter(); }
  bool Key(const char* text, unsigned length, bool) {
    _keys.emplace_back(std::string_view(text, length));
    return true;
  }
  bool EndObject(unsigned count) {
    const auto key = _keys.end() - count;
    const auto item = _items.end() - count;
    auto entries = std::make_shared<Dictionary>();
    entries->Reserve(count);
    for (unsigned i = 0; i < count; i++) entries->Set(std::move(key[i]), std::move(item[i]));
    _keys.erase(key, _keys.end());
    _items.erase(item, _items.end());
    return Close(std::move(entries));
  }

  Value Root() { return std::move(_items.back()); }
  /// Why the builder refused the text; none when the library has found the fault.
  const char* Refusal = nullptr;

 private:
  bool Refuse(const char* why) {
    Refusal = why;
    return false;
  }
  bool Enter() { return ++_depth <= kDeepest || Refuse("Too many lists and objects in each other."); }
  bool Add(Value value) {
    _items.push_back(std::move(value));
    return true;
  }
  bool Close(Value container) {
    --_depth;
    return Add(std::move(container));
  }

  std::vector<Value> _items;
  std::vector<Dictionary::Key> _keys;  // of the objects that are still open
  int _depth = 0;
};

struct Problem {
  size_t Offset;
  std::string Cause;
};

}  // namespace

static std::variant<Value, Problem> Read(std::string_view text) {
  std::string buffer(text);  // texts are decoded in place
  rapidjson::InsituStringStream stream(buffer.data());
  rapidjson::Reader reader;
  ValueBuilder builder;
  constexpr unsigned flags = rapidjson::kParseInsituFlag | rapidjson::kParseNumbersAsStringsFlag;
  if (const auto result = reader.Parse<flags>(stream, builder); !result) {
    return Problem{result.Offset(), builder.Refusal ? builder.Refusal : GetParseError_En(result.Code())};
  }
  return builder.Root();
}

/// Without the byte order mark that some editors put before UTF-8 texts.
static std::string_view WithoutMark(std::string_view text) {
  return text.starts_with("\xEF\xBB\xBF") ? text.substr(3) : text;
}

Value Json::Parse(std::string_view text) {
  auto result = Read(WithoutMark(text));
  auto* value = std::get_if<Value>(&result);
  return value ? std::move(*value) : Value();
}

Value Json::ParseFile(std::string_view text, std::string_view file) {
  text = WithoutMark(text);
  auto result = Read(text);
  if (const auto* problem = std::get_if<Problem>(&result)) {
    throw FormatError(Format("{0}, {1}: {2}", file, PlaceOf(text, problem->Offset), problem->Cause));
  }
  return std::get<Value>(result);
}

// ---------------------------------------------------------------- writing

/// The shortest text that reads back as the same number, without an exponent where people would not write one.
template <class Writer, class T>
static void WriteNumber(Writer& writer, T number) {
  if (!std::isfinite(number)) {
    writer.Null();
    return;
  }
  const T size = std::abs(number);
  const auto format =
      size == 0 || (size >= T(1e-5) && size < T(1e15)) ? std::chars_format::fixed : std::chars_format::scientific;
  char text[64];
  const char* end = std::to_chars(text, std::end(text), number, format).ptr;
  writer.RawValue(text, end - text, rapidjson::kNumberType);
}

template <class Writer>
static void WriteText(Writer& writer, const std::string& text) {
  writer.String(text.data(), static_cast<unsigned>(text.size()));
}

template <class Writer>
static void WriteValue(Writer& writer, const Value& value);

/// Fields of base classes come first.
template <class Writer>
static void WriteFields(Writer& writer, const Type& type, void* record) {
  for (const Type::Base& base : type.Bases) WriteFields(writer, base.Type(), base.Cast(record));
  for (const Field& field : type.Fields) {
    if (!field.Public || field.Static || !field.Form->Get) continue;
    writer.Key(field.Name.data(), static_cast<unsigned>(field.Name.size()));
    WriteValue(writer, field.Get(record));
  }
}

template <class Writer>
static void WriteValue(Writer& writer, const Value& value) {
  switch (value.Kind()) {
    case ValueKind::None:
    case ValueKind::Function:
      writer.Null();
      break;
    case ValueKind::Bool:
      writer.Bool(value.As<bool>());
      break;
    case ValueKind::Byte:
    case ValueKind::Int16:
    case ValueKind::Int32:
    case ValueKind::Int64:
      writer.Int64(*value.To<int64_t>());
      break;
    case ValueKind::Float:
      WriteNumber(writer, value.As<float>());
      break;
    case ValueKind::Double:
      WriteNumber(writer, value.As<double>());
      break;
    case ValueKind::List:
      writer.StartArray();
      for (const Value& item : value.Items()) WriteValue(writer, item);
      writer.EndArray();
      break;
    case ValueKind::Dictionary:
      writer.StartObject();
      for (const auto& [key, item] : value.Entries()) {
        WriteText(writer, key.Byte < 0 ? key.Text : std::to_string(key.Byte));
        WriteValue(writer, item);
      }
      writer.EndObject();
      break;
    case ValueKind::Record: {
      const Record& record = *value.Peek<Record>();
      const Type* type = FindType(*record.Class);
      if (!type || *record.Class == typeid(DateTime)) {
        WriteText(writer, value.Text());
        break;
      }
      writer.StartObject();
      WriteFields(writer, *type, record.Data.get());
      writer.EndObject();
      break;
    }
    default:
      WriteText(writer, value.Text());
  }
}

std::string Json::Write(const Value& value, bool indented) {
  rapidjson::StringBuffer text;
  if (indented) {
    rapidjson::PrettyWriter writer(text);
    writer.SetIndent(' ', 2);
    WriteValue(writer, value);
  } else {
    rapidjson::Writer writer(text);
    WriteValue(writer, value);
  }
  return {text.GetString(), text.GetSize()};
}
