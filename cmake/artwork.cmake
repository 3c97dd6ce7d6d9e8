# The built-in artwork: what lies in resources/artwork, and the outlines of the icon font.
set(RILLEX_ICONS /usr/share/fonts/svg/materialdesignicons-webfont/materialdesignicons-webfont.svg CACHE FILEPATH "The icon font in its SVG form")

function(rillex_embed_artwork target)
    if(NOT EXISTS ${RILLEX_ICONS})
        message(FATAL_ERROR "The icon font ${RILLEX_ICONS} is missing: install fonts-materialdesignicons-webfont, or set RILLEX_ICONS to its SVG file.")
    endif()
    file(GLOB files CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/resources/artwork/*)
    set_source_files_properties(${RILLEX_ICONS} PROPERTIES QT_RESOURCE_ALIAS icons.svg)
    qt_add_resources(${target} artwork PREFIX /artwork BASE ${PROJECT_SOURCE_DIR}/resources/artwork FILES ${files})
    # Uncompressed, the program reads it in place.
    qt_add_resources(${target} icons PREFIX /artwork FILES ${RILLEX_ICONS} OPTIONS --no-compress)
endfunction()
