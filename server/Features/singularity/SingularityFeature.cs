using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>
/// Singularities, which are hidden near the cities of players until explorers find them. Then all players can send
/// armies to study them. In the end, everybody who helped gets a share of the yield.
/// </summary>
sealed class SingularityFeature(LocalServer server) : IFeature
{
    public const string Places = "singularity_rec";

    /// <summary>The table with the points that each player has studied.</summary>
    const string Shares = "singularity_share_rec";

    // The distance of a new singularity from the player's city, in tiles.
    const int MinDistance = 8;
    const int MaxDistance = 30;

    /// <summary>How many tiles a singularity covers in each direction around its centre.</summary>
    const int Radius = 1;

    const int MaxHiddenPerSecond = 20;
    const int SecondsPerMinute = 60;
    const long RespawnSeconds = 43_200;
    const long RetrySeconds = 60;
    const long StaySeconds = 3 * ServerDays.Seconds;

    /// <summary>
    /// The ids of the players for whom the server has checked, since it was started, whether there is a singularity
    /// near their city. If there was none, they have got one.
    /// </summary>
    readonly HashSet<string> checkedPlayers = [];

    /// <summary>The number of armies at each singularity when the map was last updated for it.</summary>
    readonly Dictionary<Singularity, int> shownArmies = [];

    static IReadOnlyList<SingularityConfig> Kinds => GameTables.Get<SingularityConfig>().Rows;

    public void Register(Router router)
    {
        router.On<MapPoint>(SingularityC2S.CS_SINGULARITY_SUB_MSG_QUERY_INFO, (session, place) =>
        {
            if (At(place.X, place.Y) is { } singularity)
                SendState(session, singularity);
        });
        router.On<MapPoint>(SingularityC2S.CS_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY, (session, place) =>
        {
            if (At(place.X, place.Y) is { } singularity)
                SendStudy(session, singularity);
        });
        router.On(EstateOrders.CS_PSBUILDING_QUERY_SEED, (session, _) => SendRumour(session));
        router.EverySecond(now =>
        {
            if (Eras.Now(server.World) < Explorers.FirstEra)
                return;
            if (server.Places.Realm is not null)
                AddForNewPlayers(now);
            // Hiding a singularity takes time. With a limit per second, the server doesn't stall when many new players
            // arrive together.
            var hidden = 0;
            foreach (var place in Rows.ToList())
                if (place.Back > 0 && place.Back <= now)
                {
                    hidden++;
                    if (hidden <= MaxHiddenPerSecond)
                        Hide(place);
                }
                else if (IsFound(place))
                    Update(place, now);
        });
        router.EveryDay(static player => player.Role.SingularityCount = 0);
        server.Events.Listen(GameEvent.CityMoved, (player, _, _) => Follow(player));
    }

    void AddForNewPlayers(long now)
    {
        foreach (var player in server.World.Players)
            if (player.Role.MainCityUID.Length > 0 && checkedPlayers.Add(player.Uid) && PlaceNear(player) is null)
                Frontier.Add(
                    server.World,
                    static piece => piece.Singularities,
                    new() { Near = player.Uid, Back = now }
                );
    }

    void Update(Singularity place, long now)
    {
        CountPoints(place, now);
        // Singularities vanish after some time. Otherwise one that nobody nearby can study would prevent all further
        // ones.
        if (IsFound(place) && place.Gone <= now)
            Finish(place);
        if (!IsFound(place))
            return;
        // The time until the study is finished changes when an army comes or leaves, so update the map.
        var armies = ArmiesAt(PlaceOf(place)).Count;
        if (shownArmies.GetValueOrDefault(place) == armies)
            return;
        shownArmies[place] = armies;
        Show(place);
    }

    // ---------- places

    IEnumerable<Singularity> Rows => Frontier.All(server.World, static piece => piece.Singularities);

    /// <summary>The singularities that have been found, and that the map shows.</summary>
    public IEnumerable<Singularity> Found => Rows.Where(IsFound);

    /// <summary>Returns the singularity whose centre is on a tile, if it has been found.</summary>
    public Singularity? At(int x, int y) => FindNear(x, y, radius: 0);

    /// <summary>
    /// Returns the singularity that covers a tile, either with its centre or with the tiles around it. Singularities
    /// that haven't been found are left out.
    /// </summary>
    public Singularity? Over(int x, int y) => FindNear(x, y, Radius);

    Singularity? FindNear(int x, int y, int radius) =>
        server.World.Tiles.Rows<Singularity>(Places, x, y, radius).FirstOrDefault(IsFound);

    public static bool IsFound(Singularity place) => place.Found;

    Singularity? PlaceNear(Player player) => Rows.FirstOrDefault(place => place.Near == player.Uid);

    public static SingularityConfig KindOf(Singularity place) =>
        Kinds.First(kind => kind.Type == place.Kind && kind.Level == place.Level);

    public static (int X, int Y) PlaceOf(Singularity place) => (place.X, place.Y);

    /// <summary>
    /// Hides a new singularity near the player's city, or tries again later if there is no free place.
    /// </summary>
    void Hide(Singularity place)
    {
        var kind = Kinds[Random.Shared.Next(Kinds.Count)];
        place.Kind = kind.Type;
        place.Level = kind.Level;
        if (
            server.World.PlayerBy(place.Near) is { } player
            && FreePlaces.Find(server, player, MinDistance, MaxDistance) is var (x, y)
        )
        {
            place.X = x;
            place.Y = y;
            place.Back = 0;
        }
        else
            place.Back = server.Clock.Now + RetrySeconds;
    }

    /// <summary>
    /// Moves a hidden singularity near the player's new home, if the home has moved too far away from it.
    /// </summary>
    void Follow(Player player)
    {
        if (
            PlaceNear(player) is { } place
            && !place.Found
            && place.X > 0
            && Cities.IsFarFromHome(player, place, MaxDistance)
        )
            Hide(place);
    }

    static int DistanceSquared((int X, int Y) place, (int X, int Y) other)
    {
        var (x, y) = (place.X - other.X, place.Y - other.Y);
        return x * x + y * y;
    }

    /// <summary>
    /// Reveals the nearest hidden singularity in range. If its place has been taken since it was hidden, it appears on
    /// a free place nearby.
    /// </summary>
    public Singularity? Find(Player player, (int X, int Y) middle, int range)
    {
        var place = Rows.Where(place =>
                !place.Found && place.X > 0 && DistanceSquared(PlaceOf(place), middle) <= range * range
            )
            .MinBy(place => DistanceSquared(PlaceOf(place), middle));
        if (place is null)
            return null;
        if (Sites.IsTaken(server, place.X, place.Y))
        {
            if (FreePlaces.Find(server, player, 0, range, middle) is not var (x, y))
                return null;
            place.X = x;
            place.Y = y;
        }
        place.Found = true;
        place.Gone = server.Clock.Now + StaySeconds;
        Show(place);
        return place;
    }

    void Show(Singularity place) => server.Rules.Feature<MapFeature>().MarkChanged(place.X, place.Y);

    // ---------- studying

    List<(Player Player, Army Army)> ArmiesAt((int X, int Y) place) =>
        [
            .. from stay in server.World.Tiles.Rows<StandingArmy>(
                RecordNameDefine.RECORDNAME_ARMY_POS,
                place.X,
                place.Y
            )
            where stay.Purpose == PURPOSE_TYPE_STUDY_SINGULARTIY
            let player = server.World.PlayerOf(stay)
            let army = Armies.Of(player, stay.ArmyUid)
            where army is not null
            select (player, army),
        ];

    /// <summary>
    /// Returns the reason why no further army can march to a singularity for this purpose, as a text key, or null if one
    /// can. <see cref="ExplorerFeature"/> then checks the army's heroes.
    /// </summary>
    public string? Refusal(MarchType purpose, Singularity place)
    {
        if (purpose != PURPOSE_TYPE_STUDY_SINGULARTIY)
            return "March_NoField";
        return ArmiesAt(PlaceOf(place)).Count >= KindOf(place).TotalPeople ? "Singularity_Full" : null;
    }

    public void OnArrived((int X, int Y) place)
    {
        if (At(place.X, place.Y) is not { } singularity)
            return;
        if (ArmiesAt(place).Count <= 1)
            singularity.Counted = server.Clock.Now;
        Show(singularity);
    }

    /// <summary>Returns the points that these armies study together in a minute.</summary>
    float RateOf(IEnumerable<(Player Player, Army Army)> armies, Singularity place) =>
        armies.Sum(army => ExplorerFeature.RateOf(army.Player, army.Army, KindOf(place)));

    /// <summary>Adds the points that the armies have studied since the last full minute.</summary>
    void CountPoints(Singularity place, long now)
    {
        var minutes = (now - place.Counted) / SecondsPerMinute;
        if (minutes < 1)
            return;
        var armies = ArmiesAt(PlaceOf(place));
        var maxPoints = KindOf(place).TotalValue;
        place.Counted += minutes * SecondsPerMinute;
        var rate = RateOf(armies, place);
        if (!(rate > 0))
            return;
        // Many minutes may have passed while the server wasn't running, but armies can't study more points than a
        // singularity has.
        minutes = Math.Min(minutes, (long)Math.Ceiling((maxPoints - place.Value) / rate));
        foreach (var army in armies)
            AddPoints(place, army.Player, (int)(minutes * RateOf([army], place)));
        if (place.Value >= maxPoints)
            Finish(place);
        else
            Show(place);
    }

    IEnumerable<SingularityShare> SharesOf(Singularity place) =>
        server.World.Tiles.Rows<SingularityShare>(Shares, place.X, place.Y);

    void AddPoints(Singularity place, Player player, int points)
    {
        var share = SharesOf(place).FirstOrDefault(share => share.Player == player.Uid)
            ?? Frontier.Add(
                server.World,
                static piece => piece.SingularityShares,
                new() { PackedTile = (int)PackedTile.Pack(place.X, place.Y), Player = player.Uid }
            );
        share.Value += points;
        place.Value += points;
    }

    /// <summary>
    /// Removes a singularity when it has been studied completely or its time is over. Everybody who helped gets their
    /// share of the yield by mail.
    /// </summary>
    void Finish(Singularity place)
    {
        var kind = KindOf(place);
        var shares = SharesOf(place).ToList();
        var letter = place.Value >= kind.TotalValue ? "Singularity_LetterText" : "Singularity_LetterGone";
        var yields = Rewards.Draw(kind.Drop);
        Show(place);
        place.X = 0;
        place.Y = 0;
        place.Found = false;
        place.Value = 0;
        place.Back = server.Clock.Now + RespawnSeconds;
        foreach (var share in shares)
        {
            var partOfYield = Math.Min(1, (double)share.Value / kind.TotalValue);
            share.Table.Remove(share);
            if (server.World.PlayerBy(share.Player) is not { } player)
                continue;
            Mails.Send(
                player,
                SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                "Letter_Realm",
                "Singularity_Letter",
                $"{letter}#{Math.Max(1, (int)(partOfYield * 100))}",
                server.Clock.Now,
                [.. yields.Select(drop => drop with { Count = ShareOf(drop.Count, partOfYield) })]
            );
        }
    }

    static int ShareOf(int count, double part) => Math.Max(1, (int)Math.Round(count * part));

    // ---------- answers

    /// <summary>
    /// Returns the number of armies at a singularity and its limit, the points studied so far, and when the study will
    /// be finished (0 while no army studies there).
    /// </summary>
    public (int Armies, int MaxArmies, int Points, long Ends) StateOf(Singularity place)
    {
        var armies = ArmiesAt(PlaceOf(place));
        var kind = KindOf(place);
        var missingPoints = kind.TotalValue - place.Value;
        var rate = RateOf(armies, place);
        var end = rate > 0 ? place.Counted + SecondsPerMinute * (long)Math.Ceiling(missingPoints / rate) : 0;
        return (armies.Count, kind.TotalPeople, place.Value, end);
    }

    void SendState(Session session, Singularity place)
    {
        var kind = KindOf(place);
        var state = StateOf(place);
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_QUERY_INFO_RET,
            new SingularityState
            {
                X = place.X,
                Y = place.Y,
                Name = kind.NickNameID,
                Kind = place.Kind,
                Level = place.Level,
                Policy = kind.Policy,
                Skills =
                [
                    .. kind.Skills.Select(skill => new NeededSkill
                    {
                        Skill = int.Parse(skill),
                        Level = kind.SkillLevel,
                    }),
                ],
                Armies = state.Armies,
                MostArmies = state.MaxArmies,
                Points = state.Points,
                AllPoints = kind.TotalValue,
                PointsPerMinute = RateOf(ArmiesAt(PlaceOf(place)), place),
                SecondsLeft = Math.Max(0, state.Ends - server.Clock.Now),
                Percent = state.Points * 100 / kind.TotalValue,
            }
        );
    }

    void SendStudy(Session session, Singularity place)
    {
        var armies = ArmiesAt(PlaceOf(place));
        session.Reply(
            SingularityS2C.SC_SINGULARITY_SUB_MSG_SINGULARTY_ARMY_STUDY,
            new SingularityStudy
            {
                X = place.X,
                Y = place.Y,
                PointsPerMinute = (int)RateOf(armies, place),
                Points = place.Value,
                AllPoints = KindOf(place).TotalValue,
                StaminaUsed = armies.Count * MarchPrice.Of(PURPOSE_TYPE_STUDY_SINGULARTIY, GameTables.Setting),
                StaminaLeft = (int)armies.Sum(static army => Armies.StaminaOf(army.Player, army.Army)),
            }
        );
    }

    /// <summary>
    /// Tells the player where the singularity near their city is: the exact place and its name if it has been found,
    /// and otherwise a place near it.
    /// </summary>
    public void SendRumour(Session session)
    {
        var place = PlaceNear(session.Me) is { } row && row.X > 0 ? row : null;
        if (place is null)
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_FILED, Cities.HomeOf(session.Me) ?? default, "");
        else if (IsFound(place))
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_BIG, PlaceOf(place), KindOf(place).NickNameID);
        else
            Send(SINGULARITY_SEED_RESULT.SINGULARITY_RESULT_SUCC_SMAILL, LandNear(place), "");

        void Send(SINGULARITY_SEED_RESULT knowledge, (int X, int Y) location, string name) =>
            session.Reply(
                EstateAnswers.SC_QUERY_SINGU_SEED_INFO,
                new SingularityRumour
                {
                    Knowledge = knowledge,
                    X = location.X,
                    Y = location.Y,
                    Hint = SINGULARITY_FILTER_TYPE.SINGULARITY_FILTER_SUPREGION,
                    Name = name,
                }
            );
    }

    /// <summary>
    /// Returns free land close to a hidden singularity, in the middle of a square that contains it. Explorers still
    /// have to find the exact place, but even the least skilled can do so from there.
    /// </summary>
    (int X, int Y) LandNear(Singularity place)
    {
        const int size = 12;
        var left = place.X / size * size;
        var top = place.Y / size * size;
        var area = AreaOf(PlaceOf(place));
        var middle = (X: left + size / 2, Y: top + size / 2);
        // Use a place near the middle: the middle itself can be in a river, where nobody can search, or on the other
        // bank.
        return Enumerable
            .Range(0, size * size)
            .Select(i => (X: left + i % size, Y: top + i / size))
            .OrderBy(tile => DistanceSquared(tile, middle))
            .FirstOrDefault(tile => AreaOf(tile) == area && FreePlaces.IsFree(server, tile.X, tile.Y), middle);

        int AreaOf((int X, int Y) tile) => server.Places.AreaAt(tile.X, tile.Y).Area;
    }
}
