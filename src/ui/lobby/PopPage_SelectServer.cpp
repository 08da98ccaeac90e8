#include "ui/lobby/PopPage_SelectServer.h"

#include "app/Utils.h"
#include "core/Identifys.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredSettings.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/regions/ServerConfig.h"
#include "server/regions/ServerMgr.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"

using GameFramework::GameConfig, GameFramework::Platform, GameFramework::ServerRegion;

namespace TarnGUI {

// ---------------------------------------------------------------- what is known of the player

BrieflyProfile BrieflyProfile::Load(const Value& record) {
  BrieflyProfile profile;
  if (!record.IsDictionary()) return profile;
  const auto number = [&](const char* key) {
    const auto value = record[key].To<int>();
    if (!value) throw FormatError("The player's record has no number \"" + std::string(key) + "\".");
    return *value;
  };
  const auto text = [&](const char* key) {
    if (!record.Entries().Has(key)) throw FormatError("The player's record has no \"" + std::string(key) + "\".");
    return record[key].Text();
  };
  try {
    profile.id = number("id");
    profile.UserAlias = text("UserAlias");
    profile.UserAvatar = text("UserAvatar");
    profile.Exp = number("Exp");
  } catch (const Error&) {
    Log::CurrentException("BrieflyProfile");
  }
  return profile;
}

std::string BrieflyProfile::ToJson() const {
  Dictionary record;
  record.Set("id", id);
  record.Set("UserAlias", UserAlias);
  record.Set("UserAvatar", UserAvatar);
  record.Set("Exp", Exp);
  return Json::Write(record);
}

// ---------------------------------------------------------------- one region

void ServerItem::SetUp(ServerRegion serverRegion, ServerRegion selectedRegion, PopPage_SelectServer* page) {
  _page = page;
  _region = serverRegion;
  Selected = serverRegion == selectedRegion;
  ServerName = LocalizeUtils::GetServerName(serverRegion);
  Update();
}

void ServerItem::Update() {
  FluencyIcon = UIDataUtils::GetFluencyIcon(ServerMgr::Inst()->GetServerState(_region));
  const auto page = _page.Get();
  const auto account = page ? page->ServerAccounts[_region] : std::nullopt;
  HasAccount = account && account->id != 0;
}

void ServerItem::Click() {
  const auto page = _page.Get();
  if (!page) return;
  if (Selected) {
    PageMgr::Hide("PopPage_SelectServer");
    return;
  }
  StoredSettings::Set(Tarn::Utils::SelectedRegionKey, static_cast<int>(_region));
  page->UpdatePage();
  page->OnTapClose();
}

// ---------------------------------------------------------------- the list

std::string PopPage_SelectServer::GetKey(ServerRegion region) { return Identifys::UserId() + EnumName(region); }

void PopPage_SelectServer::OnCreate() {
  for (const ServerRegion region : ServerMgr::Inst()->ServerRegions) {
    auto& account = ServerAccounts[region];
    const std::string stored = StoredSettings::Get(GetKey(region), "");
    if (!stored.empty()) account = BrieflyProfile::Load(Json::Parse(stored));
    AskForAccount(region);
  }
  UpdatePage();
}
void PopPage_SelectServer::OnBringIn() { UpdatePage(); }

void PopPage_SelectServer::AskForAccount(ServerRegion region) {
  // No processer: what another region says of the player must not reach his record.
  const auto call = AsyncJsonRPC::Request(ServerConfig::GetUrl(region), region, {"CheckHasProfile", {}}, nullptr);
  AsyncJsonRPC::OnRequestSuccess(call, [page = Weak(this), region](const JsonRPCResult& reply) {
    const auto open = page.Get();
    if (open && reply["profile"].IsDictionary()) open->ServerAccounts[region] = BrieflyProfile::Load(reply["profile"]);
  });
}

void PopPage_SelectServer::UpdatePage() {
  std::vector<ServerRegion> regions;
  switch (GameConfig::Platform()) {
    case Platform::AppStore:
      regions = {ServerRegion::China, ServerRegion::Global};
      break;
    case Platform::China:
    case Platform::Official:
      regions = {ServerRegion::China};
      break;
    default:
      regions = {ServerRegion::Global};
      break;
  }
  int row = 0;
  for (const ServerRegion region : regions) {
    UIBindingHelper::GetItem(row++, ItemList)->SetUp(region, Tarn::Utils::GetSelectRegion(), this);
  }
}

void PopPage_SelectServer::Update() {
  for (const auto& row : ItemList.Items()) row->Update();
}

void PopPage_SelectServer::OnTapClose() {
  Hide();
  PageMgr::ShowBasePage("SelectServerPage");
}

void PopPage_SelectServer::OnDismiss() {
  for (const auto& [region, account] : ServerAccounts) {
    if (account && account->id != 0) StoredSettings::Set(GetKey(region), account->ToJson());
  }
}

}  // namespace TarnGUI
