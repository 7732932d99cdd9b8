#!/usr/bin/env bash
# fuzz.sh [SECONDS]: feeds the readers of outside data with anything, until one fails or the time is up.
set -euo pipefail
cd "$(dirname "$0")/.."
. tools/setup.sh
build Fuzz fuzz
mkdir -p build/fuzz/corpus
number=4
for text in content/resources/RemoteConfigs/*.json; do
    for kind in $((number += 1)) $((number + 40)); do
        { printf "\\x$(printf %x "$kind")" && cat "$text"; } >build/fuzz/corpus/"$kind-$(basename "$text")"
    done
done
kind=0
for folder in $(LC_ALL=C ls content); do # one sample of each kind of content
    for text in $(find "content/$folder" -name '*.json' -size -8k | LC_ALL=C sort | head -3); do
        { printf "\\x03\\x$(printf %x $kind)" && cat "$text"; } >build/fuzz/corpus/"content-$(basename "$text")"
    done
    kind=$((kind + 1))
done
exec build/fuzz/fuzz -max_total_time="${1:-60}" -timeout=10 -detect_leaks=0 -rss_limit_mb=2048 -malloc_limit_mb=512 -max_len=20000 \
    -close_fd_mask=1 -artifact_prefix=build/fuzz/ build/fuzz/corpus
