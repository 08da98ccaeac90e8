#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/type/Value.h"

/// The texts of all features, which stand in files of their own: `{"Leave": {"en": "Leave", "de": "Verlassen", …}}`.
/// Each text has to exist in every language, with the same places for values.
class Texts {
 public:
  using Reporter = std::function<void(const std::string& problem)>;
  explicit Texts(Reporter report) : _report(std::move(report)) {}

  void Add(std::string_view json, const std::string& file);
  /// What the client reads: the texts by their keys, for the name of each language.
  const std::map<std::string, Dictionary>& ByLanguage() const { return _languages; }

 private:
  std::map<std::string, Dictionary> _languages;
  std::map<std::string, std::string> _files;  // of each key
  Reporter _report;
};
