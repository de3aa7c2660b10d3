using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Features;

/// <summary>The details of a tile that a player selects, and the holders of places that a search has found.</summary>
sealed class TileFeature(LocalServer server) : IFeature
{
    /// <summary>The largest number of places that a client can ask about in one message.</summary>
    const int MaxPlaces = 1000;

    const long Never = 0;

    /// <summary>The actions that armies can have on a tile, each with the purpose of the march for it.</summary>
    static readonly (MarchType Purpose, TileState Action)[] actions =
    [
        (PURPOSE_TYPE_Defend, TileState.GRID_STATUS_DEFEND),
        (PURPOSE_TYPE_FIGHT, TileState.GRID_STATUS_BATTLE),
        (PURPOSE_TYPE_COLLECT, TileState.GRID_STATUS_COLLECT),
        (PURPOSE_TYPE_TRAIN, TileState.GRID_STATUS_TRAIN),
        (PURPOSE_TYPE_SEARCH, TileState.GRID_STATUS_SEARCH),
        (PURPOSE_TYPE_SALVAGE, TileState.GRID_STATUS_SALVAGE),
        (PURPOSE_TYPE_Defend, TileState.GRID_STATUS_SEC_DEFEND),
        (PURPOSE_TYPE_STUDY_SINGULARTIY, TileState.GRID_STATUS_SINGULARITY),
        (PURPOSE_TYPE_SINGULARITY_HUNT, TileState.GRID_STATUS_SINGULARITY_HUNT),
        (PURPOSE_TYPE_SINGULARITY_SECRETS, TileState.GRID_STATUS_SINGULARITY_SECRETS),
        (PURPOSE_TYPE_SINGULARITY_ADDRESSING, TileState.GRID_STATUS_SINGULARITY_ADDRESSING),
        (PURPOSE_TYPE_SINGULARITY_PROBE, TileState.GRID_STATUS_SINGULARITY_PROBE),
        (PURPOSE_TYPE_BUILD_FORT, TileState.GRID_STATUS_BUILD),
    ];

    /// <summary>
    /// The text keys of the reasons against an attack that the tile card shows. They say why nobody, or not this
    /// player, can take the place now.
    /// </summary>
    static readonly HashSet<string> shownObstacles =
    [
        MarchRefusals.TooFar,
        MarchRefusals.NeedsFort,
        MarchRefusals.ForAlliances,
        MarchRefusals.AllianceFull,
        MarchRefusals.AllianceHasYard,
        MarchRefusals.NoEnemy,
        MarchRefusals.NoRoomForCity,
        MarchRefusals.ForNewcomers,
        MarchRefusals.JustWon,
        MarchRefusals.HasEnoughLand,
        MarchRefusals.NoLand,
        MarchRefusals.Held,
        MarchRefusals.AwayForBattle,
        MarchRefusals.OnlyInSameBattle,
        MarchRefusals.NoIslandBattle,
        MarchRefusals.EraOfPeace,
    ];

    WildFeature Wild => server.Rules.Feature<WildFeature>();

    public void Register(Router router)
    {
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_QUERY_GRID, (session, place) => SendTile(session, place.X, place.Y));
        // Clients ask before an attack on a field whether the player can hold another one.
        router.On(MapOrders.CS_SUB_MSG_RESGRID_REACH_LIMIT, static (session, _) =>
            session.Reply(MapAnswers.SC_SUB_MSG_RESGRID_REACH_LIMIT, (int)Fields.LimitOf(session.Me))
        );
        router.On<PlacesToLookUp>(MapOrders.CS_SUB_MSG_GRIDS_LIST, SendHolders);
    }

    // ---------- holders

    /// <summary>Sends who holds each of the places that a search has found.</summary>
    void SendHolders(Session session, PlacesToLookUp order)
    {
        var tiles = new List<TileHolder>();
        foreach (var place in order.Places.Take(MaxPlaces))
        {
            var (player, alliance) = GetHolderNames(place.X, place.Y);
            tiles.Add(
                new()
                {
                    X = place.X,
                    Y = place.Y,
                    Player = player,
                    Alliance = alliance,
                }
            );
        }
        session.Reply(MapAnswers.SC_SUB_MSG_GRID_LIST, new TileHolderList { Tiles = tiles });
    }

    /// <summary>
    /// Returns the names of the player who holds a place and of their alliance. If an alliance itself holds the place,
    /// the player's name is empty. For a place without a holder, both are.
    /// </summary>
    public (string Player, string Alliance) GetHolderNames(int x, int y)
    {
        if (Forts.At(server.World, x, y) is { } fort)
            return (Player: "", Forts.AllianceOf(server.World, fort)?.Name ?? "");
        var city = Cities.At(server, x, y);
        var alliance = city is null ? AllianceLand.At(server.World, x, y)?.Alliance : city.Alliance;
        if (alliance is not null)
            return (Player: "", alliance.Name);
        var player = city?.Owner ?? Cities.AbsentOwnerOf(server.World, city) ?? LandHolderAt(x, y);
        return (player?.Name ?? "", player?.Role.GuildName ?? "");
    }

    Player? LandHolderAt(int x, int y)
    {
        if (Wild.At(x, y) is { } wildBuilding)
            return Wild.HolderOf(wildBuilding);
        // The ground around an estate belongs to its owner, because nobody can take land that is built over.
        return Fields.HolderOf(server.World, x, y) ?? Estates.HolderOf(server.World, x, y);
    }

    // ---------- details of a tile

    void SendTile(Session session, int x, int y)
    {
        SendTrucesBeside(session, x, y);
        var place = Targets.At(server, x, y);
        var city = place as MapCity;
        var fort = place as Fort;
        var treasure = place as Treasure;
        var field = city is null && fort is null ? Fields.At(server, x, y) : null;
        var (holder, alliance) = GetHolderNames(x, y);
        var (walls, fullWalls) = WallsAt(x, y, city, fort);
        var (truceEnds, nextTruce) = TruceAt(x, y, city, fort);
        var guards = GuardsAt(place, field);
        var rally = fort is null ? default : RallyFeature.TimesFor(server, session.Me, fort);
        session.Reply(
            MapAnswers.SC_SUB_MSG_GRID_INFO,
            new TileDetails
            {
                Holder = holder,
                Alliance = alliance,
                Walls = walls,
                FullWalls = fullWalls,
                TruceEnds = truceEnds,
                NextTruce = nextTruce,
                Yield = field?.Output ?? 0,
                GuardLevel = guards.Level,
                AllGuards = guards.All,
                Guards = guards.Now,
                GuardsReturn = guards.Return,
                RallyEnds = rally.Ends,
                NextRally = rally.Next,
                Actions = ActionsAt(session.Me, x, y),
                Tile = (int)PackedTile.Pack(x, y),
                SharesTaken = treasure is null ? 0 : TreasureFeature.CountFinders(treasure),
                Shares = treasure is null ? 0 : TreasureFeature.SharesOf(treasure),
                FirstAttackers = string.Join(
                    ',',
                    FamousCities
                        .FirstAttackersAt(server.World, city)
                        .Select(static player => $"{player.Name},{player.Role.PhotoID}")
                ),
                Obstacle = treasure is null
                    ? ObstacleAt(session.Me, x, y)
                    : TreasureFeature.Refusal(session.Me, treasure) ?? "",
            }
        );
        SendGivenUpLand(session, x, y);
    }

    /// <summary>
    /// Sends the neighbours of a tile who have a truce. An attack on the tile makes a detour around their cities. The
    /// client calculates the same route, but possibly doesn't know these cities yet.
    /// </summary>
    void SendTrucesBeside(Session session, int x, int y)
    {
        if (server.Places.Realm is not { } realm)
            return;
        foreach (var area in server.Roads.TrucesBeside(realm, (x, y)))
            server.Rules.Feature<MapFeature>().SendPlace(session, realm.CentreOf(area));
    }

    /// <summary>
    /// Returns how much of the walls at a place stands, and how much there is when they are undamaged.
    /// </summary>
    (int Standing, int Full) WallsAt(int x, int y, MapCity? city, Fort? fort)
    {
        var now = server.Clock.Now;
        if (fort is not null)
            return (Forts.WallHealth(fort, now), Forts.IsBuilt(fort) ? Forts.MaxWallHealth(fort) : 0);
        if (city is not null)
            return (Cities.WallHealth(city, now), Cities.MaxWallHealth(city));
        if (Fields.HolderOf(server.World, x, y) is { } player && Estates.At(player, x, y) is { } building)
            return (Estates.WallHealth(building, now), Estates.MaxWallHealth(building));
        return (Standing: 0, Full: 0);
    }

    /// <summary>Returns until when nobody can attack a place, and when it can have another truce.</summary>
    (long Ends, long Next) TruceAt(int x, int y, MapCity? city, Fort? fort)
    {
        if (city is null && fort is null)
            return (Fields.ProtectedUntil(server, x, y), Never);
        return city is { State: { } state } && (city.Owner is not null || city.Alliance is not null)
            ? (state.TruceUntil, state.NextTruce)
            : (Never, Never);
    }

    /// <summary>The game's armies that guard a tile.</summary>
    /// <param name="Level">The level of the guards, or 0 if there are none.</param>
    /// <param name="All">The number of armies if none has been beaten.</param>
    /// <param name="Return">The time at which beaten guards are back. A past time or 0 means that none are
    /// missing.</param>
    readonly record struct Guards(int Level, int All, int Now, long Return);

    /// <param name="place">What <see cref="Targets.At"/> returns for the tile.</param>
    Guards GuardsAt(IMapPlace? place, ResourcesBlockConfig? field)
    {
        return place switch
        {
            // The building's robbers return when no player holds it any more.
            WildPlace robbers => SingleGuard(
                Wild.GuardOf(robbers),
                Wild.HolderOf(robbers) is null ? Never : robbers.HeldUntil
            ),
            Treasure treasure => SingleGuard(TreasureFeature.GuardOf(treasure)),
            MapCity city => GuardsOf(city),
            _ => SingleGuard(field is null ? null : Fields.GuardOf(field)),
        };

        Guards GuardsOf(MapCity city)
        {
            var guards = Cities.GuardsOf(city, server.Clock.Now);
            return new(
                guards is null ? 0 : LevelOf(guards.Value.Army),
                All: Cities.MaxGuards(city),
                Now: guards?.Count ?? 0,
                Cities.GuardsReturnAt(city)
            );
        }

        static Guards SingleGuard(PlainRow? army, long returnAt = Never) =>
            army is null ? new(0, 0, 0, returnAt) : new(LevelOf(army), All: 1, Now: 1, returnAt);

        static int LevelOf(PlainRow army) => army.Inner[0].Int("Level");
    }

    /// <summary>Returns what the player's armies can do at a place, as in <see cref="TileDetails.Actions"/>.</summary>
    int ActionsAt(Player player, int x, int y)
    {
        var bits = 0;
        foreach (var (purpose, action) in actions)
            if (Targets.Refusal(server, player, purpose, x, y) is null)
                bits |= 1 << (int)action;
        return bits;
    }

    /// <summary>
    /// Returns what the tile card says about taking the land at a place, as a text key. In most cases it is the reason
    /// why the player can't take it now. Empty if there is nothing to say.
    /// </summary>
    string ObstacleAt(Player player, int x, int y)
    {
        if (Ruins.CanSettle(server, (x, y)))
            return Ruins.HasFought(player, server.Clock.Now) ? "Ruins_Again" : "Ruins_Town";
        var refusal = Targets.Refusal(server, player, PURPOSE_TYPE_FIGHT, x, y);
        return refusal is not null && shownObstacles.Contains(refusal) ? refusal : "";
    }

    /// <summary>Sends members of an alliance whether their officers are giving up its land at a place.</summary>
    void SendGivenUpLand(Session session, int x, int y)
    {
        if (AllianceLand.At(server.World, x, y) is not var (alliance, land) || alliance != Alliances.Of(session.Me))
            return;
        var lostAt = land.AbandonTime;
        session.Reply(
            lostAt > Never ? MapAnswers.SC_SUB_MSG_DROP_GRID : MapAnswers.SC_SUB_MSG_CANCEL_DROP,
            new GivenUpPlace
            {
                X = x,
                Y = y,
                LostAt = lostAt,
            }
        );
    }
}
