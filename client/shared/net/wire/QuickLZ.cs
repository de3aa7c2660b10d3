using System.Buffers.Binary;

namespace Ordovan.Core.Net;

/// <summary>
/// A decoder for blocks of the QuickLZ 1.5.0 format, levels 1 and 3. The sizes and references in a block can't be
/// trusted. If they lead outside of the buffers, an <see cref="InvalidDataException"/> is thrown.
/// </summary>
public static class QuickLZ
{
    const int HASH_VALUES = 4096;
    const int UNCONDITIONAL_MATCHLEN = 6;
    const int UNCOMPRESSED_END = 4;
    const int CWORD_LEN = 4;
    const int DEFAULT_HEADERLEN = 9;
    const int SHORT_HEADERLEN = 3;

    // The lowest bits of a block's first byte: whether it is compressed, whether its header is long, and its level.
    const int CompressedFlag = 1;
    const int LongHeaderFlag = 2;
    const int LevelBit = 2;
    const int LevelMask = 3;

    /// <summary>Returns the number of bytes before the packed data.</summary>
    public static int headerLen(ReadOnlySpan<byte> block) =>
        (block[0] & LongHeaderFlag) != 0 ? DEFAULT_HEADERLEN : SHORT_HEADERLEN;

    /// <summary>Returns the unpacked size that is stored in the block, or -1 if the block is too short.</summary>
    public static long sizeDecompressed(ReadOnlySpan<byte> block)
    {
        if (block.IsEmpty || block.Length < headerLen(block))
            return -1;
        return headerLen(block) == SHORT_HEADERLEN ? block[2] : BinaryPrimitives.ReadUInt32LittleEndian(block[5..]);
    }

    /// <summary>Unpacks the block into the target, which must have the size that is stored in the block.</summary>
    public static void decompress(ReadOnlySpan<byte> block, Span<byte> target)
    {
        if (sizeDecompressed(block) != target.Length)
            throw new InvalidDataException("packed block: wrong size");
        var level = block[0] >> LevelBit & LevelMask;
        var stream = block[headerLen(block)..];
        try
        {
            if (level is not (1 or 3))
                throw new InvalidDataException($"packed block: level {level}");
            if ((block[0] & CompressedFlag) == 0)
                stream[..target.Length].CopyTo(target);
            else if (level == 1)
                UnpackLevel1(stream, target);
            else
                UnpackLevel3(stream, target);
        }
        catch (Exception e) when (e is IndexOutOfRangeException or ArgumentOutOfRangeException)
        {
            throw new InvalidDataException("packed block: damaged", e);
        }
    }

    /// <summary>
    /// A reader for the control words. Each has one bit for each of the next 31 steps: 1 is a match, 0 a single byte.
    /// After the last position at which a match can start, only single bytes follow.
    /// </summary>
    ref struct Steps(ReadOnlySpan<byte> source)
    {
        public readonly ReadOnlySpan<byte> Source = source;
        public int Position = 0;
        uint word = 1;

        public bool NextIsMatch()
        {
            if (word == 1)
            {
                word = BinaryPrimitives.ReadUInt32LittleEndian(Source[Position..]);
                Position += CWORD_LEN;
            }
            var match = (word & 1) != 0;
            word >>= 1;
            return match;
        }

        /// <summary>
        /// Copies the last bytes. Their control words are skipped, because all steps are single bytes.
        /// </summary>
        public void CopyRemaining(Span<byte> target)
        {
            for (var i = 0; i < target.Length; i++)
            {
                if (word == 1)
                {
                    Position += CWORD_LEN;
                    word = 1u << 31;
                }
                target[i] = Source[Position++];
                word >>= 1;
            }
        }
    }

    static int LastMatchStart(Span<byte> target) => target.Length - UNCONDITIONAL_MATCHLEN - UNCOMPRESSED_END - 1;

    /// <summary>
    /// Unpacks level 1. A match is given as the hash of three bytes and refers to the last position with this hash.
    /// </summary>
    static void UnpackLevel1(ReadOnlySpan<byte> source, Span<byte> target)
    {
        Span<int> positions = stackalloc int[HASH_VALUES];
        positions.Clear();
        var steps = new Steps(source);
        int written = 0;
        int hashed = 0;
        int lastMatch = LastMatchStart(target);
        while (written < target.Length)
        {
            if (!steps.NextIsMatch())
            {
                if (written > lastMatch)
                {
                    // No match can start here any more, so all remaining bytes are single ones. The bit that was just
                    // read belongs to the first of them.
                    target[written++] = source[steps.Position++];
                    steps.CopyRemaining(target[written..]);
                    return;
                }
                target[written++] = source[steps.Position++];
                for (; hashed < written - 2; hashed++)
                    positions[Hash(target, hashed)] = hashed;
                continue;
            }
            var code = BinaryPrimitives.ReadUInt16LittleEndian(source[steps.Position..]);
            var length = (code & 15) + 2;
            steps.Position += 2;
            if (length == 2)
                length = source[steps.Position++];
            var start = positions[code >> 4];
            Copy(target, start, written, length);
            // Store the positions up to the start of the match. Those inside it are skipped, because the packer skips
            // them too.
            for (; hashed <= written; hashed++)
                positions[Hash(target, hashed)] = hashed;
            written += length;
            hashed = written;
        }
    }

    static int Hash(ReadOnlySpan<byte> target, int index)
    {
        var bytes = target[index] | target[index + 1] << 8 | target[index + 2] << 16;
        return (bytes >> 12 ^ bytes) & (HASH_VALUES - 1);
    }

    /// <summary>Unpacks level 3. A match is given as a distance back, in one to four bytes.</summary>
    static void UnpackLevel3(ReadOnlySpan<byte> source, Span<byte> target)
    {
        var steps = new Steps(source);
        int written = 0;
        int lastMatch = LastMatchStart(target);
        Span<byte> codeBytes = stackalloc byte[4];
        while (written < target.Length)
        {
            if (!steps.NextIsMatch())
            {
                target[written++] = source[steps.Position++];
                if (written - 1 <= lastMatch)
                    continue;
                steps.CopyRemaining(target[written..]);
                return;
            }
            codeBytes.Clear();
            var remaining = source[steps.Position..];
            remaining[..Math.Min(4, remaining.Length)].CopyTo(codeBytes);
            var code = BinaryPrimitives.ReadUInt32LittleEndian(codeBytes);
            var (distance, length, size) = ReadMatch(code);
            steps.Position += size;
            Copy(target, written - (int)distance, written, (int)length);
            written += (int)length;
        }
    }

    /// <summary>
    /// Reads a match of level 3. The lowest bits of its code say how many bytes it has, and which of them are the
    /// distance and the length.
    /// </summary>
    static (uint Distance, uint Length, int Size) ReadMatch(uint code)
    {
        if ((code & 3) == 0)
            return ((code & 0xFF) >> 2, 3, 1);
        if ((code & 2) == 0)
            return ((code & 0xFFFF) >> 2, 3, 2);
        if ((code & 1) == 0)
            return ((code & 0xFFFF) >> 6, (code >> 2 & 15) + 3, 2);
        if ((code & 127) != 3)
            return (code >> 7 & 0x1FFFF, (code >> 2 & 31) + 2, 3);
        return (code >> 15, (code >> 7 & 255) + 3, 4);
    }

    /// <summary>Copies a match byte by byte, because it can overlap with the bytes that are being written.</summary>
    static void Copy(Span<byte> target, int from, int to, int length)
    {
        if (from < 0 || from >= to || length < 3 || to + length > target.Length)
            throw new InvalidDataException("packed block: bad reference");
        for (var i = 0; i < length; i++)
            target[to + i] = target[from + i];
    }
}
