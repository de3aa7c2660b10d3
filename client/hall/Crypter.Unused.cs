/*
 * Encrypts and decrypts byte arrays in blocks of eight bytes with a 16-byte key. Encrypt frames
 * the data with a head byte, filling and seven zero bytes, then chains the blocks. Decrypt undoes
 * the chain, reads the length of the filling from the head and checks the zeros. Both work on a
 * copy, so the caller's input stays unchanged.
 */
using System.Buffers.Binary;

namespace Ordovan.GameLogic.Hall;

/// <summary>The error for data that can't be encrypted or decrypted.</summary>
public sealed class CrypterException(string message) : Exception(message);

/// <summary>
/// The block cipher of the game hall's messages. Not in use. Its method is publicly known, so secrets need an encrypted
/// connection.
/// </summary>
public static class Crypter
{
    const int Block = 8;
    const int MinLength = 2 * Block;
    const int KeyLength = 16;
    const int Salt = 2;
    const int Tail = 7;
    const int ExtraLength = 1 + Salt + Tail;
    const int Rounds = 16;
    const uint Delta = 0x9E3779B9;
    const byte Head = 0x48;
    const byte Filling = 0x4F;
    const byte FillBits = 7;

    public static byte[] Encrypt(byte[] input, byte[] key) => Encrypt(input, 0, input.Length, key);

    public static byte[] Encrypt(byte[] input, int offset, int len, byte[] key)
    {
        // Rounds the frame up to whole blocks: 5 bytes of data make 15 with the extra ten, so fill
        // is 1 and the result has 16.
        var fill = (Block - (len + ExtraLength) % Block) % Block;
        var plain = new byte[len + fill + ExtraLength];
        // The low three bits of Head are clear, so they can hold fill, which is 0 to 7.
        plain[0] = (byte)(Head | fill);
        plain.AsSpan(1, fill + Salt).Fill(Filling);
        input.AsSpan(offset, len).CopyTo(plain.AsSpan(1 + fill + Salt));

        var words = Words(key);
        var mixed = 0ul;
        var output = 0ul;
        for (var at = 0; at < plain.Length; at += Block)
        {
            // Each block is mixed with the previous output before the cipher, and with the
            // previous cipher input after it. For the first block both are zero.
            var block = BinaryPrimitives.ReadUInt64BigEndian(plain.AsSpan(at)) ^ output;
            output = Encipher(block, words) ^ mixed;
            mixed = block;
            BinaryPrimitives.WriteUInt64BigEndian(plain.AsSpan(at), output);
        }
        return plain;
    }

    public static byte[] Decrypt(byte[] input, byte[] key) => Decrypt(input, 0, input.Length, key);

    public static byte[] Decrypt(byte[] input, int offset, int len, byte[] key)
    {
        if (len < MinLength || len % Block != 0)
            throw new CrypterException("len is not correct.");
        var plain = input.AsSpan(offset, len).ToArray();
        var words = Words(key);
        var mixed = 0ul;
        var before = 0ul;
        for (var at = 0; at < len; at += Block)
        {
            var block = BinaryPrimitives.ReadUInt64BigEndian(plain.AsSpan(at));
            mixed = Decipher(block ^ mixed, words);
            BinaryPrimitives.WriteUInt64BigEndian(plain.AsSpan(at), mixed ^ before);
            // The next block needs the encrypted value, which plain no longer holds at this
            // position.
            before = block;
        }
        var fill = plain[0] & FillBits;
        var count = len - fill - ExtraLength;
        // Only possible at 16 bytes: a fill of 7 gives 16 - 7 - 10 = -1.
        if (count < 0)
            throw new CrypterException("count is not correct");
        if (plain.AsSpan(len - Tail).ContainsAnyExcept((byte)0))
            throw new CrypterException("tail is not filled correct.");
        return plain[(1 + fill + Salt)..(len - Tail)];
    }

    static uint[] Words(byte[]? key)
    {
        if (key is null)
            throw new CrypterException("key is null.");
        // A longer key is accepted, but only its first 16 bytes count.
        if (key.Length < KeyLength)
            throw new CrypterException($"key is shorter than {KeyLength} bytes.");
        return [.. Enumerable.Range(0, 4).Select(word => BinaryPrimitives.ReadUInt32BigEndian(key.AsSpan(4 * word)))];
    }

    /// <summary>Encrypts a single block with the four words of the key.</summary>
    static ulong Encipher(ulong block, uint[] key)
    {
        var y = (uint)(block >> 32);
        var z = (uint)block;
        var sum = 0u;
        for (var round = 0; round < Rounds; round++)
        {
            sum += Delta;
            y += (z << 4) + key[0] ^ z + sum ^ (z >> 5) + key[1];
            z += (y << 4) + key[2] ^ y + sum ^ (y >> 5) + key[3];
        }
        return (ulong)y << 32 | z;
    }

    /// <summary>Decrypts a single block with the four words of the key.</summary>
    static ulong Decipher(ulong block, uint[] key)
    {
        var y = (uint)(block >> 32);
        var z = (uint)block;
        // The sum that Encipher ends with, wrapped to 0xE3779B90. Without unchecked, this constant
        // overflow wouldn't compile.
        var sum = unchecked(Delta * Rounds);
        for (var round = 0; round < Rounds; round++)
        {
            // Restores z first, because Encipher changed it last, using the new y.
            z -= (y << 4) + key[2] ^ y + sum ^ (y >> 5) + key[3];
            y -= (z << 4) + key[0] ^ z + sum ^ (z >> 5) + key[1];
            sum -= Delta;
        }
        return (ulong)y << 32 | z;
    }
}
