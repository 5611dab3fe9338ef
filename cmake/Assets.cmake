# What the game reads at run time: the folder build/.../assets, made from assets/.
set(assetFolder ${CMAKE_BINARY_DIR}/assets)
file(MAKE_DIRECTORY ${assetFolder})

# These are read as they are written. A link costs nothing when one of their files changes.
foreach(folder scenes views config sounds texts shaders)
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/assets/${folder} ${assetFolder}/${folder} SYMBOLIC)
endforeach()

# From the Debian packages fonts-lato and fonts-crosextra-caladea.
set(fonts lato/Lato-Medium lato/Lato-Bold lato/Lato-Black crosextra/Caladea-Bold)
file(MAKE_DIRECTORY ${assetFolder}/fonts)
foreach(font ${fonts})
    get_filename_component(name ${font} NAME)
    file(CREATE_LINK /usr/share/fonts/truetype/${font}.ttf ${assetFolder}/fonts/${name}.ttf SYMBOLIC)
endforeach()

add_custom_target(assets)
