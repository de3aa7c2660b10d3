/*
 * Creates, fills, changes and deletes the client's views and the items in them. A view has to be
 * created before its properties or items can arrive: recvViewProperty and recvViewAdd fail without
 * it, while removing or swapping items then changes nothing but still calls the callback.
 * Properties are read by RecvProperty, as for objects in the scene.
 */
namespace ClientNet;

// The decoders for the lists that the server keeps for the player, see GameView.
sealed partial class RecvPacket
{
    bool recvCreateView(LoadArchive message)
    {
        if (
            !message.ReadUInt16(out var ident)
            || !message.ReadInt16(out var capacity)
            || !message.ReadInt16(out var count)
        )
            return false;
        // No callback for single properties is passed, because on_create_view announces the view
        // as a whole. It is called even if the properties were cut short, and the view stays.
        var complete = RecvProperty(client.CreateView(ident, capacity), message, count);
        return Raise(NetEventCode.on_create_view, ident, capacity, count) && complete;
    }

    bool recvDeleteView(LoadArchive message)
    {
        if (!message.ReadUInt16(out var ident))
            return false;
        // The view is deleted first, so listeners get only its number.
        client.DeleteView(ident);
        return Raise(NetEventCode.on_delete_view, ident);
    }

    bool recvViewProperty(LoadArchive message)
    {
        if (
            !message.ReadInt16(out var ident)
            || !message.ReadInt16(out var count)
            || client.GetView(ident) is not { } view
        )
            return false;
        // Uses the same callback code as objects in the scene. Listeners tell them apart by the
        // ID, here that of the view.
        var complete = RecvProperty(view, message, count, name =>
            Raise(NetEventCode.on_object_property_change, view.objId, name)
        );
        return Raise(NetEventCode.on_view_property, ident, count) && complete;
    }

    bool recvViewAdd(LoadArchive message)
    {
        if (
            !message.ReadInt16(out var ident)
            || !message.ReadInt16(out var item)
            || !message.ReadInt16(out var count)
            || client.GetView(ident) is not { } view
        )
            return false;
        // The item is added before its properties are read, so it stays in the view, and is
        // announced, even if they are incomplete.
        var complete = RecvProperty(view.AddViewObj(item), message, count);
        return Raise(NetEventCode.on_view_add, ident, item, count) && complete;
    }

    bool recvViewRemove(LoadArchive message)
    {
        if (!message.ReadInt16(out var ident) || !message.ReadInt16(out var item))
            return false;
        client.GetView(ident)?.RemoveViewObj(item);
        return Raise(NetEventCode.on_view_remove, ident, item);
    }

    /// <summary>Reads that two items of a <see cref="GameView"/> have changed places.</summary>
    bool recvViewChange(LoadArchive message)
    {
        if (!message.ReadInt16(out var ident) || !message.ReadInt16(out var item) || !message.ReadInt16(out var other))
            return false;
        client.GetView(ident)?.ChangeViewObj(item, other);
        return Raise(NetEventCode.on_view_change, ident, item, other);
    }
}
