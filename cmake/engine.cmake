# The engine's resource set lies in share/, beside bin/: what we author as a link, and Debian's fonts as copies.
file(MAKE_DIRECTORY ${PROJECT_BINARY_DIR}/share)
file(CREATE_LINK ${PROJECT_SOURCE_DIR}/resources/engine ${PROJECT_BINARY_DIR}/share/engine SYMBOLIC)

set(RILLEX_SYSTEM_FONTS /usr/share/fonts CACHE PATH "The folder below which the engine's fonts are installed")

# rillex_engine_fonts(<folder of the set> <folder of the system's fonts> <file>...) makes the files a part of that folder,
# where its library.xml can name them.
function(rillex_engine_fonts library folder)
    foreach(file ${ARGN})
        if(NOT EXISTS ${RILLEX_SYSTEM_FONTS}/${folder}/${file})
            message(FATAL_ERROR "The font ${folder}/${file} is missing: install what tools/packages lists, or set RILLEX_SYSTEM_FONTS.")
        endif()
        configure_file(${RILLEX_SYSTEM_FONTS}/${folder}/${file} ${PROJECT_BINARY_DIR}/share/engine-fonts/${library}/${file} COPYONLY)
    endforeach()
endfunction()

set(liberation truetype/liberation2)
if(NOT EXISTS ${RILLEX_SYSTEM_FONTS}/${liberation}) # since Debian 13; before, an older version lies there
    set(liberation truetype/liberation)
endif()

# Documents name these fonts, and spell them like this. Where Debian doesn't have one, a similar one stands in.
rillex_engine_fonts(fonts/RobotoCondensed truetype/roboto/unhinted
    RobotoCondensed-Regular.ttf RobotoCondensed-Bold.ttf RobotoCondensed-Italic.ttf RobotoCondensed-BoldItalic.ttf)
rillex_engine_fonts(fonts/ArchivoNarrow truetype/roboto/unhinted
    RobotoCondensed-Regular.ttf RobotoCondensed-Bold.ttf RobotoCondensed-Italic.ttf RobotoCondensed-BoldItalic.ttf)
rillex_engine_fonts(fonts/ArchivoNarrowBold truetype/roboto/unhinted RobotoCondensed-Bold.ttf)
rillex_engine_fonts(fonts/Alike truetype/paratype PTF55F.ttf PTF75F.ttf PTF56F.ttf PTF76F.ttf)
rillex_engine_fonts(infographics/cfffonts/Alike truetype/paratype PTF55F.ttf PTF75F.ttf PTF56F.ttf PTF76F.ttf)
rillex_engine_fonts(fonts/Bitter opentype/roboto/slab RobotoSlab-Regular.otf RobotoSlab-Bold.otf)
rillex_engine_fonts(fonts/Raleway truetype/lato
    Lato-Regular.ttf Lato-Bold.ttf Lato-Italic.ttf Lato-BoldItalic.ttf)
rillex_engine_fonts(fonts/ProximaRegular truetype/lato
    Lato-Regular.ttf Lato-Bold.ttf Lato-Italic.ttf Lato-BoldItalic.ttf)
rillex_engine_fonts(fonts/GothamBlack opentype/league-spartan LeagueSpartan-Bold.otf)
rillex_engine_fonts(fonts/GothamLight opentype/league-spartan LeagueSpartan-Light.otf)
rillex_engine_fonts(fonts/Arial ${liberation}
    LiberationSans-Regular.ttf LiberationSans-Bold.ttf LiberationSans-Italic.ttf LiberationSans-BoldItalic.ttf)
rillex_engine_fonts(fonts/Helvatica ${liberation}
    LiberationSans-Regular.ttf LiberationSans-Bold.ttf LiberationSans-Italic.ttf LiberationSans-BoldItalic.ttf)
rillex_engine_fonts(fonts/PTSans truetype/paratype PTS55F.ttf PTS75F.ttf PTS56F.ttf PTS76F.ttf)

# Whoever passes the fonts on has to pass on their licences too.
foreach(package fonts-roboto-unhinted fonts-roboto-slab fonts-lato fonts-league-spartan fonts-liberation2 fonts-paratype
        fonts-materialdesignicons-webfont)
    if(EXISTS /usr/share/doc/${package}/copyright)
        configure_file(/usr/share/doc/${package}/copyright ${PROJECT_BINARY_DIR}/share/licences/${package} COPYONLY)
    endif()
endforeach()
if(EXISTS /usr/share/common-licenses/Apache-2.0)
    configure_file(/usr/share/common-licenses/Apache-2.0 ${PROJECT_BINARY_DIR}/share/licences/Apache-2.0 COPYONLY)
endif()
