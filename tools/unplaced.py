#!/usr/bin/env python3
"""unplaced.py: lists the components and templates that no player meets, each under the reason that unplaced.txt gives,
and names what has neither a place nor a reason.

What players meet begins with the scenes of the story, and with what is sold, won or set up in settings and remote
configs. Whatever those files name is followed: templates, graphs, windows, what lies about, what quests give.
What code names or makes counts as met, too, and so does what others are derived from. What whoever works on the game
has for himself isn't listed as long as one of his scenes holds it.
"""
import json
import pathlib
import re
import sys

root = pathlib.Path(__file__).parent.parent
content = root / "content"
# Scenes for whoever works on the game. All others are met by players.
workshops = {"DrumScene", "EffectsShowcase", "GuardScene", "HuntingGround", "MechanicsScene", "TestScene"}
followed = ["templates", "graphs"]
# Settings that say how a thing looks or what it needs, not where there is one.
unplacing = {
    "keys", "keyType", "material", "mesh", "needItemType", "needLeftItem", "needRightItem", "sprite", "tag", "texture",
    "uid"}


def texts(value):
    """What the values of settings name."""
    if isinstance(value, dict):
        for key, inner in value.items():
            if key not in unplacing:
                yield from texts(inner)
    elif isinstance(value, list):
        for inner in value:
            yield from texts(inner)
    elif isinstance(value, str):
        yield value


def named(value):
    """The components, templates and graphs that a file names. What its objects are called is no such name."""
    if isinstance(value, list):
        for inner in value:
            yield from named(inner)
    elif not isinstance(value, dict):
        return
    elif "nodes" in value:
        yield from texts(value)
    else:
        yield from filter(None, (value.get("template"), value.get("include")))
        for component in value.get("components", []):
            yield from component
            yield from texts(component)
        for key in ["objects", "children"]:
            yield from named(value.get(key, []))
        yield from named(list(value.get("parts", {}).values()))


def reach(names, files):
    """The names that stand in these files, and in those they name."""
    seen, waiting = set(), list(names)
    while waiting:
        name = waiting.pop()
        if name not in seen:
            seen.add(name)
            for path in files.get(name, []):
                waiting += named(json.loads(path.read_text()))
    return seen


def read_reasons(path):
    """The reason of each name. A reason stands at the margin, the names that it holds for are indented below it."""
    reasons = {}
    for line in path.read_text().splitlines():
        if line.startswith(" "):
            reasons.update(dict.fromkeys(line.split(), reason))
        elif line and not line.startswith("#"):
            reason = line
    return reasons


files = {}
for folder in followed:
    for path in sorted((content / folder).rglob("*.json")):
        files.setdefault(path.stem, []).append(path)
scenes = {path.stem: path for path in sorted((content / "scenes").glob("*.json"))}
sources = {
    path.relative_to(root): path.read_text()
    for folder in ["engine", "game"] for path in sorted((root / folder).rglob("*")) if path.is_file()}
source = "\n".join(sources.values())
components = {
    name: path for path, text in sources.items() for name in re.findall(r"^REGISTER_COMPONENT\((\w+)\)", text, re.M)}
templates = {path.stem: path.relative_to(content) for path in sorted((content / "templates").rglob("*.json"))}

named_by_code = set(re.findall(r'"(\w+)"', source)) & set(templates)
named_by_code |= {name for name in templates if "-" in name}  # kind and value: see AssetCatalogProvider
numbered = tuple(re.findall(r'"(\w+)" \+ std::to_string', source))
named_by_code |= {name for name in templates if name.rstrip("0123456789") in numbered}
configs = [
    path for folder in ["settings", "resources"] for path in sorted((content / folder).rglob("*.json"))
    if path.stem not in ("ItemSprites", "ItemsConfig")]  # every item stands there


def held(scene):
    return reach(named(json.loads(scenes[scene].read_text())), files)


met = set().union(*(held(scene) for scene in scenes if scene not in workshops))
met |= reach(named_by_code, files)
met |= reach([name for path in configs for name in texts(json.loads(path.read_text()))], files)
met |= set(re.findall(r"\bAdd<(\w+)>", source))
bases = re.findall(r"^\s*BOOST_DESCRIBE_CLASS\(\s*(\w+), \(([^)]*)\)", source, re.M)
for _ in range(4):  # bases of bases
    met |= {base for name, those in bases if name in met for base in re.findall(r"\w+", those)}
tried = set().union(*(held(scene) for scene in workshops))
own = {name for name, path in components.items() if path.parts[:2] == ("game", "devtools")}
own |= {name for name, path in templates.items() if path.parts[1] in ("devtools", "test")}
met |= own & tried

reasons = read_reasons(pathlib.Path(__file__).with_suffix(".txt"))
unexplained = []
for title, names in [("Components", components), ("Templates", templates)]:
    missing = sorted(name for name in names if name not in met)
    unexplained += [name for name in missing if name not in reasons]
    print(f"{title}: {len(missing)} of {len(names)}")
    for reason in dict.fromkeys(reasons.values()):
        if those := [name for name in missing if reasons.get(name) == reason]:
            print(f"  {reason}\n    {', '.join(those)}")
if unexplained:
    print("Neither place nor reason:", ", ".join(unexplained))
if idle := sorted(name for name in reasons if name in met or name not in components and name not in templates):
    print("A reason, but a place or no file:", ", ".join(idle))
sys.exit(bool(unexplained or idle))
