namespace ClientNet;

// The decoders for the login and for messages about the connection.
sealed partial class RecvPacket
{
    const int MaxRoles = 64;
    const int ExtraSilence = 5;
    const int VerificationInfoSize = 32;
    const int VerificationConditionSize = 16;

    bool recvSetVerify(LoadArchive message) =>
        message.ReadInt32(out var width)
        && message.ReadInt32(out var height)
        && Raise(NetEventCode.on_set_verify, width, height);

    /// <summary>
    /// Reads the parameters of this server for the verification library. The last block starts with its own length.
    /// </summary>
    bool setEncode(LoadArchive message)
    {
        if (
            !message.ReadUserDataNoLen(VerificationInfoSize, out var info)
            || !message.ReadInt32(out var dynamicKey)
            || !message.ReadInt32(out var encodeId)
            || !message.ReadInt32(out var address)
            || !message.ReadUserDataNoLen(VerificationConditionSize, out var condition)
        )
            return false;
        var block = message.Position;
        if (!message.ReadUInt32(out var size) || !message.Seek(block) || !message.ReadUserDataNoLen(size, out var code))
            return false;
        qyVerify.SetEncode(info, dynamicKey, encodeId, address, condition, code);
        return Raise(NetEventCode.on_set_encode);
    }

    bool recvErrorCode(LoadArchive message) =>
        message.ReadInt32(out var code) && Raise(NetEventCode.on_error_code, code);

    /// <summary>
    /// Reads a login reply. Clears the copy of the server's world, because the server sends all of it again.
    /// </summary>
    bool recvLoginSuccess(LoadArchive message)
    {
        const int pointsAndDateValues = 7; // the points, then the date and time from year to second
        receiver.Roles.Clear();
        var args = VarStore.CreateVarStore();
        if (!message.ReadInt32(out var isFree))
            return false;
        args.AddBool(isFree != 0);
        for (var i = 0; i < pointsAndDateValues; i++)
        {
            if (!message.ReadInt32(out var value))
                return false;
            args.AddInt(value);
        }
        // The value before the number of roles isn't used.
        if (!message.ReadInt32(out _) || !message.ReadInt32(out var roles) || roles > MaxRoles)
            return false;
        client.ClearAll();
        for (var i = 0; i < roles; i++)
        {
            if (!ReadRole(message, out var role))
                return false;
            receiver.Roles.Add(role);
        }
        args.AddInt(roles);
        receiver.Excute_CallBack(NetEventCode.on_login_succeed, args);
        return true;
    }

    static bool ReadRole(LoadArchive message, out RoleData role)
    {
        var values = VarStore.CreateVarStore();
        role = new(values);
        if (!message.ReadUInt16(out var count) || !message.HasEnoughFor(count, minSize: 2))
            return false;
        for (var i = 0; i < count; i++)
            if (!WireValue.ReadArgument(message, values))
                return false;
        return true;
    }

    /// <summary>Reads the player's place in the queue for the login.</summary>
    bool recvQueue(LoadArchive message) =>
        message.ReadInt32(out var queue)
        && message.ReadInt32(out var position)
        && message.ReadInt32(out var playersAhead)
        && Raise(NetEventCode.on_queue, queue, position, playersAhead);

    bool recvTerminate(LoadArchive message) =>
        message.ReadInt32(out var reason) && Raise(NetEventCode.on_terminate, reason);

    /// <summary>Reads the ticket with which the client can log in without the password.</summary>
    bool recvChargeValidString(LoadArchive message) =>
        message.ReadStringNoLen(out var text) && Raise(NetEventCode.on_charge_validstring, text);

    /// <summary>
    /// Reads the server's first message, which contains the options of the protocol. The chat address can be missing.
    /// </summary>
    bool recvServerMsgVersion(LoadArchive message)
    {
        if (
            !message.ReadUInt8(out var compact)
            || !message.ReadUInt8(out var beat)
            || !message.ReadUInt8(out var check)
            || !message.ReadUInt8(out var verify)
            || !message.ReadUInt8(out var beatType)
            || !message.ReadString(out _)
            || !message.ReadString(out var rankAddress)
        )
            return false;
        receiver.BeatType = (BeatType)beatType;
        receiver.EchoTime = 0;
        receiver.BeatInterval = Math.Max(1, beat);
        receiver.CheckInterval = check == 0 || check == beat ? beat + ExtraSilence : check;
        receiver.Dispatcher.SimpleProtocal = compact != 0;
        qyVerify.SetVerifyUse(verify != 0);

        var chatPort = message.ReadString(out var chatAddress) && message.ReadInt32(out var port) ? port : -1;
        if (message.GetRemain() > 0 && message.ReadString(out var device) && message.ReadString(out var http))
            dumper.ProcessEvent(NetDumper.NET_DUMPER_EVENT.SET_SERVER_ADDR_EVENT, http, device);
        return Raise(NetEventCode.on_server_msg_version, rankAddress, chatAddress, chatPort);
    }

    /// <summary>
    /// Reads the answer to a trace message and calculates the round-trip time from the client's clock, which the server
    /// has sent back.
    /// </summary>
    bool recvServerMsgTraceRT(LoadArchive message)
    {
        if (
            !message.ReadUInt32(out var stamp)
            || !message.ReadUInt8(out _)
            || !message.ReadUInt32(out _)
            || !message.ReadUInt16(out var hops)
        )
            return false;
        var args = VarStore.CreateVarStore();
        receiver.EchoTime = GameSender.TraceClock() - stamp & GameSender.TraceClockMask;
        args.AddInt64(receiver.EchoTime);
        for (var i = 0; i < hops && message.ReadUInt8(out var hop) && message.ReadUInt32(out var value); i++)
        {
            args.AddInt(hop);
            args.AddInt64(value);
        }
        receiver.Excute_CallBack(NetEventCode.on_msg_tracert, args);
        return true;
    }
}
