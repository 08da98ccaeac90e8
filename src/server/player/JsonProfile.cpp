/*
 * Checks and keeps the JSON text behind a profile, and lets a failed read be undone: the new text
 * is stored first, then loaded by the subclass, and on an exception the old text goes back and is
 * loaded again.
 */
#include "server/player/JsonProfile.h"

#include "engine/asset/Json.h"
#include "engine/type/Error.h"

std::string ReadRecord(const Value& value) {
  const std::string text = value.Text();
  const ValueKind kind = Json::Parse(text).Kind();
  if (!text.empty() && kind != ValueKind::Dictionary && kind != ValueKind::List) {
    throw FormatError("The record is no JSON object or list.");
  }
  return text;
}

void JsonProfile::LoadProfile(const std::string& jsonContent) {
  if (jsonContent == _jsonContent) return;
  // Set first, so that listeners which are called during `Load` find the new text.
  const std::string before = std::exchange(_jsonContent, jsonContent);
  try {
    Load(jsonContent);
  } catch (...) {
    _jsonContent = before;
    if (!before.empty()) Restore();
    throw;
  }
}

void JsonProfile::Restore() { Load(_jsonContent); }

std::string JsonProfile::PruneJsonContent(const std::vector<int>& ids) const {
  const Value all = Json::Parse(_jsonContent);
  Dictionary kept;
  // An id that the text lacks is skipped: from {"101": 5, "102": 1} the ids 101 and 103 leave only
  // member 101.
  for (const int id : ids) {
    const std::string key = std::to_string(id);
    if (const Value* member = all.Entries().Find(key)) kept.Set(key, *member);
  }
  return Json::Write(kept);
}
