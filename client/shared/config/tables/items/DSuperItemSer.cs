using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Everything that a player can own, by id: first the rows of the hero table, then the remaining items.
/// </summary>
public sealed class DSuperItemSer
{
    readonly List<DSuperItemInfo> inOrder = [];
    readonly Dictionary<string, DSuperItemInfo> dictionary = [];
    bool bInit;

    public DSuperItemSer() => Init();

    /// <summary>
    /// Merges the tables of heroes, items and pictures. If one of them can't be loaded, no item is found, and the next
    /// lookup tries again.
    /// </summary>
    public void Init()
    {
        if (bInit)
            return;
        var props = Tables.Get<DItemPropInfoSer>();
        var pictures = Tables.Get<DItemPicSer>();
        var heroes = Tables.Get<HeroSerializer>();
        if (props == null || pictures == null || heroes?.mHeros == null)
            return;
        foreach (var hero in heroes.mHeros)
            Add(new(hero.ID, hero, props.GetItemConfigInfo(hero.ID), pictures.GetByID(hero.ID)));
        foreach (var item in props.GetItemList() ?? [])
            if (!dictionary.ContainsKey(item.ID))
                Add(new(item.ID, null, item, pictures.GetByID(item.ID)));
        bInit = true;
    }

    void Add(DSuperItemInfo info)
    {
        if (dictionary.TryAdd(info.ID, info))
            inOrder.Add(info);
    }

    public DSuperItemInfo? GetHeroInfoByHeroId(string? strHeroId)
    {
        Init();
        return string.IsNullOrEmpty(strHeroId) ? null : dictionary.GetValueOrDefault(strHeroId);
    }

    public DSuperItemInfo? GetItemConfigInfo(string? strHeroId) => GetHeroInfoByHeroId(strHeroId);

    public void Destroy()
    {
        dictionary.Clear();
        inOrder.Clear();
        bInit = false;
    }

    // ---------- not in use

    DSuperItemInfo? First(Predicate<DSuperItemInfo> fits)
    {
        Init();
        return inOrder.Find(fits);
    }

    public bool GetItemConfigInfo(string? strConfigID, [NotNullWhen(true)] out DSuperItemInfo? superItemInfo) =>
        (superItemInfo = GetHeroInfoByHeroId(strConfigID)) != null;

    public List<DSuperItemInfo> GetHeroInfoBySuitID(int suitId)
    {
        Init();
        return inOrder.FindAll(info => info.CharacterSuitID == suitId);
    }

    /// <summary>Returns the card that raises this hero to the next stage.</summary>
    public DSuperItemInfo? GetHeroUpMatByHeroId(string strHeroId) =>
        GetHeroInfoByHeroId(strHeroId) is { } hero
            ? First(info => info.CharacterSuitID == hero.CharacterSuitID && info.ItemType == (int)Card_Type.HeroUp)
            : null;

    public DSuperItemInfo? GetSoldierUnlockMat(int soldierLvType) =>
        First(info => info.ItemType == (int)Card_Type.SoldierUp && info.SoldierLvType == soldierLvType);

    public DSuperItemInfo? GetSkillUpMatByColor(int heroColor) =>
        First(info => info.ItemType == (int)Card_Type.SkillUp && info.Color == heroColor);
}

/// <summary>
/// The values, usage and pictures of one id. If a table has no row for it, the values from that table are 0 or null.
/// </summary>
public sealed class DSuperItemInfo(string id, HeroInfo? hero, DItemPropInfo? item, DItemPicInfo? picture)
{
    public string ID { get; } = id;
    public string? Script { get; } = hero?.Script;
    public string? Name { get; } = hero is { Name.Length: 0 } ? hero.ID : hero?.Name;
    public int ItemType { get; } = hero?.ItemType ?? 0;
    public int CharacterSuitID { get; } = hero?.CharacterSuitID ?? 0;
    public int SoldierLvType { get; } = hero?.SoldierLvType ?? 0;
    public int ColSoldierType { get; } = hero?.ColSoldierType ?? 0;
    public int[]? ChangeType { get; } = hero == null ? null : [.. hero.ChangeType];
    public int GrowthAddID { get; } = hero?.GrowthAddID ?? 0;
    public int Color { get; } = hero?.Color ?? 0;
    public int WounderRateBase { get; } = hero?.WounderRateBase ?? 0;
    public string? FormationID { get; } = hero?.FormationID;
    public float AtkInit { get; } = hero?.AtkInit ?? 0;
    public float DefInit { get; } = hero?.DefInit ?? 0;
    public float DevelopInit { get; } = hero?.DevelopInit ?? 0;
    public int PolicyInit { get; } = hero?.PolicyInit ?? 0;
    public float CostInit { get; } = hero?.CostInit ?? 0;
    public string? Skill { get; } = hero?.Skill;
    public int LegalTree { get; } = hero?.LegalTree ?? 0;
    public int MaxFavor { get; } = hero?.MaxFavor ?? 0;
    public int LegalTreeType { get; } = hero?.LegalTreeType ?? 0;
    public List<int>? BondID { get; } = hero == null ? null : [.. hero.BondID];
    public List<int>? LegalPoint { get; } = hero == null ? null : [.. hero.LegalPoint];
    public int SuperCard { get; } = hero?.SuperCard ?? 0;
    public int CanBeGive { get; } = hero?.CanBeGive ?? 0;

    public string? Desc { get; } = item?.Desc;
    public int UsingType { get; } = item?.UsingType ?? 0;
    public int UseOne => UsingType;
    public int ObtainType { get; } = item?.ObtainType ?? 0;

    public string? Icon { get; } = picture?.Icon;
    public string? IconPic => Icon;
    public string? ImgBg { get; } = picture?.ImgBg;
    public string? ImgDefaultSprite { get; } = picture?.ImgDefaultSprite;
    public string? ImgAvatarSprite { get; } = picture?.ImgAvatarSprite;
    public string? ImgCardSprite { get; } = picture?.ImgCardSprite;
    public string? ImgRecruitSprite { get; } = picture?.ImgRecruitSprite;
    public string? ImgReportSprite { get; } = picture?.ImgReportSprite;
    public string? Photo { get; } = picture?.Photo;
}
