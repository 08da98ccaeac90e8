# `add_sources(TARGET EXCLUDE PATTERN...)`: an object library of the sources that match the patterns, without those whose
# path matches EXCLUDE.
#
# Where nothing is built yet, eight of them at a time are compiled as one, which halves the time. One that changes
# afterwards leaves them, so only its first change also compiles its neighbours anew.
function(add_sources target exclude)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARGN})
  list(FILTER sources EXCLUDE REGEX "${exclude}")

  # What the first build found, in its order: so the groups stay as they are when sources come and go.
  set(first ${CMAKE_BINARY_DIR}/groups/${target}.txt)
  if(NOT EXISTS ${first})
    list(JOIN sources "\n" text)
    file(WRITE ${first} "${text}")
  endif()
  file(STRINGS ${first} known)

  list(LENGTH known count)
  math(EXPR last "${count} - 1")
  foreach(begin RANGE 0 ${last} 8)
    list(SUBLIST known ${begin} 8 group)
    set(text)
    foreach(source ${group})
      if(source IN_LIST sources AND NOT ${source} IS_NEWER_THAN ${first})
        list(REMOVE_ITEM sources ${source})
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})  # as all worktrees name it
        string(APPEND text "#include \"${source}\"\n")
      endif()
    endforeach()
    if(text)
      file(CONFIGURE OUTPUT groups/${target}.${begin}.cpp CONTENT "${text}")
      list(APPEND sources ${CMAKE_BINARY_DIR}/groups/${target}.${begin}.cpp)
    endif()
  endforeach()

  add_library(${target} OBJECT ${sources})
  set_target_properties(${target} PROPERTIES
    CXX_COMPILER_LAUNCHER "${CMAKE_SOURCE_DIR}/cmake/together;${LINKER};${CMAKE_CXX_COMPILER_LAUNCHER}")
  precompile(${target} common)
endfunction()
