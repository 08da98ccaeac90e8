#pragma once
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextCursor.h"

/// One line of text that the player writes, with a keyboard or an input method.
class InputField : public Selectable, public ClickHandler, public DragHandler, public KeyHandler {
 public:
  void TellChange();

  Marked<std::string, &InputField::TellChange> Content{this};
  /// At each edit.
  Event<std::string> Changed;
  /// The player is done: by the enter key, or by going elsewhere.
  Event<std::string> Ended;
  /// How much the player may write, in 16-bit units like all lengths of the game; 0 is any length.
  int Limit = 0;
  /// Shows dots.
  bool IsPassword = false;
  /// The name of a button beside it that the enter key presses, as for the next line of a chat.
  std::string EnterPresses;

  /// Shows the text, and what to write as long as there is none: the children "Label" and "Hint", unless they are set.
  Ref<Text> Label, Hint;

  bool IsEditing() const { return bool(_cursor); }

  void Press(PointerEvent& event) override;
  void Click(PointerEvent& event) override;
  bool CanDrag() const override { return IsEditing(); }
  void OnDrag(PointerEvent& event) override;
  void Submit() override;
  bool TakeKey(const KeyStroke& stroke) override;
  void OnSelect() override;
  void OnDeselect() override;

  void Validate() override;
  void Awake() override;
  void LateUpdate() override;

 private:
  void Edit();
  void Finish();
  // Places in the text are numbers of bytes; the caret and the other end of what is marked.
  void MoveTo(size_t place, bool marks);
  void Write(std::string text);
  void Erase(size_t to);
  bool TakeCommand(const KeyStroke& stroke);
  std::string MarkedText() const;
  size_t PlaceAt(const PointerEvent& event) const;

  void Show();
  /// What the label shows for this text: dots for a password.
  std::string Shown(std::string_view text) const;
  /// The width of a part of the text, as it is shown.
  float Width(size_t from, size_t to) const;

  size_t _caret = 0, _mark = 0;
  std::string _before;       // the text when editing began
  std::string _composition;  // what the input method has not settled
  size_t _first = 0;         // the first byte that the label has room for
  float _room = 0;           // the label's width then
  Ref<TextCursor> _cursor;   // while it is edited
  double _lastPress = -1;
  bool _isAwake = false;  // until then a copy's fields are being filled
};
