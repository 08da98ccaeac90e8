#include "ui/pages/TipsMar.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "engine/tween/Animate.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/text/Text.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"

// ---------------------------------------------------------------- the manager

void TipsMar::Create(const std::string& txt, TipsType tipsType) {
  _count++;
  PlayAudioEffect(tipsType);
  const auto manager = Inst();
  const auto tip = manager ? manager->AnimatedObject() : nullptr;
  if (tip) tip->Restart(LanguageManager::GetValue(txt), GetColorByType(tipsType));
}

void TipsMar::PlayAudioEffect(TipsType tipsType) {
  if (tipsType != TipsType::None) UnitsAudioHelper::PlayeUIClip("Tip" + EnumName(tipsType));
}
Color TipsMar::GetColorByType(TipsType) { return {1, 1, 1, 1}; }

Ref<TextTipData> TipsMar::AnimatedObject() {
  if (_animatedObject || !PageMgr::PageLoader) return _animatedObject;
  const auto made = Instantiate(PageMgr::PageLoader("TipsPrefab"), &Owner());
  if (made) _animatedObject = made->Get<TextTipData>();
  return _animatedObject;
}

// ---------------------------------------------------------------- the note

void TextTipData::Restart(const std::string& txt, Color color) {
  if (!label) return;
  label->Content = txt;
  label->Color = color;
  Create();
  sequence.Restart();
}

void TextTipData::Create() {
  if (sequence) return sequence.Complete();
  const Ref<Box> box = &image->Box();
  const float x = box->AnchoredPosition.Get().x;
  sequence = Sequence::Create(this);
  sequence.Append(Animate(this, alphaStart, alphaEnd, alphaDuration, [this](float a) {
                    UpdateAlpha(a);
                  }).Ease(alphaAnimationCurve));
  sequence.Join(Animate(this, moveStart, moveEnd, moveDuration, [=](float y) {
                  box->AnchoredPosition = glm::vec2(x, y);
                }).Ease(moveAnimationCurve));
  sequence.RealTime().Keep();
}

void TextTipData::UpdateAlpha(float a) {
  label->SetAlpha(a);
  image->SetAlpha(a);
}
