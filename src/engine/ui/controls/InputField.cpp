/*
 * Edits one line of text. Keys, the input method and fingers move `_caret` and `_mark` or replace
 * what lies between them, through `MoveTo` and `Write`; `Write` sets `Content`, whose `TellChange`
 * then corrects both places, redraws and tells `Changed`. `Show` picks the part that fits the
 * label and places the cursor. `Edit` begins by creating `_cursor`, which is also the sign that
 * editing is on, and `OnDeselect` ends it, so Enter and Back leave by clearing the selection.
 */
#include "engine/ui/controls/InputField.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/text/Letters.h"
#include "engine/text/Text.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Canvas.h"

/// Goes over blanks and the word behind them, in the direction of `step`.
static size_t WordEnd(const std::string& text, size_t place, size_t (*step)(std::string_view, size_t)) {
  // The letter between both places starts at the smaller one, whichever way it goes. In "ab cd",
  // going back from 5 gives 3 and going on from 0 gives 2.
  const auto isBlank = [&](size_t to) { return text[std::min(place, to)] == ' '; };
  size_t to = step(text, place);
  while (to != place && isBlank(to)) place = std::exchange(to, step(text, to));
  while (to != place && !isBlank(to)) place = std::exchange(to, step(text, to));
  return place;
}

// ---------------------------------------------------------------- the text

void InputField::TellChange() {
  // Code may set a shorter text at any time, so both places are pulled back to its end or to the
  // start of a letter.
  for (size_t* place : {&_caret, &_mark}) *place = LetterStart(Content.Get(), std::min(*place, Content->size()));
  if (_isAwake) Show();
  Changed(Content);
}

void InputField::MoveTo(size_t place, bool marks) {
  _caret = place;
  if (!marks) _mark = place;
  Show();
}

std::string InputField::MarkedText() const {
  const size_t from = std::min(_caret, _mark), to = std::max(_caret, _mark);
  return Content->substr(from, to - from);
}

void InputField::Write(std::string text) {
  std::ranges::replace(text, '\n', ' ');  // words of two lines that were copied stay two words
  std::erase_if(text, [](char c) { return static_cast<uint8_t>(c) < ' '; });
  const size_t from = std::min(_caret, _mark), to = std::max(_caret, _mark);
  std::string rest = Content;
  rest.erase(from, to - from);
  // What is too much is cut from the end of the new text, letter by letter: with `Limit` 5, "defg"
  // written behind "abc" becomes "de". The text already there stays whole.
  if (Limit > 0) {
    const auto length = [](const std::string& of) { return static_cast<int>(ToUtf16(of).size()); };
    while (!text.empty() && length(rest) + length(text) > Limit) text.resize(PreviousLetter(text, text.size()));
  }
  rest.insert(from, text);
  // Set before `Content`, as `TellChange` shows the text with them and would otherwise use the old
  // places.
  _caret = _mark = from + text.size();
  if (rest == Content) return Show();
  Content = rest;
}

void InputField::Erase(size_t to) {
  // With something marked, `to` doesn't matter and just the marked part goes.
  if (_caret == _mark) _mark = to;
  if (_caret != _mark) Write("");
}

// ---------------------------------------------------------------- keys

bool InputField::TakeCommand(const KeyStroke& stroke) {
  switch (stroke.Key) {
    case Key::A:
      _mark = 0;
      MoveTo(Content->size(), true);
      return true;
    case Key::C:
    case Key::X:
      // The key still counts as taken, so it goes to no other handler, but a password isn't
      // copied.
      if (_caret == _mark || IsPassword) return true;
      Input::SetClipboard(MarkedText());
      if (stroke.Key == Key::X) Write("");
      return true;
    case Key::V:
      Write(Input::Clipboard());
      return true;
    default:
      return false;
  }
}

bool InputField::TakeKey(const KeyStroke& stroke) {
  if (!IsEditing()) return false;
  if (!_composition.empty() && stroke.Text.empty()) {  // the input method deals with it, and nobody else
    Input::Take(stroke.Key);
    return true;
  }
  const std::string text = Content;
  const auto step = [&](auto one) { return stroke.Control ? WordEnd(text, _caret, one) : one(text, _caret); };
  // A plain arrow goes to that end of the marked part: with places 2 and 6, left gives 2 and right
  // 6.
  const bool leavesMark = _caret != _mark && !stroke.Shift;
  if (text.empty() && (stroke.Key == Key::Left || stroke.Key == Key::Right)) return false;  // to the next control
  switch (stroke.Key) {
    case Key::None:
      Write(stroke.Text);
      return true;
    case Key::Left:
      MoveTo(leavesMark ? std::min(_caret, _mark) : step(PreviousLetter), stroke.Shift);
      return true;
    case Key::Right:
      MoveTo(leavesMark ? std::max(_caret, _mark) : step(NextLetter), stroke.Shift);
      return true;
    case Key::Home:
      MoveTo(0, stroke.Shift);
      return true;
    case Key::End:
      MoveTo(text.size(), stroke.Shift);
      return true;
    case Key::Backspace:
      Erase(step(PreviousLetter));
      return true;
    case Key::Delete:
      Erase(step(NextLetter));
      return true;
    case Key::Enter:
      Finish();
      return true;
    case Key::Back:
      Input::Take(Key::Back);  // the page stays open
      // Before the selection is cleared, so that `OnDeselect` gives `Ended` the old text.
      Content = _before;
      Selection::Clear();
      return true;
    default:
      return stroke.Control && TakeCommand(stroke);
  }
}

/// Ends the editing, or presses the button `EnterPresses`: then the player writes on as long as the page allows it.
void InputField::Finish() {
  const auto parent = Owner().Parent();
  const auto button = parent && !EnterPresses.empty() ? parent->Find(EnterPresses) : nullptr;
  if (!button) return Selection::Clear();
  // Told first, so its listeners have the text by the time the button acts.
  Ended(Content);
  button->Get<Selectable>()->Submit();
  // From here on, Back returns to what the button has left here, not to the text it was pressed
  // with.
  _before = Content;
  if (!CanInteract()) Selection::Clear();
}

void InputField::Submit() { Edit(); }

void InputField::OnSelect() {
  // A finger may still come to scroll the page: then its keyboard would be in the way.
  const bool isPressed = std::ranges::any_of(Input::Touches(), [](const Touch& touch) { return !Ends(touch.Phase); });
  if (!isPressed || Input::Mouse()) Edit();
}

void InputField::Edit() {
  if (!CanInteract() || !Label || IsEditing()) return;
  _before = Content;
  // Must come before `MoveTo`: `Show` starts the typing only when there is a cursor. Everything is
  // marked with the caret in front, so the first letter replaces it all while the beginning shows.
  _cursor = &Label->Owner().Add<TextCursor>();
  _mark = Content->size();
  MoveTo(0, true);
}

void InputField::OnDeselect() {
  if (!IsEditing()) return;
  // A player who taps "Send" means all that shows.
  if (!_composition.empty()) Write(std::exchange(_composition, ""));
  // Without the cursor, the `Show` in `MoveTo` below doesn't start the typing again.
  DestroyNow(std::exchange(_cursor, nullptr));
  Input::StopTyping();
  MoveTo(0, false);  // the beginning of the text shows
  Ended(Content);
}

// ---------------------------------------------------------------- fingers

size_t InputField::PlaceAt(const PointerEvent& event) const {
  const std::string& text = Content;
  float left = event.In(Label->Owner()).x - Label->Box().Area().Min.x;
  size_t place = _first;
  while (left < 0 && place > 0) {  // towards what lies hidden there
    const size_t previous = PreviousLetter(text, place);
    left += Width(previous, place);
    place = previous;
  }
  while (place < text.size()) {
    const size_t next = NextLetter(text, place);
    const float width = Width(place, next);
    // The nearer edge of a letter counts: with letters 10 wide, 24 gives place 2 and 25 gives
    // place 3.
    if (left < width / 2) break;
    left -= width;
    place = next;
  }
  return place;
}

void InputField::Press(PointerEvent& event) {
  if (!IsEditing()) return;
  constexpr double kDouble = 0.4;  // seconds
  const bool isDouble = Clock::Real() - std::exchange(_lastPress, Clock::Real()) < kDouble;
  const size_t place = PlaceAt(event);
  MoveTo(place, false);
  if (!isDouble) return;
  // Steps on by one letter first, as going back from the start of "cd" in "ab cd" would mark "ab".
  _mark = WordEnd(Content, NextLetter(Content.Get(), place), PreviousLetter);
  MoveTo(WordEnd(Content, _mark, NextLetter), true);
}
void InputField::Click(PointerEvent& event) {
  if (IsEditing()) return;
  Edit();
  Press(event);
}
void InputField::OnDrag(PointerEvent& event) {
  if (IsEditing()) MoveTo(PlaceAt(event), true);
}

// ---------------------------------------------------------------- what is seen

std::string InputField::Shown(std::string_view text) const {
  if (!IsPassword) return std::string(text);
  std::string dots;
  for (size_t at = 0; at < text.size(); at = NextLetter(text, at)) dots += "•";
  return dots;
}

float InputField::Width(size_t from, size_t to) const {
  return to > from ? MeasureText(Shown(std::string_view(Content.Get()).substr(from, to - from)), Label->Style).x : 0;
}

void InputField::Show() {
  if (!Label) return;
  const std::string& text = Content;
  if (Hint) Hint->Owner().SetActive(text.empty() && _composition.empty());

  // The line moves just as far as the caret needs, and ends where the label does.
  const std::string composition = Shown(_composition);
  const float composed = MeasureText(composition, Label->Style).x;
  _room = Label->Box().Size().x;
  const float space = _room - composed;
  const auto fits = [&](size_t from, size_t to, float& left) { return (left -= Width(from, to)) >= 0; };
  // `earliest` is the furthest start from which the caret still fits. With room for 50, letters 10
  // wide and the caret at 8, it is 3, so a `_first` of 0 becomes 3; one between 3 and 8 stays, and
  // the line doesn't jump.
  size_t earliest = _caret, end = _caret;
  float left = space;
  while (earliest > 0 && fits(PreviousLetter(text, earliest), earliest, left))
    earliest = PreviousLetter(text, earliest);
  _first = LetterStart(text, std::clamp(_first, earliest, _caret));
  // Counted anew, since `fits` takes off the width even when it fails.
  left = space - Width(_first, _caret);
  while (end < text.size() && fits(end, NextLetter(text, end), left)) end = NextLetter(text, end);
  if (end == text.size()) {  // what is hidden in front comes back into the room that is left
    while (_first > 0 && fits(PreviousLetter(text, _first), _first, left)) _first = PreviousLetter(text, _first);
  }

  const std::string_view all = text;
  Label->Content = Shown(all.substr(_first, _caret - _first)) + composition + Shown(all.substr(_caret, end - _caret));
  if (!_cursor) return;

  const float caret = Width(_first, _caret);
  // Ends outside the label stop at its edges: `Width` is 0 for places before `_first`.
  const auto placeOf = [&](size_t place) { return Width(_first, std::min(place, end)); };
  _cursor->MarkFrom = placeOf(std::min(_caret, _mark));
  _cursor->MarkTo = placeOf(std::max(_caret, _mark));
  _cursor->LineFrom = caret;
  _cursor->LineTo = _cursor->Caret = caret + composed;
  _cursor->Height = Label->Style->Size * TextBlock::LineHeight;
  _cursor->Changed();

  const Rect area = Label->Box().Area();
  const glm::vec3 world = Label->Owner().PointToWorld({area.Min.x + caret, area.Center().y - _cursor->Height / 2, 0});
  Input::StartTyping(Canvas::ToScreen(world), glm::vec2(2, _cursor->Height) * Canvas::ScaleFactor());
}

void InputField::Validate() {
  const auto find = [&](const char* name) {
    const auto child = Owner().Find(name);
    return child ? child->Get<Text>() : nullptr;
  };
  if (!Label) Label = find("Label");
  if (!Hint) Hint = find("Hint");
}

void InputField::Awake() {
  Validate();
  _isAwake = true;
  if (Label) {
    Label->Markup = false;
    Label->Wrap = false;
    Label->Alignment = Alignment::Left;  // the caret counts on it
  }
  Show();
}

void InputField::LateUpdate() {
  // What is being composed shows at the caret but stays out of `Content`; a marked part gives way
  // to it as to typed text.
  if (IsEditing() && _composition != Input::Composition()) {
    _composition = Input::Composition();
    if (_caret != _mark) Write("");
    Show();
  } else if (Label && _room != Label->Box().Size().x) {
    // The label's width has changed, so another part of the text may fit.
    Show();
  }
}
