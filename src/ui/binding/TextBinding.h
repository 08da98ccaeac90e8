#pragma once
#include <optional>
#include <span>

#include "ui/binding/BaseBinding.h"

namespace UIBinding {

enum class Modifier { None = 0, ToUppercase = 1, ToLowercase = 2, Custom = 255 };

/// How bindings write a text: "$Level$: {0}". What stands between two "$" is a key, for which the player's language has
/// a text; "$$" is a dollar sign. Then the values take their places.
class TextForm {
 public:
  explicit TextForm(std::string format = "") : Format(std::move(format)) {}

  std::string Format;
  UIBinding::Modifier Modifier = UIBinding::Modifier::None;
  /// Only code can set it.
  Func<std::string(std::string)> CustomModifier;

  /// Puts the texts of the player's language in the places of their keys.
  static std::string LocalizeFormat(std::string_view text);

 protected:
  std::string Write(std::span<const Value> values);
  std::string ModifierText(std::string text) const;

  /// Writes numbers as the player types them, not as his language shows them, so that they can be read again.
  bool _isTyped = false;

 private:
  std::optional<std::string> _localized;  // open pages keep their language
};

/// Shows a text with one value in it.
class TextBinding : public SingleBinding, public TextForm {
 public:
  TextBinding() : SingleBinding(Texts), TextForm("{0}") {}

  void Validate() override;

 protected:
  void Show(const Value& value) override;
  virtual void ApplyNewValue(const std::string& text) = 0;
  /// Writes the player's text into the view model. A value that is a number only takes numbers.
  void SetValue(const std::string& text) { WriteBack(text); }
};

/// Shows a text with several values in it.
class MultiTextBinding : public BaseBinding, public TextForm {
 public:
  std::vector<std::string> Paths;

 protected:
  void Bind() override;
  void Unbind() override;
  Value Read() const override;
  void Show(const Value& values) override;
  virtual void ApplyNewValue(const std::string& text) = 0;

 private:
  std::vector<Bound<PropertyBase>> _properties;  // those that were found; missing ones are skipped
};

/// Shows a fixed text in the player's language.
class LocalizeBinding : public Component, public TextForm {
 public:
  void Awake() override;

 protected:
  virtual void Show(const Value& none);
  virtual void ApplyNewValue(const std::string& text) = 0;
};

}  // namespace UIBinding
