#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "config/CostType.h"
#include "config/events/ActivityRes.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"
#include "engine/type/Value.h"

/// Reads the fields of JSON objects, and the short texts that design files pack several values into.
class DataUtil {
 public:
  // ---- fields; the default counts for what is absent, null, or no such number
  static int TryGetInt(const Value& dic, std::string_view key, int defaultVal);
  static int64_t TryGetLong(const Value& dic, std::string_view key, int64_t defaultVal);
  static float TryGetFloat(const Value& dic, std::string_view key, float defaultVal);
  static double TryGetDouble(const Value& dic, std::string_view key, double defaultVal);
  static std::string TryGetString(const Value& dic, std::string_view key, const std::string& defaultVal);
  /// None when there is no such object or list.
  static DictionaryRef TryGetDictionary(const Value& dic, std::string_view key);
  static ListRef TryGetList(const Value& dic, std::string_view key);
  /// The numbers before the first item that is none, which is logged.
  static std::vector<int> TryGetIntList(const Value& dic, std::string_view key);

  // ---- enumerators in any letter case, or numbers
  static CostType TryGetCostType(const Value& dic, std::string_view key, CostType defaultVal);
  /// What is no enumerator is logged and gives the first one, as does what is absent.
  template <class E>
  static E TryGetEnum(const Value& dic, std::string_view key) {
    return static_cast<E>(ReadEnum(EnumOf<E>(), dic, key));
  }

  // ---- texts; these throw FormatError for what they can't read
  /// A number, an enumerator in its exact spelling, or the text itself.
  template <class T>
  static T Parse(std::string_view text) {
    if constexpr (std::is_same_v<T, std::string>) {
      return std::string(text);
    } else if constexpr (std::is_enum_v<T>) {
      const auto value = ParseEnum<T>(text);
      return value ? *value : throw NotOfType(text, EnumOf<T>().Name);
    } else {
      const auto value = ParseNumber<T>(text);
      return value ? *value : throw NotOfType(text, std::is_integral_v<T> ? "whole number" : "number");
    }
  }
  static std::vector<int> ParseIntList(std::string_view str, char split);
  static std::vector<float> ParseFloatList(std::string_view str, char split);
  static std::vector<std::string> ParseStringList(std::string_view str, char split);
  static CostType ParseCostType(std::string_view strVal);
  static std::vector<CostType> ParseCostTypeList(std::string_view str, char split);
  /// "0.5" or "50%"; an empty text is 0.
  static float ParseFloat(std::string_view value);

  // ---- texts; what can't be read gives a default
  static int TryParseInt(std::string_view s, int defaultValue);
  static float TryParseFloat(std::string_view s, float defaultValue);
  /// "1,2,3" or "(1,2,3)". What is no vector is logged and gives 0.
  static glm::vec3 ParseVector3(std::string_view valStr);
  static glm::vec2 ParseVector2(std::string_view valStr);
  /// "gold:5". What is missing is logged and stays empty.
  static ActivityRes ParseActivityRes(std::string_view str, char split);
  static std::vector<ActivityRes> ParseActivityResList(std::string_view str, char split1, char split2);

  /// The short name of the object's class.
  static std::string ToString(const Value& instance);

 private:
  static int64_t ReadEnum(const EnumType& type, const Value& dic, std::string_view key);
  static FormatError NotOfType(std::string_view text, std::string_view type);
};
