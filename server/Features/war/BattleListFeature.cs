using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// The battle list of an alliance. It shows members the attacks of their alliance on others, and those of others on
/// theirs, from the start of a march until the last fight is over. Members are also warned of attacks.
/// </summary>
sealed class BattleListFeature(LocalServer server) : IFeature
{
    const int Known = 1;
    const int Gone = 2;
    const int Attack = (int)GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK;
    const int Defence = (int)GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET;

    /// <summary>The state of a march that has arrived and is fighting, as in its record.</summary>
    const int Fights = (int)SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;
    const int Whole = 100;
    const int NoHead = -1;

    /// <summary>A place on the map, with its holder.</summary>
    /// <param name="Player">Null if nobody holds it, or a whole alliance does.</param>
    readonly record struct Place(int X, int Y, int Kind, string Name, Player? Player, Thing? Alliance);

    /// <param name="Uid">The army's uid.</param>
    /// <param name="End">When the army arrives, or when its fight ends.</param>
    /// <param name="Before">How many armies of the same player have set out with it on the same path.</param>
    sealed record Battle(string Uid, Place From, Place To, long Start, long End, int State, int Before)
    {
        public int SideOf(Thing alliance) => From.Alliance == alliance ? Attack : Defence;

        /// <summary>Returns the place by which clients know the march, among those of the same side.</summary>
        public (int X, int Y) KeyOf(int side) => side == Attack ? (To.X, To.Y) : (From.X, From.Y);
    }

    /// <summary>The players who have the list open, and what each has been told.</summary>
    readonly Dictionary<Player, (Thing Alliance, Dictionary<string, Battle> Told)> readers = [];
    Dictionary<string, Battle> battles = [];

    public void Register(Router router)
    {
        router.On(MapOrders.CS_SUB_MSG_GUILD_WAR_SWITCH, (session, args) =>
        {
            var open = args.Int() == 1;
            var first = args.Int() == 1;
            if (!open)
                readers.Remove(session.Me);
            else if (Alliances.Of(session.Me) is { } alliance && (first || !readers.ContainsKey(session.Me)))
            {
                readers[session.Me] = (alliance, []);
                Tell(session);
            }
        });
        server.Events.Listen(GameEvent.Left, (player, _, _) => readers.Remove(player));
        router.EverySecond(_ => Look());
    }

    void Look()
    {
        var before = battles;
        battles = [];
        foreach (var player in server.World.Players)
        {
            foreach (var march in player.Thing.Table("march_rec").Rows)
                if (March.IsAttack(march.Int("purpose")))
                    Add(player, march, MarchWay.Of(march).Stops);
            // After a draw, armies wait to fight again.
            foreach (var stay in player.Thing.Table("army_pos_rec").Rows)
                if (March.IsAttack(stay.Int("purpose")) && before.GetValueOrDefault(stay.Text("army uid")) is { } fight)
                    Follow(player, fight with { End = stay.Long("end time"), State = Fights });
        }
        foreach (var uid in battles.Keys.Union(before.Keys))
        {
            var was = PlaceOfFight(before, uid);
            var now = PlaceOfFight(battles, uid);
            if ((now ?? was) is not { } place || (now is null) == (was is null) && now?.Alliance == was?.Alliance)
                continue;
            var holder = Wars.HolderAt(server, place.X, place.Y);
            if (was is { Alliance: not null } lost && lost.Alliance != holder)
                EndAlarm(lost);
            if (place.Alliance == holder)
                Warn(place.X, place.Y);
        }
        foreach (var player in server.Sessions.Keys)
            player.Thing["GuildAttacted"] =
                battles.Count == 0 || Alliances.Of(player) is not { } own
                    ? 0
                    : battles.Values.Count(battle => battle.To.Alliance == own && battle.From.Alliance != own);
        foreach (var reader in readers.Keys.ToList())
            Tell(server.Sessions[reader]);

        static Place? PlaceOfFight(Dictionary<string, Battle> known, string uid) =>
            known.GetValueOrDefault(uid) is { State: Fights } fight ? fight.To : null;

        void Add(Player player, Row march, Stop[] way)
        {
            var uid = march.Text("army uid");
            var arrival = march.Long("arrival");
            var state = march.Int("sub-state");
            var first = way[0];
            var last = way[^1];
            if (
                before.GetValueOrDefault(uid) is { } known
                && (known.Start, known.To.X, known.To.Y) == (first.Time, last.X, last.Y)
            )
            {
                Follow(player, known with { End = arrival, State = state });
                return;
            }
            var alliance = Alliances.Of(player);
            var to = PlaceAt(last.X, last.Y);
            if (!Concerns(alliance, to))
                return;
            var from = PlaceAt(first.X, first.Y) with { Player = player, Alliance = alliance };
            var others = battles.Values.Count(other => (other.From, other.To, other.Start) == (from, to, first.Time));
            battles[uid] = new(uid, from, to, first.Time, arrival, state, others);
        }

        // Places may change hands during a march, and players may change their alliance.
        void Follow(Player player, Battle known)
        {
            var alliance = Alliances.Of(player);
            var to = PlaceAt(known.To.X, known.To.Y);
            if (Concerns(alliance, to))
                battles[known.Uid] = known with { From = known.From with { Alliance = alliance }, To = to };
        }

        // Leave out attacks on fields that nobody holds.
        static bool Concerns(Thing? attacker, Place to) =>
            attacker != to.Alliance && to is not { Kind: 0, Player: null, Alliance: null };
    }

    Place PlaceAt(int x, int y)
    {
        if (Forts.At(server.World, x, y) is { } fort)
            return new(x, y, fort.Int("kind"), fort.Text("name"), null, Forts.AllianceOf(server.World, fort));
        var city = Cities.At(server, x, y);
        // If a whole alliance holds the place, there is no player to name.
        var holder = city is null ? Fields.HolderOf(server.World, x, y) : city.Owner;
        var built =
            city is null && holder is not null && Estates.At(holder, x, y) is { } building
                ? Estates.KindOf(building.Int("type"))
                : null;
        var name = city?.Name
            ?? built?["Name"]
            ?? (Fields.At(server, x, y) is { } field ? PlayerNames.Key(field["Remark"]) : "");
        return new(
            x,
            y,
            city?.Kind ?? AllianceLand.At(server.World, x, y)?.Row.Int("kind") ?? 0,
            name,
            holder,
            Wars.HolderAt(server, x, y)
        );
    }

    // ---------- battle list

    /// <summary>
    /// Sends everything that has changed since the last time. When a march ends, clients forget all others that they
    /// know by the same place, so those are sent again.
    /// </summary>
    void Tell(Session session)
    {
        var (alliance, told) = readers[session.Me];
        if (Alliances.Of(session.Me) != alliance)
        {
            readers.Remove(session.Me);
            return;
        }
        var now = battles
            .Values.Where(battle => battle.From.Alliance == alliance || battle.To.Alliance == alliance)
            .ToDictionary(static battle => battle.Uid);
        foreach (var side in (int[])[Attack, Defence])
        {
            var ended = told
                .Values.Where(battle =>
                    battle.SideOf(alliance) == side
                    && !(
                        now.TryGetValue(battle.Uid, out var still)
                        && still.Start == battle.Start
                        && still.SideOf(alliance) == side
                    )
                )
                .Select(battle => battle.KeyOf(side))
                .ToHashSet();
            foreach (var (x, y) in ended)
                Reply(Gone, side, x, y);
            var fresh = now
                .Values.Where(battle =>
                    battle.SideOf(alliance) == side
                    && (ended.Contains(battle.KeyOf(side)) || told.GetValueOrDefault(battle.Uid) != battle)
                )
                .ToList();
            if (fresh.Count > 0)
                Reply([Known, side, 0, fresh.Count, .. fresh.SelectMany(battle => Row(battle, side))]);
        }
        readers[session.Me] = (alliance, now);

        void Reply(params ReadOnlySpan<object> values) => session.Reply(MapAnswers.SC_SUB_MSG_GUILD_WAR_INFO, values);
    }

    /// <summary>
    /// Returns the values of a battle, with the reader's side first. Each side has the position of the other one.
    /// </summary>
    static object[] Row(Battle battle, int side)
    {
        var (own, other) = side == Attack ? (battle.From, battle.To) : (battle.To, battle.From);
        var relation = own.Alliance is { } mine && other.Alliance is { } theirs ? Alliances.Between(mine, theirs) : 0;
        return
        [
            .. Side(battle.State, own, other),
            relation,
            .. Side(battle.State, other, own),
            // Clients tell marches apart by player, path and start, so those that set out together are sent with starts
            // a second apart.
            battle.Start + battle.Before,
            battle.End,
        ];
    }

    static object[] Side(int state, Place place, Place other)
    {
        var player = place.Player;
        var alliance = place.Alliance;
        return
        [
            state,
            new WideText(player?.Name ?? ""),
            new WideText(alliance?.Text("name") ?? ""),
            new WideText(alliance?.Text("short name") ?? ""),
            new WideText(player is not null && alliance is not null ? TitleOf(alliance, player) : ""),
            other.X,
            other.Y,
            place.Kind,
            new WideText(place.Name),
            player?.Thing.Int("PhotoID") ?? NoHead,
        ];
    }

    /// <summary>
    /// Returns a player's title. Clients don't know the rank of other nations, so their leader's title has to contain
    /// it.
    /// </summary>
    static string TitleOf(Thing alliance, Player player) =>
        player.Uid == alliance.Text("leader") && Nations.IsNation(alliance)
            ? $"{Alliances.Leader};PositionID1_Desc_{alliance.Int("state")};0"
            : Alliances.Written(alliance, Alliances.OfficeOf(alliance, player));

    // ---------- alarm

    /// <summary>Tells the alliance that holds an attacked city or fort how much of it is left.</summary>
    public void Warn(int placeX, int placeY)
    {
        if (Wars.HolderAt(server, placeX, placeY) is not { } alliance)
            return;
        if (Forts.At(server.World, placeX, placeY) is { } fort)
        {
            if (Forts.IsBuilt(fort))
                WarnOf(alliance, fort);
            return;
        }
        if (Cities.At(server, placeX, placeY) is not { } city)
            return;
        var now = server.Clock.Now;
        var x = city.X;
        var y = city.Y;
        var walls = Cities.Standing(city, now);
        var allWalls = Cities.MaxWallHealth(city);
        // The total includes beaten guards, because they come back after a while.
        var guards = Cities.GuardsOf(city, now)?.Count ?? 0;
        var allGuards = Cities.GuardsOf(city, long.MaxValue)?.Count ?? 0;
        TellAll(
            alliance,
            x,
            y,
            city.Kind,
            Whole * walls / allWalls,
            Whole * guards / Math.Max(1, allGuards),
            walls,
            allWalls,
            guards,
            allGuards,
            0,
            new WideText(FamousCities.NameOf(server, city))
        );
    }

    /// <summary>Does the same for a fort, which has no guards of its own.</summary>
    void WarnOf(Thing alliance, Thing fort)
    {
        var walls = Forts.Standing(fort, server.Clock.Now);
        var allWalls = Forts.MaxWallHealth(fort);
        var x = fort.Int("x");
        var y = fort.Int("y");
        TellAll(
            alliance,
            x,
            y,
            fort.Int("kind"),
            Whole * walls / allWalls,
            0,
            walls,
            allWalls,
            0,
            0,
            0,
            new WideText(fort.Text("name"))
        );
    }

    /// <summary>
    /// Ends the alarm for a place that is lost, or from which a city has returned home. Clients know this by the
    /// missing walls.
    /// </summary>
    void EndAlarm(Place lost) =>
        TellAll(lost.Alliance!, lost.X, lost.Y, lost.Kind, 0, 0, 0, 0, 0, 0, 0, new WideText(""));

    void TellAll(Thing alliance, params object[] about)
    {
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
            server.Sessions.GetValueOrDefault(member)?.Reply(SCMsg.NOTICE_COM_GUILD_NOTCE, [.. about]);
    }
}
