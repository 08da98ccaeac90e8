#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/type/Value.h"

/// What pages have in common: the pieces that they are made of, and the theme's colours and type sizes. Puts both in
/// their places, so that the client reads plain objects.
class Pieces {
 public:
  using Reporter = std::function<void(const std::string& problem)>;

  /// Reads `theme.json` and the files of `pieces`, if the folder has them.
  Pieces(const std::filesystem::path& folder, Reporter report);

  /// The text of a template or scene with all pieces and the theme put into it. Problems are reported with `file` and
  /// place.
  std::string PutInto(std::string_view text, const std::string& file);

 private:
  /// Around what is being read: the piece that it stands in, with its arguments.
  struct Scope {
    const std::string& Piece;
    const Dictionary& Arguments;
    const Scope* Outer;
  };

  Value Fill(const Value& value, const Scope* scope);
  bool IsWanted(const Value& condition, const Scope* scope);
  Value FillText(const Value& text, const Scope* scope);
  Value FillObject(const Dictionary& object, const Scope* scope);
  Value Use(const Dictionary& user, const Scope* scope);
  /// Fills all entries of an object, but for the keys that say how to make it.
  Dictionary FillEntries(const Dictionary& from, const Scope* scope);
  void Report(const std::string& cause) const;

  std::map<std::string, Value> _pieces;
  Value _theme;
  Reporter _report;

  // Where it is reading, for reports.
  std::string _file;
  std::vector<std::string> _place;
};
