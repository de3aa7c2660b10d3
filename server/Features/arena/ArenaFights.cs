using Common;
using Server.World;

namespace Server.Features;

/// <summary>Fights in the arena. Players choose among a few opponents, and get new ones after each fight.</summary>
sealed class ArenaFights(LocalServer server) : IFeature
{
    /// <summary>The largest number of opponents that a player can choose from, players and NPCs.</summary>
    const int MaxOpponents = 7;

    /// <summary>The largest number of players among the opponents.</summary>
    const int MaxPlayers = 4;

    /// <summary>How many soldier cards a player can use in a day.</summary>
    const int MaxRefills = 3;

    /// <summary>
    /// The number of ids that are reserved for the opponents on offer before each fight. It is far more than the player
    /// sees at one time, because new opponents are offered when one has no army any more.
    /// </summary>
    const int IdsPerFight = 1000;

    /// <summary>The number of soldiers that clients receive for a position of an army that has no hero.</summary>
    const int NoHero = -1;

    public void Register(Router router)
    {
        router.On(ArenaOrders.CS_ARENA_USER_JOIN, (session, _) => OnJoin(session));
        router.On<ChallengeInArena>(ArenaOrders.CS_ARENA_USER_CHALLENGE, OnChallenge);
    }

    bool MayFight(Player player) => Arena.StepOf(player, server.Clock) == ArenaStep.Fight;

    // ---------- opponents

    /// <summary>Sends the opponents on offer and the player's armies, or when the arena opens.</summary>
    void OnJoin(Session session)
    {
        var player = session.Me;
        var role = session.Role;
        var rules = Arena.RulesFor(player);
        var ranking = Arena.RankingOf(server.World, Arena.GradeOf(player));
        var rank = Arena.RankOf(player, ranking);
        if (!MayFight(player))
        {
            session.Reply(SC_ARENA_USER.SC_ARENA_USER_JOIN, DescribeClosed(player, rank));
            return;
        }
        var offers = role.ArenaOffers;
        // Make new offers if there are none, or if one of the opponents has no army any more.
        if (
            offers.Count == 0
            || offers.Exists(offer => offer.Kind != ArenaOpponentKind.SoldierCard && ContenderOf(offer, rules) is null)
        )
            OfferOpponents(player, ranking, rules);
        // Leave out armies that have been dissolved since they were signed up.
        var armies = role.ArenaArmies.Where(entry => Arena.ArmyOf(player, entry) is not null).ToList();
        session.Reply(
            SC_ARENA_USER.SC_ARENA_USER_JOIN,
            new ArenaLists
            {
                Opponents = [.. offers.Select(offer => DescribeOffer(offer, ranking, rules))],
                Grade = Arena.GradeOf(player),
                Rank = rank,
                PointsToday = role.ArenaTodayScore,
                FightsToday = role.ArenaTodayChallengeCount,
                RefillsToday = role.ArenaRefills,
                MostRefills = MaxRefills,
                VictoriesToday = role.ArenaTodayVictory,
                DrawsToday = role.ArenaTodayDraw,
                Armies = [.. armies.Select(entry => DescribeArmy(player, entry, rules))],
            }
        );
    }

    ArenaClosed DescribeClosed(Player player, int rank)
    {
        const int minute = 60;
        return new()
        {
            MinutesToOpening = (Arena.SecondsToOpening(server.Clock) + minute - 1) / minute,
            Grade = Arena.GradeOf(player),
            Rank = rank,
            PointsToday = player.Role.ArenaTodayScore,
            PointsNeeded = Arena.RulesFor(player).DailyScore,
        };
    }

    /// <summary>Offers the player new opponents, and a card that restores soldiers.</summary>
    static void OfferOpponents(Player player, List<Gladiator> ranking, ArenaGradeConf rules)
    {
        var offers = player.Role.ArenaOffers;
        // Ids aren't used again on the same day, so that a choice from an outdated list can't select another opponent.
        var lastId = offers.Count > 0 ? offers[^1].Id : player.Role.ArenaTodayChallengeCount * IdsPerFight;
        offers.Clear();
        foreach (var gladiator in FindOpponents(player, ranking))
            offers.Add(
                new()
                {
                    Id = ++lastId,
                    Kind = gladiator.Player is null ? ArenaOpponentKind.Npc : ArenaOpponentKind.Player,
                    Whom = IdOf(gladiator),
                }
            );
        var (card, soldiers, price) = rules.RecoverCard;
        offers.Add(
            new()
            {
                Id = ++lastId,
                Kind = ArenaOpponentKind.SoldierCard,
                Whom = card,
                Soldiers = soldiers,
                Price = price,
            }
        );
    }

    /// <summary>
    /// Returns some players and NPCs whose scores are close to the player's. Opponents whom the player has beaten today
    /// are left out until nobody else is left.
    /// </summary>
    static IEnumerable<Gladiator> FindOpponents(Player player, List<Gladiator> ranking)
    {
        var score = player.Role.ArenaScore;
        var beatenOpponents = player.Role.BeatenOpponents;
        var others = ranking.FindAll(gladiator => gladiator.Player != player && HasArmy(gladiator));
        if (others.TrueForAll(IsBeaten))
            beatenOpponents.Clear();
        var closest = others
            .Where(gladiator => !IsBeaten(gladiator))
            .OrderBy(gladiator => Math.Abs(gladiator.Score - score))
            .ToList();
        var players = closest.Where(static gladiator => gladiator.Player is not null).Take(MaxPlayers);
        var npcs = closest.Where(static gladiator => gladiator.Npc is not null);
        return players.Concat(npcs).Take(MaxOpponents);

        bool IsBeaten(Gladiator gladiator)
        {
            var id = IdOf(gladiator);
            return beatenOpponents.Exists(opponent => opponent.Whom == id);
        }

        static bool HasArmy(Gladiator gladiator) =>
            gladiator.Player is not { } owner
            || owner.Role.ArenaArmies.Exists(entry => Arena.ArmyOf(owner, entry) is not null);
    }

    static string IdOf(Gladiator gladiator) => gladiator.Player?.Uid ?? gladiator.Npc!.ID;

    static ArenaEntry? StrongestEntryOf(Player player, ArenaGradeConf rules) =>
        player
            .Role.ArenaArmies.Where(entry => Arena.ArmyOf(player, entry) is not null)
            .MaxBy(entry => Arena.ContenderOf(player, entry, rules, isDefender: true)!.Worth);

    /// <summary>Returns the army of an offered opponent, or null if they have none any more.</summary>
    Contender? ContenderOf(ArenaOffer offer, ArenaGradeConf rules)
    {
        var id = offer.Whom;
        if (offer.Kind == ArenaOpponentKind.Npc)
            return GameTables.Get<ArenaNpcConfig>().Find(id) is { } npc ? Arena.ContenderOf(npc, rules) : null;
        return server.World.PlayerBy(id) is { } opponent && StrongestEntryOf(opponent, rules) is { } entry
            ? Arena.ContenderOf(opponent, entry, rules, isDefender: true)
            : null;
    }

    ArenaOpponent DescribeOffer(ArenaOffer offer, List<Gladiator> ranking, ArenaGradeConf rules)
    {
        if (offer.Kind == ArenaOpponentKind.SoldierCard)
            return new()
            {
                Id = offer.Id,
                Kind = offer.Kind,
                Name = "",
                Card = offer.Whom,
                RankOrSoldiers = offer.Soldiers,
                PointsOrPrice = offer.Price,
            };
        var contender = ContenderOf(offer, rules);
        var side = contender?.Side ?? BattleSide.Nobody;
        var opponent = offer.Whom;
        var rank = ranking.FindIndex(gladiator => IdOf(gladiator) == opponent) + 1;
        return new()
        {
            Id = offer.Id,
            Kind = offer.Kind,
            Name = side.Name,
            Card = side.Leader,
            Level = side.LeaderLevel,
            Color = side.LeaderQuality,
            Stars = side.LeaderStars,
            RankOrSoldiers = rank,
            PointsOrPrice = contender?.Worth ?? 0,
        };
    }

    static ArenaArmy DescribeArmy(Player player, ArenaEntry entry, ArenaGradeConf rules)
    {
        var usedPositions = Armies
            .HeroesOf(player, Arena.ArmyOf(player, entry)!)
            .Select(static hero => hero.ArmyPos)
            .ToHashSet();
        var (side, _, worth) = Arena.ContenderOf(player, entry, rules, isDefender: false)!;
        return new()
        {
            Id = entry.Id,
            Hero = side.Leader,
            Level = side.LeaderLevel,
            Color = side.LeaderQuality,
            Stars = side.LeaderStars,
            HasSoldiers = side.SoldiersBefore > 0,
            Formation = side.Formation,
            Soldiers =
            [
                .. Enumerable
                    .Range(ArmyRules.Leader, ArmyRules.MaxHeroes)
                    .Select(position => usedPositions.Contains(position) ? entry.GetSoldiers(position) : NoHero),
            ],
            Points = worth,
        };
    }

    // ---------- fights

    void OnChallenge(Session session, ChallengeInArena order)
    {
        var player = session.Me;
        var rules = Arena.RulesFor(player);
        var offer = session.Role.ArenaOffers.Find(offer => offer.Id == order.Opponent);
        var entry = session.Role.ArenaArmies.Find(entry => entry.Id == order.Army);
        if (!MayFight(player))
            session.Refuse("Arena_Closed");
        else if (offer is null)
            Refuse("Arena_Gone");
        else if (entry is null || Arena.ArmyOf(player, entry) is not { } army)
            Refuse(ArenaRules.ArmyNotReady);
        else if (offer.Kind == ArenaOpponentKind.SoldierCard)
            Refill(session, offer, entry, army, rules.HeroTroops);
        else if (ContenderOf(offer, rules) is not { } enemy)
            Refuse("Arena_Gone");
        else if (Arena.ContenderOf(player, entry, rules, isDefender: false) is not { Side.SoldiersBefore: > 0 } own)
            Refuse(ArenaRules.ArmyNotReady);
        else
            Fight(session, entry, army, own, enemy, offer);

        // The player may have chosen from an outdated list, so send the current one as well.
        void Refuse(string reason)
        {
            session.Refuse(reason);
            OnJoin(session);
        }
    }

    /// <summary>
    /// Fills up an army with the soldiers that a card brings, starting with the heroes who have the fewest soldiers.
    /// </summary>
    /// <param name="maxSoldiers">The full number of soldiers of a hero.</param>
    static void Refill(Session session, ArenaOffer offer, ArenaEntry entry, Army army, int maxSoldiers)
    {
        var positions = Armies.HeroesOf(session.Me, army).Select(static hero => hero.ArmyPos).ToList();
        var missing = positions.Sum(position => maxSoldiers - entry.GetSoldiers(position));
        if (session.Role.ArenaRefills >= MaxRefills)
        {
            session.Refuse(ArenaRules.NoMoreSoldiers);
            return;
        }
        if (missing <= 0)
        {
            session.Refuse("Arena_Full");
            return;
        }
        if (!Costs.Pay(session, (Currencies.ArenaPoints, offer.Price)))
            return;
        session.Role.ArenaRefills += 1;
        var newSoldiers = Math.Min(missing, offer.Soldiers);
        var remaining = newSoldiers;
        foreach (var position in positions.OrderBy(entry.GetSoldiers))
        {
            var soldiers = entry.GetSoldiers(position);
            var joining = Math.Min(remaining, maxSoldiers - soldiers);
            entry.SetSoldiers(position, soldiers + joining);
            remaining -= joining;
        }
        session.Reply(
            SC_ARENA_USER.SC_ARENA_USER_ARMY_INFO,
            new ArenaResult
            {
                Kind = ArenaOpponentKind.SoldierCard,
                Soldiers = newSoldiers,
                Points = offer.Price,
            }
        );
    }

    void Fight(Session session, ArenaEntry entry, Army army, Contender own, Contender enemy, ArenaOffer offer)
    {
        var player = session.Me;
        var role = session.Role;
        var kind = offer.Kind;
        var (uid, seed) = Battles.Begin(server.World);
        var battle = Battles.Fight(own.Army, enemy.Army, seed);
        foreach (var hero in Armies.HeroesOf(player, army))
            entry.SetSoldiers(hero.ArmyPos, battle.Living(Armies.PlaceOf(hero)));
        var points = battle.Won ? enemy.Worth + ArenaRules.BonusOf(own.Worth, enemy.Worth) : 0;
        role.ArenaTodayChallengeCount += 1;
        role.ArenaScore += points;
        role.ArenaTodayScore += points;
        role.ArenaScorePoint += points;
        if (battle.Result is FightResultType.Draw or FightResultType.ALL_DIE)
            role.ArenaTodayDraw += 1;
        if (battle.Won)
        {
            CountVictory(player);
            role.BeatenOpponents.Add(new() { Whom = offer.Whom });
        }
        var fought = new FoughtBattle(uid, seed, BattlePrize.Arena, own.Side, enemy.Side, battle);
        var report = ArenaReports.Add(player, isAttacker: true, fought, server.Clock.Now, points);
        if (kind == ArenaOpponentKind.Player)
            ArenaReports.Add(server.World.PlayerBy(offer.Whom)!, isAttacker: false, fought, server.Clock.Now, score: 0);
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
    }

    /// <summary>Counts a victory. Certain numbers of victories in a day bring an extra reward.</summary>
    static void CountVictory(Player player)
    {
        player.Role.ArenaTodayVictory += 1;
        if (Arena.RulesFor(player).RewardAfter(player.Role.ArenaTodayVictory) is > 0 and var reward)
            Rewards.Give(player, Rewards.Of(reward));
        player.World.Events.Tell(player, GameEvent.FightWon);
    }
}
