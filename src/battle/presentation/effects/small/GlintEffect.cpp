#include "battle/presentation/effects/small/GlintEffect.h"

#include "engine/object/Clock.h"
#include "engine/render/Hsv.h"
#include "engine/render/Renderer.h"
#include "engine/type/Log.h"

void GlintEffect::Validate() {
  const auto isShare = [](float value) { return value >= 0 && value <= 1; };
  if (!isShare(minBrightness)) {
    minBrightness = 0;
    Log::Error("最低亮度超出取值范围[0, 1]，已重置为0。");
  }
  if (!isShare(maxBrightness)) {
    maxBrightness = 1;
    Log::Error("最高亮度超出取值范围[0, 1]，已重置为1。");
  }
  if (maxBrightness <= minBrightness) {
    minBrightness = 0;
    maxBrightness = 1;
    Log::Error("最低亮度[MinBrightness]必须低于最高亮度[MaxBrightness]，已分别重置为0/1！");
  }
  if (rate < 0.2f || rate > 30) {
    rate = 1;
    Log::Error("闪烁频率超出取值范围[0.2, 30.0]，已重置为1.0。");
  }
}

void GlintEffect::OnEnable() {
  _renderer = Get<Renderer>();
  if (_autoStart) StartGlinting();
}

void GlintEffect::StartGlinting() {
  isGlinting = true;
  if (!_renderer || !_renderer->OwnMaterial()) return;
  _renderer->Material->Keyword("_EMISSION", true);
  if (_glinting) Stop(_glinting);
  _glinting = Run(IEGlinting());
}
void GlintEffect::StopGlinting() {
  isGlinting = false;
  if (_renderer && _renderer->OwnMaterial()) _renderer->Material->Keyword("_EMISSION", false);
  if (_glinting) Stop(_glinting);
}

Routine GlintEffect::IEGlinting() {
  Hsv glow(color);
  glow.Brightness = minBrightness;
  for (bool rises = true;; co_await NextFrame) {
    const float step = (maxBrightness - minBrightness) * Clock::Frame() * rate;
    glow.Brightness += rises ? step : -step;
    rises = rises ? maxBrightness >= glow.Brightness : minBrightness >= glow.Brightness;
    _renderer->Material->Set("_EmissionColor", Color(glow));
  }
}
