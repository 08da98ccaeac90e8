#include "engine/net/Threads.h"

#include <pthread.h>

#include <condition_variable>

#include "engine/object/Routine.h"
#include "engine/type/Log.h"

namespace {

struct Worker {
  std::jthread Thread;  // joined when it is destroyed
  std::shared_future<void> Ended;
};

struct Shared {
  std::mutex lock;
  std::condition_variable news;  // something was posted, or is over that was awaited
  std::atomic<int> awaited = 0;
  int over = 0;  // how many `Awaited` have ended
  std::vector<std::function<void()>> posted;
  std::vector<Worker> workers;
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

}  // namespace

static std::shared_future<void> Start(std::string name, std::function<void(std::stop_token)> body,
                                      std::unique_ptr<Awaited> awaited) {
  std::vector<Worker> ended;  // joined after the lock is released: what they destroy may need it, too
  std::lock_guard guard(All().lock);
  const auto first = std::stable_partition(All().workers.begin(), All().workers.end(), [](const Worker& worker) {
    return worker.Ended.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
  });
  ended.assign(std::make_move_iterator(first), std::make_move_iterator(All().workers.end()));
  All().workers.erase(first, All().workers.end());

  std::promise<void> promise;
  const std::shared_future<void> result = promise.get_future().share();
  const auto run = [name = std::move(name), stop = All().stop.get_token()](auto body, std::promise<void> promise,
                                                                           std::unique_ptr<Awaited>) {
    pthread_setname_np(pthread_self(), name.substr(0, 15).c_str());  // the system takes no more
    try {
      body(stop);
    } catch (...) {
      Log::CurrentException("The worker \"" + name + "\" failed");
    }
    body = nullptr;  // what it holds is gone when others see the worker ended
    promise.set_value();
  };
  All().workers.push_back({std::jthread(run, std::move(body), std::move(promise), std::move(awaited)), result});
  return result;
}

std::shared_future<void> StartWorker(std::string name, std::function<void()> body) {
  return Start(
      std::move(name), [body = std::move(body)](std::stop_token) { body(); }, std::make_unique<Awaited>());
}
std::shared_future<void> StartWorker(std::string name, std::function<void(std::stop_token)> body) {
  return Start(std::move(name), std::move(body), nullptr);
}

Routine Beside(int count, std::function<void(int)> work) {
  struct Jobs {
    std::function<void(int)> Work;
    std::atomic<int> Next = 0;
    std::mutex Lock;
    std::exception_ptr Failure;
  };
  const auto jobs = std::make_shared<Jobs>();
  jobs->Work = std::move(work);
  const auto run = [jobs, count] {
    for (int i; (i = jobs->Next++) < count;) {
      try {
        jobs->Work(i);
      } catch (...) {
        const std::lock_guard guard(jobs->Lock);
        if (!jobs->Failure) jobs->Failure = std::current_exception();
      }
    }
  };
  std::vector<std::shared_future<void>> threads;
  const int cores = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
  for (int i = 0; i < std::min(count, cores); i++) threads.push_back(StartWorker("beside", run));
  co_await Until([threads] {
    return std::ranges::all_of(threads, [](const auto& ended) {
      return ended.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
  });
  if (jobs->Failure) std::rethrow_exception(jobs->Failure);
}

void JoinWorkers() {
  std::vector<Worker> workers;
  do {
    std::stop_source stop;
    {
      std::lock_guard guard(All().lock);
      workers = std::exchange(All().workers, {});
      std::swap(stop, All().stop);
    }
    stop.request_stop();
    for (Worker& worker : workers) worker.Thread.join();
  } while (!workers.empty());  // workers may have started others
}

Awaited::Awaited() { All().awaited++; }
Awaited::~Awaited() {
  const std::lock_guard guard(All().lock);
  All().awaited--;
  All().over++;
  All().news.notify_all();
}

void GiveTime() {
  constexpr std::chrono::duration<double> kFrame(1.0 / 60), kPatience(1);
  static bool isPatient = true;
  auto& all = All();
  if (all.awaited > 0) {
    std::unique_lock guard(all.lock);
    const auto hasNews = [&] { return all.awaited == 0 || !all.posted.empty(); };
    isPatient = all.news.wait_for(guard, isPatient ? kPatience : kFrame, hasNews);
  } else {
    isPatient = true;
  }
}

void RestUntil(std::chrono::steady_clock::time_point due) {
  auto& all = All();
  std::unique_lock guard(all.lock);
  static int known = 0;  // so that what was over before this call counts, too
  all.news.wait_until(guard, due, [&] { return all.over != known; });
  known = all.over;
}

void PostToMain(std::function<void()> f) {
  std::lock_guard guard(All().lock);
  All().posted.push_back(std::move(f));
  All().news.notify_all();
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
