#include "server/JsonProfile.h"

#include "engine/asset/Json.h"

void JsonProfile::LoadProfile(const std::string& jsonContent) {
  if (jsonContent == _jsonContent) return;
  try {
    Load(jsonContent);
  } catch (...) {
    if (!_jsonContent.empty()) Restore();
    throw;
  }
  _jsonContent = jsonContent;
}

void JsonProfile::Restore() { Load(_jsonContent); }

std::string JsonProfile::PruneJsonContent(const std::vector<int>& ids) const {
  const Value all = Json::Parse(_jsonContent);
  Dictionary kept;
  for (const int id : ids) {
    const std::string key = std::to_string(id);
    if (const Value* member = all.Entries().Find(key)) kept.Set(key, *member);
  }
  return Json::Write(kept);
}
