#pragma once
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "core/events/FromScript.h"
#include "core/events/MessengerInternal.h"

/// The event bus of the whole game. Events are named by texts; all listeners of one event take the same types of
/// arguments, and a broadcast has to send exactly these.
///   Messenger::AddListener("MoneyUpdate", this, &MainPage::OnMoneyUpdate);  // goes with the page
///   Messenger::Broadcast("MoneyUpdate", 500);
///   Messenger::Broadcast<float>("Fuel", 1);  // where the number itself is of another type
/// A script names the types: Messenger.AddListener("MoneyUpdate", "int", function(money) ... end). Some events have
/// listeners here, but only scripts of servers send them: tests/tools/events.txt lists these.
class Messenger {
 public:
  /// `handler` is a function, a lambda or a `Callback`; or an object and its method. Throws ListenerException when the
  /// event's listeners take other arguments.
  template <class... Handler>
  static void AddListener(std::string_view eventType, Handler... handler);
  /// Removes the listener that was added last, if there are several equal ones. Throws ListenerException when nobody
  /// listens to the event, or only to other arguments.
  template <class... Handler>
  static void RemoveListener(std::string_view eventType, Handler... handler);
  static void ClearListener(const std::string& eventType);

  /// Calls the listeners in the order in which they were added. An error of one ends the broadcast and arrives here.
  /// Listeners that come or go meanwhile count from the next time on. A MessengerMode may stand last. Throws
  /// BroadcastException when the listeners take other arguments.
  template <class... A>
  static void Broadcast(std::string_view eventType, const A&... arguments);

  // ---- for scripts
  static void AddListener(FromScript eventType, const CallableRef& listener);
  static void AddListener(FromScript eventType, const std::string& types, const CallableRef& listener);
  static void RemoveListener(FromScript eventType, const CallableRef& listener);
  static void Broadcast(FromScript eventType, FromScript a = {}, FromScript b = {}, FromScript c = {},
                        FromScript d = {}, FromScript e = {}, FromScript f = {}, FromScript g = {}, FromScript h = {});

 private:
  template <class... A>
  static void Send(MessengerMode mode, std::string_view eventType, const A&... arguments);
};

/// For tools that look at the bus.
class MessengerHelper {
 public:
  static const detail::EventTable& GetAllEvent() { return MessengerInternal::EventTable; }
  static std::vector<std::string> GetAllEventKeys();
};

// ---------------------------------------------------------------- how the types are found

namespace detail {

/// Texts travel as std::string, however they are written.
template <class A>
using Sent = std::conditional_t<std::is_convertible_v<const A&, std::string_view>, std::string, std::remove_cvref_t<A>>;

template <class... A>
struct Handler {
  const CallbackType& Type = callbackType<A...>;
  Action<A...> Function;
};
template <class R, class... A>
Handler<Sent<A>...> HandlerFor(const std::function<R(A...)>&);

template <class F>
auto MakeHandler(F function) {
  return decltype(HandlerFor(std::function(function))){.Function = std::move(function)};
}
template <class Owner, class M, class R, class... A>
Handler<Sent<A>...> MakeHandler(Owner* owner, R (M::*method)(A...)) {
  return {.Function = {owner, method}};
}
template <class Owner, class M, class R, class... A>
Handler<Sent<A>...> MakeHandler(Owner* owner, R (M::*method)(A...) const) {
  return {.Function = {owner, method}};
}

}  // namespace detail

template <class... Handler>
void Messenger::AddListener(std::string_view eventType, Handler... handler) {
  const auto made = detail::MakeHandler(std::move(handler)...);
  detail::AddListener(eventType, made.Type, made.Function);
}

template <class... Handler>
void Messenger::RemoveListener(std::string_view eventType, Handler... handler) {
  const auto made = detail::MakeHandler(std::move(handler)...);
  detail::RemoveListener(eventType, made.Type, made.Function);
}

template <class... A>
void Messenger::Broadcast(std::string_view eventType, const A&... arguments) {
  if constexpr ((std::is_same_v<A, MessengerMode> || ...)) {
    const auto all = std::tie(arguments...);
    [&]<size_t... I>(std::index_sequence<I...>) {
      Send(std::get<sizeof...(I)>(all), eventType, std::get<I>(all)...);
    }(std::make_index_sequence<sizeof...(A) - 1>());
  } else {
    Send(MessengerInternal::DefaultMode, eventType, arguments...);
  }
}

template <class... A>
void Messenger::Send(MessengerMode mode, std::string_view eventType, const A&... arguments) {
  using Callback = Action<detail::Sent<A>...>;
  detail::Chain* const chain = detail::FindListeners(eventType, detail::callbackType<detail::Sent<A>...>, mode);
  if (!chain) return;
  const Ref<detail::Chain> kept = chain;
  for (const Callback& listener : static_cast<detail::ChainOf<Callback>*>(chain)->Functions) {
    listener.Held()->Call(arguments...);
  }
}
