namespace ClientNet;

/// <summary>
/// The short form in which a server can send its most frequent messages. It is expanded here, so that each message
/// needs only one decoder.
/// </summary>
static class CompactMessage
{
    const int MostObjects = 50;

    /// <summary>The size of an object's movement in the short form, in bytes.</summary>
    const int ObjectSize = 28;

    /// <summary>
    /// The factor for decimal numbers. In the short form they are sent as whole numbers that are 100 times as large.
    /// </summary>
    const float Hundredths = 100;

    const int HighestBit = 15;

    /// <summary>
    /// Expands a message if it has a short form. Returns false if the message is incomplete or damaged.
    /// </summary>
    public static bool Expand(ref byte[] data, ref int size)
    {
        var ar = new LoadArchive(data, size);
        ar.Seek(1);
        var to = StoreArchive.Load(new byte[size * 2 + 4], 0);
        to.WriteInt8(data[0]);
        var ok = (int)data[0] switch
        {
            GlobalServerMsg.SERVER_OBJECT_PROPERTY => ExpandKind(ar, to, lowestBitOfKind: 14),
            GlobalServerMsg.SERVER_RECORD_ADDROW or GlobalServerMsg.SERVER_RECORD_DELROW => ExpandKind(
                ar,
                to,
                lowestBitOfKind: 12
            ),
            GlobalServerMsg.SERVER_RECORD_GRID => ExpandCells(ar, to),
            GlobalServerMsg.SERVER_LOCATION => CopyIdentity(ar, to) && ExpandNumbers(ar, to, count: 4),
            GlobalServerMsg.SERVER_MOVING => ExpandMovement(ar, to),
            GlobalServerMsg.SERVER_ALL_DEST => ExpandMovements(ar, to),
            _ => true,
        };
        if (!ok || to.GetLength() == 1)
            return ok;
        if (ar.GetRemain() > 0)
            to.WriteUserDataNoLen(data.AsSpan(ar.Position, ar.GetRemain()));
        data = to.GetData();
        size = to.GetLength();
        return true;
    }

    /// <summary>
    /// Expands a word that contains the kind of an object in its upper bits, and another value in the others. In the
    /// full form, the kind comes before the object's id, and the other value after it.
    /// </summary>
    static bool ExpandKind(LoadArchive ar, StoreArchive to, int lowestBitOfKind)
    {
        if (!ar.ReadObject(out var ident) || !ar.ReadUInt16(out var packed))
            return false;
        to.WriteInt8(BitUtils.GetValue(ref packed, lowestBitOfKind, HighestBit));
        to.WriteObject(ident);
        to.WriteInt16(packed);
        return true;
    }

    /// <summary>
    /// Expands the beginning of a message about changed cells. One word contains the kind of object, the record and the
    /// number of cells.
    /// </summary>
    static bool ExpandCells(LoadArchive ar, StoreArchive to)
    {
        if (!ar.ReadObject(out var ident) || !ar.ReadUInt16(out var packed))
            return false;
        to.WriteInt8(BitUtils.GetValue(ref packed, 14, HighestBit));
        to.WriteObject(ident);
        to.WriteInt16(BitUtils.GetValue(ref packed, 6, 13));
        to.WriteInt16(packed);
        return true;
    }

    static bool ExpandMovement(LoadArchive ar, StoreArchive to)
    {
        if (!CopyIdentity(ar, to) || !ExpandNumbers(ar, to, count: 8) || !ar.ReadInt32(out var mode))
            return false;
        to.WriteInt32(mode);
        return true;
    }

    static bool ExpandMovements(LoadArchive ar, StoreArchive to)
    {
        if (!ar.ReadUInt16(out var count) || count > MostObjects || !ar.HasEnoughFor(count, ObjectSize))
            return false;
        to.WriteInt16(count);
        for (var i = 0; i < count; i++)
            if (!ExpandMovement(ar, to))
                return false;
        return true;
    }

    static bool CopyIdentity(LoadArchive ar, StoreArchive to)
    {
        var ok = ar.ReadObject(out var ident);
        to.WriteObject(ident);
        return ok;
    }

    static bool ExpandNumbers(LoadArchive ar, StoreArchive to, int count)
    {
        for (var i = 0; i < count; i++)
        {
            if (!ar.ReadInt16(out var value))
                return false;
            to.WriteFloat(value / Hundredths);
        }
        return true;
    }
}
