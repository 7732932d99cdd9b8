#!/usr/bin/env python3
"""unplaced.py: lists the components and templates that no player meets, and the scenes for whoever works on the game in
which they stand.

What players meet begins with all other scenes, and with what is sold, won or set up in settings and remote configs.
Whatever those files name is followed: templates, graphs, lists of windows, what lies about, what quests give. What code
names counts as met, too: nothing here knows when that code runs.
"""
import json
import pathlib
import re

root = pathlib.Path(__file__).parent.parent
content = root / "content"
# Scenes for whoever works on the game. All others are met by players.
workshops = {"DrumScene", "EffectsShowcase", "GuardScene", "HuntingGround", "MechanicsScene", "TestScene"}
followed = ["templates", "graphs", "clips", "animators", "settings/windows"]


def strings(value):
    """All texts in it, its keys too: a component's name is a key."""
    if isinstance(value, dict):
        for key, inner in value.items():
            yield key
            yield from strings(inner)
    elif isinstance(value, list):
        for inner in value:
            yield from strings(inner)
    elif isinstance(value, str):
        yield value


def reach(names, files):
    """The names that stand in these files, and in those they name."""
    seen, waiting = set(), list(names)
    while waiting:
        name = waiting.pop()
        if name not in seen:
            seen.add(name)
            for path in files.get(name, []):
                waiting += strings(json.loads(path.read_text()))
    return seen


files = {}
for folder in followed:
    for path in sorted((content / folder).rglob("*.json")):
        files.setdefault(path.stem, []).append(path)
scenes = {path.stem: path for path in sorted((content / "scenes").glob("*.json"))}
source = "\n".join(
    path.read_text() for folder in ["engine", "game"] for path in sorted((root / folder).rglob("*")) if path.is_file())
components = re.findall(r"^REGISTER_COMPONENT\((\w+)\)", source, re.M)
templates = [path.stem for path in sorted((content / "templates").rglob("*.json"))]
named_by_code = set(re.findall(r'"(\w+)"', source)) & set(templates)
named_by_code |= {name for name in templates if "-" in name}  # kind and value: see AssetCatalogProvider
configs = [
    path for folder in ["settings", "resources"] for path in sorted((content / folder).rglob("*.json"))
    if path.stem != "ItemSprites"]  # every item has a picture


def held(scene):
    return reach(strings(json.loads(scenes[scene].read_text())), files)


met = set().union(*(held(scene) for scene in scenes if scene not in workshops))
met |= reach(named_by_code, files)
met |= reach([name for path in configs for name in strings(json.loads(path.read_text()))], files)
met |= set(re.findall(r"\bAdd<(\w+)>", source))
tried = {scene: held(scene) for scene in scenes if scene in workshops}
for title, names in [("Components", components), ("Templates", templates)]:
    missing = sorted(name for name in names if name not in met)
    print(f"{title}: {len(missing)} of {len(names)}")
    for name in missing:
        places = [scene for scene in tried if name in tried[scene]]
        print(f"  {name}" + (f"  ({', '.join(places)})" if places else ""))
