namespace ClientNet;

/// <summary>
/// The short form in which a server can send its most frequent messages. It is expanded here, so that each message
/// needs only one decoder.
/// </summary>
static class CompactMessage
{
    const int MaxObjects = 50;

    /// <summary>The size of an object's movement in the short form, in bytes.</summary>
    const int ObjectSize = 28;

    /// <summary>
    /// The factor for decimal numbers. In the short form they are sent as whole numbers that are 100 times as large.
    /// </summary>
    const float Hundredths = 100;

    // A word about changed cells contains, from its lowest bit: the number of cells, the record, the kind of object.
    const int RecordBit = 6;
    const int KindBit = 14;
    const int LastBit = 15;

    /// <summary>
    /// Expands a message if it has a short form. Returns false if the message is incomplete or damaged.
    /// </summary>
    public static bool Expand(ref byte[] data, ref int size)
    {
        var message = new LoadArchive(data, size);
        message.Seek(1);
        var expanded = StoreArchive.Load(new byte[size * 2], size: 0);
        expanded.WriteInt8(data[0]);
        var ok = (int)data[0] switch
        {
            GlobalServerMsg.SERVER_OBJECT_PROPERTY => ExpandKind(message, expanded, lowestBitOfKind: 14),
            GlobalServerMsg.SERVER_RECORD_ADDROW or GlobalServerMsg.SERVER_RECORD_DELROW => ExpandKind(
                message,
                expanded,
                lowestBitOfKind: 12
            ),
            GlobalServerMsg.SERVER_RECORD_GRID => ExpandCells(message, expanded),
            GlobalServerMsg.SERVER_LOCATION => CopyIdentity(message, expanded)
                && ExpandNumbers(message, expanded, count: 4),
            GlobalServerMsg.SERVER_MOVING => ExpandMovement(message, expanded),
            GlobalServerMsg.SERVER_ALL_DEST => ExpandMovements(message, expanded),
            _ => true,
        };
        var hasShortForm = expanded.GetLength() > 1;
        if (!ok || !hasShortForm)
            return ok;
        if (message.GetRemain() > 0)
            expanded.WriteUserDataNoLen(data.AsSpan(message.Position, message.GetRemain()));
        data = expanded.GetData();
        size = expanded.GetLength();
        return true;
    }

    /// <summary>
    /// Expands a word that contains the kind of an object in its upper bits, and another value in the others. In the
    /// full form, the kind comes before the object's id, and the other value after it.
    /// </summary>
    static bool ExpandKind(LoadArchive message, StoreArchive expanded, int lowestBitOfKind)
    {
        if (!message.ReadObject(out var ident) || !message.ReadUInt16(out var packed))
            return false;
        expanded.WriteInt8(BitUtils.GetValue(ref packed, lowestBitOfKind, LastBit));
        expanded.WriteObject(ident);
        expanded.WriteInt16(packed);
        return true;
    }

    /// <summary>
    /// Expands the beginning of a message about changed cells. One word contains the kind of object, the record and the
    /// number of cells.
    /// </summary>
    static bool ExpandCells(LoadArchive message, StoreArchive expanded)
    {
        if (!message.ReadObject(out var ident) || !message.ReadUInt16(out var packed))
            return false;
        expanded.WriteInt8(BitUtils.GetValue(ref packed, KindBit, LastBit));
        expanded.WriteObject(ident);
        expanded.WriteInt16(BitUtils.GetValue(ref packed, RecordBit, KindBit - 1));
        expanded.WriteInt16(packed);
        return true;
    }

    static bool ExpandMovement(LoadArchive message, StoreArchive expanded)
    {
        if (
            !CopyIdentity(message, expanded)
            || !ExpandNumbers(message, expanded, count: 8)
            || !message.ReadInt32(out var mode)
        )
            return false;
        expanded.WriteInt32(mode);
        return true;
    }

    static bool ExpandMovements(LoadArchive message, StoreArchive expanded)
    {
        if (!message.ReadUInt16(out var count) || count > MaxObjects || !message.HasEnoughFor(count, ObjectSize))
            return false;
        expanded.WriteInt16(count);
        for (var i = 0; i < count; i++)
            if (!ExpandMovement(message, expanded))
                return false;
        return true;
    }

    static bool CopyIdentity(LoadArchive message, StoreArchive expanded)
    {
        var ok = message.ReadObject(out var ident);
        expanded.WriteObject(ident);
        return ok;
    }

    static bool ExpandNumbers(LoadArchive message, StoreArchive expanded, int count)
    {
        for (var i = 0; i < count; i++)
        {
            if (!message.ReadInt16(out var value))
                return false;
            expanded.WriteFloat(value / Hundredths);
        }
        return true;
    }
}
