namespace Ordovan.GameLogic.Service;

/// <summary>
/// The variants of its phrases that a guest has used. They are saved, so that the conversation reads the same the next
/// time, and deleted when the guest leaves.
/// </summary>
public sealed class PubInterChatRandomRecode
{
    const int MaxPairs = 1000;
    const int NotDrawn = -1;

    public string strCardConfig { get; init; } = "";
    public int beginConversationRandom { get; private set; } = NotDrawn;

    /// <summary>The variants by their position in the conversation.</summary>
    public Dictionary<int, int> randomDic { get; } = [];

    /// <summary>
    /// Returns the path of the file, or null if the ID isn't a plain file name. This check is needed because the ID
    /// comes from the server.
    /// </summary>
    static string? PathOf(string card) => PlainName.Is(card) ? LocalPathDefine.mLocalPubPath + card : null;

    public int Opening(int ways) =>
        beginConversationRandom =
            beginConversationRandom is > 0 and var drawn && drawn <= ways ? drawn : Random.Shared.Next(ways) + 1;

    public int Way(int place, int ways)
    {
        if (!randomDic.TryGetValue(place, out var drawn) || drawn < 1 || drawn > ways)
            randomDic[place] = drawn = Random.Shared.Next(ways) + 1;
        return drawn;
    }

    // ---------- file: the opening, then pairs of position and variant

    public static PubInterChatRandomRecode LoadPubChatFile(string strCardConfig)
    {
        var record = new PubInterChatRandomRecode { strCardConfig = strCardConfig };
        if (PathOf(strCardConfig) is not { } path || !File.Exists(path))
            return record;
        try
        {
            using var file = new BinaryReader(File.OpenRead(path));
            var left = Math.Min(file.BaseStream.Length / sizeof(int), 1 + 2 * MaxPairs);
            if (left > 0)
                record.beginConversationRandom = file.ReadInt32();
            for (left--; left >= 2; left -= 2)
                record.randomDic[file.ReadInt32()] = file.ReadInt32();
        }
        catch (IOException e)
        {
            LogHelper.LogError(e.Message);
            DeletePubChatFile(strCardConfig);
        }
        return record;
    }

    public void SavePubChatFile()
    {
        if (PathOf(strCardConfig) is not { } path)
            return;
        try
        {
            Directory.CreateDirectory(LocalPathDefine.mLocalPubPath);
            using var file = new BinaryWriter(File.Create(path));
            file.Write(beginConversationRandom);
            foreach (var (place, way) in randomDic)
            {
                file.Write(place);
                file.Write(way);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(e.Message);
        }
    }

    public static void DeletePubChatFile(string strCardConfig)
    {
        if (PathOf(strCardConfig) is not { } path)
            return;
        try
        {
            File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(e.Message);
        }
    }
}
