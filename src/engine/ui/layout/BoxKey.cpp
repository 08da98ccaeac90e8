/*
 * Reads the value of "rect" into the fields of a box, which is made if the object has none. Hold
 * first sets anchors and pivot from the words of "at", then a table of readers applies the other
 * keys in its own order, whatever their order in the file. Unknown words and keys end in an
 * ArgumentError.
 */
#include "engine/asset/ObjectReader.h"
#include "engine/type/Error.h"
#include "engine/ui/layout/Box.h"

// How files say where a box lies: the key "rect" of their objects.

namespace {

/// What a word of "at" says: between which shares of the parent the box lies.
struct Hold {
  std::string_view Word;
  int Axis;
  float Min, Max;
};
constexpr Hold holds[] = {{"left", 0, 0, 0},   {"center", 0, 0.5f, 0.5f}, {"right", 0, 1, 1}, {"wide", 0, 0, 1},
                          {"bottom", 1, 0, 0}, {"middle", 1, 0.5f, 0.5f}, {"top", 1, 1, 1},   {"tall", 1, 0, 1}};

// An axis that no word names stays centred, and of two words for the same axis the later counts.
// "left tall" gives anchors (0, 0) and (0, 1) and the pivot (0, 0.5). The box is written only
// after every word was understood.
void Hold(Box& box, const std::string& words) {
  glm::vec2 min(0.5f), max(0.5f);
  std::istringstream stream(words);
  for (std::string word; stream >> word;) {
    const auto* hold = std::ranges::find(holds, word, &Hold::Word);
    if (hold == std::end(holds)) throw ArgumentError("\"" + word + "\" is no place in a parent");
    min[hold->Axis] = hold->Min;
    max[hold->Axis] = hold->Max;
  }
  box.AnchorMin = min;
  box.AnchorMax = max;
  box.Pivot = (min + max) / 2.0f;
}

bool Stretches(const Box& box, int axis) { return box.AnchorMin.Get()[axis] != box.AnchorMax.Get()[axis]; }

/// Free space between the box and its parent's edges: left, bottom, right, top. Only stretched axes have it.
void KeepOff(Box& box, const std::vector<float>& margin) {
  if (margin.size() != 4) throw ArgumentError("\"margin\" has four numbers: left, bottom, right, top");
  glm::vec2 size = box.SizeDelta, position = box.AnchoredPosition;
  for (const int axis : {0, 1}) {
    if (!Stretches(box, axis)) continue;
    const float low = margin[axis], high = margin[axis + 2];
    // Margins of 10 and 20 make the box 30 smaller than the space between its anchors. With pivot
    // 0.5 the position is 10 - 15 = -5, which puts the edges 10 and 20 inside.
    size[axis] = -low - high;
    position[axis] = low + size[axis] * box.Pivot.Get()[axis];
  }
  box.SizeDelta = size;
  box.AnchoredPosition = position;
}

void ReadBox(SceneObject& object, const Value& value) {
  Box& box = Box::Need(object);
  if (value.Kind() == ValueKind::Text && value.Text() != "fill") {
    throw ArgumentError("a box is \"fill\" or a list of its values in braces, not \"" + value.Text() + "\"");
  }
  const Dictionary& given = value.Entries();
  Hold(box, given.Has("at") ? given["at"].Text() : value.Text() == "fill" ? "wide tall" : "");
  glm::vec2 size = box.SizeDelta;
  for (const int axis : {0, 1}) {
    // A new box has a size delta of 100 and would stick out of its parent by that much; with 0 it
    // fills the stretched axis exactly.
    if (Stretches(box, axis)) size[axis] = 0;
  }
  box.SizeDelta = size;

  // In this order, since the margin is measured from the pivot, and wins over the size.
  static const std::pair<std::string_view, void (*)(Box&, const Value&)> keys[] = {
      {"at", [](Box&, const Value&) {}},
      {"anchor", [](Box& to, const Value& v) { to.AnchorMin = to.AnchorMax = FromValue<glm::vec2>(v); }},
      {"pivot", [](Box& to, const Value& v) { to.Pivot = FromValue<glm::vec2>(v); }},
      {"size", [](Box& to, const Value& v) { to.SizeDelta = FromValue<glm::vec2>(v); }},
      {"pos", [](Box& to, const Value& v) { to.AnchoredPosition = FromValue<glm::vec2>(v); }},
      {"margin", [](Box& to, const Value& v) { KeepOff(to, FromValue<std::vector<float>>(v)); }},
      {"scale",
       [](Box& to, const Value& v) {
         to.Owner().SetLocalScale({FromValue<glm::vec2>(v), 1});
       }},
      {"angles", [](Box& to, const Value& v) { to.Owner().SetLocalEuler(FromValue<glm::vec3>(v)); }},
  };
  // "at" has been dealt with above. Its empty reader is there so that the check below knows the
  // key. "anchor" replaces the anchors of "at" but leaves its pivot.
  for (const auto& [name, read] : keys) {
    if (const Value* found = given.Find(name)) read(box, *found);
  }
  for (const auto& [name, ignored] : given) {
    const auto isKnown = [&](const auto& key) { return key.first == name.Text; };
    if (std::ranges::none_of(keys, isKnown)) throw ArgumentError("boxes have no \"" + name.Text + "\"");
  }
}

const ObjectKey key("rect", ReadBox);

}  // namespace
