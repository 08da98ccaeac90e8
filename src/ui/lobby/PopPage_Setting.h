#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The settings: sound, picture, language, the controls of battles, and the account.
class PopPage_Setting : public AbstractPage {
 public:
  Property<std::string> Title;
  Property<bool> IsMusicOpen, IsSoundOpen;
  // These two take effect when the page closes.
  Property<int> PictrueGroup;  // 0: high, 1: medium, 2: low
  Property<int> FPSGroup;      // 0: 30 frames a second, 1: 60

  /// The name of the present language, as its speakers know it.
  Property<std::string> LanguageSetting;
  Property<bool> IsShowLangugeBtn;
  Property<bool> KeyPosMarkVisible, InstructionMarkVisible;
  /// The label of the account's button, in builds that have one.
  Property<std::string> LikeDevice;
  Property<bool> AccountVisible;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  /// Called when the account may have changed.
  void RefreshPage();

  void OnTapMusic();
  void OnTapSound();
  void OnTapLanguage();
  void OnTapKeyPosition();
  void OnTapInstructions();
  void OnTapTutorial();
  void OnTapLinkDevice();
  /// Back to the login, to choose another account.
  void OnTapBackLoad();
  void OnTapClose() override;

 private:
  /// Asks the player before he gets 60 frames a second, since they warm the device.
  void ConfirmFunc(bool forceChange);
  void StoreChoices();
  void ReplayTutorial();
  /// Sound five times, then music five times: a secret way to the developers' console.
  void SwitchConsole();

  int tapMusicCnt = 0, tapSoundCnt = 0;
};

}  // namespace TarnGUI
