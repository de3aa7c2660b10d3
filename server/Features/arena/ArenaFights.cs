using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Fights in the arena. Players choose among a few opponents, and get new ones after each fight.</summary>
sealed class ArenaFights(LocalServer server) : IFeature
{
    public const string Offers = "arena_offer_rec";
    public const string Beaten = "arena_beaten_rec";

    const int Nobody = 1;
    const int Opponents = 8;
    const int Lords = 4;
    const int MostRefills = 3;

    /// <summary>
    /// How many ids are reserved for the offers before each fight, with plenty to spare for new offers when opponents
    /// leave.
    /// </summary>
    const int Round = 1000;

    /// <summary>The number of soldiers that clients receive for a position of an army that has no hero.</summary>
    const int NoHero = -1;

    public void Register(Router router)
    {
        router.On(ArenaOrders.CS_ARENA_USER_JOIN, (session, _) => OnJoin(session));
        router.On(ArenaOrders.CS_ARENA_USER_CHALLENGE, OnChallenge);
    }

    bool MayFight(Player player) =>
        Arena.TimeAt(server.Clock) == BattleTimeState.State2 && player.Thing.Is("ArenaTodayStatus", BattleState.State2);

    // ---------- opponents

    void OnJoin(Session session)
    {
        const int minute = 60;
        var player = session.Me;
        var role = session.Role;
        var terms = Arena.TermsOf(session.Me);
        var ranked = Arena.Ranked(server.World, Arena.GradeOf(player));
        var rank = Arena.RankOf(player, ranked);
        if (!MayFight(player))
        {
            session.Reply(
                SC_ARENA_USER.SC_ARENA_USER_JOIN,
                new ArenaClosed
                {
                    MinutesToOpening = (Arena.ToOpening(server.Clock) + minute - 1) / minute,
                    Grade = Arena.GradeOf(player),
                    Rank = rank,
                    PointsToday = role.Int("ArenaTodayScore"),
                    PointsNeeded = terms.Int("DailyScore"),
                }
            );
            return;
        }
        var offers = role.Table(Offers);
        // Make new offers if there are none, or if one of the opponents has no army any more.
        if (
            offers.Rows.Count == 0
            || offers.Rows.Any(offer => offer.Int("kind") != ArenaChoice.Card && ContenderOf(offer, terms) is null)
        )
            OfferOpponents(player, ranked, terms);
        // Leave out armies that have been dissolved since they were signed up.
        var armies = role.Table(Arena.Entries).Rows.Where(entry => Arena.ArmyOf(player, entry) is not null).ToList();
        session.Reply(
            SC_ARENA_USER.SC_ARENA_USER_JOIN,
            new ArenaLists
            {
                Opponents = [.. offers.Rows.Select(offer => DescribeOffer(offer, ranked, terms))],
                Grade = Arena.GradeOf(player),
                Rank = rank,
                PointsToday = role.Int("ArenaTodayScore"),
                FightsToday = role.Int("ArenaTodayChallengeCount"),
                RefillsToday = role.Int("ArenaRefills"),
                MostRefills = MostRefills,
                VictoriesToday = role.Int("ArenaTodayVictory"),
                DrawsToday = role.Int("ArenaTodayDraw"),
                Armies = [.. armies.Select(entry => DescribeArmy(player, entry, terms))],
            }
        );
    }

    /// <summary>
    /// Offers up to four players and some NPCs whose scores are close to the player's, and a card that restores
    /// soldiers.
    /// </summary>
    void OfferOpponents(Player player, List<Gladiator> ranked, PlainRow terms)
    {
        var offers = player.Thing.Table(Offers);
        var score = player.Thing.Int("ArenaScore");
        // Ids aren't used again on the same day, so that a choice from an outdated list can't select another opponent.
        var number =
            offers.Rows.Count > 0 ? offers.Rows[^1].Int("id") : player.Thing.Int("ArenaTodayChallengeCount") * Round;
        offers.Clear();
        // Beaten opponents return only when nobody else is left.
        var beaten = player.Thing.Table(Beaten);
        var others = ranked
            .Where(one => one.Player != player && (one.Player is not { } lord || HasArmy(lord)))
            .ToList();
        if (others.TrueForAll(IsBeaten))
            beaten.Clear();
        var near = others.Where(one => !IsBeaten(one)).OrderBy(one => Math.Abs(one.Score - score)).ToList();
        var lords = near.Where(static one => one.Player is not null).Take(Lords);
        foreach (var one in lords.Concat(near.Where(static one => one.Npc is not null)).Take(Opponents - 1))
            offers.Add(
                ("id", ++number),
                ("kind", one.Player is null ? ArenaChoice.Keeper : ArenaChoice.Lord),
                ("whom", IdOf(one))
            );
        // The format is "card:soldiers:price".
        var card = terms["RecoverCard"].Split(':');
        offers.Add(
            ("id", ++number),
            ("kind", ArenaChoice.Card),
            ("whom", card[0]),
            ("soldiers", int.Parse(card[1])),
            ("price", int.Parse(card[2]))
        );

        bool IsBeaten(Gladiator one) => beaten.RowBy("whom", IdOf(one)) is not null;
        static bool HasArmy(Player lord) =>
            lord.Thing.Table(Arena.Entries).Rows.Any(entry => Arena.ArmyOf(lord, entry) is not null);
    }

    static string IdOf(Gladiator gladiator) => gladiator.Player?.Uid ?? gladiator.Npc!["ID"];

    static Row? StrongestEntryOf(Player player, PlainRow terms) =>
        player
            .Thing.Table(Arena.Entries)
            .Rows.Where(entry => Arena.ArmyOf(player, entry) is not null)
            .MaxBy(entry => Arena.Of(player, entry, terms, isDefender: true)!.Worth);

    Contender? ContenderOf(Row offer, PlainRow terms)
    {
        var id = offer.Text("whom");
        if (offer.Int("kind") == ArenaChoice.Keeper)
            return GameTables.Get("ArenaNpc").Find("ID", id) is { } npc ? Arena.Of(npc, terms) : null;
        return server.World.PlayerBy(id) is { } opponent && StrongestEntryOf(opponent, terms) is { } entry
            ? Arena.Of(opponent, entry, terms, isDefender: true)
            : null;
    }

    ArenaOpponent DescribeOffer(Row offer, List<Gladiator> ranked, PlainRow terms)
    {
        var id = offer.Int("id");
        var kind = offer.Int("kind");
        var whom = offer.Text("whom");
        if (kind == ArenaChoice.Card)
            return new()
            {
                Id = id,
                Kind = kind,
                Name = "",
                Card = whom,
                RankOrSoldiers = offer.Int("soldiers"),
                PointsOrPrice = offer.Int("price"),
            };
        var (side, worth) = ContenderOf(offer, terms) is { } contender
            ? (contender.Side, contender.Worth)
            : (BattleSide.Nobody, 0);
        var rank = ranked.FindIndex(gladiator => IdOf(gladiator) == whom) + 1;
        return new()
        {
            Id = id,
            Kind = kind,
            Name = side.Name,
            Card = side.Hero,
            Level = side.Level,
            Color = side.Color,
            Stars = side.Stage,
            RankOrSoldiers = rank,
            PointsOrPrice = worth,
        };
    }

    static ArenaArmy DescribeArmy(Player player, Row entry, PlainRow terms)
    {
        var heroes = Armies
            .HeroesOf(player, Arena.ArmyOf(player, entry)!)
            .Select(static hero => hero.Int("ArmyPos"))
            .ToHashSet();
        var (side, _, worth) = Arena.Of(player, entry, terms, isDefender: false)!;
        return new()
        {
            Id = entry.Int("id"),
            Hero = side.Hero,
            Level = side.Level,
            Color = side.Color,
            Stars = side.Stage,
            HasSoldiers = side.Soldiers > 0,
            Formation = side.Formation,
            Soldiers =
            [
                .. Enumerable
                    .Range(Armies.Chief, Armies.PlacesOfCity)
                    .Select(place => heroes.Contains(place) ? entry.Int($"soldiers {place}") : NoHero),
            ],
            Points = worth,
        };
    }

    // ---------- fights

    void OnChallenge(Session session, Args args)
    {
        var player = session.Me;
        var terms = Arena.TermsOf(session.Me);
        var offer = session.Role.Table(Offers).RowBy("id", args.Int());
        var entry = session.Role.Table(Arena.Entries).RowBy("id", args.Int());
        if (!MayFight(player))
            session.Refuse("Arena_Closed");
        else if (offer is null)
            Refuse("Arena_Gone");
        else if (entry is null || Arena.ArmyOf(player, entry) is not { } army)
            Refuse("BattleArenaPanel010");
        else if (offer.Int("kind") == ArenaChoice.Card)
            Refill(session, offer, entry, army, terms.Int("HeroTroops"));
        else if (ContenderOf(offer, terms) is not { } enemy)
            Refuse("Arena_Gone");
        else if (Arena.Of(player, entry, terms, isDefender: false) is not { Side.Soldiers: > 0 } own)
            Refuse("BattleArenaPanel010");
        else
            Fight(session, entry, army, own, enemy, offer);

        // The player chose from an outdated list, so send the current one as well.
        void Refuse(string why)
        {
            session.Refuse(why);
            OnJoin(session);
        }
    }

    /// <summary>
    /// Fills up an army with the soldiers that a card brings, starting with the heroes who have the fewest soldiers.
    /// </summary>
    static void Refill(Session session, Row offer, Row entry, Thing army, int most)
    {
        var heroes = Armies.HeroesOf(session.Me, army).ToList();
        var missing = heroes.Sum(hero => most - Arena.SoldiersOf(entry, hero));
        if (session.Role.Int("ArenaRefills") >= MostRefills)
            session.Refuse("BattleArenaPanel020");
        else if (missing <= 0)
            session.Refuse("Arena_Full");
        else if (Costs.Pay(session, ("ArenaScorePoint", offer.Int("price"))))
        {
            session.Role["ArenaRefills"] = session.Role.Int("ArenaRefills") + 1;
            var brought = Math.Min(missing, offer.Int("soldiers"));
            var left = brought;
            foreach (var hero in heroes.OrderBy(hero => Arena.SoldiersOf(entry, hero)))
            {
                var joining = Math.Min(left, most - Arena.SoldiersOf(entry, hero));
                entry[Arena.SoldiersColumn(hero)] = Arena.SoldiersOf(entry, hero) + joining;
                left -= joining;
            }
            session.Reply(
                SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO,
                new ArenaResult
                {
                    Kind = ArenaChoice.Card,
                    Soldiers = brought,
                    Points = offer.Int("price"),
                }
            );
        }
    }

    void Fight(Session session, Row entry, Thing army, Contender own, Contender enemy, Row offer)
    {
        var player = session.Me;
        var role = session.Role;
        var kind = offer.Int("kind");
        var uid = server.World.NextUid('B');
        var seed = uint.Parse(uid.AsSpan(1));
        var battle = Battles.Fight(own.Text, enemy.Text, seed);
        foreach (var hero in Armies.HeroesOf(player, army))
            entry[Arena.SoldiersColumn(hero)] = battle.Living(Armies.PlaceOf(hero));
        var points = battle.Won ? enemy.Worth + ArenaRules.BonusOf(own.Worth, enemy.Worth) : 0;
        role["ArenaTodayChallengeCount"] = role.Int("ArenaTodayChallengeCount") + 1;
        foreach (var count in new string[] { "ArenaScore", "ArenaTodayScore", "ArenaScorePoint" })
            role[count] = role.Int(count) + points;
        if (battle.Result is FightResultType.Draw or FightResultType.ALL_DIE)
            role["ArenaTodayDraw"] = role.Int("ArenaTodayDraw") + 1;
        if (battle.Won)
        {
            Win(player);
            role.Table(Beaten).Add(("whom", offer.Text("whom")));
        }
        var report = AddReport(player, isAttacker: true, points);
        if (kind == ArenaChoice.Lord)
            AddReport(server.World.PlayerBy(offer.Text("whom"))!, isAttacker: false, points: 0);
        role.Table(Offers).Clear();
        session.Reply(
            SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO,
            new ArenaResult
            {
                Kind = kind,
                Soldiers = 0,
                Points = points,
            }
        );
        ArenaReports.Show(session, report);

        Row AddReport(Player reader, bool isAttacker, int points) =>
            ArenaReports.Add(reader, isAttacker, uid, seed, server.Clock.Now, own.Side, enemy.Side, battle, points);
    }

    /// <summary>Counts a victory. Certain numbers of victories in a day bring an extra reward.</summary>
    static void Win(Player player)
    {
        var wins = player.Thing.Int("ArenaTodayVictory") + 1;
        player.Thing["ArenaTodayVictory"] = wins;
        foreach (var (count, reward) in Arena.TermsOf(player).Pairs("Reward"))
            if (int.Parse(count) == wins && reward > 0)
                Rewards.Give(player, Rewards.Of((int)reward));
        player.World.Events.Tell(player, GameEvent.FightWon);
    }
}
