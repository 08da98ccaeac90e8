# One test for each file below tests/. CTest reads this at every run, so the list is always true.
set(folder ${CMAKE_CURRENT_LIST_DIR}/../tests)
set(limit TIMEOUT 900)  # only what hangs takes as long, even on a machine with much else to do
set(ready FIXTURES_REQUIRED content ${limit})

add_test(start ${folder}/start.sh)
set_tests_properties(start PROPERTIES FIXTURES_SETUP content ${limit})

# Each client of theirs has copied the content, and all of them together would fill the disk.
add_test(end find test-data -type d -name Windows -prune -exec rm -r {} +)
set_tests_properties(end PROPERTIES FIXTURES_CLEANUP content ${limit})

file(GLOB_RECURSE files RELATIVE ${folder} ${folder}/*/*.sh)
foreach(file ${files})
  string(REGEX REPLACE "\\.sh$" "" name ${file})
  add_test(${name} ${folder}/${file})
  set_tests_properties(${name} PROPERTIES ${ready})
endforeach()

add_test(road ${folder}/walk road.lua)
set_tests_properties(road PROPERTIES ${ready})
file(GLOB_RECURSE files RELATIVE ${folder} ${folder}/*/*.lua)
foreach(file ${files})
  add_test(${file} ${folder}/walk ${file})
  set_tests_properties(${file} PROPERTIES ${ready})
endforeach()

file(GLOB_RECURSE files RELATIVE ${folder} ${folder}/*.cpp)
foreach(file ${files})
  file(STRINGS ${folder}/${file} cases REGEX "^ *TEST_CASE" LIMIT_COUNT 1)
  if(cases)
    string(REGEX REPLACE "\\.cpp$" "" name ${file})
    add_test(${name} ./tests "--source-file=*/tests/${file}")
    set_tests_properties(${name} PROPERTIES ${ready} FAIL_REGULAR_EXPRESSION "test cases: +0 ")
  endif()
endforeach()
