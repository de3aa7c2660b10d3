using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Estates: players build on their land, and can raise or give up what stands there. Clients learn of changes only from
/// the record.
/// </summary>
sealed class EstateFeature(LocalServer server) : IFeature
{
    const int Rising = (int)BuildingState.Building;
    const int Stands = (int)BuildingState.Normal;
    const int Growing = (int)BuildingState.Upgrading;
    const int Yes = 1;
    const long GivingUpSeconds = 3600;
    const long Never = 0;

    public void Register(Router router)
    {
        router.On(EstateOrders.CS_PSBUILDING_BUILD, (session, args) =>
            OnBuild(session, args.Int(), args.Int(), args.Text(), args.Int())
        );
        On(EstateOrders.CS_PSBUILDING_LEVEL_UP, OnRaise);
        On(EstateOrders.CS_PSBUILDING_CANCEL_LEVELUP, OnStop);
        On(EstateOrders.CS_PSBUILDING_DISTORY, (session, building) =>
            Leave(building, session.Clock.Now + GivingUpSeconds)
        );
        On(EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, (_, building) => Leave(building, Never));
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                for (var i = Estates.Of(player).Count - 1; i >= 0; i--)
                    Advance(player, Estates.Of(player)[i], now);
        });

        void On(Order what, Action<Session, Row> act) => router.On(what, (session, args) =>
            {
                if (Estates.At(session.Me, args.Int(), args.Int()) is { } building && !Estates.IsLent(building))
                    act(session, building);
                else
                    session.Refuse("UIEstate_Gone");
            });
    }

    void OnBuild(Session session, int x, int y, string name, int type)
    {
        if (Estates.KindOf(type) is not { Inner: [var lowest, ..] } kind || kind.Int("DontShowInTheList") == Yes)
            throw new BadMessage($"nobody builds a {type}");
        var land = Fields.At(server, x, y);
        var resource = land?.Int("ResType") ?? 0;
        var level = land?.Int("ResLevel") ?? 0;
        var step = Estates.StepOf(kind, EstateRules.FirstLevel(level, lowest.Int("Level")));
        var named = name != kind["Name"];
        if (Eras.Now(server.World) == 0)
            session.Refuse("UIEstate_Peace");
        else if (Sites.EstateRefusal(server, session.Me, x, y) is { } obstacle)
            session.Refuse(obstacle);
        else if (kind.Int("BuildGridType") != resource || !EstateRules.IsSite(resource, level) || step is null)
            session.Refuse("UIEstate_WrongLand");
        else if (named && (kind.Int("CanChangeName") != Yes || !PlayerNames.Fits(name, PlayerNames.LongestEstate)))
            session.Refuse("ErrorCode21109");
        else if (CountOf(session.Me, kind) >= MostOf(session.Me, kind))
            session.Refuse("UIEstate_Enough");
        else if (Begin(session, step))
        {
            Estates.Add(session.Me, x, y, type, name, session.Clock.Now + step.Long("UpgradeTime"));
            // The player may have been about to give up this field.
            Fields.RowOf(session.Me, x, y)!["abandon time"] = Never;
            Show(x, y);
        }
    }

    void OnRaise(Session session, Row building)
    {
        var kind = Estates.KindOf(building.Int("type"))!;
        if (building.Int("state") != Stands || building.Long("abandon time") > Never)
            session.Refuse("UIEstate_Busy");
        else if (kind.Int("CanLevelUp") != Yes || Estates.StepOf(kind, building.Int("level") + 1) is not { } step)
            session.Refuse("UIBuildMaxLevel");
        else if (Begin(session, step))
        {
            building["state"] = Growing;
            building["upgrade end"] = session.Clock.Now + step.Long("UpgradeTime");
            Show(building);
        }
    }

    /// <summary>Cancels building work and refunds half of its cost.</summary>
    void OnStop(Session session, Row building)
    {
        if (building.Int("state") == Stands)
            return;
        foreach (var (id, count) in CostOf(NextOf(building)))
            if (count / 2 > 0)
                Costs.Return(session.Me, id, count / 2);
        var isNew = building.Int("state") == Rising;
        Rest(building);
        if (isNew)
            Fall(session.Me, building);
    }

    /// <summary>Marks a building as standing, with no work on it.</summary>
    void Rest(Row building)
    {
        building["state"] = Stands;
        building["finish time"] = Never;
        building["upgrade end"] = Never;
        Show(building);
    }

    void Fall(Player player, Row building)
    {
        var (x, y) = Estates.PlaceOf(building);
        Estates.RemoveBuilding(server, player, x, y);
    }

    void Leave(Row building, long end)
    {
        if (building.Long("abandon time") > Never == end > Never)
            return;
        building["abandon time"] = end;
        Show(building);
    }

    void Advance(Player player, Row building, long now)
    {
        if (IsOver("abandon time") || IsOver("occupation end"))
        {
            Rest(building);
            Fall(player, building);
            return;
        }
        if (
            building.Int("state") != Stands
            && Math.Max(building.Long("finish time"), building.Long("upgrade end")) <= now
        )
        {
            building["level"] = NextOf(building).Int("Level");
            Rest(building);
            var (x, y) = Estates.PlaceOf(building);
            Estates.UpdateYield(server, player, x, y);
            // The name is a text key, unless the player has given the building a name of their own.
            var name = building.Text("name");
            News.Tell(
                server,
                player,
                "Fort_Done",
                name == Estates.KindOf(building.Int("type"))!["Name"] ? News.Text(name) : name,
                x,
                y,
                building["level"]
            );
        }
        CountBuilders(building);

        bool IsOver(string end) => building.Long(end) is > Never and var gone && gone <= now;
    }

    /// <summary>
    /// Returns the reason why a player's armies can't help to build at a place, as a text key, or null if they can.
    /// </summary>
    public string? HelpRefusal(Player player, int x, int y)
    {
        // If nobody holds the land any more, its building is gone, too.
        if (Fields.HolderOf(server.World, x, y) is not { } lord)
            return "Fort_Gone";
        if (!Targets.AreAllies(lord, player))
            return "March_Foreign";
        return Estates.At(lord, x, y) is { } building && building.Int("state") != Stands ? null : "Fort_NoWork";
    }

    /// <summary>
    /// Lets an army that has arrived shorten the remaining work. If enough armies are helping already, it makes no
    /// difference.
    /// </summary>
    public void Help(int x, int y, Player player, Thing army)
    {
        if (Fields.HolderOf(server.World, x, y) is not { } lord || Estates.At(lord, x, y) is not { } building)
            return;
        if (Garrisons.At(server.World, (x, y)).Count <= Estates.KindOf(building.Int("type"))!.Int("MaxBuildArmy"))
        {
            var end = building.Int("state") == Rising ? "finish time" : "upgrade end";
            var now = server.Clock.Now;
            building[end] =
                now + Armies.HelpToBuild(player, army, building.Long(end) - now, NextOf(building).Long("UpgradeTime"));
        }
        Show(building);
    }

    /// <summary>Updates the number of armies at work on a building, which the map shows.</summary>
    void CountBuilders(Row building)
    {
        var most = Estates.KindOf(building.Int("type"))?.Int("MaxBuildArmy") ?? 0;
        var hands =
            building.Int("state") == Stands
                ? 0
                : Math.Min(most, Garrisons.At(server.World, Estates.PlaceOf(building)).Count);
        if (building.Int("armies") == hands)
            return;
        building["army maximum"] = most;
        building["armies"] = hands;
        Show(building);
    }

    /// <summary>Returns the values of the level that is being built.</summary>
    PlainRow NextOf(Row building)
    {
        var (x, y) = Estates.PlaceOf(building);
        var kind = Estates.KindOf(building.Int("type"))!;
        var level = building.Int("level") is > 0 and var stands
            ? stands + 1
            : EstateRules.FirstLevel(Fields.At(server, x, y)?.Int("ResLevel") ?? 0, kind.Inner[0].Int("Level"));
        return Estates.StepOf(kind, level)!;
    }

    static bool Begin(Session session, PlainRow step)
    {
        if (session.Role.Int("MainCityLevel") >= step.Int("NeedCastleLevel"))
            return Costs.Pay(session, CostOf(step));
        session.Refuse("PersonBuilding17", step.Int("NeedCastleLevel"));
        return false;
    }

    static IEnumerable<(string Id, long Count)> CostOf(PlainRow step) =>
        [
            .. step.Pairs("UpgradeResourceConsume")
                .Select(static part => (Purse.ResourceIds[int.Parse(part.Name) - 1], part.Value)),
            .. step.Pairs("UpgradeCapitalConsume")
                .Select(static part => (Purse.MoneyIds[int.Parse(part.Name) - 1], part.Value)),
            .. step.Pairs("ItemConsume"),
        ];

    static int CountOf(Player player, PlainRow kind) =>
        Estates
            .Of(player)
            .Count(building => Estates.KindOf(building.Int("type"))?["BuildingType"] == kind["BuildingType"]);

    static int MostOf(Player player, PlainRow kind) =>
        GameTables.Get("BuildCount").Find("BuildingType", kind["BuildingType"]) is not { } row
            ? int.MaxValue
            : EstateRules.Allowed(
                row.Int("BaseCount")
                    + (int)
                        row.Pairs("NewWorldAdd")
                            .FirstOrDefault(world => world.Name == player.Thing.Int("WorldType").ToString())
                            .Value,
                row.Float("AdvLevel"),
                row.Float("AdvNobility"),
                player.Thing.Int("Level"),
                player.Thing.Int("PlayerNobility")
            );

    /// <summary>
    /// Updates a building on the map. The map contains only what everybody may know, and makes the owner's client read
    /// the rest again. Armies that help to build show how long the work still takes.
    /// </summary>
    void Show(Row building)
    {
        var (x, y) = Estates.PlaceOf(building);
        var end =
            building.Int("state") == Stands
                ? Never
                : Math.Max(building.Long("finish time"), building.Long("upgrade end"));
        foreach (var (owner, army) in Garrisons.At(server.World, (x, y)))
            if (Garrisons.Of(owner, army)!.Int("purpose") == March.Build)
                army["BuildFinishTime"] = end;
        Show(x, y);
    }

    void Show(int x, int y) => server.Rules.Feature<MapFeature>().MarkChanged(x, y);
}
