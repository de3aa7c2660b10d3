namespace ClientNet;

/// <summary>
/// The writer of all messages to the game server. Each method returns whether the socket accepted the message. A
/// refused message isn't stored for later.
/// </summary>
/// <param name="output">Sends the first bytes of the array as one message. The number is their count.</param>
public sealed partial class GameSender(GameReceiver receiver, Func<byte[], int, bool> output)
{
    const int TraceSerials = 1000;
    internal const uint TraceClockMask = 0x0FFFFFFF;

    /// <summary>The number of requests since the program was started, across all connections.</summary>
    static int mCustomIndex;

    byte[] m_buffer = new byte[1024];
    byte[] m_tempBuffer = new byte[1024];
    uint uSerial;

    static GameSender() => StaticState.OnReset(() => mCustomIndex = 0);

    StoreArchive BeginMessage(int id)
    {
        var message = StoreArchive.Load(m_buffer, m_buffer.Length);
        message.WriteInt8(id);
        return message;
    }

    bool Send(StoreArchive message)
    {
        m_buffer = message.GetData();
        return output(m_buffer, message.GetLength());
    }

    // ---------- connection

    public bool ClientReady() => Send(BeginMessage(GlobalClineMsgId.CLIENT_READY));

    public bool SendBeat() => Send(BeginMessage(GlobalClineMsgId.CLIENT_BEAT));

    /// <summary>Answers the server's verification parameters.</summary>
    public bool ClientRetEncode()
    {
        var message = BeginMessage(GlobalClineMsgId.CLIENT_RET_ENCODE);
        message.WriteUserDataNoLen(qyVerify.mbtInfo);
        message.WriteInt32(qyVerify.miAddress);
        message.WriteUserDataNoLen(CreateVerifyBlock(qyVerify.GetRetEncodeVerify));
        return Send(message);
    }

    /// <summary>Sends the client's clock, which the server sends back, to measure the round-trip time.</summary>
    public bool SendTracert(int type)
    {
        var message = BeginMessage(GlobalClineMsgId.CLIENT_TRACERT);
        message.WriteUInt32(TraceClock());
        message.WriteInt8(type);
        uSerial = (uSerial + 1) % TraceSerials;
        message.WriteUInt32(uSerial);
        message.WriteInt16(0); // The number of servers that have passed the message on.
        return Send(message);
    }

    public static uint TraceClock() => (uint)(DateTime.Now.Ticks / TimeSpan.TicksPerMillisecond) & TraceClockMask;

    // ---------- roles

    public bool ChooseRole(string role_name)
    {
        if (role_name.Length == 0)
            return false;
        var block = CreateVerifyBlock(to => qyVerify.GetChooseRoleVerify(role_name, to));
        var message = BeginMessage(GlobalClineMsgId.CLIENT_CHOOSE_ROLE);
        message.WriteUnicodeLen(role_name, LoginFields.RoleNameBytes);
        message.WriteUserDataNoLen(block);
        message.WriteInt8(0); // The server ignores this value.
        return Send(message);
    }

    /// <summary>
    /// Creates a role. The first value is an int and the second one the role's name. The others describe the role.
    /// </summary>
    public bool CreateRole(VarStore args)
    {
        var message = BeginMessage(GlobalClineMsgId.CLIENT_CREATE_ROLE);
        message.WriteInt32(args.GetInt(0));
        message.WriteUnicodeLen(args.GetWideStr(1), LoginFields.RoleNameBytes);
        const int firstDetail = 2;
        var detailCount = args.GetCount() - firstDetail;
        message.WriteInt16(detailCount);
        return AddMsgVarList(message, args, firstDetail) == detailCount && Send(message);
    }

    // ---------- requests of the features

    /// <summary>Sends a request with its number and arguments, and then clears the list of arguments.</summary>
    public bool Custom(int iMSG, VarStore? varStore)
    {
        var arguments = StoreArchive.Load(m_tempBuffer, m_tempBuffer.Length);
        arguments.WriteInt8(VarType.VT_INT);
        arguments.WriteInt32(iMSG);
        var count = 1;
        if (varStore != null)
            count += AddMsgVarList(arguments, varStore, first: 0);
        varStore?.Destroy();
        return SendCustom(arguments, count);
    }

    /// <summary>Sends a request whose number is the first value of the list.</summary>
    public bool Custom(VarStore args)
    {
        var arguments = StoreArchive.Load(m_tempBuffer, m_tempBuffer.Length);
        return SendCustom(arguments, AddMsgVarList(arguments, args, first: 0));
    }

    bool SendCustom(StoreArchive arguments, int count)
    {
        m_tempBuffer = arguments.GetData();
        var size = arguments.GetLength();
        if (count > short.MaxValue)
        {
            LogHelper.LogError("A request with ", count, " arguments can't be sent to the server.");
            return false;
        }
        var block = CreateVerifyBlock(to => qyVerify.GetCustomVerify(mCustomIndex, count, m_tempBuffer, size, to));
        var message = BeginMessage(GlobalClineMsgId.CLIENT_CUSTOM);
        message.WriteUserDataNoLen(block);
        message.WriteInt32(mCustomIndex++);
        message.WriteInt16(count);
        message.WriteUserDataNoLen(m_tempBuffer.AsSpan(0, size));
        return Send(message);
    }

    /// <summary>
    /// Writes the values of a list, and returns their number. The values of a nested list are written as if they were
    /// in the list itself.
    /// </summary>
    static int AddMsgVarList(StoreArchive message, VarStore args, int first)
    {
        var count = 0;
        for (var i = first; i < args.GetCount(); i++)
        {
            var kind = args.GetVarType(i);
            if (kind == VarType.VT_OBJECT)
            {
                if (args.GetObject(i) is VarStore nested)
                    count += AddMsgVarList(message, nested, first: 0);
                else
                    LogHelper.LogError("An object can't be sent to the server: ", args.GetObject(i));
                continue;
            }
            if (kind is not (>= VarType.VT_INT and <= VarType.VT_UNIQUEID or VarType.VT_UTF8STRING))
            {
                LogHelper.LogError("A value of kind ", kind, " can't be sent to the server.");
                continue;
            }
            WriteValue(message, args, i, kind);
            count++;
        }
        return count;
    }

    /// <summary>Writes a value of the list after a byte with its type.</summary>
    static void WriteValue(StoreArchive message, VarStore args, int index, int kind)
    {
        message.WriteInt8(kind == VarType.VT_UTF8STRING ? VarType.VT_STRING : kind);
        switch (kind)
        {
            case VarType.VT_INT:
                message.WriteInt32(args.GetInt(index));
                break;
            case VarType.VT_INT64:
                message.WriteInt64(args.GetInt64(index));
                break;
            case VarType.VT_FLOAT:
                message.WriteFloat(args.GetFloat(index));
                break;
            case VarType.VT_DOUBLE:
                message.WriteDouble(args.GetDouble(index));
                break;
            case VarType.VT_STRING:
                message.WriteString(args.GetString(index));
                break;
            case VarType.VT_WIDESTR:
                message.WriteWideStr(args.GetWideStr(index));
                break;
            case VarType.VT_UNIQUEID:
                message.WriteObject(args.GetUniqueID(index));
                break;
            case VarType.VT_UTF8STRING:
                message.WriteString(args.GetUTF8Str(index));
                break;
        }
    }

    /// <summary>Returns the block that the verification library fills. Without a library, all its bytes are 0.</summary>
    static byte[] CreateVerifyBlock(Func<byte[], bool> fill)
    {
        var block = new byte[LoginFields.VerificationBytes];
        fill(block);
        return block;
    }
}
