/*
 * Keeps shader values under integer ids, which one table hands out to names for the whole program.
 * Set turns a number, vector or colour into four floats, or keeps a texture, and replaces the
 * entry of that id or appends one. Lookups by name get the id first, then search the entries in
 * order.
 */
#include "engine/render/shading/ShaderValues.h"

#include <map>

#include "engine/type/Error.h"

static std::map<std::string, int, std::less<>>& Ids() {
  static auto& ids = *new std::map<std::string, int, std::less<>>;
  return ids;
}

// Ids count up from 1 as names are first asked for, even by mere lookups. None is ever removed, so
// the size plus one is always free.
int ShaderValues::Id(std::string_view name) {
  const auto known = Ids().find(name);
  return known != Ids().end() ? known->second : Ids().emplace(name, static_cast<int>(Ids().size()) + 1).first->second;
}

std::string_view ShaderValues::NameOf(int id) {
  const auto known = std::ranges::find(Ids(), id, [](const auto& entry) { return entry.second; });
  return known == Ids().end() ? std::string_view() : known->first;
}

static glm::vec4 VectorOf(const Value& value) {
  switch (value.Kind()) {
    case ValueKind::Vector2:
      return {value.As<glm::vec2>(), 0, 0};
    case ValueKind::Vector:
      return {value.As<glm::vec3>(), 0};
    case ValueKind::Color:
    case ValueKind::List:
    case ValueKind::Text: {
      const auto color = FromValue<Color>(value);
      return {color.r, color.g, color.b, color.a};
    }
    default:
      // Fills all four parts: 0.5 becomes (0.5, 0.5, 0.5, 0.5), and Number reads it back from x.
      return glm::vec4(FromValue<float>(value));
  }
}

void ShaderValues::Set(int id, const Value& value) {
  // Starts blank, so a number set over a texture drops the texture, and a texture clears the
  // vector.
  Entry entry{id};
  if (value.IsNone() || value.Kind() == ValueKind::Object) {
    entry.Texture = FromValue<Ref<::Texture>>(value);
  } else {
    entry.Vector = VectorOf(value);
  }
  const auto known = std::ranges::find(_entries, id, &Entry::Id);
  known != _entries.end() ? * known = std::move(entry) : _entries.emplace_back(std::move(entry));
}

void ShaderValues::Keyword(std::string_view name, bool on) { Set(name, on ? 1.0f : 0.0f); }

void ShaderValues::AddTo(Fingerprint& print) const {
  for (const Entry& entry : _entries) {
    print.Add(entry.Id);
    print.AddBytes(&entry.Vector, sizeof entry.Vector);
    if (entry.Texture) print.Add(entry.Texture->Version);
  }
}

const ShaderValues::Entry* ShaderValues::Find(int id) const {
  const auto found = std::ranges::find(_entries, id, &Entry::Id);
  return found == _entries.end() ? nullptr : &*found;
}

float ShaderValues::Number(std::string_view name) const {
  const Entry* entry = Find(Id(name));
  return entry ? entry->Vector.x : 0;
}
Color ShaderValues::Color(std::string_view name) const {
  const Entry* entry = Find(Id(name));
  const glm::vec4 v = entry ? entry->Vector : glm::vec4(0, 0, 0, 1);
  return {v.r, v.g, v.b, v.a};
}
Ref<Texture> ShaderValues::Texture(int id) const {
  const Entry* entry = Find(id);
  return entry ? entry->Texture : nullptr;
}

ShaderValues& GlobalValues() {
  // Never destroyed, so code that runs while the program exits can still use it.
  static ShaderValues& values = *new ShaderValues;
  return values;
}
void SetGlobal(std::string_view name, const Value& value) { GlobalValues().Set(name, value); }
void GlobalKeyword(std::string_view name, bool on) { GlobalValues().Keyword(name, on); }
