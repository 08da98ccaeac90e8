#include "engine/asset/StoredSettings.h"

#include "engine/asset/StoredValues.h"

static StoredValues& File() {
  static StoredValues file("settings.json");
  return file;
}

/// Files know one kind of integer and one of fractions, so values are kept as those.
template <class Kept, class T>
static T Read(std::string_view key, T otherwise) {
  const auto* kept = File().Find(key).Peek<Kept>();
  return kept ? static_cast<T>(*kept) : otherwise;
}

bool StoredSettings::Has(std::string_view key) { return !File().Find(key).IsNone(); }
int StoredSettings::Get(std::string_view key, int otherwise) { return Read<int64_t>(key, otherwise); }
float StoredSettings::Get(std::string_view key, float otherwise) { return Read<double>(key, otherwise); }
std::string StoredSettings::Get(std::string_view key, std::string otherwise) {
  return Read<std::string>(key, otherwise);
}
void StoredSettings::Set(std::string_view key, int value) { File().All().Set(key, int64_t{value}); }
void StoredSettings::Set(std::string_view key, float value) {
  if (std::isfinite(value)) {
    File().All().Set(key, double{value});
  } else {
    Delete(key);  // JSON can't say it, and one bad value would cost all others
  }
}
void StoredSettings::Set(std::string_view key, std::string value) { File().All().Set(key, std::move(value)); }
void StoredSettings::Delete(std::string_view key) { File().All().Remove(key); }
void StoredSettings::DeleteAll() { File().All().Clear(); }
bool StoredSettings::Save() { return File().Save(); }
