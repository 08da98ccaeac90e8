#pragma once
#include "engine/type/Value.h"

/// The service that counts what players do. It answers nothing, and nobody waits for it.
class Analytics : public Object {
 public:
  /// The one in use: a desktop's, unless another system or a test has put its own here.
  static Ref<Analytics>& Inst();

  void Start(const std::string& appId, const std::string& channel) { Send({{"start", appId}, {"channel", channel}}); }
  void SwitchOffLog() { Send({{"log", false}}); }

  // ---- who plays; the account comes first
  void SetAccount(const std::string& id) { Send({{"account", id}}); }
  void SetAccountName(const std::string& name) { Send({{"name", name}}); }
  void SetLevel(int level) { Send({{"level", level}}); }
  void SetGameServer(const std::string& name) { Send({{"server", name}}); }

  // ---- what he does
  void Report(const std::string& event, const Dictionary& parameters) {
    Send({{"event", event}, {"parameters", parameters}});
  }
  void ReportPurchase(const std::string& item, int count, double diamonds) {
    Send({{"purchase", item}, {"count", count}, {"diamonds", diamonds}});
  }
  void ReportChargeRequest(const std::string& orderId, const std::string& product, double price,
                           const std::string& currency, double diamonds, const std::string& paymentType) {
    Send({{"charge", orderId},
          {"product", product},
          {"price", price},
          {"currency", currency},
          {"diamonds", diamonds},
          {"payment", paymentType}});
  }
  void ReportChargeSuccess(const std::string& orderId) { Send({{"charged", orderId}}); }
  void ReportMissionBegin(const std::string& mission) { Send({{"missionBegin", mission}}); }
  void ReportMissionCompleted(const std::string& mission) { Send({{"missionCompleted", mission}}); }

 protected:
  /// The first entry says what it is about.
  virtual void Send(const Dictionary& message) = 0;
};
