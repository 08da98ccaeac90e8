/*
 * Opens one large page with a widget for each kind of binding, changes the BoardModel behind it,
 * and checks what the widgets then show. Each test makes a new Board, which packs, loads and
 * instantiates the page, so the tests start from the model's first values. Many bindings act as
 * soon as a property is set; tweens, waiting dots, rolling numbers and the way back from a scroll
 * view are given frames by Frame::Step. RuntimeSpriteLoader is static, so the test that sets it
 * also clears it.
 */
#include "tests/ui/binding/board.h"

#include "engine/object/Scene.h"
#include "engine/render/Sprite.h"
#include "engine/tween/TweenAnimation.h"
#include "tests/ui/binding/OpenedPage.h"
#include "ui/binding/IndexCurve.h"
#include "ui/binding/LoopItemWrapper.h"
#include "ui/binding/UIGameBindings.h"
#include "ui/binding/UINumberBindings.h"
#include "ui/binding/UIPictureBindings.h"
#include "ui/binding/UIPlaceBindings.h"
#include "ui/binding/UIStateBindings.h"
#include "ui/binding/UITextBindings.h"

using namespace UIBinding;

// The children are independent cases, found by their names, and several of them share a property:
// setting Open, Name, Index or Money moves all the widgets bound to it. A Path is looked up in the
// page's model; inside a row it belongs to the row's item unless it begins with a slash. $Hall$ is
// a text key that shows as Halle. A part such as Button or Image stands beside its binding because
// the binding works on the widget of the same object.
static constexpr const char* kTemplate = R"json({"name": "BoardPage", "rect": "fill",
 "parts": [{"is": "BoardPage"}, {"is": "RootModelView"}],
 "children": [
  {"name": "Look", "rect": {"size": [100, 50]},
   "parts": [{"is": "Image"}, {"is": "Button"}, {"is": "CanvasGroup"}, {"is": "OutlineShadow", "outlineEffectDistance": [3, 2]},
             {"is": "UIActiveAlphaBinding", "Path": "Open", "ActiveAlpha": 0.9, "DeactiveAlpha": 0.2},
             {"is": "UIButtonColorInteractableBinding", "Path": "Open", "ActiveColor": "#00FF00", "DeactiveColor": "#0000FF"},
             {"is": "UIActiveGraphicRaycastBinding", "Path": "Open"}, {"is": "UIVisibleBinding", "Path": "Open"},
             {"is": "UIActiveOutlineBinding", "Path": "Open"}]},
  {"name": "Clear", "parts": [{"is": "Button"}, {"is": "UIButtonColorInteractableBinding", "Path": "Open"}]},
  {"name": "Hidden", "parts": [{"is": "Button"}, {"is": "UIButtonSpriteInteractableBinding", "Path": "Open"}]},
  {"name": "Word", "parts": [{"is": "Text"}, {"is": "UIActiveTextBinding", "Path": "Open", "ActiveText": "$Hall$", "DeactiveText": "shut"}]},
  {"name": "Place", "rect": {"size": [100, 50]},
   "parts": [{"is": "LayoutElement"},
             {"is": "ActivePositionBinding", "Path": "Open", "ActivePosition": [5, 6, 0], "DeactivePosition": [1, 2, 0]},
             {"is": "UIActiveRotationBinding", "Path": "Open", "ActiveAngles": [0, 0, 90], "DeActiveAngles": [0, 0, 180]},
             {"is": "UIActiveRectSizeBinding", "Path": "Open", "ActiveRectSize": [40, 20], "DeActiveRectSize": [10, 10]},
             {"is": "ActiveLayoutElementValueBinding", "Path": "Open", "ActiveValue": {"MinWidth": 7, "FlexibleHeight": 2}}]},
  {"name": "Wide", "rect": {"at": "wide", "size": [0, 50]},
   "parts": [{"is": "ActiveRectSizeValueBinding", "Path": "Open", "ActiveSize": [-80, 60], "DeactiveSize": [0, 50]}]},
  {"name": "Moving", "parts": [{"is": "TweenAnimation", "Kind": "LocalMoveTo", "To": [100, 0, 0], "Ease": "Linear"},
                               {"is": "UIActiveAnimationBinding", "Path": "Open"}]},
  {"name": "Chosen", "rect": {"size": [100, 100]},
   "parts": [{"is": "UIItemSelectedImageBinding", "Path": "Open", "imgTemplateName": "Halo", "rectSize": [120, 110]}],
   "children": [{"name": "Face"}]},

  {"name": "Faint", "parts": [{"is": "Image", "Color": "#FF0000"}, {"is": "CanvasGroup"}, {"is": "UIGraphicAlphaBinding", "Path": "Share"},
                              {"is": "UICanvasGroupAlphaBinding", "Path": "Share"}]},
  {"name": "Bar", "rect": {"size": [200, 10]}, "parts": [{"is": "Image"}, {"is": "ProgressBar"}, {"is": "UIProgressBarBinding", "Path": "Share"}]},
  {"name": "Scroll", "rect": {"size": [100, 100]},
   "parts": [{"is": "ScrollView", "Horizontal": true, "Viewport": "Scroll", "Content": "Scroll/Content"},
             {"is": "UIScrollRectNormalizedPositionBinding", "Path": "Share", "Direction": "TwoWay"}],
   "children": [{"name": "Content", "rect": {"at": "left", "size": [300, 100]}}]},

  {"name": "Spot", "rect": {"size": [10, 10]}, "parts": [{"is": "UIAnchorPosBinding", "Path": "Spot"}]},
  {"name": "Turn", "rect": {"size": [10, 10]}, "parts": [{"is": "UILocalEulerAnglesBinding", "Path": "Turn"}]},
  {"name": "Sized", "rect": {"size": [10, 10]}, "parts": [{"is": "RectTransformSizeBinding", "Path": "Turn"}]},
  {"name": "Scaled", "rect": {"size": [10, 10]}, "parts": [{"is": "UILocalScaleBinding", "Path": "Size"}]},
  {"name": "ScaledPicture", "parts": [{"is": "Image", "Sprite": "Flag"}, {"is": "UIImageBinding", "Path": "Name"},
                                      {"is": "UILocalScaleBinding", "Path": "Size"}]},

  {"name": "Which", "parts": [{"is": "Image"}, {"is": "UIIndexActiveImageBinding", "Path": "Index", "ImagePaths": ["Flag", "Star"], "Scale": [5, 5]},
                              {"is": "IndexActivePositionBinding", "Path": "Index", "Positions": [[1, 0, 0], [2, 0, 0]]}]},
  {"name": "WhichSky", "parts": [{"is": "RawImage"}, {"is": "UIIndexActiveRawImageBinding", "Path": "Index", "ImagePaths": ["", "Sky"], "Scale": [5, 5]}]},
  {"name": "Radio", "parts": [{"is": "RadioButton"}, {"is": "RadioButtonBinding", "Path": "Index", "Direction": "TwoWay"}],
   "children": [{"name": "One", "parts": [{"is": "Toggle"}]}, {"name": "Two", "parts": [{"is": "Toggle"}]}]},

  {"name": "State", "parts": [{"is": "Image"}, {"is": "Button"},
                              {"is": "UIButtonSpriteInteractableBinding", "Path": "Open", "ActivePath": "Flag", "DeactivePath": "Star",
                               "ActiveScale": [2, 2], "DeactiveScale": [3, 3]}]},
  {"name": "Live", "parts": [{"is": "Image"}, {"is": "UIRuntimeActiveImageBinding", "Path": "Open", "ActivePath": "up", "DeactivePath": "down",
                                               "ActiveScale": [2, 2], "DeactiveScale": [3, 3]}]},
  {"name": "LiveName", "parts": [{"is": "Image"}, {"is": "UIRuntimeImageBinding", "Path": "Name", "MakePixelPerfect": false,
                                                   "UseCustomSize": true, "CustomSize": [30, 20], "Scale": [2, 1]}]},
  {"name": "Sky", "parts": [{"is": "RawImage"}, {"is": "UIActiveRawImageBinding", "Path": "Open", "ActivePath": "Sky", "ActiveScale": [4, 4]}]},
  {"name": "Built", "parts": [{"is": "Image"}, {"is": "UIResourcesImageBinding", "Path": "Name"}]},
  {"name": "BuiltRaw", "parts": [{"is": "RawImage"}, {"is": "UIResourcesRawImageBinding", "Path": "Name"}]},
  {"name": "Effect", "parts": [{"is": "AvatarBoxEffectBinding", "Path": "Frame", "scale": 2}]},

  {"name": "Wait", "parts": [{"is": "Text"}, {"is": "UITextEllipsisBinding", "Format": "$Hall$"}]},
  {"name": "Trimmed", "parts": [{"is": "Text"}, {"is": "UITextBinding", "Path": "Name", "Format": " {0} !", "Modifier": "Custom"},
                                {"is": "TextBindingModifier_Trim"}]},
  {"name": "Untrimmed", "parts": [{"is": "Text"}, {"is": "UITextBinding", "Path": "Name"}, {"is": "TextBindingModifier_Trim"}]},
  {"name": "Grouped", "parts": [{"is": "Text"}, {"is": "UITextBinding", "Path": "Money"}]},
  {"name": "Typed", "parts": [{"is": "InputField"}, {"is": "UIInputBinding", "Path": "Money"}]},
  {"name": "Slow", "parts": [{"is": "InputField"}, {"is": "UIInputDelayBinding", "Path": "Name"}]},
  {"name": "Twice", "parts": [{"is": "Button"}, {"is": "UIDoubleClickBinding", "Path": "OnTwice"}]},
  {"name": "Guarded", "parts": [{"is": "AdvancedToggle"}, {"is": "UIAdvancedToggleClickBinding", "Path": "MayChange"}]},
  {"name": "GuardedList", "parts": [{"is": "AdvancedDropdown", "Options": [{"Text": "a"}]}, {"is": "UIAdvancedDropdownClickBinding", "Path": "MayChange"}],
   "children": [{"name": "List", "active": false, "rect": {"size": [100, 100]},
                 "children": [{"name": "Item", "rect": {"size": [100, 50]}, "parts": [{"is": "Toggle"}, {"is": "Text"}]}]}]},
  {"name": "Unguarded", "parts": [{"is": "AdvancedToggle"}]},
  {"name": "Rows", "parts": [{"is": "UIOddEvenItemCollectionBinding", "Path": "Rows", "evenTemplate": "Even", "oddTemplate": "Odd"}]},
  {"name": "Column", "parts": [{"is": "UIItemCollectionBinding", "Path": "Rows", "TemplatePath": "Line"}]},
  {"name": "Long", "rect": {"size": [300, 500]}, "parts": [{"is": "ScrollView", "Viewport": "Long", "Content": "Long/Content"}],
   "children": [{"name": "Content", "rect": {"at": "top"},
                 "parts": [{"is": "UILoopItemWrapperExtend", "TemplatePath": "Line", "ItemSize": [300, 100]},
                           {"is": "UILoopItemExtendBinding", "Path": "Rows"}]}]},
  {"name": "Money", "rect": {"size": [100, 20]}, "parts": [{"is": "Text"}, {"is": "UIRollTextBinding", "Path": "Money", "Format": "{0} $Hall$"}]},
  {"name": "Curve", "rect": {"size": [100, 20]}, "parts": [{"is": "UIMoveCurve", "Path": "Index", "ActivePos": [50, 0, 0], "DurationTime": 0.1}]}]})json";

// The page and the templates that its bindings make copies of: Halo behind the chosen thing,
// Sparks and Fire for frames, Even, Odd and Line for rows. Flag and Star are the only sprites in
// the bundle.
struct Board : OpenedPage {
  Board()
      : OpenedPage(
            "BoardPage",
            {{"BoardPage", kTemplate},
             {"Halo", R"({"name": "Halo", "position": [9, 9, 0], "scale": [3, 3, 3], "parts": [{"is": "Image"}]})"},
             {"Sparks", R"({"name": "Sparks", "parts": [{"is": "Image"}]})"},
             {"Fire", R"({"name": "Fire", "parts": [{"is": "Image"}]})"},
             {"Even", R"({"name": "Even"})"},
             {"Odd", R"({"name": "Odd"})"},
             {"Line", R"({"name": "Line", "rect": {"size": [300, 100]}, "parts": [{"is": "Text"},
                          {"is": "UIMultiTextBinding", "Paths": ["Text", "/Money"], "Format": "{0} {1}"}]})"}},
            {"Flag", "Star"}) {}

  // Set after the base class has built the page, so Page is there by now. A const Board still lets
  // the tests change the model, because constness ends at the Ref.
  Ref<BoardModel> Model = Page->Get<BoardPage>()->StandardModel;
};

TEST_CASE("widgets are in one of two states") {
  const Board board;
  // Each state is entered twice, so a value left over from the other one would show.
  for (const bool open : {false, true, false, true}) {
    board.Model->Open = open;
    CAPTURE(open);
    const auto& look = board.At<Image>("Look");
    CHECK(board.At<CanvasGroup>("Look").Alpha == (open ? 0.9f : 0.2f));
    CHECK(look.Color == (open ? Color{0, 1, 0, 1} : Color{0, 0, 1, 1}));
    CHECK(look.RaycastTarget == open);
    CHECK(look.Enabled() == open);
    // Clear names no colours and Hidden no pictures, nor has either an Image, and still their
    // buttons have to follow.
    for (const char* button : {"Look", "Clear", "Hidden"}) CHECK(board.At<Button>(button).Interactable == open);
    // Shut means no distance at all. Opening brings back the 3 and 2 of the template, so the
    // binding has to remember them.
    CHECK(board.At<OutlineShadow>("Look").outlineEffectDistance == (open ? glm::vec2(3, 2) : glm::vec2(0)));
    CHECK(board.At<Text>("Word").Content == (open ? "Halle" : "shut"));

    const auto place = board.Page->Find("Place");
    CHECK(place->LocalPosition() == (open ? glm::vec3(5, 6, 0) : glm::vec3(1, 2, 0)));
    CHECK(place->LocalEuler().z == doctest::Approx(open ? 90 : 180));
    CHECK(place->Get<Box>()->Size() == (open ? glm::vec2(40, 20) : glm::vec2(10)));
    // A value of -1 stands for one that isn't set. ActiveValue names two values, which go back to
    // -1 when shut; PreferredWidth is not among them and stays -1 throughout.
    CHECK(place->Get<LayoutElement>()->MinWidth == (open ? 7 : -1));
    CHECK(place->Get<LayoutElement>()->FlexibleHeight == (open ? 2 : -1));
    CHECK(place->Get<LayoutElement>()->PreferredWidth == -1);
    // Wide is stretched over its parent, so its size is added to the parent's 1920: -80 gives
    // 1840, and 0 gives the full width.
    CHECK(board.At<Box>("Wide").Size() == (open ? glm::vec2(1840, 60) : glm::vec2(1920, 50)));

    const auto moving = board.Page->Find("Moving");
    // Half a second at an even pace carries it about halfway to 100. The upper bound matters in
    // the second round: a tween that went on from where it had stopped would pass 60. When shut,
    // it has to be back below 30.
    for (int i = 0; i < 5; i++) Frame::Step(0.1);
    CHECK((moving->LocalPosition().x > 30) == open);
    CHECK(moving->LocalPosition().x < 60);
  }
}

TEST_CASE("a light behind the chosen thing is made once") {
  const Board board;
  const auto chosen = board.Page->Find("Chosen");
  // Only Face is there at first. The first true makes the Halo, and after that it is hidden and
  // shown again, never made anew, so the count stays at two.
  CHECK(chosen->ChildCount() == 1);
  for (const bool open : {true, false, true}) {
    board.Model->Open = open;
    REQUIRE(chosen->ChildCount() == 2);
    CHECK(chosen->Child(0).Name == "Halo");
    CHECK(chosen->Child(0).Active() == open);
  }
  // The template has position 9, 9 and scale 3; the binding resets both and takes its size from
  // rectSize, so the look of the Halo doesn't depend on how its template was left.
  CHECK(chosen->Child(0).LocalScale() == glm::vec3(1));
  CHECK(chosen->Child(0).LocalPosition() == glm::vec3(0));
  CHECK(chosen->Child(0).Get<Box>()->Size() == glm::vec2(120, 110));
}

TEST_CASE("numbers fade, fill and scroll, and choose one of several") {
  const Board board;
  // Shares outside 0 to 1 are brought to the nearer end. The Image keeps its red, as only the
  // alpha is bound.
  for (const auto& [share, shown] : {std::pair(0.25f, 0.25f), {1.7f, 1.0f}, {-0.2f, 0.0f}}) {
    board.Model->Share = share;
    CHECK(board.At<Image>("Faint").Color == Color{1, 0, 0, shown});
    CHECK(board.At<CanvasGroup>("Faint").Alpha == shown);
    CHECK(board.At<UIExtend::ProgressBar>("Bar").GetValue() == shown);
  }
  auto& scroll = board.At<ScrollView>("Scroll");
  board.Model->Share = 0.75f;
  CHECK(scroll.Position().x == doctest::Approx(0.75));
  Frame::Step();
  // With TwoWay the widget's own change goes back to the model, so Share becomes 0.5 without being
  // set here.
  scroll.SetPosition(0, 0.5f);
  Frame::Step();
  CHECK(board.Model->Share == doctest::Approx(0.5));

  CHECK(!board.At<RawImage>("WhichSky").Texture.Get());
  // An index outside the list takes the nearer end: -3 gives the first entry, 7 the second.
  for (const auto& [index, place, picture] : {std::tuple(1, 2, "Star"), {-3, 1, "Flag"}, {7, 2, "Star"}}) {
    board.Model->Index = index;
    CHECK(board.At<Image>("Which").Sprite->Name == picture);
    // The small pictures are 2 by 2, and a Scale of 5 makes 10.
    CHECK(board.At<Box>("Which").Size() == glm::vec2(10));
    CHECK(board.Page->Find("Which")->LocalPosition().x == place);
  }
  CHECK(board.At<Box>("WhichSky").Size() == glm::vec2(10));

  board.Model->Index = 1;
  CHECK(board.At<Toggle>("Radio/Two").IsOn);
  // Switching on One is what a player would do; the index follows within the next frame.
  board.At<Toggle>("Radio/One").IsOn = true;
  Frame::Step();
  CHECK(board.Model->Index == 0);
}

TEST_CASE("places, angles and sizes are those of the model") {
  const Board board;
  board.Model->Spot = {3, 4};
  board.Model->Turn = {10, 20, 30};
  board.Model->Name = "Flag";
  board.Model->Size = glm::vec3(3);
  CHECK(board.At<Box>("Spot").AnchoredPosition == glm::vec2(3, 4));
  CHECK(glm::distance(board.Page->Find("Turn")->LocalEuler(), glm::vec3(10, 20, 30)) < 1e-3f);
  // Turn feeds two widgets. This one takes x and y as width and height and leaves out the 30.
  CHECK(board.At<Box>("Sized").SizeDelta == glm::vec2(10, 20));
  CHECK(board.Page->Find("Scaled")->LocalScale() == glm::vec3(3));
  // A picture stays sharp: it gets another size in place of a scale.
  CHECK(board.Page->Find("ScaledPicture")->LocalScale() == glm::vec3(1));
  // Flag is 2 by 2, and 3 times that is 6.
  CHECK(board.At<Box>("ScaledPicture").Size() == glm::vec2(6));
}

TEST_CASE("pictures come from bundles, from the program, or into being while it runs") {
  const Board board;
  const auto &state = board.At<Image>("State"), &live = board.At<Image>("Live"), &named = board.At<Image>("LiveName");
  board.Model->Open = true;
  CHECK(state.Sprite->Name == "Flag");
  // A size is that of the picture times the scale of its state: 2 times 2 is 4 when open, and
  // below 2 times 3 is 6 when shut.
  CHECK(state.Box().Size() == glm::vec2(4));
  CHECK(board.At<Box>("Sky").Size() == glm::vec2(8));
  const auto sky = board.At<RawImage>("Sky").Texture.Get();
  board.Model->Open = false;
  CHECK(state.Sprite->Name == "Star");
  CHECK(state.Box().Size() == glm::vec2(6));
  CHECK(!board.At<Button>("State").Interactable);
  // Sky has no picture for the shut state, so it keeps the one it has.
  CHECK(board.At<RawImage>("Sky").Texture.Get() == sky);

  board.Model->Name = "Built";
  CHECK(board.At<Image>("Built").Sprite->Name == "Built");
  CHECK(board.At<Box>("BuiltRaw").Size() == glm::vec2(2));

  // Open and Name have both been set by now, but without a RuntimeSpriteLoader there is nobody to
  // ask, and the runtime pictures stay empty.
  CHECK(!live.Sprite.Get());
  CHECK(!named.Sprite.Get());
  std::string asked;
  // The loader is static and this one refers to a local string, so it must be taken away before
  // the test ends; a later call would write into a string that is gone.
  UIRuntimeImageBinding::RuntimeSpriteLoader = [&](const std::string& name) {
    asked += name + " ";
    return Loader::SpriteLoader("Flag");
  };
  board.Model->Open = true;
  board.Model->Open = false;
  CHECK(live.Box().Size() == glm::vec2(4));
  board.Model->Name = "";
  board.Model->Name = "me";
  // The custom size of 30 by 20 takes the place of the picture's own, and the Scale of 2 and 1
  // still applies to it.
  CHECK(named.Box().Size() == glm::vec2(60, 20));
  // The empty name was not asked for, though it was a change like the others.
  CHECK(asked == "up down me ");
  UIRuntimeImageBinding::RuntimeSpriteLoader = {};
}

TEST_CASE("some frames have an effect, which is made once") {
  const Board board;
  const auto effects = board.Page->Find("Effect");
  // A hidden effect shows as a dash, so the string tells both how many were made and which one is
  // seen.
  const auto shown = [&] {
    std::string names;
    for (const auto& effect : effects->Children()) names += effect->Active() ? effect->Name + " " : "- ";
    return names;
  };
  // Frame 1001 has no effect in the table. Of Avatar_Box_10025 the front and the last digit fall
  // away, which leaves 1002 and Sparks. Fire is then added behind the hidden Sparks, and coming
  // back to 1002 shows the first object again in place of a third. The unknown 9 hides all.
  for (const auto& [frame, names] : {std::pair("1001", ""),
                                     {"Avatar_Box_10025", "Sparks "},
                                     {"1003", "- Fire "},
                                     {"1001", "- - "},
                                     {"1002", "Sparks - "},
                                     {"9", "- - "}}) {
    board.Model->Frame = frame;
    CHECK(shown() == names);
  }
  CHECK(effects->Child(0).LocalScale() == glm::vec3(2));
}

TEST_CASE("texts wait with dots, lose their blanks, and come back when they are done") {
  const Board board;
  const auto& wait = board.At<Text>("Wait");
  // Ten steps of 0.1 make a second, and each second adds a dot. After four dots the text starts
  // again without any.
  for (const char* shown : {"Halle     ", "Halle.    ", "Halle..   ", "Halle... ", "Halle.... ", "Halle     "}) {
    CHECK(wait.Content == shown);
    for (int i = 0; i < 10; i++) Frame::Step(0.1);
  }

  board.Model->Money = 12500;
  // A text to read gets its thousands grouped, while the input field below shows bare digits.
  CHECK(board.At<Text>("Grouped").Content == "12,500");
  CHECK(board.At<InputField>("Typed").Content == "12500");
  board.Model->Name = " a  b ";
  // The form gives blanks around the name and before the sign, and the modifier takes out all of
  // them, those between a and b, too. It is applied only where the binding says Custom: Untrimmed
  // has the same modifier and keeps its blanks.
  CHECK(board.At<Text>("Trimmed").Content == "ab!");
  CHECK(board.At<Text>("Untrimmed").Content == " a  b ");

  auto& field = board.At<InputField>("Slow");
  CHECK(field.Content == " a  b ");
  field.Content = "Cleo";
  // New content alone doesn't reach the model; it waits for the end of the input.
  CHECK(board.Model->Name == " a  b ");
  field.Ended("Cleo");
  CHECK(board.Model->Name == "Cleo");
}

TEST_CASE("two quick taps are one call") {
  const Board board;
  auto& button = board.At<Button>("Twice");
  // Each pause comes before its tap. 0.3 after the first tap makes a pair, and a pair is used up:
  // the third tap starts anew, and the fourth completes it. With 0.6 between them, taps no longer
  // belong together, so the count stays at 2.
  for (const auto& [pause, taps] : {std::pair(1.0, 0), {0.3, 1}, {0.2, 1}, {0.2, 2}, {0.6, 2}, {0.6, 2}}) {
    for (int i = 0; i < 10; i++) Frame::Step(pause / 10);
    button.Clicked();
    CHECK(board.Model->Taps == taps);
  }
}

TEST_CASE("the model may refuse what the player wants to change") {
  const Board board;
  auto &guarded = board.At<AdvancedToggle>("Guarded"), &unguarded = board.At<AdvancedToggle>("Unguarded");
  auto& list = board.At<UIExtend::AdvancedDropdown>("GuardedList");
  // Refusal has to come first. Once the toggle is on, a refused tap would leave it on, and the
  // comparison with allows would fail.
  for (const bool allows : {false, true}) {
    board.Model->Allows = allows;
    guarded.Submit();
    // The list asks before it opens, not when an item is chosen.
    list.Submit();
    CHECK(guarded.IsOn == allows);
    CHECK(list.IsOpen() == allows);
  }
  unguarded.Submit();
  CHECK(unguarded.IsOn);
}

TEST_CASE("rows show what their list and their page have") {
  const Board board;
  // Changes the items in place, and the lists on the page follow without a call to them.
  for (int i = 0; i < 20; i++) UIBindingHelper::GetItem(i, board.Model->Rows)->Text = "row " + std::to_string(i);
  const auto rows = board.Page->Find("Rows");
  // Copies are named after their template and index, which shows that the two take turns: Even_0,
  // Odd_1, Even_2.
  for (int i = 0; i < 20; i++) CHECK(rows->Child(i).Name == (i % 2 ? "Odd_" : "Even_") + std::to_string(i));
  // The 5 is the model's first Money, reached from the row by the leading slash.
  CHECK(board.Page->Find("Column")->Child(12).Get<Text>()->Content == "row 12 5");

  auto& list = board.At<UILoopItemWrapperExtend>("Long/Content");
  list.SetMaxIndex(20);
  // Zero is the lower end, so the last rows come into view, and the frame after it lets the list
  // place them.
  board.At<ScrollView>("Long").SetPosition(1, 0);
  Frame::Step();
  // Set only after scrolling, so a row that was put to another use must still be bound to the
  // page.
  board.Model->Money = 6;
  CHECK(list.GetModeView(19)->Get<Text>()->Content == "row 19 6");
  // Five rows of 100 fit into the 500 of the view. Eight objects serve all twenty items, so a row
  // must not keep anything from the item it showed before.
  CHECK(board.Page->Find("Long/Content")->ChildCount() == 8);
}

TEST_CASE("what moves arrives at the model's value") {
  const Board board;
  board.Model->Money = 7;
  // Curve is bound to Index, which here carries a status and not a place in a list.
  board.Model->Index = static_cast<int>(TarnGUI::CurveStatus::Active);
  // The number starts rolling from its old value and must not jump to 7 at once.
  CHECK(board.At<Text>("Money").Content == "5 Halle");
  // Ten steps of 0.06 are 0.6 seconds, enough for the roll and well over the 0.1 that the curve
  // takes to reach 50.
  for (int i = 0; i < 10; i++) Frame::Step(0.06);
  CHECK(board.At<Text>("Money").Content == "7 Halle");
  CHECK(board.Page->Find("Curve")->LocalPosition().x == 50);
}
