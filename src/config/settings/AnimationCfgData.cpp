/*
 * Copies a settings object's values over its own; without one they stay unchanged.
 */
#include "config/settings/AnimationCfgData.h"

void AnimationCfgData::LoadConfig(const Ref<Object>& settings) {
  const auto params = FromValue<Ref<AnimationParams>>(settings);
  if (params) static_cast<AnimationValues&>(*this) = *params;
}
