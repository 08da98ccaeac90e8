#pragma once
#include "engine/ui/controls/InputField.h"
#include "engine/ui/text/Text.h"
#include "ui/binding/TextBinding.h"
#include "ui/binding/ValueBindings.h"

// Texts on labels, and from input fields.

namespace UIBinding {

class UITextBinding : public OnWidget<TextBinding, Text> {
 protected:
  void ApplyNewValue(const std::string& text) override;
};

/// One line, which ends in "..." where the label is too narrow for it.
class UITextInterceptionBinding : public UITextBinding {
 protected:
  void ApplyNewValue(const std::string& text) override;
};

class UIMultiTextBinding : public OnWidget<MultiTextBinding, Text> {
 protected:
  void ApplyNewValue(const std::string& text) override;
};

class UILocalizeBinding : public OnWidget<LocalizeBinding, Text> {
 protected:
  void ApplyNewValue(const std::string& text) override;
};

/// A fixed text with dots that appear one by one, to show that something is going on.
class UITextEllipsisBinding : public UILocalizeBinding {
 public:
  void Update() override;

 protected:
  void ApplyNewValue(const std::string& text) override;

 private:
  std::string _text;
  float _seconds = 0;
};

/// One of two texts.
class UIActiveTextBinding : public OnWidget<BooleanBinding, Text> {
 public:
  std::string ActiveText, DeactiveText;

 protected:
  void ApplyNewValue(bool value) override;
};

/// One of several texts.
class UIIndexActiveTextBinding : public OnWidget<IndexActiveBinding, Text> {
 public:
  std::vector<std::string> Texts;

 protected:
  void ApplyNewValue(int index) override;
};

/// An input field. Numbers stay as the player has typed them.
class TypedTextBinding : public OnWidget<TextBinding, InputField> {
 public:
  TypedTextBinding() { _isTyped = true; }

 protected:
  void ApplyNewValue(const std::string& text) override;
};

/// The view model has what the player writes, letter by letter.
class UIInputBinding : public TypedTextBinding {
 public:
  void Awake() override;

 protected:
  void ApplyVal(std::string text);
};

/// The view model gets what the player has written once he is done.
class UIInputDelayBinding : public TypedTextBinding {
 public:
  void Awake() override;

 protected:
  void ApplyVal(std::string text);
};

/// The player writes a number, which is brought between two bounds at each key.
class UIInputClampBinding : public TypedTextBinding {
 public:
  double Min = 0, Max = 0;
  std::string MinPath, MaxPath;

  void Awake() override;

 protected:
  void Bind() override;
  void Unbind() override;
  void SetBoundValue(std::string text);

 private:
  Bound<PropertyBase> _min, _max;
  bool _isSetting = false;
};

/// Takes all blanks out of the text of the binding beside it, whose `Modifier` is `Custom`.
class TextBindingModifier_Trim : public Component {
 public:
  void Awake() override;
};

}  // namespace UIBinding
