# Compiler, linker and sanitizer settings that hold for every target.

if(NOT CMAKE_CXX_COMPILER_ID STREQUAL Clang OR CMAKE_CXX_COMPILER_VERSION VERSION_LESS 19)
  message(FATAL_ERROR
    "The client is built with clang 19 or later; the presets choose it. "
    "Debian's g++ 12 destroys some temporaries of co_await statements twice.")
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Paths count from the project's root, so that build folders and work trees share what they have compiled.
  set(CMAKE_CXX_COMPILER_LAUNCHER env
    CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
# One link already takes all cores, and gigabytes of memory.
set_property(GLOBAL PROPERTY JOB_POOLS links=2)
set(CMAKE_JOB_POOL_LINK links)

# Archives only point to their objects: nothing is installed, and copying them would be most of a small build.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

set(SANITIZE "" CACHE STRING "Sanitizers to build with: 'address,undefined', 'thread' or none")
# Off in what players build: a warning that only optimised code shows mustn't keep the client from running.
option(WARNINGS_ARE_ERRORS "Refuse code that the compiler warns of" ON)

add_compile_options(
  -Wall -Wextra -Wpedantic -Woverloaded-virtual
  # Seeded battles and computed stats must come out alike on every machine.
  -ffp-contract=off
  # Designated initialisers name only what differs from the defaults.
  -Wno-missing-field-initializers
  # libstdc++ 12 builds std::stable_sort on a function that it has deprecated itself.
  -Wno-deprecated-declarations
  # Record tables say where members of classes with base classes lie, which our compiler does define.
  -Wno-invalid-offsetof)
if(WARNINGS_ARE_ERRORS)
  add_compile_options(-Werror)
endif()

if(SANITIZE)
  add_compile_options(-fsanitize=${SANITIZE} -fno-sanitize-recover=all -fno-omit-frame-pointer)
  if(NOT FUZZ)
    # AddressSanitizer notices null pointers as well, and misplaced reads of documents are the fuzzers' matter. To look
    # at every access twice would take a third of the time of a build.
    add_compile_options(-fno-sanitize=null,alignment,object-size)
  endif()
  add_link_options(-fsanitize=${SANITIZE})
endif()

find_package(Threads REQUIRED)
find_package(PkgConfig REQUIRED)
find_package(fmt REQUIRED)
find_package(ICU REQUIRED COMPONENTS i18n uc)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(ZLIB REQUIRED)
find_package(CURL REQUIRED)
