#include "engine/platform/Cryptography.h"

#include <gtest/gtest.h>

namespace
{
    using namespace Cryptography;

    // Published examples: what others have written must stay readable.
    TEST(Cryptography, AgreesWithPublishedExamples)
    {
        EXPECT_EQ(ToHex(DeriveKey("password", "salt", 4096, 20)), "4b007901b765489abead49d926f721d065a429c1");
        EXPECT_EQ(ToHex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
        EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
        std::string key, vector, plain = "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a";
        for (const int byte :
            {0x2b, 0x7e, 0x15, 0x16, 0x28, 0xae, 0xd2, 0xa6, 0xab, 0xf7, 0x15, 0x88, 0x09, 0xcf, 0x4f, 0x3c})
            key += char(byte);
        for (int i = 0; i < 16; ++i)
            vector += char(i);
        EXPECT_EQ(ToHex(Encrypt(plain, key, vector)).substr(0, 32), "7649abac8119b246cee98e9b12e9197d");
        EXPECT_EQ(Decrypt(Encrypt(plain, key, vector), key, vector), plain);
    }

    TEST(Cryptography, RefusesWhatIsNotWhole)
    {
        const std::string key(32, 'k'), vector(16, 'v'), cipher = Encrypt("text", key, vector);
        EXPECT_EQ(Decrypt(cipher.substr(0, 15), key, vector), std::nullopt);
        EXPECT_EQ(Decrypt("", key, vector), std::nullopt);
        EXPECT_THROW(Encrypt("text", "short", vector), std::invalid_argument);
    }
}
