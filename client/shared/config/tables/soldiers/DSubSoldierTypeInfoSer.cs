namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The types of soldiers, with their pictures, models and abilities in battle. All levels of the same soldiers share a
/// row.
/// </summary>
public sealed partial class DSubSoldierTypeInfoSer : XmlSerializer<DSubSoldierTypeInfo>, ITableFile
{
    public static string FileName => "SoldierSubType";
    Dictionary<int, DSubSoldierTypeInfo>? bySoldierSubType;

    protected override DSubSoldierTypeInfo Read(XMLNode row) => new(row);

    public DSubSoldierTypeInfo? GetInfoBySubSoldierType(int subSoldierType) =>
        mArrays.Find(ref bySoldierSubType, subSoldierType, static row => row.SoldierSubType);

    /// <summary>The same as <see cref="GetInfoBySubSoldierType"/>.</summary>
    public DSubSoldierTypeInfo? GetSoldierDataByType(int nSubSodierType) => GetInfoBySubSoldierType(nSubSodierType);

    /// <summary>
    /// Returns the class of the soldiers with this id: 0 infantry, 1 cavalry, 2 archers, or -1 if there are none.
    /// </summary>
    public int GetSoldierType(int subSoldierType) => GetInfoBySubSoldierType(subSoldierType)?.SoldierType1 ?? -1;

    public SoldierSubClassEnum GetSoldierSubClass(int subSoldierType) =>
        GetInfoBySubSoldierType(subSoldierType)?.SoldierSubClass ?? SoldierSubClassEnum.None;

    /// <summary>Returns the number of the soldiers' special abilities in battle.</summary>
    public int GetActorType(int subSoldierType) => GetInfoBySubSoldierType(subSoldierType)?.ActorType ?? 0;

    /// <summary>
    /// Returns the model of soldiers after their balloon has landed, or an empty text if they have none.
    /// </summary>
    public string GetTransformSoldierModel(int soldierType) =>
        GetInfoBySubSoldierType(soldierType)?.TransformBattleModel ?? "";

    /// <summary>
    /// Sets the names of the European and the Asian model of a soldier type. If the type has no row, both stay as they
    /// are.
    /// </summary>
    public void GetSoldierModel(int soldierType, ref string euroModel, ref string asiaModel)
    {
        if (GetInfoBySubSoldierType(soldierType) is not { } row)
            return;
        euroModel = row.EuroBattleModel.Length > 0 ? row.EuroBattleModel : row.AsiaBattleModel;
        asiaModel = row.AsiaBattleModel.Length > 0 ? row.AsiaBattleModel : row.EuroBattleModel;
    }
}

/// <summary>A line of soldiers, whatever their level.</summary>
public sealed class DSubSoldierTypeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");

    /// <summary>
    /// The id of the soldiers, whatever their level. Soldier types consist of it and two digits for the level.
    /// </summary>
    public int SoldierSubType { get; } = Int(row, "@SoldierSubType");

    /// <summary>The class of the soldiers: 0 infantry, 1 cavalry, 2 archers.</summary>
    public int SoldierType1 { get; } = Int(row, "@SoldierType");

    /// <summary>The kind of soldiers within their class.</summary>
    public SoldierSubClassEnum SoldierSubClass { get; } = (SoldierSubClassEnum)Int(row, "@SoldierSubClass");

    /// <summary>The number of the soldiers' special abilities, which content/battle defines.</summary>
    public int ActorType { get; } = Int(row, "@ActorType");

    /// <summary>The name of the soldiers' European model.</summary>
    public string EuroBattleModel { get; } = Text(row, "@EuroBattleModel");

    /// <summary>The name of the soldiers' Asian model. The table has no such column.</summary>
    public string AsiaBattleModel { get; } = Text(row, "@AsiaBattleModel");

    /// <summary>The model of the soldiers after their balloon has landed.</summary>
    public string TransformBattleModel { get; } = Text(row, "@TransformBattleModel");

    /// <summary>The effect that destroyed figures play, and its delay in seconds.</summary>
    public SF_ItemInfo? DeadEffect { get; } = GetItemInfo<SF_ItemInfo>(Text(row, "@DeadEffect"));

    /// <summary>The size of the soldiers' model in windows; 0 for the default.</summary>
    public float UISoldierScale { get; } = Float(row, "@UISoldierScale");

    /// <summary>The gaps between the columns and ranks of soldiers in windows.</summary>
    public Vector2 ActorInterval { get; } = Vec2(row, "@ActorInterval");

    /// <summary>The offset of the model in windows. The table has no such column.</summary>
    public Vector2 SoldierInfoPanelUIOffset { get; } = Vec2(row, "@SoldierInfoPanelUIOffset");

    /// <summary>The offset of all soldiers in the preview of a unit.</summary>
    public Vector2 ActorUIOffset { get; } = Vec2(row, "@ActorUIOffset");

    /// <summary>The room for each soldier in the preview of a unit. With more room, there are fewer.</summary>
    public float ActorNumsMul { get; } = Float(row, "@ActorNumsMul");

    /// <summary>The model for the player's city style, or that of the other style if there is none.</summary>
    public string BattleModel
    {
        get
        {
            var (first, second) = API.Role.HasEuropeanCity
                ? (EuroBattleModel, AsiaBattleModel)
                : (AsiaBattleModel, EuroBattleModel);
            return first.Length > 0 ? first : second;
        }
    }

    // ---------- not in use

    /// <summary>The number by which talents refer to SoldierSubClass.</summary>
    public int SoldierType2 => (int)SoldierSubClass + 100;

    public string Icon { get; } = Text(row, "@Icon");

    /// <summary>How many figures one shot can hit.</summary>
    public int MaxRangeTargets { get; } = Int(row, "@MaxRangeTargets");

    /// <summary>How far from the target a shot can also hit other figures.</summary>
    public string DamageRange { get; } = Text(row, "@DamageRange");

    // ---------- not in use: the table has no such columns

    public int SubTypeWeight { get; } = Int(row, "@SubTypeWeight");
}

/// <summary>The kinds of soldiers within their classes.</summary>
public enum SoldierSubClassEnum
{
    None,
    Footman,
    Lancer,
    Warrior,
    LightCavalry,
    HeavyCavalry,
    Archer,
}
