#include "engine/asset/StoredSettings.h"

#include <fmt/format.h>

#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"

// The file's first member is a checksum of the rest, since a single damaged bit could make the player somebody else.
// People who edit the file have to remove that member.
static const std::string kStart = "{\n  \"Checksum\": \"";

static std::string Checksum(std::string_view text) {
  uint64_t sum = 0xcbf29ce484222325;
  for (const char c : text) sum = (sum ^ static_cast<uint8_t>(c)) * 0x100000001b3;
  return fmt::format("{:016x}\",", sum);
}
static std::string Encode(const std::string& text) {
  const std::string rest = text.substr(1);  // behind the brace
  return kStart + Checksum(rest) + rest;
}
static std::string Decode(const std::string& bytes) {
  if (!bytes.starts_with(kStart)) return bytes;
  const std::string rest = bytes.substr(std::min(bytes.size(), kStart.size() + Checksum("").size()));
  if (bytes != Encode("{" + rest)) throw FormatError("It does not fit its checksum.");
  return "{" + rest;
}

static StoredFile& File() {
  static StoredFile file("settings.json", Encode, Decode);
  return file;
}

template <class T>
static T Find(const std::map<std::string, T>& values, const std::string& name, T otherwise) {
  const auto found = values.find(name);
  return found == values.end() ? otherwise : found->second;
}

/// A name has one value, whatever its type.
template <class T>
static void Put(std::map<std::string, T>& values, const std::string& name, T value) {
  size_t size = sizeof(T);
  if constexpr (requires { value.size(); }) size = value.size();
  if (!File().HasRoom(name, size)) return;
  StoredSettings::Delete(name);
  values[name] = std::move(value);
}

bool StoredSettings::Has(const std::string& name) {
  const auto& [integers, floats, texts] = File().Values();
  return integers.contains(name) || floats.contains(name) || texts.contains(name);
}
int StoredSettings::Get(const std::string& name, int otherwise) {
  return Find(File().Values().Integers, name, otherwise);
}
float StoredSettings::Get(const std::string& name, float otherwise) {
  return Find(File().Values().Floats, name, otherwise);
}
std::string StoredSettings::Get(const std::string& name, std::string otherwise) {
  return Find(File().Values().Texts, name, std::move(otherwise));
}
void StoredSettings::Set(const std::string& name, int value) { Put(File().Values().Integers, name, value); }
void StoredSettings::Set(const std::string& name, float value) { Put(File().Values().Floats, name, value); }
void StoredSettings::Set(const std::string& name, std::string value) {
  Put(File().Values().Texts, name, std::move(value));
}
void StoredSettings::Delete(const std::string& name) {
  auto& [integers, floats, texts] = File().Values();
  integers.erase(name);
  floats.erase(name);
  texts.erase(name);
}
void StoredSettings::DeleteAll() { File().Values() = {}; }
bool StoredSettings::Save() { return File().Save(); }
