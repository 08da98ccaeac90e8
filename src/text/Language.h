#pragma once
#include <string>
#include <unordered_map>

#include "engine/asset/Asset.h"

/// The languages of players. Content names their texts, and stored settings the chosen one, as they are named here.
enum class LanguageName {
  Chinese = 6,
  English = 10,
  French = 14,
  German = 15,
  Italian = 21,
  Japanese = 22,
  Korean = 23,
  Portuguese = 28,
  Russian = 30,
  Spanish = 34,
  ChineseSimplified = 40,
  ChineseTraditional = 41,
};

/// Texts by key.
using LanguageDictionary = std::unordered_map<std::string, std::string>;

/// The texts of one language: an asset of the bundle "languages".
class Language : public Asset {
 public:
  LanguageDictionary Dict;
};
