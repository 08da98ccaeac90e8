/*
 * Turns curves into JSON and back. Both directions walk over `kEntries`, so the names and their
 * order agree; a new entry there changes what is written and what every key must have.
 */
#include "core/math/AnimationCurveUtility.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"

/// In the order in which a key is read and written.
static constexpr std::pair<const char*, float KeyCurve::Key::*> kEntries[] = {
    {"time", &KeyCurve::Key::Time},
    {"value", &KeyCurve::Key::Value},
    {"outTangent", &KeyCurve::Key::Out},
    {"inTangent", &KeyCurve::Key::In},
};

static std::optional<KeyCurve::Key> ReadKey(const Value& entries) {
  KeyCurve::Key key;
  // The first entry that fails decides: a key whose "time" is no number is left out, even if its
  // "value" is missing, which would otherwise throw.
  for (const auto& [name, field] : kEntries) {
    const Value& entry = entries[name];
    if (entry.IsNone()) throw NullReference(Format("A key of a curve has no \"{0}\".", name));
    const auto number = ParseNumber<float>(entry.Text());
    if (!number) return {};
    key.*field = *number;
  }
  return key;
}

std::optional<KeyCurve> AnimationCurveUtility::FromJson(std::string_view json) {
  const Value keys = Json::Parse(json);
  if (keys.Kind() != ValueKind::List) return {};
  KeyCurve curve;
  for (const Value& entries : keys.Items()) {
    if (entries.Kind() != ValueKind::Dictionary) continue;
    if (const auto key = ReadKey(entries)) curve.Add(*key);
  }
  return curve;
}

std::string ToJson(const KeyCurve& curve) {
  std::string text = "[";
  for (const KeyCurve::Key& key : curve.Keys) {
    // Before the first key the text is just "[", so its size tells whether a comma is due.
    text += text.size() > 1 ? ",{" : "{";
    for (const auto& [name, field] : kEntries) {
      if (!text.ends_with('{')) text += ',';
      text += Format("\"{0}\":{1}", name, key.*field);
    }
    text += '}';
  }
  return text + "]";
}
