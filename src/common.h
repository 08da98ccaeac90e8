#pragma once
// The precompiled header: the standard library, the maths library, and what nearly every file needs of our own. Include
// it all the same where you use it.

// The standard library declares itself replaceable, and then nothing of it would be inlined: see cmake/calls.h.
#include <bits/c++config.h>
#undef _GLIBCXX_VISIBILITY
#define _GLIBCXX_VISIBILITY(V)

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <concepts>
#include <coroutine>
#include <cstdint>
#include <cstring>
#include <deque>
#include <exception>
#include <filesystem>
#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <variant>
#include <vector>

// Calls to it stay calls, as in cmake/calls.h.
#pragma GCC visibility push(default)
#include "engine/object/Scene.h"
#include "engine/type/Type.h"
#pragma GCC visibility pop
