#include "net/realtime/sync/PlayerAgent.h"

#include "net/realtime/CloudMsgKey.h"

template <class T>
static T Read(const DictionaryRef& record, uint8_t key) {
  return record ? record->Get<T>(key) : T();
}
int PlayerAgent::Level() const { return Read<int>(ActorProperties, CloudMsgKey::Level); }
int PlayerAgent::Medal() const { return Read<int>(ActorProperties, CloudMsgKey::Medal); }
std::string PlayerAgent::NickName() const { return Read<std::string>(ActorProperties, CloudMsgKey::NickName); }
std::string PlayerAgent::Avatar() const { return Read<std::string>(ActorProperties, CloudMsgKey::UserAvatar); }
std::string PlayerAgent::TeamName() const { return Read<std::string>(ActorProperties, CloudMsgKey::TeamName); }
std::string PlayerAgent::TeamAvatar() const { return Read<std::string>(ActorProperties, CloudMsgKey::TeamAvatar); }
std::string PlayerAgent::PlayerTag() const { return Read<std::string>(ActorProperties, CloudMsgKey::PlayerTag); }

void PlayerAgent::UpdateUnitData(const DictionaryRef& data) {
  PlaneAgent::UpdateUnitData(data);
  Score = Read<float>(UnitData, CloudMsgKey::Score) * 10;
  CaptureFlagCount = Read<int>(UnitData, CloudMsgKey::CaptureFlagCount);
  ReturnFlagCount = Read<int>(UnitData, CloudMsgKey::ReturnFlagCount);
  CompleteCaptureFlagCount = Read<int>(UnitData, CloudMsgKey::CompleteCaptureFlagCount);
  if (!Bridge) NotBuilt("PlayerAgent.InitBoot");
}
