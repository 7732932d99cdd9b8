#!/usr/bin/env bash
# Lets a scripted person with human limits live in the levels on foot, and prints how he fares with the hunters.
# hunt.sh [LEVEL | MODE | HABIT]…: only those named. Habits stand in tools/hunt/HuntedPerson.h; else he just runs.
# LIVES=40 of four minutes at most, JOBS=4 at a time. The whole table takes some minutes.
program=hunt tries=${LIVES:-40} isFirst='@(Level*|ZuzeRuze|RoviZav)' thirds=(Run)
firsts=(Level1 Level2 Level3 ZuzeRuze RoviZav)
title="level     mode    habit   chases  escaped  caught  unwarned  helpless  a chase  in between  a life  did it  and escaped so"
. "$(dirname "$0")/measure.sh"
