#include "ui/pages/PageParam.h"

PageParam& PageParam::MergeStringKeys(const Dictionary& other) {
  if (&other == this) return *this;
  for (const auto& [key, value] : other) Set(key, value);
  return *this;
}

PageParam& PageParam::StripKeysWithNullValues() {
  std::vector<Dictionary::Key> empty;
  for (const auto& [key, value] : *this) {
    if (value.IsNone()) empty.push_back(key);
  }
  for (const auto& key : empty) Remove(key);
  return *this;
}
