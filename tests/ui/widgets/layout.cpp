/*
 * Checks how layout groups, fitters, box helpers and scrolling helpers place and size boxes. Most
 * tests build a small tree below the root of a fresh test screen, change one setting and compare
 * the resulting edges, sizes or scroll positions. Groups are read through Places, which gives one
 * pair of edges for each child in child order. What happens over time, such as scrolling or taking
 * a sprite's size, is looked at after frames have been stepped by hand.
 */
#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/LayoutElement.h"
#include "tests/engine/ui/Screen.h"
#include "ui/pages/PageHepler.h"
#include "ui/widgets/buttons/FingerRect.h"
#include "ui/widgets/images/AdvancedImage.h"
#include "ui/widgets/images/AutoSetNativeSize.h"
#include "ui/widgets/layout/AdvancedContentSizeFitter.h"
#include "ui/widgets/layout/ButtonLayoutGroup.h"
#include "ui/widgets/layout/FillingSizeFitter.h"
#include "ui/widgets/layout/RectTransformExtend.h"
#include "ui/widgets/layout/ReverseHorizontalLayoutGroup.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

/// From the lower edge to the upper one along an axis, seen from the lower left corner of the group.
static std::vector<glm::vec2> Places(const LayoutGroup& group, int axis) {
  std::vector<glm::vec2> places;
  const float begin = Box::Of(group.Owner())->Area().Min[axis];
  for (const auto& child : group.Owner().Children()) {
    const Rect area = Box::Of(*child)->Area();
    // Both the child's position and the group's area are counted from the group's pivot, so the
    // difference starts at the group's edge. The child's own area then adds its edges around its
    // pivot.
    const float place = child->LocalPosition()[axis] - begin;
    places.push_back(glm::round(place + glm::vec2(area.Min[axis], area.Max[axis])));
  }
  return places;
}

TEST_CASE("rows of buttons leave images as they are, and give texts what they want") {
  TestScreen screen;
  const auto fill = [](LayoutGroup& group) {
    AddBox<Image>(&group.Owner(), {100, 100});
    AddBox<UIExtend::AdvancedImage>(&group.Owner(), {120, 120});
    auto& text = AddBox<LayoutElement>(&group.Owner(), {1, 1});
    // The box is only 1 x 1, so a text that is 80 long shows that the group has used the preferred
    // size.
    text.PreferredWidth = text.PreferredHeight = 80;
  };
  auto& row = AddBox<ButtonLayoutGroup>(screen.Root, {400, 200});
  fill(row);
  // Gaps are 15: the second child starts at 100 + 15 and the third at 235 + 15.
  CHECK(Places(row, 0) == std::vector<glm::vec2>{{0, 100}, {115, 235}, {250, 330}});
  CHECK(Places(row, 1) == std::vector<glm::vec2>{{100, 200}, {80, 200}, {120, 200}});
  // The text may shrink to nothing, the images may not: 100 + 120 and two gaps are 250 at least,
  // and 80 more are preferred.
  CHECK((row.AskSize(0).Min == 250 && row.AskSize(0).Preferred == 330));
  row.Alignment = Alignment::Right;
  CHECK(Places(row, 0) == std::vector<glm::vec2>{{70, 170}, {185, 305}, {320, 400}});
  // The images and gaps take 250 of the 290, which leaves 40 for the text.
  Box::Of(row.Owner())->SizeDelta = {290, 200};
  CHECK(Places(row, 0)[2] == glm::vec2(250, 290));
  row.IsVertical = true;
  CHECK(row.AskSize(1).Preferred == 330);

  // A scaled image takes less room, but not among texts.
  auto& column = AddBox<VerticalTextLayoutGroup>(screen.Root, {200, 500});
  fill(column);
  for (LayoutGroup* group : {static_cast<LayoutGroup*>(&row), static_cast<LayoutGroup*>(&column)}) {
    group->Owner().Child(0).SetLocalScale({0.5f, 0.5f, 1});
    group->Changed();
  }
  // At half scale the image counts as 50 in the row: 50 + 120 + 80 + 30 = 280. The column still
  // counts its full 100.
  CHECK((row.AskSize(1).Preferred == 280 && column.AskSize(1).Preferred == 330));

  auto& reverse = AddBox<ReverseHorizontalLayoutGroup>(screen.Root, {400, 100});
  for (const float width : {10.0f, 20.0f, 30.0f}) AddBox(&reverse.Owner(), {width, 10});
  // The last child comes first from the left, without gaps: 30, then 20, then 10.
  CHECK(Places(reverse, 0) == std::vector<glm::vec2>{{50, 60}, {30, 50}, {0, 30}});
}

TEST_CASE("objects fit their content") {
  TestScreen screen;
  auto& column = AddBox<VerticalGroup>(screen.Root, {400, 400});
  auto& text = AddBox<LayoutElement>(&column.Owner(), {50, 50});
  AddBox(&column.Owner(), {50, 50});
  auto& fitter = text.Owner().Add<AdvancedContentSizeFitter>();
  fitter.Height = Fit::Preferred;
  fitter.Offset = 20;
  text.PreferredHeight = 100;
  // The preferred 100 and the offset of 20 make the text 120 high, and the column moves its
  // neighbour down to end at 280.
  CHECK(Places(column, 1) == std::vector<glm::vec2>{{280, 400}, {230, 280}});

  auto& image = AddBox<Image>(screen.Root, {10, 10});
  auto& native = image.Owner().Add<AutoSetNativeSize>();
  for (const auto& [width, scale] : {std::pair(64, 1.0f), {128, 1.0f}, {128, 2.0f}}) {
    image.Sprite = New<Sprite>(New<Texture>(width, 32));
    native.Scale = scale;
    // The size is taken over during a frame, so each new sprite and scale needs a step before the
    // check.
    Frame::Step();
    CHECK(image.Box().Size() == glm::vec2(width, 32) * scale);
  }
}

TEST_CASE("boxes are moved by their edges and found in the world") {
  TestScreen screen;
  using Extend = RectTransformExtend;
  struct Case {
    void (*Move)(Box&);
    glm::vec2 OffsetMin, OffsetMax;
  };
  // It stands 10 and 5 from the lower left corner, 20 and 15 from the upper right one.
  for (const Case& given : {Case{[](Box& box) { Extend::Left(box, 0); }, {0, 5}, {-30, -15}},
                            {[](Box& box) { Extend::Right(box, 0); }, {30, 5}, {0, -15}},
                            {[](Box& box) { Extend::Top(box, 0); }, {10, 20}, {-20, 0}},
                            {[](Box& box) { Extend::Bottom(box, 0); }, {10, 0}, {-20, -20}},
                            {[](Box& box) { Extend::Set(box, 5, 5, 0, 0); }, {25, 0}, {-5, -20}}}) {
    Box& outer = AddBox(screen.Root, {130, 130});
    Box& box = AddBox(&outer.Owner(), {0, 0});
    box.AnchorMin = {0, 0};
    box.AnchorMax = {1, 1};
    box.SetOffsetMin({10, 5});
    box.SetOffsetMax({-20, -15});
    given.Move(box);
    CHECK(glm::distance(box.OffsetMin(), given.OffsetMin) < 0.001f);
    CHECK(glm::distance(box.OffsetMax(), given.OffsetMax) < 0.001f);
  }

  Box& corner = AddBox(screen.Root, {100, 50}, {10, 10});
  corner.Pivot = {0, 0};
  // The middle of the box is meant, whatever its pivot: 10 + 50 and 10 + 25 pixels, at 100 pixels
  // to a world unit.
  CHECK(glm::distance(Extend::GetWidgetWorldPoint(corner), glm::vec3(0.6f, 0.35f, 0)) < 0.001f);
  Box& inside = AddBox(screen.Root, {100, 50}, {60, 35});
  // Both boxes cover the same rectangle, so shared edges still count as inside. A width of 102
  // sticks out by 1 on either side.
  CHECK(TarnGUI::PageHepler::ContainRectFully(&corner, &inside));
  inside.SizeDelta = {102, 50};
  CHECK(!TarnGUI::PageHepler::ContainRectFully(&corner, &inside));

  // Gestures begin between four markers.
  const auto owner = SceneObject::Create("area", screen.Root);
  owner->SetActive(false);
  auto& area = owner->Add<FingerRect>();
  area.UICamera = screen.Eye;
  area.Left = &AddBox(screen.Root, {0, 0}, {-100, 0}).Owner();
  area.Right = &AddBox(screen.Root, {0, 0}, {100, 0}).Owner();
  area.Top = &AddBox(screen.Root, {0, 0}, {0, 50}).Owner();
  // Without its fourth marker the area contains nothing, not even its middle.
  CHECK(!area.Contain({960, 540}));
  area.Bottom = &AddBox(screen.Root, {0, 0}, {0, -50}).Owner();
  owner->SetActive(true);
  for (const auto& [place, isInside] : {std::pair(glm::vec2(0, 0), true),
                                        {{98, 48}, true},
                                        {{102, 0}, false},
                                        {{0, 52}, false},
                                        {{-102, 0}, false},
                                        {{0, -52}, false}}) {
    CHECK(area.Contain(glm::vec2(960, 540) + place) == isInside);
  }
}

TEST_CASE("views scroll to an item") {
  TestScreen screen;
  struct Case {
    bool IsUpright;
    float Content, From;
    int Index;
    float Slot;
    bool Always;
    float To;
  };
  const auto makeView = [&](bool isUpright, float content) -> ScrollView& {
    // The part of the content that can be scrolled is its length less this: 3000 - 1000 = 2000
    // across, 2400 - 600 = 1800 upright.
    const float seen = isUpright ? 600 : 1000;
    const auto owner = &AddBox(screen.Root, {seen, seen}).Owner();
    owner->SetActive(false);
    auto& view = owner->Add<ScrollView>();
    view.Viewport = &AddBox(owner, {seen, seen}).Owner();
    view.Content = &AddBox(view.Viewport, isUpright ? glm::vec2(seen, content) : glm::vec2(content, seen)).Owner();
    view.Horizontal = !isUpright;
    view.Vertical = isUpright;
    owner->SetActive(true);
    return view;
  };
  const auto settle = [] {
    // Five steps of 0.1 outlast the moves of 0.2 that are started below.
    for (int i = 0; i < 5; i++) Frame::Step(0.1);
  };

  // An item starts at index times slot: 10 * 185 = 1850, and 1850 / 2000 = 0.925. From 0.9 the
  // view shows 1800 to 2800, so the item is in sight and the view stays unless Always is set. Item
  // 99 would lie beyond the end and stops at 1; index -1 moves nothing. Upright, 1 is the top:
  // item 12 starts at 1200, and 1 - 1200 / 1800 is 1/3.
  for (const Case& given : {Case{false, 3000, 0, 10, 185, false, 0.925f},
                            {false, 3000, 0.9f, 10, 185, false, 0.9f},
                            {false, 3000, 0.9f, 10, 185, true, 0.925f},
                            {false, 3000, 0.9f, 6, 185, false, 0.555f},  // just out of sight
                            {false, 3000, 0, 99, 185, false, 1},
                            {false, 3000, 0.5f, -1, 185, true, 0.5f},
                            {true, 2400, 1, 3, 100, false, 1},
                            {true, 2400, 1, 12, 100, false, 1 / 3.0f}}) {
    CAPTURE(given.To);
    ScrollView& view = makeView(given.IsUpright, given.Content);
    const int axis = given.IsUpright ? 1 : 0;
    view.SetPosition(axis, given.From);
    ScrollRectExtend::MoveTargetToViewportInLoopList(&view, given.Index, glm::vec2(given.Slot), {0, 0}, 0.2f,
                                                     given.Always);
    settle();
    CHECK(view.Position()[axis] == doctest::Approx(given.To));
  }

  ScrollView& view = makeView(false, 2000);
  view.SetPosition(0, 0.25f);
  Box& item = AddBox(view.Content, {100, 100}, {0, 0});  // 250 right of the middle
  ScrollRectExtend::Move2TargetPosition(&view, &item, 0.2f);
  settle();
  CHECK(view.Position().x == doctest::Approx(0.25f));  // it is seen already
  ScrollRectExtend::Move2TargetPosition(&view, &item, 0.2f, true);
  settle();
  // The item is brought to the middle of the view: it stands at 1000 of 2000, so 500 of the 1000
  // hidden units are scrolled past.
  CHECK(view.Position().x == doctest::Approx(0.5f));
  item.AnchoredPosition = {900, 0};
  // Centring an item at 1900 would need 1400 of 1000, so the view stops at its end.
  ScrollRectExtend::Move2TargetPosition(&view, &item, 0);
  settle();
  CHECK(view.Position() == glm::vec2(1, 1));  // upright nothing is hidden
}

TEST_CASE("few children share a row that scrolls, many reach beyond it") {
  TestScreen screen;
  Box& view = *Box::Of(AddBox<Image>(screen.Root, {500, 100}).Owner());
  auto& row = AddBox<HorizontalGroup>(&view.Owner(), {0, 0});
  Box& box = *Box::Of(row.Owner());
  // With the pivot in the lower left corner, width beyond the view is added on the right.
  box.Pivot = box.AnchorMin = {0, 0};
  box.AnchorMax = {1, 1};
  row.ControlWidth = row.ExpandWidth = true;
  // The row is as wide as its children prefer, but never narrower than the view. Two children want
  // 400 and share 500; three want 600 and get it, until the view grows to 900 and each has 300.
  row.Owner().Add<FillingSizeFitter>().Width = Fit::Preferred;
  const auto add = [&] { AddBox<LayoutElement>(&row.Owner(), {1, 1}).PreferredWidth = 200; };
  add();
  add();
  CHECK(Places(row, 0) == std::vector<glm::vec2>{{0, 250}, {250, 500}});
  add();
  CHECK(box.Size().x == 600);
  view.SizeDelta = {900, 100};
  CHECK(Places(row, 0) == std::vector<glm::vec2>{{0, 300}, {300, 600}, {600, 900}});
}
