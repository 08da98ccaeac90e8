#include "server/calls/Credential.h"

Dictionary Credential::CloseAll(Dictionary reply) {
  for (const char* key : {"Tickets", "SecurityCode", "OtherProfile", "NewUserId", "SwitchBindingData"}) {
    const Value held = reply[key];
    if (held.IsNone()) {  // some servers write all keys that they know
      reply.Remove(key);
      continue;
    }
    Credential closed;
    closed._held = held;
    reply.Set(key, ToValue(closed));
  }
  return reply;
}

Value Credential::Open(const Value& entry) {
  const auto closed = entry.To<Credential>();
  return closed ? closed->_held : Value();
}
