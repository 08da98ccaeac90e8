#!/usr/bin/env bash
# Every page that code opens by its name has a template. "LoginPage" brings its own.
cd "$(dirname "$(readlink -f "$0")")/../.." || exit 1
missing=$(comm -23 <(grep -rhoP 'Show(Pop|Base|Block|Tab)Page\("\K\w+' --include='*.cpp' src | LC_ALL=C sort -u) \
  <(find content -name '*.template.json' -printf '%f\n' | sed 's/\..*//; $aLoginPage' | LC_ALL=C sort -u))
[ -z "$missing" ] || { echo "There is no template for $missing" && exit 1; }
