# hv_schema(<module>)
#
# Adds the records that the schema compiler makes from <module>/schema: a header for each type, a source for each
# schema file. The build has to know their names before the compiler runs, or it would notice a changed schema too
# late; they stand at the start of the lines.
function(hv_schema MODULE)
  set(FOLDER ${CMAKE_CURRENT_SOURCE_DIR}/schema)
  set(GENERATED ${CMAKE_CURRENT_BINARY_DIR}/generated)
  file(GLOB_RECURSE FILES CONFIGURE_DEPENDS ${FOLDER}/*.schema)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${FILES})

  set(OUTPUTS ${GENERATED}/data/Commands.h ${GENERATED}/tables/DataTypes.cpp)
  foreach(FILE ${FILES})
    file(RELATIVE_PATH TABLES ${FOLDER} ${FILE})
    string(REPLACE .schema .cpp TABLES ${TABLES})
    list(APPEND OUTPUTS ${GENERATED}/tables/${TABLES})
    file(STRINGS ${FILE} LINES REGEX "^(record|value|union|mixin|enum) ")
    foreach(LINE ${LINES})
      string(REGEX REPLACE "^[a-z]+ +([A-Za-z0-9]+).*" "\\1" TYPE "${LINE}")
      list(APPEND OUTPUTS ${GENERATED}/data/${TYPE}.h)
    endforeach()
  endforeach()

  file(RELATIVE_PATH SHOWN_FOLDER ${CMAKE_SOURCE_DIR} ${FOLDER})
  add_custom_command(
    OUTPUT ${OUTPUTS}
    COMMAND schema-compiler ${SHOWN_FOLDER} ${GENERATED}
    DEPENDS schema-compiler ${FILES}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Making the records from ${SHOWN_FOLDER}"
    VERBATIM)
  target_sources(${MODULE} PRIVATE ${OUTPUTS})
  set_source_files_properties(${OUTPUTS} PROPERTIES OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/libraries.pch)
  target_include_directories(${MODULE} PUBLIC ${GENERATED})
endfunction()
