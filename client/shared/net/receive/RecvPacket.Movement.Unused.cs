namespace ClientNet;

// The decoders for positions and movements in a scene. This server doesn't send them, because armies on the map have
// messages of their own.
sealed partial class RecvPacket
{
    const float SpeedSteps = 10;
    const float OrientSteps = 100;
    const int OrientBits = 10;

    bool recvOnLocation(LoadArchive ar)
    {
        if (!ar.ReadObject(out var ident) || !OuterPost.Read(ar, out var post))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetLocation(post);
        obj.SetDestination(new OuterDest(post.x, post.y, post.z, post.orient, 0, 0, 0, 0, obj.Mode));
        return Raise(NetEventCode.on_location, ident);
    }

    bool recvOnMoving(LoadArchive ar)
    {
        if (!ar.ReadObject(out var ident) || !OuterDest.Read(ar, out var dest))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetDestination(dest);
        obj.Mode = dest.Mode;
        return Raise(NetEventCode.on_moving, ident);
    }

    /// <summary>Reads the destinations of several objects.</summary>
    bool recvAllDest(LoadArchive ar)
    {
        if (!ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, 8 + OuterDest.Size))
            return false;
        for (var i = 0; i < count; i++)
            recvOnMoving(ar);
        return Raise(NetEventCode.on_all_dest, count);
    }

    /// <summary>Reads that an object now moves with another one.</summary>
    bool recvLinkTo(LoadArchive ar) => ReadLink(ar, NetEventCode.on_link_to);

    /// <summary>Reads the new position of an object that moves with another one.</summary>
    bool recvLinkMove(LoadArchive ar) => ReadLink(ar, NetEventCode.on_link_move);

    bool ReadLink(LoadArchive ar, int code)
    {
        if (!ar.ReadObject(out var ident) || !ar.ReadObject(out var target) || !OuterPost.Read(ar, out var post))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.LinkIdent = target;
        obj.LinkPos = post;
        return Raise(code, ident, target, post.x, post.y, post.z, post.orient);
    }

    /// <summary>Reads that an object no longer moves with another one.</summary>
    bool recvUnLink(LoadArchive ar)
    {
        if (!ar.ReadObject(out var ident))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.LinkIdent = UniqueID.zero;
        return Raise(NetEventCode.on_un_link, ident);
    }

    // On a grid, one word contains the cell in its upper 22 bits and the direction in the bits below.

    bool recvServerLocationGrid(LoadArchive ar)
    {
        if (!ar.ReadObject(out var ident) || !ReadCell(ar, out var cell, out var orient))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetLocation(cell, orient);
        obj.SetDestination(cell, orient, 0);
        return Raise(NetEventCode.on_location_grid, ident);
    }

    bool recvServerMovingGrid(LoadArchive ar)
    {
        if (!ar.ReadObject(out var ident) || !ReadCell(ar, out var cell, out var orient))
            return false;
        if (!ar.ReadUInt8(out var speed) || !ar.ReadInt32(out var mode))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetDestination(cell, orient, speed / SpeedSteps);
        obj.Mode = mode;
        return Raise(NetEventCode.on_moving_grid, ident);
    }

    /// <summary>Reads the destinations of several objects on a grid.</summary>
    bool recvServerAllDestGrid(LoadArchive ar)
    {
        if (!ar.ReadUInt32(out var count) || !ar.HasEnoughFor(count, minSize: 17))
            return false;
        for (var i = 0; i < count; i++)
            recvServerMovingGrid(ar);
        return Raise(NetEventCode.on_all_dest_grid, (int)count);
    }

    static bool ReadCell(LoadArchive ar, out int cell, out float orient)
    {
        var ok = ar.ReadInt32(out var word);
        cell = word >> OrientBits;
        orient = (word & (1 << OrientBits) - 1) / OrientSteps;
        return ok;
    }
}
