using Common;
using Server.World;

namespace Server.Features;

/// <summary>The guests of the pub: who can come, who is at the table, and what the player can say to them.</summary>
static class PubGuests
{
    /// <summary>
    /// The indices of the seats at the table, from best to worst: the middle one, then those beside it.
    /// </summary>
    static readonly int[] seats = [2, 1, 3, 0, 4];

    /// <summary>Returns the guests who are still at the table.</summary>
    public static IEnumerable<PubGuest> Seated(Player player) =>
        player.Role.PubGuests.Where(static guest => guest.IsSeated);

    /// <summary>Replaces everybody at the table by new guests. The best ones get the best seats.</summary>
    public static void Seat(Player player, List<HeroConfig> guests, bool areFirstGuests)
    {
        var table = player.Role.PubGuests;
        table.Clear();
        foreach (var (seat, guest) in seats.Zip(guests).OrderBy(static pair => pair.First))
            table.Add(
                new()
                {
                    PoolPosition = seat,
                    HeroConfigId = guest.ID,
                    Interaction = PubRules.WriteTopics(TopicsOf(guest, areFirstGuests)),
                    State = CARD_STATUS.CARD_STATUS_NORMAL,
                }
            );
    }

    /// <summary>Gives a guest's seat to another one, who hasn't talked to the player yet.</summary>
    public static void Replace(PubGuest guest, HeroConfig newGuest)
    {
        guest.HeroConfigId = newGuest.ID;
        guest.Interaction = PubRules.WriteTopics(TopicsOf(newGuest, isFirstGuest: false));
        guest.Dialogue = "";
    }

    /// <summary>
    /// Returns the ids of the topics that the player can talk about with a guest. The player's very first guests can
    /// also be asked to join for free.
    /// </summary>
    static IEnumerable<int> TopicsOf(HeroConfig guest, bool isFirstGuest)
    {
        var isHero = guest.ItemType == Card_Type.HeroCard;
        int[] topics = guest.Color switch
        {
            < HeroQuality.Good => [PubRules.Greet, PubRules.Ale, PubRules.Errand, PubRules.Dice, PubRules.Debt],
            HeroQuality.Good when isHero =>
            [
                PubRules.Greet,
                PubRules.Ale,
                PubRules.Feast,
                PubRules.Errand,
                PubRules.Debt,
            ],
            HeroQuality.Good => [PubRules.Greet, PubRules.Ale, PubRules.Feast, PubRules.Dice, PubRules.Debt],
            HeroQuality.Great => [PubRules.Greet, PubRules.Feast, PubRules.Errand, PubRules.Dice, PubRules.Blade],
            _ => [PubRules.Greet, PubRules.Feast, PubRules.Errand, PubRules.Blade],
        };
        // One of the first guests joins for free. So leave out the topic by which the player pays silver for a guest,
        // and errands.
        return isFirstGuest
            ? [PubRules.Oath, .. topics.Where(static topic => topic is not (PubRules.Errand or PubRules.Debt))]
            : topics;
    }

    // ---------- who can come

    /// <summary>
    /// Returns everybody who may come when the player sends a letter: guests who are of use to the player, except
    /// heroes whom the player will get as a gift anyway.
    /// </summary>
    public static IEnumerable<GuestDraw.Guest> Possible(Player player, int letter)
    {
        // The first guests are heroes whom the player doesn't have yet, because one of them joins as a hero and not as
        // a card. The one in the middle leads foot soldiers, which the player has already.
        var areFirstGuests = letter == PubFeature.FirstLetter;
        var promisedHeroes = PromisedHeroes(player);
        var pack = GameTables.Get<CardPackReflectConfig>().Find("PubCardPackID", letter)!.RealCardPackID;
        return GameTables
            .Get<CardPackConfig>()
            .Rows.Where(card =>
                card.CardPackID == pack
                && !promisedHeroes.Contains(card.ConfigID)
                && (!card.IllustrateLimit || Heroes.HasEverHad(player, card.ConfigID))
                && IsWanted(card.ConfigID)
            )
            .Select(card => new GuestDraw.Guest(
                card.ConfigID,
                card.Weight,
                CanBeFirst: !areFirstGuests || LeadsInfantry(card.ConfigID)
            ));

        bool IsWanted(string card) =>
            areFirstGuests ? !Heroes.HasHeroOf(player, card) : Heroes.IsCardUseful(player, card);
    }

    static bool LeadsInfantry(string hero) =>
        GameTables.Get<HeroConfig>().Find(hero)!.ColSoldierType == SoldierClass.Infantry;

    /// <summary>
    /// Chooses guests at random and sorts them from best to worst. Among the player's first guests, the one who was
    /// chosen first stays in front.
    /// </summary>
    public static List<HeroConfig> Draw(IEnumerable<GuestDraw.Guest> possible, int count, bool areFirstGuests)
    {
        var guests = GuestDraw
            .Draw(possible, count, Random.Shared.NextSingle)
            .ConvertAll(static id => GameTables.Get<HeroConfig>().Find(id)!);
        return
        [
            .. guests
                .OrderByDescending(guest => areFirstGuests && guest == guests[0])
                .ThenByDescending(static guest => guest.Color),
        ];
    }

    /// <summary>
    /// Returns the heroes whom the player will get as a reward: for their first days, for main tasks, and for other
    /// achievements.
    /// </summary>
    public static HashSet<string> PromisedHeroes(Player player)
    {
        var rewardedTaskIds = player.Role.RewardedTasks.Select(static task => task.TaskId).ToHashSet();
        var taskRewards = GameTables
            .Get<TaskMainConfig>()
            .Rows.Where(task => task.Type == TaskKind.Main && !rewardedTaskIds.Contains(task.ID))
            .Select(static task => task.AwardID);
        var achievementRewards = GameTables
            .Rewards("GeneralReward")
            .Rows.Concat(GameTables.Rewards("CapacityReward").Rows)
            .Select(static step => step.Int("RewardID"));
        return
        [
            .. HeroesIn(LoginGiftFeature.ListWelcomeGiftsToCome(player).Concat(taskRewards)),
            // If the player already has one of these heroes, the pub and the wheels of fortune can still offer the
            // hero's cards.
            .. HeroesIn(achievementRewards).Where(hero => !Heroes.HasHeroOf(player, hero)),
        ];

        static IEnumerable<string> HeroesIn(IEnumerable<int> rewards) =>
            rewards
                .SelectMany(Rewards.Of)
                .Where(static drop => drop.Kind == DropKind.Hero)
                .Select(static drop => drop.Id);
    }
}
