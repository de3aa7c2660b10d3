namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The stratagems that alliances can use in a war.</summary>
public sealed class DStratagemWarSer : XmlSerializer<DStratagemWarInfo>, ITableFile
{
    public static string FileName => "WarStratagem";

    Dictionary<int, DStratagemWarInfo>? byID;

    protected override DStratagemWarInfo Read(XMLNode row) => new(row);

    /// <summary>Returns the stratagems for one side of a war.</summary>
    /// <param name="isAttack">Whether to return those of the attackers.</param>
    public List<DStratagemWarInfo> GetDStratagemWarInfo(bool isAttack) =>
        mArrays.All(isAttack ? 1 : 0, static (row, attack) => row.IsAttack == attack);

    /// <summary>Returns the stratagem with this id, or null.</summary>
    public DStratagemWarInfo? GetDStratagemWarInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    // ---------- not in use

    public List<DStratagemWarInfo> GetDStratagemWarInfo() => [.. mArrays ?? []];
}

/// <summary>A stratagem that alliances can use in a war.</summary>
public sealed class DStratagemWarInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public string Name { get; } = Text(row, "@Name");

    /// <summary>1 if the attacking alliance can use the stratagem, 0 if the defending one can.</summary>
    public int IsAttack { get; } = Int(row, "@IsAttack");

    /// <summary>1 if the stratagem is only available at random.</summary>
    public int RandType { get; } = Int(row, "@RandType");

    /// <summary>How many hours the stratagem's effect lasts. It ends earlier if the war does.</summary>
    public int Hours { get; } = Int(row, "@Hours");
    public string Desc { get; } = Text(row, "@Desc");

    /// <summary>The damage to walls in percent of the usual damage; 0 if the stratagem doesn't change it.</summary>
    public int Walls { get; } = Int(row, "@Walls");
}
