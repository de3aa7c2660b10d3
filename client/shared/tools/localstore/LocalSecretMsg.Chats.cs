namespace Ordovan.GameLogic.UI;

// The part that saves private chats. Each chat has a file with the other player's id and name at the start, followed by
// the messages.
public sealed partial class LocalSecretMsg
{
    /// <summary>
    /// How many messages are added to a file at once. More can arrive after a long absence. The file itself has no
    /// limit.
    /// </summary>
    const int MaxAddedMessages = 100;

    /// <summary>
    /// The files whose end has been checked. Messages that are appended to a damaged end couldn't be read again.
    /// </summary>
    static readonly HashSet<string> checkedFiles = [];

    static LocalSecretMsg() => StaticState.OnReset(checkedFiles.Clear);

    /// <summary>
    /// Adds messages to the chat's file. If it exists already, only the newest 100 of them are added.
    /// </summary>
    public void SaveFriendFile(FriendChatData data)
    {
        if (PathOf(data.PlayerUID) is not { } path)
            return;
        // Loading a damaged file repairs it.
        if (checkedFiles.Add(path))
            LoadFriendFile(data.PlayerUID);
        if (File.Exists(path))
            CheckChatCount(ref data.mChatRecordList);
        CreatFriendFile(data, path, File.Exists(path));
    }

    /// <summary>
    /// Loads the chat with a player, or returns null if none is saved. The name comes from the player's last message.
    /// </summary>
    public FriendChatData? LoadFriendFile(string playerUID)
    {
        if (PathOf(playerUID) is not { } path)
            return null;
        FriendChatData? found = null;
        var hadFile = LocalFile.Read(path, reader =>
        {
            if (found is null)
            {
                found = new() { PlayerUID = reader.ReadString() };
                found.Name = reader.ReadString();
                return;
            }
            var name = reader.ReadString();
            var content = reader.ReadString();
            var time = reader.ReadInt64();
            var sender = reader.ReadString();
            var line = new ChatData(name, content, time, self: false, sender);
            // If the message contains the sender's id, compare ids, because names can change.
            line.Self = line.UID.Length > 0 ? line.UID != found.PlayerUID : name == API.Role.Name;
            found.mChatRecordList.Add(line);
            if (!line.Self)
                found.Name = name;
        });
        // A damaged file was moved aside, so save the part that could be read in a new one.
        if (hadFile && found is not null && !File.Exists(path))
            CreatFriendFile(found, path, append: false);
        return found;
    }

    public List<FriendChatData> LoadAllFile()
    {
        var all = new List<FriendChatData>();
        if (!Directory.Exists(LocalPathDefine.mLocalRootPath))
            return all;
        foreach (var path in Directory.GetFiles(LocalPathDefine.mLocalRootPath))
            if (!LocalFile.IsOwn(path) && LoadFriendFile(Path.GetFileName(path)) is { } conversation)
                all.Add(conversation);
        return all;
    }

    /// <summary>
    /// Deletes the chat with a player. The time of their last message is kept, because the server may send it again,
    /// also after a restart of the game.
    /// </summary>
    public void DelFriendFile(string playerUID)
    {
        if (!PlainName.Is(playerUID))
            return;
        if (LoadFriendFile(playerUID)?.mChatRecordList.FindLast(static message => !message.Self) is { } last)
            LocalFile.Append(LocalPathDefine.DeletedChatsPath, writer =>
            {
                writer.Write(playerUID);
                writer.Write(last.Timer);
            });
        LaunchUtils.DeleteAsset(LocalPathDefine.mLocalRootPath + playerUID);
    }

    /// <summary>
    /// Returns the ids of the players whose chats were deleted, each with the time of their last message then, in
    /// seconds since 1970.
    /// </summary>
    public Dictionary<string, long> LoadDeletedChats()
    {
        var lastTimes = new Dictionary<string, long>();
        LocalFile.Read(LocalPathDefine.DeletedChatsPath, reader =>
        {
            var playerUID = reader.ReadString();
            lastTimes[playerUID] = reader.ReadInt64();
        });
        return lastTimes;
    }

    /// <summary>Saves the chat with a player.</summary>
    /// <param name="append">Whether to add the messages to the existing file instead of replacing it.</param>
    public void CreatFriendFile(FriendChatData fdata, string path, bool append)
    {
        if (append)
        {
            LocalFile.Append(path, writer => WriteLines(writer, fdata.mChatRecordList));
            return;
        }
        LocalFile.Write(path, writer =>
        {
            writer.Write(fdata.PlayerUID);
            writer.Write(fdata.Name);
            WriteLines(writer, fdata.mChatRecordList);
        });
    }

    /// <summary>Removes the oldest messages if there are too many.</summary>
    public void CheckChatCount(ref List<ChatData> lines)
    {
        if (lines.Count > MaxAddedMessages)
            lines.RemoveRange(0, lines.Count - MaxAddedMessages);
    }

    /// <summary>Returns the details about the sender in the form of a <see cref="ChatPlayer"/>.</summary>
    public string GetChatDataStr(ChatData? line) => line?.Sender.Write() ?? "";

    void WriteLines(BinaryWriter writer, List<ChatData> lines)
    {
        foreach (var line in lines)
        {
            writer.Write(line.Name);
            writer.Write(line.Written);
            writer.Write(line.Timer);
            writer.Write(GetChatDataStr(line));
        }
    }

    /// <summary>
    /// Returns the path of a chat's file, or null if the id can't be used as a file name. Other players' ids come
    /// from outside and must not lead out of the folder.
    /// </summary>
    static string? PathOf(string playerUID)
    {
        if (PlainName.Is(playerUID))
            return LocalPathDefine.mLocalRootPath + playerUID;
        LogHelper.LogError(
            string.IsNullOrEmpty(playerUID)
                ? "playerUID is NULL at SaveFriendFile"
                : "A friend's id is no file name: " + playerUID
        );
        return null;
    }
}
