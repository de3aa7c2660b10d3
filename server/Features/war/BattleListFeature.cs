using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The battle list of an alliance. It shows its members which attacks the alliance makes and suffers, from the start of
/// a march until the last fight is over. Members are also warned of attacks.
/// </summary>
sealed partial class BattleListFeature(LocalServer server) : IFeature
{
    const GUID_WAR_CAMP Attack = GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK;
    const GUID_WAR_CAMP Defence = GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET;

    /// <summary>The state of a march that has arrived and is fighting.</summary>
    const SubMarchState Fighting = SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;

    const int NoPortrait = -1;

    /// <summary>
    /// A place on the map, with the player and the alliance that hold it. For the start of a march, these are the
    /// attackers.
    /// </summary>
    /// <param name="Kind">The place's <see cref="CityType"/>, or 0 for a field.</param>
    /// <param name="Player">Null if no player holds the place.</param>
    readonly record struct Place(int X, int Y, int Kind, string Name, Player? Player, Alliance? Alliance);

    /// <summary>An army's march to attack a place outside of its alliance, or its fight at that place.</summary>
    /// <param name="Army">The army's uid.</param>
    /// <param name="End">The time at which the army arrives, or its fight ends or goes on after a draw.</param>
    /// <param name="EarlierArmies">The number of armies that the same player sent on the same path at the same time
    /// before this one.</param>
    sealed record Battle(
        string Army,
        Place From,
        Place To,
        long Start,
        long End,
        SubMarchState State,
        int EarlierArmies
    )
    {
        public GUID_WAR_CAMP SideOf(Alliance alliance) => From.Alliance == alliance ? Attack : Defence;

        /// <summary>
        /// Returns the place by which clients identify the march in their list of attacks or of defences: the target of
        /// an attack, or the enemy's starting point.
        /// </summary>
        public (int X, int Y) KeyOf(GUID_WAR_CAMP side) => side == Attack ? (To.X, To.Y) : (From.X, From.Y);
    }

    /// <summary>The players who have the list open, and the battles that each client knows, by army.</summary>
    readonly Dictionary<Player, (Alliance Alliance, Dictionary<string, Battle> Known)> readers = [];

    /// <summary>All current battles, by army.</summary>
    Dictionary<string, Battle> battles = [];

    public void Register(Router router)
    {
        router.On<BattleListSwitch>(MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH, OnSwitch);
        server.Events.Listen(GameEvent.Left, (player, _, _) => readers.Remove(player));
        router.EverySecond(_ => Update());
    }

    /// <summary>
    /// Starts or stops sending the battle list to a player. Called when the player opens or closes the list.
    /// </summary>
    void OnSwitch(Session session, BattleListSwitch order)
    {
        if (!order.IsOpen)
            readers.Remove(session.Me);
        else if (Alliances.Of(session.Me) is { } alliance && (order.NeedsWholeList || !readers.ContainsKey(session.Me)))
        {
            readers[session.Me] = (alliance, []);
            SendChanges(session);
        }
    }

    // ---------- current battles

    void Update()
    {
        var oldBattles = battles;
        battles = [];
        foreach (var player in server.World.Players)
        {
            foreach (var march in player.Role.Marches)
                if (march.Purpose.IsAttack())
                    AddMarch(player, march, oldBattles);
            // After a draw, armies stay and fight again later, so their battles remain in the list.
            foreach (var stay in player.Role.StandingArmies)
                if (stay.Purpose.IsAttack())
                    AddStay(player, stay, oldBattles);
        }
        UpdateAlarms(oldBattles);
        foreach (var player in server.Sessions.Keys)
            player.Role.GuildAttacted = battles.Count == 0 ? 0 : CountAttacksOn(Alliances.Of(player));
        foreach (var reader in readers.Keys.ToList())
            SendChanges(server.Sessions[reader]);
    }

    int CountAttacksOn(Alliance? alliance) =>
        alliance is null
            ? 0
            : battles.Values.Count(battle => battle.To.Alliance == alliance && battle.From.Alliance != alliance);

    void AddMarch(Player player, March march, Dictionary<string, Battle> oldBattles)
    {
        var army = march.ArmyUid;
        var arrival = march.Arrival;
        var state = march.SubState;
        var stops = MarchRoute.Of(march).Stops;
        var start = stops[0];
        var goal = stops[^1];
        var isKnown =
            oldBattles.TryGetValue(army, out var known)
            && (known.Start, known.To.X, known.To.Y) == (start.Time, goal.X, goal.Y);
        if (isKnown)
            AddUpdated(player, known! with { End = arrival, State = state });
        else
            AddNew(player, army, (start.X, start.Y), (goal.X, goal.Y), start.Time, arrival, state);
    }

    /// <summary>Adds the battle of an army that waits at a place for its next fight.</summary>
    void AddStay(Player player, StandingArmy stay, Dictionary<string, Battle> oldBattles)
    {
        if (oldBattles.TryGetValue(stay.ArmyUid, out var known))
            AddUpdated(player, known with { End = stay.EndTime, State = Fighting });
        else if (Armies.Of(player, stay.ArmyUid) is { } army)
        {
            // The start of the march isn't known, for example because the server has restarted since.
            var home = (army.ReturnX, army.ReturnZ);
            var place = StandingArmies.PlaceOf(stay);
            AddNew(player, army.Uid, home, place, server.Clock.Now, stay.EndTime, Fighting);
        }
    }

    /// <summary>Adds a battle that isn't in the list yet.</summary>
    void AddNew(
        Player player,
        string army,
        (int X, int Y) start,
        (int X, int Y) goal,
        long startTime,
        long end,
        SubMarchState state
    )
    {
        var alliance = Alliances.Of(player);
        var to = PlaceAt(goal.X, goal.Y);
        if (!IsBattle(alliance, to))
            return;
        var from = PlaceAt(start.X, start.Y) with { Player = player, Alliance = alliance };
        var earlierArmies = battles.Values.Count(battle =>
            (battle.From, battle.To, battle.Start) == (from, to, startTime)
        );
        battles[army] = new(army, from, to, startTime, end, state, earlierArmies);
    }

    /// <summary>
    /// Adds a battle that is already in the list, with its present holders: the place may have changed hands since the
    /// march began, and players may have changed their alliance.
    /// </summary>
    void AddUpdated(Player player, Battle known)
    {
        var alliance = Alliances.Of(player);
        var to = PlaceAt(known.To.X, known.To.Y);
        if (IsBattle(alliance, to))
            battles[known.Army] = known with { From = known.From with { Alliance = alliance }, To = to };
    }

    /// <summary>
    /// Returns whether an attack belongs in the battle list. Attacks within an alliance, without any alliance, and on
    /// fields without a holder don't.
    /// </summary>
    static bool IsBattle(Alliance? attacker, Place to) =>
        attacker != to.Alliance && to is not { Kind: 0, Player: null, Alliance: null };

    Place PlaceAt(int x, int y)
    {
        if (Forts.At(server.World, x, y) is { } fort)
            return new(x, y, (int)fort.Kind, fort.Name, null, Forts.AllianceOf(server.World, fort));
        var city = Cities.At(server, x, y);
        // If an alliance itself holds the place, there is no player to name.
        var holder = city is null ? Fields.HolderOf(server.World, x, y) : city.Owner;
        var kind = city?.Kind ?? AllianceLand.At(server.World, x, y)?.Row.Kind ?? 0;
        var name = city?.Name ?? NameOfLand(holder, x, y);
        return new(x, y, kind, name, holder, Wars.AllianceAt(server, x, y));
    }

    /// <summary>Returns the name of the estate at a place, or else of the field.</summary>
    string NameOfLand(Player? holder, int x, int y)
    {
        if (holder is not null && Estates.At(holder, x, y) is { } building && Estates.KindOf(building.Type) is { } kind)
            return kind.Name;
        return Fields.At(server, x, y) is { } field ? PlayerNames.Key(field.Remark) : "";
    }

    // ---------- battle list

    /// <summary>
    /// Sends the battles that have changed since the last time. When a march ends, clients remove all marches that they
    /// identify by the same place, so the others are sent again.
    /// </summary>
    void SendChanges(Session session)
    {
        var (alliance, known) = readers[session.Me];
        if (Alliances.Of(session.Me) != alliance)
        {
            readers.Remove(session.Me);
            return;
        }
        var current = battles
            .Values.Where(battle => battle.From.Alliance == alliance || battle.To.Alliance == alliance)
            .ToDictionary(static battle => battle.Army);
        foreach (var side in new GUID_WAR_CAMP[] { Attack, Defence })
        {
            var endedPlaces = known
                .Values.Where(battle => battle.SideOf(alliance) == side && !GoesOn(battle))
                .Select(battle => battle.KeyOf(side))
                .ToHashSet();
            var changed = current
                .Values.Where(battle => battle.SideOf(alliance) == side)
                .Where(battle =>
                    endedPlaces.Contains(battle.KeyOf(side)) || known.GetValueOrDefault(battle.Army) != battle
                )
                .ToList();
            SendSide(session, side, endedPlaces, changed);
        }
        readers[session.Me] = (alliance, current);

        bool GoesOn(Battle battle) =>
            current.TryGetValue(battle.Army, out var now)
            && now.Start == battle.Start
            && now.SideOf(alliance) == battle.SideOf(alliance);
    }

    /// <summary>
    /// Sends the changes in the alliance's attacks or in its defences: first what to remove, then what is new or has
    /// changed.
    /// </summary>
    static void SendSide(
        Session session,
        GUID_WAR_CAMP side,
        IReadOnlyCollection<(int X, int Y)> endedPlaces,
        IReadOnlyCollection<Battle> changed
    )
    {
        foreach (var (x, y) in endedPlaces)
            session.Reply(
                MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO,
                new AllianceBattleEnd
                {
                    Side = side,
                    X = x,
                    Y = y,
                }
            );
        if (changed.Count > 0)
            session.Reply(
                MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO,
                new AllianceBattleList { Side = side, Battles = [.. changed.Select(battle => Describe(battle, side))] }
            );
    }

    static AllianceBattle Describe(Battle battle, GUID_WAR_CAMP side)
    {
        var own = side == Attack ? battle.From : battle.To;
        var other = side == Attack ? battle.To : battle.From;
        var relation =
            own.Alliance is null || other.Alliance is null
                ? eGuideRelation.GUILD_RELATION_NULL
                : Alliances.RelationBetween(own.Alliance, other.Alliance);
        return new()
        {
            Own = DescribeSide(battle.State, own, other),
            Relation = relation,
            Other = DescribeSide(battle.State, other, own),
            // Clients distinguish marches by player, path and start. If several set out together, send starts that are
            // a second apart.
            StartedAt = battle.Start + battle.EarlierArmies,
            EndsAt = battle.End,
        };
    }

    static AllianceBattleSide DescribeSide(SubMarchState state, Place place, Place other)
    {
        var player = place.Player;
        var alliance = place.Alliance;
        return new()
        {
            State = state,
            Player = player?.Name ?? "",
            Alliance = alliance?.Name ?? "",
            AllianceShortName = alliance?.ShortName ?? "",
            Office = player is null || alliance is null ? "" : TitleOf(alliance, player),
            OtherX = other.X,
            OtherY = other.Y,
            PlaceKind = (CityType)place.Kind,
            PlaceName = place.Name,
            Portrait = player?.Role.PhotoID ?? NoPortrait,
        };
    }

    /// <summary>
    /// Returns a player's title. Clients don't know the rank of other nations, so their leader's title has to contain
    /// it.
    /// </summary>
    static string TitleOf(Alliance alliance, Player player) =>
        player.Uid == alliance.Leader && Nations.IsNation(alliance)
            ? $"{new WrittenOffice(AllianceOffices.Leader, AllianceOffices.LeaderTitle(alliance.State), IsCustom: false)}"
            : Alliances.WriteOffice(alliance, Alliances.OfficeOf(alliance, player));
}
