using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Hero cards and everything else in their table: materials, packs, looks and currencies.</summary>
public sealed class HeroSerializer : Serializer<HeroInfo>, ITableFile
{
    public static string FileName => "Hero";

    Dictionary<string, HeroInfo>? byID;
    Dictionary<int, List<HeroInfo>>? byType;

    public HeroInfo? GetHeroInfoByHeroId(string? strHeroId) => mArrays.Find(ref byID, strHeroId, static row => row.ID);

    public List<HeroInfo> GetHeroInfoBySuitID(int suitId) =>
        mArrays.All(suitId, static (row, key) => row.CharacterSuitID == key);

    public HeroInfo[]? mHeros => mArrays;

    public HeroInfo? GetSkillUpMatByColor(int heroColor) =>
        mArrays.First(heroColor, static (row, color) => row.ItemType == (int)Card_Type.SkillUp && row.Color == color);

    /// <summary>
    /// Returns the card that raises this hero to the next stage. Both cards belong to the same character.
    /// </summary>
    public HeroInfo? GetHeroUpMatByHeroId(string? strHeroId) =>
        GetHeroInfoByHeroId(strHeroId) is { } hero
            ? mArrays.First(hero.CharacterSuitID, static (row, suit) =>
                row.CharacterSuitID == suit && row.ItemType == (int)Card_Type.HeroUp
            )
            : null;

    /// <summary>Returns the cached list of all rows of one item type, or null if there are none.</summary>
    public List<HeroInfo>? GetInfoByType(int type)
    {
        byType ??= (mArrays ?? []).GroupBy(row => row.ItemType).ToDictionary(kind => kind.Key, kind => kind.ToList());
        return byType.GetValueOrDefault(type);
    }

    // ---------- not in use

    public HeroInfo? GetSoldierUnlockMat(int soldierLvType) =>
        mArrays.First(soldierLvType, static (row, type) =>
            row.ItemType == (int)Card_Type.SoldierUp && row.SoldierLvType == type
        );
}

[MemoryPackable]
public sealed partial class HeroInfo
{
    public string ID { get; set; } = "";
    public string Script { get; set; } = "";
    public string Name { get; set; } = "";
    public int ItemType { get; set; }
    public int CharacterSuitID { get; set; }
    public int SoldierLvType { get; set; }
    public int ColSoldierType { get; set; }
    public int[] ChangeType { get; set; } = [];
    public int GrowthAddID { get; set; }
    public int Color { get; set; }
    public int WounderRateBase { get; set; }
    public string FormationID { get; set; } = "";
    public float AtkInit { get; set; }
    public float DefInit { get; set; }
    public float DevelopInit { get; set; }
    public int PolicyInit { get; set; }
    public float CostInit { get; set; }
    public string Skill { get; set; } = "";
    public int LegalTree { get; set; }
    public int MaxFavor { get; set; }
    public int LegalTreeType { get; set; }
    public List<int> BondID { get; set; } = [];
    public List<int> LegalPoint { get; set; } = [];
    public int SuperCard { get; set; }
    public string Redun { get; set; } = "";
    public int MaxAmount { get; set; }
    public int IsEvolve { get; set; }
    public int DefaultActived { get; set; }
    public int DropGroupID { get; set; }
    public int ComNeedCount { get; set; }

    /// <summary>
    /// How many copies of the item are used up at each use. It is more than one for pieces that are combined into
    /// something.
    /// </summary>
    public int UsedEachTime => Math.Max(1, ComNeedCount);

    public int CanSelect { get; set; }
    public int MaxGain { get; set; }
    public string Icon { get; set; } = "";
    public string ImgBg { get; set; } = "";
    public string ImgDefaultSprite { get; set; } = "";
    public string ImgAvatarSprite { get; set; } = "";
    public string ImgCardSprite { get; set; } = "";
    public string ImgRecruitSprite { get; set; } = "";
    public string ImgReportSprite { get; set; } = "";
    public string Desc { get; set; } = "";
    public int UsingType { get; set; }
    public int ObtainType { get; set; }
    public int CanBeGive { get; set; }
}
