# Tunes are written as ABC text, effects as lines of arguments for sox; both become Ogg files.
find_program(ABC2MIDI abc2midi REQUIRED)
find_program(FLUIDSYNTH fluidsynth REQUIRED)
find_program(SOX sox REQUIRED)
find_file(SOUND_FONT TimGM6mb.sf2 PATHS /usr/share/sounds/sf2 REQUIRED)

set(SOUNDS ${CONTENT}/sounds)
file(MAKE_DIRECTORY ${BAKED}/sounds ${BAKING}/sounds)

set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${SOUNDS}/jingles.txt ${SOUNDS}/effects.txt)

# Plays an ABC file. Its loudest moment gets the given decibels. With a loop, in seconds, what still rings at its end
# sounds over its start; without one, its start comes softly enough not to click.
function(bake_tune name tune loop decibels)
  set(part ${BAKING}/sounds/${name})
  set(sound ${BAKED}/sounds/${name}.ogg)
  if(loop)
    set(mix -m "|${SOX} ${part}.wav -p trim 0 ${loop}" "|${SOX} ${part}.wav -p trim ${loop}")
    set(ending trim 0 ${loop} norm ${decibels})
  else()
    set(mix ${part}.wav)
    set(ending norm -1 silence 1 0.001 1% reverse silence 1 0.01 0.4% fade 0.05 reverse fade 0.002 norm ${decibels})
  endif()
  add_custom_command(
    OUTPUT ${sound}
    COMMAND ${ABC2MIDI} ${tune} -o ${part}.mid -silent
    COMMAND ${FLUIDSYNTH} -q -n -i -g 0.5 -r 44100 -F ${part}.wav ${SOUND_FONT} ${part}.mid
    COMMAND ${SOX} ${mix} -C 5 ${sound} ${ending}
    DEPENDS ${tune}
    COMMENT "Playing ${name}"
    VERBATIM)
  set(BAKED_FILES ${BAKED_FILES} ${sound} PARENT_SCOPE)
endfunction()

file(GLOB TUNES CONFIGURE_DEPENDS ${SOUNDS}/*.abc)
foreach(tune IN LISTS TUNES)
  get_filename_component(name ${tune} NAME_WE)
  file(STRINGS ${tune} loop REGEX "^% loop ")
  string(REPLACE "% loop " "" loop "${loop}")
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${tune})
  file(STRINGS ${tune} decibels REGEX "^% loudest ")
  string(REPLACE "% loudest " "" decibels "${decibels}")
  if(NOT decibels)
    set(decibels -6)
  endif()
  bake_tune(${name} ${tune} "${loop}" ${decibels})
endforeach()

file(STRINGS ${SOUNDS}/jingles.txt JINGLES REGEX "^[a-z]")
foreach(jingle IN LISTS JINGLES)
  string(REGEX MATCH "^([a-z0-9-]+): ([0-9]+) (-[0-9]+ )?(.*)$" matched "${jingle}")
  if(NOT matched)
    message(FATAL_ERROR "content/sounds/jingles.txt: expected 'name: instrument [decibels] notes' in '${jingle}'")
  endif()
  set(name ${CMAKE_MATCH_1})
  string(STRIP "${CMAKE_MATCH_3}" decibels)
  if(NOT decibels)
    set(decibels -6)
  endif()
  set(tune ${BAKING}/sounds/${name}.abc)
  file(CONFIGURE OUTPUT ${tune} @ONLY CONTENT
       "X:1\nM:none\nL:1/8\nQ:1/4=120\n%%MIDI program ${CMAKE_MATCH_2}\nK:C\n${CMAKE_MATCH_4} |\n")
  bake_tune(${name} ${tune} "" ${decibels})
endforeach()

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
