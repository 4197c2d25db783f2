target_link_libraries(spritepacker PRIVATE PkgConfig::Drawing)
