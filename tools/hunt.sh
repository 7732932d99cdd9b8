#!/usr/bin/env bash
# Lets a scripted person with human limits live in the levels on foot, and prints how he fares with the hunters.
# hunt.sh [LEVEL | MODE | HABIT]…: only those named. Habits stand in tools/hunt/HuntedPerson.h; else he just runs.
# LIVES=40 of four minutes at most, JOBS=4 at a time. The whole table takes some minutes.
set -euo pipefail
cd "$(dirname "$0")/.."
. tools/setup.sh
build Release hunt >&2
levels=() modes=() habits=()
for each; do
    case $each in
        Level* | ZuzeRuze | RoviZav) levels+=("$each") ;;
        Normal | Hard | Insane) modes+=("$each") ;;
        *) habits+=("$each") ;;
    esac
done
[ ${#levels[@]} != 0 ] || levels=(Level1 Level2 Level3 ZuzeRuze RoviZav)
[ ${#modes[@]} != 0 ] || modes=(Normal Hard Insane)
[ ${#habits[@]} != 0 ] || habits=(Run)
echo "level     mode    habit   chases  escaped  caught  unwarned  helpless  a chase  in between  a life"
for level in "${levels[@]}"; do
    for mode in "${modes[@]}"; do
        printf "$level $mode %s\n" "${habits[@]}"
    done
done | xargs -P "${JOBS:-4}" -L 1 sh -c 'build/release/hunt "$@" 2>/dev/null || echo "$2 $3 $4 failed"' hunt "${LIVES:-40}" | sort
