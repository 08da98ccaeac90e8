/*
 * Turns loosely typed JSON values and packed texts into numbers, enumerators, lists and vectors.
 * Field readers look up a key and fall back on a default, while text parsers split a string and
 * convert its parts. There are two ways to fail: the strict parsers throw the FormatError from
 * NotOfType, and the lenient ones log through CfgRows::LogMistake, which adds the row being read,
 * and return a substitute. Before changing a method, check which way its callers count on.
 */
#include "config/DataUtil.h"

#include "config/CfgRows.h"

FormatError DataUtil::NotOfType(std::string_view text, std::string_view type) {
  return FormatError(Format("\"{0}\" is no {1}.", text, type));
}

// ---------------------------------------------------------------- fields

/// Throws when `dic` is no dictionary: the caller has looked into the wrong place then.
static const Value& Field(const Value& dic, std::string_view key) {
  if (dic.Kind() != ValueKind::Dictionary) dic.ThrowCast("Dictionary");
  return dic.Entries()[key];
}

/// Any other type counts as its text, so 3.0 is a whole number, and 2.5 and true are none.
template <class T>
static T ReadNumber(const Value& dic, std::string_view key, T otherwise) {
  const Value& value = Field(dic, key);
  // A value that already has the wanted type is taken as it is. Otherwise its text decides: a
  // quoted "12" read as int gives 12, and "abc" gives the default.
  if (const T* same = value.Peek<T>()) return *same;
  return ParseNumber<T>(value.Text()).value_or(otherwise);
}

int DataUtil::TryGetInt(const Value& dic, std::string_view key, int defaultVal) {
  return ReadNumber(dic, key, defaultVal);
}
int64_t DataUtil::TryGetLong(const Value& dic, std::string_view key, int64_t defaultVal) {
  return ReadNumber(dic, key, defaultVal);
}
float DataUtil::TryGetFloat(const Value& dic, std::string_view key, float defaultVal) {
  return ReadNumber(dic, key, defaultVal);
}
double DataUtil::TryGetDouble(const Value& dic, std::string_view key, double defaultVal) {
  return ReadNumber(dic, key, defaultVal);
}
std::string DataUtil::TryGetString(const Value& dic, std::string_view key, const std::string& defaultVal) {
  const Value& value = Field(dic, key);
  // Only none gives the default. A number or another type comes back as its text.
  return value.IsNone() ? defaultVal : value.Text();
}

DictionaryRef DataUtil::TryGetDictionary(const Value& dic, std::string_view key) {
  const auto* dictionary = dic[key].Peek<DictionaryRef>();
  // Another type gives an empty reference just as an absent key does, so callers have to test the
  // result before they use it.
  return dictionary ? *dictionary : DictionaryRef();
}
ListRef DataUtil::TryGetList(const Value& dic, std::string_view key) {
  const auto* list = dic[key].Peek<ListRef>();
  return list ? *list : ListRef();
}
std::vector<int> DataUtil::TryGetIntList(const Value& dic, std::string_view key) {
  std::vector<int> numbers;
  for (const Value& item : dic[key].Items()) {
    const auto number = item.To<int>();
    if (!number) {
      CfgRows::LogMistake(NotOfType(item.Text(), "whole number").what());
      // Stops instead of skipping, so the numbers kept still have their places in the list: 4,
      // "x", 6 gives just 4.
      break;
    }
    numbers.push_back(*number);
  }
  return numbers;
}

CostType DataUtil::TryGetCostType(const Value& dic, std::string_view key, CostType defaultVal) {
  // Called only for its check that dic is a dictionary; the result is dropped.
  Field(dic, key);
  const Value* value = dic.Entries().Find(key);
  // The default is for an absent key alone. A value that is there but names no CostType throws.
  return value ? ParseCostType(value->Text()) : defaultVal;
}
int64_t DataUtil::ReadEnum(const EnumType& type, const Value& dic, std::string_view key) {
  const Value* value = dic.Entries().Find(key);
  // An absent key gives 0 without a log. When dic itself is none, the code goes on with an empty
  // text instead.
  if (!value && !dic.IsNone()) return 0;
  const std::string text = value ? value->Text() : "";
  const auto number = ParseEnum(type, text, EnumText::AnyCase);
  if (!number) CfgRows::LogMistake(NotOfType(text, type.Name).what());
  // Returned as a plain number that TryGetEnum casts, so one body serves all enum types.
  return number.value_or(0);
}

// ---------------------------------------------------------------- texts

template <class T, class F>
static std::vector<T> ParseList(std::string_view text, char split, const F& parse) {
  std::vector<T> items;
  // The first item that parse can't read throws, so "5,x,3" as whole numbers gives no list at all,
  // not a shorter one.
  for (const std::string_view item : Split(text, split)) items.push_back(parse(item));
  return items;
}

std::vector<int> DataUtil::ParseIntList(std::string_view str, char split) {
  return ParseList<int>(str, split, Parse<int>);
}
std::vector<float> DataUtil::ParseFloatList(std::string_view str, char split) {
  return ParseList<float>(str, split, Parse<float>);
}
std::vector<std::string> DataUtil::ParseStringList(std::string_view str, char split) {
  return ParseList<std::string>(str, split, Parse<std::string>);
}
std::vector<CostType> DataUtil::ParseCostTypeList(std::string_view str, char split) {
  return ParseList<CostType>(str, split, ParseCostType);
}
CostType DataUtil::ParseCostType(std::string_view strVal) {
  // Letter case doesn't matter here, unlike in Parse<CostType>, so "GOLD" gives gold.
  const auto type = ParseEnum<CostType>(strVal, EnumText::AnyCase);
  return type ? *type : throw NotOfType(strVal, "CostType");
}

float DataUtil::ParseFloat(std::string_view value) {
  // Must come before Parse, which throws for a text that is no number.
  if (value.empty()) return 0;
  const size_t percent = value.find('%');
  // For "50%" the sign is at 2, so "50" is parsed and divided by 100, giving 0.5. Without a sign,
  // percent is npos and substr takes the whole text.
  const float number = Parse<float>(value.substr(0, percent));
  return percent == value.npos ? number : number / 100;
}
int DataUtil::TryParseInt(std::string_view s, int defaultValue) { return ParseNumber<int>(s).value_or(defaultValue); }
float DataUtil::TryParseFloat(std::string_view s, float defaultValue) {
  return ParseNumber<float>(s).value_or(defaultValue);
}

/// Further numbers do not matter.
template <class Vector>
static Vector ParseVector(std::string_view text, const char* reader) {
  std::string_view numbers = text;
  if (numbers.starts_with('(')) {
    // For "(1,2,3)" this drops the first character, and the next line cuts after the 3. If the
    // text is brackets only, the search gives npos, and min keeps remove_prefix within the text.
    numbers.remove_prefix(std::min(numbers.find_first_not_of("()"), numbers.size()));
    numbers = numbers.substr(0, numbers.find_last_not_of("()") + 1);
  }
  const auto parts = Split(numbers, ',');
  Vector vector(0);
  for (int i = 0; i < Vector::length(); i++) {
    // Too few parts count as a failure too: "1,2" is no vec3. The index check keeps parts from
    // being read past its end.
    const auto number = i < std::ssize(parts) ? ParseNumber<float>(parts[i]) : std::nullopt;
    if (!number) {
      CfgRows::LogMistake(std::string(reader) + " error :" + std::string(text));
      // A new zero vector, because the one being filled may already hold the first components.
      return Vector(0);
    }
    vector[i] = *number;
  }
  return vector;
}
glm::vec3 DataUtil::ParseVector3(std::string_view valStr) { return ParseVector<glm::vec3>(valStr, "ParseVector3"); }
glm::vec2 DataUtil::ParseVector2(std::string_view valStr) { return ParseVector<glm::vec2>(valStr, "ParseVector2"); }

ActivityRes DataUtil::ParseActivityRes(std::string_view str, char split) {
  const auto parts = Split(str, split);
  const auto amount = parts.size() > 1 ? ParseNumber<int>(parts[1]) : std::nullopt;
  if (!amount) {
    const std::string cause = parts.size() > 1 ? NotOfType(parts[1], "whole number").what() : "It has no amount.";
    // The Chinese words say that the data has a wrong format and needs to be dealt with.
    CfgRows::LogMistake("数据:" + std::string(str) + " 格式错误,需要处理." + cause);
  }
  // The id is kept even when the amount failed: "gold" gives gold with 0.
  return {std::string(parts[0]), amount.value_or(0)};
}
std::vector<ActivityRes> DataUtil::ParseActivityResList(std::string_view str, char split1, char split2) {
  std::vector<ActivityRes> list;
  // An empty text means no resources, and returns before ParseActivityRes could log it as a
  // mistake.
  if (str.empty()) return list;
  for (const std::string_view item : Split(str, split1)) {
    ActivityRes resource = ParseActivityRes(item, split2);
    // An entry like ":5" has an amount but no id, and is left out.
    if (!resource.ID.empty()) list.push_back(std::move(resource));
  }
  return list;
}

std::string DataUtil::ToString(const Value& instance) {
  // A null reference doesn't pass this test and is named by its text further down.
  if (const auto* object = instance.Peek<Ref<Object>>(); object && *object) {
    return std::string(TypeOf(**object).ShortName());
  }
  const auto* record = instance.Peek<Record>();
  const std::string name = record ? NameOf(*record->Class) : instance.Text();
  // Keeps what follows the last dot: "a.b.C" gives "C". Without a dot, npos + 1 wraps to 0 and the
  // whole name stays.
  return name.substr(name.rfind('.') + 1);
}
