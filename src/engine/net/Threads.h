#pragma once
#include <chrono>
#include <functional>
#include <future>
#include <stop_token>
#include <string>

class Routine;

// Work beside the main thread. Objects and references belong to the main thread: a worker touches atomics and its own
// files, and posts everything else.

/// Runs `body` on a thread of its own and logs what it throws. The result is ready once it has ended.
/// A body that runs for as long as the program does takes a stop token and watches it.
std::shared_future<void> StartWorker(std::string name, std::function<void()> body);
std::shared_future<void> StartWorker(std::string name, std::function<void(std::stop_token)> body);

/// Runs `work` for the numbers below `count`, beside the main thread and each other. The first error arrives here, when
/// all are done.
Routine Beside(int count, std::function<void(int)> work);

/// Asks all workers to stop and waits for them. The program does it after its last frame, so that no worker meets
/// something destroyed.
void JoinWorkers();

/// While one exists, the game waits for something that happens outside of its frames: an answer, a worker's result.
struct Awaited {
  Awaited();
  ~Awaited();
  Awaited(const Awaited&) = delete;
};
/// For runs whose frames don't keep to the clock: gives what is `Awaited` its time. Returns at once when there is none,
/// else as soon as something was posted or all are over. What takes long only gets the usual time of a frame; all else
/// comes in the very next one, so that each run takes the same frames.
void GiveTime();
/// Waits for the rest of a frame's time; less when something `Awaited` is over, so that loading goes on at once.
void RestUntil(std::chrono::steady_clock::time_point due);

/// Runs `f` on the main thread in the next delivery step, never inside this call. From any thread.
void PostToMain(std::function<void()> f);

/// The delivery step of the frame: runs what was posted before it began, in order. What is posted meanwhile waits for
/// the next one.
void DeliverPosted();
