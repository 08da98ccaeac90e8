/*
 * Reads and writes tuning objects as JSON by walking the registered fields of their actual class,
 * so a derived class needs no code of its own here. Curves are turned into lists of keys by hand,
 * pairs and triples into text in brackets, and other fields go through their type's Get and Set. A
 * field that is absent or unreadable keeps the value it had.
 */
#include "battle/units/flight/tuning/BaseParams.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"

KeyCurve BaseParams::Ramp() {
  KeyCurve curve;
  // The two slopes that face each other are 1, like the line between the keys, which makes the
  // rise straight.
  curve.Keys = {{.Time = 0, .Value = 0, .In = 0, .Out = 1}, {.Time = 1, .Value = 1, .In = 1, .Out = 0}};
  return curve;
}

// ---------------------------------------------------------------- curves

/// The slope of a jump; no number of a file can say it.
static constexpr const char* kInfinite = "Infinity";

static std::optional<float> ReadNumber(const Value& key, const char* name) {
  const Value* number = key.IsDictionary() ? key.Entries().Find(name) : nullptr;
  if (!number) return {};
  return number->Text() == kInfinite ? INFINITY : number->To<float>();
}

static KeyCurve CurveFromList(const Value& value) {
  KeyCurve curve;
  for (const Value& item : value.Items()) {
    const auto time = ReadNumber(item, "time"), height = ReadNumber(item, "value");
    const auto in = ReadNumber(item, "inTangent"), out = ReadNumber(item, "outTangent");
    // A key that lacks one of its four numbers is left out. Time and height must be finite, and
    // their sum isn't as soon as one of them isn't; slopes may be infinite.
    if (time && height && in && out && std::isfinite(*time + *height)) curve.Add({*time, *height, *in, *out});
  }
  return curve;
}

static Value CurveToList(const KeyCurve& curve) {
  const auto slope = [](float value) { return std::isinf(value) ? Value(kInfinite) : Value(value); };
  List list;
  for (const KeyCurve::Key& key : curve.Keys) {
    Dictionary entries;
    entries.Set("time", key.Time);
    entries.Set("value", key.Value);
    entries.Set("inTangent", slope(key.In));
    entries.Set("outTangent", slope(key.Out));
    list.emplace_back(entries);
  }
  return list;
}

// ---------------------------------------------------------------- fields

static bool IsFinite(const Value& value) {
  if (const auto* number = value.Peek<float>()) return std::isfinite(*number);
  if (const auto* pair = value.Peek<glm::vec2>()) return std::isfinite(pair->x + pair->y);
  if (const auto* vector = value.Peek<glm::vec3>()) return std::isfinite(vector->x + vector->y + vector->z);
  return true;
}

/// False when the value can't be read as what the field holds.
static bool SetField(const Field& field, void* place, const Value& value) {
  if (*field.Form->Class == typeid(KeyCurve)) {
    *static_cast<KeyCurve*>(place) = CurveFromList(value);
    // Bad keys are dropped one by one, so a curve counts as read even if none is left.
    return true;
  }
  // The check for finite numbers comes after the conversion to the field's own type, so the old
  // value is kept to be put back.
  const Value before = field.Form->Get(place);
  if (value.IsNone() || !field.Form->Set(place, value)) return false;
  if (IsFinite(field.Form->Get(place))) return true;
  field.Form->Set(place, before);
  return false;
}

void BaseParams::FromJson(const std::string& json) {
  // Gives the class of the whole object, not BaseParams; it must be registered. The cast to void*
  // below likewise finds the start of the whole object, from which Place reckons.
  const Type& type = *FindType(typeid(*this));
  const Value root = Json::Parse(json);
  for (const Field& field : type.Fields) {
    const Value* value = root.IsDictionary() ? root.Entries().Find(field.Name) : nullptr;
    if (value && !SetField(field, field.Place(dynamic_cast<void*>(this)), *value)) {
      Log::Error(std::string(type.Name) + "." + std::string(field.Name) + " can't be " + value->Text());
    }
  }
  // Set even when the text was no dictionary or some fields were refused.
  Intied = true;
}

/// A pair or triple as its file has it: "(0.3000000, 0.1500000)".
static std::string VectorText(std::span<const float> numbers, int decimals) {
  std::string text;
  // Empty text marks the first number, which gets the bracket; later ones get a comma.
  for (const float number : numbers) text += (text.empty() ? "(" : ", ") + FixedText(number, decimals);
  return text + ")";
}

std::string BaseParams::ToJson() const {
  Dictionary entries;
  for (const Field& field : FindType(typeid(*this))->Fields) {
    const void* place = field.Place(const_cast<void*>(dynamic_cast<const void*>(this)));
    const bool isCurve = *field.Form->Class == typeid(KeyCurve);
    const Value value = isCurve ? CurveToList(*static_cast<const KeyCurve*>(place)) : field.Form->Get(place);
    // Matters for pairs and triples only: 0.3 becomes 0.3000000, or 0.3 with one decimal.
    const int decimals = field.Name == "planeRotateSpeed" ? 1 : 7;
    if (const auto* pair = value.Peek<glm::vec2>()) {
      // The span relies on x and y lying side by side in memory.
      entries.Set(field.Name, VectorText({&pair->x, 2}, decimals));
    } else if (const auto* triple = value.Peek<glm::vec3>()) {
      entries.Set(field.Name, VectorText({&triple->x, 3}, decimals));
    } else {
      entries.Set(field.Name, value);
    }
  }
  entries.Set("Intied", Value());  // an object that reads this text hasn't read its own file yet
  return Json::Write(entries);
}
