namespace Engine;

/// <summary>
/// The order of drawing: by sorting layer, then order, then the material's queue, then distance, far objects first.
/// </summary>
public readonly record struct SortKey(ulong Bits)
{
    // The parts of the key from the highest bit down: 5 bits for the layer, 17 for the order, 14 for the queue and 28
    // for the distance.
    const int LayerShift = 59;
    const int OrderShift = 42;
    const int QueueShift = 28;
    const int MaxQueue = (1 << 14) - 1;
    const int OrderMiddle = 1 << 16;

    /// <param name="layer">The index in <see cref="Layers.Sorting"/>.</param>
    /// <param name="order">From -65536 to 65535.</param>
    public static SortKey Of(int layer, int order, int queue, float distance) =>
        Rank(layer, order).With(queue, distance);

    /// <summary>Returns the part of the key that stays the same from frame to frame.</summary>
    internal static SortKey Rank(int layer, int order) =>
        new(
            (ulong)layer << LayerShift
                | (ulong)(Math.Clamp(order, -OrderMiddle, OrderMiddle - 1) + OrderMiddle) << OrderShift
        );

    internal SortKey With(int queue, float distance)
    {
        // The bits of positive floats have the same order as their values. The sign bit and the last three bits aren't
        // needed.
        var nearness = distance > 0 ? ~(BitConverter.SingleToUInt32Bits(distance) >> 3) & 0xFFFFFFF : 0xFFFFFFF;
        return new(Bits | (ulong)Math.Clamp(queue, 0, MaxQueue) << QueueShift | nearness);
    }

    public int Layer => (int)(Bits >> LayerShift);
    public int Order => (int)(Bits >> OrderShift & 0x1FFFF) - OrderMiddle;
}
