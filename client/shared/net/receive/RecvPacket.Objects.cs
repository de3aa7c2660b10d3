namespace ClientNet;

// The decoders for scenes, the objects in them, and their properties.
sealed partial class RecvPacket
{
    const int MinPropertySize = 3;
    const int MinObjectSize = 8 + sizeof(short);

    /// <summary>Reads the scene that the player enters. It replaces the earlier scene.</summary>
    bool recvEntryScene(LoadArchive ar)
    {
        if (!ar.ReadInt32(out _) || !ar.ReadObject(out var player) || !ar.ReadInt16(out var count))
            return false;
        return RecvProperty(client.CreateScene(player), ar, count) && Raise(NetEventCode.on_entry_scene, player, count);
    }

    bool recvExitScene(LoadArchive ar) => Raise(NetEventCode.on_exit_scene);

    bool recvAddObj(LoadArchive ar) => AddObject(ar);

    bool recvAddMoreObject(LoadArchive ar)
    {
        if (!ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, MinObjectSize + OuterPost.Size + OuterDest.Size))
            return false;
        for (var i = 0; i < count; i++)
            if (!AddObject(ar))
                return false;
        return Raise(NetEventCode.on_add_more_object, count);
    }

    /// <summary>
    /// Reads an object and adds it to the scene. If it is the player's own object, this also starts to enter the game,
    /// in the callback.
    /// </summary>
    bool AddObject(LoadArchive ar)
    {
        if (!ar.ReadObject(out var ident) || !OuterPost.Read(ar, out var post))
            return false;
        if (!OuterDest.Read(ar, out var dest) || !ar.ReadInt16(out var count))
            return false;
        if (client.GetCurrentScene()?.AddSceneObj(ident) is not { } obj || !RecvProperty(obj, ar, count))
            return false;
        obj.SetLocation(post);
        obj.SetDestination(dest);
        obj.Mode = dest.Mode;
        return Raise(NetEventCode.on_add_object, ident, count);
    }

    bool recvRemoveObj(LoadArchive ar)
    {
        if (!ar.ReadObject(out var ident))
            return false;
        RemoveObject(ident);
        return true;
    }

    bool recvRemoveMoreObject(LoadArchive ar)
    {
        if (!ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, minSize: 8))
            return false;
        for (var i = 0; i < count && ar.ReadObject(out var ident); i++)
            RemoveObject(ident);
        return Raise(NetEventCode.on_remove_more_object, count);
    }

    void RemoveObject(UniqueID ident)
    {
        if (client.GetSceneObj(ident) == null)
            return;
        Raise(NetEventCode.on_before_remove_object, ident);
        client.GetCurrentScene()!.RemoveSceneObj(ident);
        Raise(NetEventCode.on_remove_object, ident);
    }

    bool recvSceneProperty(LoadArchive ar)
    {
        if (!ar.ReadInt16(out var count) || client.GetCurrentScene() is not { } scene)
            return false;
        var complete = RecvProperty(scene, ar, count, name =>
            Raise(NetEventCode.on_object_property_change, scene.objId, name)
        );
        return Raise(NetEventCode.on_scene_property, count) && complete;
    }

    /// <summary>Reads the properties of an object in the scene or of an item in a <see cref="GameView"/>.</summary>
    bool recvObjectProperty(LoadArchive ar)
    {
        if (!ar.ReadUInt8(out var isInView) || !ar.ReadObject(out var ident) || !ar.ReadInt16(out var count))
            return false;
        if (isInView == 0)
            return client.GetSceneObj(ident) is not { } obj || ReadObjectProperties(obj, ar, count);

        int view = (int)ident.m_nIdent;
        int item = (int)ident.m_nSerial;
        if (client.GetViewObj(view, item) is not { } viewObj)
            return true;
        var complete = RecvProperty(viewObj, ar, count, name =>
            Raise(NetEventCode.on_view_object_property_change, view, viewObj.muViewIdent, name)
        );
        return Raise(NetEventCode.on_view_object_property, view, item, count) && complete;
    }

    /// <summary>Reads properties of several objects in the scene.</summary>
    bool recvAllProp(LoadArchive ar)
    {
        if (!ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, MinObjectSize))
            return false;
        for (var i = 0; i < count; i++)
        {
            if (!ar.ReadObject(out var ident) || !ar.ReadInt16(out var properties))
                return false;
            if (client.GetSceneObj(ident) is not { } obj || !ReadObjectProperties(obj, ar, properties))
                return false;
        }
        return Raise(NetEventCode.on_all_prop, count);
    }

    bool ReadObjectProperties(GameObj obj, LoadArchive ar, int count)
    {
        var complete = RecvProperty(obj, ar, count, name =>
            Raise(NetEventCode.on_object_property_change, obj.objId, name)
        );
        return Raise(NetEventCode.on_object_property, obj.objId, count) && complete;
    }

    /// <summary>
    /// Reads properties into an object. Changes are reported after all properties have been read, so that listeners
    /// never see a half-updated object.
    /// </summary>
    /// <param name="changed">Called with the name of each property.</param>
    bool RecvProperty(GameObj obj, LoadArchive ar, int count, Action<string>? changed = null)
    {
        if (!ar.HasEnoughFor(count, MinPropertySize))
            return false;
        var changedNames = changed == null ? null : new List<string>(count);
        var isComplete = true;
        for (var i = 0; i < count && isComplete; i++)
            isComplete = ReadNextProperty(obj, ar, changedNames);
        changedNames?.ForEach(changed!);
        return isComplete;
    }

    bool ReadNextProperty(GameObj obj, LoadArchive ar, List<string>? changedNames)
    {
        if (!ar.ReadInt16(out var index) || (uint)index >= (uint)receiver.PropertyTable.Length)
            return false;
        var definition = receiver.PropertyTable[index];
        if (WireValue.ReadProperty(ar, definition.nType) is not { } value)
            return false;
        obj.UpdateProperty(definition.strName, value);
        changedNames?.Add(definition.strName);
        return true;
    }
}
