#pragma once
#include <map>

#include "config/TextCfgData.h"

namespace Tarn {

/// Where the stores report a payment, by the id of the channel.
class IAPCallbackUrlCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override;

  /// None for a channel that has no such place.
  std::optional<std::string> GetCallbackUrl(const std::string& channelId) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<std::string, std::string> _urls;
};

}  // namespace Tarn
