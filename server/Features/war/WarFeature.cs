using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Wars between alliances. One declares war for a famous city of the other. The war lasts a day at most.
/// <see cref="WarStratagemFeature"/> has the stratagems that both can use.
/// </summary>
sealed class WarFeature(LocalServer server) : IFeature
{
    const long WarSeconds = ServerDays.Seconds;

    /// <summary>A famous city that the player's alliance could fight for, and the alliance that holds it.</summary>
    sealed record Target(MapCity City, Alliance Holder);

    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP,
            "declarwar_error_01", // "Your office in the alliance doesn't allow you to declare war."
            AllianceOrders.CS_GUILD_REQUEST_PVP_START
        );
        router.On<MapPoint>(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, SendConditions);
        router.On<MapPoint>(AllianceOrders.CS_GUILD_REQUEST_PVP_START, OnDeclare);
        router.EverySecond(now =>
        {
            foreach (var war in server.World.All<War>().ToList())
                EndIfOver(war, now);
        });
    }

    // ---------- declaring war

    /// <summary>Returns the famous city at a place, or null if the player can't declare war for it.</summary>
    /// <param name="own">The player's alliance.</param>
    Target? FindTarget(Player player, Alliance own, int x, int y) =>
        Cities.At(server, x, y) is { } city
        && city.Kind == AreaKind.FamousCity
        && Wars.AllianceAt(server, x, y) is { } holder
        && holder != own
        && Targets.FindLastingObstacle(server, player, city) is null
            ? new(city, holder)
            : null;

    void SendConditions(Session session, MapPoint place)
    {
        var (x, y) = (place.X, place.Y);
        if (Alliances.Of(session.Me) is { } own && FindTarget(session.Me, own, x, y) is { } target)
            // Clients recognise the answer by the tile that they asked about, which can be any tile of the city.
            session.Reply(
                AllianceAnswers.SC_GUILD_DECL_WAR_CONDITION,
                ConditionsFor(own, target) with
                {
                    X = x,
                    Y = y,
                }
            );
    }

    WarConditions ConditionsFor(Alliance own, Target target)
    {
        var city = target.City;
        var goal = server.Places.AreaAt(city.X, city.Y).Area;
        var ownAreas = Alliances
            .MembersOf(server.World, own)
            .SelectMany(static member => Cities.Of(member.Player))
            .Concat(FamousCities.PlacesOf(own))
            .SelectMany(held => FamousCities.AreasAt(server, held.X, held.Y))
            .Distinct();
        var warsOfToday = server.World.All<War>().Where(war => war.Day == server.World.Day);
        return new()
        {
            X = city.X,
            Y = city.Y,
            Declared = Wars.Running(server.World).Count(war => war.Attacker == own.Uid),
            DeclaredOnEnemyToday = warsOfToday.Count(war => war.Attacker == own.Uid && war.Target == target.Holder.Uid),
            IsContested = Wars.At(server.World, city.X, city.Y) is not null,
            IsNeighbour = ownAreas.Any(area => area == goal || server.Places.AreNeighbours(area, goal)),
            HasTruce = city.State is { } state && Cities.HasTruce(state, server.Clock.Now),
        };
    }

    bool AreConditionsMet(Alliance own, Target target) =>
        WarRules.CanDeclare(own.State)
        && WarRules.CanBeEnemy(target.Holder.State, own.State)
        && ConditionsFor(own, target).AreMet;

    void OnDeclare(Session session, MapPoint place)
    {
        var (x, y) = (place.X, place.Y);
        var hours = WarHours.Read(
            GameTables.TextSetting(WarHours.HoursSetting),
            GameTables.TextSetting(WarHours.DaysSetting)
        );
        if (Alliances.Of(session.Me) is not { } own || FindTarget(session.Me, own, x, y) is not { } target)
            session.Refuse("UIWar_NoTarget");
        else if (Eras.IsPeace(server.World))
            session.Refuse("UIWar_InPeace");
        else if (!hours.Include(server.Clock.LocalTime))
            session.Refuse(WarHours.HoursText, $"{hours.First}", $"{hours.End}");
        else if (!AreConditionsMet(own, target))
            session.Refuse(WarRules.ConditionsNotMet);
        else
            Declare(own, target);
    }

    void Declare(Alliance own, Target target)
    {
        var now = server.Clock.Now;
        var city = target.City;
        var ownName = own.Name;
        var enemyName = target.Holder.Name;
        var war = server.World.Add<War>(war =>
        {
            war.Attacker = own.Uid;
            war.AttackerName = ownName;
            war.Target = target.Holder.Uid;
            war.TargetName = enemyName;
            war.X = city.X;
            war.Y = city.Y;
            war.City = city.Name;
            war.Began = now;
            war.Ends = now + WarSeconds;
            war.Day = server.World.Day;
        });
        server.Rules.Feature<DiplomacyFeature>().BeginWar(own, target.Holder);
        server.Rules.Feature<MapFeature>().MarkChanged(war.X, war.Y);
        AddToLogs(war, AllianceLogEvent.War);
        server.Rules.Proclaim("UIWar_Declared", ownName, enemyName, city.Name);
        foreach (var member in MembersIn(war))
        {
            server.Events.Tell(member, GameEvent.WarDeclared);
            Mails.SendToMember(
                member,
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

    List<Player> MembersIn(War war) =>
        [
            .. Wars.AlliancesIn(server.World, war)
                .SelectMany(alliance => Alliances.MembersOf(server.World, alliance))
                .Select(static member => member.Player),
        ];

    void AddToLogs(War war, AllianceLogEvent what)
    {
        foreach (var alliance in Wars.AlliancesIn(server.World, war))
            Alliances.AddToLog(
                alliance,
                server.Clock.Now,
                what,
                war.AttackerName,
                war.TargetName,
                "",
                "",
                war.City,
                $"{war.X}",
                $"{war.Y}"
            );
    }

    // ---------- peace

    void EndIfOver(War war, long now)
    {
        var attacker = server.World.Find<Alliance>(war.Attacker);
        var target = server.World.Find<Alliance>(war.Target);
        var isOver = war.Ends <= now || attacker is null || target is null;
        if (isOver && !war.Over)
        {
            war.Over = true;
            server.Rules.Feature<ContestFeature>().RewardFighters(war);
            // The other alliance may have declared a war of its own in the meantime. As long as that war goes on, there
            // is no peace.
            if (attacker is not null && target is not null && Wars.Between(server.World, attacker, target) is null)
                server.Rules.Feature<DiplomacyFeature>().MakePeace(attacker, target);
            server.Rules.Feature<MapFeature>().MarkChanged(war.X, war.Y);
            // If one of the alliances has been dissolved, the other is still told.
            AddToLogs(war, AllianceLogEvent.Peace);
            var (text, values) = DescribeEnd(war, attacker, target);
            server.Rules.Proclaim(text, values);
            foreach (var member in MembersIn(war))
                News.Tell(server, member, text, values);
        }
        // Keep the war until the end of the day, because the number of wars in a day is limited.
        if (war.Over && war.Day != server.World.Day)
            server.World.Remove(war);
    }

    /// <summary>
    /// Returns the news about the end of a war. It says which alliance was dissolved, or else which alliance holds
    /// the city now, if there is one.
    /// </summary>
    (string Text, object[] Values) DescribeEnd(War war, Alliance? attacker, Alliance? target)
    {
        var attackerName = war.AttackerName;
        var targetName = war.TargetName;
        var isOneDissolved = attacker is null != target is null;
        if (isOneDissolved)
            return ("UIWar_Dissolved", [attackerName, targetName, attacker is null ? attackerName : targetName]);
        return Wars.AllianceAt(server, war.X, war.Y) is { } holder
            ? ("UIWar_Holder", [attackerName, targetName, war.City, holder.Name])
            : ("UIWar_Peace", [attackerName, targetName, war.City]);
    }
}
