# One test for each file below tests/ that has test cases. CTest reads this at every run, so the list is always true.
set(folder ${CMAKE_CURRENT_LIST_DIR}/../tests)
# Before them the client packs the content, which some of them load, and shows that it starts.
add_test(start ./client --content ${folder}/../content --headless --seconds 0.1 --writable test-data)
set_tests_properties(start PROPERTIES FIXTURES_SETUP content TIMEOUT 300)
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
