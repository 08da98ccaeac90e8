#include "ui/binding/UITextBindings.h"

#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "engine/type/During.h"
#include "text/TextInterceptionMgr.h"

namespace UIBinding {

// ---------------------------------------------------------------- labels

void UITextBinding::ApplyNewValue(const std::string& text) { Target->Content = text; }
void UIMultiTextBinding::ApplyNewValue(const std::string& text) { Target->Content = text; }
void UILocalizeBinding::ApplyNewValue(const std::string& text) { Target->Content = text; }

void UITextInterceptionBinding::ApplyNewValue(const std::string& text) {
  const TextStyle& style = Target->Style;
  Target->Content =
      TextInterceptionMgr::InterceptionText(text, Target->Box().Size().x, std::lround(style.Size), style.Font);
}

void UITextEllipsisBinding::ApplyNewValue(const std::string& text) {
  _text = text;
  _seconds = 0;
}

void UITextEllipsisBinding::Update() {
  static constexpr const char* dots[] = {"     ", ".    ", "..   ", "... ", ".... "};
  if (!Target) return;
  _seconds += Clock::Frame();
  Target->Content = _text + dots[static_cast<int>(_seconds) % std::size(dots)];
}

void UIActiveTextBinding::ApplyNewValue(bool value) {
  Target->Content = TextForm::LocalizeFormat(value ? ActiveText : DeactiveText);
}

void UIIndexActiveTextBinding::ApplyNewValue(int index) {
  if (const auto* text = Choose(Texts, index)) Target->Content = TextForm::LocalizeFormat(*text);
}

void TextBindingModifier_Trim::Awake() {
  const auto text = Get<TextBinding>();
  if (!text) return;
  text->CustomModifier = [](std::string written) {
    std::erase(written, ' ');
    return written;
  };
}

// ---------------------------------------------------------------- input fields

void TypedTextBinding::ApplyNewValue(const std::string& text) { Target->Content = text; }

void UIInputBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Changed += {this, &UIInputBinding::ApplyVal};
}
void UIInputBinding::ApplyVal(std::string text) { SetValue(text); }

void UIInputDelayBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Ended += {this, &UIInputDelayBinding::ApplyVal};
}
void UIInputDelayBinding::ApplyVal(std::string text) { SetValue(text); }

void UIInputClampBinding::Awake() {
  OnWidget::Awake();
  if (Target) Target->Changed += {this, &UIInputClampBinding::SetBoundValue};
}

void UIInputClampBinding::Bind() {
  TextBinding::Bind();
  if (!MinPath.empty()) _min = Follow(MinPath, Numbers);
  if (!MaxPath.empty()) _max = Follow(MaxPath, Numbers);
}

void UIInputClampBinding::Unbind() {
  TextBinding::Unbind();
  _min = _max = {};
}

void UIInputClampBinding::SetBoundValue(std::string text) {
  if (_isSetting) return;  // the change comes from this binding itself
  const During setting(_isSetting);
  if (auto number = ParseNumber<double>(text)) {
    if (_min) Min = _min->Read().To(0.0);
    if (_max) Max = _max->Read().To(0.0);
    // If the bounds are the wrong way round, the upper one counts.
    number = *number > Max ? Max : std::max(*number, Min);
    text = NumberText(*number);
  }
  _property.Write(text, true);  // forced, so that it also corrects what the view model is setting
  Target->Content = text;
}

}  // namespace UIBinding
