namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Heroes, items and everything else with an id in the table Hero, followed by items that only ItemPropConfig has.
/// </summary>
public sealed partial class DSuperItemSer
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
                Add(new(item.ID, hero: null, item, pictures.GetByID(item.ID)));
        bInit = true;
    }

    void Add(DSuperItemInfo info)
    {
        if (dictionary.TryAdd(info.ID, info))
            inOrder.Add(info);
    }

    /// <summary>Returns a hero or any other item by its id, or null.</summary>
    public DSuperItemInfo? GetHeroInfoByHeroId(string? strHeroId)
    {
        Init();
        return string.IsNullOrEmpty(strHeroId) ? null : dictionary.GetValueOrDefault(strHeroId);
    }
}

/// <summary>
/// The values, usage and pictures of one id. If a table has no row for it, the values from that table are 0 or null.
/// </summary>
public sealed partial class DSuperItemInfo(string id, HeroInfo? hero, DItemPropInfo? item, DItemPicInfo? picture)
{
    public string ID { get; } = id;

    /// <summary>"WorldNpc" for objects that appear on the world map.</summary>
    public string? Script { get; } = hero?.Script;

    /// <summary>The text key of the hero's or item's name. It is the id if the table has no name.</summary>
    public string? Name { get; } = hero is { Name.Length: 0 } ? hero.ID : hero?.Name;

    /// <summary>The kind of item, as in Card_Type. 1000 for heroes that only the game's own armies have.</summary>
    public int ItemType { get; } = hero?.ItemType ?? 0;

    /// <summary>The id of the character. A hero and the card for the hero's stars have the same one.</summary>
    public int CharacterSuitID { get; } = hero?.CharacterSuitID ?? 0;

    /// <summary>The soldiers that a new hero leads, or that a soldier card improves, with their level.</summary>
    public int SoldierLvType { get; } = hero?.SoldierLvType ?? 0;

    /// <summary>The quality of the hero or item, from 2 to 6. Heroes have at least 3.</summary>
    public int Color { get; } = hero?.Color ?? 0;

    /// <summary>The ids of the hero's inborn talents.</summary>
    public List<int>? LegalPoint { get; } = hero == null ? null : [.. hero.LegalPoint];

    /// <summary>1 for medals that players can give to friends.</summary>
    public int CanBeGive { get; } = hero?.CanBeGive ?? 0;

    public string? Desc { get; } = item?.Desc;

    /// <summary>
    /// 1 if the market offers, after a purchase, to take the player to the place where the item is used.
    /// </summary>
    public int ObtainType { get; } = item?.ObtainType ?? 0;

    /// <summary>
    /// Whether the market offers, after a purchase, to take the player to the place where the item is used.
    /// </summary>
    public bool LeadsToPlaceOfUse => ObtainType == TableFlag.Yes;

    /// <summary>The item's picture, a file in Textures/Item.</summary>
    public string? Icon { get; } = picture?.Icon;

    /// <summary>The picture of a hero, or the frame for the icon of another item.</summary>
    public string? ImgBg { get; } = picture?.ImgBg;

    /// <summary>The part of the hero's picture for small portraits.</summary>
    public string? ImgAvatarSprite { get; } = picture?.ImgAvatarSprite;

    /// <summary>The part of the hero's picture for hero cards.</summary>
    public string? ImgCardSprite { get; } = picture?.ImgCardSprite;

    /// <summary>The part of the hero's picture for battle reports.</summary>
    public string? ImgRecruitSprite { get; } = picture?.ImgRecruitSprite;

    /// <summary>The name in Icon or, if that is empty, the one in ImgBg.</summary>
    public string? Photo { get; } = picture?.Photo;

    // ---------- not in use

    /// <summary>The quality that the hero's card shows.</summary>
    public float CostInit { get; } = hero?.CostInit ?? 0;

    /// <summary>The hero's skill, written as id:level.</summary>
    public string? Skill { get; } = hero?.Skill;

    /// <summary>The trust at which a guest in the pub gives the player this hero or soldier card.</summary>
    public int MaxFavor { get; } = hero?.MaxFavor ?? 0;

    /// <summary>1 for special heroes, who get more talent points for each star.</summary>
    public int SuperCard { get; } = hero?.SuperCard ?? 0;

    /// <summary>0 if the item can't be used, 1 if one at a time, 2 if many at once.</summary>
    public int UsingType { get; } = item?.UsingType ?? 0;

    /// <summary>The class of the hero's or card's soldiers: 0 infantry, 1 cavalry, 2 archers.</summary>
    public int ColSoldierType { get; } = hero?.ColSoldierType ?? 0;

    /// <summary>The types of soldiers on the hero's card. The first is known, the others must be unlocked.</summary>
    public int[]? ChangeType { get; } = hero == null ? null : [.. hero.ChangeType];

    /// <summary>The bonuses that each level of the hero adds: a row of the table HeroPropPack.</summary>
    public int GrowthAddID { get; } = hero?.GrowthAddID ?? 0;

    /// <summary>How many percent of the hero's lost soldiers are only wounded.</summary>
    public int WounderRateBase { get; } = hero?.WounderRateBase ?? 0;

    /// <summary>The ids of the formations that a new hero knows, separated by commas.</summary>
    public string? FormationID { get; } = hero?.FormationID;

    /// <summary>The hero's attack, without levels and bonuses.</summary>
    public float AtkInit { get; } = hero?.AtkInit ?? 0;

    /// <summary>The hero's defence, without levels and bonuses.</summary>
    public float DefInit { get; } = hero?.DefInit ?? 0;

    /// <summary>The hero's building skill, without levels and bonuses.</summary>
    public float DevelopInit { get; } = hero?.DevelopInit ?? 0;

    /// <summary>The hero's politics, without levels and bonuses.</summary>
    public int PolicyInit { get; } = hero?.PolicyInit ?? 0;
}
