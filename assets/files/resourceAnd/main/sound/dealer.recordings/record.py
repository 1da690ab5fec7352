#!/usr/bin/env python3
"""record.py MODEL VOICES: speaks those phrases of phrases.txt that have no recording yet.

To have one spoken anew, delete its recording. MODEL and VOICES are the two files that the documentation of kokoro-onnx
names. Python needs some packages for it:

    python3 -m venv build/voice
    build/voice/bin/pip install kokoro-onnx pyloudnorm soundfile soxr
    build/voice/bin/python PATH/record.py MODEL VOICES"""
import pathlib
import sys

try:
    import numpy as np
    import pyloudnorm
    import soundfile
    import soxr
    from kokoro_onnx import Kokoro
except ImportError:
    sys.exit(__doc__)

RATE = 44100
LOUDNESS = -16.0  # LUFS
PEAK = 10 ** (-2 / 20)


def phrases(file):
    """A name on a line of its own, and the words under it, indented."""
    name = ""
    for line in file.read_text(encoding="utf-8").splitlines():
        if line.startswith(" "):
            yield name, line.strip()
        elif line and line[0] != "#":
            name = line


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


def trim(samples):
    hop = RATE // 200
    heard = np.flatnonzero(strength(samples, hop) > -42)
    samples = samples[max(0, heard[0] * hop - RATE // 50) : (heard[-1] + 1) * hop + RATE // 12].copy()
    fade_in, fade_out = np.linspace(0, 1, RATE // 100), np.linspace(1, 0, RATE // 16)
    samples[: len(fade_in)] *= fade_in
    samples[-len(fade_out) :] *= fade_out
    return samples


def brighten(samples):
    """Raises what tells consonants apart on a small speaker, 4 dB around 3.2 kHz."""
    return pyloudnorm.IIRfilter(4.0, 0.7, 3200.0, RATE, "peaking").apply_filter(samples)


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


def level(samples):
    repeated = np.tile(samples, (3 * RATE // len(samples) + 1, 1))  # a word alone is too short to be measured
    samples = samples * 10 ** ((LOUDNESS - pyloudnorm.Meter(RATE).integrated_loudness(repeated)) / 20)
    # Where a peak is too high, it is turned down softly, from 6 ms before it to 6 ms after.
    reach = RATE * 6 // 1000
    gain = PEAK / np.maximum(np.abs(samples).max(axis=1), PEAK)
    around = np.lib.stride_tricks.sliding_window_view(np.pad(gain, 2 * reach, constant_values=1), 2 * reach + 1)
    smooth = np.convolve(around.min(axis=1), np.full(2 * reach + 1, 1 / (2 * reach + 1)), "valid")
    return samples * smooth[:, np.newaxis]


def main(model, voices):
    folder = pathlib.Path(__file__).parent
    missing = [(name, words) for name, words in phrases(folder / "phrases.txt") if not (folder / f"{name}.mp3").exists()]
    if not missing:
        return print("All phrases have a recording.")
    voice = Kokoro(model, voices)
    for name, words in missing:
        samples, rate = say(voice, words)
        samples = trim(brighten(soxr.resample(samples, rate, RATE)))
        both = level(soften(np.column_stack([samples, samples])))
        soundfile.write(folder / f"{name}.mp3", both, RATE, bitrate_mode="VARIABLE", compression_level=0.2)
        print(name, words)


if __name__ == "__main__":
    main(*sys.argv[1:]) if len(sys.argv) == 3 else sys.exit(__doc__)
