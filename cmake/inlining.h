#pragma once
// Comes before every other header, in the precompiled header and in the descriptions.
//
// Scripts may replace methods, so the compiler must not look into a function that it could not see from elsewhere
// either; functions in headers are kept to this program and inlined. The standard library declares its own visible to
// all libraries nonetheless: each step through a vector would be a call, and loops take twenty times as long.
#include <bits/c++config.h>
#undef _GLIBCXX_VISIBILITY
#define _GLIBCXX_VISIBILITY(V)
