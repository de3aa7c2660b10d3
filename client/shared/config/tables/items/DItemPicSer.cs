namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The pictures of items and heroes.</summary>
public sealed class DItemPicSer : XmlSerializer<DItemPicInfo>, ITableFile
{
    public static string FileName => "ItemPic";

    Dictionary<string, DItemPicInfo>? byID;

    protected override DItemPicInfo Read(XMLNode row) => new(row);

    public DItemPicInfo? GetByID(string? id) => mArrays.Find(ref byID, id, static row => row.ID);

    // ---------- not in use

    public DItemPicInfo[]? GetData() => mArrays;
}

/// <summary>The pictures of an item or hero.</summary>
public sealed class DItemPicInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The item's picture, a file in Textures/Item.</summary>
    public string Icon { get; } = Text(row, "@Icon");

    /// <summary>The picture of a hero, or the frame for the icon of another item.</summary>
    public string ImgBg { get; } = Text(row, "@ImgBg");

    /// <summary>The part of the hero's picture for small portraits.</summary>
    public string ImgAvatarSprite { get; } = Text(row, "@ImgAvatarSprite");

    /// <summary>The part of the hero's picture for hero cards.</summary>
    public string ImgCardSprite { get; } = Text(row, "@ImgCardSprite");

    /// <summary>The part of the hero's picture for battle reports.</summary>
    public string ImgRecruitSprite { get; } = Text(row, "@ImgRecruitSprite");

    /// <summary>The name in Icon or, if that is empty, the one in ImgBg.</summary>
    public string Photo => Icon.Length > 0 ? Icon : ImgBg;

    // ---------- not in use: the table has no such columns

    public string ImgDefaultSprite { get; } =
        Text(row, "@ImgDefaultSprite") is { Length: > 0 } named ? named : "Default";

    public string ImgReportSprite { get; } = Text(row, "@ImgReportSprite");
}
