namespace ClientNet;

/// <summary>
/// The short form in which a server can send its most frequent messages. It is expanded here, so that each message
/// needs only one decoder.
/// </summary>
static class CompactMessage
{
    const int MostObjects = 50;
    const int ObjectSize = 28;
    const float Hundredths = 100;

    /// <summary>Expands a message if it has a short form. Returns false if it is too short.</summary>
    public static bool Expand(ref byte[] data, ref int size)
    {
        var ar = new LoadArchive(data, size);
        ar.Seek(1);
        var to = StoreArchive.Load(new byte[size * 2 + 4], 0);
        to.WriteInt8(data[0]);
        var ok = (int)data[0] switch
        {
            GlobalServerMsg.SERVER_OBJECT_PROPERTY => Packed(ar, to, 14, 15),
            GlobalServerMsg.SERVER_RECORD_ADDROW or GlobalServerMsg.SERVER_RECORD_DELROW => Packed(ar, to, 12, 15),
            GlobalServerMsg.SERVER_RECORD_GRID => PackedGrid(ar, to),
            GlobalServerMsg.SERVER_LOCATION => CopyIdentity(ar, to) && CopyFloats(ar, to, 4),
            GlobalServerMsg.SERVER_MOVING => Moving(ar, to),
            GlobalServerMsg.SERVER_ALL_DEST => AllDestinations(ar, to),
            _ => true,
        };
        if (!ok || to.GetLength() == 1)
            return ok;
        if (ar.GetRemain() > 0)
            to.WriteUserDataNoLen(data.AsSpan(ar.Position, ar.GetRemain()));
        (data, size) = (to.GetData(), to.GetLength());
        return true;
    }

    /// <summary>
    /// Expands a packed word: its upper bits are the kind of object, the other bits are the value that follows in the
    /// full form.
    /// </summary>
    static bool Packed(LoadArchive ar, StoreArchive to, int begin, int end)
    {
        if (!ar.ReadObject(out var ident) || !ar.ReadUInt16(out var packed))
            return false;
        to.WriteInt8(BitUtils.GetValue(ref packed, begin, end));
        to.WriteObject(ident);
        to.WriteInt16(packed);
        return true;
    }

    static bool PackedGrid(LoadArchive ar, StoreArchive to)
    {
        if (!ar.ReadObject(out var ident) || !ar.ReadUInt16(out var packed))
            return false;
        to.WriteInt8(BitUtils.GetValue(ref packed, 14, 15));
        to.WriteObject(ident);
        to.WriteInt16(BitUtils.GetValue(ref packed, 6, 13));
        to.WriteInt16(packed);
        return true;
    }

    static bool Moving(LoadArchive ar, StoreArchive to)
    {
        if (!CopyIdentity(ar, to) || !CopyFloats(ar, to, 8) || !ar.ReadInt32(out var mode))
            return false;
        to.WriteInt32(mode);
        return true;
    }

    static bool AllDestinations(LoadArchive ar, StoreArchive to)
    {
        if (!ar.ReadUInt16(out var count) || count > MostObjects || !ar.HasEnoughFor(count, ObjectSize))
            return false;
        to.WriteInt16(count);
        for (var i = 0; i < count; i++)
            if (!Moving(ar, to))
                return false;
        return true;
    }

    static bool CopyIdentity(LoadArchive ar, StoreArchive to)
    {
        var ok = ar.ReadObject(out var ident);
        to.WriteObject(ident);
        return ok;
    }

    static bool CopyFloats(LoadArchive ar, StoreArchive to, int count)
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
