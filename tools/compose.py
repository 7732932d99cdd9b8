#!/usr/bin/env python3
"""compose.py: writes the music of scores.py into content/audio, and names notes that rub: those of a tune with the chord
on its beats, and any two a half step apart that sound together for a quarter or longer.
"""
import itertools
import json
import pathlib
import re

from scores import common, instruments, themes

names = "C C# D D# E F F# G G# A A# B".split()
qualities = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11), "dim": (0, 3, 6, 9)}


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


def only(words, chosen):  # the notes that begin at the chosen steps
    result, plays = [], False
    for i, word in enumerate(words):
        plays = plays if word == "-" else word != "." and chosen(i)
        result.append(word if plays else ".")
    return result


def play(event, player, steps, harmony, parts, lines):  # what an instrument plays in each step
    low, octaves = pitch(instruments[player].get("low", "C4")), instruments[player].get("octaves", 0)
    words, way, last = [], None, "."
    for first, length, players in parts:
        line = bars(lines[players[player]], steps, players[player]) if player in players else ["."]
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
    return words


def compare(event, steps, harmony, played):  # names what sounds a half step apart, unless the chord is meant so
    sounding = []
    for player, words in played.items():
        now = []
        for i, word in enumerate(words):
            now = now if word == "-" else [] if word == "." else word.split("+")
            sounding += [(i, player, each) for each in now]
    together = {}
    for i, several in itertools.groupby(sorted(sounding), lambda each: each[0]):
        for (_, a, first), (_, b, second) in itertools.combinations(several, 2):
            if (pitch(first) - pitch(second)) % 12 in (1, 11) and not {pitch(first) % 12, pitch(second) % 12} <= set(chord(harmony[i][0])):
                together.setdefault((a, first, b, second), []).append(i)
    for (a, first, b, second), when in together.items():
        for i in when:
            if i - 1 not in when and i + 1 in when:
                print(f"{event}: bar {i // steps + 1}: {first} of the {a} rubs with {second} of the {b}")


def compose(event, theme):
    steps = theme.get("steps", 8)
    harmony, loudness, parts = [], [], []  # each step's chord and where it began; each part's first step, length and lines
    for row in theme["parts"].split("\n")[1:]:
        plan, *players = row.split()
        plan, _, volume = plan.partition("*")
        first = len(harmony)
        for bar in theme["chords"][plan].split("|"):
            each = bar.split()
            for name in each:
                harmony += [(name, len(harmony))] * (steps // len(each))
        loudness += [float(volume or 1)] * (len(harmony) - first)
        players = dict(player.split("=") for player in players)
        assert players.keys() <= instruments.keys(), f"{event}: no such instrument in \"{row.strip()}\""
        parts.append((first, len(harmony) - first, players))

    lines = common[steps] | theme["lines"]
    played = {player: play(event, player, steps, harmony, parts, lines) for player in instruments}
    compare(event, steps, harmony, {player: words for player, words in played.items() if player not in ("shears", "drum")})
    tones = []
    for player, words in played.items():
        settings = {name: value for name, value in instruments[player].items() if name not in ("low", "octaves", "echo", "soft")}
        soft, echo = instruments[player].get("soft", 1), instruments[player].get("echo", 0)
        beat = theme["step"]

        loud = [round(each * (soft if i % (steps // 2) else 1), 3) for i, each in enumerate(loudness)]
        for volume in sorted(set(loud), reverse=True):  # a tone has one volume
            notes = only(words, lambda i: loud[i] == volume)
            if set(notes) == {"."}:
                continue
            length = beat
            if theme.get("swing"):  # the first of two steps lasts twice as long as the second
                notes = sum(([a, "." if a == "." else "-", b] for a, b in zip(notes[::2], notes[1::2])), [])
                length = round(beat * 2 / 3, 4)
            tone = {**settings, "volume": round(settings["volume"] * volume, 3), "beat": length, "notes": " ".join(notes).rstrip(" .")}
            tones.append(tone)
            if echo:
                tones.append({**tone, "start": round(echo * beat, 3), "volume": round(tone["volume"] * 0.35, 3)})
    length = round(len(harmony) * theme["step"], 3)
    head = {"bus": "bus:/Themes", "kind": "Looping", "length": length, "volume": theme["volume"], "parameters": {"gamePaused": {"volume": 0.3}}}
    return json.dumps(head)[:-1] + ', "tones": [\n      ' + ",\n      ".join(map(json.dumps, tones)) + "\n    ]}"


for event, theme in themes.items():
    file = pathlib.Path(__file__).parent.parent / "content/audio" / (theme["bank"] + ".json")
    text = file.read_text()
    start = text.index(f'"{event}": ') + len(event) + 4
    end = text.index("\n    ]}", start) + len("\n    ]}")
    file.write_text(text[:start] + compose(event, theme) + text[end:])
