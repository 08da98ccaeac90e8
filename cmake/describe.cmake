# Descriptions are data, and code that runs when scripts and files use a member by name. Calls may be inlined here: what
# scripts can replace stands in other files.
set(DESCRIPTION_FLAGS -O1 -g0 -w -fno-access-control -fno-semantic-interposition -fpatchable-function-entry=0)
add_precompiled(types src/engine/type/Describe.h ${DESCRIPTION_FLAGS} -include ${CMAKE_SOURCE_DIR}/src/common.h)

# The descriptions of all classes: `add_descriptions(TARGET EXCLUDE FOLDER)` makes an object library of what
# tools/describe writes for the headers below FOLDER, without those whose path matches EXCLUDE. A new header is found by
# itself.
function(add_descriptions target exclude folder)
  file(GLOB_RECURSE headers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.h)
  list(FILTER headers EXCLUDE REGEX "${exclude}")
  list(REMOVE_ITEM headers ${CMAKE_SOURCE_DIR}/src/common.h ${CMAKE_SOURCE_DIR}/src/engine/type/Describe.h)

  take_groups(headers ${target} 40)
  foreach(header ${headers})  # those that have changed go by their folders
    cmake_path(GET header PARENT_PATH name)
    cmake_path(RELATIVE_PATH name BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    string(REPLACE "/" "." name ${target}.${name})
    list(APPEND ${name} ${header})
    list(APPEND ${target} ${name})
  endforeach()
  list(REMOVE_DUPLICATES ${target})

  set(descriptions)
  foreach(group ${${target}})
    set(output ${CMAKE_BINARY_DIR}/types/${group}.cpp)
    add_custom_command(
      OUTPUT ${output}
      COMMAND ${CMAKE_SOURCE_DIR}/tools/describe --root ${CMAKE_SOURCE_DIR} --out ${output}
              --flags "${CMAKE_CXX_FLAGS} -include-pch common.pch" ${${group}}
      DEPENDS ${${group}} ${CMAKE_SOURCE_DIR}/tools/describe ${CMAKE_SOURCE_DIR}/tools/headers.py
              ${CMAKE_BINARY_DIR}/common.pch
      DEPFILE ${output}.d
      COMMENT "Describing the classes of ${group}"
      VERBATIM)
    list(APPEND descriptions ${output})
  endforeach()
  file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/types)

  add_library(${target} OBJECT ${descriptions})
  target_compile_options(${target} PRIVATE ${DESCRIPTION_FLAGS})
  precompile(${target} types)
endfunction()
