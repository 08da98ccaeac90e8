// Stands before every source, behind the precompiled header: calls to what the project itself declares are not inlined,
// since a script may replace the method. The libraries of the precompiled header are inlined as usual.
#pragma GCC visibility push(default)
