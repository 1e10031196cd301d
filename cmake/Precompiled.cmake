# Precompiled headers: parsing the standard library takes longer than compiling most of our sources.
#
# CMake's own precompiled headers hold the path of their build folder, so ccache could share nothing that was compiled
# with them. Of ours, those of system headers alone are the same in every folder, and ccache knows the others by a
# checksum of their text.

set(STANDARD_HEADERS
  algorithm any array atomic bit charconv chrono cmath concepts condition_variable coroutine cstddef cstdint cstring
  deque exception filesystem functional limits list map memory mutex numeric optional ranges set span stdexcept string
  string_view thread tuple type_traits typeindex unordered_map unordered_set utility variant vector fmt/format.h)

# What most of the game is written with. To parse these takes longer than all that is in a usual source file.
set(GAME_HEADERS
  client-kit/assets/LatestLoad.h
  client-kit/navigation/PopupHandlerBase.h
  client-kit/sound/HvSoundController.h
  data/localization/LocalizationUtil.h
  data/pseudo-enums/PseudoEnumConverter.h
  game/services/app-core/contexts/AppContext.h
  game/services/app-core/events/EventBus.h
  game/services/app-core/server/ServerDispatcher.h
  game/services/tracking/channel/TrackingFacade.h
  game/ui/navigation/NavigationManager.h
  game/ui/widgets/basic/ButtonComponent.h
  game/ui/widgets/basic/ImageComponent.h
  game/ui/widgets/basic/TextComponent.h
  game/ui/widgets/builder/Templates.h
  game/ui/widgets/rewards/RewardComponent.h
  models/battle/BattleModel.h
  models/profile/PlayerInfoModel.h
  models/resources/ResourceModel.h
  models/roster/RosterCharacterModel.h
  models/roster/RosterModel.h
  models/state/PlayerStateService.h
  runtime-kit/hook/RuntimeHook.h)

# The compiler wants a file to begin with, and ccache wants it to be a regular one.
find_file(EMPTY_SYSTEM_HEADER stdc-predef.h REQUIRED)

function(hv_precompiled_header NAME)
  cmake_parse_arguments(ARG "OWN" "" "HEADERS;OPTIONS" ${ARGN})
  string(TOUPPER "${CMAKE_BUILD_TYPE}" TYPE)
  separate_arguments(FLAGS UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${TYPE}}")
  get_directory_property(OPTIONS COMPILE_OPTIONS)
  list(TRANSFORM ARG_HEADERS PREPEND --include=)
  set_property(GLOBAL PROPERTY ${NAME}-options ${ARG_OPTIONS})
  # What is defined here has to be what the targets define.
  set(COMPILE ${CMAKE_CXX_COMPILER} -std=c++20 ${FLAGS} ${OPTIONS} ${ARG_OPTIONS} -DFMT_SHARED -w ${ARG_HEADERS})
  if(ARG_OWN)
    set(DATA ${CMAKE_BINARY_DIR}/data/generated)
    set(EVENTS ${CMAKE_BINARY_DIR}/sdk/analytics/generated)
    list(APPEND COMPILE -I${CMAKE_SOURCE_DIR} -I${DATA} -I${EVENTS})
    set(CHECKSUM
      COMMAND ${COMPILE} -E -P -dD -fmacro-prefix-map=${CMAKE_SOURCE_DIR}/= -x c++ ${EMPTY_SYSTEM_HEADER}
              | sha256sum > ${NAME}.pch.sum
      DEPENDS ${DATA}/data/Commands.h ${EVENTS}/sdk/events/AllRecords.h)
  endif()
  add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/${NAME}.pch
    COMMAND ${COMPILE} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -ffile-compilation-dir=.
            -MD -MF ${NAME}.pch.d -x c++-header ${EMPTY_SYSTEM_HEADER} -o ${NAME}.pch
    ${CHECKSUM}
    DEPFILE ${CMAKE_BINARY_DIR}/${NAME}.pch.d
    COMMENT "Precompiling the headers of ${NAME}"
    VERBATIM)
  add_custom_target(${NAME}-headers DEPENDS ${CMAKE_BINARY_DIR}/${NAME}.pch)
endfunction()

hv_precompiled_header(libraries HEADERS ${STANDARD_HEADERS})
# Tests run once, and would take twice as long to compile if they were optimised.
hv_precompiled_header(tests HEADERS ${STANDARD_HEADERS} gmock/gmock.h OPTIONS -O0 -DGTEST_HAS_PTHREAD=1)
# Screens have little to compute, and under the sanitizers they, too, would take long to optimise.
if(SANITIZE)
  set(GAME_OPTIONS -O0)
endif()
hv_precompiled_header(game OWN HEADERS ${STANDARD_HEADERS} ${GAME_HEADERS} OPTIONS ${GAME_OPTIONS})
hv_precompiled_header(game-tests OWN HEADERS ${STANDARD_HEADERS} gmock/gmock.h ${GAME_HEADERS} tests/app/kit/TestGame.h
  OPTIONS -O0 -DGTEST_HAS_PTHREAD=1)

# hv_precompile(<target> libraries|tests|game|game-tests)
function(hv_precompile TARGET NAME)
  add_dependencies(${TARGET} ${NAME}-headers)
  target_compile_options(${TARGET} PRIVATE "SHELL:-include-pch ${NAME}.pch")
  get_property(OPTIONS GLOBAL PROPERTY ${NAME}-options)
  list(FILTER OPTIONS INCLUDE REGEX "^-O")
  target_compile_options(${TARGET} PRIVATE ${OPTIONS})
  if(NAME STREQUAL game-tests)
    target_compile_definitions(${TARGET} PRIVATE GTEST_HAS_PTHREAD=1)
  endif()
  get_target_property(SOURCES ${TARGET} SOURCES)
  set_source_files_properties(${SOURCES} PROPERTIES OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${NAME}.pch)
endfunction()
