namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>Portraits that players can't choose, such as those of the game's heralds.</summary>
public sealed class DPhotoItemRuleSer : XmlSerializer<DPhotoItemRuleInfo>, ITableFile
{
    public static string FileName => "PhotoItemRule";

    Dictionary<string, DPhotoItemRuleInfo>? byPhotoID;

    protected override DPhotoItemRuleInfo Read(XMLNode row) => new(row);

    public DPhotoItemRuleInfo? GetByPhotoID(string? photoID) =>
        mArrays.Find(ref byPhotoID, photoID, static row => row.PhotoID);
}

/// <summary>A portrait that players can't choose.</summary>
public sealed class DPhotoItemRuleInfo(XMLNode row) : DInfoBase
{
    /// <summary>The negative number by which texts and messages refer to the portrait.</summary>
    public string PhotoID { get; } = Text(row, "@PhotoID");

    /// <summary>The name of the portrait's picture.</summary>
    public string IconName { get; } = Text(row, "@IconName");

    // ---------- not in use: the table has no such columns

    public string ID { get; } = Text(row, "@ID");
}
