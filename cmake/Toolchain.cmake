# Compiler, linker and sanitizer settings that hold for every target.

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

set(SANITIZE "" CACHE STRING "Sanitizers to build with: 'address,undefined', 'thread' or none")
if(SANITIZE)
  # Where the code is checked. A warning that only optimised code shows mustn't keep the client from running.
  set(WARNINGS_ARE_ERRORS -Werror)
endif()

add_compile_options(
  -Wall -Wextra -Wpedantic -Woverloaded-virtual ${WARNINGS_ARE_ERRORS}
  # Seeded battles and computed stats must come out alike on every machine.
  -ffp-contract=off
  # Coroutine frames and sanitizers make g++ 12 see uninitialised values that aren't there.
  -Wno-maybe-uninitialized
  # Optimised std::string::replace: g++ 12 sees overlaps that aren't there.
  -Wno-restrict
  # Record tables say where members of classes with base classes lie, which our compilers do define.
  -Wno-invalid-offsetof)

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
find_package(fmt REQUIRED)
find_package(ICU REQUIRED COMPONENTS i18n uc)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(ZLIB REQUIRED)
find_package(CURL REQUIRED)
