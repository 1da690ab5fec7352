#pragma once

#include <string>

#include "pack/sound/Wave.h"

namespace marovell::pack {

// Plays scores one after another, and begins again after the last. The end of each rings on while the next begins, so
// that there is no seam. A score reads like this:
//
//   tempo 96            beats a minute
//   step 0.5            beats that a cell below lasts
//   swing 0.2           how late every second cell comes
//   room 0.3
//   loudness -6         than other sounds, in decibels
//
//   part A
//   force 0.6 1 0.8     how hard it is played, from its beginning to its end
//   piano volume 0.6 pan -0.2 : C4+E4+G4 - . . | B3+D4+G4 - . .
//   ride  volume 0.2          : x . x x
//
//   play A A+B          B is played together with the second A
//
// "-" lets a note go on, "." is silent, "x" is an instrument's own pitch and length, "1.1" is a little higher and as
// long as its cells, and "+" binds a chord. "(C4)" is played softly, "((C4))" more so, and "/C4" is slid into from
// below. "|" parts bars, and "%" is the bar before once more. A short line is repeated through the part. Raises an
// error when it doesn't fit in.
//
// A line may also say how much is left of a soft note, as in `soft 0.5`, how many seconds its player is `late`, how
// many its notes `ring` on, how much of them the `room` hears, and how much softer a long note begins and ends than its
// middle: `swell 0.5` is for breath and bows.
Wave playSong(const std::vector<std::string>& scores);

}  // namespace marovell::pack
