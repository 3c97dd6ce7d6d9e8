# What the suite's client brings along, at the root of the program's own files. The package of a new document is kept as a
# folder, and zipped here.
function(rillex_embed_suite target)
    set(folder ${PROJECT_SOURCE_DIR}/resources/suite)
    set(template ${CMAKE_CURRENT_BINARY_DIR}/NewTemplate.zip)
    file(GLOB_RECURSE parts CONFIGURE_DEPENDS ${folder}/NewTemplate/*)
    add_custom_command(OUTPUT ${template} COMMAND ${CMAKE_COMMAND} -E tar cf ${template} --format=zip --mtime=2020-01-01 ${parts}
        WORKING_DIRECTORY ${folder}/NewTemplate DEPENDS ${parts} VERBATIM)
    set_source_files_properties(${template} PROPERTIES QT_RESOURCE_ALIAS assets/templates/NewTemplate.zip)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS ${folder}/config/* ${folder}/assets/* ${folder}/resources/*)
    qt_add_resources(${target} suite_files PREFIX / BASE ${folder} FILES ${files} ${template})
endfunction()
