using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>Heroes, items, currencies and other things that have a name and a picture.</summary>
public sealed class HeroSerializer : Serializer<HeroInfo>, ITableFile
{
    public static string FileName => "Hero";

    Dictionary<string, HeroInfo>? byID;
    Dictionary<int, List<HeroInfo>>? byType;

    /// <summary>Returns the row of a hero or any other item.</summary>
    public HeroInfo? GetHeroInfoByHeroId(string? strHeroId) => mArrays.Find(ref byID, strHeroId, static row => row.ID);

    /// <summary>Returns all cards that belong to one character.</summary>
    public List<HeroInfo> GetHeroInfoBySuitID(int suitId) =>
        mArrays.All(suitId, static (row, key) => row.CharacterSuitID == key);

    /// <summary>All rows of the table: heroes and other items.</summary>
    public HeroInfo[]? mHeros => mArrays;

    /// <summary>Returns the skill card of this quality.</summary>
    public HeroInfo? GetSkillUpMatByColor(int heroColor) =>
        mArrays.First(heroColor, static (row, color) => row.ItemType == (int)Card_Type.SkillUp && row.Color == color);

    /// <summary>Returns the card that gives this hero a further star, or null if there is none.</summary>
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

/// <summary>A hero, an item, a currency or another thing with a name and a picture.</summary>
[MemoryPackable]
public sealed partial class HeroInfo
{
    public string ID { get; set; } = "";

    /// <summary>"WorldNpc" for objects that appear on the world map.</summary>
    public string Script { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The kind of item, as in Card_Type. 1000 for heroes that only the game's own armies have.</summary>
    public int ItemType { get; set; }

    /// <summary>The id of the character. A hero and the card for the hero's stars have the same one.</summary>
    public int CharacterSuitID { get; set; }

    /// <summary>The soldiers that a new hero leads, or that a soldier card improves, with their level.</summary>
    public int SoldierLvType { get; set; }

    /// <summary>The class of the hero's or card's soldiers: 0 infantry, 1 cavalry, 2 archers.</summary>
    public int ColSoldierType { get; set; }

    /// <summary>The types of soldiers on the hero's card. The first is known, the others must be unlocked.</summary>
    public int[] ChangeType { get; set; } = [];

    /// <summary>The bonuses that each level of the hero adds: a row of the table HeroPropPack.</summary>
    public int GrowthAddID { get; set; }

    /// <summary>The quality of the hero or item, from 2 to 6. Heroes have at least 3.</summary>
    public int Color { get; set; }

    /// <summary>How many percent of the hero's lost soldiers are only wounded.</summary>
    public int WounderRateBase { get; set; }

    /// <summary>The ids of the formations that a new hero knows, separated by commas.</summary>
    public string FormationID { get; set; } = "";

    /// <summary>The hero's attack, without levels and bonuses.</summary>
    public float AtkInit { get; set; }

    /// <summary>The hero's defence, without levels and bonuses.</summary>
    public float DefInit { get; set; }

    /// <summary>The hero's building skill, without levels and bonuses.</summary>
    public float DevelopInit { get; set; }

    /// <summary>The hero's politics, without levels and bonuses.</summary>
    public int PolicyInit { get; set; }

    /// <summary>The quality that the hero's card shows.</summary>
    public float CostInit { get; set; }

    /// <summary>The hero's skill, written as id:level.</summary>
    public string Skill { get; set; } = "";

    /// <summary>Always 0, because the table has no such column.</summary>
    public int LegalTree { get; set; }

    /// <summary>The trust at which this guest of the pub joins the player, or gives them this soldier card.</summary>
    public int MaxFavor { get; set; }

    /// <summary>Always 0, because the table has no such column.</summary>
    public int LegalTreeType { get; set; }

    /// <summary>Always empty, because the table has no such column.</summary>
    public List<int> BondID { get; set; } = [];

    /// <summary>The ids of the hero's inborn talents.</summary>
    public List<int> LegalPoint { get; set; } = [];

    /// <summary>1 for special heroes, who get more talent points for each star.</summary>
    public int SuperCard { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public string Redun { get; set; } = "";

    /// <summary>
    /// The most copies that a player can have; 0 for no limit. Always 0, because the table has no such column.
    /// </summary>
    public int MaxAmount { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int IsEvolve { get; set; }

    /// <summary>Not in use: the table has no such column.</summary>
    public int DefaultActived { get; set; }

    /// <summary>The drop group with the possible contents of the item.</summary>
    public int DropGroupID { get; set; }

    /// <summary>How many of these fragments make one item; 0 if this isn't a fragment.</summary>
    public int ComNeedCount { get; set; }

    /// <summary>
    /// How many copies of the item are used up at each use. It is more than one for pieces that are combined into
    /// something.
    /// </summary>
    public int UsedEachTime => Math.Max(1, ComNeedCount);

    /// <summary>1 if the player chooses one of the item's contents.</summary>
    public int CanSelect { get; set; }

    /// <summary>Whether the player chooses one of the item's contents.</summary>
    [MemoryPackIgnore]
    public bool HasChoice => CanSelect == TableFlag.Yes;

    /// <summary>1 if the player can use only one such item at a time.</summary>
    public int MaxGain { get; set; }

    /// <summary>Whether the player can use only one such item at a time.</summary>
    [MemoryPackIgnore]
    public bool IsUsedSingly => MaxGain == TableFlag.Yes;

    /// <summary>Not in use: the pictures are in the table ItemPic.</summary>
    public string Icon { get; set; } = "";

    /// <summary>Not in use: the pictures are in the table ItemPic.</summary>
    public string ImgBg { get; set; } = "";

    /// <summary>Not in use: the pictures are in the table ItemPic.</summary>
    public string ImgDefaultSprite { get; set; } = "";

    /// <summary>Not in use: the pictures are in the table ItemPic.</summary>
    public string ImgAvatarSprite { get; set; } = "";

    /// <summary>Not in use: the pictures are in the table ItemPic.</summary>
    public string ImgCardSprite { get; set; } = "";

    /// <summary>Not in use: the pictures are in the table ItemPic.</summary>
    public string ImgRecruitSprite { get; set; } = "";

    /// <summary>Not in use: the pictures are in the table ItemPic.</summary>
    public string ImgReportSprite { get; set; } = "";

    /// <summary>Not in use: the descriptions are in the table ItemPropConfig.</summary>
    public string Desc { get; set; } = "";

    /// <summary>Not in use: the column is in the table ItemPropConfig.</summary>
    public int UsingType { get; set; }

    /// <summary>Not in use: the column is in the table ItemPropConfig.</summary>
    public int ObtainType { get; set; }

    /// <summary>1 for medals that players can give to friends.</summary>
    public int CanBeGive { get; set; }
}
