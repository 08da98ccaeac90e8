#pragma once
#include <map>
#include <string>

#include "engine/type/Func.h"
#include "engine/type/Object.h"

/// What a channel says about a request: "code=4&msg=Welcome&ext=...".
struct ChannelResult {
  int Code = 0;  // 0: it made no sense
  std::string Message, Extra;

  explicit ChannelResult(const std::string& text);
};

/// The store that sold the game. It logs the player in, takes his money and shares his pictures. Requests return at
/// once; what has become of them is told later, in a frame's step for replies.
class Channel : public Object {
 public:
  /// The one in use: a desktop's, unless another system or a test has put its own here.
  static Ref<Channel>& Inst();

  enum class Request { Init = 0, User = 1, Pay = 2, Share = 4 };
  /// Sets the callback that is told what becomes of requests of this kind.
  void Register(Request kind, Action<std::string> callback) { _callbacks[kind] = std::move(callback); }

  /// Names the store, or one of its editions.
  virtual std::string ChannelId() const = 0;
  virtual void Init() = 0;
  virtual bool IsInitialised() const = 0;

  virtual void Login() = 0;
  virtual bool IsLoggedIn() const = 0;
  virtual std::string UserId() const = 0;

  /// An order, as a JSON text. The game's servers hear from the store what was paid.
  virtual void Pay(const std::string& order) = 0;
  /// A picture, as a JSON text.
  virtual void Share(const std::string& picture) = 0;

  // What only some stores can do.
  virtual bool IsSupported(const std::string& method) const = 0;
  virtual void Call(const std::string& method, const std::string& argument) = 0;

 protected:
  void Tell(Request kind, int code, const std::string& message);

 private:
  std::map<Request, Action<std::string>> _callbacks;
};
