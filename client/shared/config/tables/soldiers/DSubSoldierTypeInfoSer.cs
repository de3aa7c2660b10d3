namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The soldier lines, such as a kind of cavalry, with their names, pictures and abilities in battle.</summary>
public sealed class DSubSoldierTypeInfoSer : XmlSerializer<DSubSoldierTypeInfo>, ITableFile
{
    public static string FileName => "SoldierSubType";
    Dictionary<int, DSubSoldierTypeInfo>? bySoldierSubType;

    protected override DSubSoldierTypeInfo Read(XMLNode row) => new(row);

    public DSubSoldierTypeInfo? GetInfoBySubSoldierType(int subSoldierType) =>
        mArrays.Find(ref bySoldierSubType, subSoldierType, static row => row.SoldierSubType);

    public DSubSoldierTypeInfo? GetSoldierDataByType(int nSubSodierType) => GetInfoBySubSoldierType(nSubSodierType);

    public int GetSoldierType(int subSoldierType) => GetInfoBySubSoldierType(subSoldierType)?.SoldierType1 ?? -1;

    public SoldierSubClassEnum GetSoldierSubClass(int subSoldierType) =>
        GetInfoBySubSoldierType(subSoldierType)?.SoldierSubClass ?? SoldierSubClassEnum.None;

    public int GetActorType(int subSoldierType) => GetInfoBySubSoldierType(subSoldierType)?.ActorType ?? 0;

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

    // ---------- not in use

    Dictionary<int, DSubSoldierTypeInfo>? byID;

    public DSubSoldierTypeInfo? GetInfo(int id) => mArrays.Find(ref byID, id, static row => row.ID);

    public string GetSoldierTypeIcon(int soldierType) => GetInfoBySubSoldierType(soldierType)?.Icon ?? "";

    public List<DSubSoldierTypeInfo> GetBySoldierSubClass(SoldierSubClassEnum soldierSubClass) =>
        mArrays.All(soldierSubClass, static (row, key) => row.SoldierSubClass == key);
}

public sealed class DSubSoldierTypeInfo(XMLNode row) : DInfoBase
{
    public int ID { get; } = Int(row, "@ID");
    public int SoldierSubType { get; } = Int(row, "@SoldierSubType");
    public int SoldierType1 { get; } = Int(row, "@SoldierType");
    public SoldierSubClassEnum SoldierSubClass { get; } = (SoldierSubClassEnum)Int(row, "@SoldierSubClass");
    public int SoldierType2 => (int)SoldierSubClass + 100;
    public int ActorType { get; } = Int(row, "@ActorType");
    public string EuroBattleModel { get; } = Text(row, "@EuroBattleModel");
    public string AsiaBattleModel { get; } = Text(row, "@AsiaBattleModel");
    public string TransformBattleModel { get; } = Text(row, "@TransformBattleModel");
    public string Icon { get; } = Text(row, "@Icon");
    public SF_ItemInfo? DeadEffect { get; } = GetItemInfo<SF_ItemInfo>(Text(row, "@DeadEffect"));
    public int SubTypeWeight { get; } = Int(row, "@SubTypeWeight");
    public int MaxRangeTargets { get; } = Int(row, "@MaxRangeTargets");
    public string DamageRange { get; } = Text(row, "@DamageRange");
    public float UISoldierScale { get; } = Float(row, "@UISoldierScale");
    public Vector2 ActorInterval { get; } = Vec2(row, "@ActorInterval");
    public Vector2 SoldierInfoPanelUIOffset { get; } = Vec2(row, "@SoldierInfoPanelUIOffset");
    public Vector2 ActorUIOffset { get; } = Vec2(row, "@ActorUIOffset");
    public float ActorNumsMul { get; } = Float(row, "@ActorNumsMul");

    /// <summary>The model for the player's city style, or that of the other style if there is none.</summary>
    public string BattleModel
    {
        get
        {
            var (first, second) =
                API.Role.InnerCityStyle == 1 ? (AsiaBattleModel, EuroBattleModel) : (EuroBattleModel, AsiaBattleModel);
            return first.Length > 0 ? first : second;
        }
    }
}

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
