#pragma once
#include "engine/object/SceneObject.h"

class Image;

/// Shows numbered sprites one after the other: "tx_0000" and so on, while the player waits.
class WaitingAnim : public Component {
 public:
  std::string spritePrefix = "tx_00";
  int spriteCnt = 12;
  /// Where it begins each time it is enabled.
  int startIndex = 6;
  /// Seconds for all of them.
  float LoopOnceTime = 1;
  /// Goes on while the game is paused.
  bool IgnoreTimeScale = false;
  /// Defaults to the image on the same object.
  Ref<Image> img;

  /// The number of the next sprite. A number that no sprite has counts as the first.
  int CurrentIndex() const { return _currentIndex; }
  void SetCurrentIndex(int index);
  std::string GetSpriteName(int index) const;
  void SetImage(int index);

  void OnEnable() override;
  void Update() override;

 private:
  int _currentIndex = 0;
  double _lastSetImageTime = 0;
};
