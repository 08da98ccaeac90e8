#pragma once
#include "server/player/JsonProfile.h"

namespace Tarn {

/// The server's text about the activities: each one's profile gets its part.
class OAProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "OAProfile";

 protected:
  void Load(const std::string& jsonContent) override;
};

}  // namespace Tarn
