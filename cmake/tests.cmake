# One test for each file below tests/ that has test cases. CTest reads this at every run, so the list is always true.
set(folder ${CMAKE_CURRENT_LIST_DIR}/../tests)
# Before them the client packs the content, which some of them load, and runs a script.
set(start "./client --content '${folder}/../content' --headless --seconds 20 --writable")
add_test(start sh -c "${start} test-data/start --lua '${folder}/start.lua'; test $? = 7")
set_tests_properties(start PROPERTIES FIXTURES_SETUP content TIMEOUT 300)
add_test(start.fails sh -c "${start} test-data/start.fails --lua missing.lua; test $? = 1")
set_tests_properties(start.fails PROPERTIES FIXTURES_REQUIRED content TIMEOUT 300)
# A player's terminal stays calm: it has the line that says where the log is, and no more as long as nothing goes wrong.
add_test(start.calm sh -c "told=$(./client --writable test-data/start.calm --headless --seconds 3 2>&1)
  echo \"$told\"; test $(echo \"$told\" | wc -l) = 1 && test -s test-data/start.calm/log.txt")
set_tests_properties(start.calm PROPERTIES FIXTURES_REQUIRED content TIMEOUT 300)
# The whole way, beside services of its own.
add_test(road ${folder}/walk road.lua)
set_tests_properties(road PROPERTIES FIXTURES_REQUIRED content TIMEOUT 300)
# Files that are too large for the disk, and a damaged one among those that are shipped.
set(trouble "--headless --seconds 20 --lua '${folder}/trouble.lua'")
add_test(trouble.full sh -c "rm -rf test-data/full; trap '' XFSZ; ulimit -f 2000
  told=$(./client --writable test-data/full ${trouble}) && echo \"$told\" | grep 'reason: DiskSpaceIsFullOrNoAccess'")
add_test(trouble.damaged sh -c "rm -rf test-data/damaged; mkdir -p test-data/damaged; cp -rs \"$PWD/data\" test-data/damaged/shipped
  rm test-data/damaged/shipped/Windows/ui/prefabs; echo damage > test-data/damaged/shipped/Windows/ui/prefabs
  told=$(./client --shipped test-data/damaged/shipped --writable test-data/damaged/files ${trouble}) &&
  echo \"$told\" | grep 'reason: ContentDamaged'")
set_tests_properties(trouble.full trouble.damaged PROPERTIES FIXTURES_REQUIRED content TIMEOUT 300)
# In a folder with a blank in its name, too, the descriptions are only made when a header has changed.
add_test(describe.blank sh -c "mkdir -p 'test-data/a b' && cd 'test-data/a b' && echo 'struct A {};' > A.h &&
  '${folder}/../tools/describe' --root \"$PWD\" --out \"$PWD/types\" --depfile types.d A.h &&
  grep '/a\\\\ b/types.0.cpp: .*/a\\\\ b/A.h' types.d")
# Scripts that drive the running client, and end it with the same code when all is well. Each client has files of its own.
file(GLOB_RECURSE scripts RELATIVE ${folder} ${folder}/*/*.lua)
foreach(script ${scripts})
  add_test(${script} ${folder}/walk ${script})
  set_tests_properties(${script} PROPERTIES FIXTURES_REQUIRED content TIMEOUT 300)
endforeach()
file(GLOB_RECURSE files RELATIVE ${folder} ${folder}/*.cpp)
foreach(file ${files})
  file(STRINGS ${folder}/${file} cases REGEX "^ *TEST_CASE" LIMIT_COUNT 1)
  if(cases)
    string(REGEX REPLACE "\\.cpp$" "" name ${file})
    add_test(${name} ./tests "--source-file=*/tests/${file}")
    set_tests_properties(${name} PROPERTIES FAIL_REGULAR_EXPRESSION "test cases: +0 " TIMEOUT 300
                         FIXTURES_REQUIRED content)
  endif()
endforeach()
