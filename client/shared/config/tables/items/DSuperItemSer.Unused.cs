/*
 * Searches the merged items by character, card type or colour, and can empty them. The searches
 * call Init first, which does nothing once the tables are merged, then scan inOrder, where hero
 * rows precede items that only ItemPropConfig has.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DSuperItemSer
{
    DSuperItemInfo? First(Predicate<DSuperItemInfo> fits)
    {
        Init();
        return inOrder.Find(fits);
    }

    public DSuperItemInfo? GetItemConfigInfo(string? strHeroId) => GetHeroInfoByHeroId(strHeroId);

    public bool GetItemConfigInfo(string? strConfigID, [NotNullWhen(true)] out DSuperItemInfo? superItemInfo) =>
        (superItemInfo = GetHeroInfoByHeroId(strConfigID)) != null;

    /// <summary>
    /// Items without a hero row have suit 0, so a suitId of 0 returns them too.
    /// </summary>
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

    /// <summary>
    /// Resetting bInit makes the next lookup merge the tables again. Both collections must be
    /// emptied together: an id left in the dictionary would make Add skip its row, which would then
    /// be missing from inOrder.
    /// </summary>
    public void Destroy()
    {
        dictionary.Clear();
        inOrder.Clear();
        bInit = false;
    }
}

// Values that nothing reads: other names of used ones, and values for which the tables have no column.
public sealed partial class DSuperItemInfo
{
    public int LegalTree { get; } = hero?.LegalTree ?? 0;

    public int LegalTreeType { get; } = hero?.LegalTreeType ?? 0;

    /// <summary>
    /// A copy, so changes to this list don't reach the hero's row.
    /// </summary>
    public List<int>? BondID { get; } = hero == null ? null : [.. hero.BondID];

    public string? ImgDefaultSprite { get; } = picture?.ImgDefaultSprite;

    public string? ImgReportSprite { get; } = picture?.ImgReportSprite;

    public int UseOne => UsingType;

    public string? IconPic => Icon;
}
