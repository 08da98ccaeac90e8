#include "engine/ui/text/TextBlock.h"

#include <charconv>

#include "engine/text/Letters.h"
#include "engine/ui/text/Font.h"

// ---------------------------------------------------------------- where lines may break

/// Signs that stand without blanks between them: a line may break beside each. Korean is written in words.
static bool IsWide(char32_t letter) {
  if (letter < 0x2E80) return false;
  return letter <= 0xA4CF || (letter >= 0xF900 && letter <= 0xFAFF) || (letter >= 0xFE30 && letter <= 0xFE4F) ||
         (letter >= 0xFF00 && letter <= 0xFFEF) || letter >= 0x20000;
}
static bool MayBegin(char32_t letter) {
  if (letter >= 'A' && letter <= 'z' && letter != ']') return true;  // nearly all are found here
  if (letter >= 0xC0 && letter < 0x2000) return true;
  static constexpr std::u32string_view never =
      U"!%),.:;?]}¢°»’”–—…‰′″℃、。々〉》」』】〕〗〜〞・ー！％），．：；？］｝～"
      U"ぁぃぅぇぉっゃゅょゎゝゞァィゥェォッャュョヮヵヶヽヾ";
  return never.find(letter) == never.npos;
}
static bool MayEnd(char32_t letter) {
  static constexpr std::u32string_view never = U"$([{£¥‘“〈《「『【〔〖〝＄（［｛￡￥";
  return never.find(letter) == never.npos;
}
static bool MayBreak(char32_t before, char32_t after) {
  if (after == ' ') return false;
  if (before == ' ') return MayBegin(after);  // "Mach 2 — et plus !" keeps its signs beside their words
  if (before == '-' && after > '9') return true;
  return (IsWide(before) || IsWide(after)) && MayEnd(before) && MayBegin(after);
}

/// Japanese may break nearly everywhere, but reads best when phrases stay whole. They mostly end in hiragana or a sign.
static bool IsJapanese(std::string_view text) { return text.find("\xE3\x81") != text.npos; }  // most hiragana
static bool EndsPhrase(char32_t before, char32_t after) {
  const auto isHiragana = [](char32_t letter) { return letter > 0x3040 && letter < 0x30A0; };
  if (isHiragana(before)) return !isHiragana(after) && before != U'お' && before != U'ご';  // these begin a word
  return before == ' ' || std::u32string_view(U"、。，！？：）」』").find(before) != std::u32string_view::npos;
}

// ---------------------------------------------------------------- markup

/// Takes a tag at this place and notes its colour; false when there is none.
static bool TakeTag(std::string_view text, size_t& at, std::vector<ColorBytes>& colors) {
  constexpr std::string_view kBegin = "<color=#", kEnd = "</color>";
  const std::string_view rest = text.substr(at);
  if (rest.starts_with(kEnd)) {
    if (!colors.empty()) colors.pop_back();
    at += kEnd.size();
    return true;
  }
  if (!rest.starts_with(kBegin)) return false;
  const size_t close = rest.find('>');
  const std::string_view digits = rest.substr(kBegin.size(), close == rest.npos ? 0 : close - kBegin.size());
  const bool isHex = digits.find_first_not_of("0123456789abcdefABCDEF") == digits.npos;
  if (!isHex || (digits.size() != 6 && digits.size() != 8)) return false;

  uint8_t parts[4] = {0, 0, 0, 255};
  for (size_t i = 0; i < digits.size(); i += 2) {
    const char* pair = digits.data() + i;
    std::from_chars(pair, pair + 2, parts[i / 2], 16);
  }
  colors.emplace_back(parts[0], parts[1], parts[2], parts[3]);
  at += close + 1;
  return true;
}

// ---------------------------------------------------------------- lines

/// A label that is exactly as wide as its text must not break it for a rounding error.
static constexpr float kSlack = 0.01f;
/// A line that ends with a phrase is at least this full.
static constexpr float kLeastFull = 0.5f;

void TextBlock::EndLine(int end, int offset, float width) {
  Line& line = Lines.back();
  line.End = end;
  line.EndOffset = offset;
  line.Width = width;
  Size.x = std::max(Size.x, width);
}

void TextBlock::Set(std::string_view text, const TextStyle& style, float width, bool markup) {
  constexpr size_t kLongest = 100'000;  // nobody reads more, and megabytes would hold up the frames
  text = text.substr(0, kLongest);
  Style = style;
  Letters.clear();
  Lines.clear();
  Size = {};
  CutsWord = false;

  Font& font = Font::Find(style.Font);
  std::vector<ColorBytes> colors;
  struct Break {
    int At = 0;       // the letter that may begin the next line
    float Width = 0;  // of the line that ends there, without the blanks
  };
  Break latest, phrase;
  Break folder;  // what is too long for a line is most often a path
  const bool keepsPhrases = width > 0 && IsJapanese(text);
  int first = 0;  // of this line
  float pen = 0, inked = 0;
  BeginLine(0, 0);
  for (size_t at = 0; at < text.size();) {
    if (markup && text[at] == '<' && TakeTag(text, at, colors)) continue;
    const int offset = static_cast<int>(at);
    const char32_t letter = TakeLetter(text, at);
    const int index = static_cast<int>(Letters.size());
    if (letter == '\r') continue;
    if (letter == '\n') {
      EndLine(index, offset, pen);
      BeginLine(index, offset + 1);
      first = index;
      latest = {index, 0};
      pen = inked = 0;
      continue;
    }

    const float advance = font.Advance(letter) * style.Size;
    if (width > 0 && index > first && MayBreak(Letters.back().Sign, letter)) {
      latest = {index, inked};
      if (keepsPhrases && EndsPhrase(Letters.back().Sign, letter)) phrase = latest;
    }
    if (index > first && Letters.back().Sign == '/') folder = {index, inked};
    if (width > 0 && letter != ' ' && index > first && pen + advance > width + kSlack) {
      if (latest.At == first) {
        CutsWord = true;
        latest = folder.At > first ? folder : Break{index, inked};
      }
      const Break end = phrase.At > first && phrase.Width > width * kLeastFull ? phrase : latest;
      const int next = end.At < index ? Letters[end.At].Offset : offset;
      EndLine(end.At, next, end.Width);
      BeginLine(end.At, next);
      const float shift = end.At < index ? Letters[end.At].X : pen;
      for (int i = end.At; i < index; i++) Letters[i].X -= shift;
      pen -= shift;
      latest.Width -= shift;
      folder.Width -= shift;
      first = end.At;
    }
    Letter& added = Letters.emplace_back();  // filled where it stands: twice as fast as copying it there
    added.Sign = letter;
    added.Offset = offset;
    added.X = pen;
    added.Advance = advance;
    if (!colors.empty()) {
      added.Tint = colors.back();
      added.IsTinted = true;
    }
    pen += advance;
    if (letter != ' ') inked = pen;
  }
  EndLine(static_cast<int>(Letters.size()), static_cast<int>(text.size()), pen);

  const auto steps = static_cast<float>(Lines.size() - 1);
  Size.y = (1 + steps * style.LineSpacing) * LineHeight * style.Size;
}

// ---------------------------------------------------------------- in a rectangle

void TextBlock::Place(const Rect& area, Alignment alignment) {
  const glm::vec2 share = ShareOf(alignment);
  float top = area.Max.y - (area.Size().y - Size.y) * share.y;
  for (Line& line : Lines) {
    line.TopLeft = {area.Min.x + (area.Size().x - line.Width) * share.x, top};
    top -= LineHeight * Style.LineSpacing * Style.Size;
  }
}

Rect TextBlock::CaretAt(int offset) const {
  const Line* line = &Lines.front();
  for (const Line& other : Lines) {
    if (other.FirstOffset <= offset) line = &other;
  }
  glm::vec2 place = line->TopLeft;
  for (int i = line->First; i < line->End && Letters[i].Offset < offset; i++) {
    place.x = line->TopLeft.x + Letters[i].X + Letters[i].Advance;
  }
  return {{place.x, place.y - LineHeight * Style.Size}, place};
}

int TextBlock::OffsetAt(glm::vec2 place) const {
  const Line* line = &Lines.front();
  for (const Line& other : Lines) {
    if (other.TopLeft.y >= place.y) line = &other;
  }
  for (int i = line->First; i < line->End; i++) {
    const Letter& letter = Letters[i];
    if (place.x < line->TopLeft.x + letter.X + letter.Advance / 2) return letter.Offset;
  }
  return line->EndOffset;
}

glm::vec2 MeasureText(std::string_view text, const TextStyle& style, float width) {
  static auto& block = *new TextBlock;  // keeps its memory
  block.Set(text, style, width);
  return block.Size;
}
