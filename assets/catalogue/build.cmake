# The asset catalogue, compiled into the record that the server sends.
file(GLOB tables CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.csv)
set(catalogue ${CMAKE_BINARY_DIR}/share/data/assets.bin)
add_custom_command(OUTPUT ${catalogue} COMMAND assetcompiler ${CMAKE_CURRENT_LIST_DIR} ${catalogue}
                   DEPENDS assetcompiler ${tables} ${CMAKE_CURRENT_LIST_DIR}
                   COMMENT "Compiling the asset catalogue" VERBATIM)
add_custom_target(catalogue DEPENDS ${catalogue})
set_property(GLOBAL APPEND PROPERTY ASSET_STEPS catalogue)
