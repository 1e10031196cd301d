# Libraries that use each other in a circle are refused.
set_property(GLOBAL PROPERTY GLOBAL_DEPENDS_NO_CYCLES ON)

# hv_layers(<folder>...)
#
# Adds every library in these folders, which are named from the bottom up: none may use one of a later folder.
function(hv_layers)
  set(LAYER 0)
  foreach(FOLDER ${ARGN})
    file(GLOB_RECURSE LISTS CONFIGURE_DEPENDS ${FOLDER}/CMakeLists.txt)
    foreach(LIST ${LISTS})
      cmake_path(GET LIST PARENT_PATH LIBRARY)
      add_subdirectory(${LIBRARY})
    endforeach()
    math(EXPR LAYER "${LAYER} + 1")
  endforeach()

  get_property(MODULES GLOBAL PROPERTY MODULES)
  foreach(MODULE ${MODULES})
    get_property(USES GLOBAL PROPERTY ${MODULE}-uses)
    get_property(OWN_LAYER GLOBAL PROPERTY ${MODULE}-layer)
    foreach(USED ${USES})
      get_property(USED_LAYER GLOBAL PROPERTY ${USED}-layer)
      if(NOT DEFINED USED_LAYER OR USED_LAYER GREATER OWN_LAYER)
        message(SEND_ERROR "${MODULE} may not use ${USED}: no such library lies below it.")
      endif()
    endforeach()
    hv_check_includes(${MODULE} "${USES}")
  endforeach()
endfunction()

# A library that another one brings along would link as well, so that nobody saw who uses it.
function(hv_check_includes MODULE USES)
  get_property(FOLDER GLOBAL PROPERTY ${MODULE}-folder)
  file(GLOB_RECURSE INNER RELATIVE ${CMAKE_SOURCE_DIR}/${FOLDER} ${FOLDER}/*/CMakeLists.txt)
  list(TRANSFORM INNER REPLACE "(.*/)?([^/]+)/CMakeLists.txt" "--exclude-dir=\\2")
  execute_process(
    COMMAND grep -rhoP "^#include \"\\K[^\"]+(?=/)" --include=*.h --include=*.cpp --exclude=main.cpp ${INNER} ${FOLDER}
    COMMAND sort -u
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    OUTPUT_VARIABLE INCLUDED)
  string(REPLACE "\n" ";" INCLUDED "${INCLUDED}")
  foreach(LIBRARY ${INCLUDED})
    get_property(USED GLOBAL PROPERTY ${LIBRARY}-module)
    while(NOT USED AND LIBRARY)
      cmake_path(GET LIBRARY PARENT_PATH LIBRARY)
      get_property(USED GLOBAL PROPERTY ${LIBRARY}-module)
    endwhile()
    if(USED AND NOT USED IN_LIST USES AND NOT USED STREQUAL MODULE)
      message(SEND_ERROR "${MODULE} includes headers of ${USED}: name it in ${FOLDER}/CMakeLists.txt.")
      list(APPEND USES ${USED})
    endif()
  endforeach()
endfunction()

# hv_module(<name> [USES <name>...] [LINKS <library>...] [KIT_USES <name>...] [TESTS_USE <name>...] [THREADED])
#
# The library of the current folder, without the folders in it that are libraries themselves and without `main.cpp`.
# Including a header of a library that isn't named is an error.
# Its tests are all of tests/<folder>, its benchmarks all of benchmarks/<folder>. What tests/<folder>/kit holds is for
# both, and for those of the libraries that use this one.
# KIT_USES, TESTS_USE: libraries that only the kit needs, or only tests and benchmarks, with their kits. These may lie
# anywhere.
# THREADED: its tests also run under ThreadSanitizer.
function(hv_module NAME)
  cmake_parse_arguments(ARG "THREADED" "" "USES;LINKS;KIT_USES;TESTS_USE" ${ARGN})
  file(RELATIVE_PATH FOLDER ${CMAKE_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR})
  set_property(GLOBAL APPEND PROPERTY MODULES ${NAME})
  set_property(GLOBAL PROPERTY ${NAME}-uses ${ARG_USES})
  set_property(GLOBAL PROPERTY ${NAME}-layer ${LAYER})
  set_property(GLOBAL PROPERTY ${NAME}-folder ${FOLDER})
  set_property(GLOBAL PROPERTY ${FOLDER}-module ${NAME})

  # The game's headers are precompiled for all that lies above those libraries, or beside them.
  set(PRECOMPILED libraries)
  set(KIT_PRECOMPILED libraries)
  set(TESTS_PRECOMPILED tests)
  if(FOLDER MATCHES "^(app$|game/)" AND NOT NAME MATCHES "^(app-core|graphics|timelines|tracking|widgets)$")
    set(PRECOMPILED game)
    set(KIT_PRECOMPILED game-tests)
    set(TESTS_PRECOMPILED game-tests)
  endif()

  hv_own_sources(SOURCES ${FOLDER})
  hv_library(${NAME} ${PRECOMPILED} "${SOURCES}" ${ARG_USES} ${ARG_LINKS} fmt::fmt Threads::Threads)
  if(SOURCES)
    hv_batch(${NAME} ${CMAKE_BINARY_DIR}/${PRECOMPILED}.pch)
  endif()

  hv_sources(KIT ${CMAKE_SOURCE_DIR}/tests/${FOLDER}/kit)
  set(KITS ${ARG_USES} ${ARG_KIT_USES})
  list(TRANSFORM KITS APPEND -test-kit)
  hv_library(${NAME}-test-kit ${KIT_PRECOMPILED} "${KIT}" ${NAME} ${KITS})
  set(KITS ${NAME} ${ARG_TESTS_USE})
  list(TRANSFORM KITS APPEND -test-kit)

  set(PLAYS_THE_GAME OFF)
  if(app-test-kit IN_LIST KITS)
    set(PLAYS_THE_GAME ON)
  endif()

  hv_own_sources(TESTS tests/${FOLDER})
  list(FILTER TESTS EXCLUDE REGEX "/tests/${FOLDER}/kit/")
  if(TESTS)
    hv_program(${NAME} tests ${PLAYS_THE_GAME} ${TESTS_PRECOMPILED} "${TESTS}" ${KITS} test-main)
    if(ARG_THREADED)
      set(LABEL threaded)
      set_property(GLOBAL APPEND PROPERTY THREADED_TESTS ${NAME}-tests)
    endif()
    if(NOT PLAYS_THE_GAME)
      hv_add_tests(${NAME} 4 "${LABEL}")
    endif()
  endif()

  hv_own_sources(BENCHMARKS benchmarks/${FOLDER})
  if(BENCHMARKS)
    hv_program(${NAME} benchmarks ${PLAYS_THE_GAME} ${PRECOMPILED} "${BENCHMARKS}"
      ${KITS} test-kit benchmark::benchmark_main)
  endif()
endfunction()

# The program <name>-<kind>. One that holds the whole game takes hundreds of megabytes, so it is only built when it is
# asked for: by default all those are linked as one, game-tests or game-benchmarks.
function(hv_program NAME KIND PLAYS_THE_GAME PRECOMPILED SOURCES)
  set(PROGRAM ${NAME}-${KIND})
  add_library(${PROGRAM}-objects OBJECT ${SOURCES})
  target_link_libraries(${PROGRAM}-objects PUBLIC ${ARGN})
  hv_precompile(${PROGRAM}-objects ${PRECOMPILED})
  add_executable(${PROGRAM})
  target_link_libraries(${PROGRAM} PRIVATE ${PROGRAM}-objects)
  if(PLAYS_THE_GAME)
    set_target_properties(${PROGRAM} PROPERTIES EXCLUDE_FROM_ALL ON)
    target_link_libraries(game-${KIND} PRIVATE ${PROGRAM}-objects)
  endif()
endfunction()

# Each test program runs in several shares, so that a long one doesn't leave the other cores idle.
function(hv_add_tests NAME SHARES LABEL)
  foreach(SHARE RANGE 1 ${SHARES})
    math(EXPR INDEX "${SHARE} - 1")
    add_test(NAME ${NAME}/${SHARE} COMMAND ${NAME}-tests --gtest_brief=1)
    set_tests_properties(${NAME}/${SHARE} PROPERTIES
      LABELS "${LABEL}" TIMEOUT 900 ENVIRONMENT "GTEST_TOTAL_SHARDS=${SHARES};GTEST_SHARD_INDEX=${INDEX}")
  endforeach()
endfunction()

function(hv_library NAME PRECOMPILED SOURCES)
  if(SOURCES)
    add_library(${NAME} STATIC ${SOURCES})
    hv_precompile(${NAME} ${PRECOMPILED})
    set(SCOPE PUBLIC)
  else()
    add_library(${NAME} INTERFACE)
    set(SCOPE INTERFACE)
  endif()
  target_include_directories(${NAME} ${SCOPE} ${CMAKE_SOURCE_DIR})
  target_link_libraries(${NAME} ${SCOPE} ${ARGN})
endfunction()

function(hv_sources RESULT FOLDER)
  file(GLOB_RECURSE FOUND CONFIGURE_DEPENDS ${FOLDER}/*.cpp)
  set(${RESULT} ${FOUND} PARENT_SCOPE)
endfunction()

# The sources in the current library's folder, or in one that mirrors it, but for those of the libraries within it.
function(hv_own_sources RESULT FOLDER)
  hv_sources(FOUND ${CMAKE_SOURCE_DIR}/${FOLDER})
  list(REMOVE_ITEM FOUND ${CMAKE_SOURCE_DIR}/${FOLDER}/main.cpp)
  file(GLOB_RECURSE LISTS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} ${CMAKE_CURRENT_SOURCE_DIR}/CMakeLists.txt)
  list(REMOVE_ITEM LISTS CMakeLists.txt)
  foreach(LIST ${LISTS})
    cmake_path(GET LIST PARENT_PATH INNER)
    list(FILTER FOUND EXCLUDE REGEX "/${FOLDER}/${INNER}/")
  endforeach()
  set(${RESULT} ${FOUND} PARENT_SCOPE)
endfunction()
