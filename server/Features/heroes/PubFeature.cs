using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The pub, to which players invite guests by letter. The letter to the city is there from the first day. Others come
/// as the player rises, or while their alliance holds a city. Talking with the guests belongs to <see
/// cref="PubTalkFeature"/>.
/// </summary>
sealed class PubFeature(LocalServer server) : IFeature
{
    const int Success = 1;
    const int FirstGuests = (int)CARD_PACK_SOURCE.CARD_PACK_NEW_HAND;
    const int City = (int)CARD_PACK_SOURCE.CARD_PACK_CITY_TYPE;
    const int Region = (int)CARD_PACK_SOURCE.CARD_PACK_AREA_TYPE;
    const int World = (int)CARD_PACK_SOURCE.CARD_PACK_WORLD_TYPE;
    const int Alliance = (int)CARD_PACK_SOURCE.CARD_PACK_GUILD_REGION;

    /// <summary>
    /// The letters by their ids in the table, and the place of each on the pub's desk. The region has one for each
    /// class of soldiers.
    /// </summary>
    static readonly (int Id, int Source)[] letters =
    [
        (1, FirstGuests),
        (2, City),
        (3, Region),
        (6, Region),
        (7, Region),
        (4, World),
        (5, Alliance),
    ];

    const int FirstLetter = 1;
    const int CityLetter = 2;
    const int Usual = (int)CardState.CARD_PACK_STATUS_NORMAL;
    const int Withdrawn = (int)CardState.CARD_PACK_STATUS_DELETE;
    const int Free = (int)CardState.CARD_PACK_STATUS_FREE_TIP;

    /// <summary>The seats from best to worst: the middle one, then those on both sides.</summary>
    static readonly int[] places = [2, 1, 3, 0, 4];

    public void Register(Router router)
    {
        router.On(PubOrders.C2S_SUB_MSG_REFRESH, (session, args) => OnDraw(session, args.Int(), args.Int()));
        router.On(PubOrders.AskChances, (session, args) => TellChances(session, args.Int()));
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                EndCooldowns(player, now);
        });
        router.EveryDay(player =>
        {
            foreach (var pack in Packs(player))
                (pack["refresh count"], pack["daily free uses"]) = (0, 0);
            (player.Thing["DailyWorldCount"], player.Thing["DailyAreaCount"], player.Thing["PubRefreshCnt"]) = (
                0,
                0,
                0
            );
            Begin(player);
        });
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Begin(player));
        server.Events.Listen(GameEvent.Built, (player, _, _) => Begin(player));
        // The pauses between letters depend on the pub of the main city.
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Begin(player));
        // The player's alliance may have won a city, or lost its last one.
        server.Events.Listen(GameEvent.Stayed, (player, _, _) =>
        {
            if (UpdateLetters(player))
                ShowFree(player);
        });
    }

    static IReadOnlyList<Row> Packs(Player player) => player.Thing.Table("pub_cardpack_refresh_rec").Rows;

    static PlainRow Terms(Row pack) => Terms(pack.Int("pack id"));

    static PlainRow Terms(int pack) => GameTables.Get("PubCardPackConf").Find("CardPackID", pack)!;

    static int LevelOf(Player player, BuildType building) =>
        player
            .City(player.Thing.Text("MainCityUID"))
            ?.Table("BuildingIndexRec")
            .RowBy("building type", building)
            ?.Int("level")
        ?? 0;

    // ---------- letters

    void Begin(Player player)
    {
        UpdateLetters(player);
        if (Packs(player).Count > 0)
            ShowFree(player);
    }

    /// <summary>Adds letters that the player may write by now, and withdraws those that they no longer may.</summary>
    /// <returns>Whether any letter was added or withdrawn.</returns>
    static bool UpdateLetters(Player player)
    {
        // Letters come with the first pub, and stay even if another city becomes the main city.
        if (Packs(player).Count == 0 && LevelOf(player, BuildType.BUILD_TYPE_PUB) == 0)
            return false;
        var changed = false;
        foreach (var (id, source) in letters)
        {
            var pack = Packs(player).FirstOrDefault(row => row.Int("pack id") == id);
            // Better buildings shorten some of the pauses, so update them every time.
            var pause = source switch
            {
                City => BuildingEffects.CityInvitationPause(player),
                Region => BuildingEffects.ProvinceInvitationPause(player),
                _ => Terms(id).Int("FreeCountCoolTime"),
            };
            if (pack is not null)
                pack["cool-down interval"] = pause;
            if (pack is null && IsOpen(player, source))
                player
                    .Thing.Table("pub_cardpack_refresh_rec")
                    .Add(("pack id", id), ("source slot", source), ("cool-down interval", pause));
            // The letter to the first guests can be used only once, so it never returns.
            else if (
                pack is not null
                && source != FirstGuests
                && IsOpen(player, source) == (pack.Int("state") == Withdrawn)
            )
                pack["state"] = IsOpen(player, source) ? Usual : Withdrawn;
            else
                continue;
            changed = true;
        }
        return changed;
    }

    static bool IsOpen(Player player, int source) =>
        source switch
        {
            World => LevelOf(player, BuildType.BUILD_TYPE_CASTLE) >= GameTables.Setting("RecruitCastelLevel"),
            Region or Alliance => FamousCities.Of(player).Count > 0,
            _ => true,
        };

    static bool IsFree(Row pack) =>
        pack.Int("state") != Withdrawn
        && pack.Long("cool-down start") == 0
        && Terms(pack) is var terms
        && PubRules.FreeLetters(
            terms.Int("DailyFreeCount"),
            pack.Int("daily free uses"),
            terms.Int("DailyMaxCount"),
            pack.Int("refresh count")
        ) > 0;

    void ShowFree(Player player)
    {
        foreach (var pack in Packs(player))
            if (pack.Int("state") != Withdrawn)
                pack["state"] = IsFree(pack) ? Free : Usual;
        server.Sessions.GetValueOrDefault(player)?.Reply(PubAnswers.S2C_SUB_MSG_FREE, Packs(player).Count(IsFree));
    }

    void EndCooldowns(Player player, long now)
    {
        var over = Packs(player)
            .Where(pack =>
                pack.Long("cool-down start") is > 0 and var start && now >= start + pack.Long("cool-down interval")
            )
            .ToList();
        foreach (var pack in over)
        {
            pack["cool-down start"] = 0L;
            server
                .Sessions.GetValueOrDefault(player)
                ?.Reply(PubAnswers.S2C_SUB_MSG_RESET_COOL_DOWN, pack.Int("source slot"), pack.Int("pack id"), 0L);
        }
        if (over.Count > 0)
            ShowFree(player);
    }

    void OnDraw(Session session, int source, int id)
    {
        var player = session.Me;
        if (
            Packs(player).FirstOrDefault(row => row.Int("source slot") == source && row.Int("pack id") == id)
                is not { } pack
            || pack.Int("state") == Withdrawn
        )
            return;
        if (!IsOpen(player, source))
        {
            // The alliance has just lost its last city. The withdrawn letter tells the player so.
            if (UpdateLetters(player))
                ShowFree(player);
            return;
        }
        var terms = Terms(pack);
        var (counted, mostOfAll) = source switch
        {
            World => ("DailyWorldCount", PubRules.MostToRealm),
            Region => ("DailyAreaCount", PubRules.MostToProvinces),
            _ => ("", 0),
        };
        if (
            !PubRules.MayWrite(
                terms.Int("DailyMaxCount"),
                pack.Int("refresh count"),
                mostOfAll,
                counted == "" ? 0 : player.Thing.Int(counted)
            )
        )
        {
            session.Refuse("UIRecruit029", 0);
            return;
        }
        var hasMap = source == World && Bag.Count(player, PubRules.FreshMap) > 0;
        if (!hasMap && !IsFree(pack) && !terms.Bool("CanMoneyRefresh"))
        {
            session.Refuse("UIRecruit031");
            return;
        }
        var guests = Invite(PossibleGuests(player, id), PubGuests.Seats, first: source == FirstGuests);
        if (guests.Count == 0)
        {
            session.Refuse("PubNobodyNew");
            return;
        }
        if (hasMap)
            Bag.Take(player, PubRules.FreshMap, 1);
        else if (IsFree(pack))
        {
            pack["daily free uses"] = pack.Int("daily free uses") + 1;
            if (pack.Long("cool-down interval") > 0)
                pack["cool-down start"] = session.Clock.Now;
        }
        else if (
            !Costs.Pay(
                session,
                terms
                    .Pairs("MoneyConsume")
                    .Select(static price => (Purse.MoneyIds[int.Parse(price.Name) - 1], (long)price.Value))
            )
        )
            return;

        SeatGuests(player, guests, first: source == FirstGuests);
        pack["refresh count"] = pack.Int("refresh count") + 1;
        if (counted != "")
            player.Thing[counted] = player.Thing.Int(counted) + 1;
        if (source == FirstGuests)
            pack["state"] = Withdrawn;
        session.World.Events.Tell(player, GameEvent.GuestsInvited, id);
        session.Reply(
            PubAnswers.S2C_SUB_MSG_REFRESH,
            Success,
            id,
            pack.Int("refresh count"),
            pack.Int("daily free uses"),
            pack.Long("cool-down start"),
            source,
            pack.Int("state"),
            pack.Long("cool-down interval"),
            ""
        );
        ShowFree(player);
    }

    // ---------- guests

    /// <summary>Replaces the guests who are still at the table by others from the city.</summary>
    public void OnChange(Session session, int way)
    {
        var player = session.Me;
        var times = player.Thing.Int("PubRefreshCnt");
        var seats = player
            .Thing.Table("PubRecruitRec")
            .Rows.Where(static guest => guest.Int("state") == PubTalkFeature.AtTable)
            .ToList();
        var due = PubRules.FreshBy(times, GameTables.Setting("FreshFree"), GameTables.Setting("FreshCopper"));
        if (
            seats.Count == 0
            || !seats.TrueForAll(static guest => PubRules.MayChange(guest.Text("interaction")))
            || way != due && (way, due) != (PubRules.FreshForCopperInSilver, PubRules.FreshForCopper)
        )
            return;
        var sit = seats.Select(static guest => guest.Text("hero config id")).ToHashSet();
        var guests = Invite(
            PossibleGuests(player, CityLetter).Where(guest => !sit.Contains(guest.Id)),
            seats.Count,
            first: false
        );
        if (guests.Count == 0)
        {
            session.Refuse("PubNobodyNew");
            return;
        }
        (string, long)[] price = way switch
        {
            PubRules.FreshForCopper => [("Copper", GameTables.Setting("CopperCost"))],
            PubRules.FreshForCopperInSilver => [("Silver", GameTables.Setting("SilverCount"))],
            PubRules.FreshForSilver => [("Silver", GameTables.Setting("FreshSilver"))],
            _ => [],
        };
        if (!Costs.Pay(session, price))
            return;
        player.Thing["PubRefreshCnt"] = times + 1;
        foreach (var (seat, guest) in seats.Zip(guests))
            (seat["hero config id"], seat["interaction"], seat["dialogue"]) = (
                guest["ID"],
                string.Join(';', PubTalkFeature.Topics(guest, first: false)),
                ""
            );
    }

    static bool LeadsInfantry(string hero) => GameTables.Get("Hero").Find("ID", hero)!.Int("ColSoldierType") == 0;

    /// <summary>
    /// Returns everybody whom a letter may bring: heroes who are of use to the player, except those whom they will get
    /// as a gift anyway.
    /// </summary>
    static IEnumerable<PubGuests.Guest> PossibleGuests(Player player, int letter)
    {
        // The first guests are heroes whom the player doesn't have yet, because one of them joins as a hero and not as
        // a card. The one in the middle leads foot soldiers, which the player has already.
        var first = letter == FirstLetter;
        var promised = PromisedHeroes(player);
        var cards = GameTables.Get("CardPackReflect").Find("PubCardPackID", letter)!.Int("RealCardPackID");
        return GameTables
            .Get("CardPack")
            .Rows.Where(row =>
                row.Int("CardPackID") == cards
                && !promised.Contains(row["ConfigID"])
                && (row.Int("IllustrateLimit") == 0 || Heroes.HasEverHad(player, row["ConfigID"]))
                && (first ? !Heroes.HasHeroOf(player, row["ConfigID"]) : Heroes.IsCardUseful(player, row["ConfigID"]))
            )
            .Select(row => new PubGuests.Guest(
                row["ConfigID"],
                row.Float("Weight"),
                !first || LeadsInfantry(row["ConfigID"])
            ));
    }

    /// <summary>
    /// Draws guests and sorts them from best to worst. Among the first guests, the one who was drawn first stays in
    /// front.
    /// </summary>
    static List<PlainRow> Invite(IEnumerable<PubGuests.Guest> possible, int seats, bool first)
    {
        var guests = PubGuests
            .Draw(possible, seats, Random.Shared.NextSingle)
            .ConvertAll(static id => GameTables.Get("Hero").Find("ID", id)!);
        return
        [
            .. guests
                .OrderByDescending(guest => first && guest == guests[0])
                .ThenByDescending(static guest => guest.Int("Color")),
        ];
    }

    /// <summary>Sends the chance of each hero whom a letter may bring to this player.</summary>
    static void TellChances(Session session, int letter)
    {
        if (Packs(session.Me).All(pack => pack.Int("pack id") != letter))
            return;
        var chances = PubGuests.Chances(PossibleGuests(session.Me, letter), PubGuests.Seats);
        session.Reply(
            PubAnswers.Chances,
            [letter, .. chances.SelectMany(static guest => (object[])[guest.Id, (float)guest.Chance])]
        );
    }

    /// <summary>
    /// Returns the heroes whom the player will get as a reward: for their first days, for main tasks, and for other
    /// achievements.
    /// </summary>
    public static HashSet<string> PromisedHeroes(Player player)
    {
        var rewarded = player.Thing.Table("TaskRewardRecord");
        var tasks = GameTables
            .Get("TaskMain")
            .Rows.Where(task =>
                task.Int("Type") == (int)TaskTypes.TASK_TYPE_MAIN && rewarded.RowBy("task id", task.Int("ID")) is null
            )
            .Select(static task => task.Int("AwardID"));
        var prizes = GameTables
            .Rewards("GeneralReward")
            .Rows.Concat(GameTables.Rewards("CapacityReward").Rows)
            .Select(static step => step.Int("RewardID"));
        return
        [
            .. Heroic(LoginFeature.WeekRewardsToCome(player).Concat(tasks)),
            // Heroes whom the player already has aren't kept back for these rewards.
            .. Heroic(prizes).Where(hero => !Heroes.HasHeroOf(player, hero)),
        ];

        static IEnumerable<string> Heroic(IEnumerable<int> rewards) =>
            rewards
                .SelectMany(Rewards.Of)
                .Where(static drop => drop.Kind == DropKind.Hero)
                .Select(static drop => drop.Id);
    }

    static void SeatGuests(Player player, List<PlainRow> guests, bool first)
    {
        var table = player.Thing.Table("PubRecruitRec");
        table.Clear();
        foreach (var (place, guest) in places.Zip(guests).OrderBy(static seat => seat.First))
            table.Add(
                ("pool position", place),
                ("hero config id", guest["ID"]),
                ("interaction", string.Join(';', PubTalkFeature.Topics(guest, first))),
                ("state", PubTalkFeature.AtTable)
            );
    }
}
