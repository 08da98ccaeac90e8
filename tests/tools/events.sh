#!/usr/bin/env bash
# Each event that has a listener is sent by somebody. Events that only scripts of servers send stand in events.txt.
here=$(dirname "$(readlink -f "$0")")
cd "$here/../../src" || exit 1
listens='(Add|Remove)Listener(<[^>]*>)?\("'
code() { grep -rhv '^ *//' --include='*.h' --include='*.cpp' --exclude=Constant.h .; }
comm -23 <(code | grep -oP "$listens\K\w+" | LC_ALL=C sort -u) \
  <(code | sed -E "s/$listens//g" | grep -oP '"\K\w+(?=")' | LC_ALL=C sort -u) |
  diff "$here/events.txt" - && exit
echo "Nobody tells these events: is one misspelt? Those that scripts tell belong into events.txt."
exit 1
