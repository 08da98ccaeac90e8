#include "engine/asset/StoredSettings.h"

#include "engine/asset/StoredValues.h"

static StoredValues& File() {
  static StoredValues file("settings.json");
  return file;
}

/// Files know one kind of integer and one of fractions, so values are kept as those.
template <class Kept, class T>
static T Read(const std::string& name, T otherwise) {
  const auto* kept = File().Find(name).Peek<Kept>();
  return kept ? static_cast<T>(*kept) : otherwise;
}

bool StoredSettings::Has(const std::string& name) { return !File().Find(name).IsNone(); }
int StoredSettings::Get(const std::string& name, int otherwise) { return Read<int64_t>(name, otherwise); }
float StoredSettings::Get(const std::string& name, float otherwise) { return Read<double>(name, otherwise); }
std::string StoredSettings::Get(const std::string& name, std::string otherwise) {
  return Read<std::string>(name, otherwise);
}
void StoredSettings::Set(const std::string& name, int value) { File().All()[name] = int64_t{value}; }
void StoredSettings::Set(const std::string& name, float value) {
  if (std::isfinite(value)) {
    File().All()[name] = double{value};
  } else {
    Delete(name);  // JSON can't say it, and one bad value would cost all others
  }
}
void StoredSettings::Set(const std::string& name, std::string value) { File().All()[name] = std::move(value); }
void StoredSettings::Delete(const std::string& name) { File().All().erase(name); }
void StoredSettings::DeleteAll() { File().All().clear(); }
bool StoredSettings::Save() { return File().Save(); }
