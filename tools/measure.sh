# Sourced by hunt.sh and games.sh with what they were asked for: runs their program once for each combination, JOBS=4 at
# a time, and prints a table. Names that fit $isFirst are for the first column, modes for the second, others for the third.
set -euo pipefail
shopt -s extglob
cd "$(dirname "$0")/.."
. tools/setup.sh
build Release "$program" >&2
chosen=() modes=() others=()
for each; do
    case $each in
        Normal | Hard | Insane) modes+=("$each") ;;
        $isFirst) chosen+=("$each") ;;
        *) others+=("$each") ;;
    esac
done
[ ${#chosen[@]} = 0 ] || firsts=("${chosen[@]}")
[ ${#modes[@]} != 0 ] || modes=(Normal Hard Insane)
[ ${#others[@]} = 0 ] || thirds=("${others[@]}")
echo "$title"
for first in "${firsts[@]}"; do
    for mode in "${modes[@]}"; do
        printf "$first $mode %s\n" "${thirds[@]}"
    done
done | xargs -P "${JOBS:-4}" -L 1 sh -c '"$0" "$@" 2>/dev/null || echo "$2 $3 $4 failed"' "build/release/$program" "$tries" | sort
