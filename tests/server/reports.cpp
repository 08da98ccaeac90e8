/*
 * Follows calls that may fail: those put aside by Reports::Keep, which Reports::Send sends until
 * they are answered, and those of Client::Tell, which are tried again later. In the Account
 * fixture `Failure` sets the error that calls meet, 0 for none, and `Sent` collects what went out,
 * so it is emptied before a count. Results come with later frames, so the cases wait or step
 * before they check.
 */
#include "server/calls/Reports.h"

#include "activities/GoldenHelmetProfile.h"
#include "engine/asset/Json.h"
#include "engine/object/Frame.h"
#include "local/GameServer.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"
#include "tests/Heard.h"
#include "tests/profiles/Account.h"
#include "tests/ui/pages/TestPage.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

TEST_CASE_FIXTURE(Account,
                  "who doesn't want to send a battle's result again hears no more of it, and it still goes out") {
  const PageWorld pages;
  PageWorld::Make("ConfirmPage");
  const auto send = [&] {
    Sent.clear();
    Reports::Send();
    PageWorld::Wait(1);
    return Sent;
  };
  Failure = 500;
  Reports::Keep("SharePlane", {}, true);
  send();
  const auto dialog = PageMgr::GetPage("ConfirmPage").As<TarnGUI::ConfirmPage>();
  REQUIRE(dialog->IsOpen());
  dialog->OnTapLeftBtn();
  PageWorld::Wait(1);

  TarnGUI::PageHepler::ShowDisconnectPage();  // for something else, which he has yet to read
  PageWorld::Wait(1);
  // This attempt fails as well, but must not close the message he is reading. The one after the
  // tap must not open the dialog again.
  send();
  CHECK(dialog->IsOpen());
  dialog->OnTapCenterBtn();
  PageWorld::Wait(1);
  send();
  CHECK(!dialog->IsOpen());
  Failure = 0;
  CHECK(send() == std::vector<std::string>{"SharePlane[]"});
}

TEST_CASE_FIXTURE(Account, "what the server has to hear waits for an answer, and counts once") {
  const auto shares = [&] { return Json::Parse(player.Keys["OAProfile"].Text())["DailyShare"]["amt"].To(0); };
  const auto send = [&](int failure) {
    Failure = failure;
    Sent.clear();
    Reports::Send();
    Frame::Step();
    return Sent.size();
  };
  Reports::Keep("SharePlane", {});
  Reports::Keep("SharePlane", {});
  CHECK(send(400) == 1);  // the line is broken, and the second one would fail as well
  // One that the server can't take does not hold up the others.
  CHECK(send(500) == 2);
  // 400 ends the round after one report, while these two errors let it go on to the second.
  // Neither report is dropped or counted.
  CHECK(send(RPCCode::SQLExceptionCode) == 2);
  CHECK(shares() == 0);

  // The server has heard the first one, but its answer was lost.
  const Value first = Json::Parse(ProfileMgr::Prefs().GetString("Reports"))[size_t{0}];
  // The server handles the first report under its own id while the client still keeps it. Sending
  // both afterwards makes 2 shares, not 3, as a repeated id isn't counted again.
  Answer(world, player, "SharePlane", {}, first["id"].Text());
  CHECK(send(0) == 2);
  CHECK(shares() == 2);
  CHECK(send(0) == 0);
}

TEST_CASE_FIXTURE(Account, "a server that is out of order is asked ever less often, until it answers") {
  SUBCASE("itself") { Failure = 503; }
  SUBCASE("its database") { Failure = RPCCode::SQLExceptionCode; }
  Reports::Keep("SharePlane", {});
  Client::Tell("CheckHasProfile");
  const auto season = ProfileMgr::Get<GoldenHelmetProfile>();
  season->LoadProfile(R"({"id": 6})");  // of a former one
  Sent.clear();
  // A call at each turn would make at least 300; fewer than 40 means that the pauses grow.
  for (int i = 0; i < 300; i++) {
    season->TryRefreshSeason();
    PageWorld::Wait(2);
  }
  CHECK(Sent.size() > 20);
  CHECK(Sent.size() < 40);
  Failure = 0;
  PageWorld::Wait(60);
  Sent.clear();
  PageWorld::Wait(60);
  CHECK(Sent.empty());
}

TEST_CASE_FIXTURE(Account, "for a player who has logged out since a call got lost, the server hears nothing more") {
  Failure = 503;
  Client::Tell("CheckHasProfile");
  ProfileMgr::Reset();  // as the next login begins
  // Listens only from here on, so the first failure doesn't count.
  const Heard log;
  PageWorld::Wait(2);
  CHECK(log.Texts.empty());
}
