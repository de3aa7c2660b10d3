using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Wars between alliances. One declares war for a great city of the other, both can use stratagems, and after a day
/// there is peace.
/// </summary>
sealed class WarFeature(LocalServer server) : IFeature
{
    internal const int ByChance = 1;
    const int Peace = 0;
    const int TileBits = 16;
    const long Length = ServerDays.Seconds;
    const string Record = "WarStratagemRec";

    /// <summary>The conditions for declaring a war, as clients read them.</summary>
    /// <param name="Running">The current wars that the alliance has declared.</param>
    /// <param name="Today">How often the alliance has declared war on this enemy today.</param>
    /// <param name="ByOthers">The current wars for the same city.</param>
    readonly record struct Conditions(int Running, int Today, int ByOthers, bool AreNeighbours, bool HasTruce)
    {
        public bool Hold => Running == 0 && Today < WarHours.MostADay && ByOthers == 0 && AreNeighbours && !HasTruce;
    }

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, (session, args) =>
        {
            var x = args.Int();
            var y = args.Int();
            if (Alliances.Of(session.Me) is not { } own || TargetAt(own, x, y) is not var (city, target))
                return;
            var found = ConditionsOf(own, target, city);
            session.Reply(
                AllianceAnswers.SC_GUILD_DECL_WAR_CONDITION,
                x,
                y,
                found.Running,
                found.Today,
                found.ByOthers,
                found.AreNeighbours ? 1 : 0,
                found.HasTruce ? 1 : 0
            );
        });
        router.On(AllianceOrders.CS_GUILD_REQUEST_PVP_START, (session, args) =>
        {
            var x = args.Int();
            var y = args.Int();
            if (Alliances.Of(session.Me) is { } own && TargetAt(own, x, y) is var (city, target))
                OnDeclare(session, own, target, city);
            else
                session.Refuse("UIWar_NoTarget");
        });
        router.On(StratagemOrders.UseToAttack, (session, args) => OnUse(session, args, isAttack: true));
        router.On(StratagemOrders.UseToDefend, (session, args) => OnUse(session, args, isAttack: false));
        router.On(StratagemOrders.Ask, (session, args) =>
        {
            var x = args.Int();
            var y = args.Int();
            var used = Wars.HolderAt(server, x, y) is { } holder
                ? Wars.Of(server.World, holder).SelectMany(ActiveStratagems).ToList()
                : [];
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM,
                [
                    used.Count,
                    .. used.SelectMany(static row =>
                        new object[] { row.Stratagem, new WideText(row.Alliance), row.City, row.Began }
                    ),
                    x,
                    y,
                ]
            );
        });
        router.EverySecond(now =>
        {
            foreach (var war in server.World.All(Wars.Kind).ToList())
                Follow(war, now);
            foreach (var player in server.Sessions.Keys)
                Write(player);
        });
    }

    // ---------- declaring war

    /// <summary>
    /// Returns the great city at a place and the alliance that holds it, or null if there can't be a war for it.
    /// </summary>
    (MapCity City, Thing Target)? TargetAt(Thing own, int x, int y) =>
        Cities.At(server, x, y) is { Kind: AreaKind.Capital } city
        && Wars.HolderAt(server, x, y) is { } target
        && target != own
            ? (city, target)
            : null;

    Conditions ConditionsOf(Thing own, Thing target, MapCity city)
    {
        var wars = server.World.All(Wars.Kind);
        var today = server.Clock.Day;
        var goal = server.Places.AreaAt(city.X, city.Y).Area;
        return new(
            Wars.Running(server.World).Count(war => war.Text("attacker") == own.Uid),
            wars.Count(war =>
                war.Text("attacker") == own.Uid && war.Text("target") == target.Uid && war.Long("day") == today
            ),
            Wars.At(server.World, city.X, city.Y) is null ? 0 : 1,
            Alliances
                .MembersOf(server.World, own)
                .SelectMany(static member => Cities.Of(member.Player))
                .Concat(FamousCities.PlacesOf(own))
                .SelectMany(held => FamousCities.AreasAt(server, held.Int("x"), held.Int("y")))
                .Distinct()
                .Any(area => area == goal || server.Places.Touch(area, goal)),
            city.State is { } state && Cities.HasTruce(state, server.Clock.Now)
        );
    }

    void OnDeclare(Session session, Thing own, Thing target, MapCity city)
    {
        var now = server.Clock.Now;
        var hours = Setting(WarHours.HoursSetting);
        var days = Setting(WarHours.DaysSetting);
        if (Eras.Now(server.World) == Peace)
            session.Refuse("UIWar_InPeace");
        else if (!WarHours.Hold(hours, days, server.Clock.LocalTime))
            session.Refuse("UIWar_Hours", [.. hours.Split(',')]);
        else if (
            own.Int("state") < NationRanks.Kingdom
            || target.Int("state") < own.Int("state")
            || !ConditionsOf(own, target, city).Hold
        )
            session.Refuse("UIWar_Conditions");
        else
        {
            var war = server.World.Add(Wars.Kind, war =>
            {
                (war["attacker"], war["target"], war["x"], war["y"], war["city"]) = (
                    own.Uid,
                    target.Uid,
                    city.X,
                    city.Y,
                    city.Name
                );
                (war["attacker name"], war["target name"]) = (own.Text("name"), target.Text("name"));
                (war["began"], war["ends"], war["day"]) = (now, now + Length, server.Clock.Day);
            });
            server.Rules.Feature<DiplomacyFeature>().BeginWar(own, target);
            Note(war, AllianceNews.War);
            server.Rules.Proclaim("UIWar_Declared", own.Text("name"), target.Text("name"), city.Name);
            foreach (var member in MembersIn(war))
            {
                server.Events.Tell(member, GameEvent.WarDeclared);
                Mails.Send(
                    member,
                    MailKind.Alliance,
                    "Letter_Realm",
                    "Letter_War",
                    News.Write("UIWar_Letter", [own.Text("name"), target.Text("name"), city.Name, city.X, city.Y]),
                    now
                );
                server
                    .Sessions.GetValueOrDefault(member)
                    ?.Reply(
                        SysInfo.Broadcast,
                        "UIWar_Declared",
                        new WideText(own.Text("name")),
                        new WideText(target.Text("name")),
                        new WideText(city.Name)
                    );
            }
        }
    }

    static string Setting(string key) => GameTables.Get("GameConfig").Find("ID", key)?["Value"] ?? "";

    IEnumerable<Thing> AlliancesIn(Thing war) =>
        ((string[])["attacker", "target"])
            .Select(side => server.World.Find(Alliances.Kind, war.Text(side)))
            .OfType<Thing>();

    List<Player> MembersIn(Thing war) =>
        [
            .. AlliancesIn(war)
                .SelectMany(alliance => Alliances.MembersOf(server.World, alliance))
                .Select(static member => member.Player),
        ];

    /// <summary>Adds the news to the logs of both alliances, and updates the city on the map.</summary>
    void Note(Thing war, AllianceNews news)
    {
        server.Rules.Feature<MapFeature>().Changed.Add((war.Int("x"), war.Int("y")));
        foreach (var alliance in AlliancesIn(war))
            Alliances.Tell(
                alliance,
                server.Clock.Now,
                news,
                NewsKind.War,
                war.Text("attacker name"),
                war.Text("target name"),
                "",
                "",
                war.Text("city"),
                $"{war.Int("x")}",
                $"{war.Int("y")}"
            );
    }

    // ---------- peace

    void Follow(Thing war, long now)
    {
        var attacker = server.World.Find(Alliances.Kind, war.Text("attacker"));
        var target = server.World.Find(Alliances.Kind, war.Text("target"));
        if (war.Int("over") == 0 && (war.Long("ends") <= now || attacker is null || target is null))
        {
            war["over"] = 1;
            server.Rules.Feature<ContestFeature>().RewardFighters(war);
            // The other alliance may have declared a war of its own in the meantime, which goes on.
            if (attacker is not null && target is not null && Wars.Between(server.World, attacker, target) is null)
                server.Rules.Feature<DiplomacyFeature>().MakePeace(attacker, target);
            // If one of the alliances has been dissolved, the other is still told.
            Note(war, AllianceNews.Peace);
            var (text, about) = Ending(war, attacker, target);
            server.Rules.Proclaim(text, about);
            foreach (var member in MembersIn(war))
                News.Tell(server, member, text, about);
        }
        // Keep the war until the end of the day, because the number of wars in a day is limited.
        if (war.Int("over") == 1 && war.Long("day") != server.Clock.Day)
            server.World.Remove(war);
    }

    /// <summary>Returns the news about the end of a war: why it ended early, or who holds the city now.</summary>
    (string Text, object[] About) Ending(Thing war, Thing? attacker, Thing? target)
    {
        object[] sides = [war.Text("attacker name"), war.Text("target name")];
        if (attacker is null != target is null)
            return ("UIWar_Dissolved", [.. sides, sides[attacker is null ? 0 : 1]]);
        return Wars.HolderAt(server, war.Int("x"), war.Int("y")) is { } holder
            ? ("UIWar_Holder", [.. sides, war.Text("city"), holder.Text("name")])
            : ("UIWar_Peace", [.. sides, war.Text("city")]);
    }

    // ---------- stratagems

    /// <param name="City">The city that the war is about, as a packed tile, by which clients know it.</param>
    readonly record struct Used(int Stratagem, string Alliance, int City, long Began);

    IEnumerable<Used> ActiveStratagems(Thing war) =>
        Wars.StratagemsIn(war, server.Clock.Now)
            .Select(row => new Used(
                row.Int("stratagem"),
                server.World.Find(Alliances.Kind, row.Text("alliance"))?.Text("name") ?? "",
                war.Int("x") << TileBits | war.Int("y"),
                row.Long("began")
            ));

    void OnUse(Session session, Args args, bool isAttack)
    {
        args.Text();
        var x = args.Int();
        var y = args.Int();
        var byChance = args.Int() == ByChance;
        var id = args.Int();
        var now = server.Clock.Now;
        var own = Alliances.Of(session.Me);
        if (Cities.At(server, x, y) is { } city)
            (x, y) = city.Place;
        // Clients send an attack stratagem right after declaring war. If that was refused, the player has already read
        // why. The defender is whoever holds the city, even if they have only just won it.
        if (
            own is null
            || Wars.At(server.World, x, y) is not { } war
            || !Wars.IsIn(war, own)
            || !(isAttack ? war.Text("attacker") == own.Uid : Wars.HolderAt(server, x, y) == own)
        )
        {
            if (!isAttack)
                session.Refuse("UIWar_NoWar");
            return;
        }
        var choices = Wars.Choices(isAttack)
            .Where(row => byChance || row.Int("ID") == id && row.Int("RandType") != ByChance)
            .ToList();
        if (Wars.StratagemsIn(war, now).FirstOrDefault(used => used.Text("alliance") == own.Uid) is { } running)
            session.Refuse(
                "UIWar_StratagemRuns",
                GameTables.Get("WarStratagem").Find("ID", running.Int("stratagem"))?["Name"] ?? "",
                ToldTime.Of(running.Long("ends") - now)
            );
        else if (choices.Count > 0)
        {
            var chosen = choices[Random.Shared.Next(choices.Count)];
            Wars.Use(war, own, chosen, now);
            // Both sides can read who has used which stratagem, because it explains why walls fall or hold.
            foreach (var side in AlliancesIn(war))
                Alliances.Tell(
                    side,
                    now,
                    AllianceNews.Stratagem,
                    NewsKind.War,
                    side == own ? session.Me.Name : $"{session.Me.Name} ({own.Text("name")})",
                    chosen["Name"]
                );
            News.Tell(server, session.Me, "UIWar_StratagemUsed", News.Text(chosen["Name"]));
        }
    }

    /// <summary>
    /// Updates the player's record of the stratagems that their own alliance is using, in all its wars.
    /// </summary>
    void Write(Player player)
    {
        var shown = player.Thing.Table(Record);
        if (shown.Rows.Count == 0 && server.World.All(Wars.Kind).Count == 0)
            return;
        var own = Alliances.Of(player);
        var used = own is null
            ? []
            : Wars.Of(server.World, own)
                .SelectMany(ActiveStratagems)
                .Where(row => row.Alliance == own.Text("name"))
                .ToList();
        if (
            shown
                .Rows.Select(static row => new Used(
                    row.Int("stratagem id"),
                    row.Text("alliance name"),
                    row.Int("state"),
                    row.Long("begin time")
                ))
                .SequenceEqual(used)
        )
            return;
        foreach (var row in shown.Rows.ToList())
            shown.Remove(row);
        foreach (var row in used)
            shown.Add(
                ("stratagem id", row.Stratagem),
                ("alliance name", row.Alliance),
                ("state", row.City),
                ("begin time", row.Began)
            );
    }
}
