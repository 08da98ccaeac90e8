#include "battle/units/CloudContainer.h"

#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "core/events/Messenger.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"

using Realtime::EventCode;

namespace {

void Send(uint8_t eventCode, const DictionaryRef& parameters) {
  if (BattleContext::IsOnlineMode()) RealtimeClient::RaiseEvent(eventCode, parameters);
}
/// Other clients repeat the shot, and have to know how old it is.
void SendStamped(uint8_t eventCode, const DictionaryRef& parameters) {
  if (!BattleContext::IsOnlineMode()) return;
  parameters->Set(CloudMsgKey::ClientTimestamp, RealtimeClient::ServerTimestamp());
  Send(eventCode, parameters);
}

}  // namespace

void CloudContainer::ApplyDamage(const DictionaryRef& parameters) {
  if (BattleContext::IsOnlineMode()) return Send(EventCode::ApplyDamage, parameters);
  const auto victim = BattleContext::GetUnit(parameters->Get<int>(CloudMsgKey::HashCode));
  const bool wasAlive = victim && victim->IsAlive();
  if (wasAlive) {
    float damageReduce = 0;
    victim->ApplyDamage(parameters->Get<int>(CloudMsgKey::AttackerHashCode),
                        parameters->Get<float>(CloudMsgKey::Damage),
                        parameters->Get<DamageSource>(CloudMsgKey::DamageSource), damageReduce);
    parameters->Set(CloudMsgKey::DamageReduce, damageReduce);
  }
  // First of all the hit counts: with the last enemy the battle ends.
  Messenger::Broadcast("UnitDecreaseHP", parameters, MessengerMode::DontRequireListener);
  if (wasAlive && !victim->IsAlive()) victim->DestroyUnit();
}

void CloudContainer::CannonFire(const DictionaryRef& parameters) { SendStamped(EventCode::CannonFire, parameters); }
void CloudContainer::MissileFire(const DictionaryRef& parameters) { SendStamped(EventCode::MissileFire, parameters); }
void CloudContainer::DecoyFire(const DictionaryRef& parameters) { SendStamped(EventCode::DecoyFire, parameters); }
void CloudContainer::ReleaseColorSmoke(const DictionaryRef& parameters) {
  Send(EventCode::ReleaseColorSmoke, parameters);
}
void CloudContainer::CaptureFlag(const DictionaryRef& parameters) { Send(EventCode::CaptureFlag, parameters); }
void CloudContainer::CompletedCaptureFlag(const DictionaryRef& parameters) {
  Send(EventCode::CompletedCaptureFlag, parameters);
}
void CloudContainer::ReturnFlag(const DictionaryRef& parameters) { Send(EventCode::ReturnFlag, parameters); }
void CloudContainer::EarlyExit(const DictionaryRef& parameters) {
  if (!BattleContext::IsOnlineMode()) return;
  Send(EventCode::EarlyExit, parameters);
  RealtimePlugin::ClearLastRealtimeRoom();
}
void CloudContainer::SetMissileTargetNull(const DictionaryRef& parameters) {
  Send(EventCode::SetMissileTargetNull, parameters);
}
