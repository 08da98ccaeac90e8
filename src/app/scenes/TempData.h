#pragma once
#include <string>
#include <unordered_map>

#include "core/MonoSingleton.h"

/// What a scene or page leaves for the next one, by name.
class TempData : public MonoSingletonAC<TempData> {
 public:
  /// None removes the key.
  void Put(const std::string& key, const Value& value);
  /// None when the key is not there.
  Value Get(const std::string& key) const;
  /// The same, and removes the key.
  Value Pop(const std::string& key);
  bool Has(const std::string& key) const;

 protected:
  void Construct() override;
  void Release() override;

 private:
  std::unordered_map<std::string, Value> _dict;
};
