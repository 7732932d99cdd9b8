"""The music that compose.py writes into content/audio. A theme is a row of parts. Each names its chords and who plays
which line; a line is one word a step, bars between "|":
    D5 a note, - held on, . silence, o a stroke of a drum or a snip of the shears
    1 3 5 7 notes of the chord, in the octave above the instrument's lowest; its root wherever a chord begins
    x the whole chord, each voice moving as little as it can; < leads to the next root from a step below
A line shorter than its part is repeated. Two chords in a bar share it. A part with "*0.7" is so much quieter. A theme's event has to stand in its bank already.

The gardener's motif is in every theme: fifth, third, fourth, a breath, down to the leading note, home. Where one sneaks,
the only drum is a pair of shears: nothing may sound like steps, which a player has to hear.
"""

# As content/audio has them, and: the lowest note of what follows the chords; octaves by which written notes are moved;
# steps after which a faint echo comes; how loud notes are that begin between the beats.
instruments = {
    "marimba": {"soft": 0.75, "wave": "Triangle", "attack": 0.008, "decay": 0.3, "release": 0.25, "cutoff": 2400, "volume": 0.4},
    "log": {"soft": 0.75, "octaves": -1, "wave": "Triangle", "attack": 0.008, "decay": 0.4, "release": 0.25, "cutoff": 1200, "volume": 0.46},
    "clarinet": {"low": "G4", "wave": "Square", "attack": 0.04, "release": 0.14, "cutoff": 1000, "wobble": 4.5, "wobblePitch": 0.08, "volume": 0.2},
    "bassoon": {"low": "G3", "octaves": -1, "wave": "Square", "attack": 0.03, "release": 0.12, "cutoff": 520, "wobble": 4, "wobblePitch": 0.06, "volume": 0.27},
    "flute": {"wave": "Sine", "attack": 0.09, "release": 0.3, "wobble": 4, "wobbleVolume": 0.2, "volume": 0.17},
    "horn": {"octaves": -1, "wave": "Saw", "attack": 0.05, "release": 0.15, "cutoff": 900, "wobble": 5, "wobblePitch": 0.08, "volume": 0.26},
    "bell": {"low": "A5", "echo": 1, "wave": "Sine", "attack": 0.004, "decay": 0.4, "release": 0.5, "volume": 0.14},
    "celesta": {"soft": 0.8, "wave": "Sine", "attack": 0.004, "decay": 0.5, "release": 0.4, "volume": 0.26},
    "glass": {"low": "C5", "wave": "Sine", "attack": 0.5, "release": 0.7, "volume": 0.019},
    "harp": {"low": "C4", "soft": 0.7, "wave": "Triangle", "attack": 0.006, "decay": 0.35, "release": 0.3, "cutoff": 1800, "volume": 0.13},
    "pluck": {"low": "F3", "wave": "Triangle", "attack": 0.006, "decay": 0.13, "release": 0.12, "cutoff": 1500, "volume": 0.16},
    "pulse": {"low": "E3", "soft": 0.6, "wave": "Saw", "attack": 0.006, "decay": 0.12, "release": 0.08, "cutoff": 1100, "volume": 0.2},
    "pad": {"low": "F3", "wave": "Triangle", "attack": 0.35, "release": 0.6, "cutoff": 800, "volume": 0.062},
    "bass": {"low": "C2", "wave": "Triangle", "attack": 0.012, "decay": 0.7, "release": 0.05, "cutoff": 700, "volume": 0.42},
    "shears": {"low": "C4", "wave": "Noise", "attack": 0.003, "decay": 0.015, "release": 0.02, "volume": 0.12},
    "drum": {"low": "G1", "wave": "Sine", "attack": 0.003, "decay": 0.09, "release": 0.08, "volume": 0.55},
}

# Lines that any theme may use, by the steps of its bars.
common = {
    8: {
        "reply": ". . . . . . . . | . . . . 3 . 1 .",
        "drops": ". . . . . . 5 . | . . 3 . . . . . | . . . . 1 . . . | . . . . . . . .",
        "slow": "1 - - - . . . .",
        "pace": "1 - - . 5 - . .",
        "walk": "1 - . . 5 - . . | 1 - . . 5 - . <",
        "chop": ". . x . . . x .",
        "held": "x - - - - - - -",
        "ripple": "1 . 5 . 3 . 5 .",
        "snip": ". . . . . . . . | . . . . o o . .",
    },
    6: {
        "reply": ". . . . . . | . . . . . . | . . . . . . | . . 3 . 1 .",
        "slow": "1 - - - - .",
        "walk": "1 - . . 5 .",
        "pah": ". . x . x .",
        "held": "x - - - - -",
        "ripple": "1 . 5 . 3 .",
        "snip": ". . . . . . | . . o o . .",
    },
}

themes = {
    # The menu: an evening at the garden gate, in A minor and C major.
    "event:/Themes/MainMenu/MenuTheme": {
        "bank": "MainMenuTheme", "step": 0.27, "volume": 0.95,
        "chords": {
            "gate": "Am E7 | Am | Dm G7 | C | F | Am | Dm | E7",
            "path": "Am | F | C | G | Am | F | Dm | E7",
            "tree": "C | G | Am | Em | F | C | Dm | G7",
            "window": "F | Em | Dm | C | F | Em | Dm | E7",
        },
        "lines": {
            "gardener": """E5 . C5 D5 . . G#4 . | A4 - - - . . . . | F5 . D5 E5 . . B4 . | C5 - - - . . . . |
                           A5 - - G5 F5 - C5 - | E5 - - - C5 - - . | D5 - F5 - A5 - F5 - | E5 - - - G#4 - B4 -""",
            "path": """E5 - . A4 C5 . B4 A4 | C5 - . F4 A4 . G4 F4 | G4 - . E4 G4 . C5 D5 | B4 - - . D5 . G4 . |
                       E5 - . A4 C5 . E5 G5 | F5 - . C5 A4 . C5 F5 | A5 - F5 . D5 . F5 . | E5 - - - G#4 . B4 .""",
            "tree": """G5 - E5 - C5 - E5 - | D5 - - - . . B4 D5 | E5 - C5 - A4 - C5 - | B4 - - - . . G4 B4 |
                       C5 - A4 - C5 - F5 - | E5 - - - G5 - - . | F5 - - E5 D5 - A4 - | B4 - - - D5 - G4 .""",
            "window": """A4 - - - - - C5 - | B4 - - - G4 - - . | A4 - - - - - F4 - | G4 - - - E4 - - . |
                         C5 - - - F5 - - - | E5 - - - B4 - - - | D5 - - - A4 - D5 - | G#4 - - - B4 - - -""",
        },
        "parts": """
            gate        bell=gardener glass=held bass=slow
            path        marimba=path pad=held bass=walk
            tree        clarinet=tree pluck=chop pad=held bass=walk
            gate        marimba=gardener clarinet=reply pluck=chop bass=pace
            window*0.6  flute=window harp=ripple bass=slow
            path        marimba=path pad=held pluck=chop bass=walk
            tree        flute=tree harp=ripple pad=held bass=walk
            gate        bassoon=gardener bell=reply glass=held bass=pace""",
    },
    # The city and the laboratory: an evening stroll in D minor past people who mustn't look up.
    "event:/Themes/VevoDozoVavarTheme": {
        "bank": "VevoDozoVavar", "step": 0.27, "volume": 0.72,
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
        },
        "parts": """
            descent    marimba=gardener clarinet=reply bass=pace
            circle     marimba=stroll pluck=chop bass=walk shears=snip
            bridge     clarinet=skip pad=held bass=walk
            circle     bell=drops pluck=chop bass=walk shears=snip
            dream*0.6  flute=dream pad=held bass=slow
            descent    bassoon=gardener glass=held bass=pace
            circle     marimba=stroll pad=held pluck=chop bass=walk shears=snip
            bridge     marimba=skip pad=held bass=walk shears=snip""",
    },
    # The gardener's old house in the city, a museum that nobody visits: his motif in major, on a music box.
    "event:/Themes/ZovuBaseNeighbourHouseTheme": {
        "bank": "VevoDozoVavar", "step": 0.32, "volume": 0.75,
        "chords": {
            "museum": "F C7 | F | Gm D7 | Gm | Bb | F | Gm | C7",
            "portrait": "Dm | A7 | Dm | F | Gm | Dm | Gm | A7",
            "dust": "Bb | F | Gm | Dm | Bb | F | Gm | C7",
        },
        "lines": {
            "gardener": """C5 . A4 Bb4 . . E4 . | F4 - - - . . . . | D5 . Bb4 C5 . . F#4 . | G4 - - - . . . . |
                           F5 - - - D5 - Bb4 - | C5 - - - A4 - - . | Bb4 - D5 - G5 - D5 - | E5 - - - C5 - - .""",
            "portrait": """A4 - - - D5 - F5 - | E5 - - - C#5 - - . | D5 - - - F5 - A5 - | C5 - - - - - . . |
                           Bb4 - - - D5 - G5 - | F5 - - - D5 - - . | D5 - - - Bb4 - G4 - | A4 - - - C#5 - E5 -""",
            "dust": """D5 - - - - - F5 - | C5 - - - - - . . | Bb4 - - - - - D5 - | A4 - - - - - . . |
                       F5 - - - - - D5 - | C5 - - - A4 - - - | G4 - - - Bb4 - - - | C5 - - - - - . .""",
            "box": ". . 5 . 3 . . . | . . 3 . 5 . . .",
        },
        "parts": """
            museum    celesta=gardener glass=held bass=slow
            portrait  clarinet=portrait harp=ripple bass=slow
            museum    celesta=gardener bell=box pad=held bass=pace
            dust*0.6  flute=dust glass=held bass=slow
            portrait  celesta=portrait pad=held bass=pace
            museum    bassoon=gardener bell=box glass=held bass=slow
            dust      celesta=dust harp=ripple pad=held bass=pace""",
    },
    # The laboratory's orangery, where nothing grew from forty worlds' seeds: glass and slow ripples in A minor.
    "event:/RoviZav/RoviZavOrangeryTheme": {
        "bank": "RoviZav", "step": 0.3, "volume": 0.82,
        "chords": {
            "panes": "Am | F | C | G | Am | F | Dm | E7",
            "seeds": "Am E7 | Am | Dm A7 | Dm | F | C | Dm | E7",
            "frost": "Fmaj7 | Am | Fmaj7 | Am | Dm | Am | Fmaj7 | E7",
        },
        "lines": {
            "panes": """E5 - - - . . D5 C5 | A4 - - - . . . . | G4 - - - . . C5 E5 | D5 - - - . . . . |
                        E5 - - - . . G5 E5 | C5 - - - . . . . | A4 - D5 - F5 - - - | E5 - - - - - . .""",
            "gardener": """E5 . C5 D5 . . G#4 . | A4 - - - . . . . | A5 . F5 G5 . . C#5 . | D5 - - - . . . . |
                           C5 - - - F5 - - . | E5 - - - G5 - - . | F5 - D5 - A4 - - - | G#4 - - - B4 - - .""",
            "frost": """A5 . . . . . . . | . . E5 . . . . . | C5 . . . . . . . | . . . . E5 . . . |
                        F5 . . . . . . . | . . C5 . . . . . | A4 . . . . . . . | . . . . B4 . . .""",
        },
        "parts": """
            panes      flute=panes harp=ripple bass=slow
            seeds      bell=gardener glass=held bass=slow
            panes      flute=panes harp=ripple pad=held bass=pace
            frost*0.7  celesta=frost glass=held bass=slow
            seeds      clarinet=gardener harp=ripple bass=pace
            panes      celesta=panes pad=held harp=ripple bass=pace
            frost*0.8  bell=drops pad=held bass=slow""",
    },
    # Street and house at night: on tiptoe in C major, swung.
    "event:/Themes/Level1/LevelOneTheme": {
        "bank": "House", "step": 0.3, "swing": True, "volume": 0.76,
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
            "answer": ". . . . . . . . | . . 3 . 1 . . .",
        },
        "parts": """
            stairs     marimba=gardener clarinet=answer bass=pace
            tiptoe     marimba=tiptoe pluck=chop bass=walk shears=snip
            shadow     bassoon=shadow glass=held bass=slow
            tiptoe     bell=answer pluck=chop bass=walk shears=snip
            night*0.7  bell=stars pad=held bass=slow
            stairs     bassoon=gardener bell=answer glass=held bass=pace
            tiptoe     marimba=tiptoe pad=held pluck=chop bass=walk shears=snip""",
    },
    # The basement: a slow waltz in A minor, with drips.
    "event:/Themes/Level2/LevelTwoTheme": {
        "bank": "Basement", "step": 0.36, "steps": 6, "volume": 0.8,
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
        },
        "parts": """
            waltz      bassoon=gardener bell=reply bass=slow
            steps      log=steps bass=walk shears=snip
            lamp       bassoon=lamp glass=held bass=slow
            steps      bell=reply pluck=pah bass=walk shears=snip
            water*0.6  bell=drips pad=held bass=slow
            waltz      log=gardener bassoon=reply glass=held bass=walk
            lamp       flute=lamp pad=held bass=slow
            steps      log=steps glass=held bass=walk shears=snip""",
    },
    # The space port: wide cold halls in E minor, and machines that idle.
    "event:/Themes/Level3/LevelThreeTheme": {
        "bank": "Greenhouse", "step": 0.31, "volume": 0.72,
        "chords": {
            "gate": "Em B7 | Em | Am E7 | Am | C | G | Am | B7",
            "hall": "Em | Em | C | D | Em | G | Am | B7",
            "void": "C | G | Am | Em | C | G | Am | B7",
        },
        "lines": {
            "gardener": """B4 . G4 A4 . . D#4 . | E4 - - - . . . . | E5 . C5 D5 . . G#4 . | A4 - - - . . . . |
                           G4 - - - C5 - E5 - | D5 - - - B4 - - . | C5 - E5 - A4 - C5 - | B4 - - - D#5 - - .""",
            "hall": """E5 . B4 . G4 . . . | G4 . F#4 . E4 . . . | G4 . C5 . E5 . . . | D5 . A4 . F#4 . . . |
                       E5 . G5 . B5 . A5 G5 | D5 . G5 . B4 . . . | C5 . E5 . A5 . G5 E5 | F#5 . D#5 . B4 - - .""",
            "void": """G5 - - - - - E5 - | D5 - - - - - . . | C5 - - - - - E5 - | B4 - - - - - . . |
                       E5 - - - G5 - - - | B4 - - - D5 - - - | C5 - - - A4 - - - | B4 - - - F#4 - - -""",
        },
        "parts": """
            hall      marimba=hall pad=held bass=slow
            gate      bassoon=gardener bell=reply glass=held bass=pace
            hall      marimba=hall pluck=chop bass=walk shears=snip
            void*0.6  flute=void pad=held bass=slow
            gate      log=gardener clarinet=reply pluck=chop bass=walk
            void*0.8  bell=drops harp=ripple glass=held bass=slow
            hall      marimba=hall pad=held pluck=chop bass=walk shears=snip""",
    },
    # The greenhouse: a lullaby for the trees in rows, a waltz in C major. The tune of the first tree that is planted.
    "event:/Level3/ThemeGreenHouse": {
        "bank": "Greenhouse", "step": 0.3, "steps": 6, "volume": 0.68,
        "chords": {
            "rows": "C | G | Am | F | Dm | G | C | G7",
            "swing": "F | C | F | C | Dm | Am | D7 | G7",
            "evening": "Am E7 | Am | Dm A7 | Dm | F | C | Dm | G7",
        },
        "lines": {
            "tree": """E5 - - - G5 - | B4 - - - D5 - | C5 - - - E5 - | A4 - - - - . |
                       F5 - - - A5 - | G5 - - - D5 - | E5 - - - C5 - | D5 - - - - .""",
            "swing": """A4 - C5 - F5 - | E5 - - - G4 - | A4 - C5 - F5 - | G5 - - - - . |
                        F5 - D5 - A4 - | C5 - - - E5 - | F#5 - D5 - A4 - | B4 - - - - .""",
            "gardener": """E5 . C5 D5 . G#4 | A4 - - - . . | A5 . F5 G5 . C#5 | D5 - - - . . |
                           C5 - - - F5 - | E5 - - - G5 - | F5 - D5 - A4 - | B4 - - - - .""",
        },
        "parts": """
            rows         flute=tree harp=ripple bass=slow
            swing        celesta=swing pad=held bass=walk
            rows         clarinet=tree pluck=pah bass=walk
            evening*0.7  bassoon=gardener glass=held bass=walk
            rows         celesta=tree harp=ripple bass=slow
            swing        flute=swing pluck=pah pad=held bass=walk
            evening      clarinet=gardener harp=ripple glass=held bass=walk
            rows         flute=tree bell=reply pad=held harp=ripple bass=walk""",
    },
    # The flight: onward in E minor. Nobody walks here, so it may have a drum.
    "event:/Themes/Level4/LevelFourTheme": {
        "bank": "Space", "step": 0.19, "volume": 0.92,
        "chords": {
            "course": "Em | Em | C | D | Em | G | C | B7",
            "stars": "G | D | Em | C | G | D | Am | B7",
            "gate": "Em B7 | Em | Am E7 | Am | C | G | Am | B7",
            "drift": "C | G | Am | Em | C | G | Am | B7",
        },
        "lines": {
            "course": """E5 - - B4 - - D5 E5 | G5 - - F#5 E5 - B4 - | C5 - - G4 - - C5 D5 | F#5 - E5 - D5 - A4 - |
                         E5 - - B4 - - E5 F#5 | G5 - A5 - B5 - G5 - | E5 - - C5 - - G5 E5 | F#5 - D#5 - B4 - - -""",
            "stars": """D5 - - - B4 - D5 - | A4 - - - - - F#4 A4 | B4 - - - G4 - B4 - | C5 - - - - - E5 - |
                        D5 - - - G5 - B5 - | A5 - - - F#5 - D5 - | E5 - - - C5 - A4 - | B4 - - - D#5 - F#5 -""",
            "gardener": """B5 . G5 A5 . . D#5 . | E5 - - - . . . . | E5 . C5 D5 . . G#4 . | A4 - - - . . . . |
                           G5 - - - E5 - C5 - | D5 - - - B4 - - . | C5 - E5 - A5 - E5 - | F#5 - - - D#5 - - .""",
            "drift": """G5 - - - - - E5 - | D5 - - - - - . . | C5 - - - - - E5 - | B4 - - - - - . . |
                        E5 - - - G5 - - - | B4 - - - D5 - - - | C5 - - - A4 - - - | B4 - - - F#4 - - -""",
            "run": "1 1 5 1 3 1 5 3",
            "beat": "o . . . . . o . | o . . o . . . .",
            "tick": ". . o . . . o .",
        },
        "parts": """
            course     horn=course pulse=run bass=walk drum=beat
            stars      flute=stars pad=held pulse=run bass=walk drum=beat shears=tick
            gate       marimba=gardener clarinet=reply pulse=run bass=pace
            course     horn=course pad=held pulse=run bass=walk drum=beat shears=tick
            drift*0.7  flute=drift harp=ripple glass=held bass=slow
            gate       horn=gardener bell=reply pad=held bass=pace drum=beat
            stars      clarinet=stars pulse=run bass=walk drum=beat shears=tick
            drift*0.8  bell=drops pad=held harp=ripple bass=slow
            course     horn=course marimba=course pad=held pulse=run bass=walk drum=beat shears=tick""",
    },
}
