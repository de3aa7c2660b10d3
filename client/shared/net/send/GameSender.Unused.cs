namespace ClientNet;

// Members that nothing calls yet.
public sealed partial class GameSender
{
    const int UdpUidSize = 32;

    bool SendRoleName(int id, string role_name)
    {
        if (role_name.Length == 0)
            return false;
        var ar = BeginMessage(id);
        ar.WriteUnicodeLen(role_name, LoginFields.RoleNameBytes);
        return Send(ar);
    }

    public bool GetVerify() => Send(BeginMessage(GlobalClineMsgId.CLIENT_GET_VERIFY));

    public bool UdpClose() => Send(BeginMessage(GlobalClineMsgId.CLIENT_UDP_CLOSE));

    public bool UdpOpen(string strUid, int nPort)
    {
        var uid = System.Text.Encoding.UTF8.GetBytes(strUid);
        Array.Resize(ref uid, UdpUidSize);
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_UDP_OPEN);
        ar.WriteUserDataNoLen(uid);
        ar.WriteInt32(nPort);
        return Send(ar);
    }

    public bool ReviveRole(string role_name) => SendRoleName(GlobalClineMsgId.CLIENT_REVIVE_ROLE, role_name);

    public bool DeleteRole(string role_name) => SendRoleName(GlobalClineMsgId.CLIENT_DELETE_ROLE, role_name);

    public bool GetWorldInfo(int type, string? info = null)
    {
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_WORLD_INFO);
        ar.WriteInt32(type);
        if (info != null)
            ar.WriteWideStrNoLen(info);
        return Send(ar);
    }

    public bool Speech(string info)
    {
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_SPEECH);
        ar.WriteWideStrNoLen(info);
        return Send(ar);
    }

    public bool Select(UniqueID object_ident, int func_id)
    {
        if (object_ident.IsNull())
            return false;
        var block = CreateVerifyBlock(to =>
            qyVerify.GetSelectVerify(func_id, (int)object_ident.m_nSerial, mCustomIndex, (int)object_ident.m_nIdent, to)
        );
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_SELECT);
        ar.WriteUserDataNoLen(block);
        ar.WriteInt32(mCustomIndex++);
        ar.WriteObject(object_ident);
        ar.WriteInt32(func_id);
        return Send(ar);
    }

    /// <summary>
    /// Not in use. Requests a walk, stop, jump or flight. The values are the object's position and its destination. The
    /// server recognizes the kind of movement by the number of values.
    /// </summary>
    public bool RequestMove(int mode, params ReadOnlySpan<float> values)
    {
        var ar = BeginMessage(GlobalClineMsgId.CLIENT_REQUEST_MOVE);
        ar.WriteInt8(mode);
        ar.WriteInt16(values.Length);
        foreach (var value in values)
            ar.WriteFloat(value);
        return Send(ar);
    }
}
