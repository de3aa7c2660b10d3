/*
 * Connects the server's message codes with their decoders and reads custom messages and the two
 * tables that describe properties and records. Register has to run before messages can reach the
 * decoders. The tables are kept in the receiver, where the decoders for objects, views and records
 * look up names and types by index, so they must arrive before the messages that depend on them.
 * Most decoders end with Raise, which passes their values to the receiver's callbacks.
 */
namespace ClientNet;

/// <summary>
/// The decoders of the server's messages. Each of them reads the fields in order, updates the copy of the server's
/// world, and calls its callback. It returns false if the message is incomplete or damaged, but doesn't undo the
/// changes that it has already made.
/// </summary>
sealed partial class RecvPacket(GameReceiver receiver, NetDumper dumper)
{
    /// <summary>
    /// Taken from the receiver once, at construction, so the receiver must already have its client
    /// by then.
    /// </summary>
    readonly GameClient client = receiver.Client;

    /// <summary>
    /// Binds the decoders of this instance to the dispatcher. A new decoder does nothing until it
    /// has a line here, and it must take a LoadArchive and return whether the message was read.
    /// </summary>
    public void Register(SocketRevMsgHandle dispatcher)
    {
        dispatcher.AddEvent(GlobalServerMsg.SERVER_SET_VERIFY, recvSetVerify);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_SET_ENCODE, setEncode);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_ERROR_CODE, recvErrorCode);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_LOGIN_SUCCEED, recvLoginSuccess);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_WORLD_INFO, recvWorldInfo);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_QUEUE, recvQueue);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_TERMINATE, recvTerminate);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_SPEECH, recvSpeech);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_SYSTEM_INFO, recvSystemInfo);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_WARNING, recvWarning);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_FROM_GMCC, recvFromGmcc);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_CHARGE_VALIDSTRING, recvChargeValidString);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_MSG_VERSION, recvServerMsgVersion);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_MSG_TRACERT, recvServerMsgTraceRT);
        // Accepted without reading its content, changing anything or calling a callback.
        dispatcher.AddEvent(GlobalServerMsg.SERVER_MSG_VOICE_KEY, _ => true);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_MENU, recvMenu);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_CLEAR_MENU, recvClearMenu);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_CUSTOM, recvCustom);

        // These two fill the tables that the property and record decoders below depend on.
        dispatcher.AddEvent(GlobalServerMsg.SERVER_PROPERTY_TABLE, recvPropertyTable);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_RECORD_TABLE, recvRecordTable);

        dispatcher.AddEvent(GlobalServerMsg.SERVER_ENTRY_SCENE, recvEntryScene);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_EXIT_SCENE, recvExitScene);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_ADD_OBJECT, recvAddObj);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_REMOVE_OBJECT, recvRemoveObj);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_SCENE_PROPERTY, recvSceneProperty);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_OBJECT_PROPERTY, recvObjectProperty);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_ALL_PROP, recvAllProp);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_ADD_MORE_OBJECT, recvAddMoreObject);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_REMOVE_MORE_OBJECT, recvRemoveMoreObject);

        dispatcher.AddEvent(GlobalServerMsg.SERVER_RECORD_ADDROW, recvRecordAddRow);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_RECORD_DELROW, recvRecordDelRow);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_RECORD_GRID, recvRecordGrid);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_RECORD_CLEAR, recvRecordClear);

        dispatcher.AddEvent(GlobalServerMsg.SERVER_CREATE_VIEW, recvCreateView);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_DELETE_VIEW, recvDeleteView);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_VIEW_PROPERTY, recvViewProperty);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_VIEW_ADD, recvViewAdd);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_VIEW_REMOVE, recvViewRemove);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_VIEW_CHANGE, recvViewChange);

        dispatcher.AddEvent(GlobalServerMsg.SERVER_LOCATION, recvOnLocation);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_MOVING, recvOnMoving);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_ALL_DEST, recvAllDest);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_LINK_TO, recvLinkTo);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_UNLINK, recvUnLink);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_LINK_MOVE, recvLinkMove);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_LOCATION_GRID, recvServerLocationGrid);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_MOVING_GRID, recvServerMovingGrid);
        dispatcher.AddEvent(GlobalServerMsg.SERVER_ALL_DEST_GRID, recvServerAllDestGrid);
    }

    /// <summary>
    /// Calls the callback and always returns true, so that it can end a decoder's condition. The
    /// order matters there: "read &amp;&amp; Raise" reports only what was read completely, while
    /// "Raise &amp;&amp; complete" reports in any case and then returns whether the reading
    /// succeeded.
    /// </summary>
    bool Raise(int code, params ReadOnlySpan<Arg> values)
    {
        receiver.Excute_CallBack(code, values);
        return true;
    }

    /// <summary>
    /// Reads a custom message, which carries the answers of all features. The callback gets the arguments, preceded by
    /// how many there are.
    /// </summary>
    bool recvCustom(LoadArchive message)
    {
        // An argument takes at least one byte, so a count of 1000 with 20 bytes left is refused
        // before anything is read.
        if (!message.ReadInt16(out var count) || !message.HasEnoughFor(count, minSize: 1))
            return false;
        var args = VarStore.CreateVarStore();
        args.AddInt(count);
        // The arguments are collected first and passed on together. If one is damaged, the
        // callback isn't called at all.
        for (var i = 0; i < count; i++)
            if (!WireValue.ReadArgument(message, args, mayBeNone: true))
                return false;
        receiver.Excute_CallBack(NetEventCode.on_custom, args);
        return true;
    }

    /// <summary>Reads the names and types of all properties. Later messages refer to them by their index.</summary>
    bool recvPropertyTable(LoadArchive message)
    {
        // An entry has at least one byte for the name and one for the type. The check comes before
        // the array is created, because the count from the message decides its size.
        if (!message.ReadInt16(out var count) || !message.HasEnoughFor(count, minSize: 2))
            return false;
        // Filled separately and handed over only when complete, so a damaged message leaves the
        // receiver's earlier table in use.
        var table = new PropData[count];
        for (var i = 0; i < count; i++)
        {
            if (!message.ReadStringNoLen(out var name) || !message.ReadUInt8(out var type))
                return false;
            table[i] = new(name, type);
        }
        // The table is set before the callback, so listeners can already use it.
        receiver.SetPropertyTable(table, message.Bytes);
        return Raise(NetEventCode.on_property_table, count);
    }

    /// <summary>Reads the names and columns of all records. Later messages refer to them by their index.</summary>
    bool recvRecordTable(LoadArchive message)
    {
        // At least one byte for the name and two for the number of columns.
        if (!message.ReadInt16(out var count) || !message.HasEnoughFor(count, minSize: 3))
            return false;
        var table = new RecData[count];
        for (var i = 0; i < count; i++)
        {
            // The limit fits recvRecordGrid, which reads a column's index as one byte: 255 columns
            // have the indexes 0 to 254. A negative number must be refused here, because the cast
            // below would turn -1 into 4294967295.
            if (
                !message.ReadStringNoLen(out var name)
                || !message.ReadInt16(out var columns)
                || columns is < 0 or > byte.MaxValue
            )
                return false;
            // Each column has one byte for its type, so a record with 12 columns has 12 bytes
            // here. Their order is that of the cells in a row, since recvRecordAddRow goes through
            // the types by column.
            if (!message.ReadUserDataNoLen((uint)columns, out var types))
                return false;
            table[i] = new(name, types);
        }
        // As with the properties, the earlier table is replaced only after all records have been
        // read.
        receiver.SetRecordTable(table, message.Bytes);
        return Raise(NetEventCode.on_record_table, count);
    }
}
