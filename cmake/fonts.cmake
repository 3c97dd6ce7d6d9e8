# The built-in fonts, compiled into the program so that text looks the same everywhere.

set(RILLEX_FONTS /usr/share/fonts/truetype/roboto/unhinted/RobotoTTF CACHE PATH "Folder of the Roboto font files (Debian: fonts-roboto-unhinted)")

function(rillex_embed_fonts target)
    foreach(style Light LightItalic Regular Italic Medium MediumItalic Bold BoldItalic)
        set(file ${RILLEX_FONTS}/Roboto-${style}.ttf)
        if(NOT EXISTS ${file})
            message(FATAL_ERROR "The font ${file} is missing: install fonts-roboto-unhinted, or set RILLEX_FONTS to the folder of the Roboto font files.")
        endif()
        list(APPEND files ${file})
    endforeach()
    # Uncompressed, the program reads them in place.
    qt_add_resources(${target} fonts PREFIX /fonts BASE ${RILLEX_FONTS} FILES ${files} OPTIONS --no-compress)
endfunction()
