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

public sealed class DItemPicInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");
    public string Icon { get; } = Text(row, "@Icon");
    public string ImgBg { get; } = Text(row, "@ImgBg");
    public string ImgDefaultSprite { get; } =
        Text(row, "@ImgDefaultSprite") is { Length: > 0 } named ? named : "Default";
    public string ImgAvatarSprite { get; } = Text(row, "@ImgAvatarSprite");
    public string ImgCardSprite { get; } = Text(row, "@ImgCardSprite");
    public string ImgRecruitSprite { get; } = Text(row, "@ImgRecruitSprite");
    public string ImgReportSprite { get; } = Text(row, "@ImgReportSprite");

    public string Photo => Icon.Length > 0 ? Icon : ImgBg;
}
