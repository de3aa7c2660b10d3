namespace Ordovan.GameLogic.Manager;

// Related cards, and the names and stars of cards. All cards of one hero share a suit: the forms of the hero, and the
// card for a star.
public sealed partial class HeroManager
{
    const string FullStar = "UI_CardInfo_FullStar";
    const string UpgradedStar = "UI_CardInfo_UpgradeStar";
    const string SecondRowStar = "UI_CardInfo_UpgradeStar2";

    static HeroSerializer? Heroes => Tables.Get<HeroSerializer>();
    static GeneralInfoService? Owned => API.DataService.Running<GeneralInfoService>();

    // ---------- related cards

    public HeroInfo? GetHeroInfoByHeroId(string? strHeroId) => Heroes?.GetHeroInfoByHeroId(strHeroId);

    /// <summary>Returns the card that adds a star to this hero.</summary>
    public HeroInfo? GetHeroUpMatByHeroId(string? strHeroId) => Heroes?.GetHeroUpMatByHeroId(strHeroId);

    /// <summary>
    /// Returns the hero for whom this star card is. If the player has the hero, it is their current form.
    /// </summary>
    public HeroInfo? GetHeroInfoByHeroUpMatId(string? strHeroId) =>
        GetHeroInfoByHeroId(strHeroId) is { } card ? FindHeroOfSuit(card.CharacterSuitID) : null;

    /// <summary>Returns the hero that a card stands for, or null if it is for none.</summary>
    public HeroInfo? GetHeroInfoByMatId(string? strHeroId) =>
        GetHeroInfoByHeroId(strHeroId) is not { } card
            ? null
            : (Card_Type)card.ItemType switch
            {
                Card_Type.HeroCard => card,
                Card_Type.HeroUp => FindHeroOfSuit(card.CharacterSuitID),
                Card_Type.EvolveCard => GetHeroInfoByHeroId(DSerMgr.Ins.GetEvoInfoByConsumeID(card.ID)?.NewHeroID),
                _ => null,
            };

    /// <summary>Returns the treatise that raises the skill of heroes of this quality.</summary>
    public HeroInfo? GetSkillUpMatByColor(int heroColor) =>
        Heroes?.GetSkillUpMatByColor(HeroLevels.TreatiseColor(heroColor));

    /// <summary>Returns the quality of a card for stars, which is that of its hero.</summary>
    public int GetHeroUpColor(string? heroUpMatId)
    {
        if (GetHeroInfoByHeroUpMatId(heroUpMatId) is not { } hero)
            return GetHeroInfoByHeroId(heroUpMatId)?.Color ?? 0;
        return GetGlow(hero.ID, hero.Color);
    }

    /// <summary>
    /// Returns the quality whose effects a card gets: great heroes that are marked as super cards look like the best.
    /// </summary>
    public static int GetGlow(string? id, int quality) =>
        quality == HeroQuality.Great && Heroes?.GetHeroInfoByHeroId(id) is { SuperCard: TableFlag.Yes }
            ? HeroQuality.Best
            : quality;

    /// <summary>
    /// Returns this card. If it is a hero whom the player already has, returns the card for a star of that hero
    /// instead.
    /// </summary>
    public HeroInfo? GetHeroCardOrUpCard(string? strID)
    {
        if (Owned is not { } owned || GetHeroInfoByHeroId(strID) is not { } card)
            return null;
        var isOwnedHero =
            card.ItemType == (int)Card_Type.HeroCard
            && owned.IsGeneralGainedByID(FindHeroOfSuit(card.CharacterSuitID)?.ID);
        return isOwnedHero ? GetHeroUpMatByHeroId(card.ID) : card;
    }

    // ---------- amounts

    public int GetHeroUpCardCount(string? strHeroId) =>
        GetHeroUpMatByHeroId(strHeroId) is { } card ? MaterialInfoService.Count(card.ID) : 0;

    /// <summary>
    /// Returns the number of stars that have been upgraded, plus the cards that the player has for further ones.
    /// </summary>
    public int GetHeroUpAndStageCount(string? strHeroId) =>
        GetHeroUpCardCount(strHeroId) + (Owned?.GetGeneralByID(strHeroId)?.nStage ?? 0);

    /// <summary>Returns whether the player can still use one more card of this hero.</summary>
    public bool HeroCanbeGot(string? strHeroId) =>
        Owned is { } owned
        && (owned.GetGeneralByID(strHeroId) is { } hero ? NeedsStarCard(hero) : owned.FindEvolved(strHeroId) is null);

    /// <summary>Returns whether the hero has a star left for which the player has no card yet.</summary>
    bool NeedsStarCard(General hero) => !HeroLevels.HasAllStars(GetHeroUpAndStageCount(hero.strID), hero.nColor);

    /// <summary>Returns whether a card is still useful to the player, and exists in their world.</summary>
    public bool CanObtainCard(string? strID)
    {
        if (API.DataService.Running<MaterialInfoService>() is not { } materials || Owned is not { } owned)
            return false;
        if (GetHeroInfoByHeroId(strID) is not { } card)
            return false;
        switch ((Card_Type)card.ItemType)
        {
            case Card_Type.HeroCard:
                return CanObtainHero(card, owned);
            case Card_Type.HeroUp:
                return FindOwnedHeroOfSuit(card, owned) is { } hero && NeedsStarCard(hero);
            case Card_Type.EvolveCard:
                return EvolutionRules.IsCardUseful(
                    API.Role.WorldType,
                    DSerMgr.Ins.GetHeroEvoStage(card.ID),
                    materials.GetMaterialCardCount(card.ID),
                    hasEvolved: owned.FindOwned(DSerMgr.Ins.GetEvoInfoByConsumeID(card.ID)?.NewHeroID) is not null
                );
            default:
                // The limit applies to the books in the bag together with those that heroes have learned.
                var learned = API.DataService.Running<HeroTalentDataService>()?.GetFreeTalentLearntAmount(card.ID) ?? 0;
                return card.MaxAmount == 0 || materials.GetMaterialCardCount(card.ID) + learned < card.MaxAmount;
        }
    }

    bool CanObtainHero(HeroInfo card, GeneralInfoService owned)
    {
        // Players get the later forms of a hero only by evolution. After that, the card brings stars.
        var evolution = DSerMgr.Ins.GetHeroEvoStage(card.ID);
        var isEvolved = evolution > 0;
        if (
            isEvolved
            && (API.Role.WorldType < EvolutionRules.WorldTypeOfCards(evolution) || !owned.IsGeneralGainedByID(card.ID))
        )
            return false;
        return FindOwnedHeroOfSuit(card, owned) is { } hero ? NeedsStarCard(hero) : CardBooks.IsKnownHere(card.ID);
    }

    /// <summary>
    /// Returns the player's hero for whom a card is, or null if they don't have the hero. The hero can be in a later
    /// form than on the card, because evolved heroes still get stars from the cards of their old form.
    /// </summary>
    static General? FindOwnedHeroOfSuit(HeroInfo card, GeneralInfoService owned) =>
        owned.GetGeneralByID(FindHeroOfSuit(card.CharacterSuitID)?.ID);

    // ---------- names

    /// <summary>
    /// Returns the translated name of any hero, card or item, or an empty text if there is no such card. Manuals are
    /// named after their soldiers, so a word is added to them.
    /// </summary>
    public static string GetName(string? id) =>
        Heroes?.GetHeroInfoByHeroId(id) is not { } card
            ? ""
            : (Card_Type)card.ItemType switch
            {
                Card_Type.HeroUp when card.Name != card.ID => API.Text.GetNameString(card.Name)
                    + API.Text.GetNameString(card.ID),
                Card_Type.EvolveCard => API.Text.GetNameString(card.ID),
                Card_Type.SoldierUp => API.Text.GetNameString(card.Name) + API.Text.GetNameString("UpgradeCard"),
                _ => API.Text.GetNameString(card.Name),
            };

    // ---------- stars

    /// <summary>
    /// Draws one star for each step of a card's quality. Those that the hero has gained have another colour. Equipment
    /// has only one row: further stars give the first ones another colour.
    /// </summary>
    /// <param name="stageLv">The number of stars that the hero has gained. Not in use for equipment.</param>
    public void SetHereStar(Transform? starsLayoutTrans, int baseLv, int stageLv, Card_Type cardType)
    {
        if (starsLayoutTrans is null)
            return;
        if (baseLv > HeroQuality.Great && starsLayoutTrans.Count > 0)
            while (starsLayoutTrans.Count < HeroQuality.Best)
                EngineObject.Copy(starsLayoutTrans[0].Owner).Transform.SetParent(starsLayoutTrans, keepWorld: false);
        var (colouredStars, colouredSprite) =
            cardType == Card_Type.ITEMTYPE_EQUIPMENT
                ? (baseLv - starsLayoutTrans.Count, SecondRowStar)
                : (stageLv, UpgradedStar);
        for (var i = 0; i < starsLayoutTrans.Count; i++)
        {
            var star = starsLayoutTrans[i].Owner;
            star.SetActive(i < baseLv);
            star.Get<CImage>()?.ChangeSprite(i < colouredStars ? colouredSprite : FullStar);
        }
    }

    /// <summary>
    /// Returns the hero of a suit. All forms of a hero share the suit, so the form that the player has comes first.
    /// </summary>
    static HeroInfo? FindHeroOfSuit(int suit) =>
        Heroes?.GetHeroInfoBySuitID(suit).Find(static card => Owned?.IsGeneralGainedByID(card.ID) == true)
        ?? FindInSuit(suit, Card_Type.HeroCard);

    static HeroInfo? FindInSuit(int suit, Card_Type type) =>
        Heroes?.GetHeroInfoBySuitID(suit).Find(card => card.ItemType == (int)type);
}
