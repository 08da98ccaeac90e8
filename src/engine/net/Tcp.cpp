/*
 * TCP connections and a listener on non-blocking sockets, where waiting is done by `poll` in
 * `WaitFor`. Each call with a timeout sets one `Deadline` at its start, and its repeated attempts
 * share what is left of it. `Close` only shuts a socket down, which wakes threads that wait on it;
 * the destructors release its number.
 */
#include "engine/net/Tcp.h"

#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/type/Error.h"

using SteadyClock = std::chrono::steady_clock;

namespace {

struct Deadline {
  explicit Deadline(double seconds) : Forever(std::isinf(seconds)) {
    // Infinity can't be converted to clock ticks, so `End` stays unused then.
    if (!Forever)
      End = SteadyClock::now() +
            std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<double>(seconds));
  }
  int MillisecondsLeft() const {
    // For `poll`, -1 means to wait without limit.
    if (Forever) return -1;
    // Rounded up, so that 0.4 ms become 1 and the wait doesn't end early. Once the time is over it
    // gives 0, with which `poll` still looks once.
    return std::max<int>(0, std::chrono::ceil<std::chrono::milliseconds>(End - SteadyClock::now()).count());
  }

  bool Forever;
  SteadyClock::time_point End;
};

}  // namespace

/// Whether the socket is ready, or ended, before the time is over.
static bool WaitFor(int socket, short event, const Deadline& deadline) {
  pollfd entry{socket, event, 0};
  int ready;
  do {
    // A signal can interrupt the wait; the next round asks for the time left rather than starting
    // anew.
    ready = poll(&entry, 1, deadline.MillisecondsLeft());
  } while (ready < 0 && errno == EINTR);
  return ready > 0;
}

static int NewSocket(int family) {
  // Non-blocking, so that a call can't outlast its deadline. Programs started by this one don't
  // inherit the socket, which would keep the connection open.
  const int made = socket(family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  if (made < 0) throw Error(std::string("No socket can be opened: ") + std::strerror(errno));
  return made;
}

// ---------------------------------------------------------------- TcpStream

TcpStream::TcpStream(int socket) : _socket(socket) {
  // The stream owns the socket from here on. It must be non-blocking, or `Write` could hang in
  // `send` past its timeout.
  const int on = 1;
  setsockopt(_socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);  // short lines are sent at once
}

TcpStream::~TcpStream() { close(_socket); }

std::shared_ptr<TcpStream> TcpStream::Connect(const std::string& host, int port, double timeout) {
  // Set before the name is looked up, so the lookup uses up part of the timeout.
  const Deadline deadline(timeout);
  const std::string target = host + ":" + std::to_string(port);
  addrinfo wanted{};
  wanted.ai_socktype = SOCK_STREAM;
  addrinfo* found = nullptr;
  if (const int failure = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found)) {
    throw Error("No connection to " + target + ": " + gai_strerror(failure));
  }
  const std::unique_ptr<addrinfo, void (*)(addrinfo*)> addresses(found, freeaddrinfo);

  int failure = 0;
  for (const addrinfo* address = found; address; address = address->ai_next) {
    // Each address gets a fresh socket; that of a failed attempt is closed with its stream. If
    // none answers, the error tells the cause of the last.
    auto stream = std::make_shared<TcpStream>(NewSocket(address->ai_family));
    failure = connect(stream->_socket, address->ai_addr, address->ai_addrlen) == 0 ? 0 : errno;
    if (failure == EINPROGRESS) {
      // The connection is still being made. The timeout stands as the cause unless the socket
      // becomes ready; then SO_ERROR replaces it, with 0 for success.
      failure = ETIMEDOUT;
      socklen_t size = sizeof failure;
      if (WaitFor(stream->_socket, POLLOUT, deadline))
        getsockopt(stream->_socket, SOL_SOCKET, SO_ERROR, &failure, &size);
    }
    if (failure == 0) return stream;
  }
  throw Error("No connection to " + target + ": " + std::strerror(failure));
}

std::optional<std::string> TcpStream::Read(double timeout) {
  const Deadline deadline(timeout);
  // At most 4096 bytes come per call, and the rest with the next. The pieces needn't match what
  // the other side wrote in one go.
  std::string text(4096, '\0');
  while (WaitFor(_socket, POLLIN, deadline)) {
    const ssize_t count = recv(_socket, text.data(), text.size(), 0);
    // Nothing to read after all, so it waits again for the time left.
    if (count < 0 && (errno == EAGAIN || errno == EINTR)) continue;
    // `recv` gives 0 at the end of the connection and -1 for an error; both become the empty text.
    text.resize(std::max<ssize_t>(0, count));
    return text;
  }
  return std::nullopt;
}

bool TcpStream::Write(std::string_view text, double timeout) {
  const Deadline deadline(timeout);
  while (!text.empty()) {
    // Without MSG_NOSIGNAL, writing to a connection that is gone would raise SIGPIPE, which ends
    // the process by default.
    const ssize_t count = send(_socket, text.data(), text.size(), MSG_NOSIGNAL);
    if (count >= 0) {
      // The system may take only a part: of 10000 bytes perhaps 4000, and the loop goes on with
      // 6000.
      text.remove_prefix(count);
    } else if (errno != EINTR && (errno != EAGAIN || !WaitFor(_socket, POLLOUT, deadline))) {
      // Part of the text may have been sent already, so sending it again could repeat bytes.
      return false;
    }
  }
  return true;
}

// Only the destructor gives the number of the socket back: another thread may still wait on it, and the system would
// hand the same number to the next file.
void TcpStream::Close() { shutdown(_socket, SHUT_RDWR); }

// ---------------------------------------------------------------- TcpListener

TcpListener::TcpListener(int port, bool fromAnywhere) : _socket(NewSocket(AF_INET)) {
  const int on = 1;
  setsockopt(_socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);  // connections of an earlier run do not hold the port
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(port);
  address.sin_addr.s_addr = htonl(fromAnywhere ? INADDR_ANY : INADDR_LOOPBACK);
  if (bind(_socket, reinterpret_cast<sockaddr*>(&address), sizeof address) < 0 || listen(_socket, SOMAXCONN) < 0) {
    // Kept before `close`, which may change `errno`. The socket is closed here because the
    // destructor doesn't run when a constructor throws.
    const std::string reason = std::strerror(errno);
    close(_socket);
    throw Error("Port " + std::to_string(port) + " can't be listened at: " + reason);
  }
}

TcpListener::~TcpListener() { close(_socket); }

int TcpListener::Port() const {
  sockaddr_in address{};
  socklen_t size = sizeof address;
  // Asks the system, because with port 0 the number is chosen only by `bind`.
  getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
  return ntohs(address.sin_port);
}

std::shared_ptr<TcpStream> TcpListener::Accept(double timeout) {
  const Deadline deadline(timeout);
  while (WaitFor(_socket, POLLIN, deadline)) {
    // The flags are given again, since on Linux a new connection doesn't inherit them from the
    // listener.
    const int socket = accept4(_socket, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket >= 0) return std::make_shared<TcpStream>(socket);
    if (errno == EINVAL) return nullptr;  // closed
    // The connection would stay in the queue and `poll` would report it at once, so trying again
    // would spin. Other errors, such as a client that has already left, just lead to the next
    // wait.
    if (errno == EMFILE || errno == ENFILE)
      throw Error(std::string("No connection can be taken: ") + std::strerror(errno));
  }
  return nullptr;
}

void TcpListener::Close() { shutdown(_socket, SHUT_RDWR); }
