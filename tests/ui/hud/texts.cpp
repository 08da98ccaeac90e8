#include "battle/flow/BattleContext.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/texts/FlowInfoManager.h"
#include "battle/presentation/texts/InGameLabelItem.h"
#include "battle/presentation/texts/TextManager.h"
#include "config/modes/GameMode.h"
#include "engine/object/Frame.h"
#include "tests/Heard.h"
#include "tests/battle/BattleWorld.h"
#include "tests/engine/ui/Screen.h"
#include "ui/hud/HUDPage.h"
#include "ui/hud/markers/MiniMapManager.h"

using TarnGUI::InGameLabelItem;

static Ref<InGameLabelItem> AddLabel(const Ref<SceneObject>& parent = nullptr) {
  const auto object = SceneObject::Create("label", parent);
  object->Add<UIBinding::RootModelView>();
  return &object->Add<InGameLabelItem>();
}

TEST_CASE("a battle's end is announced once, and its last seconds are counted") {
  const BattleWorld world;
  BattleContext::GameMode = GameMode::DUEL;
  SceneObject::Create("agent")->Add<BattleUIAgent>();
  auto& texts = SceneObject::Create("texts")->Add<TextManager>();
  texts.warningTimeItem = AddLabel();
  texts.countdownItem = AddLabel();
  auto& page = SceneObject::Create("page")->Add<TarnGUI::HUDPage>();

  struct Case {
    float Time;
    const char *Warning, *Countdown;
  };
  for (const Case& now : {Case{40, "", ""},
                          {30.9f, "PVP30SecLeft", ""},
                          {29, "", ""},
                          {12.5f, "PVPEndIn", ""},
                          {10.9f, "", "10"},
                          {10.2f, "", ""},
                          {9.8f, "", "9"},
                          {0.5f, "", ""},
                          {40, "", ""},
                          {12, "PVPEndIn", ""}}) {
    CAPTURE(now.Time);
    texts.warningTimeItem->Hint = texts.countdownItem->Hint = "";
    page.DoUpdateTime(now.Time);
    CHECK(texts.warningTimeItem->Hint == now.Warning);
    CHECK(texts.countdownItem->Hint == now.Countdown);
  }

  BattleUIAgent::Inst()->HideCountdownTime();  // and another one follows
  for (int i = 0; i < 20; i++) Frame::Step(0.1);
  CHECK(texts.countdownItem->Alpha == 0);
  BattleUIAgent::Inst()->CountdownTime(3);
  for (int i = 0; i < 5; i++) Frame::Step(0.1);
  CHECK(texts.countdownItem->Alpha == 1);
}

TEST_CASE("news never take the place of a line that is still read, unless the list is full") {
  const BattleWorld world;
  auto& list = SceneObject::Create("list")->Add<FlowInfoManager>();
  for (int i = 0; i < 3; i++) AddLabel(&list.Owner());
  const auto lines = [&] {
    std::string shown;
    for (const auto& line : list.Owner().GetAllInChildren<InGameLabelItem>()) {
      if (line->VisibleHint) shown += line->Hint.GetValue();
    }
    return shown;
  };
  const auto wait = [](int seconds) {
    for (int i = 0; i < seconds * 10; i++) Frame::Step(0.1);
  };

  list.ShowInfo("A");
  wait(1);
  list.ShowInfo("B");
  list.ShowInfo("C");
  CHECK(lines() == "ABC");
  list.ShowInfo("D");
  CHECK(lines() == "BCD");
  wait(1);
  list.ShowInfo("E");
  wait(3);
  CHECK(lines() == "E");
  list.ShowInfo("F");
  CHECK(lines() == "EF");

  // Behind the battle's end nobody reads them, but planes still fall.
  list.Owner().SetActive(false);
  Heard heard;
  list.ShowInfo("G");
  CHECK(heard.Take().empty());
}

TEST_CASE("the map shows where a unit is from above, or on its edge") {
  TestScreen screen;
  auto& map = AddBox<MiniMapManager>(screen.Root, {240, 240});
  struct Case {
    glm::vec3 Unit;
    glm::vec2 Place;
    bool OnEdge;
  };
  for (const Case& given : {Case{{2250, 900, 0}, {60, 0}, false},
                            {{0, -50, 4400}, {0, 117.33f}, false},
                            {{-9000, 0, 0}, {-120, 0}, true}}) {
    bool onEdge = false;
    CHECK(glm::distance(map.GetDummyPosition(given.Unit, onEdge), given.Place) < 0.01f);
    CHECK(onEdge == given.OnEdge);
  }
}
