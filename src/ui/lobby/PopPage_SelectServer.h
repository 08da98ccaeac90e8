#pragma once
#include <map>
#include <optional>

#include "core/content/GameConfig.h"
#include "ui/pages/AbstractPage.h"

enum class ServerState;

namespace TarnGUI {

/// What is known of a player in one region.
struct BrieflyProfile {
  int id = 0;  // 0: the player has not played there
  std::string UserAlias, UserAvatar;
  int Exp = 0;

  /// Stops, with an error in the log, at the first value that is not there or makes no sense.
  static BrieflyProfile Load(const Value& record);
  std::string ToJson() const;
};

class PopPage_SelectServer;

/// One region.
class ServerItem : public ItemContext {
 public:
  Property<std::string> ServerName, FluencyIcon;
  Property<bool> Selected, HasAccount;

  void SetUp(GameFramework::ServerRegion serverRegion, GameFramework::ServerRegion selectedRegion,
             PopPage_SelectServer* page);
  /// Shows the state of the region's servers, and whether the player has an account there.
  void Update();
  void Click() override;

 private:
  GameFramework::ServerRegion _region{};
  Weak<PopPage_SelectServer> _page;
};

/// The regions that this build may play in.
class PopPage_SelectServer : public AbstractPage {
 public:
  Collection<ServerItem> ItemList;
  std::map<GameFramework::ServerRegion, std::optional<BrieflyProfile>> ServerAccounts;

  void UpdatePage();
  /// Where the record of a region is stored.
  static std::string GetKey(GameFramework::ServerRegion region);
  void OnTapClose() override;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void Update() override;

 private:
  void AskForAccount(GameFramework::ServerRegion region);
};

}  // namespace TarnGUI
