# What is built where nothing is built yet: files in groups, which share the work on all that they include. One that
# changes afterwards leaves its group, so only its first change also compiles its neighbours anew.
#
# `take_groups(FILES NAME SIZE)` moves what still belongs together from the list FILES to the lists NAME.0, NAME.8...,
# and their names to the list NAME.
function(take_groups files name size)
  # What the first build found, in its order: so the groups stay as they are when files come and go.
  set(first ${CMAKE_BINARY_DIR}/groups/${name}.txt)
  if(NOT EXISTS ${first})
    list(JOIN ${files} "\n" text)
    file(WRITE ${first} "${text}")
  endif()
  file(STRINGS ${first} known ENCODING UTF-8)

  set(names)
  set(index 0)
  foreach(file ${known})
    math(EXPR begin "${index} / ${size} * ${size}")
    math(EXPR index "${index} + 1")
    if(file IN_LIST ${files} AND NOT ${file} IS_NEWER_THAN ${first})
      list(REMOVE_ITEM ${files} ${file})
      list(APPEND ${name}.${begin} ${file})
      list(APPEND names ${name}.${begin})
    endif()
  endforeach()
  list(REMOVE_DUPLICATES names)
  foreach(variable ${files} ${names})
    set(${variable} "${${variable}}" PARENT_SCOPE)
  endforeach()
  set(${name} "${names}" PARENT_SCOPE)
endfunction()

# `add_sources(TARGET EXCLUDE PATTERN...)`: an object library of the sources that match the patterns, without those
# whose path matches EXCLUDE.
function(add_sources target exclude)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARGN})
  list(FILTER sources EXCLUDE REGEX "${exclude}")

  take_groups(sources ${target} 8)
  foreach(group ${${target}})
    set(text)
    foreach(source ${${group}})
      cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})  # as all worktrees name it
      string(APPEND text "#include \"${source}\"\n")
    endforeach()
    file(CONFIGURE OUTPUT groups/${group}.cpp CONTENT "${text}")
    list(APPEND sources ${CMAKE_BINARY_DIR}/groups/${group}.cpp)
  endforeach()

  add_library(${target} OBJECT ${sources})
  set_target_properties(${target} PROPERTIES
    CXX_COMPILER_LAUNCHER "${CMAKE_SOURCE_DIR}/cmake/together;${LINKER};${CMAKE_CXX_COMPILER_LAUNCHER}")
  precompile(${target} common)
endfunction()
