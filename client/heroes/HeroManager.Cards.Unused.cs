namespace Ordovan.GameLogic.Manager;

// Members that nothing calls yet.
public sealed partial class HeroManager
{
    public GeneralInfoService? thisGenInfoSvr => Owned;

    /// <summary>Returns the card that adds a star to the heroes of this suit, or null.</summary>
    public HeroInfo? GetHeroUpMatByHeroSuitid(int strHeroSuitID) =>
        strHeroSuitID == 0 ? null : FindInSuit(strHeroSuitID, Card_Type.HeroUp);

    public string GetCardName(string? strID)
    {
        if (GetHeroInfoByHeroId(strID) is not { } card)
            return "";
        var type = (Card_Type)card.ItemType;
        if (type is Card_Type.ITEMTYPE_HERO_FRAGMENT or Card_Type.ITEMTYPE_HERO_EVOLUTION_FRAGMENT)
            return "";
        if (type is not (Card_Type.HeroUp or Card_Type.EvolveCard))
            return API.Text.GetNameString(card.Name);
        var target =
            type == Card_Type.HeroUp ? GetHeroUpMatByHeroSuitid(card.CharacterSuitID) : GetHeroInfoByMatId(card.ID);
        if (target is null)
            return "";
        var suffix = DSerMgr.Ins.GetHeroEvoStage(target.ID) switch
        {
            1 => "Upgrade7025", // "(awakening)"
            2 => "Upgrade87025", // "(second awakening)"
            _ => "Upgrade3001", // "(rise)"
        };
        return API.Text.GetNameString(card.Name) + API.Text.GetNameString(suffix);
    }

    public string GetEvoCardName(string? strID) => GetName(strID);

    /// <param name="heroSuitName">The same name as the result.</param>
    public string GetEvoCardName(HeroInfo? heroInfo, out string heroSuitName) =>
        heroSuitName = GetEvoCardName(heroInfo?.ID);

    /// <param name="heroSuitName">The same name as the result.</param>
    public string GetEvoCardName(string? strID, out string heroSuitName) => heroSuitName = GetEvoCardName(strID);

    public List<HeroInfo> GetHeroInfoBySuitID(int suitId) => Heroes?.GetHeroInfoBySuitID(suitId) ?? [];

    public HeroInfo? GetSoldierUnlockMat(int soldierLvType) => Heroes?.GetSoldierUnlockMat(soldierLvType);
}
