namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The dialogues in which characters bring the gifts for upgrading a building.</summary>
public sealed class DCDialogInnerBuildLvUpRewardKVSer : XmlSerializer<DCDialogInnerBuildLvUpRewardKVInfo>, ITableFile
{
    public static string FileName => GetXMLName("CDialogInnerBuildLvUpRewardKV");

    protected override DCDialogInnerBuildLvUpRewardKVInfo Read(XMLNode row) => new(row);

    public DCDialogInnerBuildLvUpRewardKVInfo? GetByInnerBuildType(int innerbuildtype, int funType, int buildLv) =>
        mArrays.First((innerbuildtype, funType, buildLv), static (row, key) =>
            row.InnerBuildType == key.innerbuildtype
            && row.FunType == key.funType
            && row.LvBegin <= key.buildLv
            && key.buildLv <= row.LvEnd
        );
}

/// <summary>The dialogue in which a character brings the gift for an upgraded building.</summary>
public sealed class DCDialogInnerBuildLvUpRewardKVInfo(XMLNode row) : DInfoBase
{
    /// <summary>The kind of building, a number of the enum BuildType.</summary>
    public int InnerBuildType { get; } = Int(row, "@InnerBuildType");

    /// <summary>The lowest level of the building for which the dialogue is shown.</summary>
    public int LvBegin { get; } = Int(row, "@LvBegin");

    /// <summary>The highest level of the building for which the dialogue is shown.</summary>
    public int LvEnd { get; } = Int(row, "@LvEnd");

    /// <summary>The button that opens the dialogue: 1 the upgrade, 3 the details, 4 the castle's armies.</summary>
    public int FunType { get; } = Int(row, "@FunType");

    /// <summary>The dialogue that brings the gift, as an id in the table CDialog.</summary>
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The text key of the title of windows that the dialogue opens.</summary>
    public string Title { get; } = Text(row, "@Title");
}
