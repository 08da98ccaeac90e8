/*
 * Builds the player id that ad networks receive, and creates the "Ad" object once, if settings
 * exist and allow advertisements.
 */
#include "platform/ads/Ad.h"

#include "app/Utils.h"
#include "core/Identifys.h"
#include "engine/object/Scene.h"
#include "platform/ads/AdParams.h"

std::string Ad::UserId() const {
  return Identifys::Anonymous(Identifys::UserId()) + ":" + EnumName(GameFramework::GameConfig::Region());
}

void AdManager::Start() {
  const auto params = AdParams::GetParams();
  if (params && params->EnableAd && !FindObject("Ad")) SceneObject::Create("Ad");
}
