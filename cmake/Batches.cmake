# Compiling a dozen sources as one: most of our sources are small, and to parse the same headers and instantiate the same
# templates for each takes longer than all that they say.
#
# Tests and benchmarks aren't, so that each may name its fixtures as it likes. What a library's sources keep in unnamed
# namespaces has to differ from its neighbours' names; the compiler tells.
#
# CMake's own unity builds name the sources by absolute paths, so that ccache could share nothing between checkouts.

option(BATCHES "Compile the sources of a library a dozen at a time" OFF)
set(BATCH_SIZE 12)

# hv_batch(<target> <dependency>)
#
# Once the target's folder has been read, sources without options of their own are replaced by batches of them, which
# are compiled anew when <dependency> changes.
function(hv_batch TARGET DEPENDENCY)
  if(BATCHES)
    cmake_language(EVAL CODE "cmake_language(DEFER CALL hv_batch_now [[${TARGET}]] [[${DEPENDENCY}]])")
  endif()
endfunction()

function(hv_batch_now TARGET DEPENDENCY)
  get_target_property(SOURCES ${TARGET} SOURCES)
  set(ALONE ${SOURCES})
  list(FILTER SOURCES INCLUDE REGEX "\\.cpp$")
  foreach(SOURCE ${SOURCES})
    get_source_file_property(OPTIONS ${SOURCE} COMPILE_OPTIONS)
    get_source_file_property(DEFINITIONS ${SOURCE} COMPILE_DEFINITIONS)
    if(OPTIONS OR DEFINITIONS)
      continue()
    endif()
    list(REMOVE_ITEM ALONE ${SOURCE})
    cmake_path(ABSOLUTE_PATH SOURCE NORMALIZE)
    cmake_path(RELATIVE_PATH SOURCE BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    string(APPEND BATCH "#include \"${SOURCE}\"\n")
    math(EXPR COUNT "${COUNT} + 1")
    if(COUNT EQUAL BATCH_SIZE)
      hv_end_batch()
    endif()
  endforeach()
  if(BATCH)
    hv_end_batch()
  endif()
  set_target_properties(${TARGET} PROPERTIES SOURCES "${ALONE}")
endfunction()

macro(hv_end_batch)
  math(EXPR NUMBER "${NUMBER} + 1")
  set(FILE ${CMAKE_CURRENT_BINARY_DIR}/batches/${TARGET}/${NUMBER}.cpp)
  file(CONFIGURE OUTPUT ${FILE} CONTENT "${BATCH}" @ONLY)
  set_source_files_properties(${FILE} PROPERTIES OBJECT_DEPENDS ${DEPENDENCY})
  list(APPEND ALONE ${FILE})
  set(BATCH "")
  set(COUNT 0)
endmacro()
