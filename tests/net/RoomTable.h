#pragma once
#include <deque>

#include "engine/net/RoomClient.h"
#include "local/GameServer.h"
#include "local/rooms/RoomServer.h"
#include "tests/config/GameTables.h"

/// Players at one table with the room server: no sockets, and time goes on only when the test wants it.
struct RoomTable : GameTables {
  /// One of the players. What he hears waits until the test reads it.
  struct Guest {
    RoomTable& Table;
    RoomServer::Peer Peer;
    int Player;
    std::deque<List> Heard;
    bool Closed = false;

    void Send(RoomPacket kind, List content) {
      content.insert(content.begin(), static_cast<uint8_t>(kind));
      Table.Server.Hear(Peer, EncodeValue(content));
    }
    void Raise(uint8_t code, const Value& content) { Send(RoomPacket::Raise, {code, content}); }
    /// Into a room. Gives his actor number, or the refusal below 0.
    int Enter(EnterRoom how, const char* room, const Dictionary& options = {}, const Dictionary& own = {}) {
      Send(RoomPacket::Enter, {1, static_cast<uint8_t>(how), room, options, own});
      const List answer = Next(RoomPacket::Entered, RoomPacket::NoEntry);
      return answer.empty()                                                         ? 0
             : answer[0].As<uint8_t>() == static_cast<uint8_t>(RoomPacket::NoEntry) ? -answer[2].As<int>()
                                                                                    : answer[3].As<int>();
    }
    /// The first packet of this kind that he hasn't read yet, without those before it; empty when there is none.
    List Next(RoomPacket kind, RoomPacket other = RoomPacket::Login) {
      while (!Heard.empty()) {
        const List packet = std::move(Heard.front());
        Heard.pop_front();
        const auto is = static_cast<RoomPacket>(packet[0].As<uint8_t>());
        if (is == kind || is == other) return packet;
      }
      return {};
    }
    /// The parameters of the next event with this code, none when there is none.
    Value Event(uint8_t code) {
      for (List packet; !(packet = Next(RoomPacket::Event)).empty();) {
        if (packet[1].As<uint8_t>() == code) return packet[2];
      }
      return {};
    }
    Value Content(uint8_t code) { return Event(code)[RoomClient::kContentKey]; }
  };

  RoomTable() {
    ThisWorld.Steady = ThisWorld.Now = [this] { return Now; };
    ThisWorld.Quiet = ThisWorld.Experienced = true;
    Server.Send = [this](RoomServer::Peer to, const std::string& packet, bool) {
      for (const auto& guest : Guests) {
        if (guest->Peer == to) guest->Heard.push_back(DecodeValue(packet).Items());
      }
    };
    Server.Close = [this](RoomServer::Peer peer) {
      for (const auto& guest : Guests) guest->Closed |= guest->Peer == peer;
    };
  }

  /// A player, and his connection. The same name again is a second connection.
  Guest& Sit(const char* name) {
    ::Player& player = ThisWorld.Find(name);
    Answer(ThisWorld, player, "Login", {});
    const auto peer = static_cast<RoomServer::Peer>(Guests.size() + 1);
    Guests.push_back(std::make_unique<Guest>(Guest{*this, peer, player.Number, {}}));
    Server.Admit(peer, player.Number);
    Guests.back()->Send(RoomPacket::Login, {Dictionary()});
    return *Guests.back();
  }
  void Wait(double seconds) {
    constexpr int kStep = 10;
    for (const int64_t end = Now + std::llround(seconds * 1000); Now < end;) {
      Now += kStep;
      Server.Step();
    }
  }

  int64_t Now = 1'700'000'000'000;
  World ThisWorld;
  std::vector<std::unique_ptr<Guest>> Guests;
  RoomServer Server{ThisWorld, 1};
};
