namespace Ordovan.GameLogic.Manager;

// The possible contents of an item with the chance of each card, and whether a card is still useful to the player.
public sealed partial class HeroManager
{
    const string FirstGroup = "1";
    const string SecondGroup = "2";

    /// <summary>Returns whether a card is still useful to the player, and exists in their world.</summary>
    public bool CanObtainCard(string? strID)
    {
        if (API.DataService.Running<MaterialInfoService>() is not { } materials || Owned is not { } owned)
            return false;
        if (GetHeroInfoByHeroId(strID) is not { } card)
            return false;
        var type = (Card_Type)card.ItemType;
        if (type is Card_Type.HeroCard or Card_Type.EvolveCard && IsOfLaterWorld())
            return false;
        switch (type)
        {
            case Card_Type.HeroCard or Card_Type.EvolveCard when owned.GetGeneralByID(card.ID) is { } ownedHero:
                return NeedsStarCard(ownedHero);
            // An evolved hero still gets stars from the card of the old form.
            case Card_Type.HeroCard
                when DSerMgr.Ins.GetEvoInfoByNewHeroID(card.ID) is null
                    && owned.GetGeneralByID(FindHeroOfSuit(card.CharacterSuitID)?.ID) is { } evolved:
                return NeedsStarCard(evolved);
            case Card_Type.EvolveCard:
                return !owned.HasGenOrOrEvoByID(
                    card.ID,
                    out _,
                    bincludeThisHero: true,
                    bincludeEvoHero: true,
                    bincludeUnevoHero: false,
                    bTurnCardTohero: true
                );
            case Card_Type.HeroCard:
                return DSerMgr.Ins.GetEvoInfoByNewHeroID(card.ID) is null
                    && !HasOtherForm(ofCard: false)
                    && GeneralInfoService.IsKnownHere(card.ID);
            case Card_Type.HeroUp:
                return !HasOtherForm(ofCard: true)
                    && owned.GetGeneralByID(GetHeroInfoByMatId(card.ID)?.ID) is { } hero
                    && NeedsStarCard(hero);
            default:
                // The limit applies to the books in the bag together with those that heroes have learned.
                var learned = API.DataService.Running<HeroTalentDataService>()?.GetFreeTalentLearntAmount(card.ID) ?? 0;
                return card.MaxAmount == 0 || materials.GetMaterialCardCount(card.ID) + learned < card.MaxAmount;
        }

        bool IsOfLaterWorld()
        {
            var evolution = DSerMgr.Ins.GetHeroEvoStage(card.ID);
            return evolution > 0 && !WorldTypes.CanEvolve(API.Role.WorldType, evolution);
        }

        // Returns whether the player has another form that this hero evolves to or from.
        bool HasOtherForm(bool ofCard) =>
            owned.HasGenOrOrEvoByID(
                card.ID,
                out _,
                bincludeThisHero: false,
                bincludeEvoHero: true,
                bincludeUnevoHero: true,
                bTurnCardTohero: ofCard
            );
    }

    static MaterialCard CreateCard(HeroInfo? row, int amount, bool bHandBook, float chance = 0) =>
        new(row, amount, bHandBook, nLevel: 1, soldierLvType: 0) { pubPercent = chance };

    /// <summary>Returns the cards that the player can get from an item, with their chances if they are drawn.</summary>
    /// <param name="bCollectAll">Whether to include the second group of a fragment even if the first one has
    /// cards.</param>
    /// <param name="strNotice">The reason why the result is empty, if there is one to tell.</param>
    public List<MaterialCard> GetDropPercentData(string? strItemID, bool bCollectAll, out string strNotice)
    {
        strNotice = "";
        if (GetHeroInfoByHeroId(strItemID) is not { } item)
            return [];
        if (Tables.Get<DHeroCardFragmentSer>()?.GetByFragmentID(item.ID) is { } fragment)
            return GetFragmentCards(fragment, bCollectAll);
        switch ((Card_Type)item.ItemType)
        {
            case Card_Type.ITEMTYPE_5STAR_ADVANCE_FRAGMENT:
                var starCards = GetSpecailHeroUpgradeFragmentDrop(
                    stars6: false,
                    out var hasHero,
                    bNotSetPubPercent: false
                ) ?? [];
                if (!hasHero)
                    strNotice = API.Text.GetSysString("fill_not_world_type");
                else if (starCards.Count == 0 && GetHeroInfoByHeroId(Substitutes.ForStar) is { } starSubstitute)
                    return [CreateCard(starSubstitute, Substitutes.StarCount, bHandBook: false, chance: 1)];
                return starCards;
            case Card_Type.ITEMTYPE_SUPERCARD_ADVANCE_FRAGMENT:
                var superCards = GetSpecailHeroUpgradeFragmentDrop(stars6: true, out _, bNotSetPubPercent: false) ?? [];
                if (superCards.Count == 0)
                    strNotice = API.Text.GetSysString("super_not_fill");
                return superCards;
        }
        var isChoice = item.CanSelect == 1;
        if (Tables.Get<DRandTalentBookSer>()?.GetRandBookInfo(item.ID) is { } books)
            return GetBookCards(books, isChoice);
        var cards = GetDropPercentData(item.DropGroupID, isChoice);
        // If an item with a choice of heroes offers nobody new, the player gets a substitute.
        if (isChoice && cards.Count == 0 && GetHeroInfoByHeroId(Substitutes.ForHero) is { } substitute)
            cards.Add(CreateCard(substitute, 1, bHandBook: true));
        return cards;
    }

    /// <summary>Returns the cards that the player can get from a group of drops, with their chances.</summary>
    /// <param name="bNotSetPubPercent">Whether to leave out the chances, because the player chooses the card.</param>
    public List<MaterialCard> GetDropPercentData(int dropID, bool bNotSetPubPercent)
    {
        var cards = new List<MaterialCard>();
        if (Tables.Get<DItemGroupSerializer>() is not { } groups)
            return cards;
        foreach (var entry in Tables.Get<DDropGroupSerializer>()?.GetByItemGroupID(dropID)?.ItemGroupList ?? [])
        {
            if (groups.GetByItemGroupID(entry.ItemName) is not { } group)
                continue;
            var randomItems = group
                .RandomItemsList.Concat(group.AffilateItemsList)
                .Where(item => item.rewardAmountPercent > 0 && CanObtainCard(item.itemSubTypeStr))
                .ToList();
            var totalPercent = randomItems.Sum(static item => item.rewardAmountPercent);
            foreach (var item in randomItems)
                Add(item, Math.Min(item.rewardAmountPercent / totalPercent, 1));
            foreach (var item in group.PrimaryItemsList)
                if (CanObtainCard(item.itemSubTypeStr))
                    Add(item, 1);
        }
        return cards;

        void Add(DItemGroupInfo.SubItem item, float chance)
        {
            if (GetHeroInfoByHeroId(item.itemSubTypeStr) is { } row)
                cards.Add(CreateCard(row, item.rewardAmount, bHandBook: true, bNotSetPubPercent ? 0 : chance));
        }
    }

    /// <summary>
    /// Returns the cards that a fragment for stars can become: one for each of the player's heroes of the right quality
    /// who still needs a star.
    /// </summary>
    /// <param name="stars6">Whether the fragment is for heroes of the best quality. Otherwise it is for great
    /// heroes.</param>
    /// <param name="hasEnoughHero">Whether the player has any hero of this quality.</param>
    public List<MaterialCard>? GetSpecailHeroUpgradeFragmentDrop(
        bool stars6,
        out bool hasEnoughHero,
        bool bNotSetPubPercent
    )
    {
        hasEnoughHero = false;
        if (Owned is not { } owned || Tables.Get<DShowHeroCfgSer>() is not { } worldTypes)
            return null;
        if (Heroes?.GetInfoByType((int)Card_Type.HeroCard) is not { } heroes)
            return null;
        var hiddenHeroes = worldTypes.GetHeroGreaterThanWorldType(API.Role.WorldType);
        var cards = new List<MaterialCard>();
        foreach (var hero in heroes)
        {
            if (
                hero.Color != (stars6 ? HeroQuality.Best : HeroQuality.Great)
                || hiddenHeroes.Contains(hero.ID)
                || owned.GetGeneralByID(hero.ID) is null
            )
                continue;
            hasEnoughHero = true;
            if (CanObtainCard(hero.ID) && GetHeroUpMatByHeroId(hero.ID) is { } starCard)
                cards.Add(CreateCard(starCard, 1, bHandBook: false));
        }
        if (!bNotSetPubPercent)
            foreach (var card in cards)
                card.pubPercent = 1f / cards.Count;
        return cards;
    }

    List<MaterialCard> GetFragmentCards(DHeroCardFragmentInfo fragment, bool includesSecondGroup)
    {
        var cards = new List<MaterialCard>();
        if (fragment.GetAllItemInfosByGroupID(FirstGroup) is not { } firstGroup)
            return cards;
        AddGroup(firstGroup);
        if (cards.Count == 0 || includesSecondGroup)
            AddGroup(fragment.GetAllItemInfosByGroupID(SecondGroup) ?? []);
        var totalWeight = cards.Sum(static card => card.obtainWeight);
        foreach (var card in cards)
            card.pubPercent = card.obtainWeight / totalWeight;
        if (cards.Count == 0 && GetHeroInfoByHeroId(Substitutes.ForHero) is { } substitute)
            cards.Add(CreateCard(substitute, 1, bHandBook: true, chance: 1));
        return cards;

        void AddGroup(List<DHeroCardFragmentInfo.ItemInfo> group)
        {
            foreach (var item in group)
            {
                if (!CanObtainCard(item.ID))
                    continue;
                var card = CreateCard(GetHeroInfoByHeroId(item.ID), 1, bHandBook: true);
                card.obtainWeight = item.Weight;
                cards.Add(card);
            }
        }
    }

    List<MaterialCard> GetBookCards(DRandBookNode books, bool isChoice)
    {
        var cards = new List<MaterialCard>();
        var totalColorWeight = books.Arrays.Sum(static color => color.Weight);
        foreach (var color in books.Arrays)
        {
            var usefulBooks = color.Arrays.Where(book => CanObtainCard(book.ID)).ToList();
            var totalBookWeight = usefulBooks.Sum(static book => book.Weight);
            foreach (var book in usefulBooks)
            {
                if (Tables.Get<DFreeTalentItemSer>()?.GetByID(book.ID) is null)
                    continue;
                var chance = isChoice ? 0 : color.Weight / totalColorWeight * (book.Weight / totalBookWeight);
                cards.Add(CreateCard(GetHeroInfoByHeroId(book.ID), 1, bHandBook: true, chance));
            }
        }
        return cards;
    }
}
