# What the game reads at run time: the folder build/.../assets, made from assets/.
set(assetFolder ${CMAKE_BINARY_DIR}/assets)
file(MAKE_DIRECTORY ${assetFolder})

# These are read as they are written. A link costs nothing when one of their files changes.
foreach(folder scenes views config sounds texts shaders)
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/assets/${folder} ${assetFolder}/${folder} SYMBOLIC)
endforeach()

# The game's own fonts, and those for what these lack in the names of players, all from Debian packages.
set(fontFolder /usr/share/fonts/truetype)
set(fonts lato/Lato-Medium lato/Lato-Bold lato/Lato-Black crosextra/Caladea-Bold
    noto/NotoSansArabic-Regular noto/NotoSansArabic-Bold noto/NotoSansHebrew-Regular noto/NotoSansHebrew-Bold
    noto/NotoSansThai-Regular noto/NotoSansThai-Bold ../../fonts-droid-fallback/truetype/DroidSansFallback)
file(MAKE_DIRECTORY ${assetFolder}/fonts)
foreach(font ${fonts})
    get_filename_component(name ${font} NAME)
    file(CREATE_LINK ${fontFolder}/${font}.ttf ${assetFolder}/fonts/${name}.ttf SYMBOLIC)
endforeach()

# Of these only what a phone is to download: each emoji in one skin and by itself, the brackets that players put
# around their names, and the symbols that are no emoji, with the letters among them.
function(cut_font name from characters)
    add_custom_command(
        OUTPUT ${assetFolder}/fonts/${name}.ttf
        COMMAND hb-subset ${fontFolder}/${from} --unicodes=${characters} --no-hinting
            -o ${assetFolder}/fonts/${name}.ttf
        DEPENDS ${fontFolder}/${from}
        COMMENT "Cutting the font ${name}" VERBATIM)
    set(cutFonts ${cutFonts} ${assetFolder}/fonts/${name}.ttf PARENT_SCOPE)
endfunction()
cut_font(NotoColorEmoji noto/NotoColorEmoji.ttf 20,23,2A,30-39,2000-200C,200E-2FFF,3000-33FF,1F000-1F3FA,1F400-1FBFF)
cut_font(NotoSansJavanese noto/NotoSansJavanese-Regular.ttf A9C1,A9C2)
cut_font(Symbola ancient-scripts/Symbola_hint.ttf 2000-2BFF,1D400-1D7FF,1F100-1F1E5,1F200-1F2FF)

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

add_custom_target(assets DEPENDS ${assetFolder}/pictures/index.txt ${upsells}
    ${cutFonts})
