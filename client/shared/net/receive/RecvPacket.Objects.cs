/*
 * Keeps the client's scene in step with the server as objects come, go and change. Property lists
 * all pass through RecvProperty, which lets ReadNextProperty look up each name and type in
 * receiver.PropertyTable, so that table has to be filled first. AddObject and RemoveObject do the
 * work for both the single and the multiple messages. Objects are added to the client's current
 * scene, so a scene must have been entered before.
 */
namespace ClientNet;

// The decoders for scenes, the objects in them, and their properties.
sealed partial class RecvPacket
{
    /// <summary>
    /// Two bytes for the index and at least one for the value.
    /// </summary>
    const int MinPropertySize = 3;
    /// <summary>
    /// An 8-byte object ID and the property count. The count may be 0, so an entry can end after
    /// these 10 bytes.
    /// </summary>
    const int MinObjectSize = 8 + sizeof(short);

    /// <summary>Reads the scene that the player enters. It replaces the earlier scene.</summary>
    bool recvEntryScene(LoadArchive message)
    {
        // The first number isn't used, but it has to be read to get to the player's ID behind it.
        if (!message.ReadInt32(out _) || !message.ReadObject(out var player) || !message.ReadInt16(out var count))
            return false;
        // The callback comes only after all properties were read. If one fails, the new scene
        // stays, but nobody is told of it.
        return RecvProperty(client.CreateScene(player), message, count)
            && Raise(NetEventCode.on_entry_scene, player, count);
    }

    /// <summary>
    /// Only tells the listeners. The client's scene object isn't touched here.
    /// </summary>
    bool recvExitScene(LoadArchive message) => Raise(NetEventCode.on_exit_scene);

    bool recvAddObj(LoadArchive message) => AddObject(message);

    bool recvAddMoreObject(LoadArchive message)
    {
        if (
            !message.ReadInt16(out var count)
            || !message.HasEnoughFor(count, MinObjectSize + OuterPost.Size + OuterDest.Size)
        )
            return false;
        // Where the next object starts is known only after the previous one was read completely,
        // so the first failure ends the loop. Objects added until then stay in the scene, but the
        // callback for the whole group isn't called.
        for (var i = 0; i < count; i++)
            if (!AddObject(message))
                return false;
        return Raise(NetEventCode.on_add_more_object, count);
    }

    /// <summary>
    /// Reads an object and adds it to the scene. If it is the player's own object, this also starts to enter the game,
    /// in the callback.
    /// </summary>
    bool AddObject(LoadArchive message)
    {
        if (!message.ReadObject(out var ident) || !OuterPost.Read(message, out var post))
            return false;
        if (!OuterDest.Read(message, out var dest) || !message.ReadInt16(out var count))
            return false;
        // The object joins the scene before its properties are read. If they are damaged, it stays
        // there without the position from this message and without a callback. Without a current
        // scene, the message fails.
        if (client.GetCurrentScene()?.AddSceneObj(ident) is not { } obj || !RecvProperty(obj, message, count))
            return false;
        // Position, destination and mode are set before the callback, so that listeners find the
        // object in place.
        obj.SetLocation(post);
        obj.SetDestination(dest);
        obj.Mode = dest.Mode;
        return Raise(NetEventCode.on_add_object, ident, count);
    }

    bool recvRemoveObj(LoadArchive message)
    {
        if (!message.ReadObject(out var ident))
            return false;
        RemoveObject(ident);
        return true;
    }

    bool recvRemoveMoreObject(LoadArchive message)
    {
        if (!message.ReadInt16(out var count) || !message.HasEnoughFor(count, minSize: 8))
            return false;
        for (var i = 0; i < count && message.ReadObject(out var ident); i++)
            RemoveObject(ident);
        return Raise(NetEventCode.on_remove_more_object, count);
    }

    void RemoveObject(UniqueID ident)
    {
        // An unknown object is skipped without callbacks. The removal below relies on this check,
        // because it takes for granted that there is a current scene.
        if (client.GetSceneObj(ident) == null)
            return;
        // Listeners of the first callback can still look up the object. Those of the second get an
        // ID that no longer leads to it.
        Raise(NetEventCode.on_before_remove_object, ident);
        client.GetCurrentScene()!.RemoveSceneObj(ident);
        Raise(NetEventCode.on_remove_object, ident);
    }

    bool recvSceneProperty(LoadArchive message)
    {
        if (!message.ReadInt16(out var count) || client.GetCurrentScene() is not { } scene)
            return false;
        var complete = RecvProperty(scene, message, count, name =>
            Raise(NetEventCode.on_object_property_change, scene.objId, name)
        );
        // Raise comes first because it always returns true. So the callback is called even after a
        // damaged property, and the result is still that of the reading.
        return Raise(NetEventCode.on_scene_property, count) && complete;
    }

    /// <summary>Reads the properties of an object in the scene or of an item in a <see cref="GameView"/>.</summary>
    bool recvObjectProperty(LoadArchive message)
    {
        if (
            !message.ReadUInt8(out var isInView)
            || !message.ReadObject(out var ident)
            || !message.ReadInt16(out var count)
        )
            return false;
        if (isInView == 0)
            return client.GetSceneObj(ident) is not { } obj || ReadObjectProperties(obj, message, count);

        // For an item in a view, the two halves of the ID are not an object's identity but the
        // numbers of the view and of the item.
        int view = (int)ident.m_nIdent;
        int item = (int)ident.m_nSerial;
        if (client.GetViewObj(view, item) is not { } viewObj)
            return true;
        var complete = RecvProperty(viewObj, message, count, name =>
            Raise(NetEventCode.on_view_object_property_change, view, viewObj.muViewIdent, name)
        );
        return Raise(NetEventCode.on_view_object_property, view, item, count) && complete;
    }

    /// <summary>Reads properties of several objects in the scene.</summary>
    bool recvAllProp(LoadArchive message)
    {
        if (!message.ReadInt16(out var count) || !message.HasEnoughFor(count, MinObjectSize))
            return false;
        for (var i = 0; i < count; i++)
        {
            if (!message.ReadObject(out var ident) || !message.ReadInt16(out var properties))
                return false;
            // Unlike in recvObjectProperty, an unknown object is a failure here: its properties
            // would remain unread, and the next entry would be read from the wrong place.
            if (client.GetSceneObj(ident) is not { } obj || !ReadObjectProperties(obj, message, properties))
                return false;
        }
        return Raise(NetEventCode.on_all_prop, count);
    }

    bool ReadObjectProperties(GameObj obj, LoadArchive message, int count)
    {
        var complete = RecvProperty(obj, message, count, name =>
            Raise(NetEventCode.on_object_property_change, obj.objId, name)
        );
        return Raise(NetEventCode.on_object_property, obj.objId, count) && complete;
    }

    /// <summary>
    /// Reads properties into an object. Changes are reported after all properties have been read, so that listeners
    /// never see a half-updated object.
    /// </summary>
    /// <param name="changed">Called with the name of each property.</param>
    bool RecvProperty(GameObj obj, LoadArchive message, int count, Action<string>? changed = null)
    {
        if (!message.HasEnoughFor(count, MinPropertySize))
            return false;
        var changedNames = changed == null ? null : new List<string>(count);
        var isComplete = true;
        // Stops at the first failure, but the names collected before it are still reported below,
        // because those values are already in the object.
        for (var i = 0; i < count && isComplete; i++)
            isComplete = ReadNextProperty(obj, message, changedNames);
        changedNames?.ForEach(changed!);
        return isComplete;
    }

    bool ReadNextProperty(GameObj obj, LoadArchive message, List<string>? changedNames)
    {
        // The cast turns a negative index into a huge number, so one comparison checks both ends:
        // with 50 properties, 49 passes, while 50 and -1 fail.
        if (!message.ReadInt16(out var index) || (uint)index >= (uint)receiver.PropertyTable.Length)
            return false;
        var definition = receiver.PropertyTable[index];
        // The value's type isn't in the message. It comes from the table, so a table that differs
        // from the server's would also shift all reads after this one.
        if (WireValue.ReadProperty(message, definition.nType) is not { } value)
            return false;
        obj.UpdateProperty(definition.strName, value);
        changedNames?.Add(definition.strName);
        return true;
    }
}
