#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>

#include "core/math/Threshold.h"
#include "engine/render/ColorBytes.h"
#include "engine/type/Log.h"
#include "engine/type/Value.h"

// How the game turns texts of its tables into values. Dictionaries have their readers as methods: `Dictionary::Get`,
// `GetInt` and so on.

/// "1,2,3" or "(1, 2, 3)". A part that is no number is 0; another count of parts gives the default, which is 0, no
/// rotation or white.
glm::vec2 ToVector2(std::string_view text);
glm::vec3 ToVector3(std::string_view text);
glm::vec4 ToVector4(std::string_view text);
glm::quat ToQuaternion(std::string_view text);
Color ToColor(std::string_view text);
ColorBytes ToColor32(std::string_view text);
inline Threshold ToThreshold(std::string_view text) { return ToVector2(text); }

inline glm::vec4 ToVector4(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
inline glm::quat ToQuaternion(glm::vec4 v) { return {v.w, v.x, v.y, v.z}; }

/// The value as this type, by the rules of the tables: numbers, characters, texts, vectors, ranges, curves and
/// enumerations. None when the type is another one, the value itself when it does not convert; both are logged.
Value ConvertToBaseType(const Value& value, const std::type_info& type);

/// Flags of servers are 1 or 0. Any other number is neither true nor false.
inline bool IsTrue(int flag) { return flag == 1; }
inline bool IsFalse(int flag) { return flag == 0; }

/// Adds the entries of another map. A key that both have is logged, and keeps its value unless it is to be replaced.
template <class Map>
void Merge(Map& map, const Map& other, bool replaceDuplicateKey) {
  for (const auto& [key, value] : other) {
    const auto [entry, added] = map.try_emplace(key, value);
    if (added) continue;
    Log::Warning("duplicate key : " + ToValue(key).Text());
    if (replaceDuplicateKey) entry->second = value;
  }
}

/// Calls the action with each item in its order. An error of the action ends that.
template <class Items, class Action>
void ForEach(const Items& items, const Action& action) {
  for (const auto& item : items) action(item);
}

/// Blanks of other writing systems count, too.
bool IsNullOrWhiteSpace(std::string_view text);

/// Two digits a byte: "0AFF".
std::string ToHexString(std::string_view bytes);
