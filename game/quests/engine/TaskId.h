/*
 * Keeps the task list in one table and expands it twice, so that the enum and its reflection data
 * can't drift apart. TASK_IDS hands each name and number to whatever macro it is given as X. The
 * first pass turns the rows into enumerators, the second describes the same names to
 * Boost.Describe, which lets code walk the tasks or turn them to and from names. TASK_ID is
 * defined just before a pass and undefined right after, while TASK_IDS stays defined for whoever
 * includes this header.
 */
#pragma once

#include <boost/describe/enum.hpp>

// Every task of every quest. The numbers carry no order: that is the quest view database's.
// clang-format off
#define TASK_IDS(X) \
    X(Default, 0) \
    X(Tutorial_Quest1_Task1, 12) \
    X(Tutorial_Quest1_Task2, 13) \
    X(Tutorial_Quest1_Task3, 14) \
    X(Tutorial_Quest1_Task4, 15) \
    X(Tutorial_Quest1_Task5, 16) \
    X(Tutorial_Quest1_Task6, 17) \
    X(Tutorial_Quest1_Task7, 18) \
    X(Tutorial_Quest1_Task8, 19) \
    X(Tutorial_Quest1_Task9, 20) \
    X(Tutorial_Quest1_Task10, 21) \
    X(Tutorial_Quest1_Task11, 22) \
    X(Tutorial_Quest1_Task12, 23) \
    X(Tutorial_Quest1_Task13, 24) \
    X(Tutorial_Quest1_Task14, 25) \
    X(ZuzeRuze_Ridazizu_Quest1_Task1, 1001) \
    X(ZuzeRuze_Ridazizu_Quest1_Task2, 1002) \
    X(ZuzeRuze_Ridazizu_Quest1_Task3, 1003) \
    X(ZuzeRuze_Ridazizu_Quest1_Task4, 1004) \
    X(ZuzeRuze_Ridazizu_Quest2_Task1, 2001) \
    X(ZuzeRuze_Ridazizu_Quest2_Task2, 2002) \
    X(ZuzeRuze_Ridazizu_Quest2_Task3, 2003) \
    X(ZuzeRuze_Ridazizu_Quest2_Task4, 2004) \
    X(ZuzeRuze_Ridazizu_Quest2_Task5, 2005) \
    X(ZuzeRuze_Ridazizu_Quest2_Task6, 2006) \
    X(ZuzeRuze_Ridazizu_Quest2_Task7, 2007) \
    X(ZuzeRuze_Ridazizu_Quest2_Task8, 2008) \
    X(ZuzeRuze_Ridazizu_Quest2_Task9, 2009) \
    X(ZuzeRuze_Ridazizu_Quest2_Task10, 2010) \
    X(ZuzeRuze_Ridazizu_Quest2_Task11, 2011) \
    X(ZuzeRuze_Ridazizu_Quest2_Task12, 2012) \
    X(RoviZav_Ridazizu_Quest1_Task1, 3001) \
    X(RoviZav_Ridazizu_Quest1_Task2, 3002) \
    X(RoviZav_Ridazizu_Quest1_Task3, 3003) \
    X(RoviZav_Ridazizu_Quest1_Task4, 3004) \
    X(RoviZav_Ridazizu_Quest1_Task5, 3005) \
    X(RoviZav_Ridazizu_Quest1_Task6, 3006) \
    X(RoviZav_Ridazizu_Quest1_Task7, 3007) \
    X(RoviZav_Ridazizu_Quest1_Task8, 3008) \
    X(RoviZav_Ridazizu_Quest1_Task9, 3009) \
    X(RoviZav_Ridazizu_Quest1_Task10, 3010) \
    X(RoviZav_Ridazizu_Quest1_Task11, 3011) \
    X(RoviZav_Ridazizu_Quest1_Task12, 3012) \
    X(RoviZav_Ridazizu_Quest1_Task13, 3013) \
    X(RoviZav_Ridazizu_Quest1_Task14, 3014) \
    X(Level1_Ridazizu_Quest1_Task1, 17001) \
    X(Level1_Ridazizu_Quest1_Task2, 17002) \
    X(Level1_Ridazizu_Quest1_Task3, 17003) \
    X(Level1_Ridazizu_Quest1_Task4, 17004) \
    X(Level1_Ridazizu_Quest1_Task5, 17005) \
    X(Level1_Ridazizu_Quest1_Task6, 17006) \
    X(Level1_Ridazizu_Quest1_Task7, 17007) \
    X(Level1_Ridazizu_Quest1_Task8, 17008) \
    X(Level1_Ridazizu_Quest1_Task9, 17009) \
    X(Level1_Ridazizu_Quest1_Task10, 17010) \
    X(Level1_Ridazizu_Quest1_Task11, 17011) \
    X(Level1_Ridazizu_Quest1_Task12, 17012) \
    X(Level1_Ridazizu_Quest1_Task13, 17013) \
    X(Level1_Razad_Quest1_Task1, 20001) \
    X(Level1_Razad_Quest1_Task2, 20002) \
    X(Level1_Razad_Quest1_Task3, 20003) \
    X(Level1_Razad_Quest1_Task4, 20004) \
    X(Level2_Ridazizu_Quest1_Task1, 18001) \
    X(Level2_Ridazizu_Quest1_Task2, 18002) \
    X(Level2_Ridazizu_Quest1_Task3, 18003) \
    X(Level2_Ridazizu_Quest1_Task4, 18004) \
    X(Level2_Ridazizu_Quest1_Task5, 18005) \
    X(Level2_Ridazizu_Quest1_Task6, 18006) \
    X(Level2_Ridazizu_Quest1_Task7, 18007) \
    X(Level2_Ridazizu_Quest1_Task8, 18008) \
    X(Level2_Ridazizu_Quest1_Task9, 18009) \
    X(Level2_Ridazizu_Quest1_Task10, 18010) \
    X(Level2_Ridazizu_Quest1_Task11, 18011) \
    X(Level2_Ridazizu_Quest1_Task12, 18012) \
    X(Level3_Ridazizu_Quest1_Task1, 19001) \
    X(Level3_Ridazizu_Quest1_Task2, 19002) \
    X(Level3_Ridazizu_Quest1_Task3, 19003) \
    X(Level3_Ridazizu_Quest1_Task4, 19004) \
    X(Level1_Rovere_Quest1_Task1, 22001) \
    X(Level1_Rovere_Quest1_Task2, 22002) \
    X(Level1_Rovere_Quest1_Task3, 22003) \
    X(Level1_Rovere_Quest1_Task4, 22004) \
    X(TestScene_Quest1_Task1, 9001) \
    X(TestScene_Quest2_Task1, 9002) \
    X(TestScene_Quest3_Task1, 9003)
// clang-format on

enum class TaskId
{
// The row X(Tutorial_Quest1_Task1, 12) becomes "Tutorial_Quest1_Task1 = 12,". Since numbers are
// written out, a row can be moved or inserted without renumbering its neighbours: 20001 to 20004
// already stand before 18001.
#define TASK_ID(name, value) name = value,
    // Two rows with one name don't compile, but two rows with one number do, and then both names
    // mean the same task. The numbers have gaps, such as 1 to 11, so an integer cast to TaskId
    // need not match a row.
    TASK_IDS(TASK_ID)
#undef TASK_ID
};

BOOST_DESCRIBE_ENUM_BEGIN(TaskId)
#define TASK_ID(name, value) BOOST_DESCRIBE_ENUM_ENTRY(TaskId, name)
TASK_IDS(TASK_ID)
#undef TASK_ID
BOOST_DESCRIBE_ENUM_END(TaskId)
