#!/usr/bin/env python3
"""compose.py: writes the long themes below into content/audio and names notes of a tune that rub with their chord.

A theme is a row of parts. Each names its chords and who plays which line; a line is one word a step, bars between "|":
    D5 a note, - held on, . silence, o a snip of the shears
    1 3 5 7 notes of the chord, in the octave above the instrument's lowest; its root wherever a chord begins
    x the whole chord, each voice moving as little as it can; < leads to the next root from a step below
A line shorter than its part is repeated. Two chords in a bar share it. A theme's event has to stand in its bank already.

The gardener's motif is in every theme: fifth, third, fourth, a breath, down to the leading note, home.
"""
import itertools
import json
import pathlib
import re

# As content/audio has them, and: the lowest note of what follows the chords; octaves by which written notes are moved;
# steps after which a faint echo comes. None sounds like steps, which a player has to hear: the only drum is a pair of shears.
instruments = {
    "marimba": {"wave": "Triangle", "attack": 0.008, "decay": 0.3, "release": 0.25, "cutoff": 2400, "volume": 0.4},
    "log": {"octaves": -1, "wave": "Triangle", "attack": 0.008, "decay": 0.4, "release": 0.25, "cutoff": 1200, "volume": 0.46},
    "clarinet": {"low": "G4", "wave": "Square", "attack": 0.04, "release": 0.14, "cutoff": 1000, "wobble": 4.5, "wobblePitch": 0.08, "volume": 0.2},
    "bassoon": {"low": "G3", "octaves": -1, "wave": "Square", "attack": 0.03, "release": 0.12, "cutoff": 520, "wobble": 4, "wobblePitch": 0.06, "volume": 0.27},
    "flute": {"wave": "Sine", "attack": 0.09, "release": 0.3, "wobble": 4, "wobbleVolume": 0.2, "volume": 0.13},
    "bell": {"low": "A5", "echo": 1, "wave": "Sine", "attack": 0.004, "decay": 0.4, "release": 0.5, "volume": 0.14},
    "glass": {"low": "C5", "wave": "Sine", "attack": 0.5, "release": 0.7, "volume": 0.019},
    "pluck": {"low": "F3", "wave": "Triangle", "attack": 0.006, "decay": 0.13, "release": 0.12, "cutoff": 1500, "volume": 0.16},
    "pad": {"low": "F3", "wave": "Triangle", "attack": 0.35, "release": 0.6, "cutoff": 800, "volume": 0.075},
    "bass": {"low": "C2", "wave": "Triangle", "attack": 0.012, "decay": 0.7, "release": 0.05, "cutoff": 700, "volume": 0.42},
    "shears": {"low": "C4", "wave": "Noise", "attack": 0.003, "decay": 0.015, "release": 0.02, "volume": 0.12},
}

themes = {
    # The city: an evening stroll in D minor past people who mustn't look up.
    "event:/Themes/VevoDozoVavarTheme": {
        "bank": "VevoDozoVavar", "step": 0.27, "volume": 1.2,
        "chords": {
            "descent": "Dm A7 | Dm | C G7 | C | Gm | Dm | E7 | A7",
            "circle": "Dm A7 | Dm | Gm | C7 | F | Bb | Gm | A7",
            "bridge": "F | C | Gm | Dm | Bb | F | Gm | A7",
            "dream": "Bb | F7 | Bb | Bb | Gm | D7 | Gm | A7",
        },
        "lines": {
            "gardener": """A5 . F5 G5 . . C#5 . | D5 - - . . . . . | G5 . E5 F5 . . B4 . | C5 - - . . . . . |
                           Bb4 - - . D5 - - . | A4 - - . . . . . | E5 . D5 . G#4 . B4 . | A4 - - . . . . .""",
            "stroll": """A5 . F5 G5 . . C#5 . | D5 - - . . . F5 . | D5 - . Bb4 . G4 . . | E5 - . C5 . Bb4 . . |
                         A4 . C5 . F5 - . . | D5 . Bb4 . F5 - . . | Bb4 . D5 . G5 - F5 . | E5 - D5 . C#5 - . .""",
            "skip": """C5 - - . A4 . C5 . | E5 - - - . . C5 . | D5 - - . Bb4 . D5 . | F5 - - - . . D5 . |
                       F5 . . D5 . . Bb4 . | A4 . . C5 . . F5 . | D5 . . Bb4 . . G4 . | C#5 - - . E5 . . .""",
            "dream": """F5 - - - D5 - - - | Eb5 - - - A4 - - - | Bb4 - - - - - . . | . . . . . . . . |
                        D5 - - - Bb4 - - - | C5 - - - F#4 - - - | G4 - - - - - . . | . . . . C#5 . E5 .""",
            "reply": ". . . . . . . . | . . . . 3 . 1 .",
            "drops": ". . . . . . 5 . | . . 3 . . . . . | . . . . 1 . . . | . . . . . . . .",
            "slow": "1 - - - . . . .",
            "pace": "1 - - . 5 - . .",
            "walk": "1 - . . 5 - . . | 1 - . . 5 - . <",
            "chop": ". . x . . . x .",
            "held": "x - - - - - - -",
            "snip": ". . . . . . . . | . . . . o o . .",
        },
        "parts": """
            descent  marimba=gardener clarinet=reply bass=pace
            circle   marimba=stroll pluck=chop bass=walk shears=snip
            bridge   clarinet=skip pad=held bass=walk
            circle   bell=drops pluck=chop bass=walk shears=snip
            dream    flute=dream pad=held bass=slow
            descent  bassoon=gardener glass=held bass=pace
            circle   marimba=stroll pad=held pluck=chop bass=walk shears=snip
            bridge   marimba=skip pad=held bass=walk shears=snip""",
    },
    # Street and house at night: on tiptoe in C major, swung.
    "event:/Themes/Level1/LevelOneTheme": {
        "bank": "House", "step": 0.3, "swing": True, "volume": 0.8,
        "chords": {
            "stairs": "C G7 | C | Dm A7 | Dm | Em B7 | Em | Dm G7 | C",
            "tiptoe": "C | C#dim | Dm | G7 | C | A7 | D7 | G7",
            "shadow": "Am | E7 | Am | Am | F | C | Dm | G7",
            "night": "C | C | F | Fm | C | A7 | Dm | G7",
        },
        "lines": {
            "gardener": """G5 . E5 F5 . . B4 . | C5 - . . . . . . | A5 . F5 G5 . . C#5 . | D5 - . . . . . . |
                           B5 . G5 A5 . . D#5 . | E5 - . . . . . . | F5 . D5 . B4 . G4 . | C5 - . . . . . .""",
            "tiptoe": """E5 . . G4 . C5 . . | E5 . . G4 . Bb4 . . | F5 . . A4 . D5 . . | F5 - . D5 . B4 . . |
                         E5 . G5 . . E5 C5 . | C#5 . E5 . . G5 E5 . | F#5 . A5 . . F#5 D5 . | G5 - . . F5 . D5 .""",
            "shadow": """A4 - - - C5 - - . | B4 - - - G#4 - - . | A4 - - . C5 . E5 . | E5 - - - - . . . |
                         F5 - - - C5 - - . | E5 - - - C5 - - . | D5 - - . F5 . D5 . | B4 - - - D5 . . .""",
            "stars": """. . G5 . E5 . . . | . . . . . . . . | . . A5 . F5 . . . | . . Ab5 . F5 . . . |
                        . . G5 . E5 . . . | . . . . C#5 . . . | D5 - . . F5 . . . | . . D5 . B4 . . .""",
            "reply": ". . . . . . . . | . . 3 . 1 . . .",
            "slow": "1 - - - . . . .",
            "pace": "1 - - . 5 - . .",
            "walk": "1 - . . 5 - . . | 1 - . . 5 - . <",
            "chop": ". . x . . . x .",
            "held": "x - - - - - - -",
            "snip": ". . . . . . . . | . . . . o o . .",
        },
        "parts": """
            stairs  marimba=gardener clarinet=reply bass=pace
            tiptoe  marimba=tiptoe pluck=chop bass=walk shears=snip
            shadow  bassoon=shadow glass=held bass=slow
            tiptoe  bell=reply pluck=chop bass=walk shears=snip
            night   bell=stars pad=held bass=slow
            stairs  bassoon=gardener bell=reply glass=held bass=pace
            tiptoe  marimba=tiptoe pad=held pluck=chop bass=walk shears=snip""",
    },
    # The basement: a slow waltz in A minor, with drips.
    "event:/Themes/Level2/LevelTwoTheme": {
        "bank": "Basement", "step": 0.36, "steps": 6, "volume": 1.28,
        "chords": {
            "waltz": "Am | E7 | Am | Am | C | G7 | C | E7",
            "steps": "Am | E7 | Am | A7 | Dm | Am | F7 | E7",
            "lamp": "F | C | F | C | Dm | Am | Dm | E7",
            "water": "Am | Am | F | F | Dm | Dm | E7 | E7",
        },
        "lines": {
            "gardener": """E5 . C5 D5 . . | G#4 - . . . . | A4 - - - . . | . . . . . . |
                           G5 . E5 F5 . . | B4 - . . . . | C5 - - - . . | B4 - . . G#4 .""",
            "steps": """. . A4 . C5 . | . . B4 . G#4 . | . . A4 . E5 . | C#5 - - . . . |
                        . . D5 . F5 . | . . E5 . C5 . | . . C5 . Eb5 . | E5 - - - . .""",
            "lamp": """A4 - - - C5 - | G4 - - - - . | A4 - - - C5 - | E5 - - - - . |
                       A4 - - - D5 - | C5 - - - E5 - | F5 - - - D5 - | B4 - - - - .""",
            "drips": """E6 . . . . . | . . . . . . | . . . . C6 . | . . . . . . |
                        A5 . . . . . | . . F5 . . . | . . . . B5 . | . . G#5 . . .""",
            "reply": ". . . . . . | . . . . . . | . . . . . . | . . 3 . 1 .",
            "slow": "1 - - - - .",
            "walk": "1 - . . 5 .",
            "pah": ". . x . x .",
            "held": "x - - - - -",
            "snip": ". . . . . . | . . o o . .",
        },
        "parts": """
            waltz  bassoon=gardener bell=reply bass=slow
            steps  log=steps bass=walk shears=snip
            lamp   bassoon=lamp glass=held bass=slow
            steps  bell=reply pluck=pah bass=walk shears=snip
            water  bell=drips pad=held bass=slow
            waltz  log=gardener bassoon=reply glass=held bass=walk
            lamp   flute=lamp pad=held bass=slow
            steps  log=steps glass=held bass=walk shears=snip""",
    },
}

names = "C C# D D# E F F# G G# A A# B".split()
qualities = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "dim": (0, 3, 6, 9)}


def pitch(name):  # in half steps: "C4" is 48
    return "C D EF G A B".index(name[0]) + name.count("#") - name.count("b") + 12 * int(name[-1])


def note(pitch):
    return names[pitch % 12] + str(pitch // 12)


def chord(name):  # its notes as half steps above C, the root first
    root, quality = re.fullmatch("([A-G][#b]?)(.*)", name).groups()
    return [(pitch(root + "0") + step) % 12 for step in qualities[quality]]


def above(low, step):
    return low + (step - low) % 12


def voices(tones, low, before):  # three of its notes, of four the third and seventh among them
    chosen = [three for three in itertools.combinations(tones, 3) if len(tones) == 3 or {tones[1], tones[3]} <= set(three)]
    ways = [sorted(above(low + shift, step) for step in three) for three in chosen for shift in range(5)]
    ways = [way for way in ways if min(way[1] - way[0], way[2] - way[1]) > 2]  # no two side by side
    return min(ways, key=lambda way: sum(abs(a - b) for a, b in zip(way, before or way)))


def bars(text, steps, what):
    found = [bar.split() for bar in text.split("|")]
    for number, bar in enumerate(found, 1):
        assert len(bar) == steps, f"{what}, bar {number}: {len(bar)} steps instead of {steps}"
    return sum(found, [])


def compose(event, theme):
    steps = theme.get("steps", 8)
    harmony, parts = [], []  # each step's chord and where it began; each part's first step, length and lines
    for row in theme["parts"].split("\n")[1:]:
        plan, *players = row.split()
        first = len(harmony)
        for bar in theme["chords"][plan].split("|"):
            each = bar.split()
            for name in each:
                harmony += [(name, len(harmony))] * (steps // len(each))
        lines = dict(player.split("=") for player in players)
        assert lines.keys() <= instruments.keys(), f"{event}: no such instrument in \"{row.strip()}\""
        parts.append((first, len(harmony) - first, lines))

    tones = []
    for player, settings in instruments.items():
        settings = dict(settings)
        low = pitch(settings.pop("low", "C4"))
        octaves, echo = settings.pop("octaves", 0), settings.pop("echo", 0)
        words, way, last = [], None, "."
        for first, length, lines in parts:
            line = bars(theme["lines"][lines[player]], steps, lines[player]) if player in lines else ["."]
            for i in range(first, first + length):
                word = line[(i - first) % len(line)]
                tuned = chord(harmony[i][0])
                begins = harmony[i] != harmony[i - 1]
                if word == "-" and last == "x" and begins:
                    word = "x"
                last = last if word == "-" else word
                if word == "o":
                    word = note(low)
                elif word == "<":
                    root = above(low, chord(harmony[(i + 1) % len(harmony)][0])[0])
                    rubs = any((root - 1 - step) % 12 in (1, 11) for step in tuned)
                    word = note(root - (2 if rubs else 1))
                elif word == "x":
                    way = voices(tuned, low, way)
                    word = "+".join(map(note, way))
                elif word.isdigit():
                    word = note(above(low, tuned[0 if begins else "1357".index(word)]))
                elif word not in "-.":
                    if i % (4 if steps == 8 else steps) == 0 and pitch(word) % 12 not in tuned:
                        print(f"{event}: {player}, bar {i // steps + 1}: {word} rubs with {harmony[i][0]}")
                    word = note(pitch(word) + 12 * octaves)
                words.append(word)
        if set(words) == {"."}:
            continue
        beat = theme["step"]
        if theme.get("swing"):  # the first of two steps lasts twice as long as the second
            words = sum(([a, "." if a == "." else "-", b] for a, b in zip(words[::2], words[1::2])), [])
            beat = round(beat * 2 / 3, 4)
        tone = {**settings, "beat": beat, "notes": " ".join(words).rstrip(" .")}
        tones.append(tone)
        if echo:
            tones.append({**tone, "start": round(echo * theme["step"], 3), "volume": round(tone["volume"] * 0.35, 3)})
    length = round(len(harmony) * theme["step"], 3)
    head = {"bus": "bus:/Themes", "kind": "Looping", "length": length, "volume": theme["volume"], "parameters": {"gamePaused": {"volume": 0.3}}}
    return json.dumps(head)[:-1] + ', "tones": [\n      ' + ",\n      ".join(map(json.dumps, tones)) + "\n    ]}"


for event, theme in themes.items():
    file = pathlib.Path(__file__).parent.parent / "content/audio" / (theme["bank"] + ".json")
    text = file.read_text()
    start = text.index(f'"{event}": ') + len(event) + 4
    end = text.index("\n    ]}", start) + len("\n    ]}")
    file.write_text(text[:start] + compose(event, theme) + text[end:])
