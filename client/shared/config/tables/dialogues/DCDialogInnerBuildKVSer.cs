namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The dialogues that start when the player uses a building.</summary>
public sealed class DCDialogInnerBuildKVSer : XmlSerializer<DCDialogInnerBuildKVInfo>, ITableFile
{
    public static string FileName => GetXMLName("CDialogInnerBuildKV");

    Dictionary<(int InnerBuildType, int FunType), DCDialogInnerBuildKVInfo>? byInnerBuildTypeFunType;

    protected override DCDialogInnerBuildKVInfo Read(XMLNode row) => new(row);

    public DCDialogInnerBuildKVInfo? GetByInnerBuildType(int innerbuildtype, int funType) =>
        mArrays.Find(ref byInnerBuildTypeFunType, (innerbuildtype, funType), static row =>
            (row.InnerBuildType, row.FunType)
        );

    public DCDialogInnerBuildKVInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);
}

/// <summary>The dialogue that a button of a building opens.</summary>
public sealed class DCDialogInnerBuildKVInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>The kind of building, a number of the enum BuildType.</summary>
    public int InnerBuildType { get; } = Int(row, "@InnerBuildType");

    /// <summary>The dialogue that the button opens, as an id in the table CDialog.</summary>
    public int DialogID { get; } = Int(row, "@DialogID");

    /// <summary>The text key of the title of windows that the dialogue opens.</summary>
    public string Title { get; } = Text(row, "@Title");

    /// <summary>The button of the building, a number of EnumFunType.</summary>
    public int FunType { get; } = Int(row, "@FunType");

    /// <summary>The button in the building's ring menu that opens the dialogue.</summary>
    public enum EnumFunType
    {
        /// <summary>The button that shortens the work on the building.</summary>
        SpeedUp,
        Upgrade,

        /// <summary>The button that builds something on an empty plot.</summary>
        Construct,
        Detail,

        /// <summary>The first function of this kind of building, such as training reserves.</summary>
        Main1,

        /// <summary>The second function of this kind of building, such as exchanging resources.</summary>
        Main2,

        /// <summary>The third function of this kind of building.</summary>
        Main3,
    }
}
