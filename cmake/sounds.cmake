# Tunes are written as ABC text, effects as lines of arguments for sox; both become Ogg files.
find_program(ABC2MIDI abc2midi REQUIRED)
find_program(FLUIDSYNTH fluidsynth REQUIRED)
find_program(SOX sox REQUIRED)
find_file(SOUND_FONT TimGM6mb.sf2 PATHS /usr/share/sounds/sf2 REQUIRED)

set(SOUNDS ${CONTENT}/sounds)
file(MAKE_DIRECTORY ${BAKED}/sounds ${BAKING}/sounds)

file(GLOB TUNES CONFIGURE_DEPENDS ${SOUNDS}/*.abc)
foreach(tune IN LISTS TUNES)
  get_filename_component(name ${tune} NAME_WE)
  set(part ${BAKING}/sounds/${name})
  set(sound ${BAKED}/sounds/${name}.ogg)

  # "% loop 64" names the seconds after which a tune starts again: what still rings then sounds over its start.
  file(STRINGS ${tune} loop REGEX "^% loop ")
  string(REPLACE "% loop " "" loop "${loop}")
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${tune})
  if(loop)
    set(mix -m "|${SOX} ${part}.wav -p trim 0 ${loop}" "|${SOX} ${part}.wav -p trim ${loop}")
    set(ending trim 0 ${loop} norm -3)
  else()
    set(mix ${part}.wav)
    set(ending reverse silence 1 0.01 0.2% fade 0.05 reverse norm -3)
  endif()
  add_custom_command(
    OUTPUT ${sound}
    COMMAND ${ABC2MIDI} ${tune} -o ${part}.mid -silent
    COMMAND ${FLUIDSYNTH} -q -n -i -g 0.5 -r 44100 -F ${part}.wav ${SOUND_FONT} ${part}.mid
    COMMAND ${SOX} ${mix} -C 5 ${sound} ${ending}
    DEPENDS ${tune}
    COMMENT "Playing ${name}"
    VERBATIM)
  list(APPEND BAKED_FILES ${sound})
endforeach()

set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${SOUNDS}/effects.txt)
file(STRINGS ${SOUNDS}/effects.txt EFFECTS REGEX "^[a-z]")
foreach(effect IN LISTS EFFECTS)
  string(REGEX MATCH "^([a-z0-9-]+): (.*)$" matched "${effect}")
  if(NOT matched)
    message(FATAL_ERROR "content/sounds/effects.txt: expected 'name: arguments' in '${effect}'")
  endif()
  set(name ${CMAKE_MATCH_1})
  set(sound ${BAKED}/sounds/${name}.ogg)
  separate_arguments(arguments UNIX_COMMAND "${CMAKE_MATCH_2}")
  list(TRANSFORM arguments REPLACE "^OUT$" "${sound}")
  add_custom_command(
    OUTPUT ${sound}
    COMMAND ${SOX} -R ${arguments}
    COMMENT "Playing ${name}"
    VERBATIM)
  list(APPEND BAKED_FILES ${sound})
endforeach()
