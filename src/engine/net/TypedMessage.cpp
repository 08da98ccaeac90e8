#include "engine/net/TypedMessage.h"

#include <map>

#include "engine/asset/Json.h"

static std::map<int, Ref<TypedMessage> (*)()>& Kinds() {
  static std::map<int, Ref<TypedMessage> (*)()> kinds;
  return kinds;
}
void TypedMessage::Register(int kind, Ref<TypedMessage> (*make)()) { Kinds()[kind] = make; }

int TypedMessage::Kind() const { return 0; }
void TypedMessage::Exchange(MessageFields&) {}

Dictionary TypedMessage::Write() {
  Dictionary object{{"type", Kind()}};
  MessageFields fields(object, true);
  Exchange(fields);
  object.Set("text", TextContent);
  return object;
}
std::string TypedMessage::ToJson() { return Json::Write(Write()); }

Ref<TypedMessage> TypedMessage::Read(const Value& object) {
  Dictionary entries = object.Entries();
  const auto make = Kinds().find(entries.GetInt("type"));
  const Ref<TypedMessage> message = make == Kinds().end() ? New<TypedMessage>() : make->second();
  message->Id = entries["id"].Text();
  message->ConversationId = entries["conversation"].Text();
  message->SentBy = entries["from"].Text();
  message->ServerTimestamp = entries.GetLong("time");
  message->TextContent = entries["text"].Text();
  MessageFields fields(entries, false);
  message->Exchange(fields);
  return message;
}
