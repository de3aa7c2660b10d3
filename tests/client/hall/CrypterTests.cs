/*
 * Checks the hall's block cipher by a round trip over many lengths, by a fixed result and by
 * damaged input that must throw.
 */
using Ordovan.GameLogic.Hall;
using Xunit;

namespace ClientTests.Hall;

public sealed class CrypterTests
{
    static readonly byte[] key = [.. Enumerable.Range(1, 16).Select(static n => (byte)(n * 7))];

    [Fact]
    public void Encrypted_data_is_decrypted_unchanged()
    {
        for (var length = 0; length < 40; length++)
        {
            // Three bytes before and five after the message must stay out of the result, which
            // tests the offset and length arguments.
            var data = Enumerable.Range(0, length + 8).Select(static n => (byte)(n * 31)).ToArray();
            var encrypted = Crypter.Encrypt(data, offset: 3, length, key);
            // The smallest multiple of 8 that is at least length + 10: 6 bytes give 16, and 7 give
            // 24.
            Assert.Equal((length + 17) / 8 * 8, encrypted.Length);
            Assert.Equal(
                data[3..(3 + length)],
                Crypter.Decrypt([0, .. encrypted, 9], offset: 1, encrypted.Length, key)
            );
        }
    }

    /// <summary>
    /// The expected bytes were calculated by hand from the cipher's definition. A mistake in both functions would
    /// otherwise go unnoticed.
    /// </summary>
    [Fact]
    public void Encryption_matches_its_definition() =>
        Assert.Equal(Encrypted, Convert.ToHexString(Crypter.Encrypt("hall"u8.ToArray(), key)));

    [Fact]
    public void Broken_messages_are_refused()
    {
        // 15 is not a multiple of 8, so the length alone rules it out.
        Assert.Equal(
            "len is not correct.",
            Assert.Throws<CrypterException>(() => Crypter.Decrypt(new byte[15], key)).Message
        );
        Assert.Equal("key is null.", Assert.Throws<CrypterException>(() => Crypter.Encrypt([], null!)).Message);
        var encrypted = Crypter.Encrypt("hall"u8.ToArray(), key);
        // Changing one bit of the last byte must be noticed during decryption.
        encrypted[^1] ^= 1;
        Assert.Throws<CrypterException>(() => Crypter.Decrypt(encrypted, key));
    }

    const string Encrypted = "92676F6659701CAC6C503C8909C51157";
}
