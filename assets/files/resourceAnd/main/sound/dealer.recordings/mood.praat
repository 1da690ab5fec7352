# Gives a recording another mood: the same voice, but higher or lower, livelier or flatter, and quicker or slower. Its
# end rises or falls by some semitones, and what is said highest is also said longer, by STRESS.
#
#     praat --run mood.praat FROM.wav TO.wav HEIGHT RANGE ENDING LENGTH STRESS

form Mood
    text from
    text to
    real height 1.03
    real range 0.65
    real ending 0
    real length 1.06
    real stress 1
endform
recording = Read from file: from$
mono = Convert to mono
total = Get total duration
pitch = noprogress To Pitch: 0, 100, 450
usual = Get quantile: 0, 0, 0.5, "Hertz"
highest = Get time of maximum: 0, 0, "Hertz", "parabolic"
selectObject: mono
manipulation = noprogress To Manipulation: 0.01, 100, 450
tier = Extract pitch tier
points = Get number of points
begin = Get time from index: 1
end = Get time from index: points
Formula: "usual * height * (self / usual) ^ range"
Formula: "self * 2 ^ (ending / 12 * max (0, (x - begin) / (end - begin) * 2.5 - 1.5))"
plusObject: manipulation
Replace pitch tier
selectObject: manipulation
duration = Extract duration tier
@lengthen: 0, 1
@lengthen: highest - 0.1, 1
@lengthen: highest - 0.05, stress
@lengthen: highest + 0.05, stress
@lengthen: highest + 0.1, 1
@lengthen: total, 1
plusObject: manipulation
Replace duration tier
selectObject: manipulation
Get resynthesis (overlap-add)
Save as WAV file: to$

procedure lengthen: .time, .factor
    Add point: .time, length * .factor
endproc
