# The constants for the ids of assets/data/texts/: store.texts gives LocIdsStore in "loc_ids/store.h".

file(GLOB text_files CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/assets/data/texts/*.texts)
set(key_folder ${PROJECT_BINARY_DIR}/generated/loc_ids)
list(TRANSFORM text_files REPLACE "^.*/(.*)\\.texts$" "${key_folder}/\\1.h" OUTPUT_VARIABLE key_headers)
list(APPEND key_headers ${key_folder}/loc_category.h ${key_folder}/loc_wildcard_id.h)

add_custom_command(OUTPUT ${key_headers}
  COMMAND ${PROJECT_SOURCE_DIR}/tools/key_tables ${key_folder} ${text_files}
  DEPENDS ${PROJECT_SOURCE_DIR}/tools/key_tables ${text_files}
  COMMENT "Writing the key tables of the texts")
add_custom_target(key_tables DEPENDS ${key_headers})
