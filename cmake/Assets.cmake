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

# The pictures are drawn into sheets when one of them has changed. Sanitizers would double the time.
add_executable(draw-pictures tools/DrawPictures.cpp engine/draw/PictureIndex.cpp engine/draw/Bitmap.cpp
    engine/draw/SheetFile.cpp engine/store/Files.cpp)
target_link_libraries(draw-pictures PkgConfig::Platform fmt::fmt Threads::Threads)
target_compile_options(draw-pictures PRIVATE -O2 -fno-sanitize=all)
target_link_options(draw-pictures PRIVATE -fno-sanitize=all)
set(flagFolder ${CMAKE_BINARY_DIR}/flags)
add_custom_command(
    OUTPUT ${flagFolder}/z/flag-zw.png
    COMMAND ${CMAKE_SOURCE_DIR}/tools/draw-flags.sh ${flagFolder}
    DEPENDS ${CMAKE_SOURCE_DIR}/tools/draw-flags.sh
    COMMENT "Drawing the flags")
file(GLOB_RECURSE pictures CONFIGURE_DEPENDS assets/pictures/*)
add_custom_command(
    OUTPUT ${assetFolder}/pictures/index.txt
    COMMAND draw-pictures ${CMAKE_SOURCE_DIR}/assets/pictures ${flagFolder} ${assetFolder}/pictures
    DEPENDS draw-pictures ${pictures} ${flagFolder}/z/flag-zw.png
    COMMENT "Drawing the pictures")

# The offers that come with the game, for as long as no server has newer ones.
set(upsells ${assetFolder}/AssetBundles/android/upsells)
file(GLOB upsellFiles CONFIGURE_DEPENDS assets/views/upsells/*)
list(APPEND upsellFiles ${CMAKE_SOURCE_DIR}/assets/pictures/rewards/crown.svg
    ${CMAKE_SOURCE_DIR}/assets/pictures/icons/icon-check.svg)
file(MAKE_DIRECTORY ${assetFolder}/AssetBundles/android)
add_custom_command(
    OUTPUT ${upsells}
    COMMAND ${CMAKE_SOURCE_DIR}/tools/pack-bundle.sh ${upsells} ${upsellFiles}
    DEPENDS ${CMAKE_SOURCE_DIR}/tools/pack-bundle.sh ${upsellFiles}
    COMMENT "Packing the offers")

add_custom_target(assets DEPENDS ${assetFolder}/pictures/index.txt ${upsells})
