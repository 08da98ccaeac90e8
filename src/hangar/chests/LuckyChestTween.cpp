#include "hangar/chests/LuckyChestTween.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/tween/Animate.h"
#include "hangar/chests/LuckyChestManager.h"

void LuckyChestTween::UpdateLocalPos(glm::vec3 position) { Owner().SetLocalPosition(position); }
void LuckyChestTween::UpdateLocalEuler(glm::vec3 angles) { Owner().SetLocalEuler(angles); }
void LuckyChestTween::UpdateTopLocalEuler(glm::vec3 angles) {
  if (Top) Top->SetLocalEuler(angles);
}
void LuckyChestTween::UpdateRayScale(glm::vec3 scale) {
  if (Rays) Rays->SetLocalScale(scale);
}

using Setter = void (LuckyChestTween::*)(glm::vec3);
static Tween Move(LuckyChestTween* chest, const ChestMove& move, Setter set) {
  return Animate(chest, move.From, move.To, move.Duration, Action<glm::vec3>(chest, set)).Ease(move.Ease);
}

void LuckyChestTween::PlayFall() {
  openSequence.Rewind();  // the server may refuse before the chest is open
  Close();
  if (fallSequence) return fallSequence.Restart();
  const auto& moves = *LuckyChestManager::Inst();
  fallSequence = Sequence::Create(this);
  fallSequence.Append(Move(this, moves.fall, &LuckyChestTween::UpdateLocalPos))
      .AppendCallback({this, &LuckyChestTween::Land})
      .Append(Move(this, moves.vibrate, &LuckyChestTween::UpdateLocalEuler))
      .RealTime()
      .Keep();
}
void LuckyChestTween::Land() {
  LuckyChestManager::Inst()->ShakeCamera();
  if (Dust) Dust->Play();
}

void LuckyChestTween::PlayOpen() {
  if (Rays) Rays->SetActive(true);
  if (openSequence) return openSequence.Restart();
  const auto& moves = *LuckyChestManager::Inst();
  openSequence = Sequence::Create(this);
  openSequence.Append(Move(this, moves.flap, &LuckyChestTween::UpdateLocalEuler))
      .Join(Move(this, moves.flapUp, &LuckyChestTween::UpdateLocalPos))
      .Join(Move(this, moves.open, &LuckyChestTween::UpdateTopLocalEuler).OnComplete([] {
        UnitsAudioHelper::PlayeUIClip("OpenLuckyChestEnd");
      }))
      .Join(Move(this, moves.light, &LuckyChestTween::UpdateRayScale))
      .RealTime()
      .Keep();
}

void LuckyChestTween::Close() {
  UpdateTopLocalEuler(glm::vec3(0));
  if (Rays) Rays->SetActive(false);
}
void LuckyChestTween::RewindAll() {
  openSequence.Rewind();
  fallSequence.Rewind();  // last, since its place is the one to wait in
  Close();
  if (Dust) Dust->Stop();
}
