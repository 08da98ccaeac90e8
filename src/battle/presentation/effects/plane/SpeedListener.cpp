#include "battle/presentation/effects/plane/SpeedListener.h"

#include "core/events/Messenger.h"

void SpeedListener::ListenToSpeed() {
  Messenger::AddListener("InUpSpeed", this, &SpeedListener::OnUpSpeed);
  Messenger::AddListener("InDownSpeed", this, &SpeedListener::OnDownSpeed);
  Messenger::AddListener("InAdjustSpeed", this, &SpeedListener::OnAdjustSpeed);
}
void SpeedListener::OnUpSpeed() { OnSpeed(SpeedStatus::SpeedUp); }
void SpeedListener::OnDownSpeed() { OnSpeed(SpeedStatus::SpeedDown); }
void SpeedListener::OnAdjustSpeed() { OnSpeed(SpeedStatus::Normal); }
