/*
 * Starts the services of store and device, and separately the error reports. SDKInit::Start sets
 * up the social manager before it initialises the channel, because an answer that finds no
 * registered handler is dropped. CrashReportInit::Start passes Describe as a function, not as a
 * finished dictionary.
 */
#include "platform/SDKInit.h"

#include "core/Identifys.h"
#include "core/content/About.h"
#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "engine/asset/Resources.h"
#include "engine/object/DeviceClock.h"
#include "engine/object/Scene.h"
#include "engine/render/Screen.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "platform/GameAnalysis.h"
#include "platform/GameplayVideoRecorder.h"
#include "platform/SocialManager.h"
#include "platform/Utility.h"
#include "platform/sdk/Channel.h"
#include "platform/sdk/CrashReporter.h"
#include "platform/sdk/Device.h"
#include "platform/sdk/Recorder.h"

using GameFramework::GameConfig;

bool SDKInit::_inited = false;

void SDKInit::Start() {
  // The flag is static, so a second SDKInit component returns here too. It is set before the work,
  // so a start that fails halfway isn't repeated.
  if (std::exchange(_inited, true)) return;
  Log::Info("SDKInit");
  Loader::ScriptableConfigLoader<SDKParams>("SDKParams");
  SocialManager::InitSocial();  // hears of the channel's start
  GA::GameAnalysis::Init();
  Channel::Inst()->Init();
  Recorder::Inst()->Init();
  // A recorder that is already there is kept, so there is no second one.
  if (!FindFirst<GameplayVideoRecorder>()) SceneObject::Create("GameplayVideoRecorder")->Add<GameplayVideoRecorder>();
}

// ---------------------------------------------------------------- errors

/// The circumstances of an error.
static Dictionary Describe() {
  Dictionary extras{{"screenSolution", Format("{0}x{1}", Screen::Width(), Screen::Height())}};
  for (const auto& [name, value] : Device::Inst()->Describe()) extras.Add(name, value);
  extras.Add("internetReachability", Common::Utility::InternetReachabe() ? "Reachable" : "NotReachable");
  const auto about = Resources::Load<GameFramework::About>("About");
  // Without the asset the entry stays in the report, with an empty text.
  extras.Add("engineVersion", about ? about->EngineVersion : "");
  extras.Add("GameTime", Format("{0:F0}", DeviceClock::Now()));
  return extras;
}

void CrashReportInit::Start() {
  CrashReporter::Inst()->Start({.AppId = AppId,
                                .Channel = GameConfig::ChannelId(),
                                .Version = GameConfig::Version(),
                                .User = Identifys::Anonymous(Identifys::DeviceId())},
                               &Describe);
}
