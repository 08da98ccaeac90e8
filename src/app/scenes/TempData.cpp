#include "app/scenes/TempData.h"

void TempData::Construct() {
  KeepAcrossScenes(&Owner());
  Owner().Name = "TempData";
}
void TempData::Release() { _dict.clear(); }

void TempData::Put(const std::string& key, const Value& value) {
  if (!value.IsNone()) {
    _dict[key] = value;
  } else {
    _dict.erase(key);
  }
}

Value TempData::Get(const std::string& key) const {
  const auto found = _dict.find(key);
  return found == _dict.end() ? Value() : found->second;
}

Value TempData::Pop(const std::string& key) {
  const auto node = _dict.extract(key);
  return node ? node.mapped() : Value();
}

bool TempData::Has(const std::string& key) const { return _dict.contains(key); }
