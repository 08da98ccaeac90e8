/*
 * Turns a page's JSON into plain objects by walking it from the top with Fill, which sends texts
 * to FillText and dictionaries to FillObject. An object with "use" goes on to Use, which builds
 * the named piece and lays the user's own entries over it. A Scope carries the arguments of the
 * piece being built and links to the one around it; at page level there is none. Problems go to
 * the reporter with the file and the names in `_place`, and the work goes on.
 */
#include "tools/pack/Pieces.h"

#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"

namespace fs = std::filesystem;

Pieces::Pieces(const fs::path& folder, Reporter report) : _report(std::move(report)) {
  const auto read = [&](const fs::path& file) {
    try {
      return Json::ParseFile(ReadFile(file), file.string());
    } catch (const FormatError& error) {
      _report(error.what());
      // A broken piece counts as an empty one, so the others are still read.
      return Value();
    }
  };
  if (fs::exists(folder / "theme.json")) _theme = read(folder / "theme.json");
  const fs::path pieces = folder / "pieces";
  if (!fs::exists(pieces)) return;
  for (const auto& entry : fs::recursive_directory_iterator(pieces)) {
    if (!entry.is_regular_file()) continue;
    // "pieces/buttons/Round.json" is used as "buttons/Round".
    _pieces[entry.path().lexically_relative(pieces).replace_extension().generic_string()] = read(entry.path());
  }
}

std::string Pieces::PutInto(std::string_view text, const std::string& file) {
  _file = file;
  const Value description = Json::Parse(text);
  // Malformed JSON stays as it is: the code that reads the objects will report it.
  return description.IsNone() ? std::string(text) : Json::Write(Fill(description, nullptr));
}

void Pieces::Report(const std::string& cause) const {
  std::string where;
  for (const std::string& name : _place) where += (where.empty() ? "" : "/") + name;
  _report(_file + ": " + (where.empty() ? "" : where + ": ") + cause);
}

// ---------------------------------------------------------------- values

static bool IsEmpty(const Value& value) {
  const bool holdsItems = value.Kind() == ValueKind::List || value.Kind() == ValueKind::Dictionary;
  return holdsItems ? value.Size() == 0 : value == Value(false) || value.Text().empty();
}

Value Pieces::Fill(const Value& value, const Scope* scope) {
  if (value.Kind() == ValueKind::Text) return FillText(value, scope);
  if (value.Kind() == ValueKind::Dictionary) return FillObject(value.Entries(), scope);
  if (value.Kind() != ValueKind::List) return value;
  List list;
  for (const Value& item : value.Items()) {
    // Only items of a list can be left out by "if"; an object that is the value of an entry is not
    // asked.
    if (IsWanted(item.Entries()["if"], scope)) list.push_back(Fill(item, scope));
  }
  return list;
}

/// "!" in front wants the opposite, and of several conditions all have to hold.
bool Pieces::IsWanted(const Value& condition, const Scope* scope) {
  if (condition.Kind() == ValueKind::List) {
    return std::ranges::all_of(condition.Items(), [&](const Value& one) { return IsWanted(one, scope); });
  }
  const std::string text = condition.Text();
  // "!%icon%" holds when the argument "icon" is empty.
  if (text.starts_with('!')) return IsEmpty(FillText(text.substr(1), scope));
  // A missing condition lets the item in, but one that is filled to an empty text keeps it out.
  return condition.IsNone() || !IsEmpty(Fill(condition, scope));
}

/// An argument that is all of a text keeps its kind: it may be a size or a list.
Value Pieces::FillText(const Value& value, const Scope* scope) {
  std::string text = value.Text();
  // Without a scope there are no arguments, and "%" is an ordinary sign.
  for (size_t at = 0; scope && (at = text.find('%', at)) != text.npos;) {
    const size_t end = text.find('%', at + 1);
    // A single "%", as in "50%", stays.
    if (end == text.npos) break;
    const std::string name = text.substr(at + 1, end - at - 1);
    const Value* argument = scope->Arguments.Find(name);
    if (!argument) {
      Report("the piece \"" + scope->Piece + "\" has no argument \"" + name + "\"");
      return {};
    }
    if (name.size() + 2 == text.size()) return *argument;
    const std::string inserted = argument->Text();
    text.replace(at, end + 1 - at, inserted);
    // Goes on behind the inserted text, so a "%" in it isn't read as the start of a name. In
    // "Icon%n%" with n = 12, `at` moves from 4 to 6.
    at += inserted.size();
  }

  // Comes after the arguments, so that "@%tone%" can pick a theme entry by argument.
  if (!text.starts_with('@')) return text;
  if (const Value* entry = _theme.Entries().Find(text.substr(1))) return *entry;
  Report("the theme has no \"" + text + "\"");
  return {};
}

// ---------------------------------------------------------------- objects

Dictionary Pieces::FillEntries(const Dictionary& from, const Scope* scope) {
  static constexpr std::string_view directions[] = {"use", "with", "if", "args", "slot"};
  Dictionary filled;
  for (const auto& [key, value] : from) {
    if (std::ranges::find(directions, key.Text) == std::end(directions)) filled.Set(key, Fill(value, scope));
  }
  return filled;
}

Value Pieces::FillObject(const Dictionary& object, const Scope* scope) {
  const Value* name = object.Find("name");
  // The name is filled before it is pushed, so a problem in it is reported at the object around
  // it.
  if (name) _place.push_back(Fill(*name, scope).Text());
  Value filled = object.Has("use") ? Use(object, scope) : FillEntries(object, scope);
  if (name) _place.pop_back();
  return filled;
}

/// Appends lists of children, and fields to parts of the same class.
static void Join(Dictionary& object, std::string_view key, const List& more) {
  List all = object[key].Items();
  for (const Value& item : more) {
    const std::string className = item["is"].Text();
    const auto same = std::ranges::find_if(
        all, [&](const Value& part) { return !className.empty() && part["is"].Text() == className; });
    if (same == all.end()) {
      all.push_back(item);
    } else {
      Dictionary joined = same->Entries();
      // Set replaces, so where both have a field, the added part wins.
      for (const auto& [name, value] : item.Entries()) joined.Set(name, value);
      *same = joined;
    }
  }
  object.Set(key, all);
}

/// The object at a path below this one; none when there is none.
static Dictionary* FindBelow(Dictionary& object, std::string_view path) {
  const std::string_view name = path.substr(0, path.find('/'));
  for (const Value& child : object["children"].Items()) {
    if (child["name"].Text() != name) continue;
    Dictionary& found = **child.Peek<DictionaryRef>();
    // For "panel/list" this finds "panel" and then looks for "list" below it. Only the first child
    // of a name is followed.
    return name == path ? &found : FindBelow(found, path.substr(name.size() + 1));
  }
  return nullptr;
}

Value Pieces::Use(const Dictionary& user, const Scope* scope) {
  const std::string name = Fill(user["use"], scope).Text();
  const auto piece = _pieces.find(name);
  if (piece == _pieces.end()) {
    Report("there is no piece \"" + name + "\"");
    return FillEntries(user, scope);
  }
  // Follows the pieces around this one; without the check a piece that leads back to itself would
  // never end.
  for (const Scope* outer = scope; outer; outer = outer->Outer) {
    if (outer->Piece != name) continue;
    Report("the piece \"" + name + "\" uses itself");
    return FillEntries(user, scope);
  }

  const Dictionary& description = piece->second.Entries();
  Dictionary arguments;
  // Defaults are filled without a scope: they may name theme entries, but not other arguments.
  for (const auto& [key, value] : description["args"].Entries()) arguments.Set(key, Fill(value, nullptr));
  for (const auto& [key, value] : user["with"].Entries()) {
    if (!arguments.Has(key)) Report("the piece \"" + name + "\" has no argument \"" + key.Text + "\"");
    // Filled with the user's scope: "%x%" here means an argument of the piece that the user stands
    // in.
    arguments.Set(key, Fill(value, scope));
  }
  // Holds references to `arguments` and to the map's key, which both have to outlive it.
  const Scope inside{piece->first, arguments, scope};
  // A piece can itself be made from another one, and pass its own arguments on in "with".
  Dictionary made = description.Has("use") ? Use(description, &inside).Entries() : FillEntries(description, &inside);

  const std::string slot = Fill(description["slot"], &inside).Text();
  // "buttons/Round" gives "Round". Without a slash rfind gives npos, and npos + 1 is 0, so the
  // whole name is taken.
  if (!made.Has("name")) made.Set("name", name.substr(name.rfind('/') + 1));
  Dictionary* const holder = slot.empty() ? &made : FindBelow(made, slot);
  if (!holder) Report("the piece \"" + name + "\" has no object \"" + slot + "\" for children");
  // The user's entries come last and replace the piece's, except for parts, children and rect,
  // which are merged.
  for (const auto& [key, value] : FillEntries(user, scope)) {
    if (key.Text == "parts") {
      Join(made, key.Text, value.Items());
    } else if (key.Text == "children") {
      if (holder) Join(*holder, key.Text, value.Items());
    } else if (key.Text == "rect" && value.Kind() == ValueKind::Dictionary) {
      Dictionary rect = made["rect"].Entries();
      for (const auto& [side, place] : value.Entries()) rect.Set(side, place);
      made.Set(key, rect);
    } else {
      made.Set(key, value);
    }
  }
  return made;
}
