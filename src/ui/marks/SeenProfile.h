#pragma once
#include <map>
#include <set>
#include <string>

#include "engine/type/Value.h"

/// What was there when the player last looked, by the key under which his settings store it. It stays in memory,
/// because red dots ask for it each second.
class SeenProfile : public Object {
 public:
  /// None when the player has never looked.
  const Value& Get(const std::string& storeKey);
  /// Whether one of the ids is not in the list.
  bool HasNew(const std::string& storeKey, const List& ids);
  void Set(const std::string& storeKey, const Value& ids);

 private:
  struct Stock {
    Value Ids;                    // as they are stored
    std::set<std::string> Texts;  // to find them
  };
  const Stock& Find(const std::string& storeKey);

  std::map<std::string, Stock> _stocks;
};
