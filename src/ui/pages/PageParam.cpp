#include "ui/pages/PageParam.h"

Dictionary PageParam::Hash(FromScript a, FromScript b, FromScript c, FromScript d, FromScript e, FromScript f,
                           FromScript g, FromScript h, FromScript i, FromScript j) {
  Dictionary param;
  for (const auto& [key, value] : {std::pair(a, b), {c, d}, {e, f}, {g, h}, {i, j}}) {
    if (key.Given != value.Given) throw ArgumentError("Hash requires an even number of arguments!");
    if (key.Given) param.Set(key.Passed.Text(), value.Passed);
  }
  return param;
}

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
