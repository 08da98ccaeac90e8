#include "hangar/airfield/PlaneClusterPage.h"

#include "app/Utils.h"
#include "engine/object/Layers.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "hangar/airfield/AirportFleet.h"
#include "messaging/TeamProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

bool PlaneClusterPage::IsUiHidden = false;

static std::string Grey(const std::string& text) { return "<color=#D2D2D2FF>" + text + "</color>"; }

void PlaneClusterPage::OnCreate() {
  const auto text = [](const char* key, const auto&... values) { return LanguageManager::GetValue(key, values...); };
  switch (AirportFleet::FleetOwner) {
    case AirportFleetOwner::Player:
      Title = text("MyPlaneCluster");
      PlaneName = Grey(text("MyPlaneCluster") + " ") +
                  text("MyPlaneClusterNumber", ProfileMgr::Get<PlaneProfile>()->OwnerPlanes().size());
      PlanePlayer = Grey(LanguageManager::GetAddColonValue("Owner", AppendPos::Rear)) +
                    UserProfile::Inst()->UserAlias;
      break;
    case AirportFleetOwner::PlayerTeam: {
      const auto team = ProfileMgr::Get<TeamProfile>();
      Title = text("TeamPlaneClusterName", team->TeamName);
      PlaneName = Grey(text("TeamPlaneCluster"));
      PlanePlayer = team->TeamName;
      TeamAvatar = team->TeamAvatar;
      break;
    }
    case AirportFleetOwner::OtherTeam:
      Title = text("TeamPlaneClusterName", AirportFleet::GetOwnerName());
      break;
    case AirportFleetOwner::OtherPlayer:
      Title = text("OthersPlaneCluster", AirportFleet::GetOwnerName());
      break;
  }
  ShowInfo = AirportFleet::FleetOwner == AirportFleetOwner::PlayerTeam;
  CanShare = ShowInfo || AirportFleet::FleetOwner == AirportFleetOwner::Player;
}

void PlaneClusterPage::OnTapReturn() { Tarn::Utils::LoadToHangar(); }
void PlaneClusterPage::OnTapInfo() { ConfirmPage::Show("Tip", "TeamPlaneClusterShow_Des", "GotIt", nullptr); }

void PlaneClusterPage::OnTapLook() { BeginLook(0.5f); }
void PlaneClusterPage::OnTapQuitFullScreen() { EndLook(); }
void PlaneClusterPage::ActiveUI(bool shown) {
  LookPage::ActiveUI(shown);
  IsUiHidden = !shown;
}

// ---------------------------------------------------------------- shared pictures

void PlaneClusterPage::OnTapShare() {
  const auto picture = GetShareTexture(laymask2d, laymask3d);
  if (!picture) return;
  const int flag = AirportFleet::FleetOwner == AirportFleetOwner::Player ? 1 : 2;
  PageMgr::ShowPopPage("PopPage_SharePage", PageParam::Hash("texture", picture, "flag", flag));
}

Ref<Texture> PlaneClusterPage::GetShareTexture(int laymask2d, int laymask3d) {
  const auto cameras = Camera::All();
  const auto interface = std::ranges::find(cameras, laymask2d, [](const auto& camera) { return camera->Layers; });
  const auto world = std::ranges::find(cameras, laymask3d, [](const auto& camera) { return camera->Layers; });
  if (interface == cameras.end() || world == cameras.end()) return nullptr;

  const auto picture = New<RenderTexture>(Screen::Width(), Screen::Height(), 16);
  const auto draw = [&](const Ref<Camera>& camera, int layers) {
    const auto target = std::exchange(camera->Target, picture);
    const int own = std::exchange(camera->Layers, layers);
    camera->Render();
    camera->Target = target;
    camera->Layers = own;
  };
  draw(*world, laymask3d);
  draw(*interface, LayerBit("Share"));
  return picture->ReadPixels();
}

}  // namespace TarnGUI
