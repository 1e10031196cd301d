# Precompiled headers: parsing the standard library takes longer than compiling most of our sources.
#
# CMake's own precompiled headers hold the path of their build folder, so ccache could share nothing that was compiled
# with them. Ours are made of system headers alone, and are the same in every folder.

set(STANDARD_HEADERS
  algorithm any array atomic bit charconv chrono cmath concepts condition_variable coroutine cstddef cstdint cstring
  deque exception filesystem functional limits list map memory mutex numeric optional ranges set span stdexcept string
  string_view thread tuple type_traits typeindex unordered_map unordered_set utility variant vector fmt/format.h)

# The compiler wants a file to begin with, and ccache wants it to be a regular one.
find_file(EMPTY_SYSTEM_HEADER stdc-predef.h REQUIRED)

function(hv_precompiled_header NAME)
  cmake_parse_arguments(ARG "" "" "HEADERS;OPTIONS" ${ARGN})
  string(TOUPPER "${CMAKE_BUILD_TYPE}" TYPE)
  separate_arguments(FLAGS UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${TYPE}}")
  get_directory_property(OPTIONS COMPILE_OPTIONS)
  list(TRANSFORM ARG_HEADERS PREPEND --include=)
  # What is defined here has to be what the targets define.
  add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/${NAME}.pch
    COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 ${FLAGS} ${OPTIONS} ${ARG_OPTIONS} -DFMT_SHARED -w ${ARG_HEADERS}
            -fpch-instantiate-templates -Xclang -fno-pch-timestamp -ffile-compilation-dir=. -MD -MF ${NAME}.pch.d
            -x c++-header ${EMPTY_SYSTEM_HEADER} -o ${NAME}.pch
    DEPFILE ${CMAKE_BINARY_DIR}/${NAME}.pch.d
    COMMENT "Precompiling the headers of ${NAME}"
    VERBATIM)
  add_custom_target(${NAME}-headers DEPENDS ${CMAKE_BINARY_DIR}/${NAME}.pch)
endfunction()

hv_precompiled_header(libraries HEADERS ${STANDARD_HEADERS})
# Tests run once, and would take twice as long to compile if they were optimised.
hv_precompiled_header(tests HEADERS ${STANDARD_HEADERS} gmock/gmock.h OPTIONS -O0 -DGTEST_HAS_PTHREAD=1)

# hv_precompile(<target> libraries|tests)
function(hv_precompile TARGET NAME)
  add_dependencies(${TARGET} ${NAME}-headers)
  target_compile_options(${TARGET} PRIVATE "SHELL:-include-pch ${NAME}.pch")
  if(NAME STREQUAL tests)
    target_compile_options(${TARGET} PRIVATE -O0)
  endif()
  get_target_property(SOURCES ${TARGET} SOURCES)
  set_source_files_properties(${SOURCES} PROPERTIES OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${NAME}.pch)
endfunction()
