#pragma once
#include "engine/object/SceneObject.h"
#include "server/calls/JsonRPCResult.h"

namespace TarnGUI {
class AbstractPage;
class LoadingPage;
}  // namespace TarnGUI

/// Logs the player in, and hands over to the hangar: account, region, game server, then the services for battles and
/// messages.
class Level1 : public Component {
 public:
  Ref<SceneObject> LoadingPagePrefab;
  // Made with the first login; they last across scenes. Without them there are no online battles and no messages.
  Ref<SceneObject> RealtimePrefab;
  Ref<SceneObject> AVPrefab;

  void Awake() override;
  void Start() override;
  void OnDestroy() override;

  // ---- the steps, in this order; pages that log somebody in begin with the first
  void AccountLoginSuccess();
  void Login(bool needCheckScoialAccount);
  Routine CheckSocialAccount();
  Routine LoginSuccess();
  void Next();

 private:
  Routine Authenticate();
  void WaitAt(const Ref<TarnGUI::AbstractPage>& page) const;
  void OnAuthenticated(bool success, std::string userId);
  Routine SelectServer();
  void OnServerSelected();
  void ShowLoadingPage(const std::string& tip);
  void OnRequestGivenUp(std::string method);
  static void ResetLocalData();
  void OnLogin(JsonRPCParam param, JsonRPCResult result);
  Routine OfferSwitch(Dictionary account);
  void LoadRealtimePlugin();
  Routine LoadAVPrefab();
  Routine CheckUnfinishedBattle();
  Routine PassOnLoading();

  Ref<TarnGUI::LoadingPage> _loadingPage;
  bool _needCheckSocialAccount = false;
  bool _hasTried = false;  // to log in
};
