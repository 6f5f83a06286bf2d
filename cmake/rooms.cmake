# Files are found by name, so adding one never touches the build: x.cpp, x_test.cpp, x_benchmark.cpp.

set(STANDARD_HEADERS <algorithm> <any> <array> <cmath> <coroutine> <cstdint> <filesystem> <functional> <map> <memory>
    <optional> <set> <span> <stdexcept> <string> <string_view> <unordered_map> <variant> <vector>)
set(COMMON_HEADERS ${STANDARD_HEADERS} <engine/assets/resources.h> <engine/base/event.h> <engine/base/static.h>
    <engine/loop/hooks.h> <engine/scene/component.h> <engine/scene/object.h> <engine/scene/routine.h>
    <engine/types/describe.h>)
if(CMAKE_DISABLE_PRECOMPILE_HEADERS)
  # Files count on these, so whatever reads no precompiled header gets them as they are.
  string(REGEX REPLACE "[<>]" "" included "${COMMON_HEADERS}")
  list(TRANSFORM included PREPEND "SHELL:-include ")
  add_compile_options(${included})
endif()

function(find_sources result pattern)
  list(TRANSFORM ARGN APPEND "/*.cpp" OUTPUT_VARIABLE globs)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR} ${globs})
  list(FILTER sources INCLUDE REGEX "${pattern}")
  set(${result} ${sources} PARENT_SCOPE)
endfunction()

# A build from nothing is half the work when files compile by the dozen, but then each edit compiles a dozen.
option(MINE_BUNDLE "Compile files by the dozen" OFF)

# Replaces the sources in that list. Those with compile options of their own stay by themselves.
function(bundle_sources list name)
  if(NOT MINE_BUNDLE)
    return()
  endif()
  set(together ${${list}})
  set(alone "")
  foreach(source IN LISTS together)
    get_source_file_property(options ${source} COMPILE_OPTIONS)
    if(options)
      list(APPEND alone ${source})
    endif()
  endforeach()
  list(REMOVE_ITEM together ${alone} "")
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${together})
  execute_process(COMMAND tools/bundles ${PROJECT_BINARY_DIR}/bundles/${name} ${together}
    WORKING_DIRECTORY ${PROJECT_SOURCE_DIR} OUTPUT_VARIABLE bundles OUTPUT_STRIP_TRAILING_WHITESPACE
    COMMAND_ERROR_IS_FATAL ANY)
  string(REPLACE "\n" ";" bundles "${bundles}")
  set(${list} ${alone} ${bundles} PARENT_SCOPE)
endfunction()

function(use_house_settings target)
  target_include_directories(${target} PRIVATE ${PROJECT_SOURCE_DIR} ${PROJECT_BINARY_DIR}/generated)
  target_link_libraries(${target} PRIVATE PkgConfig::LIBRARIES)
  add_dependencies(${target} key_tables)
endfunction()

# Rooms are object libraries: a linker would drop from an archive the files that only register a type or a hook.
function(add_room room)
  find_sources(sources "." ${room})
  list(FILTER sources EXCLUDE REGEX "(_test|_benchmark|/main)\\.cpp$")
  bundle_sources(sources ${room})
  add_library(${room} OBJECT ${sources})
  use_house_settings(${room})
  target_precompile_headers(${room} PRIVATE ${COMMON_HEADERS})
endfunction()

function(add_program name)
  cmake_parse_arguments(ARG "" "" "SOURCES;ROOMS" ${ARGN})
  add_executable(${name} ${ARG_SOURCES})
  use_house_settings(${name})
  target_link_libraries(${name} PRIVATE ${ARG_ROOMS})
endfunction()

function(add_test_support)
  foreach(fixture engine_fixture game_fixture)
    add_library(${fixture} OBJECT testing/${fixture}.cpp)
    use_house_settings(${fixture})
    target_link_libraries(${fixture} PUBLIC GTest::gmock)
  endforeach()
  target_sources(engine_fixture PRIVATE testing/sanitizer_options.cpp)
  target_sources(game_fixture PRIVATE testing/condition_fixture.cpp)
  target_precompile_headers(engine_fixture PRIVATE ${COMMON_HEADERS} <gmock/gmock.h> <gtest/gtest.h>)
  target_precompile_headers(game_fixture REUSE_FROM engine_fixture)
endfunction()

# The tests below a folder become the program <folder name>_tests, or NAME_tests; `./check LABEL` runs them.
function(add_tests folder)
  cmake_parse_arguments(ARG "" "NAME;LABEL;EXCEPT" "ROOMS" ${ARGN})
  find_sources(sources "_test\\.cpp$" ${folder})
  if(ARG_EXCEPT)
    list(FILTER sources EXCLUDE REGEX "^${ARG_EXCEPT}/")
  endif()
  if(NOT sources)
    return()
  endif()
  cmake_path(GET folder FILENAME name)
  set(label ${folder})
  if(ARG_NAME)
    set(name ${ARG_NAME})
    set(label ${ARG_LABEL})
  endif()
  list(LENGTH sources files)
  bundle_sources(sources ${name}_tests)
  add_program(${name}_tests SOURCES ${sources} ROOMS ${ARG_ROOMS})
  target_link_libraries(${name}_tests PRIVATE GTest::gmock_main)
  target_precompile_headers(${name}_tests REUSE_FROM engine_fixture)

  # A sanitized program is slow to start, so it runs in a few shards rather than once for each test.
  math(EXPR last "${files} / 3")
  math(EXPR shards "${last} + 1")
  foreach(shard RANGE ${last})
    add_test(NAME ${name}.${shard} COMMAND ${name}_tests --gtest_brief=1)
    set_tests_properties(${name}.${shard} PROPERTIES
      LABELS ${label} ENVIRONMENT "GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${shard}" TIMEOUT 1500)
  endforeach()
endfunction()
