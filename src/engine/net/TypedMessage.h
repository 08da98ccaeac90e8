#pragma once
#include <cstdint>
#include <string>

#include "engine/type/Value.h"

/// Takes a message's fields out of the JSON object that carries it, or puts them there.
class MessageFields {
 public:
  MessageFields(Dictionary& object, bool writes) : _object(object), _writes(writes) {}

  /// A field that is missing or makes no sense keeps its value.
  template <class T>
  MessageFields& operator()(const char* key, T& field) {
    if (_writes) {
      _object.Set(key, ToValue(field));
    } else {
      field = _object[key].To(field);
    }
    return *this;
  }

 private:
  Dictionary& _object;
  const bool _writes;
};

/// What `MessageClient` carries. The kinds of the game derive from it, and name their number and fields:
///   int Kind() const override;                                   // return 31;
///   void Exchange(MessageFields& fields) override;               // fields("_alias", Alias)("_vip", IsVip);
class TypedMessage : public Object {
 public:
  // The service fills these. One that is being sent has no id yet.
  std::string Id, ConversationId;
  std::string SentBy;           // a client id; empty for the game's servers
  int64_t ServerTimestamp = 0;  // milliseconds since 1970
  bool IsNew = false;           // the service sent it by itself, after all earlier ones; others were asked for

  std::string TextContent;

  virtual int Kind() const;
  virtual void Exchange(MessageFields& fields);

  /// Kind, text and fields, as they are sent.
  Dictionary Write();
  std::string ToJson();
  /// From such an object with the service's header. A kind that nobody has registered is a plain message.
  static Ref<TypedMessage> Read(const Value& object);

  template <class T>
  static void Register() {
    Register(New<T>()->Kind(), [] { return Ref<TypedMessage>(New<T>()); });
  }

 private:
  static void Register(int kind, Ref<TypedMessage> (*make)());
};
