using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>The buildings of alliances on the map, which officers can build, upgrade and pull down.</summary>
sealed partial class FortFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD,
            "AllianceBuildPanel23", // "Your office in the alliance doesn't allow you to build."
            FortOrders.CS_SUB_MSG_BUILD_FORT
        );
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD,
            FortOrders.CS_SUB_MSG_FORT_LEVEL_UP,
            FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP
        );
        router.NeedsRight(EAllianceRight.GUILD_AUZ_DESTORY_GUILD_BUILD, FortOrders.CS_SUB_MSG_DISTORY_FORT);
        router.On<BuildFort>(FortOrders.CS_SUB_MSG_BUILD_FORT, OnBuild);
        OnFort(FortOrders.CS_SUB_MSG_DISTORY_FORT, OnPullDown);
        OnFort(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, OnUpgrade);
        OnFort(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, OnStopUpgrade);
        OnFort(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, SendLevel);
        OnFort(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_ARMIES, SendArmies);
        OnFort(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_LOG_REC, SendLog);
        router.On(AllianceOrders.CS_GUILD_REQUEST_GUILD_BUILD_INFO, (session, _) => SendForts(session));
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => Forts.UpdateFounded(player));
        router.EverySecond(UpdateForts);

        // Handles an order about the fort at a place. Players of other alliances learn nothing about it.
        void OnFort(Order order, Action<Session, Fort> handler) => router.On<MapPoint>(order, (session, place) =>
            {
                if (Forts.At(server.World, place.X, place.Y) is { } fort && Forts.IsOurs(session.Me, fort))
                    handler(session, fort);
                else
                    session.Refuse(FortRules.Gone);
            });
    }

    /// <summary>Finishes work whose time is over, and removes the buildings of dissolved alliances.</summary>
    void UpdateForts(long now)
    {
        foreach (var fort in server.World.All<Fort>().ToList())
            if (Forts.AllianceOf(server.World, fort) is not { } alliance)
                PullDown(fort);
            else if (fort.WorkEnds > 0 && fort.WorkEnds <= now)
                Finish(alliance, fort);
    }

    /// <summary>
    /// Sends the buildings of the player's alliance on the map. For a player without one, the list is empty.
    /// </summary>
    void SendForts(Session session)
    {
        var forts = Alliances.Of(session.Me) is { } alliance ? Forts.Of(server.World, alliance) : [];
        session.Reply(
            AllianceAnswers.SC_GUILD_REQUEST_GUILD_BUILD_INFO,
            new AllianceFortList
            {
                Forts =
                [
                    .. forts.Select(static fort => new AllianceFort
                    {
                        Name = fort.Name,
                        X = fort.X,
                        Y = fort.Y,
                        Level = fort.Level,
                    }),
                ],
            }
        );
    }

    // ---------- building

    void OnBuild(Session session, BuildFort order)
    {
        var (name, x, y) = (order.Name.Trim(), order.X, order.Y);
        if (
            Forts.KindOf(order.Kind) is not { DontShowInTheList: false } kind
            || Forts.LevelOf(order.Kind, 1) is not { } firstLevel
        )
            throw new BadMessage($"alliances can't build {order.Kind}");
        if (Alliances.Of(session.Me) is not { } alliance)
            session.Refuse("AllianceBuildPanel7"); // "Join an alliance first."
        else if (SiteRefusal(session.Me, kind, x, y) is { } refusal)
            session.Refuse(refusal);
        else if (!CanBeCalled(name, kind, x, y))
            session.Refuse(PlayerNames.Missing);
        else if (CountOf(alliance, order.Kind) >= MaxCountOf(alliance, order.Kind))
            session.Refuse(FortRules.HasAllOfKind);
        else if (Pay(session, alliance, fort: null, firstLevel))
            Found(session, alliance, firstLevel, name, x, y);
    }

    /// <summary>Returns the reason why a building can't stand at a place, as a text key, or null if it can.</summary>
    string? SiteRefusal(Player player, AllianceBuildConfig kind, int x, int y)
    {
        if (Sites.FortRefusal(server, player, x, y) is { } refusal)
            return refusal;
        // The sea has no holder, so the player must at least have uncovered this part of the map.
        if (
            BuildSite.IsWater(server.Places.GroundAt(x, y)) != kind.BuildInSea
            || kind.BuildInSea && !Fog.IsExplored(server, player, x, y)
        )
            return "AllianceBuildPanel26"; // "You can't build on this ground."
        return server.Places.ResourceAt(x, y) == kind.Land ? null : kind.NeedRes;
    }

    /// <summary>Returns whether a name is the default one for a place, or one that players can choose.</summary>
    bool CanBeCalled(string name, AllianceBuildConfig kind, int x, int y) =>
        name == PlaceNames.Building(server.Places.AreaAt(x, y).Province, kind.Name)
        || PlayerNames.Fits(name, PlayerNames.LongestFort(GameTables.Setting(PlayerNames.FortSetting)));

    /// <summary>Adds a building to the map, and begins to build it.</summary>
    void Found(Session session, Alliance alliance, GuidBuildLevelConf firstLevel, string name, int x, int y)
    {
        var now = session.Clock.Now;
        var fort = server.World.Add<Fort>(fort =>
        {
            fort.Alliance = alliance.Uid;
            fort.Kind = firstLevel.CityType;
            fort.Name = name;
            fort.Founder = session.Me.Uid;
            fort.X = x;
            fort.Y = y;
        });
        Begin(fort, firstLevel, now);
        Forts.AddToLog(fort, now, Fort_Log_TYPE.FORT_LOG_TYPE_BUILD, session.Me.Name);
        AddToAllianceLog(alliance, AllianceLogEvent.FortBegun, session.Me, fort);
        foreach (var member in Alliances.OnlineMembersOf(server, alliance))
            member.Reply(
                FortAnswers.SC_SUB_MSG_BUILD_FORT,
                new NewFort
                {
                    Name = name,
                    X = x,
                    Y = y,
                    FullWalls = firstLevel.MaxDur,
                    Kind = fort.Kind,
                }
            );
    }

    void AddToAllianceLog(Alliance alliance, AllianceLogEvent what, Player officer, Fort fort) =>
        Alliances.AddToLog(alliance, server.Clock.Now, what, officer.Name, fort.Name, $"{fort.X}", $"{fort.Y}");

    int CountOf(Alliance alliance, CityType type) => Forts.Of(server.World, alliance).Count(fort => fort.Kind == type);

    /// <summary>Returns how many buildings of a type an alliance can have at its level.</summary>
    static int MaxCountOf(Alliance alliance, CityType type) =>
        Alliances.Level(alliance.Level)?.Int($"GuildBuilding_{type:D}") ?? 0;

    void OnUpgrade(Session session, Fort fort)
    {
        if (fort.WorkEnds > 0)
            session.Refuse("Fort_Busy");
        else if (Forts.LevelOf(fort.Kind, fort.Level + 1) is not { } nextLevel)
            session.Refuse("UIFortUpgradeMaxLevel");
        else if (Pay(session, Forts.AllianceOf(server.World, fort)!, fort, nextLevel))
        {
            Begin(fort, nextLevel, session.Clock.Now);
            SendLevel(session, fort);
        }
    }

    void OnStopUpgrade(Session session, Fort fort)
    {
        // A building that isn't finished yet can only be pulled down.
        if (Forts.IsBuilt(fort))
            EndWork(fort);
        SendLevel(session, fort);
    }

    /// <summary>
    /// Pays for work on a fort, if the alliance's level and the era allow it: with the alliance's currency "alliance
    /// orders", with goods from the fort, and with the player's own possessions. If anything is missing, it tells the
    /// player and takes nothing. The client lists the same conditions in FortConditions.
    /// </summary>
    /// <param name="fort">Null for one that has yet to be built.</param>
    static bool Pay(Session session, Alliance alliance, Fort? fort, GuidBuildLevelConf level)
    {
        var goods = fort is null ? [] : level.Goods.ToList();
        if (alliance.Level < level.GuildLevelLimit)
            session.Refuse(FortRules.NeedsAllianceLevel, level.GuildLevelLimit);
        else if (level.FirstEra > Eras.Now(session.World))
            session.Refuse(EraLimits.NeedsLaterEra);
        else if (alliance.Orders < level.Orders)
            session.Refuse(OrderStock.TooSmall);
        else if (goods.Exists(part => Forts.Amount(fort!, part.Kind) < part.Amount))
            session.Refuse(FortRules.NeedsGoods);
        else if (
            Costs.Pay(
                session,
                Costs.OfWork(level.UpgradeResourceConsume, level.UpgradeCapitalConsume, level.ItemConsume)
            )
        )
        {
            alliance.Orders -= level.Orders;
            foreach (var (kind, amount) in goods)
                Forts.Add(fort!, kind, -amount);
            return true;
        }
        return false;
    }

    void Begin(Fort fort, GuidBuildLevelConf level, long now)
    {
        fort.WorkEnds = now + level.LevelUpTime;
        OnWorkChanged(fort);
    }

    /// <summary>Lets an army that has arrived shorten the remaining work.</summary>
    public void Help(Fort fort, Player player, Army army)
    {
        var now = server.Clock.Now;
        var fullTime = Forts.LevelOf(fort.Kind, fort.Level + 1)?.LevelUpTime ?? 0;
        fort.WorkEnds = now + Armies.HelpToBuild(player, army, fort.WorkEnds - now, fullTime);
        OnWorkChanged(fort);
    }

    void Finish(Alliance alliance, Fort fort)
    {
        var isNew = !Forts.IsBuilt(fort);
        fort.Level += 1;
        fort.Damage = 0;
        if (isNew)
            AddCompletionToLogs(alliance, fort);
        News.Tell(server, alliance, "Fort_Done", fort.Name, fort.X, fort.Y, fort.Level);
        foreach (var helper in Builders(fort).Select(static helper => helper.Owner).Distinct().ToList())
            server.Events.Tell(helper, GameEvent.FortRaised, (int)fort.Kind, fort.Level);
        EndWork(fort);
    }

    void AddCompletionToLogs(Alliance alliance, Fort fort)
    {
        var now = server.Clock.Now;
        var founder = server.World.PlayerBy(fort.Founder)?.Name ?? "";
        Forts.AddToLog(fort, now, Fort_Log_TYPE.FORT_LOG_TYPE_FINISH, founder);
        // The text of this entry doesn't use the values 0 and 2, so they are empty.
        Alliances.AddToLog(alliance, now, AllianceLogEvent.FortBuilt, "", fort.Name, "", $"{fort.X}", $"{fort.Y}");
    }

    void EndWork(Fort fort)
    {
        fort.WorkEnds = 0;
        OnWorkChanged(fort);
    }

    /// <summary>Returns the armies that are helping with the work.</summary>
    public List<(Player Owner, Army Army)> Builders(Fort fort) =>
        StandingArmies.BuildersAt(server.World, Forts.PlaceOf(fort));

    void OnPullDown(Session session, Fort fort)
    {
        AddToAllianceLog(Forts.AllianceOf(server.World, fort)!, AllianceLogEvent.FortPulledDown, session.Me, fort);
        PullDown(fort);
    }

    public void PullDown(Fort fort)
    {
        var place = Forts.PlaceOf(fort);
        var alliance = Forts.AllianceOf(server.World, fort);
        server.World.Remove(fort);
        // MapFeature only tells players who see the place. Members can have windows open that show the fort anyway.
        foreach (var member in alliance is null ? [] : Alliances.OnlineMembersOf(server, alliance))
            member.Reply(FortAnswers.SC_SUB_MSG_DESTORY_FORT, new MapPoint { X = place.X, Y = place.Y });
        OnWorkChanged(fort);
        if (alliance is not null)
            server.Rules.Feature<RallyFeature>().OnFortGone(alliance);
    }

    /// <summary>
    /// Destroys a fort after an attack. Its own log is lost with it, so the logs of both alliances say who did it.
    /// </summary>
    public void Fall(Fort fort, Player victor)
    {
        object[] textValues = [victor.Name, fort.Name, fort.X, fort.Y];
        AddToWarLog(Alliances.Of(victor), AllianceLogEvent.FortPulledDown);
        if (Forts.AllianceOf(server.World, fort) is { } loser)
        {
            AddToWarLog(loser, AllianceLogEvent.FortLost);
            News.Tell(server, loser, "AllianceLogType053", textValues); // "{0} has torn down our {1} at ({2},{3})."
        }
        PullDown(fort);

        void AddToWarLog(Alliance? alliance, AllianceLogEvent what)
        {
            if (alliance is not null)
                Alliances.AddToLog(
                    alliance,
                    server.Clock.Now,
                    what,
                    AliLogEventType.War,
                    textValues.Select(static value => $"{value}")
                );
        }
    }

    // ---------- answers

    /// <summary>Updates what the clients of the helpers and the founder show about the work on a fort.</summary>
    void OnWorkChanged(Fort fort)
    {
        foreach (var (_, army) in Builders(fort))
            army.BuildFinishTime = fort.WorkEnds;
        if (server.World.PlayerBy(fort.Founder) is { } founder)
            Forts.UpdateFounded(founder);
    }

    static void SendLevel(Session session, Fort fort) =>
        session.Reply(
            FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO,
            new FortLevel
            {
                WorkEnd = fort.WorkEnds,
                Level = fort.Level,
                Kind = fort.Kind,
            }
        );

    static void SendLog(Session session, Fort fort) =>
        session.Reply(
            SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_LOG_REC,
            new FortLogList
            {
                Entries =
                [
                    .. fort.Log.Select(static entry => new FortLogEntry
                    {
                        What = entry.What,
                        Time = entry.Time,
                        About = entry.About,
                    }),
                ],
            }
        );
}
