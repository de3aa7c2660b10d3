namespace ClientNet;

/// <summary>
/// The decoders of the server's messages. Each of them reads the fields in order, updates the copy of the server's
/// world, and calls its callback. It returns false if the message is incomplete, but keeps the changes made until then.
/// </summary>
sealed partial class RecvPacket(GameReceiver receiver, NetDumper dumper)
{
    readonly GameClient client = receiver.Client;

    public void Register(SocketRevMsgHandle to)
    {
        to.AddEvent(GlobalServerMsg.SERVER_SET_VERIFY, recvSetVerify);
        to.AddEvent(GlobalServerMsg.SERVER_SET_ENCODE, setEncode);
        to.AddEvent(GlobalServerMsg.SERVER_ERROR_CODE, recvErrorCode);
        to.AddEvent(GlobalServerMsg.SERVER_LOGIN_SUCCEED, recvLoginSuccess);
        to.AddEvent(GlobalServerMsg.SERVER_WORLD_INFO, recvWorldInfo);
        to.AddEvent(GlobalServerMsg.SERVER_QUEUE, recvQueue);
        to.AddEvent(GlobalServerMsg.SERVER_TERMINATE, recvTerminate);
        to.AddEvent(GlobalServerMsg.SERVER_SPEECH, recvSpeech);
        to.AddEvent(GlobalServerMsg.SERVER_SYSTEM_INFO, recvSystemInfo);
        to.AddEvent(GlobalServerMsg.SERVER_WARNING, recvWarning);
        to.AddEvent(GlobalServerMsg.SERVER_FROM_GMCC, recvFromGmcc);
        to.AddEvent(GlobalServerMsg.SERVER_CHARGE_VALIDSTRING, recvChargeValidString);
        to.AddEvent(GlobalServerMsg.SERVER_MSG_VERSION, recvServerMsgVersion);
        to.AddEvent(GlobalServerMsg.SERVER_MSG_TRACERT, recvServerMsgTraceRT);
        to.AddEvent(GlobalServerMsg.SERVER_MSG_VOICE_KEY, _ => true);
        to.AddEvent(GlobalServerMsg.SERVER_MENU, recvMenu);
        to.AddEvent(GlobalServerMsg.SERVER_CLEAR_MENU, recvClearMenu);
        to.AddEvent(GlobalServerMsg.SERVER_CUSTOM, recvCustom);

        to.AddEvent(GlobalServerMsg.SERVER_PROPERTY_TABLE, recvPropertyTable);
        to.AddEvent(GlobalServerMsg.SERVER_RECORD_TABLE, recvRecordTable);

        to.AddEvent(GlobalServerMsg.SERVER_ENTRY_SCENE, recvEntryScene);
        to.AddEvent(GlobalServerMsg.SERVER_EXIT_SCENE, recvExitScene);
        to.AddEvent(GlobalServerMsg.SERVER_ADD_OBJECT, recvAddObj);
        to.AddEvent(GlobalServerMsg.SERVER_REMOVE_OBJECT, recvRemoveObj);
        to.AddEvent(GlobalServerMsg.SERVER_SCENE_PROPERTY, recvSceneProperty);
        to.AddEvent(GlobalServerMsg.SERVER_OBJECT_PROPERTY, recvObjectProperty);
        to.AddEvent(GlobalServerMsg.SERVER_ALL_PROP, recvAllProp);
        to.AddEvent(GlobalServerMsg.SERVER_ADD_MORE_OBJECT, recvAddMoreObject);
        to.AddEvent(GlobalServerMsg.SERVER_REMOVE_MORE_OBJECT, recvRemoveMoreObject);

        to.AddEvent(GlobalServerMsg.SERVER_RECORD_ADDROW, recvRecordAddRow);
        to.AddEvent(GlobalServerMsg.SERVER_RECORD_DELROW, recvRecordDelRow);
        to.AddEvent(GlobalServerMsg.SERVER_RECORD_GRID, recvRecordGrid);
        to.AddEvent(GlobalServerMsg.SERVER_RECORD_CLEAR, recvRecordClear);

        to.AddEvent(GlobalServerMsg.SERVER_CREATE_VIEW, recvCreateView);
        to.AddEvent(GlobalServerMsg.SERVER_DELETE_VIEW, recvDeleteView);
        to.AddEvent(GlobalServerMsg.SERVER_VIEW_PROPERTY, recvViewProperty);
        to.AddEvent(GlobalServerMsg.SERVER_VIEW_ADD, recvViewAdd);
        to.AddEvent(GlobalServerMsg.SERVER_VIEW_REMOVE, recvViewRemove);
        to.AddEvent(GlobalServerMsg.SERVER_VIEW_CHANGE, recvViewChange);

        to.AddEvent(GlobalServerMsg.SERVER_LOCATION, recvOnLocation);
        to.AddEvent(GlobalServerMsg.SERVER_MOVING, recvOnMoving);
        to.AddEvent(GlobalServerMsg.SERVER_ALL_DEST, recvAllDest);
        to.AddEvent(GlobalServerMsg.SERVER_LINK_TO, recvLinkTo);
        to.AddEvent(GlobalServerMsg.SERVER_UNLINK, recvUnLink);
        to.AddEvent(GlobalServerMsg.SERVER_LINK_MOVE, recvLinkMove);
        to.AddEvent(GlobalServerMsg.SERVER_LOCATION_GRID, recvServerLocationGrid);
        to.AddEvent(GlobalServerMsg.SERVER_MOVING_GRID, recvServerMovingGrid);
        to.AddEvent(GlobalServerMsg.SERVER_ALL_DEST_GRID, recvServerAllDestGrid);
    }

    bool Raise(int code, params ReadOnlySpan<Arg> values)
    {
        receiver.Excute_CallBack(code, values);
        return true;
    }

    /// <summary>
    /// Reads a custom message, which carries the answers of all features. The callback gets the arguments, preceded by
    /// how many there are.
    /// </summary>
    bool recvCustom(LoadArchive ar)
    {
        if (!ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, leastSize: 1))
            return false;
        var args = VarStore.CreateVarStore();
        args.AddInt(count);
        for (var i = 0; i < count; i++)
            if (!WireValue.ReadArgument(ar, args, mayBeNone: true))
                return false;
        receiver.Excute_CallBack(NetEventCode.on_custom, args);
        return true;
    }

    bool recvPropertyTable(LoadArchive ar)
    {
        var message = ar.Message;
        if (!ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, leastSize: 2))
            return false;
        var table = new PropData[count];
        for (var i = 0; i < count; i++)
        {
            if (!ar.ReadStringNoLen(out var name) || !ar.ReadUInt8(out var type))
                return false;
            table[i] = new(name, type);
        }
        receiver.SetPropertyTable(table, message);
        return Raise(NetEventCode.on_property_table, count);
    }

    bool recvRecordTable(LoadArchive ar)
    {
        var message = ar.Message;
        if (!ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, leastSize: 3))
            return false;
        var table = new RecData[count];
        for (var i = 0; i < count; i++)
        {
            if (
                !ar.ReadStringNoLen(out var name)
                || !ar.ReadInt16(out var columns)
                || columns is < 0 or > byte.MaxValue
            )
                return false;
            if (!ar.ReadUserDataNoLen((uint)columns, out var types))
                return false;
            table[i] = new(name, types);
        }
        receiver.SetRecordTable(table, message);
        return Raise(NetEventCode.on_record_table, count);
    }
}
