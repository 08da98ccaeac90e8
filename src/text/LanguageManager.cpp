#include "text/LanguageManager.h"

#include "engine/type/Log.h"

std::string LanguageManager::GetValue(const std::string& key) {
  NotBuilt("LanguageManager.GetValue");
  return key;
}

std::string LanguageManager::GetLanguageSpace() {
  NotBuilt("LanguageManager.GetLanguageSpace");
  return " ";
}
