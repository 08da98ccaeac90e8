#include "platform/sdk/DesktopChannel.h"

#include <pwd.h>
#include <unistd.h>

#include "core/Identifys.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/Json.h"
#include "engine/net/WebRequest.h"
#include "engine/type/Log.h"
#include "platform/Utility.h"
#include "server/calls/RPCCode.h"
#include "server/regions/ServerConfig.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/TipsMar.h"

// What the channel says, by the numbers that the game knows.
enum { kInitialised = 1, kLoginSucceeded = 4, kLoginFailed = 5, kPaid = 1, kNotPaid = 2, kShared = 1 };

Ref<Channel>& Channel::Inst() {
  static auto& channel = *new Ref<Channel>(New<DesktopChannel>());
  return channel;
}

void DesktopChannel::Init() {
  _isInitialised = true;
  Tell(Request::Init, kInitialised, "");
}

void DesktopChannel::Login() {
  const passwd* account = getpwuid(getuid());
  _isLoggedIn = !Identifys::DeviceId().empty();
  Tell(Request::User, _isLoggedIn ? kLoginSucceeded : kLoginFailed,
       Json::Write(Dictionary{{"sdkName", account ? account->pw_name : ""}}));
}
std::string DesktopChannel::UserId() const { return _isLoggedIn ? Identifys::DeviceId() : ""; }

void DesktopChannel::Share(const std::string& picture) {
  const std::string file = Json::Parse(picture)["imagePath"].Text();
  TarnGUI::ConfirmPage::Show("ShareNow", LanguageManager::GetValue("PictureSaved", file), "OK", nullptr);
  Tell(Request::Share, kShared, "");
}

// ---------------------------------------------------------------- payments

void DesktopChannel::Pay(const std::string& order) {
  Dictionary request = Json::Parse(order).Entries();
  request.Add("orderId", NewIdentifier());
  std::string address = request["notifyUrl"].Text();
  if (address.starts_with("/")) {  // beside the game's other services
    const std::string calls = ServerConfig::Url();
    address = calls.substr(0, calls.find('/', calls.find("://") + 3)) + address;
  }
  Task::Run(AskTill(address, Json::Write(request)));
}

Routine DesktopChannel::AskTill(std::string address, std::string order) {
  const auto request = Common::Utility::PostJson(address, order);
  co_await request->Send();
  Value receipt;
  if (!request->NetworkError) receipt = Json::Parse(request->Bytes);
  const bool isPaid = !receipt["ReceiptId"].Text().empty();
  const bool isOver = receipt["code"].To(0) == RPCCode::AlreadyProcessed;
  // Real stores tell the player on a screen of their own.
  isPaid ? TipsMar::Create("PurchaseSuccess", TipsType::IAP)
         : TipsMar::Create(isOver ? "PackageExpired" : "NothingPaid", TipsType::Warning);
  Tell(Request::Pay, isPaid ? kPaid : kNotPaid, "");
}
