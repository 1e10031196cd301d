# hv_schema(<module> [AVRO])
#
# Adds the records that the schema compiler makes from <module>/schema: a header for each type, a source for each
# schema file. The build has to know their names before the compiler runs, or it would notice a changed schema too
# late; they stand at the start of the lines.
# AVRO: they are analytics events.
function(hv_schema MODULE)
  cmake_parse_arguments(ARG "AVRO" "" "" ${ARGN})
  set(FOLDER ${CMAKE_CURRENT_SOURCE_DIR}/schema)
  set(GENERATED ${CMAKE_CURRENT_BINARY_DIR}/generated)
  file(GLOB_RECURSE FILES CONFIGURE_DEPENDS ${FOLDER}/*.schema)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${FILES})

  if(ARG_AVRO)
    set(DIALECT --avro)
    set(HEADERS ${GENERATED}/sdk/events)
    set(OUTPUTS ${HEADERS}/AllRecords.h ${GENERATED}/tables/AllSchemas.cpp)
  else()
    set(HEADERS ${GENERATED}/data)
    set(OUTPUTS ${HEADERS}/Commands.h ${GENERATED}/tables/DataTypes.cpp)
  endif()
  foreach(FILE ${FILES})
    file(RELATIVE_PATH TABLES ${FOLDER} ${FILE})
    string(REPLACE .schema .cpp TABLES ${TABLES})
    list(APPEND OUTPUTS ${GENERATED}/tables/${TABLES})
    file(STRINGS ${FILE} LINES REGEX "^(record|value|union|mixin|enum) ")
    foreach(LINE ${LINES})
      string(REGEX REPLACE "^[a-z]+ +([A-Za-z0-9]+).*" "\\1" TYPE "${LINE}")
      list(APPEND OUTPUTS ${HEADERS}/${TYPE}.h)
    endforeach()
  endforeach()

  # When a command fails, the build names all that it makes before it shows what is wrong: this one makes one file.
  file(RELATIVE_PATH SHOWN_FOLDER ${CMAKE_SOURCE_DIR} ${FOLDER})
  set(CHECKED ${CMAKE_CURRENT_BINARY_DIR}/schema.checked)
  add_custom_command(
    OUTPUT ${CHECKED}
    COMMAND schema-compiler ${SHOWN_FOLDER} ${DIALECT}
    COMMAND ${CMAKE_COMMAND} -E touch ${CHECKED}
    DEPENDS schema-compiler ${FILES}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Checking ${SHOWN_FOLDER}"
    VERBATIM)
  add_custom_command(
    OUTPUT ${OUTPUTS}
    COMMAND schema-compiler ${SHOWN_FOLDER} ${GENERATED} ${DIALECT}
    DEPENDS schema-compiler ${CHECKED} ${FILES}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Making the records from ${SHOWN_FOLDER}"
    VERBATIM)
  target_sources(${MODULE} PRIVATE ${OUTPUTS})
  set_source_files_properties(${OUTPUTS} PROPERTIES OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/libraries.pch)
  target_include_directories(${MODULE} PUBLIC ${GENERATED})
endfunction()
