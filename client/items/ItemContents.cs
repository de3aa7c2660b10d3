namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The cards that the player can get from an item, such as a box or a fragment. Cards that are of no use to them any
/// more are left out. For fragments, the server follows the same rules in its class Fragments.
/// </summary>
public static class ItemContents
{
    const string FirstGroup = "1";
    const string SecondGroup = "2";

    static HeroSerializer? Heroes => Tables.Get<HeroSerializer>();

    static HeroInfo? FindCard(string? id) => Heroes?.GetHeroInfoByHeroId(id);

    static bool IsUseful(string? card) => HeroManager.Instance.CanObtainCard(card);

    static MaterialCard CreateCard(HeroInfo? row, int amount, bool bHandBook, float chance = 0) =>
        new(row, amount, bHandBook, nLevel: 1, soldierLvType: 0) { pubPercent = chance };

    /// <summary>Returns the cards that the player can get from an item, with their chances if they are drawn.</summary>
    /// <param name="notice">The reason why the result is empty, if there is one to tell.</param>
    /// <param name="includesSecondGroup">Whether to include the second group of a fragment even if the first one has
    /// cards.</param>
    public static List<MaterialCard> Find(string? itemId, out string notice, bool includesSecondGroup = false)
    {
        notice = "";
        if (FindCard(itemId) is not { } item)
            return [];
        if (Tables.Get<DHeroCardFragmentSer>()?.GetByFragmentID(item.ID) is { } fragment)
            return GetFragmentCards(fragment, includesSecondGroup);
        if (StarFragments.QualityOf((Card_Type)item.ItemType) is { } quality)
        {
            var stars = FindStars(quality, out var hasHero);
            if (stars.Count > 0)
                return stars;
            if (StarFragments.HasSubstitute(quality, hasHero))
                return [CreateCard(FindCard(Substitutes.ForStar), Substitutes.StarCount, bHandBook: false, chance: 1)];
            notice = API.Text.GetSysString(StarFragments.WhyUseless(quality));
            return [];
        }
        var isChoice = item.HasChoice;
        if (Tables.Get<DRandTalentBookSer>()?.GetRandBookInfo(item.ID) is { } books)
            return GetBookCards(books, isChoice);
        var cards = FindInGroup(item.DropGroupID, isChoice);
        // If an item with a choice of heroes offers nobody new, the player gets a substitute.
        if (isChoice && cards.Count == 0 && FindCard(Substitutes.ForHero) is { } substitute)
            cards.Add(CreateCard(substitute, amount: 1, bHandBook: true));
        return cards;
    }

    /// <summary>Returns the cards that the player can get from a group of drops, with their chances.</summary>
    /// <param name="isChoice">Whether to leave out the chances, because the player chooses the card.</param>
    public static List<MaterialCard> FindInGroup(int dropGroup, bool isChoice = false)
    {
        var cards = new List<MaterialCard>();
        if (Tables.Get<DItemGroupSerializer>() is not { } groups)
            return cards;
        foreach (var entry in Tables.Get<DDropGroupSerializer>()?.GetByItemGroupID(dropGroup)?.ItemGroupList ?? [])
        {
            if (groups.GetByItemGroupID(entry.ItemName) is not { } group)
                continue;
            var randomItems = group
                .RandomItemsList.Concat(group.AffilateItemsList)
                .Where(item => item.rewardAmountPercent > 0 && IsUseful(item.itemSubTypeStr))
                .ToList();
            var totalPercent = randomItems.Sum(static item => item.rewardAmountPercent);
            foreach (var item in randomItems)
                Add(item, Math.Min(item.rewardAmountPercent / totalPercent, 1));
            foreach (var item in group.PrimaryItemsList)
                if (IsUseful(item.itemSubTypeStr))
                    Add(item, chance: 1);
        }
        return cards;

        void Add(DItemGroupInfo.SubItem item, float chance)
        {
            if (FindCard(item.itemSubTypeStr) is { } row)
                cards.Add(CreateCard(row, item.rewardAmount, bHandBook: true, isChoice ? 0 : chance));
        }
    }

    /// <summary>
    /// Returns the cards that a fragment for stars can become: one for each of the player's heroes of the right quality
    /// who still needs a star.
    /// </summary>
    /// <param name="hasHero">Whether the player has any hero of this quality.</param>
    public static List<MaterialCard> FindStars(int quality, out bool hasHero)
    {
        var hiddenHeroes = Tables.Get<DShowHeroCfgSer>()?.GetHeroGreaterThanWorldType(API.Role.WorldType) ?? [];
        var heroes = (Heroes?.GetInfoByType((int)Card_Type.HeroCard) ?? [])
            .Where(hero =>
                hero.Color == quality
                && !hiddenHeroes.Contains(hero.ID)
                && API.DataService.Running<GeneralInfoService>()?.IsGeneralGainedByID(hero.ID) == true
            )
            .ToList();
        hasHero = heroes.Count > 0;
        var stars = heroes
            .Where(static hero => IsUseful(hero.ID))
            .Select(static hero => HeroManager.Instance.GetHeroUpMatByHeroId(hero.ID))
            .OfType<HeroInfo>()
            .ToList();
        return stars.ConvertAll(star => CreateCard(star, amount: 1, bHandBook: false, chance: 1f / stars.Count));
    }

    static List<MaterialCard> GetFragmentCards(DHeroCardFragmentInfo fragment, bool includesSecondGroup)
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
        if (cards.Count == 0 && FindCard(Substitutes.ForHero) is { } substitute)
            cards.Add(CreateCard(substitute, amount: 1, bHandBook: true, chance: 1));
        return cards;

        void AddGroup(List<DHeroCardFragmentInfo.ItemInfo> group)
        {
            foreach (var item in group)
            {
                if (!IsUseful(item.ID))
                    continue;
                var card = CreateCard(FindCard(item.ID), amount: 1, bHandBook: true);
                card.obtainWeight = item.Weight;
                cards.Add(card);
            }
        }
    }

    static List<MaterialCard> GetBookCards(DRandBookNode books, bool isChoice)
    {
        var cards = new List<MaterialCard>();
        var totalColorWeight = books.Arrays.Sum(static color => color.Weight);
        foreach (var color in books.Arrays)
        {
            var usefulBooks = color.Arrays.Where(book => IsUseful(book.ID)).ToList();
            var totalBookWeight = usefulBooks.Sum(static book => book.Weight);
            foreach (var book in usefulBooks)
            {
                if (Tables.Get<DFreeTalentItemSer>()?.GetByID(book.ID) is null)
                    continue;
                var chance = isChoice ? 0 : color.Weight / totalColorWeight * (book.Weight / totalBookWeight);
                cards.Add(CreateCard(FindCard(book.ID), amount: 1, bHandBook: true, chance));
            }
        }
        return cards;
    }
}
