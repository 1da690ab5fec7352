#!/usr/bin/env python3
"""record.py MODEL VOICES: speaks those phrases of phrases.txt that have no recording yet.

To have one spoken anew, delete its recording. MODEL and VOICES are the two files that the documentation of kokoro-onnx
names. It needs the program praat, and some packages of Python:

    python3 -m venv build/voice
    build/voice/bin/pip install kokoro-onnx pyloudnorm soundfile soxr
    build/voice/bin/python PATH/record.py MODEL VOICES"""
import pathlib
import subprocess
import sys
import tempfile
from typing import NamedTuple

try:
    import numpy as np
    import pyloudnorm
    import soundfile
    import soxr
    from kokoro_onnx import Kokoro
except ImportError:
    sys.exit(__doc__)

RATE = 44100
PEAK = 10 ** (-2 / 20)


class Mood(NamedTuple):
    height: float = 1.0
    range: float = 1.0  # how far the voice goes up and down, 0 is monotonous
    ending: float = 0.0  # how far it rises at the end
    length: float = 1.0
    stress: float = 1.0  # how much longer its highest moment is
    effort: float = 0.0  # how much brighter it is, in decibels
    sharpness: float = 0.0  # how much more its consonants are heard, in decibels
    closeness: float = 0.0  # how much further her mouth closes for a vowel, in decibels
    loudness: float = -20.5  # LUFS


MOODS = {
    "plain": Mood(),
    "lively": Mood(height=1.06, range=1.2, ending=1.5, length=0.98, stress=1.15, effort=0.5),
    "welcoming": Mood(height=1.07, range=1.2, ending=2.5, stress=1.15, effort=0.5),
    "inviting": Mood(height=1.03, range=1.05, ending=-1, length=1.03),
    "asking": Mood(height=1.05, range=1.1, ending=5, stress=1.1),
    "thrilled": Mood(height=1.24, range=1.35, ending=2, length=0.98, stress=1.35, effort=3, loudness=-20),
    "glad": Mood(height=1.12, range=1.2, ending=1, stress=1.2, effort=1.5),
    "sorry": Mood(height=0.91, range=0.75, ending=-1, length=1.06, effort=-2.5, loudness=-21),
    "tense": Mood(height=0.95, range=0.85, ending=1.5, length=1.03, effort=-1),
    "relieved": Mood(height=1.04, range=1.15, stress=1.1, effort=0.5),
}


def phrases(file):
    """A name and a mood on a line of their own, with what differs in that mood, and the words under them, indented."""
    for line in file.read_text(encoding="utf-8").splitlines():
        if line.startswith(" "):
            yield name, mood, line.strip()
        elif line and line[0] != "#":
            name, mood, *changes = line.split()
            mood = MOODS[mood]._replace(**dict(zip(changes[::2], map(float, changes[1::2]))))


def strength(samples, hop):
    """In decibels under the loudest moment."""
    power = np.square(samples[: len(samples) // hop * hop]).reshape(-1, hop).mean(axis=1)
    return 10 * np.log10(power / power.max() + 1e-12)


def say(voice, words):
    if " " in words:
        return voice.create(words, voice="af_heart", speed=1.05, trim=False)
    # A word alone comes out hasty and flat: it is said at a sentence's end, and cut off at the pause before it.
    samples, rate = voice.create("And here it is: " + words.lower(), voice="af_heart", speed=1.0, trim=False)
    hop = rate // 400
    heard = np.flatnonzero(strength(samples, hop) > -40)
    pause = np.diff(heard).argmax()
    return samples[(heard[pause + 1] - 12) * hop :], rate


def feel(samples, mood):
    if mood[:6] == MOODS["plain"][:6]:
        return samples
    with tempfile.TemporaryDirectory() as folder:
        plain, changed = f"{folder}/plain.wav", f"{folder}/changed.wav"
        soundfile.write(plain, samples / 2, RATE)  # a higher voice may have higher peaks
        script = pathlib.Path(__file__).parent / "mood.praat"
        subprocess.run(["praat", "--run", script, plain, changed, *map(str, mood[:5])], check=True)
        samples, _ = soundfile.read(changed)
    # Who is moved speaks with a brighter voice, and who is sorry with a duller one.
    return pyloudnorm.IIRfilter(mood.effort, 0.7, 1800.0, RATE, "high_shelf").apply_filter(samples)


def trim(samples):
    hop = RATE // 200
    heard = np.flatnonzero(strength(samples, hop) > -42)
    samples = samples[max(0, heard[0] * hop - RATE // 50) : (heard[-1] + 1) * hop + RATE // 12].copy()
    fade_in, fade_out = np.linspace(0, 1, RATE // 100), np.linspace(1, 0, RATE // 16)
    samples[: len(fade_in)] *= fade_in
    samples[-len(fade_out) :] *= fade_out
    return samples


def brighten(samples, sharpness):
    """Raises what tells consonants apart on a small speaker, 4 dB around 3.2 kHz, and what is above by the sharpness."""
    samples = pyloudnorm.IIRfilter(4.0, 0.7, 3200.0, RATE, "peaking").apply_filter(samples)
    return pyloudnorm.IIRfilter(sharpness, 0.7, 3500.0, RATE, "high_shelf").apply_filter(samples)


def close(samples, closeness):
    """Keeps a short vowel from being taken for an A over the music: less of an open mouth is heard, and more below."""
    for frequency, width, share in [(780.0, 1.5, -1.0), (470.0, 1.5, 0.6), (1300.0, 1.0, -0.6)]:
        samples = pyloudnorm.IIRfilter(share * closeness, width, frequency, RATE, "peaking").apply_filter(samples)
    return samples


def soften(samples):
    """Turns down what hisses, from 4.5 kHz on, where it comes within 8 dB of the loudest moment."""
    size, hop = 512, 128
    window = np.sqrt(np.hanning(size + 1)[:-1])[:, np.newaxis]
    padded = np.pad(samples, ((size, size + -len(samples) % hop), (0, 0)))
    starts = range(0, len(padded) - size + 1, hop)
    spectra = np.array([np.fft.rfft(padded[at : at + size] * window, axis=0) for at in starts])
    power = np.square(np.abs(spectra)).sum(axis=2)
    sharp = np.clip((np.fft.rfftfreq(size, 1 / RATE) - 3500) / 1500, 0, 1)
    allowed = power.sum(axis=1).max() * 10 ** (-8 / 10)
    gain = np.sqrt(np.minimum(1, allowed / np.maximum((power * sharp).sum(axis=1), 1e-12)))
    gain = np.convolve(np.pad(gain, 1, mode="edge"), [0.25, 0.5, 0.25], "valid")
    spectra *= (1 + (gain[:, np.newaxis] - 1) * sharp)[:, :, np.newaxis]
    softened = np.zeros_like(padded)
    for at, spectrum in zip(starts, spectra):
        softened[at : at + size] += np.fft.irfft(spectrum, size, axis=0) * window * hop * 2 / size
    return softened[size : size + len(samples)]


def stand(samples):
    """Puts her behind a table: a little comes back from the felt and the walls, from both sides."""
    both = np.column_stack([samples, samples])
    dull = pyloudnorm.IIRfilter(-9.0, 0.7, 3000.0, RATE, "high_shelf").apply_filter(samples)
    for at, left, right in [(7, 8, 2), (11, 2, -7), (17, -6, 3), (23, 3, 6), (31, 5, -2), (41, -2, -4), (53, 3, 3)]:
        delay = RATE * at // 1000
        both[delay:] += np.outer(dull[:-delay], [left, right]) / 100
    return both


def level(samples, loudness):
    repeated = np.tile(samples, (3 * RATE // len(samples) + 1, 1))  # a word alone is too short to be measured
    samples = samples * 10 ** ((loudness - pyloudnorm.Meter(RATE).integrated_loudness(repeated)) / 20)
    # Where a peak is too high, it is turned down softly, from 6 ms before it to 6 ms after.
    reach = RATE * 6 // 1000
    gain = PEAK / np.maximum(np.abs(samples).max(axis=1), PEAK)
    around = np.lib.stride_tricks.sliding_window_view(np.pad(gain, 2 * reach, constant_values=1), 2 * reach + 1)
    smooth = np.convolve(around.min(axis=1), np.full(2 * reach + 1, 1 / (2 * reach + 1)), "valid")
    return samples * smooth[:, np.newaxis]


def main(model, voices):
    folder = pathlib.Path(__file__).parent
    missing = [phrase for phrase in phrases(folder / "phrases.txt") if not (folder / f"{phrase[0]}.mp3").exists()]
    if not missing:
        return print("All phrases have a recording.")
    voice = Kokoro(model, voices)
    for name, mood, words in missing:
        samples, rate = say(voice, words)
        samples = close(feel(soxr.resample(samples, rate, RATE), mood), mood.closeness)
        samples = trim(brighten(samples, mood.sharpness))
        both = level(soften(stand(samples)), mood.loudness)
        soundfile.write(folder / f"{name}.mp3", both, RATE, bitrate_mode="VARIABLE", compression_level=0.2)
        print(name, words)


if __name__ == "__main__":
    main(*sys.argv[1:]) if len(sys.argv) == 3 else sys.exit(__doc__)
