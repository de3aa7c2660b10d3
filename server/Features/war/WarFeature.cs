using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Wars between alliances. One declares war for a famous city of the other, both can use stratagems, and after a day
/// there is peace.
/// </summary>
sealed class WarFeature(LocalServer server) : IFeature
{
    internal const int RandomOnly = 1;
    const int TileBits = 16;
    const long Length = ServerDays.Seconds;
    const string StratagemRecord = RecordNameDefine.WAR_STRATAGEM_REC;

    /// <summary>A great city that the player's alliance could fight for, and the alliance that holds it.</summary>
    sealed record Target(MapCity City, Thing Holder);

    public void Register(Router router)
    {
        router.On(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, SendConditions);
        router.On(AllianceOrders.CS_GUILD_REQUEST_PVP_START, OnDeclare);
        router.On<UseStratagem>(StratagemOrders.UseToAttack, OnUseToAttack);
        router.On<UseStratagem>(StratagemOrders.UseToDefend, OnUseToDefend);
        router.On(StratagemOrders.Ask, SendStratagems);
        router.EverySecond(now =>
        {
            foreach (var war in server.World.All(Wars.Kind).ToList())
                EndIfOver(war, now);
            foreach (var player in server.Sessions.Keys)
                UpdateStratagems(player);
        });
    }

    // ---------- declaring war

    /// <summary>Returns the great city at a place, or null if there can't be a war for it.</summary>
    Target? FindTarget(Thing own, int x, int y) =>
        Cities.At(server, x, y) is { Kind: AreaKind.Capital } city
        && Wars.HolderAt(server, x, y) is { } holder
        && holder != own
            ? new(city, holder)
            : null;

    void SendConditions(Session session, Args args)
    {
        var x = args.Int();
        var y = args.Int();
        if (Alliances.Of(session.Me) is { } own && FindTarget(own, x, y) is { } target)
            session.Reply(
                AllianceAnswers.SC_GUILD_DECL_WAR_CONDITION,
                ConditionsFor(own, target) with
                {
                    X = x,
                    Y = y,
                }
            );
    }

    WarConditions ConditionsFor(Thing own, Target target)
    {
        var city = target.City;
        var goal = server.Places.AreaAt(city.X, city.Y).Area;
        var ownAreas = Alliances
            .MembersOf(server.World, own)
            .SelectMany(static member => Cities.Of(member.Player))
            .Concat(FamousCities.PlacesOf(own))
            .SelectMany(held => FamousCities.AreasAt(server, held.Int("x"), held.Int("y")))
            .Distinct();
        var warsOfToday = server.World.All(Wars.Kind).Where(war => war.Long("day") == server.Clock.Day);
        return new()
        {
            X = city.X,
            Y = city.Y,
            Declared = Wars.Running(server.World).Count(war => war.Text("attacker") == own.Uid),
            DeclaredOnEnemyToday = warsOfToday.Count(war =>
                war.Text("attacker") == own.Uid && war.Text("target") == target.Holder.Uid
            ),
            IsContested = Wars.At(server.World, city.X, city.Y) is not null,
            IsNeighbour = ownAreas.Any(area => area == goal || server.Places.Touch(area, goal)),
            HasTruce = city.State is { } state && Cities.HasTruce(state, server.Clock.Now),
        };
    }

    bool AreConditionsMet(Thing own, Target target)
    {
        if (own.Int("state") < NationRanks.Kingdom || target.Holder.Int("state") < own.Int("state"))
            return false;
        var conditions = ConditionsFor(own, target);
        return conditions is { Declared: 0, IsContested: false, IsNeighbour: true, HasTruce: false }
            && conditions.DeclaredOnEnemyToday < WarHours.MaxWarsPerDay;
    }

    void OnDeclare(Session session, Args args)
    {
        var x = args.Int();
        var y = args.Int();
        var hours = Setting(WarHours.HoursSetting);
        var days = Setting(WarHours.DaysSetting);
        if (Alliances.Of(session.Me) is not { } own || FindTarget(own, x, y) is not { } target)
            session.Refuse("UIWar_NoTarget");
        else if (Eras.IsPeace(server.World))
            session.Refuse("UIWar_InPeace");
        else if (!WarHours.IsOpen(hours, days, server.Clock.LocalTime))
            session.Refuse("UIWar_Hours", [.. hours.Split(',')]);
        else if (!AreConditionsMet(own, target))
            session.Refuse("UIWar_Conditions");
        else
            Declare(own, target);
    }

    void Declare(Thing own, Target target)
    {
        var now = server.Clock.Now;
        var city = target.City;
        var ownName = own.Text("name");
        var enemyName = target.Holder.Text("name");
        var war = server.World.Add(Wars.Kind, war =>
        {
            war["attacker"] = own.Uid;
            war["attacker name"] = ownName;
            war["target"] = target.Holder.Uid;
            war["target name"] = enemyName;
            war["x"] = city.X;
            war["y"] = city.Y;
            war["city"] = city.Name;
            war["began"] = now;
            war["ends"] = now + Length;
            war["day"] = server.Clock.Day;
        });
        server.Rules.Feature<DiplomacyFeature>().BeginWar(own, target.Holder);
        AddToLogs(war, AllianceNews.War);
        server.Rules.Proclaim("UIWar_Declared", ownName, enemyName, city.Name);
        foreach (var member in MembersIn(war))
        {
            server.Events.Tell(member, GameEvent.WarDeclared);
            Mails.Send(
                member,
                SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD,
                "Letter_Realm",
                "Letter_War",
                News.Write("UIWar_Letter", [ownName, enemyName, city.Name, city.X, city.Y]),
                now
            );
            server
                .Sessions.GetValueOrDefault(member)
                ?.Reply(
                    SysInfo.Broadcast,
                    "UIWar_Declared",
                    new WideText(ownName),
                    new WideText(enemyName),
                    new WideText(city.Name)
                );
        }
    }

    static string Setting(string key) => GameTables.Get("GameConfig").Find("ID", key)?["Value"] ?? "";

    IEnumerable<Thing> AlliancesIn(Thing war) =>
        (new string[] { "attacker", "target" })
            .Select(side => server.World.Find(Alliances.Kind, war.Text(side)))
            .OfType<Thing>();

    List<Player> MembersIn(Thing war) =>
        [
            .. AlliancesIn(war)
                .SelectMany(alliance => Alliances.MembersOf(server.World, alliance))
                .Select(static member => member.Player),
        ];

    /// <summary>Adds the news to the logs of both alliances, and updates the city on the map.</summary>
    void AddToLogs(Thing war, AllianceNews news)
    {
        server.Rules.Feature<MapFeature>().MarkChanged(war.Int("x"), war.Int("y"));
        foreach (var alliance in AlliancesIn(war))
            Alliances.Tell(
                alliance,
                server.Clock.Now,
                news,
                AliLogEventType.War,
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

    void EndIfOver(Thing war, long now)
    {
        var attacker = server.World.Find(Alliances.Kind, war.Text("attacker"));
        var target = server.World.Find(Alliances.Kind, war.Text("target"));
        var isOver = war.Long("ends") <= now || attacker is null || target is null;
        if (isOver && war.Int("over") == 0)
        {
            war["over"] = 1;
            server.Rules.Feature<ContestFeature>().RewardFighters(war);
            // The other alliance may have declared a war of its own in the meantime. As long as that war goes on, there
            // is no peace.
            if (attacker is not null && target is not null && Wars.Between(server.World, attacker, target) is null)
                server.Rules.Feature<DiplomacyFeature>().MakePeace(attacker, target);
            // If one of the alliances has been dissolved, the other is still told.
            AddToLogs(war, AllianceNews.Peace);
            var (text, values) = DescribeEnd(war, attacker, target);
            server.Rules.Proclaim(text, values);
            foreach (var member in MembersIn(war))
                News.Tell(server, member, text, values);
        }
        // Keep the war until the end of the day, because the number of wars in a day is limited.
        if (war.Int("over") == 1 && war.Long("day") != server.Clock.Day)
            server.World.Remove(war);
    }

    /// <summary>Returns the news about the end of a war: why it ended early, or who holds the city now.</summary>
    (string Text, object[] Values) DescribeEnd(Thing war, Thing? attacker, Thing? target)
    {
        var attackerName = war.Text("attacker name");
        var targetName = war.Text("target name");
        var isOneDissolved = attacker is null != target is null;
        if (isOneDissolved)
            return ("UIWar_Dissolved", [attackerName, targetName, attacker is null ? attackerName : targetName]);
        return Wars.HolderAt(server, war.Int("x"), war.Int("y")) is { } holder
            ? ("UIWar_Holder", [attackerName, targetName, war.Text("city"), holder.Text("name")])
            : ("UIWar_Peace", [attackerName, targetName, war.Text("city")]);
    }

    // ---------- stratagems

    void OnUseToAttack(Session session, UseStratagem order)
    {
        // Clients send this order right after declaring war. If the war was refused, ignore it, because the player
        // knows the reason.
        if (Alliances.Of(session.Me) is { } own && FindWar(own, order) is { } war && war.Text("attacker") == own.Uid)
            Use(session, own, war, order, isAttack: true);
    }

    void OnUseToDefend(Session session, UseStratagem order)
    {
        // The defender is the alliance that holds the city now, even if it has only just won it.
        if (
            Alliances.Of(session.Me) is { } own
            && FindWar(own, order) is { } war
            && Wars.HolderAt(server, war.Int("x"), war.Int("y")) == own
        )
            Use(session, own, war, order, isAttack: false);
        else
            session.Refuse("UIWar_NoWar");
    }

    /// <summary>Returns the war for the order's city if the player's alliance takes part in it.</summary>
    Thing? FindWar(Thing own, UseStratagem order)
    {
        var (x, y) = Cities.At(server, order.X, order.Y)?.Place ?? (order.X, order.Y);
        return Wars.At(server.World, x, y) is { } war && Wars.IsIn(war, own) ? war : null;
    }

    void Use(Session session, Thing own, Thing war, UseStratagem order, bool isAttack)
    {
        var now = server.Clock.Now;
        if (Wars.StratagemsIn(war, now).FirstOrDefault(used => used.Text("alliance") == own.Uid) is { } active)
        {
            session.Refuse(
                "UIWar_StratagemRuns",
                GameTables.Get("WarStratagem").Find("ID", active.Int("stratagem"))?["Name"] ?? "",
                TimeArgument.Of(active.Long("ends") - now)
            );
            return;
        }
        var choices = order.IsRandom
            ? Wars.Choices(isAttack).ToList()
            : Wars.Choices(isAttack)
                .Where(row => row.Int("ID") == order.Stratagem && row.Int("RandType") != RandomOnly)
                .ToList();
        if (choices.Count == 0)
            return;
        var stratagem = choices[Random.Shared.Next(choices.Count)];
        Wars.Use(war, own, stratagem, now);
        // Both sides can read who has used which stratagem, because it explains why walls fall or hold.
        foreach (var side in AlliancesIn(war))
            Alliances.Tell(
                side,
                now,
                AllianceNews.Stratagem,
                AliLogEventType.War,
                side == own ? session.Me.Name : $"{session.Me.Name} ({own.Text("name")})",
                stratagem["Name"]
            );
        News.Tell(server, session.Me, "UIWar_StratagemUsed", News.Text(stratagem["Name"]));
    }

    IEnumerable<ActiveStratagem> ActiveStratagemsIn(Thing war) =>
        Wars.StratagemsIn(war, server.Clock.Now)
            .Select(row => new ActiveStratagem
            {
                Stratagem = row.Int("stratagem"),
                Alliance = server.World.Find(Alliances.Kind, row.Text("alliance"))?.Text("name") ?? "",
                City = war.Int("x") << TileBits | war.Int("y"),
                StartedAt = row.Long("began"),
            });

    void SendStratagems(Session session, Args args)
    {
        var x = args.Int();
        var y = args.Int();
        var wars = Wars.HolderAt(server, x, y) is { } holder ? Wars.Of(server.World, holder) : [];
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM,
            new ActiveStratagemList
            {
                Stratagems = [.. wars.SelectMany(ActiveStratagemsIn)],
                X = x,
                Y = y,
            }
        );
    }

    /// <summary>
    /// Updates the player's record of the stratagems that their own alliance is using, in all its wars.
    /// </summary>
    void UpdateStratagems(Player player)
    {
        var record = player.Thing.Table(StratagemRecord);
        if (record.Rows.Count == 0 && server.World.All(Wars.Kind).Count == 0)
            return;
        var active = Alliances.Of(player) is { } own
            ? Wars.Of(server.World, own)
                .SelectMany(ActiveStratagemsIn)
                .Where(stratagem => stratagem.Alliance == own.Text("name"))
                .ToList()
            : [];
        var recorded = record.Rows.Select(static row => new ActiveStratagem
        {
            Stratagem = row.Int("stratagem id"),
            Alliance = row.Text("alliance name"),
            City = row.Int("state"),
            StartedAt = row.Long("begin time"),
        });
        if (recorded.SequenceEqual(active))
            return;
        foreach (var row in record.Rows.ToList())
            record.Remove(row);
        foreach (var stratagem in active)
            record.Add(
                ("stratagem id", stratagem.Stratagem),
                ("alliance name", stratagem.Alliance),
                ("state", stratagem.City),
                ("begin time", stratagem.StartedAt)
            );
    }
}
