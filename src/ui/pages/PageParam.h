#pragma once
#include "core/events/FromScript.h"
#include "engine/type/Value.h"

/// The named values that a page is shown with:
///   PageMgr::ShowPopPage("NotesPage", PageParam::Hash("lines", lines, "title", "Notes"));
class PageParam : public Dictionary {
 public:
  using Dictionary::Dictionary;

  /// Takes keys and values in turn; a key that is no text counts by its text form. A value of none removes the key from
  /// the page's parameters.
  template <class... A>
  static PageParam Hash(const A&... entries) {
    static_assert(sizeof...(A) % 2 == 0, "each key takes a value");
    PageParam param;
    const Value given[] = {Value(entries)..., Value()};
    for (size_t i = 0; i < sizeof...(A); i += 2) param.Set(given[i].Text(), given[i + 1]);
    return param;
  }
  PageParam& MergeStringKeys(const Dictionary& other);
  PageParam& StripKeysWithNullValues();

  // ---- for scripts
  bool ContainsKey(const std::string& key) const { return Has(key); }
  /// page.Param:Entries().title
  Value Entries() const { return static_cast<const Dictionary&>(*this); }
  static Dictionary Hash(FromScript a, FromScript b, FromScript c = {}, FromScript d = {}, FromScript e = {},
                         FromScript f = {}, FromScript g = {}, FromScript h = {}, FromScript i = {}, FromScript j = {});
};
