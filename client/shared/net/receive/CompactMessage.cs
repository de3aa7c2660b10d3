namespace ClientNet;

/// <summary>
/// A server may send its most frequent messages in a shorter form. They are brought into their full form here,
/// so that only one decoder knows each message.
/// </summary>
static class CompactMessage
{
    const int MostObjects = 50;
    const int ObjectSize = 28;
    const float Hundredths = 100;

    /// <summary>False when the message is too short for its form.</summary>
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
            GlobalServerMsg.SERVER_LOCATION => Identity(ar, to) && Floats(ar, to, 4),
            GlobalServerMsg.SERVER_MOVING => Moving(ar, to),
            GlobalServerMsg.SERVER_ALL_DEST => AllDestinations(ar, to),
            _ => true,
        };
        if (!ok || to.GetLength() == 1) return ok;
        if (ar.GetRemain() > 0) to.WriteUserDataNoLen(data.AsSpan(ar.Position, ar.GetRemain()));
        (data, size) = (to.GetData(), to.GetLength());
        return true;
    }

    /// <summary>The upper bits of one word tell the kind of object, the others what the full form has in its place.</summary>
    static bool Packed(LoadArchive ar, StoreArchive to, int begin, int end)
    {
        if (!ar.ReadObject(out var ident) || !ar.ReadUInt16(out var packed)) return false;
        to.WriteInt8(BitUtils.GetValue(ref packed, begin, end));
        to.WriteObject(ident);
        to.WriteInt16(packed);
        return true;
    }

    static bool PackedGrid(LoadArchive ar, StoreArchive to)
    {
        if (!ar.ReadObject(out var ident) || !ar.ReadUInt16(out var packed)) return false;
        to.WriteInt8(BitUtils.GetValue(ref packed, 14, 15));
        to.WriteObject(ident);
        to.WriteInt16(BitUtils.GetValue(ref packed, 6, 13));
        to.WriteInt16(packed);
        return true;
    }

    static bool Moving(LoadArchive ar, StoreArchive to)
    {
        if (!Identity(ar, to) || !Floats(ar, to, 8) || !ar.ReadInt32(out var mode)) return false;
        to.WriteInt32(mode);
        return true;
    }

    static bool AllDestinations(LoadArchive ar, StoreArchive to)
    {
        if (!ar.ReadUInt16(out var count) || count > MostObjects || !ar.Holds(count, ObjectSize)) return false;
        to.WriteInt16(count);
        for (var i = 0; i < count; i++)
            if (!Moving(ar, to)) return false;
        return true;
    }

    static bool Identity(LoadArchive ar, StoreArchive to)
    {
        var ok = ar.ReadObject(out var ident);
        to.WriteObject(ident);
        return ok;
    }

    static bool Floats(LoadArchive ar, StoreArchive to, int count)
    {
        for (var i = 0; i < count; i++)
        {
            if (!ar.ReadInt16(out var value)) return false;
            to.WriteFloat(value / Hundredths);
        }
        return true;
    }
}
