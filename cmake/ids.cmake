# Makes a header for each vocabulary of assets/data/ids.txt. Only a header whose ids changed is written again.

function(constant_name result id naming)
  string(STRIP "${id}" pieces)
  if(naming STREQUAL "Same")
    string(REPLACE "." "" pieces "${pieces}")
    set(${result} ${pieces} PARENT_SCOPE)
    return()
  elseif(naming STREQUAL "Pascal")
    string(REPLACE "_" ";" pieces "${pieces}")
  endif()
  set(name "")
  foreach(piece IN LISTS pieces)
    string(SUBSTRING "${piece}" 0 1 first)
    string(SUBSTRING "${piece}" 1 -1 rest)
    string(TOUPPER "${first}" first)
    string(APPEND name "${first}${rest}")
  endforeach()
  set(${result} ${name} PARENT_SCOPE)
endfunction()

function(write_vocabulary source heading body)
  if(NOT heading MATCHES "^([A-Za-z:]+)::([A-Za-z]+) (Same|Capital|Pascal)( plain)?> (.+)$")
    message(FATAL_ERROR "${source}: a heading is [Namespace::Class Same|Capital|Pascal] and a comment: ${heading}")
  endif()
  set(namespace ${CMAKE_MATCH_1})
  set(class ${CMAKE_MATCH_2})
  set(naming ${CMAKE_MATCH_3})
  set(comment "${CMAKE_MATCH_5}")
  set(opening "struct ${class} : Zorv::Data::IdVocabulary<${class}> {\n  using IdVocabulary::IdVocabulary;\n")
  if(CMAKE_MATCH_4)
    set(opening "struct ${class} {")
  endif()

  set(quoted_id "\"[A-Za-z][A-Za-z0-9_. ]*\"")
  string(REGEX REPLACE "${quoted_id}|[ \n]" "" stray "${body}")
  if(NOT stray STREQUAL "")
    message(FATAL_ERROR "${source}: ${class} holds something that is no id in quotes: ${stray}")
  endif()

  string(REGEX MATCHALL "${quoted_id}" ids "${body}")
  list(LENGTH ids count)
  foreach(id IN LISTS ids)
    string(REPLACE "\"" "" bare "${id}")
    constant_name(name "${bare}" ${naming})
    string(APPEND constants "  static constexpr char ${name}[] = ${id};\n")
    string(APPEND values "      ${name},\n")
  endforeach()

  string(REGEX REPLACE "([a-z])([A-Z])" "\\1_\\2" file ${class})
  string(TOLOWER ${file} file)
  file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/generated/ids/${file}.h @ONLY CONTENT [[
// @comment@ Made from @source@.
#pragma once

#include "game/data/ids/id_vocabulary.h"

namespace @namespace@ {

@opening@
@constants@
  static constexpr std::array<std::string_view, @count@> AllValues{
@values@  };
};

}  // namespace @namespace@
]])
endfunction()

function(write_vocabularies source)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${source})
  file(READ ${PROJECT_SOURCE_DIR}/${source} text)
  string(REGEX REPLACE "#[^\n]*" "" text "${text}")
  # Semicolons and square brackets mean something in a list.
  string(REPLACE ";" "," text "${text}")
  string(REPLACE "]" ">" text "${text}")
  string(REPLACE "[" ";" vocabularies "${text}")
  list(POP_FRONT vocabularies)
  foreach(vocabulary IN LISTS vocabularies)
    string(REGEX MATCH "^([^\n]*)(.*)$" _ "${vocabulary}")
    write_vocabulary(${source} "${CMAKE_MATCH_1}" "${CMAKE_MATCH_2}")
  endforeach()
endfunction()

write_vocabularies(assets/data/ids.txt)
