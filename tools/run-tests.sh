#!/usr/bin/env bash
# run-tests.sh PROGRAM [NAME]: runs the tests on all cores, prints what failed and a closing count.
set -u
program=$1 name=${2:-}
shards=$(nproc)
export ASAN_SYMBOLIZER_PATH=/usr/bin/llvm-symbolizer-16 UBSAN_OPTIONS=print_stacktrace=1
# Little memory kept back after frees: eight shards run side by side.
export ASAN_OPTIONS=quarantine_size_mb=32:malloc_context_size=10:intercept_tls_get_addr=0 # else the search for leaks now and then breaks off at the very end
logs=$(mktemp -d)
trap 'rm -rf "$logs"' EXIT
for ((i = 0; i < shards; i++)); do # each with saves and preferences of its own
    XDG_DATA_HOME=$logs/data$i GTEST_TOTAL_SHARDS=$shards GTEST_SHARD_INDEX=$i "$program" --gtest_brief=1 ${name:+--gtest_filter="*$name*"} \
        >"$logs/$i" 2>&1 &
    pids[i]=$!
done
passed=0 failed=0
for ((i = 0; i < shards; i++)); do
    wait "${pids[i]}"
    code=$?
    broken=$(grep -c '^\[  FAILED  \] .* ms)$' "$logs/$i")
    fine=$(sed -n 's/^\[  PASSED  \] \([0-9]*\) tests\?\.$/\1/p' "$logs/$i")
    [ "$code" != 0 ] && [ "$broken" = 0 ] && broken=1 # died on the way
    passed=$((passed + ${fine:-0})) failed=$((failed + broken))
    [ "$code" = 0 ] || cat "$logs/$i"
done
echo "$passed passed, $failed failed"
[ "$failed" = 0 ] && [ "$passed" != 0 ]
