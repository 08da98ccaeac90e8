#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/type/Type.h"

/// Follows what templates are bound to through the class descriptions, as the running pages will: rows with what the
/// list has that shows them. What a template is bound to only while the game runs can't be known, and is left alone.
class Bindings {
 public:
  using Reporter = std::function<void(const std::string& problem)>;
  /// Where `texts` is empty, no text is looked for.
  Bindings(const std::set<std::string>& texts, Reporter report) : _texts(texts), _report(std::move(report)) {}

  /// A template as the client will read it.
  void Add(const std::string& name, std::string_view json, const std::string& file);
  void Check();
  /// The values of the view models that templates show, of which they don't show this one: "TarnGUI.MainPage.Gold".
  std::vector<std::string> Unshown() const;

 private:
  /// The view models above an object, the nearest one last; none where it is not known.
  using Views = std::vector<const Type*>;
  struct Template {
    Value Root;
    std::string File;
  };
  struct Place {
    const Template& In;
    std::string Path;
  };

  void CheckObject(const Value& object, const Place& place, Views views);
  void CheckBinding(const Type& binding, const Value& part, const Value& object, const Place& place,
                    const Views& views);
  void CheckRows(const Value& object, const Type& row, const Place& place, Views views);
  void CheckTexts(const Value& value, const Place& place);

  /// The class that the last name of a path belongs to, and that name. None when that is not known, or was reported.
  const Type* Follow(std::string& path, const Place& place, const Views& views);
  /// Gives the type of the rows of a list.
  const Type* CheckField(std::string path, const std::type_info& kind, const Place& place, const Views& views);
  void CheckMethod(std::string path, int count, const Place& place, const Views& views);
  void Report(const Place& place, const std::string& cause);

  const std::set<std::string>& _texts;
  const Reporter _report;
  std::map<std::string, Template> _templates;
  std::set<std::string> _reported;

  // ---- what has been found to be shown
  std::set<const Type*> _models;
  std::set<const Field*> _shown;
  /// The paths that were followed, by their places; and those that could not be, since a template is also checked by
  /// itself, without the rows or pages that it belongs to.
  std::set<std::string> _followed;
  std::map<std::string, std::string> _unknown;
  std::set<std::pair<const Value*, Views>> _rows;  // that were checked
};
