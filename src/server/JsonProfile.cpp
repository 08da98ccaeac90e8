#include "server/JsonProfile.h"

void JsonProfile::LoadProfile(const std::string& jsonContent) {
  if (jsonContent == _jsonContent) return;
  try {
    Load(jsonContent);
  } catch (...) {
    Restore();
    throw;
  }
  _jsonContent = jsonContent;
}

void JsonProfile::Restore() {
  if (!_jsonContent.empty()) Load(_jsonContent);
}
