namespace ClientNet;

// The decoders for texts and menus that a server can show. This server doesn't send them, and nothing in the game
// listens to them.
sealed partial class RecvPacket
{
    bool recvWorldInfo(LoadArchive ar) =>
        ReadText(ar, out var type, out var info) && Raise(NetEventCode.on_world_info, type, info);

    bool recvSystemInfo(LoadArchive ar) =>
        ReadText(ar, out var type, out var info) && Raise(NetEventCode.on_system_info, type, info);

    bool recvWarning(LoadArchive ar) =>
        ReadText(ar, out var type, out var info) && Raise(NetEventCode.on_warning, type, info);

    static bool ReadText(LoadArchive ar, out int type, out Arg info)
    {
        var ok = ar.ReadInt16(out type) & ar.ReadWideStrNoLen(out var text);
        info = Arg.Wide(text);
        return ok;
    }

    bool recvSpeech(LoadArchive ar) =>
        ar.ReadObject(out var speaker)
        && ar.ReadWideStrNoLen(out var content)
        && Raise(NetEventCode.on_speech, speaker, Arg.Wide(content));

    bool recvFromGmcc(LoadArchive ar) =>
        ar.ReadInt32(out var id)
        && ar.ReadUnicodeLen(LoginFields.RoleNameBytes, out var name)
        && ar.ReadWideStrNoLen(out var info)
        && Raise(NetEventCode.on_from_gmcc, id, Arg.Wide(name), Arg.Wide(info));

    bool recvMenu(LoadArchive ar)
    {
        if (!ar.ReadObject(out var owner) || !ar.ReadInt16(out var count) || !ar.HasEnoughFor(count, minSize: 9))
            return false;
        receiver.Menus.Clear();
        for (var i = 0; i < count; i++)
        {
            if (!ar.ReadUInt8(out var type) || !ar.ReadInt16(out var mark) || !ar.ReadWideStr(out var info))
                return false;
            receiver.Menus.Add(new(type, mark, info));
        }
        return Raise(NetEventCode.on_menu, owner, count);
    }

    bool recvClearMenu(LoadArchive ar)
    {
        receiver.Menus.Clear();
        return Raise(NetEventCode.on_clear_menu);
    }
}
