/*
 * Writes requests about roles, the datagram connection, world information, speech, selection and
 * movement. Each method begins a message with its id, appends the fields in order and returns the
 * result of Send. BeginMessage works on the sender's shared m_buffer, so one message must be sent
 * before the next is begun.
 */
namespace ClientNet;

// Members that nothing calls yet.
public sealed partial class GameSender
{
    const int UdpUidSize = 32;

    bool SendRoleName(int id, string role_name)
    {
        // An empty name is refused before anything is written.
        if (role_name.Length == 0)
            return false;
        var message = BeginMessage(id);
        message.WriteUnicodeLen(role_name, LoginFields.RoleNameBytes);
        return Send(message);
    }

    public bool GetVerify() => Send(BeginMessage(GlobalClineMsgId.CLIENT_GET_VERIFY));

    public bool UdpClose() => Send(BeginMessage(GlobalClineMsgId.CLIENT_UDP_CLOSE));

    public bool UdpOpen(string strUid, int nPort)
    {
        var uid = System.Text.Encoding.UTF8.GetBytes(strUid);
        // Brings the id to exactly 32 bytes: 20 bytes get 12 zeros appended, and of 40 bytes the
        // last 8 are cut off.
        Array.Resize(ref uid, UdpUidSize);
        var message = BeginMessage(GlobalClineMsgId.CLIENT_UDP_OPEN);
        message.WriteUserDataNoLen(uid);
        message.WriteInt32(nPort);
        return Send(message);
    }

    public bool ReviveRole(string role_name) => SendRoleName(GlobalClineMsgId.CLIENT_REVIVE_ROLE, role_name);

    public bool DeleteRole(string role_name) => SendRoleName(GlobalClineMsgId.CLIENT_DELETE_ROLE, role_name);

    public bool GetWorldInfo(int type, string? info = null)
    {
        var message = BeginMessage(GlobalClineMsgId.CLIENT_WORLD_INFO);
        message.WriteInt32(type);
        // Null leaves the field out entirely, while an empty string is still written.
        if (info != null)
            message.WriteWideStrNoLen(info);
        return Send(message);
    }

    public bool Speech(string info)
    {
        var message = BeginMessage(GlobalClineMsgId.CLIENT_SPEECH);
        message.WriteWideStrNoLen(info);
        return Send(message);
    }

    public bool Select(UniqueID object_ident, int func_id)
    {
        if (object_ident.IsNull())
            return false;
        // The block is computed with the current mCustomIndex, and the same number is written
        // below before it is incremented. Incrementing earlier would make the two differ.
        // SendCustom draws on the same counter, and a number is used up even if the socket refuses
        // the message.
        var block = CreateVerifyBlock(to =>
            qyVerify.GetSelectVerify(func_id, (int)object_ident.m_nSerial, mCustomIndex, (int)object_ident.m_nIdent, to)
        );
        var message = BeginMessage(GlobalClineMsgId.CLIENT_SELECT);
        message.WriteUserDataNoLen(block);
        message.WriteInt32(mCustomIndex++);
        message.WriteObject(object_ident);
        message.WriteInt32(func_id);
        return Send(message);
    }

    /// <summary>
    /// Not in use. Requests a walk, stop, jump or flight. The values are the object's position and its destination. The
    /// server recognizes the kind of movement by the number of values.
    /// </summary>
    public bool RequestMove(int mode, params ReadOnlySpan<float> values)
    {
        var message = BeginMessage(GlobalClineMsgId.CLIENT_REQUEST_MOVE);
        message.WriteInt8(mode);
        // The count precedes the values: four floats are written as 4 and then the floats
        // themselves.
        message.WriteInt16(values.Length);
        foreach (var value in values)
            message.WriteFloat(value);
        return Send(message);
    }
}
