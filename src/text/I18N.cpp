#include "text/I18N.h"

#include "engine/asset/Json.h"
#include "text/LocalNumbers.h"

LanguageDictionary I18N::_languageDict;
std::set<std::string> I18N::Missing;

static const std::string& Miss(const std::string& key) {
  I18N::Missing.insert(key);
  return key;
}

std::string I18N::GetValue(const std::string& key) {
  const auto text = _languageDict.find(key);
  return text == _languageDict.end() ? Miss(key) : text->second;
}

std::string I18N::GetValue(const std::string& key, const List& values) {
  const auto text = _languageDict.find(key);
  return text == _languageDict.end() ? Miss(key) : FormateValue(text->second, values);
}

std::string I18N::FormateValue(const std::string& text, const List& values) {
  std::string result = values.empty() ? text : LocalNumbers::Format(text, values);
  for (size_t at = 0; (at = result.find("\\n", at)) != result.npos; at++) result.replace(at, 2, "\n");
  return result;
}

bool I18N::ContainsKey(const std::string& key) { return _languageDict.contains(key); }
std::vector<std::string> I18N::AllKeys() {
  std::vector<std::string> keys;
  for (const auto& [key, text] : _languageDict) keys.push_back(key);
  return keys;
}

void I18N::LoadLanguage(std::string_view json) {
  const Value texts = Json::Parse(json);
  for (const auto& [key, text] : texts.Entries()) AddKV(key.Text, text.Text());
}

void I18N::LoadLanguage(const LanguageDictionary& dict) { _languageDict = dict; }
void I18N::AddKV(const std::string& key, const std::string& value) { _languageDict[key] = value; }
