# Makes a second take out of a recording: the same voice, which falls less at the end and takes a little more time.
#
#     praat --run retake.praat FROM.wav TO.wav

form Files
    text from
    text to
endform
recording = Read from file: from$
mono = Convert to mono
pitch = To Pitch: 0, 120, 400
mean = Get quantile: 0, 0, 0.5, "Hertz"
selectObject: mono
manipulation = To Manipulation: 0.01, 120, 400
tier = Extract pitch tier
Formula: string$(mean * 1.03) + " * (self / " + string$(mean) + ") ^ 0.65"
plusObject: manipulation
Replace pitch tier
selectObject: manipulation
duration = Extract duration tier
Add point: 0, 1.06
plusObject: manipulation
Replace duration tier
selectObject: manipulation
Get resynthesis (overlap-add)
Convert to stereo
Save as WAV file: to$
