/*
 * Turns a format and the values of properties into a text and hands it to `ApplyNewValue`. Keys
 * between dollar signs are translated first, then the values are put in, and the modifier runs
 * last, over the whole text. `Write` keeps the translated format, while `LocalizeBinding` has no
 * values and translates at each `Show`.
 */
#include "ui/binding/TextBinding.h"

#include "engine/text/Letters.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"

namespace UIBinding {

// ---------------------------------------------------------------- form

std::string TextForm::LocalizeFormat(std::string_view text) {
  std::string result;
  for (;;) {
    const size_t begin = text.find('$');
    result += text.substr(0, begin);
    const size_t end = begin == text.npos ? text.npos : text.find('$', begin + 1);
    if (end == text.npos) return result;  // a "$" without a second one drops the rest of the text
    const auto key = text.substr(begin + 1, end - begin - 1);
    // Two adjacent signs leave an empty key, so "5$$" gives "5$".
    result += key.empty() ? "$" : LanguageManager::GetValue(std::string(key));
    text.remove_prefix(end + 1);
  }
}

std::string TextForm::ModifierText(std::string text) const {
  switch (Modifier) {
    case UIBinding::Modifier::ToUppercase:
      return InCapitals(text);
    case UIBinding::Modifier::ToLowercase:
      return InSmallLetters(text);
    case UIBinding::Modifier::Custom:
      return CustomModifier ? CustomModifier(std::move(text)) : text;
    default:
      return text;
  }
}

std::string TextForm::Write(std::span<const Value> values) {
  // After the first call a change of `Format` has no effect, because the translated copy is kept.
  if (!_localized) _localized = LocalizeFormat(Format);
  return ModifierText(_isTyped ? ::Format(*_localized, values) : LocalNumbers::Format(*_localized, values));
}

// ---------------------------------------------------------------- one value

void TextBinding::Validate() {
  if (Path.empty() && Format.find('$') != Format.npos) return;  // shows a fixed text
  SingleBinding::Validate();
}

void TextBinding::Show(const Value& value) { ApplyNewValue(Write({&value, 1})); }

// ---------------------------------------------------------------- several values

void MultiTextBinding::Bind() {
  for (const std::string& path : Paths) {
    // A path that isn't found adds no entry, so later values move down: if the second of three is
    // missing, {1} shows the third.
    if (const auto property = Follow(path, Texts)) _properties.push_back(property);
  }
}

void MultiTextBinding::Unbind() {
  BaseBinding::Unbind();
  _properties.clear();
}

Value MultiTextBinding::Read() const {
  List values;
  // A bound property that has become null gives an empty value, so the ones after it keep their
  // places.
  for (const auto& property : _properties) values.push_back(property ? property->Read() : Value());
  return values;
}

void MultiTextBinding::Show(const Value& values) { ApplyNewValue(Write(values.Items())); }

// ---------------------------------------------------------------- no value

void LocalizeBinding::Awake() { Show({}); }
void LocalizeBinding::Show(const Value&) { ApplyNewValue(ModifierText(LocalizeFormat(Format))); }

}  // namespace UIBinding
