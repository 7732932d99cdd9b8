#include "engine/platform/Files.h"
#include "engine/base/Log.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace
{
    struct TestFolder
    {
        Files::Path path = Files::GetTemporaryFolder() / ("zanthor-files-" + std::to_string(getpid()));
        TestFolder() { std::filesystem::create_directories(path); }
        ~TestFolder()
        {
            Files::DeleteDirectory(path);
            Log::TakeProblems();
        }
    };

    TEST(Files, TellWhatIsMissingFromWhatFails)
    {
        const TestFolder folder;
        EXPECT_EQ(Files::Read(folder.path / "none").outcome, Files::Outcome::Missing);
        EXPECT_EQ(Files::Read(folder.path).outcome, Files::Outcome::Failed);
        ASSERT_TRUE(Files::Write(folder.path / "file", std::string("a\0b", 3), Files::Safety::Flush));
        EXPECT_EQ(Files::Read(folder.path / "file").text, std::string("a\0b", 3));
        EXPECT_EQ(Files::Read(folder.path / "file", 2).outcome, Files::Outcome::Failed) << "larger than allowed";
        ::mkfifo((folder.path / "pipe").c_str(), 0600);
        EXPECT_EQ(Files::Read(folder.path / "pipe").outcome, Files::Outcome::Failed) << "never waits";
        EXPECT_FALSE(Files::Write(folder.path / "no folder/file", "x"));
        EXPECT_TRUE(Files::Delete(folder.path / "none"));
    }

    TEST(Files, DeletingFollowsNoLink)
    {
        const TestFolder folder;
        std::filesystem::create_directories(folder.path / "kept");
        std::filesystem::create_directories(folder.path / "gone/inner");
        Files::Write(folder.path / "kept/file", "x");
        std::filesystem::create_directory_symlink(folder.path / "kept", folder.path / "gone/inner/link");
        EXPECT_TRUE(Files::DeleteDirectory(folder.path / "gone"));
        EXPECT_FALSE(Files::Exists(folder.path / "gone"));
        EXPECT_TRUE(Files::Exists(folder.path / "kept/file"));
        std::filesystem::create_directory_symlink(folder.path / "kept", folder.path / "link");
        EXPECT_TRUE(Files::DeleteDirectory(folder.path / "link"));
        EXPECT_TRUE(Files::Exists(folder.path / "kept/file"));
    }

    // A disk that runs full in the middle of a file, for real.
    TEST(Files, AHalfWrittenFileReplacesNothing)
    {
        const TestFolder folder;
        const Files::Path path = folder.path / "file";
        ASSERT_TRUE(Files::Write(path, "old"));
        const pid_t child = ::fork();
        if (child == 0)
        {
            const rlimit limit{1000, 1000};
            ::signal(SIGXFSZ, SIG_IGN);
            ::setrlimit(RLIMIT_FSIZE, &limit);
            ::_exit(Files::Write(path, std::string(5000, 'x')) ? 1 : 0);
        }
        int status = -1;
        ::waitpid(child, &status, 0);
        EXPECT_EQ(status, 0);
        EXPECT_EQ(Files::Read(path).text, "old");
        EXPECT_EQ(Files::List(folder.path), std::vector<std::string>{"file"}) << "nothing is left lying about";
    }
}
