# hv_module(<folder> [USES <folder>...] [LINKS <library>...] [THREADED])
#
# The library of one top-level folder, with the folders it may use. A use of a folder that isn't named fails to link.
# Its tests are all of tests/<folder>, its benchmarks all of benchmarks/<folder>. What tests/<folder>/kit holds is for
# both, and for those of the folders that use this one.
# THREADED: its tests also run under ThreadSanitizer.
function(hv_module NAME)
  cmake_parse_arguments(ARG "THREADED" "" "USES;LINKS" ${ARGN})

  hv_library(${NAME} ${CMAKE_SOURCE_DIR}/${NAME} ${ARG_USES} ${ARG_LINKS} fmt::fmt Threads::Threads)
  list(TRANSFORM ARG_USES APPEND -test-kit OUTPUT_VARIABLE KITS)
  hv_library(${NAME}-test-kit ${CMAKE_SOURCE_DIR}/tests/${NAME}/kit ${NAME} ${KITS})

  hv_sources(TESTS ${CMAKE_SOURCE_DIR}/tests/${NAME})
  list(FILTER TESTS EXCLUDE REGEX /kit/)
  if(TESTS)
    add_executable(${NAME}-tests ${TESTS})
    target_link_libraries(${NAME}-tests PRIVATE ${NAME}-test-kit test-kit)
    target_compile_options(${NAME}-tests PRIVATE -O0)  # They run once, and would take twice as long to compile.
    add_test(NAME ${NAME} COMMAND ${NAME}-tests --gtest_brief=1)
    if(ARG_THREADED)
      set_tests_properties(${NAME} PROPERTIES LABELS threaded)
      set_property(GLOBAL APPEND PROPERTY THREADED_TESTS ${NAME}-tests)
    endif()
  endif()

  hv_sources(BENCHMARKS ${CMAKE_SOURCE_DIR}/benchmarks/${NAME})
  if(BENCHMARKS)
    add_executable(${NAME}-benchmarks ${BENCHMARKS})
    target_link_libraries(${NAME}-benchmarks PRIVATE ${NAME}-test-kit benchmark::benchmark_main)
  endif()
endfunction()

function(hv_library NAME FOLDER)
  hv_sources(SOURCES ${FOLDER})
  if(SOURCES)
    add_library(${NAME} STATIC ${SOURCES})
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
