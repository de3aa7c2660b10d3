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
        var ar = StoreArchive.Load(m_buffer, m_buffer.Length);
        ar.WriteInt8(id);
        return ar;
    }

    bool Send(StoreArchive ar)
    {
        m_buffer = ar.GetData();
        return output(m_buffer, ar.GetLength());
    }

    // ---------- connection

    public bool ClientReady() => Send(BeginMessage(GlobalClineMsgId.CLIENT_READY));

    public bool SendBeat() => Send(BeginMessage(GlobalClineMsgId.CLIENT_BEAT));

    /// <summary>Answers the server's verification parameters.</summary>
    public bool ClientRetEncode()
    {
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_RET_ENCODE);
        ar.WriteUserDataNoLen(qyVerify.mbtInfo);
        ar.WriteInt32(qyVerify.miAddress);
        ar.WriteUserDataNoLen(CreateVerifyBlock(qyVerify.GetRetEncodeVerify));
        return Send(ar);
    }

    /// <summary>Sends the client's clock, which the server sends back, to measure the round-trip time.</summary>
    public bool SendTracert(int type)
    {
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_TRACERT);
        ar.WriteUInt32(TraceClock());
        ar.WriteInt8(type);
        uSerial = (uSerial + 1) % TraceSerials;
        ar.WriteUInt32(uSerial);
        ar.WriteInt16(0); // The number of servers that have passed the message on.
        return Send(ar);
    }

    public static uint TraceClock() => (uint)(DateTime.Now.Ticks / TimeSpan.TicksPerMillisecond) & TraceClockMask;

    // ---------- roles

    public bool ChooseRole(string role_name)
    {
        if (role_name.Length == 0)
            return false;
        var block = CreateVerifyBlock(to => qyVerify.GetChooseRoleVerify(role_name, to));
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_CHOOSE_ROLE);
        ar.WriteUnicodeLen(role_name, LoginFields.RoleNameBytes);
        ar.WriteUserDataNoLen(block);
        ar.WriteInt8(0);
        return Send(ar);
    }

    /// <summary>
    /// Creates a role. The first value is an int and the second one the role's name. The others describe the role.
    /// </summary>
    public bool CreateRole(VarStore args)
    {
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_CREATE_ROLE);
        ar.WriteInt32(args.GetInt(0));
        ar.WriteUnicodeLen(args.GetWideStr(1), LoginFields.RoleNameBytes);
        ar.WriteInt16(args.GetCount() - 2);
        return AddMsgVarList(ar, args, first: 2) == args.GetCount() - 2 && Send(ar);
    }

    // ---------- requests of the features

    /// <summary>Sends a request with its number and arguments, and then clears the list of arguments.</summary>
    public bool Custom(int iMSG, VarStore? varStore)
    {
        var ar = StoreArchive.Load(m_tempBuffer, m_tempBuffer.Length);
        ar.WriteInt8(VarType.VT_INT);
        ar.WriteInt32(iMSG);
        var count = 1;
        if (varStore != null)
            count += AddMsgVarList(ar, varStore, first: 0);
        varStore?.Destroy();
        return SendCustom(ar, count);
    }

    /// <summary>Sends a request whose number is the first value of the list.</summary>
    public bool Custom(VarStore args)
    {
        var ar = StoreArchive.Load(m_tempBuffer, m_tempBuffer.Length);
        return SendCustom(ar, AddMsgVarList(ar, args, first: 0));
    }

    bool SendCustom(StoreArchive ar, int count)
    {
        m_tempBuffer = ar.GetData();
        var size = ar.GetLength();
        if (count > short.MaxValue)
        {
            LogHelper.LogError("A request with ", count, " arguments can't be sent to the server.");
            return false;
        }
        var block = CreateVerifyBlock(to => qyVerify.GetCustomVerify(mCustomIndex, count, m_tempBuffer, size, to));
        ar = BeginMessage(GlobalClineMsgId.CLIENT_CUSTOM);
        ar.WriteUserDataNoLen(block);
        ar.WriteInt32(mCustomIndex++);
        ar.WriteInt16(count);
        ar.WriteUserDataNoLen(m_tempBuffer.AsSpan(0, size));
        return Send(ar);
    }

    /// <summary>
    /// Writes the values of a list, and returns their number. The values of a nested list are written as if they were
    /// in the list itself.
    /// </summary>
    static int AddMsgVarList(StoreArchive ar, VarStore args, int first)
    {
        var count = 0;
        for (var i = first; i < args.GetCount(); i++)
        {
            var kind = args.GetVarType(i);
            if (kind == VarType.VT_OBJECT)
            {
                if (args.GetObject(i) is VarStore nested)
                    count += AddMsgVarList(ar, nested, first: 0);
                else
                    LogHelper.LogError("An object can't be sent to the server: ", args.GetObject(i));
                continue;
            }
            if (kind is not (>= VarType.VT_INT and <= VarType.VT_UNIQUEID or VarType.VT_UTF8STRING))
            {
                LogHelper.LogError("A value of kind ", kind, " can't be sent to the server.");
                continue;
            }
            WriteValue(ar, args, i, kind);
            count++;
        }
        return count;
    }

    /// <summary>Writes a value of the list after a byte with its type.</summary>
    static void WriteValue(StoreArchive ar, VarStore args, int index, int kind)
    {
        ar.WriteInt8(kind == VarType.VT_UTF8STRING ? VarType.VT_STRING : kind);
        switch (kind)
        {
            case VarType.VT_INT:
                ar.WriteInt32(args.GetInt(index));
                break;
            case VarType.VT_INT64:
                ar.WriteInt64(args.GetInt64(index));
                break;
            case VarType.VT_FLOAT:
                ar.WriteFloat(args.GetFloat(index));
                break;
            case VarType.VT_DOUBLE:
                ar.WriteDouble(args.GetDouble(index));
                break;
            case VarType.VT_STRING:
                ar.WriteString(args.GetString(index));
                break;
            case VarType.VT_WIDESTR:
                ar.WriteWideStr(args.GetWideStr(index));
                break;
            case VarType.VT_UNIQUEID:
                ar.WriteObject(args.GetUniqueID(index));
                break;
            case VarType.VT_UTF8STRING:
                ar.WriteString(args.GetUTF8Str(index));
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
