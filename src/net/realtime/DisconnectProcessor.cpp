#include "net/realtime/DisconnectProcessor.h"

#include "app/Utils.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/audio/BGMController.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/RealtimeParams.h"
#include "ui/hud/PopPage_WifiBroken.h"

using Tarn::TimeEx;
using TarnGUI::PopPage_WifiBroken;

void DisconnectProcessor::Awake() {
  if (!GameRoomMgr::IsOnlineGame() || GameRoomMgr::IsOfflineMode()) return Destroy(this);
  const auto params = RealtimeParams::GetParams();
  _firstReconnectTime = params->FirstReconnectTime;
  _secondReconnectTime = params->SecondReconnectTime;
  Reset();
  RealtimePlugin::OnJoinedRoomEvent += _listening.Listen(this, &DisconnectProcessor::OnJoinedRoomEvent);
  RealtimePlugin::OnLeftRoomEvent += _listening.Listen(this, &DisconnectProcessor::OnLeftRoomEvent);
  RealtimePlugin::OnRealtimeJoinRoomFailedEvent +=
      _listening.Listen(this, &DisconnectProcessor::OnRealtimeJoinRoomFailedEvent);
}
void DisconnectProcessor::Unsubscribe() {
  _canReconnect = false;
  _listening.End();
}

/// The connection may have ended while the landscape was loaded.
void DisconnectProcessor::Start() { Run(WatchStart()); }
Routine DisconnectProcessor::WatchStart() {
  co_await Until([] { return !RealtimeClient::Rooms()->Paused; });
  if (!RealtimeClient::Rooms()->Connected()) OnLeftRoomEvent();
}

// ---------------------------------------------------------------- the room's notices

void DisconnectProcessor::OnLeftRoomEvent() {
  if (!GameRoomMgr::Inst()->IsInBattle()) return;
  TimeEx::PauseTime();
  if (BattleUIAgent::Exist()) BattleUIAgent::Inst()->UpdatePingColor(true);
  if (!Reconnecting) StartRecoonect();
}

void DisconnectProcessor::OnJoinedRoomEvent() {
  if (GameRoomMgr::Inst()->IsInBattle()) {
    TimeEx::ResumeTime();
    if (BattleUIAgent::Exist()) BattleUIAgent::Inst()->UpdatePingColor(false);
  }
  PopPage_WifiBroken::HideReconnect();
  StopReconnect();
}

/// The server may still take the old connection for a good one. It notices its mistake when this one ends, too.
void DisconnectProcessor::OnRealtimeJoinRoomFailedEvent(int code, std::string) {
  const auto rooms = RealtimeClient::Rooms();
  if (Reconnecting && code == RoomRefusal::StillHere && rooms->Connected()) rooms->Disconnect();
}

// ---------------------------------------------------------------- attempts

void DisconnectProcessor::Reset() {
  Reconnecting = false;
  ReconnectCount = 0;
  MaxReconnectCount = _firstReconnectTime;
}
void DisconnectProcessor::StartRecoonect() {
  _lastReconnectTime = -ReconnectInterval;
  _canReconnect = true;
}
void DisconnectProcessor::StopReconnect() {
  Reset();
  _canReconnect = false;
}
void DisconnectProcessor::Update() {
  if (_canReconnect && Clock::Real() - _lastReconnectTime > ReconnectInterval) Reconnect();
}

void DisconnectProcessor::Reconnect() {
  _lastReconnectTime = Clock::Real();
  Log::Info("Begin Reconnecting");
  Reconnecting = true;
  const auto room = GameRoomMgr::Inst();
  if (!room->IsInBattle()) {
    PopPage_WifiBroken::HideReconnect();
    StopReconnect();
    return Unsubscribe();
  }
  if (Scenes::Find("Level3").Loaded) {
    room->LoadingScnenDisplyEnd = true;
    Scenes::UnloadAsync("Level3");
  }
  if (ReconnectCount >= MaxReconnectCount) return Ask();

  ReconnectCount++;
  PopPage_WifiBroken::ShowReconnect(ReconnectCount, MaxReconnectCount);
  const auto rooms = RealtimeClient::Rooms();
  Log::Info("Reconnecting ... " + EnumName(rooms->State()));
  RealtimeClient::SetCustomProperty("CurrentScene", Scenes::Active()->Name);
  rooms->Connected() ? rooms->RejoinRoom(room->RoomName, true) : rooms->ReconnectAndRejoin();
}

/// All attempts so far have failed.
void DisconnectProcessor::Ask() {
  _canReconnect = false;
  if (MaxReconnectCount != _secondReconnectTime) {
    return PopPage_WifiBroken::Show("ReconnectFailed", "Retry", {this, &DisconnectProcessor::Retry});
  }
  ReconnectFailedAndOver = true;
  PopPage_WifiBroken::ShowReconnectFailed();
  StopReconnect();
  Run(BackToLevel1());
}
void DisconnectProcessor::Retry() {
  ReconnectCount = 0;
  MaxReconnectCount = _secondReconnectTime;
  StartRecoonect();
}

Routine DisconnectProcessor::BackToLevel1() {
  Unsubscribe();
  co_await RealSeconds(2);
  RealtimePlugin::ClearLastRealtimeRoom();  // or the login would try once more
  RealtimeClient::Disconnect();
  if (const auto music = FindFirst<BGMController>()) music->FadeOut();
  Tarn::Utils::LoadToLevel1();
}
