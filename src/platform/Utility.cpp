/*
 * Gathers helpers for the network, the screen and stored data. Most are plain calls to the engine,
 * but SetResolution is a routine that spans frames and has to be run as one.
 */
#include "platform/Utility.h"

#include "engine/asset/Folders.h"
#include "engine/asset/SecretStore.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Network.h"
#include "engine/net/WebRequest.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "platform/sdk/Device.h"
#include "server/regions/ServerConfig.h"

namespace Common {

bool Utility::InternetReachabe() { return Network::Reachable(ServerConfig::Url()); }

std::string Utility::GetPlatformName() { return Folders::Platform; }

std::string Utility::GetSystemInfo() {
  constexpr size_t kColumn = 50;
  // std::min keeps the unsigned subtraction from wrapping: a text of 12 bytes gets 38 spaces, one
  // of 60 gets none and isn't cut.
  const auto pad = [&](std::string text) { return text.append(kColumn - std::min(text.size(), kColumn), ' '); };
  std::string info;
  for (const auto& [name, value] : Device::Inst()->Describe()) info += pad(name.Text) + "\t" + pad(value.Text()) + "\n";
  return info;
}

Routine Utility::SetResolution(int width, int height, bool) {
  co_await EndOfFrame;
  const std::vector<Ref<Camera>> cameras = Camera::All();
  for (const auto& camera : cameras) camera->SetEnabled(false);
  Screen::Resize(width, height);
  // Holds the cameras off until the next end of frame, after the resize has been asked for.
  co_await EndOfFrame;
  for (const auto& camera : cameras) {
    // A camera may have gone during the wait.
    if (camera) camera->SetEnabled(true);
  }
}

Ref<WebRequest> Utility::PostJson(const std::string& url, const std::string& json) {
  const auto request = New<WebRequest>(url);
  request->Method = "POST";
  request->Body = json;
  request->ContentType = "application/json";
  return request;
}

void Utility::ResetAllData() {
  StoredSettings::DeleteAll();
  SecretStore::DeleteAll();  // or the next save would write them again
  StoredSettings::Save();
  // With an error code remove_all doesn't throw on a file that can't be deleted, so the second
  // folder is still tried.
  std::error_code ignored;
  for (const std::string& folder : {Folders::Cache, Folders::Writable}) std::filesystem::remove_all(folder, ignored);
}

}  // namespace Common
