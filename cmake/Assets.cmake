# What the game reads at run time: the folder build/.../assets, made from assets/.
add_custom_target(assets
    COMMAND ${CMAKE_COMMAND} -E make_directory ${CMAKE_BINARY_DIR}/assets
    COMMENT "Preparing the game's assets")
