/*
 * Decodes by having Read repeatedly take bits that choose between a single byte and a copy.
 * Literal, Length and Distance then read the details through the bit trees, and Put stores the
 * resulting bytes. The window is a ring that serves both as the source of copies and as the buffer
 * for the output. Every bit read changes range and code, which all the readers share, so the order
 * of the reads is part of the format and must not be altered. An instance decodes one stream,
 * since nothing resets its fields.
 */
namespace Ordovan.Lanuch.Utils;

/// <summary>
/// A decoder for one LZMA stream, which consists of single bytes and copies of earlier data. The bits are range-coded:
/// the more likely a bit is, the less space it takes. The probabilities are adjusted after every bit.
/// </summary>
sealed class LzmaReader
{
    const int States = 12;
    const int LiteralStates = 7;
    const int PositionStates = 16;
    const int LengthStates = 4;
    const int Even = 1 << 10;
    const int Learning = 5;
    const int ChanceBits = 11;
    const int SlotBits = 6;
    const int AlignBits = 4;
    const int FirstModelled = 4;
    const int EndOfModelled = 14;
    const int FullDistances = 128;
    const int LiteralSize = 0x300;
    const int ShortestPiece = 2;
    const uint MinRange = 1 << 24;
    const uint EndMark = uint.MaxValue;
    const int LeastWindow = 4096;
    const int LargestWindow = 256 << 20;

    readonly Stream output;
    readonly BufferedStream input;
    readonly int literalContext;
    readonly int literalPlaces;
    readonly int places;
    readonly long size;
    readonly byte[] window;
    readonly ushort[] isMatch = Chances(States * PositionStates);
    readonly ushort[] isRepeat = Chances(States);
    readonly ushort[] isOlder = Chances(States);
    readonly ushort[] isOlderStill = Chances(States);
    readonly ushort[] isOldest = Chances(States);
    readonly ushort[] isLong = Chances(States * PositionStates);
    readonly ushort[] slots = Chances(LengthStates << SlotBits);
    /// <summary>
    /// The highest index comes from slot 13: its distance starts at 96, so its tree starts at 96 -
    /// 13 = 83, and nodes up to 31 lead to 114.
    /// </summary>
    readonly ushort[] distances = Chances(1 + FullDistances - EndOfModelled);
    readonly ushort[] align = Chances(1 << AlignBits);
    readonly ushort[] literals;
    readonly Lengths lengths = new();
    readonly Lengths repeatLengths = new();
    uint range = uint.MaxValue;
    uint code;
    int at;
    int unwritten;
    long written;

    sealed class Lengths
    {
        public readonly ushort[] Choice = Chances(2);
        public readonly ushort[] Low = Chances(PositionStates << 3);
        public readonly ushort[] Middle = Chances(PositionStates << 3);
        public readonly ushort[] High = Chances(1 << 8);
    }

    /// <summary>Creates a decoder that reads from one stream and writes to another.</summary>
    /// <param name="size">The unpacked size in bytes. Negative if it is unknown, in which case the stream has an end
    /// marker.</param>
    public LzmaReader(Stream input, Stream output, byte properties, uint windowSize, long size)
    {
        const int contexts = 9;
        const int placeBits = 5;
        if (properties >= contexts * placeBits * placeBits || windowSize > LargestWindow)
            throw Damaged();
        this.output = output;
        this.size = size;
        // The buffer reads ahead, so the input may end up positioned beyond the end of the LZMA
        // data.
        this.input = new(input);
        // The byte packs three numbers. For example, 93 is (2 * 5 + 0) * 9 + 3, which gives
        // literalContext 3, literalPlaces 0 and places 3. The last two are masks for the low bits
        // of the position.
        literalContext = properties % contexts;
        literalPlaces = (1 << properties / contexts % placeBits) - 1;
        places = (1 << properties / contexts / placeBits) - 1;
        literals = Chances(LiteralSize * (literalPlaces + 1) << literalContext);
        window = new byte[Math.Max(windowSize, LeastWindow)];
    }

    public void Read()
    {
        if (NextByte() != 0)
            throw Damaged();
        for (var i = 0; i < sizeof(uint); i++)
            code = code << 8 | NextByte();
        uint last = 0;
        uint second = 0;
        uint third = 0;
        uint fourth = 0;
        var state = 0;
        // A negative size never equals written, so such a stream is left through the end marker.
        while (written != size)
        {
            var place = (int)written & places;
            if (ReadBit(ref isMatch[state * PositionStates + place]) == 0)
            {
                Put(Literal(state, last));
                state = StateAfterLiteral(state);
                continue;
            }
            int length;
            if (ReadBit(ref isRepeat[state]) == 0)
            {
                // The last four distances are kept, newest first, because a later copy can reuse
                // one without spelling it out.
                fourth = third;
                third = second;
                second = last;
                length = Length(lengths, place);
                last = Distance(length);
                if (last == EndMark)
                {
                    if (size >= 0)
                        throw Damaged();
                    break;
                }
                state = state < LiteralStates ? 7 : 10;
            }
            else
            {
                // A reused distance moves to the front and the newer ones shift back, so the order
                // stays that of latest use.
                if (ReadBit(ref isOlder[state]) == 0)
                {
                    if (ReadBit(ref isLong[state * PositionStates + place]) == 0)
                    {
                        // This shortest form copies one byte from the latest distance and reads no
                        // length.
                        Put(GetByteBefore(last));
                        state = state < LiteralStates ? 9 : 11;
                        continue;
                    }
                }
                else if (ReadBit(ref isOlderStill[state]) == 0)
                    (last, second) = (second, last);
                else if (ReadBit(ref isOldest[state]) == 0)
                    (last, second, third) = (third, last, second);
                else
                    (last, second, third, fourth) = (fourth, last, second, third);
                length = Length(repeatLengths, place);
                state = state < LiteralStates ? 8 : 11;
            }
            // Length returns the length minus 2, and Distance chooses its probabilities by that
            // smaller number, so add the 2 only after both.
            length += ShortestPiece;
            if (size >= 0 && length > size - written)
                throw Damaged();
            // Copy byte by byte, because the source may overlap the target: distance 0 with length
            // 5 repeats the latest byte five times.
            for (; length > 0; length--)
                Put(GetByteBefore(last));
        }
        Flush();
    }

    /// <summary>
    /// The state sums up the latest steps, and values from 7 mean that the last one was a copy.
    /// Single bytes lead it back to 0 in three steps, for example 10, 4, 1, 0.
    /// </summary>
    static int StateAfterLiteral(int state)
    {
        if (state < 4)
            return 0;
        return state < 10 ? state - 3 : state - 6;
    }

    static ushort[] Chances(int count)
    {
        var all = new ushort[count];
        Array.Fill(all, (ushort)Even);
        return all;
    }

    static InvalidDataException Damaged() => new("damaged .lzma data");

    // ---------- unpacked data

    byte GetByteBefore(uint distance)
    {
        // Distance 0 is the latest byte. Reject distances that reach back before the first byte or
        // beyond what the window still holds.
        if (distance >= written || distance >= window.Length)
            throw Damaged();
        var from = at - (int)distance - 1;
        return window[from < 0 ? from + window.Length : from];
    }

    void Put(byte value)
    {
        window[at++] = value;
        written++;
        if (at < window.Length)
            return;
        Flush();
        at = unwritten = 0;
    }

    /// <summary>
    /// Doesn't move unwritten, so a second call without the reset in Put would write the same bytes
    /// again.
    /// </summary>
    void Flush() => output.Write(window, unwritten, at - unwritten);

    // ---------- range decoder

    uint NextByte()
    {
        var next = input.ReadByte();
        return next >= 0 ? (uint)next : throw Damaged();
    }

    /// <summary>
    /// Keeps range at 2^24 or more before each split, so that both parts of it stay above zero.
    /// </summary>
    void NormalizeRange()
    {
        if (range >= MinRange)
            return;
        range <<= 8;
        code = code << 8 | NextByte();
    }

    /// <summary>
    /// The chance is that of a 0, in 2048ths. It moves by 1/32 of the remaining way: from 1024 to
    /// 1056 after a 0, or to 992 after a 1. Because the shift rounds down, it stays within 31 and
    /// 2017, and neither bit becomes impossible.
    /// </summary>
    int ReadBit(ref ushort chance)
    {
        NormalizeRange();
        var bound = (range >> ChanceBits) * chance;
        if (code < bound)
        {
            range = bound;
            chance += (ushort)((1 << ChanceBits) - chance >> Learning);
            return 0;
        }
        range -= bound;
        code -= bound;
        chance -= (ushort)(chance >> Learning);
        return 1;
    }

    /// <summary>Reads bits that are 0 or 1 with equal probability.</summary>
    uint ReadPlainBits(int count)
    {
        uint value = 0;
        for (; count > 0; count--)
        {
            NormalizeRange();
            // Halve the range: code in the upper half means 1.
            range >>= 1;
            var set = code >= range;
            if (set)
                code -= range;
            value = value << 1 | (set ? 1u : 0);
        }
        return value;
    }

    /// <summary>Reads a number, highest bit first. The probability of each bit depends on the bits before it.</summary>
    int ReadTree(ushort[] chances, int from, int bits)
    {
        // The leading 1 makes each bit prefix a different index. With three bits 1, 0, 1, node
        // goes 1, 3, 6, 13, and 13 - 8 gives 5.
        var node = 1;
        for (var i = 0; i < bits; i++)
            node = node << 1 | ReadBit(ref chances[from + node]);
        return node - (1 << bits);
    }

    /// <summary>
    /// Like ReadTree, but the lowest bit comes first, so the value is collected apart from node.
    /// </summary>
    uint ReadReverseTree(ushort[] chances, int from, int bits)
    {
        var node = 1;
        var value = 0u;
        for (var i = 0; i < bits; i++)
        {
            var bit = ReadBit(ref chances[from + node]);
            node = node << 1 | bit;
            value |= (uint)bit << i;
        }
        return value;
    }

    // ---------- single bytes and copies

    byte Literal(int state, uint last)
    {
        const int whole = 0x100;
        const int byteBits = 8;
        var previous = written == 0 ? 0 : GetByteBefore(0);
        // The low bits of the position and the high bits of the previous byte select a block of
        // 0x300 chances: one part of 0x100 without a prediction, and one for each value of the
        // predicted bit.
        var from =
            LiteralSize
            * ((((int)written & literalPlaces) << literalContext) + (previous >> byteBits - literalContext));
        var node = 1;
        if (state >= LiteralStates)
        {
            // After a copy, the byte that follows the copied data serves as a prediction.
            int hint = GetByteBefore(last);
            while (node < whole)
            {
                var expected = hint >> byteBits - 1 & 1;
                hint <<= 1;
                var bit = ReadBit(ref literals[from + (1 + expected << byteBits) + node]);
                node = node << 1 | bit;
                // After the first wrong bit the prediction is worthless, so the loop below reads
                // the rest without it.
                if (bit != expected)
                    break;
            }
        }
        while (node < whole)
            node = node << 1 | ReadBit(ref literals[from + node]);
        // The cast drops the leading 1 of node.
        return (byte)node;
    }

    /// <summary>
    /// Returns 0 to 7 from Low, 8 to 15 from Middle, or 16 to 271 from High. Only the first two
    /// depend on the position.
    /// </summary>
    int Length(Lengths of, int place)
    {
        const int few = 3;
        const int many = 8;
        if (ReadBit(ref of.Choice[0]) == 0)
            return ReadTree(of.Low, place << few, few);
        if (ReadBit(ref of.Choice[1]) == 0)
            return (1 << few) + ReadTree(of.Middle, place << few, few);
        return (2 << few) + ReadTree(of.High, 0, many);
    }

    /// <summary>
    /// A slot gives the two highest bits of the distance and the number of bits below them. Slot 5
    /// has one such bit: 3 &lt;&lt; 1 is 6, so the distance is 6 or 7.
    /// </summary>
    uint Distance(int length)
    {
        var slot = ReadTree(slots, Math.Min(length, LengthStates - 1) << SlotBits, SlotBits);
        if (slot < FirstModelled)
            return (uint)slot;
        var bits = (slot >> 1) - 1;
        var distance = (2u | (uint)slot & 1) << bits;
        if (slot < EndOfModelled)
            return distance + ReadReverseTree(distances, (int)distance - slot, bits);
        // From slot 14 on, only the lowest four bits have adapting chances. Slot 63 with all bits
        // set gives EndMark.
        return distance + (ReadPlainBits(bits - AlignBits) << AlignBits) + ReadReverseTree(align, 0, AlignBits);
    }
}
