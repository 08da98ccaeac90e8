#include "core/data/Extensions.h"

#include <typeindex>

#include "core/math/AnimationCurveUtility.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"

// ---------------------------------------------------------------- texts of numbers

/// The parts of "(1,2,3)" in their order; `otherwise` when their count is another.
template <class T, size_t N>
static std::array<T, N> ReadParts(std::string_view text, std::array<T, N> otherwise) {
  if (text.starts_with('(') && text.ends_with(')')) {
    const size_t first = text.find_first_not_of("()");
    text = first == text.npos ? "" : text.substr(first, text.find_last_not_of("()") - first + 1);
  }
  const std::vector<std::string_view> parts = Split(text, ',');
  if (parts.size() != N) return otherwise;
  std::array<T, N> numbers;
  std::ranges::transform(parts, numbers.begin(), [](auto part) { return ParseNumber<T>(part).value_or(T(0)); });
  return numbers;
}

glm::vec2 ToVector2(std::string_view text) {
  const auto [x, y] = ReadParts<float, 2>(text, {});
  return {x, y};
}
glm::vec3 ToVector3(std::string_view text) {
  const auto [x, y, z] = ReadParts<float, 3>(text, {});
  return {x, y, z};
}
glm::vec4 ToVector4(std::string_view text) {
  const auto [x, y, z, w] = ReadParts<float, 4>(text, {});
  return {x, y, z, w};
}
glm::quat ToQuaternion(std::string_view text) {
  const auto [x, y, z, w] = ReadParts<float, 4>(text, {0, 0, 0, 1});
  return {w, x, y, z};
}
Color ToColor(std::string_view text) {
  const auto [r, g, b, a] = ReadParts<float, 4>(text, {1, 1, 1, 1});
  return {r, g, b, a};
}
ColorBytes ToColor32(std::string_view text) {
  const auto [r, g, b, a] = ReadParts<uint8_t, 4>(text, {255, 255, 255, 255});
  return {r, g, b, a};
}

// ---------------------------------------------------------------- values of a type

template <class T>
static Value Converted(const Value& value) {
  return ToValue(FromValue<T>(value));
}
template <auto Parse>
static Value Parsed(const Value& value) {
  return ToValue(Parse(value.Text()));
}

static Value ReadCurve(const Value& value) {
  const auto curve = AnimationCurveUtility::FromJson(value.Text());
  return curve ? ToValue(*curve) : Value();
}

static const std::unordered_map<std::type_index, Value (*)(const Value&)> kConversions = {
    {typeid(float), Converted<float>},
    {typeid(double), Converted<double>},
    {typeid(int), Converted<int>},
    {typeid(int16_t), Converted<int16_t>},
    {typeid(int64_t), Converted<int64_t>},
    {typeid(char16_t), Converted<char16_t>},
    {typeid(uint8_t), Converted<uint8_t>},
    {typeid(std::string), Converted<std::string>},
    {typeid(bool), Converted<bool>},
    {typeid(glm::vec3), Parsed<[](std::string_view text) { return ToVector3(text); }>},
    {typeid(glm::vec2), Parsed<[](std::string_view text) { return ToVector2(text); }>},
    {typeid(glm::vec4), Parsed<[](std::string_view text) { return ToVector4(text); }>},
    {typeid(glm::quat), Parsed<[](std::string_view text) { return ToQuaternion(text); }>},
    {typeid(Threshold), Parsed<ToThreshold>},
    {typeid(KeyCurve), ReadCurve},
};

Value ConvertToBaseType(const Value& value, const std::type_info& type) {
  if (value.IsNone()) return {};
  const std::string name = NameOf(type);
  try {
    if (const auto conversion = kConversions.find(type); conversion != kConversions.end()) {
      return conversion->second(value);
    }
    if (const EnumType* enumeration = FindEnum(name)) {
      const auto number = ParseEnum(*enumeration, value.Text(), EnumText::Exact);
      if (!number) value.ThrowCast(name);
      return EnumValue{enumeration, *number};
    }
  } catch (const std::exception& error) {
    Log::Exception(error);
    return value;
  }
  Log::Warning(name + " not support ");
  return {};
}

// ---------------------------------------------------------------- characters, bytes

bool IsNullOrWhiteSpace(std::string_view text) {
  constexpr std::u16string_view blanks =
      u"\t\n\v\f\r "
      u"\u0085\u00A0\u1680\u2000\u2001\u2002\u2003\u2004\u2005\u2006\u2007\u2008\u2009\u200A\u2028\u2029\u202F"
      u"\u205F\u3000";
  return ToUtf16(text).find_first_not_of(blanks) == std::u16string::npos;
}

std::string ToHexString(std::string_view bytes) {
  constexpr std::string_view digits = "0123456789ABCDEF";
  std::string text;
  text.reserve(bytes.size() * 2);
  for (const unsigned char byte : bytes) text += {digits[byte >> 4], digits[byte & 15]};
  return text;
}
