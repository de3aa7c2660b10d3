namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Not in use, because only the server needs this table: the guests that a letter of the pub can bring, with their
/// weights.
/// </summary>
public sealed class DCardPackInfoSer : XmlSerializer<DCardPackInfo>, IWorldFile
{
    public static string FileName => WorldIndex("CardPack");

    protected override DCardPackInfo Read(XMLNode row) => new(row);

    Dictionary<int, List<DCardPackInfo>>? mDic;

    public List<DCardPackInfo>? GetHeroIDsByPackId(int PackId)
    {
        mDic ??= (mArrays ?? []).GroupBy(row => row.CardPackID).ToDictionary(pack => pack.Key, pack => pack.ToList());
        return mDic.GetValueOrDefault(PackId);
    }
}

public sealed class DCardPackInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The set of guests to which the row belongs.</summary>
    public int CardPackID { get; } = Int(row, "@CardPackID");

    /// <summary>The id of the guest's card.</summary>
    public string ConfigID { get; } = Text(row, "@ConfigID");

    /// <summary>1 if only players who have had the card before can get it.</summary>
    public int IllustrateLimit { get; } = Int(row, "@IllustrateLimit");

    /// <summary>How likely the guest is to come, relative to others.</summary>
    public float Weight { get; } = Float(row, "@Weight");
}
