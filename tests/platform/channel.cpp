#include "platform/sdk/Channel.h"

#include <doctest/doctest.h>

#include "core/crypto/EncryptUtils.h"
#include "engine/net/Threads.h"
#include "platform/SocialManager.h"
#include "platform/sdk/Device.h"
#include "tests/Heard.h"
#include "tests/core/Fixtures.h"

TEST_CASE("what a channel says is taken apart") {
  struct {
    const char* Text;
    int Code;
    const char *Message, *Extra;
  } const cases[] = {{"code=4&msg={\"a\": 1}&ext=x&y", 4, "{\"a\": 1}", "x&y"},
                     {"code=5&msg=two\nlines", 5, "two\nlines", ""},
                     {"code=&msg=m", 0, "m", ""},
                     {"msg=m", 0, "", ""},
                     {"", 0, "", ""}};
  for (const auto& expected : cases) {
    const ChannelResult result(expected.Text);
    CAPTURE(expected.Text);
    CHECK(result.Code == expected.Code);
    CHECK(result.Message == expected.Message);
    CHECK(result.Extra == expected.Extra);
  }
}

namespace {

/// A store that answers when the test says so.
struct SlowStore : Channel {
  std::string User;
  int Logins = 0;
  void Say(Request kind, int code, const std::string& message) { Tell(kind, code, message); }

  std::string ChannelId() const override { return "slow"; }
  void Init() override {}
  bool IsInitialised() const override { return true; }
  void Login() override { Logins++; }
  bool IsLoggedIn() const override { return !User.empty(); }
  std::string UserId() const override { return User; }
  void Pay(const std::string&) override {}
  void Share(const std::string&) override {}
  bool IsSupported(const std::string&) const override { return false; }
  void Call(const std::string&, const std::string&) override {}
};

}  // namespace

TEST_CASE("the store's account is known by a digest, and only the last login is answered") {
  const OwnFolder folder;
  OpenEmptyScene();
  const auto store = New<SlowStore>();
  const auto before = std::exchange(Channel::Inst(), store);
  std::vector<std::string> answers;
  const auto login = [&](const char* who) {
    SocialManager::Authenticate([&answers, who](bool success, std::string text) {
      answers.push_back(std::string(who) + (success ? " is " : " fails: ") + text);
    });
  };
  using Answers = std::vector<std::string>;

  login("first");
  login("second");
  CHECK(store->Logins == 2);
  store->Say(Channel::Request::User, 7, "too late");
  CHECK(answers.empty());  // never inside the call
  DeliverPosted();
  CHECK(answers == Answers{"second fails: too late"});

  login("third");
  const Heard heard;
  store->User = "12345";
  store->Say(Channel::Request::User, 4, R"({"sdkName": "Marta"})");
  store->Say(Channel::Request::User, 8, "");
  DeliverPosted();
  const std::string digest = EncryptUtils::Md5("12345");
  CHECK(answers.back() == "third is " + digest);
  for (const std::string& line : heard.Texts) CHECK(line.find("Marta") == line.npos);
  CHECK(SocialManager::GetUserId() == digest);
  store->User = "";
  CHECK(SocialManager::GetUserId() == "");
  Channel::Inst() = before;
}
