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
  set(folders)
  foreach(header ${headers})
    cmake_path(GET header PARENT_PATH parent)
    list(APPEND folders ${parent})
  endforeach()
  list(REMOVE_DUPLICATES folders)

  set(descriptions)
  foreach(parent ${folders})
    file(GLOB own CONFIGURE_DEPENDS ${parent}/*.h)
    list(FILTER own EXCLUDE REGEX "/(common|Describe)\\.h$")
    cmake_path(RELATIVE_PATH parent BASE_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE name)
    string(REPLACE "/" "." name ${name})
    set(prefix ${CMAKE_BINARY_DIR}/types/${name})
    list(LENGTH own count)
    math(EXPR last "(${count} - 1) / 10")
    set(outputs)
    foreach(i RANGE ${last})
      list(APPEND outputs ${prefix}.${i}.cpp)
    endforeach()
    add_custom_command(
      OUTPUT ${outputs}
      COMMAND ${CMAKE_SOURCE_DIR}/tools/describe --root ${CMAKE_SOURCE_DIR} --out ${prefix} --depfile ${prefix}.d
              --flags "${CMAKE_CXX_FLAGS} -include-pch common.pch" ${own}
      DEPENDS ${own} ${CMAKE_SOURCE_DIR}/tools/describe ${CMAKE_SOURCE_DIR}/tools/headers.py
              ${CMAKE_BINARY_DIR}/common.pch
      DEPFILE ${prefix}.d
      COMMENT "Describing the classes of ${name}"
      VERBATIM)
    list(APPEND descriptions ${outputs})
  endforeach()
  file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/types)

  add_library(${target} OBJECT ${descriptions})
  target_compile_options(${target} PRIVATE ${DESCRIPTION_FLAGS})
  precompile(${target} types)
endfunction()
