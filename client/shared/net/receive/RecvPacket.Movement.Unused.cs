namespace ClientNet;

// The decoders for positions and movements in a scene. This server doesn't send them, because armies on the map have
// messages of their own.
sealed partial class RecvPacket
{
    const float SpeedSteps = 10;
    const float OrientSteps = 100;
    const int OrientBits = 10;

    bool recvOnLocation(LoadArchive message)
    {
        if (!message.ReadObject(out var ident) || !OuterPost.Read(message, out var post))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetLocation(post);
        obj.SetDestination(new OuterDest(post.x, post.y, post.z, post.orient, 0, 0, 0, 0, obj.Mode));
        return Raise(NetEventCode.on_location, ident);
    }

    bool recvOnMoving(LoadArchive message)
    {
        if (!message.ReadObject(out var ident) || !OuterDest.Read(message, out var dest))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetDestination(dest);
        obj.Mode = dest.Mode;
        return Raise(NetEventCode.on_moving, ident);
    }

    /// <summary>Reads the destinations of several objects.</summary>
    bool recvAllDest(LoadArchive message)
    {
        if (!message.ReadInt16(out var count) || !message.HasEnoughFor(count, 8 + OuterDest.Size))
            return false;
        for (var i = 0; i < count; i++)
            recvOnMoving(message);
        return Raise(NetEventCode.on_all_dest, count);
    }

    /// <summary>Reads that an object now moves with another one.</summary>
    bool recvLinkTo(LoadArchive message) => ReadLink(message, NetEventCode.on_link_to);

    /// <summary>Reads the new position of an object that moves with another one.</summary>
    bool recvLinkMove(LoadArchive message) => ReadLink(message, NetEventCode.on_link_move);

    bool ReadLink(LoadArchive message, int code)
    {
        if (
            !message.ReadObject(out var ident)
            || !message.ReadObject(out var target)
            || !OuterPost.Read(message, out var post)
        )
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.LinkIdent = target;
        obj.LinkPos = post;
        return Raise(code, ident, target, post.x, post.y, post.z, post.orient);
    }

    /// <summary>Reads that an object no longer moves with another one.</summary>
    bool recvUnLink(LoadArchive message)
    {
        if (!message.ReadObject(out var ident))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.LinkIdent = UniqueID.zero;
        return Raise(NetEventCode.on_un_link, ident);
    }

    // On a grid, one word contains the cell in its upper 22 bits and the direction in the bits below.

    bool recvServerLocationGrid(LoadArchive message)
    {
        if (!message.ReadObject(out var ident) || !ReadCell(message, out var cell, out var orient))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetLocation(cell, orient);
        obj.SetDestination(cell, orient, 0);
        return Raise(NetEventCode.on_location_grid, ident);
    }

    bool recvServerMovingGrid(LoadArchive message)
    {
        if (!message.ReadObject(out var ident) || !ReadCell(message, out var cell, out var orient))
            return false;
        if (!message.ReadUInt8(out var speed) || !message.ReadInt32(out var mode))
            return false;
        if (client.GetSceneObj(ident) is not { } obj)
            return true;
        obj.SetDestination(cell, orient, speed / SpeedSteps);
        obj.Mode = mode;
        return Raise(NetEventCode.on_moving_grid, ident);
    }

    /// <summary>Reads the destinations of several objects on a grid.</summary>
    bool recvServerAllDestGrid(LoadArchive message)
    {
        if (!message.ReadUInt32(out var count) || !message.HasEnoughFor(count, minSize: 17))
            return false;
        for (var i = 0; i < count; i++)
            recvServerMovingGrid(message);
        return Raise(NetEventCode.on_all_dest_grid, (int)count);
    }

    static bool ReadCell(LoadArchive message, out int cell, out float orient)
    {
        var ok = message.ReadInt32(out var word);
        cell = word >> OrientBits;
        orient = (word & (1 << OrientBits) - 1) / OrientSteps;
        return ok;
    }
}
