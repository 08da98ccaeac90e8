#pragma once
#include "engine/net/RoomCodec.h"
#include "engine/object/Component.h"

/// Tells a number again and again, or shows that of another client.
class Marker : public Component, public StateOwner {
 public:
  int Number = 0, SenderPing = 0;

  void WriteState(StateStream& stream) override { stream.Send(Number); }
  void ReadState(StateStream& stream, uint32_t, int senderPing) override {
    Number = stream.NextInt();
    SenderPing = senderPing;
  }
};
