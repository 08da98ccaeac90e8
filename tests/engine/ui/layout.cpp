/*
 * Builds small trees of boxes under layout groups and compares where the children end up, mostly
 * as text in whole units. No test steps a frame: a changed property leaves the layout waiting, and
 * reading a size or area brings it up to date. The later tests add texts and fitters, where the
 * width has to be settled before the height can be known.
 */
#include "engine/ui/layout/Layout.h"

#include <doctest/doctest.h>

#include "engine/text/Text.h"
#include "engine/ui/layout/ContentFitter.h"
#include "engine/ui/layout/FlowGroup.h"
#include "engine/ui/layout/GridGroup.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LineGroup.h"
#include "engine/ui/text/Text.h"
#include "tests/engine/ui/Screen.h"

/// Lower left corners and sizes of the children, seen from the upper left of the group: "0,0 100x50".
static std::string Places(const Box& group) {
  std::string places;
  const Rect outer = group.Area();
  // Hidden and ignored children are listed too, which is why isAt compares just the beginning of
  // the text.
  for (int i = 0; i < group.Owner().ChildCount(); i++) {
    const SceneObject& child = group.Owner().Child(i);
    const Box& box = *Box::Of(child);
    const Rect area = box.Area();
    // LocalPosition is where the pivot lies and the area is measured from there, so the sum is the
    // upper left corner. Below, y is turned round to grow downwards from the top of the group.
    const glm::vec2 topLeft = glm::vec2(child.LocalPosition()) + glm::vec2(area.Min.x, area.Max.y);
    const glm::ivec2 place = glm::round(glm::vec2(topLeft.x - outer.Min.x, outer.Max.y - topLeft.y));
    const glm::ivec2 size = glm::round(area.Size());
    places += Format("{0},{1} {2}x{3}  ", place.x, place.y, size.x, size.y);
  }
  return places;
}

TEST_CASE("groups place their children") {
  TestScreen screen;
  const auto fill = [&](LayoutGroup& group) {
    // The pivot is off the middle on purpose: a group that took it for a corner or the centre
    // would miss the expected places.
    for (const glm::vec2 size : {glm::vec2(50, 20), glm::vec2(100, 40)}) AddBox(&group.Owner(), size).Pivot = {0, 0.3f};
    AddBox(&group.Owner(), {9, 9}).Owner().SetActive(false);
    AddBox(&group.Owner(), {7, 7}).Owner().Add<LayoutElement>().IgnoreLayout = true;
  };
  const auto isAt = [](const LayoutGroup& group, const std::string& places) {
    const std::string all = Places(*Box::Of(group.Owner()));
    CAPTURE(all);
    return all.starts_with(places);
  };

  auto& row = AddBox<HorizontalGroup>(screen.Root, {300, 100});
  row.Padding = {.Left = 10, .Bottom = 5, .Right = 20, .Top = 15};
  row.Spacing = 8;
  fill(row);
  // The second child begins at 10 + 50 + 8 = 68.
  CHECK(isAt(row, "10,15 50x20  68,15 100x40  "));
  row.Alignment = Alignment::Center;
  // Inside the padding there are 270x80 units, and the children with their gap take 158. Half of
  // the remaining 112 gives 10 + 56 = 66, and (80 - 20) / 2 + 15 = 45 downwards.
  CHECK(isAt(row, "66,45 50x20  124,35 100x40  "));
  row.ExpandWidth = true;  // 112 units to share; each child in the middle of its part
  // Each part is 56 wider than its child: the first begins at 10 + 28 = 38, the second at 10 + 106
  // + 8 + 28 = 152.
  CHECK(isAt(row, "38,45 50x20  152,35 100x40  "));
  row.ControlWidth = row.ControlHeight = row.ExpandHeight = true;  // nobody wants a size: all is shared
  // (270 - 8) / 2 = 131 for each, over the full inner height of 80.
  CHECK(isAt(row, "10,15 131x80  149,15 131x80  "));

  auto& column = AddBox<VerticalGroup>(screen.Root, {300, 100});
  column.Alignment = Alignment::BottomRight;
  fill(column);
  CHECK(isAt(column, "250,40 50x20  200,60 100x40  "));

  auto& grid = AddBox<GridGroup>(screen.Root, {250, 300});
  grid.CellSize = {100, 50};
  grid.Spacing = {10, 5};
  for (int i = 0; i < 3; i++) fill(grid);
  // Two cells and a gap take 210 of the 250 units; a third would need 320.
  CHECK(isAt(grid, "0,0 100x50  110,0 100x50  "));
  CHECK(Places(*Box::Of(grid.Owner())).find("110,110 100x50") != std::string::npos);  // the sixth
  grid.Columns = 1;
  CHECK(isAt(grid, "0,0 100x50  0,55 100x50  "));
  grid.Columns = 2;
  grid.ExpandWidth = true;
  // (250 - 10) / 2 = 120, so expanding overrules the width in CellSize.
  CHECK(isAt(grid, "0,0 120x50  130,0 120x50  "));

  auto& flow = AddBox<FlowGroup>(screen.Root, {170, 200});
  flow.Spacing = {10, 5};
  fill(flow);
  CHECK(isAt(flow, "0,0 50x20  60,0 100x40  "));
  Box::Of(flow.Owner())->SizeDelta = {150, 200};
  // 50 + 10 + 100 = 160 fits into 170 but not into 150, so the second child starts a line at 20 +
  // 5 = 25.
  CHECK(isAt(flow, "0,0 50x20  0,25 100x40  "));
  flow.Alignment = Alignment::Right;
  // Right aligns to the middle in height: the lines take 65 of 200, which leaves 67.5 above them,
  // rounded to 68.
  CHECK(isAt(flow, "100,68 50x20  50,93 100x40  "));
}

TEST_CASE("wants between minimum and preferred size give way alike") {
  TestScreen screen;
  auto& row = AddBox<HorizontalGroup>(screen.Root, {160, 50});
  row.ControlWidth = true;
  row.Alignment = Alignment::Top;  // what is too long still begins at the edge
  for (const float preferred : {100.0f, 200.0f}) {
    auto& element = AddBox<LayoutElement>(&row.Owner(), {1, 50});
    element.MinWidth = 20;
    element.PreferredWidth = preferred;
  }
  // The minimums take 40 of 160, and the remaining 120 cover 120/260 of what is wanted beyond
  // them: 20 + 80 * 0.46 = 57 and 20 + 180 * 0.46 = 103.
  CHECK(Places(*Box::Of(row.Owner())) == "0,0 57x50  57,0 103x50  ");
  Box::Of(row.Owner())->SizeDelta = {400, 50};
  CHECK(Places(*Box::Of(row.Owner())) == "50,0 100x50  150,0 200x50  ");
  // The 100 units left over now go to the one flexible child instead of to both sides of the row.
  row.Owner().Child(0).Get<LayoutElement>()->FlexibleWidth = 1;
  CHECK(Places(*Box::Of(row.Owner())) == "0,0 200x50  200,0 200x50  ");
}

TEST_CASE("widths stand before heights are asked, and reading a size finishes the layout") {
  TestScreen screen;
  // A list that grows with its rows; each row is as high as its text, which breaks at the width of the list.
  auto& list = AddBox<VerticalGroup>(screen.Root, {300, 0});
  list.ControlWidth = list.ExpandWidth = list.ControlHeight = true;
  list.Owner().Add<ContentFitter>().Height = Fit::Preferred;
  const Box& box = *Box::Of(list.Owner());
  CHECK(box.Size().y == 0);

  const auto addRow = [&](const std::string& text) -> Text& {
    auto& row = AddBox<HorizontalGroup>(&list.Owner(), {100, 10});
    row.Padding = {.Left = 50};
    row.ControlWidth = row.ExpandWidth = row.ControlHeight = true;
    auto& label = AddBox<Text>(&row.Owner(), {10, 10});
    label.Content = text;
    return label;
  };
  const std::string text = "Check the flaps before you land, and fly low over the sea.";
  Text& first = addRow(text);
  // 250 is the list's 300 less the row's padding of 50.
  const float height = MeasureText(text, {}, 250).y;
  REQUIRE(height > 3 * 40);
  CHECK(box.Size().y == height);
  CHECK(glm::length(first.Box().Size() - glm::vec2(250, height)) < 0.001f);

  addRow("Short");
  CHECK(box.Size().y == height + 40);
  first.Content = "Shorter";
  // The change concerns the label, its row and the list, yet a single entry waits; reading the
  // size below works it off.
  CHECK(Layout::Waiting().size() == 1);
  CHECK(box.Size().y == 80);
  CHECK(Layout::Waiting().empty());
  DestroyNow(&list.Owner().Child(0));
  CHECK(box.Size().y == 40);
}

TEST_CASE("a note is as wide as its text, until that has to break") {
  TestScreen screen;
  auto& note = AddBox<HorizontalGroup>(screen.Root, {0, 0});
  note.ControlWidth = note.ControlHeight = true;
  auto& fitter = note.Owner().Add<ContentFitter>();
  fitter.Width = fitter.Height = Fit::Preferred;
  fitter.MostWidth = 300;
  auto& label = AddBox<Text>(&note.Owner(), {10, 10});
  for (const std::string text : {"Fly low", "Check the flaps before you land, and fly low over the sea."}) {
    label.Content = text;
    const float width = std::min(MeasureText(text, {}).x, 300.0f);
    // The height is measured at the limit of 300, which the short text does not reach, so it stays
    // on one line.
    CHECK(Box::Of(note.Owner())->Size() == glm::vec2(width, MeasureText(text, {}, 300).y));
  }
  label.Owner().Add<LayoutElement>().MinWidth = 50;
  fitter.Width = Fit::Minimum;
  CHECK(Box::Of(note.Owner())->Size().x == 50);
}
