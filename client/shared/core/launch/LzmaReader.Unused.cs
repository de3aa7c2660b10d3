/*
 * Turns range-coded input into plain bytes. The constructor splits the properties byte into
 * context sizes and creates the tables, then Read loops over the steps until the size or the end
 * marker is reached. Each decision goes through ReadBit, which narrows range and code and pulls in
 * bytes through NextByte; the tree methods build numbers from such bits. AddByte stores results in
 * the window, which is both the history for copies and the output buffer. Tables and positions are
 * never reset, so an object can decode one stream, with one call of Read.
 */
namespace Ordovan.Lanuch.Utils;

/// <summary>
/// Not in use: a decoder for one LZMA stream, which consists of single bytes and copies of earlier data. The bits are
/// range-coded: the more likely a bit is, the less space it takes. The probabilities are adjusted after every bit.
/// </summary>
sealed class LzmaReader
{
    const int States = 12;
    const int LiteralStates = 7;
    const int PositionStates = 16;
    const int LengthStates = 4;

    // The state says what the last steps were, because that changes the probabilities of the next one. Below
    // LiteralStates the last step was a single byte. The names say what was read, and what was read before it.
    const int CopyAfterLiteral = 7;
    const int CopyAfterCopy = 10;
    const int RepeatAfterLiteral = 8;
    const int RepeatAfterCopy = 11;
    const int OneByteAfterLiteral = 9;
    /// <summary>
    /// Equal to RepeatAfterCopy, so the next step can't tell these two cases apart.
    /// </summary>
    const int OneByteAfterCopy = 11;

    /// <summary>
    /// A chance is the probability of a 0 bit in units of 1/2048, so 1024 means one half.
    /// </summary>
    const int EvenChance = 1 << 10;
    const int AdjustmentShift = 5;
    const int ChanceBits = 11;
    const int SlotBits = 6;
    const int AlignBits = 4;
    const int FirstModelledSlot = 4;
    const int EndOfModelledSlots = 14;
    const int ModelledDistances = 128;
    /// <summary>
    /// Three tables of 256 per context: one for plain bits, and two for bits predicted to be 0 or
    /// 1.
    /// </summary>
    const int LiteralSize = 0x300;
    const int MinCopyLength = 2;
    const uint MinRange = 1 << 24;
    const uint EndMark = uint.MaxValue;
    const int MinWindow = 4096;
    const int MaxWindow = 256 << 20;

    readonly Stream output;
    readonly BufferedStream input;
    readonly int literalContext;
    readonly int literalPositionMask;
    readonly int positionMask;
    readonly long size;
    readonly byte[] window;
    readonly ushort[] isCopy = CreateChances(States * PositionStates);
    readonly ushort[] isEarlierDistance = CreateChances(States);
    readonly ushort[] isNotLastDistance = CreateChances(States);
    readonly ushort[] isNotSecondDistance = CreateChances(States);
    readonly ushort[] isFourthDistance = CreateChances(States);
    readonly ushort[] isMoreThanOneByte = CreateChances(States * PositionStates);
    readonly ushort[] distanceSlots = CreateChances(LengthStates << SlotBits);
    /// <summary>
    /// Slots 4 to 13 share this table without overlap. The highest index comes from slot 13: 96 -
    /// 13 + 31 = 114, so 115 entries are just enough.
    /// </summary>
    readonly ushort[] distanceBits = CreateChances(1 + ModelledDistances - EndOfModelledSlots);
    readonly ushort[] lowDistanceBits = CreateChances(1 << AlignBits);
    readonly ushort[] literals;
    readonly Lengths lengths = new();
    readonly Lengths repeatLengths = new();
    uint range = uint.MaxValue;
    uint code;
    int windowPosition;
    int firstUnwritten;
    long unpackedBytes;

    /// <summary>The probabilities for decoding the lengths of copies.</summary>
    sealed class Lengths
    {
        public readonly ushort[] Choice = CreateChances(2);
        public readonly ushort[] ShortLengths = CreateChances(PositionStates << 3);
        public readonly ushort[] MediumLengths = CreateChances(PositionStates << 3);
        public readonly ushort[] LongLengths = CreateChances(1 << 8);
    }

    /// <summary>Creates a decoder that reads from one stream and writes to another.</summary>
    /// <param name="size">The unpacked size in bytes. Negative if it is unknown, in which case the stream has an end
    /// marker.</param>
    public LzmaReader(Stream input, Stream output, byte properties, uint windowSize, long size)
    {
        const int literalContexts = 9;
        const int maxPositionBits = 5;
        // The byte packs three numbers as context + 9 * (literal position bits + 5 * position
        // bits), so 225 and above can't occur. The window limit is checked before the array is
        // allocated.
        if (properties >= literalContexts * maxPositionBits * maxPositionBits || windowSize > MaxWindow)
            throw DamagedData();
        this.output = output;
        this.size = size;
        // The buffer may read ahead, so the position of the caller's stream afterwards doesn't
        // mark the end of the packed data. Neither stream is closed here.
        this.input = new(input);
        // With 93 as an example, the context is 93 % 9 = 3, the literal position mask is (1 << 10
        // % 5) - 1 = 0, and the position mask is (1 << 10 / 5) - 1 = 3.
        literalContext = properties % literalContexts;
        literalPositionMask = (1 << properties / literalContexts % maxPositionBits) - 1;
        positionMask = (1 << properties / literalContexts / maxPositionBits) - 1;
        literals = CreateChances(LiteralSize * (literalPositionMask + 1) << literalContext);
        window = new byte[Math.Max(windowSize, MinWindow)];
    }

    /// <summary>Unpacks the whole stream. Throws an exception if the data is damaged.</summary>
    public void Read()
    {
        // The range coder's data starts with a 0 byte, followed by four bytes that fill code,
        // highest first.
        if (NextByte() != 0)
            throw DamagedData();
        for (var i = 0; i < sizeof(uint); i++)
            code = code << 8 | NextByte();
        // Distances are stored one too low: 0 means the byte just before. The four latest are
        // kept, because a copy can reuse one of them for fewer bits.
        uint lastDistance = 0;
        uint secondDistance = 0;
        uint thirdDistance = 0;
        uint fourthDistance = 0;
        var state = 0;
        // A negative size never equals the count, so only the end marker, or an exception, ends
        // the loop then.
        while (unpackedBytes != size)
        {
            var positionState = (int)unpackedBytes & positionMask;
            if (ReadBit(ref isCopy[state * PositionStates + positionState]) == 0)
            {
                AddByte(ReadLiteral(state, lastDistance));
                state = StateAfterLiteral(state);
                continue;
            }
            int length;
            if (ReadBit(ref isEarlierDistance[state]) == 0)
            {
                fourthDistance = thirdDistance;
                thirdDistance = secondDistance;
                secondDistance = lastDistance;
                // The length must be read before the distance, because it selects the table for
                // the distance slot.
                length = ReadLength(lengths, positionState);
                lastDistance = ReadDistance(length);
                // Slot 63 with all its lower bits set gives 0xFFFFFFFF, which is no real distance.
                // It is accepted only if the size is unknown.
                if (lastDistance == EndMark)
                {
                    if (size >= 0)
                        throw DamagedData();
                    break;
                }
                state = state < LiteralStates ? CopyAfterLiteral : CopyAfterCopy;
            }
            else
            {
                if (ReadBit(ref isNotLastDistance[state]) == 0)
                {
                    if (ReadBit(ref isMoreThanOneByte[state * PositionStates + positionState]) == 0)
                    {
                        // Repeats one byte from the last distance. No length is stored for this,
                        // and MinCopyLength isn't added.
                        AddByte(GetByteBefore(lastDistance));
                        state = state < LiteralStates ? OneByteAfterLiteral : OneByteAfterCopy;
                        continue;
                    }
                }
                else if (ReadBit(ref isNotSecondDistance[state]) == 0)
                    (lastDistance, secondDistance) = (secondDistance, lastDistance);
                else if (ReadBit(ref isFourthDistance[state]) == 0)
                    (lastDistance, secondDistance, thirdDistance) = (thirdDistance, lastDistance, secondDistance);
                else
                    (lastDistance, secondDistance, thirdDistance, fourthDistance) = (
                        fourthDistance,
                        lastDistance,
                        secondDistance,
                        thirdDistance
                    );
                // The chosen distance is now in front and the others have moved back in order.
                // Repeats have their own length tables, so they don't disturb the probabilities of
                // new copies.
                length = ReadLength(repeatLengths, positionState);
                state = state < LiteralStates ? RepeatAfterLiteral : RepeatAfterCopy;
            }
            length += MinCopyLength;
            if (size >= 0 && length > size - unpackedBytes)
                throw DamagedData();
            // Goes byte by byte because a copy may overlap its own result: distance 0 with length
            // 5 repeats the previous byte five times.
            for (; length > 0; length--)
                AddByte(GetByteBefore(lastDistance));
        }
        // AddByte writes only full windows, so the rest is still waiting here. After an exception
        // this rest isn't written.
        Flush();
    }

    /// <summary>
    /// Lets the memory of a copy fade with each single byte: 7 becomes 4, then 1, then 0. The
    /// result is always below LiteralStates.
    /// </summary>
    static int StateAfterLiteral(int state)
    {
        if (state < 4)
            return 0;
        return state < 10 ? state - 3 : state - 6;
    }

    static ushort[] CreateChances(int count)
    {
        var all = new ushort[count];
        Array.Fill(all, (ushort)EvenChance);
        return all;
    }

    static InvalidDataException DamagedData() => new("damaged .lzma data");

    // ---------- unpacked data

    byte GetByteBefore(uint distance)
    {
        // Rejects distances that reach before the first byte or further back than the window
        // remembers. This also keeps the cast to int and the index below in range.
        if (distance >= unpackedBytes || distance >= window.Length)
            throw DamagedData();
        // The window is a ring: at position 0, distance 0 gives -1, which wraps to the last
        // element.
        var from = windowPosition - (int)distance - 1;
        return window[from < 0 ? from + window.Length : from];
    }

    void AddByte(byte value)
    {
        window[windowPosition++] = value;
        unpackedBytes++;
        if (windowPosition < window.Length)
            return;
        // The full window must be written before the position returns to 0 and old bytes are
        // overwritten. Its content stays as history for copies.
        Flush();
        windowPosition = firstUnwritten = 0;
    }

    /// <summary>
    /// Doesn't move firstUnwritten, so a caller that continues must reset both positions, or the
    /// same bytes are written twice.
    /// </summary>
    void Flush() => output.Write(window, firstUnwritten, windowPosition - firstUnwritten);

    // ---------- range decoder

    uint NextByte()
    {
        var next = input.ReadByte();
        // ReadByte returns -1 at the end of the stream, so data that is cut off raises an
        // exception.
        return next >= 0 ? (uint)next : throw DamagedData();
    }

    /// <summary>
    /// Must run before each bit, so that range keeps enough precision to be divided. One byte
    /// suffices, because a single step can't shrink range by more than a factor of 256.
    /// </summary>
    void NormalizeRange()
    {
        if (range >= MinRange)
            return;
        range <<= 8;
        code = code << 8 | NextByte();
    }

    int ReadBit(ref ushort chance)
    {
        NormalizeRange();
        // Splits the range in proportion to the chance: code below the bound means 0, otherwise 1.
        var bound = (range >> ChanceBits) * chance;
        if (code < bound)
        {
            range = bound;
            // Moves the chance 1/32 of the way towards the bit just read: from 1024 to 1056 after
            // a 0, or to 992 after a 1. Rounding stops it at 2017 and 31, so neither bit ever
            // becomes impossible.
            chance += (ushort)((1 << ChanceBits) - chance >> AdjustmentShift);
            return 0;
        }
        range -= bound;
        code -= bound;
        chance -= (ushort)(chance >> AdjustmentShift);
        return 1;
    }

    /// <summary>Reads bits that are 0 or 1 with equal probability.</summary>
    uint ReadEvenBits(int count)
    {
        uint value = 0;
        for (; count > 0; count--)
        {
            NormalizeRange();
            range >>= 1;
            var isSet = code >= range;
            if (isSet)
                code -= range;
            value = value << 1 | (isSet ? 1u : 0);
        }
        return value;
    }

    /// <summary>Reads a number, highest bit first. The probability of each bit depends on the bits before it.</summary>
    int ReadTree(ushort[] chances, int firstChance, int bits)
    {
        // The leading 1 gives every prefix its own index. The bits 1, 0, 1 lead through 1, 3 and 6
        // to 13, and 13 - 8 = 5. Entry 0 of a tree stays unused.
        var node = 1;
        for (var i = 0; i < bits; i++)
            node = node << 1 | ReadBit(ref chances[firstChance + node]);
        return node - (1 << bits);
    }

    /// <summary>
    /// Walks the same tree as ReadTree, but the first bit is the lowest: 1, 1, 0 gives 3, not 6.
    /// </summary>
    uint ReadReverseTree(ushort[] chances, int firstChance, int bits)
    {
        var node = 1;
        var value = 0u;
        for (var i = 0; i < bits; i++)
        {
            var bit = ReadBit(ref chances[firstChance + node]);
            node = node << 1 | bit;
            value |= (uint)bit << i;
        }
        return value;
    }

    // ---------- single bytes and copies

    byte ReadLiteral(int state, uint lastDistance)
    {
        const int byteValues = 0x100;
        const int byteBits = 8;
        var previous = unpackedBytes == 0 ? 0 : GetByteBefore(0);
        // Picks the table by the low bits of the position and the top bits of the previous byte.
        // With 3 context bits, 0xE1 selects group 7.
        var firstChance =
            LiteralSize
            * (
                (((int)unpackedBytes & literalPositionMask) << literalContext) + (previous >> byteBits - literalContext)
            );
        var node = 1;
        if (state >= LiteralStates)
        {
            // After a copy, the byte that follows the copied data serves as a prediction.
            int hint = GetByteBefore(lastDistance);
            while (node < byteValues)
            {
                var expected = hint >> byteBits - 1 & 1;
                hint <<= 1;
                // Adds 256 or 512 to the node, depending on the expected bit.
                var bit = ReadBit(ref literals[firstChance + (1 + expected << byteBits) + node]);
                node = node << 1 | bit;
                // The prediction has failed, so the remaining bits come from the plain table.
                if (bit != expected)
                    break;
            }
        }
        while (node < byteValues)
            node = node << 1 | ReadBit(ref literals[firstChance + node]);
        // The node is now between 256 and 511, and the cast drops the leading 1.
        return (byte)node;
    }

    /// <summary>
    /// Returns 0 to 7, 8 to 15 or 16 to 271, to which Read adds 2. Only the long lengths ignore the
    /// position.
    /// </summary>
    int ReadLength(Lengths chances, int positionState)
    {
        const int shortBits = 3;
        const int longBits = 8;
        if (ReadBit(ref chances.Choice[0]) == 0)
            return ReadTree(chances.ShortLengths, positionState << shortBits, shortBits);
        if (ReadBit(ref chances.Choice[1]) == 0)
            return (1 << shortBits) + ReadTree(chances.MediumLengths, positionState << shortBits, shortBits);
        return (2 << shortBits) + ReadTree(chances.LongLengths, 0, longBits);
    }

    uint ReadDistance(int length)
    {
        // Uses the length before MinCopyLength is added; 3 and above share one table.
        var slot = ReadTree(distanceSlots, Math.Min(length, LengthStates - 1) << SlotBits, SlotBits);
        if (slot < FirstModelledSlot)
            return (uint)slot;
        var bits = (slot >> 1) - 1;
        // The slot gives the two highest bits and the number of bits below them. Slot 5 has one
        // more bit and starts at 6, so it covers 6 and 7.
        var distance = (2u | (uint)slot & 1) << bits;
        if (slot < EndOfModelledSlots)
            return distance + ReadReverseTree(distanceBits, (int)distance - slot, bits);
        // From 128 upwards, the middle bits are stored with even chances and only the lowest four
        // have probabilities. Slot 14 has six further bits: two even ones, then four from the
        // tree.
        return distance
            + (ReadEvenBits(bits - AlignBits) << AlignBits)
            + ReadReverseTree(lowDistanceBits, 0, AlignBits);
    }
}
