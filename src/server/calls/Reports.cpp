#include "server/calls/Reports.h"

#include "engine/asset/Identifiers.h"
#include "engine/asset/Json.h"
#include "engine/object/Routine.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Caller.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

static std::optional<Caller> sender;  // whose reports are being sent
static bool comesMore = false;        // `Send` was called again meanwhile
static bool hasAsked = false;         // the player has yet to say whether to try again

static constexpr const char* kReports = "Reports";  // in the stored settings
static List Kept() { return Json::Parse(ProfileMgr::Prefs().GetString(kReports)).Items(); }
static void Store(const List& reports) {
  ProfileMgr::Prefs().SetString(kReports, Json::Write(reports));
  ProfileMgr::Prefs().Save();
}

void Reports::Keep(const std::string& method, const List& values, bool asks) {
  List reports = Kept();
  reports.push_back(Dictionary{{"id", NewIdentifier()}, {"method", method}, {"values", values}, {"asks", asks}});
  Store(reports);
}

static void Forget(const std::string& id) {
  List reports = Kept();
  std::erase_if(reports, [&](const Value& report) { return report["id"].Text() == id; });
  Store(reports);
}

static void TryAgain() {
  hasAsked = false;
  Reports::Send();
}
/// The player doesn't want to try again. The reports still go out on each occasion, without a word.
static void AskNoMore() {
  hasAsked = false;
  List reports = Kept();
  for (Value& report : reports) {
    Dictionary fields = report.Entries();
    fields.Set("asks", false);
    report = fields;
  }
  Store(reports);
}

static Routine SendAll(Caller caller) {
  const List reports = Kept();
  for (const Value& report : reports) {
    const std::string id = report["id"].Text();
    const auto result = co_await AsyncJsonRPC::Request({report["method"].Text(), report["values"].Items(), id});
    if (!caller.IsHere()) co_return;  // the rest waits for his next login
    constexpr int kNoAnswer = 400;
    if (!Client::IsUnanswered(result.Code()) && result.Code() != RPCCode::JsonParseError) {
      Forget(id);
    } else if (result.Code() == kNoAnswer) {
      break;  // only then: a report that the server can't take does not hold up the others
    }
  }
  sender.reset();
  if (std::exchange(comesMore, false)) {
    Reports::Send();
    co_return;
  }
  const bool asks = std::ranges::any_of(Kept(), [](const Value& report) { return report["asks"].To(false); });
  const bool isAsked = hasAsked && PageMgr::IsPageActice("ConfirmPage");
  if (isAsked && !asks) TarnGUI::ConfirmPage::TakeBack("ConnectFailed");
  hasAsked = asks;
  if (hasAsked && !isAsked) TarnGUI::PageHepler::ShowDisconnectPage(&TryAgain, &AskNoMore);
}

bool Reports::UnderWay() { return sender && sender->IsHere(); }
void Reports::Send() {
  comesMore = UnderWay();
  if (comesMore || Kept().empty()) return;
  sender.emplace();
  Task::Run(SendAll(*sender));
}
