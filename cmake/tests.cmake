# One test for each file below tests/ that has test cases. CTest reads this at every run, so the list is always true.
file(GLOB_RECURSE files RELATIVE ${tests} ${tests}/*.cpp)
foreach(file ${files})
  file(STRINGS ${tests}/${file} cases REGEX "^TEST_CASE" LIMIT_COUNT 1)
  if(cases)
    string(REGEX REPLACE "\\.cpp$" "" name ${file})
    add_test(${name} ${program} "--source-file=*tests/${file}")
  endif()
endforeach()
