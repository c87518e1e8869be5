using System.Security.Cryptography;
using System.Text;

namespace Brindlefog.Tests;

public class EncryptionTests
{
    readonly AdvancedEncryptionModule module = new("brindle99", [1, 2, 3, 4, 5, 6, 7, 8]);

    /// <summary>
    /// Made with openssl: the key and vector by "kdf PBKDF2" (SHA1, 1000 rounds, 48 bytes) from the SHA-256 of the
    /// password, the bytes by "enc -aes-256-cbc" from "12345678" and the text.
    /// </summary>
    [Fact]
    public void Encryption_is_compatible_with_openssl()
    {
        Assert.Equal("Grüße aus dem Nebel", module.DecryptString("$QE2eq+K2dD7sekXVUprQs8jkwO2Xr/XHqiZlavBWRRw="));
        Assert.Equal("983b0a63326f0e7c9275e4256a5495d6", Convert.ToHexStringLower(module.Encrypt(Encoding.UTF8.GetBytes("bytes"))));
    }

    [Fact]
    public void Encrypted_texts_can_be_decrypted_and_differ_each_time()
    {
        foreach (var compress in (bool[])[false, true])
        {
            var (one, two) = (module.EncryptString("twenty letters long!", null, compress), module.EncryptString("twenty letters long!", null, compress));
            Assert.NotEqual(one, two);
            Assert.Equal("twenty letters long!", module.DecryptString(one, null, compress));
        }
        // A "$", and 44 letters for 32 bytes: 8 random ones, the text and 4 of padding.
        Assert.Equal(45, module.EncryptString("twenty letters long!").Length);
    }

    [Fact]
    public void Decrypting_gives_an_empty_text_for_unencrypted_input_and_throws_for_damaged_data()
    {
        Assert.Equal(("", "", ""), (module.DecryptString("{\"a\":1}"), module.DecryptString(null), module.EncryptString("")));
        Assert.Throws<FormatException>(() => module.DecryptString("$%"));
        Assert.ThrowsAny<CryptographicException>(() => module.DecryptString("$QE2eq+K2dD7sekXVUprQsw=="));
    }
}
