/*
 * Decodes texts, speech and menus and passes them to callbacks. The three plain kinds of text
 * share ReadText and differ only in their callback code. Menu entries don't travel with the
 * callback but are stored in receiver.Menus, which a new menu or a clear message empties.
 */
namespace ClientNet;

// The decoders for texts and menus that a server can show. This server doesn't send them, and nothing in the game
// listens to them.
sealed partial class RecvPacket
{
    bool recvWorldInfo(LoadArchive message) =>
        ReadText(message, out var type, out var info) && Raise(NetEventCode.on_world_info, type, info);

    bool recvSystemInfo(LoadArchive message) =>
        ReadText(message, out var type, out var info) && Raise(NetEventCode.on_system_info, type, info);

    bool recvWarning(LoadArchive message) =>
        ReadText(message, out var type, out var info) && Raise(NetEventCode.on_warning, type, info);

    static bool ReadText(LoadArchive message, out int type, out Arg info)
    {
        // The single & reads the text even if the type fails, so that text has a value for the
        // next line. Callers use info only if the result is true.
        var ok = message.ReadInt16(out type) & message.ReadWideStrNoLen(out var text);
        info = Arg.Wide(text);
        return ok;
    }

    bool recvSpeech(LoadArchive message) =>
        message.ReadObject(out var speaker)
        && message.ReadWideStrNoLen(out var content)
        && Raise(NetEventCode.on_speech, speaker, Arg.Wide(content));

    bool recvFromGmcc(LoadArchive message) =>
        message.ReadInt32(out var id)
        && message.ReadUnicodeLen(LoginFields.RoleNameBytes, out var name)
        && message.ReadWideStrNoLen(out var info)
        && Raise(NetEventCode.on_from_gmcc, id, Arg.Wide(name), Arg.Wide(info));

    bool recvMenu(LoadArchive message)
    {
        // The type takes one byte and the mark two, which leaves at least six of the nine for the
        // text.
        if (
            !message.ReadObject(out var owner)
            || !message.ReadInt16(out var count)
            || !message.HasEnoughFor(count, minSize: 9)
        )
            return false;
        // The old menu is dropped only once the header has been read. If an entry fails later, the
        // entries before it stay in the list, and the callback isn't called.
        receiver.Menus.Clear();
        for (var i = 0; i < count; i++)
        {
            if (
                !message.ReadUInt8(out var type)
                || !message.ReadInt16(out var mark)
                || !message.ReadWideStr(out var info)
            )
                return false;
            receiver.Menus.Add(new(type, mark, info));
        }
        return Raise(NetEventCode.on_menu, owner, count);
    }

    bool recvClearMenu(LoadArchive message)
    {
        receiver.Menus.Clear();
        return Raise(NetEventCode.on_clear_menu);
    }
}
