#pragma once
#include <string>
#include <vector>

#include "ui/pages/PageMgr.h"

class Camera;
enum class GameMode;

/// Opens the hangar, on the page that the player last came from.
class Level2 : public Component {
 public:
  Ref<SceneObject> UIParent, BlockParent;
  Ref<Camera> uiCam;
  /// Made beforehand, since they are needed often.
  bool CachePage = true;
  std::vector<std::string> cachePages{"PlaneCardPage", "BlockPage"};

  void EnterHangar();
  /// Asks for news of the player when the last battle or the server has said so.
  static void CheckProfileUpdate();

  void Awake() override;
  void Start() override;
  void OnDestroy() override;

 private:
  /// The store has confirmed that the player has paid.
  static void OnPurchaseSuccess(std::string orderId, std::string productId, bool test);
  /// Tells the player, on whatever page he is, that a friend waits for him.
  void TellInvitation(const std::string& alias, int mode);
  Routine OpenHangar();
  static PageMgr::Page OpenLastPage();
  static PageMgr::Page OpenModePage(GameMode mode);
  static PageMgr::Page ShowSingleMode(GameMode mode);
};
