#include <doctest/doctest.h>

#include "config/modes/GameMode.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/type/Type.h"
#include "messaging/MessageHandler.h"
#include "tests/core/Fixtures.h"
#include "ui/lobby/Main_ChatMessage.h"

/// The line of chat, and a server that has the newest message.
struct ChatLine {
  ChatLine() {
    OpenEmptyScene();
    Clock::SetCalendar(DateTime::FromUnix(kNow));
    const auto object = SceneObject::Create("ChatArea");
    object->Add<UIBinding::RootModelView>();
    line = &object->Add<TarnGUI::Main_ChatMessage>();
    Frame::Step(0);
  }
  ~ChatLine() { OpenEmptyScene(); }

  void Pass(int seconds) {
    for (int i = 0; i < seconds * 10; i++) Frame::Step(0.1);
  }

  static constexpr double kNow = 1'700'000'000;
  Ref<TarnGUI::Main_ChatMessage> line;
};

TEST_CASE_FIXTURE(ChatLine, "lines of chat follow each other, and the last one goes") {
  const auto say = [&](const char* text) {
    line->OnMessageUpdate(text, static_cast<int>(Clock::Universal().ToUnix()));
  };
  CHECK_FALSE(line->CanShow);
  say("first");
  say("second");
  Pass(1);
  CHECK(line->CanShow);
  CHECK(line->ChatMessage == "first");
  Pass(3);
  CHECK(line->ChatMessage == "first");
  Pass(2);
  CHECK(line->ChatMessage == "second");
  Pass(9);
  CHECK(line->ChatMessage == "second");
  Pass(2);
  CHECK_FALSE(line->CanShow);

  // While the page is hidden, what waits grows old.
  line->Owner().SetActive(false);
  say("old");
  Pass(6);
  say("new");
  line->Owner().SetActive(true);
  Pass(1);
  CHECK(line->ChatMessage == "new");
}

TEST_CASE_FIXTURE(ChatLine, "only what was just said is shown, and in the team only what was said") {
  struct Case {
    const char *Handler, *Method, *Event;
    Ref<TypedMessage> Message;
    int Age;  // seconds
    std::string Shown;
  };
  const auto from = []<class T>(const Ref<T>& message, const char* alias) {
    message->SenderAlias = alias;
    return message;
  };
  const auto recruits = from(New<GroupBattleMessage>(), "Marta");
  recruits->GameMode = static_cast<int>(GameMode::REALTIME_VER_4V4);
  const auto toAll = from(New<GlobalChatMessage>(), "Marta");
  const std::string world = "<color=#FAB73CFF>[OnlinePage_0]</color><color=#AAC5CCFF>Marta</color>:hello",
                    team = "<color=#59CD32FF>[OnlinePage_1]</color><color=#AAC5CCFF>Marta</color>:hello",
                    group = "<color=#37A1F4FF>[OnlinePage_3]</color><color=#AAC5CCFF>Marta</color>:REALTIME_VER_4V4";
  for (const Case& c : {
           Case{"GlobalChatMessageHandler", "LastChatMsg", "UpdateWorldMsg", toAll, 9, world},
           Case{"GlobalChatMessageHandler", "LastChatMsg", "UpdateWorldMsg", toAll, 11, ""},
           Case{"GlobalChatMessageHandler", "LastChatMsg", "UpdateWorldMsg", nullptr, 0, ""},
           Case{"TeamMessageHandler", "LastMsg", "UpdateTeamMsg", from(New<TeamChatMessage>(), "Marta"), 0, team},
           Case{"TeamMessageHandler", "LastMsg", "UpdateTeamMsg", New<TeamActionMessage>(), 0,
                ""},  // somebody has left it
           Case{"GroupBattleMessageHandler", "LastMsg", "UpdateGroupBattleMsg", recruits, 0, group},
       }) {
    CAPTURE(c.Handler);
    CAPTURE(c.Age);
    if (c.Message) {
      c.Message->TextContent = "hello";
      c.Message->ServerTimestamp = static_cast<int64_t>(Clock::Universal().ToUnix() - c.Age) * 1000;
    }
    const Method& method = *std::ranges::find(NeedType(c.Handler).Methods, c.Method, &Method::Name);
    Replace(method, [&](void*, std::span<Value>, Value& result) {
      result = ToValue(c.Message);
      return true;
    });
    Messenger::Broadcast(c.Event);
    Replace(method, {});
    Frame::Step(0.1);
    CHECK(line->ChatMessage == c.Shown);
    Pass(11);
  }
}
