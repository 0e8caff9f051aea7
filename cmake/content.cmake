# Makes what the program loads, in build/…/content, out of content/: drawings become sheets, tunes and
# effects become Ogg files, the fonts come from their packages, and everything else is copied.
set(CONTENT ${CMAKE_SOURCE_DIR}/content)
set(BAKED ${CMAKE_BINARY_DIR}/content)
set(BAKING ${CMAKE_BINARY_DIR}/baking)
set(BAKED_FILES)

pkg_check_modules(PNG REQUIRED IMPORTED_TARGET libpng)
find_program(RSVG_CONVERT rsvg-convert REQUIRED)
file(GLOB BAKER_SOURCES CONFIGURE_DEPENDS tools/baker/*.cpp)
add_executable(baker ${BAKER_SOURCES})
target_compile_options(baker PRIVATE -O2 -fno-sanitize=all)
target_link_options(baker PRIVATE -fno-sanitize=all)
target_link_libraries(baker PRIVATE fmt::fmt pugixml::pugixml Threads::Threads PkgConfig::PNG)

# Each folder becomes a sheet, also those that a hotel brings. Bubbles show items, so these share one, and many bubbles
# are drawn in one piece.
file(GLOB ART CONFIGURE_DEPENDS ${CONTENT}/art/* ${CONTENT}/hotels/*/art/*)
list(REMOVE_ITEM ART ${CONTENT}/art/items)
set(SHEETS)
foreach(folders IN LISTS ART)
  get_filename_component(sheet ${folders} NAME)
  if(sheet STREQUAL hud)
    list(APPEND folders ${CONTENT}/art/items)
  endif()
  set(drawings)
  foreach(folder IN LISTS folders)
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${folder}/*.svg)
    list(APPEND drawings ${found})
  endforeach()
  if(NOT drawings)
    continue()
  endif()
  # The list is a dependency too, so that a drawing taken away also leaves its sheet.
  file(CONFIGURE OUTPUT ${BAKING}/${sheet}.txt CONTENT "${drawings}")
  set(index ${BAKED}/sheets/${sheet}.xml)
  add_custom_command(
    OUTPUT ${index}
    COMMAND baker ${BAKED}/sheets ${BAKING}/${sheet} ${folders}
    DEPENDS baker ${drawings} ${BAKING}/${sheet}.txt
    COMMENT "Drawing the sheet ${sheet}")
  list(APPEND BAKED_FILES ${index})
  list(APPEND SHEETS ${sheet})
endforeach()

add_custom_command(
  OUTPUT ${BAKED}/icon.png
  COMMAND ${RSVG_CONVERT} ${CONTENT}/art/icon.svg -o ${BAKED}/icon.png
  DEPENDS ${CONTENT}/art/icon.svg
  COMMENT "Drawing the window's icon")
list(APPEND BAKED_FILES ${BAKED}/icon.png)

include(cmake/sounds.cmake)

function(bake_copy source target)
  add_custom_command(
    OUTPUT ${BAKED}/${target}
    COMMAND ${CMAKE_COMMAND} -E copy ${source} ${BAKED}/${target}
    DEPENDS ${source}
    COMMENT "Copying ${target}")
  set(BAKED_FILES ${BAKED_FILES} ${BAKED}/${target} PARENT_SCOPE)
endfunction()

set(FONTS
    quicksand/Quicksand-Medium.ttf
    quicksand/Quicksand-Bold.ttf
    noto/NotoSans-Regular.ttf
    noto/NotoSans-Bold.ttf
    noto/NotoSansArabic-Bold.ttf
    noto/NotoSansDevanagari-Bold.ttf
    noto/NotoSansHebrew-Bold.ttf
    noto/NotoSansThai-Bold.ttf)
foreach(font IN LISTS FONTS)
  find_file(path ${font} PATHS /usr/share/fonts/truetype /usr/share/fonts NO_CACHE)
  if(NOT path)
    message(FATAL_ERROR "The font ${font} is missing: install the packages fonts-quicksand and fonts-noto-core.")
  endif()
  get_filename_component(name ${font} NAME)
  bake_copy(${path} fonts/${name})
  unset(path)
endforeach()

file(GLOB_RECURSE PLAIN_FILES CONFIGURE_DEPENDS RELATIVE ${CONTENT} ${CONTENT}/*)
list(FILTER PLAIN_FILES EXCLUDE REGEX "^(art|sounds|hotels/[^/]+/art)/")
foreach(file IN LISTS PLAIN_FILES)
  bake_copy(${CONTENT}/${file} ${file})
endforeach()

file(GLOB_RECURSE forgotten ${BAKED}/*)
list(REMOVE_ITEM forgotten ${BAKED_FILES})
foreach(sheet IN LISTS SHEETS)
  list(FILTER forgotten EXCLUDE REGEX "/sheets/${sheet}-[12]x-[0-9]+\\.png$")
endforeach()
if(forgotten)
  file(REMOVE ${forgotten})
endif()

add_custom_target(content ALL DEPENDS ${BAKED_FILES})
