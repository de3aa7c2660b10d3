using System.Globalization;
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>
/// Armies on their way over the map: out to a field, where they fight or stay, and home. A march is a row of its player's table, with its
/// way and the time at each point of it: so it can be called back, and outlives the server.
/// </summary>
sealed class MarchFeature(LocalServer server) : IFeature
{
    const int March = 3, Withdraw = 6, AskWay = 1;
    const int Fight = 0, GoHome = 1, Defend = 2, Sweep = 6;
    const int Idle = 0, Marching = 1, Returning = 2, Defending = 4;
    /// <summary>The same twice: what an army does, and how the march stands.</summary>
    const int ArmyFights = 10, Fighting = 5;
    const int MostPoints = 249;
    const long FightSeconds = 3;

    /// <summary>In stamina, of each hero.</summary>
    static int Price => GameTables.Setting("ArmyCostPower");

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, March, OnMarch);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, Withdraw, (session, args) => OnWithdraw(session, args.Text()));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MARCH, AskWay, SendWay);
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
                foreach (var march in Due(player, now)) Arrive(player, march);
        });
    }

    static List<Row> Due(Player player, long now)
    {
        List<Row>? due = null;
        foreach (var march in player.Thing.Table("march_rec").Rows)
            if (march.Long("arrival") <= now) (due ??= []).Add(march);
        return due ?? [];
    }

    void OnMarch(Session session, Args args)
    {
        var (uid, purpose) = (args.Text(), args.Int());
        if (Armies.Of(session.Me, uid) is not { } army) session.Refuse("UIChooseArmy1");
        else if (purpose == GoHome) CallBack(session, army);
        else if (purpose is not (Fight or Defend or Sweep)) session.Refuse("logic_error", purpose);
        else if (!Armies.IsFree(army)) session.Refuse("UIArmyInBusy");
        else if (Armies.IsHurt(army, session.Clock.Now)) session.Refuse("March_Wounded");
        else if (Armies.StaminaOf(session.Me, army) < Price) session.Refuse("March_Tired");
        else
        {
            args.Int();
            SendOut(session, army, purpose, TargetOf(args));
        }
    }

    /// <summary>The client has reckoned a way too; only where it ends is for the player to say.</summary>
    static (int X, int Y) TargetOf(Args args)
    {
        var (numbers, target) = (args.Int(), (0, 0));
        if (numbers is < 2 or > 2 * MostPoints) throw new BadMessage("a way has two numbers for each of its points");
        for (var i = 0; i < numbers; i += 2) target = (args.Int(), args.Int());
        return target;
    }

    /// <summary>Why an army can't do there what it is sent for; null when it can.</summary>
    string? Refusal(Player player, int purpose, (int X, int Y) target) => purpose switch
    {
        Fight => Fields.Refusal(server, player, target.X, target.Y),
        Sweep => Fields.SweepRefusal(server, player, target.X, target.Y),
        _ => Fields.DefenceRefusal(server, player, target.X, target.Y),
    };

    void SendOut(Session session, Thing army, int purpose, (int X, int Y) target)
    {
        if (Refusal(session.Me, purpose, target) is { } refusal)
        {
            session.Refuse(refusal);
            return;
        }
        var way = server.Roads.Way(session.Me, (army.Int("ReturnX"), army.Int("ReturnZ")), target);
        if (way.Count is < 2 or > MostPoints || way[^1] != target)
        {
            session.Refuse("ChooseArmyPanel_PathBlock");
            return;
        }
        foreach (var hero in Armies.HeroesOf(session.Me, army)) hero["Stamina"] = (float)hero["Stamina"] - Price;
        Begin(session.Me, army, purpose, way);
    }

    void CallBack(Session session, Thing army)
    {
        if (session.Role.Table("march_rec").RowBy("army uid", army.Uid) is not { } march) SendHome(session.Me, army);
        else if (march.Int("sub-state") == Fighting) session.Refuse("UIArmyInBusy");
        else if (march.Int("purpose") != GoHome)
        {
            march.Table.Remove(march);
            Begin(session.Me, army, GoHome, MarchWay.Of(march).BackFrom(session.Clock.Now));
        }
    }

    /// <summary>From where it stands. Land that has closed behind an army doesn't keep it.</summary>
    void SendHome(Player player, Thing army)
    {
        if (Garrisons.Remove(player, army) is not { } place) return;
        var home = (army.Int("ReturnX"), army.Int("ReturnZ"));
        var way = server.Roads.Way(player, place, home);
        Begin(player, army, GoHome, way.Count > 1 && way[^1] == home ? way : [place, home]);
    }

    void OnWithdraw(Session session, string uid)
    {
        if (Armies.Of(session.Me, uid) is { } army) BringHome(session, army);
    }

    /// <summary>An army that comes home or stands somewhere is there at once, but not with everybody.</summary>
    public bool BringHome(Session session, Thing army)
    {
        var march = session.Role.Table("march_rec").RowBy("army uid", army.Uid);
        if (march is not null && march.Int("purpose") != GoHome)
        {
            session.Refuse("UIFormationMsg16");
            return false;
        }
        if (march is null && Garrisons.Remove(session.Me, army) is null) return false;
        march?.Table.Remove(march);
        Armies.Lose(session.Me, army, GameTables.Setting("MarchArmyRetreat"));
        (army["MoveStatus"], army["PredictTime"]) = (Idle, 0L);
        return true;
    }

    void Begin(Player player, Thing army, int purpose, List<(int X, int Y)> points)
    {
        var times = server.Roads.Times(player, points, (float)army["Speed"], server.Clock.Now);
        // Clients walk from one time to a later one.
        for (var i = 1; i < times.Count; i++) times[i] = Math.Max(times[i], times[i - 1] + 1);
        var state = purpose == GoHome ? Returning : Marching;
        (army["MoveStatus"], army["PredictTime"]) = (state, times[^1]);
        player.Thing.Table("march_rec").Add(
            ("army uid", army.Uid),
            ("start tile text", $"{points[0].X},{points[0].Y}"),
            ("target tile text", $"{points[^1].X},{points[^1].Y}"),
            ("purpose", purpose),
            ("owner uid", player.Uid),
            ("main hero config id", army.Text("Config")),
            ("city uid", army.Text("CityUID")),
            ("soldiers", army.Int("TotalCount")),
            ("soldier types text", Armies.TypesOf(player, army)),
            ("march style", player.Thing.Int("MarchStyle")),
            ("sub-state", state),
            ("speed", army["Speed"]),
            ("way", MarchWay.Write(points, times)),
            ("arrival", times[^1]),
            ("against", purpose == GoHome ? "" : Fields.HolderOf(server.World, points[^1].X, points[^1].Y)?.Uid ?? ""));
    }

    void Arrive(Player player, Row march)
    {
        if (Armies.Of(player, march.Text("army uid")) is not { } army)
        {
            march.Table.Remove(march);
            return;
        }
        if (march.Int("purpose") == GoHome)
        {
            march.Table.Remove(march);
            (army["MoveStatus"], army["PredictTime"]) = (Idle, 0L);
            return;
        }
        var (way, now) = (MarchWay.Of(march), server.Clock.Now);
        var place = (way.Stops[^1].X, way.Stops[^1].Y);
        var purpose = march.Int("purpose");
        // Somebody may have been faster.
        var allowed = Refusal(player, purpose, place) is null;
        if (allowed && purpose != Defend && march.Int("sub-state") != Fighting)
        {
            (army["MoveStatus"], march["sub-state"], march["arrival"]) = (ArmyFights, Fighting, now + FightSeconds);
            return;
        }
        march.Table.Remove(march);
        if (allowed && purpose == Defend)
        {
            Garrisons.Add(player, army, place);
            (army["MoveStatus"], army["PredictTime"]) = (Defending, 0L);
            return;
        }
        var fight = new FieldFight(server, player, army, place);
        if (allowed && purpose == Sweep) fight.BeatGuard(holder: null);
        else if (allowed && fight.Take(SendHome)) Fields.Take(server, player, place.X, place.Y);
        Begin(player, army, GoHome, [.. way.Back]);
    }

    /// <summary>Of the player's own marches, and of those that he sees.</summary>
    void SendWay(Session session, Args args)
    {
        var (army, owner) = (args.Text(), args.Text());
        var sees = owner == session.Me.Uid || session.Role.Table("other_march_rec").RowBy("army uid", army) is not null;
        if (!sees || server.World.PlayerBy(owner)?.Thing.Table("march_rec").RowBy("army uid", army) is not { } march) return;
        var way = MarchWay.Of(march).Stops;
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MARCH, [AskWay, army, way.Length, .. way.SelectMany(static stop => new object[] { stop.X, stop.Y, stop.Time })]);
    }
}
