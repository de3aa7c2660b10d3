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
        Arena.TimeAt(server.Clock) == BattleTimeState.State2 && player.Role.ArenaTodayStatus == BattleState.State2;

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
                    PointsToday = role.ArenaTodayScore,
                    PointsNeeded = terms.DailyScore,
                }
            );
            return;
        }
        var offers = role.ArenaOffers;
        // Make new offers if there are none, or if one of the opponents has no army any more.
        if (
            offers.Count == 0
            || offers.Any(offer => offer.Kind != ArenaChoice.Card && ContenderOf(offer, terms) is null)
        )
            OfferOpponents(player, ranked, terms);
        // Leave out armies that have been dissolved since they were signed up.
        var armies = role.ArenaArmies.Where(entry => Arena.ArmyOf(player, entry) is not null).ToList();
        session.Reply(
            SC_ARENA_USER.SC_ARENA_USER_JOIN,
            new ArenaLists
            {
                Opponents = [.. offers.Select(offer => DescribeOffer(offer, ranked, terms))],
                Grade = Arena.GradeOf(player),
                Rank = rank,
                PointsToday = role.ArenaTodayScore,
                FightsToday = role.ArenaTodayChallengeCount,
                RefillsToday = role.ArenaRefills,
                MostRefills = MostRefills,
                VictoriesToday = role.ArenaTodayVictory,
                DrawsToday = role.ArenaTodayDraw,
                Armies = [.. armies.Select(entry => DescribeArmy(player, entry, terms))],
            }
        );
    }

    /// <summary>
    /// Offers up to four players and some NPCs whose scores are close to the player's, and a card that restores
    /// soldiers.
    /// </summary>
    void OfferOpponents(Player player, List<Gladiator> ranked, ArenaGradeConf terms)
    {
        var offers = player.Role.ArenaOffers;
        var score = player.Role.ArenaScore;
        // Ids aren't used again on the same day, so that a choice from an outdated list can't select another opponent.
        var number = offers.Count > 0 ? offers[^1].Id : player.Role.ArenaTodayChallengeCount * Round;
        offers.Clear();
        // Beaten opponents return only when nobody else is left.
        var beaten = player.Role.BeatenOpponents;
        var others = ranked
            .Where(one => one.Player != player && (one.Player is not { } lord || HasArmy(lord)))
            .ToList();
        if (others.TrueForAll(IsBeaten))
            beaten.Clear();
        var near = others.Where(one => !IsBeaten(one)).OrderBy(one => Math.Abs(one.Score - score)).ToList();
        var lords = near.Where(static one => one.Player is not null).Take(Lords);
        foreach (var one in lords.Concat(near.Where(static one => one.Npc is not null)).Take(Opponents - 1))
            offers.Add(
                new()
                {
                    Id = ++number,
                    Kind = one.Player is null ? ArenaChoice.Keeper : ArenaChoice.Lord,
                    Whom = IdOf(one),
                }
            );
        // The format is "card:soldiers:price".
        var card = terms.RecoverCard.Split(':');
        offers.Add(
            new()
            {
                Id = ++number,
                Kind = ArenaChoice.Card,
                Whom = card[0],
                Soldiers = int.Parse(card[1]),
                Price = int.Parse(card[2]),
            }
        );

        bool IsBeaten(Gladiator one) => beaten.Find(row => row.Whom == IdOf(one)) is not null;
        static bool HasArmy(Player lord) => lord.Role.ArenaArmies.Any(entry => Arena.ArmyOf(lord, entry) is not null);
    }

    static string IdOf(Gladiator gladiator) => gladiator.Player?.Uid ?? gladiator.Npc!.ID;

    static ArenaArmyRow? StrongestEntryOf(Player player, ArenaGradeConf terms) =>
        player
            .Role.ArenaArmies.Where(entry => Arena.ArmyOf(player, entry) is not null)
            .MaxBy(entry => Arena.Of(player, entry, terms, isDefender: true)!.Worth);

    Contender? ContenderOf(ArenaOffer offer, ArenaGradeConf terms)
    {
        var id = offer.Whom;
        if (offer.Kind == ArenaChoice.Keeper)
            return GameTables.Get<ArenaNpcConfig>().Find(id) is { } npc ? Arena.Of(npc, terms) : null;
        return server.World.PlayerBy(id) is { } opponent && StrongestEntryOf(opponent, terms) is { } entry
            ? Arena.Of(opponent, entry, terms, isDefender: true)
            : null;
    }

    ArenaOpponent DescribeOffer(ArenaOffer offer, List<Gladiator> ranked, ArenaGradeConf terms)
    {
        var id = offer.Id;
        var kind = offer.Kind;
        var whom = offer.Whom;
        if (kind == ArenaChoice.Card)
            return new()
            {
                Id = id,
                Kind = kind,
                Name = "",
                Card = whom,
                RankOrSoldiers = offer.Soldiers,
                PointsOrPrice = offer.Price,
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

    static ArenaArmy DescribeArmy(Player player, ArenaArmyRow entry, ArenaGradeConf terms)
    {
        var heroes = Armies
            .HeroesOf(player, Arena.ArmyOf(player, entry)!)
            .Select(static hero => hero.ArmyPos)
            .ToHashSet();
        var (side, _, worth) = Arena.Of(player, entry, terms, isDefender: false)!;
        return new()
        {
            Id = entry.Id,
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
                    .Select(place => heroes.Contains(place) ? entry.GetInt($"soldiers {place}") : NoHero),
            ],
            Points = worth,
        };
    }

    // ---------- fights

    void OnChallenge(Session session, Args args)
    {
        var player = session.Me;
        var terms = Arena.TermsOf(session.Me);
        var offerId = args.Int();
        var entryId = args.Int();
        var offer = session.Role.ArenaOffers.Find(offer => offer.Id == offerId);
        var entry = session.Role.ArenaArmies.Find(entry => entry.Id == entryId);
        if (!MayFight(player))
            session.Refuse("Arena_Closed");
        else if (offer is null)
            Refuse("Arena_Gone");
        else if (entry is null || Arena.ArmyOf(player, entry) is not { } army)
            Refuse("BattleArenaPanel010");
        else if (offer.Kind == ArenaChoice.Card)
            Refill(session, offer, entry, army, terms.HeroTroops);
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
    static void Refill(Session session, ArenaOffer offer, ArenaArmyRow entry, Army army, int most)
    {
        var heroes = Armies.HeroesOf(session.Me, army).ToList();
        var missing = heroes.Sum(hero => most - Arena.SoldiersOf(entry, hero));
        if (session.Role.ArenaRefills >= MostRefills)
            session.Refuse("BattleArenaPanel020");
        else if (missing <= 0)
            session.Refuse("Arena_Full");
        else if (Costs.Pay(session, ("ArenaScorePoint", offer.Price)))
        {
            session.Role.ArenaRefills += 1;
            var brought = Math.Min(missing, offer.Soldiers);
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
                    Points = offer.Price,
                }
            );
        }
    }

    void Fight(Session session, ArenaArmyRow entry, Army army, Contender own, Contender enemy, ArenaOffer offer)
    {
        var player = session.Me;
        var role = session.Role;
        var kind = offer.Kind;
        var uid = server.World.NextUid('B');
        var seed = uint.Parse(uid.AsSpan(1));
        var battle = Battles.Fight(own.Text, enemy.Text, seed);
        foreach (var hero in Armies.HeroesOf(player, army))
            entry[Arena.SoldiersColumn(hero)] = battle.Living(Armies.PlaceOf(hero));
        var points = battle.Won ? enemy.Worth + ArenaRules.BonusOf(own.Worth, enemy.Worth) : 0;
        role.ArenaTodayChallengeCount += 1;
        foreach (var count in new string[] { "ArenaScore", "ArenaTodayScore", "ArenaScorePoint" })
            role[count] = role.GetInt(count) + points;
        if (battle.Result is FightResultType.Draw or FightResultType.ALL_DIE)
            role.ArenaTodayDraw += 1;
        if (battle.Won)
        {
            Win(player);
            role.BeatenOpponents.Add(new() { Whom = offer.Whom });
        }
        var report = AddReport(player, isAttacker: true, points);
        if (kind == ArenaChoice.Lord)
            AddReport(server.World.PlayerBy(offer.Whom)!, isAttacker: false, points: 0);
        role.ArenaOffers.Clear();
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

        BattleReport AddReport(Player reader, bool isAttacker, int points) =>
            ArenaReports.Add(reader, isAttacker, uid, seed, server.Clock.Now, own.Side, enemy.Side, battle, points);
    }

    /// <summary>Counts a victory. Certain numbers of victories in a day bring an extra reward.</summary>
    static void Win(Player player)
    {
        var wins = player.Role.ArenaTodayVictory + 1;
        player.Role.ArenaTodayVictory = wins;
        foreach (var (count, reward) in Arena.TermsOf(player).Reward)
            if (int.Parse(count) == wins && reward > 0)
                Rewards.Give(player, Rewards.Of((int)reward));
        player.World.Events.Tell(player, GameEvent.FightWon);
    }
}
