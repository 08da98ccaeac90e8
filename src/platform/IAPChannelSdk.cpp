/*
 * Two stores behind one interface. IAPChannelSdk looks up the product, writes an order as JSON and
 * gives it to the channel, whose answer comes back to IAPExternalCall. IAPEditor asks the game
 * server instead and raises OnPurchaseSuccess itself when the reply is good. IAPChannelSdk reports
 * that it can sell only after RequestProductData has been called.
 */
#include "platform/IAPChannelSdk.h"

#include "config/CfgDataCollection.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Json.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "platform/IAPCallbackUrlCfgData.h"
#include "platform/IAPProductCfgData.h"
#include "platform/sdk/Channel.h"
#include "server/calls/Client.h"
#include "server/player/UserProfile.h"
#include "text/LocalizeUtils.h"

using GameFramework::GameConfig;

void IAPChannelSdk::Awake() {
  Channel::Inst()->Register(Channel::Request::Pay, {this, &IAPChannelSdk::IAPExternalCall});
  Scenes::Keep(&Owner());
}
bool IAPChannelSdk::BillingSupported() const { return _billingSupported; }
void IAPChannelSdk::FinishPurchase() {}

// The ids aren't used: the call itself opens the store and turns the price texts to yuan, the
// currency that the order uses.
void IAPChannelSdk::RequestProductData(const std::vector<std::string>&) {
  _billingSupported = true;
  CfgDataCollection::Get<IAPProductCfgData>()->UpdateProductPriceCN();
}

void IAPChannelSdk::PurchaseProduct(const std::string& productIdentifier, int quantity) {
  const auto product = CfgDataCollection::Get<IAPProductCfgData>()->Take(productIdentifier);
  // An unknown id ends here, with no order and no message.
  if (!product) return;
  const auto player = UserProfile::Inst();
  const std::string name = LocalizeUtils::GetIAPName(product->primaryKey);
  const auto callback = CfgDataCollection::Get<Tarn::IAPCallbackUrlCfgData>()->GetCallbackUrl(GameConfig::ChannelId());
  // A channel without a callback address still gets its order, with a null notifyUrl.
  const Dictionary order{
      {"productId", productIdentifier},
      {"productName", name},
      {"productDesc", name},
      {"price", product->price_CNY},
      {"productCount", quantity},
      {"serverId", "1"},
      {"serverName", GameConfig::GameSymbol()},
      {"roleId", std::to_string(player->id)},
      {"roleName", player->UserAlias},
      {"roleLevel", player->Level},
      {"ext", GameConfig::GameSymbol() + "_" + EnumName(GameConfig::Platform()) + "_" + GameConfig::Version()},
      {"notifyUrl", callback ? Value(*callback) : Value()},
      {"paySDK", ""},
  };
  Channel::Inst()->Pay(Json::Write(order));
}

void IAPChannelSdk::IAPExternalCall(std::string msg) {
  Log::Info(Format("IAPExternalCall : {0}", ChannelResult(msg).Code));
}

// ---------------------------------------------------------------- for developers

void IAPEditor::Awake() { Scenes::Keep(&Owner()); }
void IAPEditor::PurchaseProduct(const std::string& productIdentifier, int) {
  IAPManager::Inst()->IAPPurchaseState = IAPPurchaseState::PurchaseStarted;
  Client::Request("InAppPurchase_Editor", {GameConfig::ChannelId(), productIdentifier})
      .Then([self = Ref(this), productIdentifier](const JsonRPCResult& reply) {
        // Set before the reply is checked, so that a refused request doesn't stay in
        // PurchaseStarted.
        IAPManager::Inst()->IAPPurchaseState = IAPPurchaseState::PurchaseEnd;
        if (!reply.Success()) return;
        Log::Info("PurchaseSuccess");
        // There is no store order here, so the product id fills that place, too; true marks a
        // test.
        self->OnPurchaseSuccess(productIdentifier, productIdentifier, true);
      });
}
