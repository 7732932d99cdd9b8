#!/usr/bin/env bash
# Lets a scripted person with human limits play the games of skill, and prints how often he wins; and so does one who
# looks at nothing.
# games.sh [GAME | MODE | Person | Blind]…: only those named. TRIES=30, JOBS=4 at a time. The whole table takes a quarter of an hour.
program=games tries=${TRIES:-30} isFirst='!(Person|Blind)' thirds=(Person Blind)
firsts=(Lever Crane Eavesdropping FindItem Conveyor Dendroid Robocat Bugs PoliceCameras Wires)
title="game           mode    player  won"
. "$(dirname "$0")/measure.sh"
