#include "engine/net/Threads.h"

#include <pthread.h>

#include "engine/type/Log.h"

namespace {

struct Shared {
  std::mutex lock;
  std::vector<std::function<void()>> posted;
  std::vector<std::shared_future<void>> workers;
  std::stop_source stop;
};

Shared& All() {
  // Never destroyed: threads use it until the very end.
  static Shared* shared = [] {
    std::atexit(JoinWorkers);
    return new Shared;
  }();
  return *shared;
}

bool HasEnded(const std::shared_future<void>& worker) {
  return worker.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

}  // namespace

std::shared_future<void> StartWorker(std::string name, std::function<void()> body) {
  return StartWorker(std::move(name), [body = std::move(body)](std::stop_token) { body(); });
}

std::shared_future<void> StartWorker(std::string name, std::function<void(std::stop_token)> body) {
  std::promise<void> promise;
  const std::shared_future<void> ended = promise.get_future().share();
  std::stop_token stop;
  {
    std::lock_guard guard(All().lock);
    std::erase_if(All().workers, HasEnded);
    All().workers.push_back(ended);
    stop = All().stop.get_token();
  }
  std::thread([name = std::move(name), body = std::move(body), stop, promise = std::move(promise)]() mutable {
    pthread_setname_np(pthread_self(), name.substr(0, 15).c_str());  // the system takes no more
    try {
      body(stop);
    } catch (...) {
      Log::CurrentException("The worker \"" + name + "\" failed");
    }
    body = nullptr;  // what it holds is gone when others see the worker ended
    promise.set_value_at_thread_exit();
  }).detach();
  return ended;
}

void JoinWorkers() {
  std::vector<std::shared_future<void>> workers;
  do {
    std::stop_source stop;
    {
      std::lock_guard guard(All().lock);
      workers = std::exchange(All().workers, {});
      std::swap(stop, All().stop);
    }
    stop.request_stop();
    for (const auto& worker : workers) worker.wait();
  } while (!workers.empty());  // workers may have started others
}

void PostToMain(std::function<void()> f) {
  std::lock_guard guard(All().lock);
  All().posted.push_back(std::move(f));
}

void DeliverPosted() {
  std::vector<std::function<void()>> posted;
  {
    std::lock_guard guard(All().lock);
    posted.swap(All().posted);
  }
  for (auto& f : posted) {
    try {
      f();
    } catch (...) {
      Log::CurrentException("Something posted to the main thread failed");
    }
  }
}
