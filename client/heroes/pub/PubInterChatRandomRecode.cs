namespace Ordovan.GameLogic.Service;

/// <summary>
/// The wordings that were chosen at random for the conversation with a guest. They are saved, so that the conversation
/// reads the same the next time, and deleted at its end.
/// </summary>
public sealed class PubInterChatRandomRecode
{
    const int MaxPairs = 1000;
    const int NotDrawn = -1;

    /// <summary>The configuration id of the guest.</summary>
    public string strCardConfig { get; init; } = "";

    /// <summary>The number of the opening phrase, from 1; -1 until one is chosen.</summary>
    public int beginConversationRandom { get; private set; } = NotDrawn;

    /// <summary>The numbers of the wordings, by their position in the conversation.</summary>
    public Dictionary<int, int> randomDic { get; } = [];

    /// <summary>
    /// Returns the path of the file, or null if the ID isn't a plain file name. This check is needed because the ID
    /// comes from the server.
    /// </summary>
    static string? GetPath(string card) => PlainName.Is(card) ? LocalPathDefine.mLocalPubPath + card : null;

    /// <summary>
    /// Returns the number of the opening, from 1 to <paramref name="count"/>. It is chosen at random the first time.
    /// </summary>
    public int DrawOpening(int count)
    {
        if (beginConversationRandom < 1 || beginConversationRandom > count)
            beginConversationRandom = Random.Shared.Next(count) + 1;
        return beginConversationRandom;
    }

    /// <summary>
    /// Returns the number of the wording at a position in the conversation, from 1 to <paramref name="count"/>. It is
    /// chosen at random the first time.
    /// </summary>
    public int DrawVariant(int index, int count)
    {
        var variant = randomDic.GetValueOrDefault(index);
        if (variant < 1 || variant > count)
        {
            variant = Random.Shared.Next(count) + 1;
            randomDic[index] = variant;
        }
        return variant;
    }

    // ---------- file: the opening, then pairs of position and variant

    public static PubInterChatRandomRecode LoadPubChatFile(string strCardConfig)
    {
        var record = new PubInterChatRandomRecode { strCardConfig = strCardConfig };
        if (GetPath(strCardConfig) is not { } path || !File.Exists(path))
            return record;
        try
        {
            using var file = new BinaryReader(File.OpenRead(path));
            var numbers = file.BaseStream.Length / sizeof(int);
            if (numbers > 0)
                record.beginConversationRandom = file.ReadInt32();
            for (var pairs = Math.Min((numbers - 1) / 2, MaxPairs); pairs > 0; pairs--)
            {
                var index = file.ReadInt32();
                record.randomDic[index] = file.ReadInt32();
            }
        }
        catch (IOException e)
        {
            LogHelper.LogError(e.Message);
            DeletePubChatFile(strCardConfig);
        }
        return record;
    }

    /// <summary>Saves the wordings of this conversation on the device.</summary>
    public void SavePubChatFile()
    {
        if (GetPath(strCardConfig) is not { } path)
            return;
        try
        {
            Directory.CreateDirectory(LocalPathDefine.mLocalPubPath);
            using var file = new BinaryWriter(File.Create(path));
            file.Write(beginConversationRandom);
            foreach (var (index, variant) in randomDic)
            {
                file.Write(index);
                file.Write(variant);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogError(e.Message);
        }
    }

    public static void DeletePubChatFile(string strCardConfig)
    {
        if (GetPath(strCardConfig) is not { } path)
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
