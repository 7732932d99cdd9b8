#!/usr/bin/env bash
# Lets a scripted person with human limits play the games of skill, and prints how often he wins; and so does one who
# looks at nothing.
# games.sh [GAME | MODE | Person | Blind]…: only those named. TRIES=30, JOBS=4 at a time. The whole table takes a quarter of an hour.
set -euo pipefail
cd "$(dirname "$0")/.."
. tools/setup.sh
build Release games >&2
games=() modes=() players=()
for each; do
    case $each in
        Normal | Hard | Insane) modes+=("$each") ;;
        Person | Blind) players+=("$each") ;;
        *) games+=("$each") ;;
    esac
done
[ ${#games[@]} != 0 ] || games=(Lever Crane Eavesdropping FindItem Conveyor Dendroid Robocat Bugs PoliceCameras Wires)
[ ${#modes[@]} != 0 ] || modes=(Normal Hard Insane)
[ ${#players[@]} != 0 ] || players=(Person Blind)
echo "game           mode    player  won"
for game in "${games[@]}"; do
    for mode in "${modes[@]}"; do
        printf "$game $mode %s\n" "${players[@]}"
    done
done | xargs -P "${JOBS:-4}" -L 1 sh -c 'build/release/games "$@" 2>/dev/null || echo "$2 $3 $4 failed"' games "${TRIES:-30}" | sort
