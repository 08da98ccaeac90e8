#pragma once
#include <string>

std::string EscapeForm(const std::string& text);

/// The fields of a form as servers read them, in the order of the list or map.
template <class Fields>
std::string WriteForm(const Fields& fields) {
  std::string form;
  for (const auto& [name, value] : fields) {
    form += (form.empty() ? "" : "&") + EscapeForm(name) + "=" + EscapeForm(value);
  }
  return form;
}
