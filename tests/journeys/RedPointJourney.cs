using Ordovan.GameLogic.RedPoint;
using static Ordovan.GameLogic.RedPoint.RedPointType;

/// <summary>What waits for the player shows, and goes when he has seen to it.</summary>
public sealed class RedPointJourney : ServerJourney
{
    const int Camp = 2, Done = 2, Level = 8;

    static RedPointType[] On => [.. Enum.GetValues<RedPointType>().Where(API.RedPoint.GetRedResult)];

    T Ask<T>(Func<Server.World.Player, T> question) => Server.Loop.Ask(() => question(Server.World.PlayerNamed("Anna")!));

    /// <summary>A kind, what makes it wait on the server and how many that are, and what ends it.</summary>
    sealed record Case(RedPointType Kind, Action<Thing, Thing> Begin, Action<Thing, Thing> End, int Count = 0);

    static Case Property(RedPointType kind, string name, int on, int off, int count = 0) => new(kind, (lord, _) => lord[name] = on, (lord, _) => lord[name] = off, count);

    static Case Row(RedPointType kind, string table, params (string, object)[] values) =>
        new(kind, (lord, _) => lord.Table(table).Add(values), (lord, _) => lord.Table(table).Clear());

    /// <summary>What the server says by itself.</summary>
    Case Notice(RedPointType kind, S2C_NOTIFY_TYPE what, int count = 0)
    {
        void Say(int on) => Server.Sessions.Values.Single().Reply(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY, (int)what, on, count);
        return new(kind, (_, _) => Say(1), (_, _) => Say(0), count);
    }

    /// <summary>Recruits are trained until then.</summary>
    static void Order(Thing city, long until)
    {
        var orders = city.Table("BuildingRecruitRec");
        (orders.RowBy("building type", Camp) ?? orders.Add(("building type", Camp), ("count", 1)))["end time"] = until;
    }

    [Fact]
    public void Each_kind_comes_and_goes_with_what_it_stands_for()
    {
        BeginNewRole();
        Ask(player =>
        {
            // A building of each kind, and full stores.
            var (lord, city) = (player.Thing, player.Own(Schema.CityOwner).Single());
            foreach (var plot in GameTables.Get("InnerCityChunk").Rows.Where(static plot => plot.Int("AreaID") == 1))
            {
                var row = city.Table("BuildingIndexRec").RowBy("chunk id", plot.Int("ChunkID"))
                    ?? city.Table("BuildingIndexRec").Add(("chunk id", plot.Int("ChunkID")), ("area id", 1), ("building type", int.Parse(plot.List("BuildTypeList")[0])));
                row["level"] = Level;
                Server.Rules.BuildingRaised(player, row);
            }
            lord["MainCityLevel"] = Level;
            foreach (var stock in lord.Table("resource_rec").Rows) stock["amount"] = 1_000_000;
            return true;
        });
        Newcomer.EnterCity(Player);
        Player.Wait(2);
        Console.WriteLine("at first: " + string.Join(' ', On));
        Case[] cases =
        [
            Row(RED_TYPE_FRIEND, "friend_apply_rec", ("player uid", "x"), ("player name", "Bert")),
            Row(RED_TYPE_WELFARE_ACTIVITY, "herow_type_count_rec", ("task id", 1), ("state", Done)),
            Property(RED_TYPE_BATTLEREPORT, "BattleReportUnreadNums", 3, 0, 3),
            Property(RED_TYPE_CHALLENGEREDPOINT, "GeneralRewardStatus", 1, 0),
            Property(RED_TYPE_CGFOMATION, "ChallengeFlag", 1 << 1, 0),
            Property(RED_TYPE_RANK_FOMATION, "ChallengeFlag", 1 << 5, 0),
            Property(RED_TYPE_TRAINGENERAL, "HeroTrainCount", 7, 8),
            Notice(RED_TYPE_HBGIFT, S2C_NOTIFY_TYPE.NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET, 4),
            Notice(RED_TYPE_NEW_ERA, S2C_NOTIFY_TYPE.NEW_NOTIFY_NEW_ERA),
            Notice(RED_TYPE_TROOPSREDPOINT, S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET),
            Notice(RED_TYPE_WELFARE_INVEST, S2C_NOTIFY_TYPE.NEW_NOTIFY_WELFARE_INVEST),
            new(RED_TYPE_INFREDIF, static (_, city) => Order(city, 0), static (_, city) => Order(city, long.MaxValue / 2)),
        ];
        foreach (var (kind, begin, end, count) in cases)
        {
            Change(end);
            Player.Until(() => !API.RedPoint.GetRedResult(kind), $"{kind} stays");
            Change(begin);
            Player.Until(() => API.RedPoint.GetRedResult(kind) && (count == 0 || API.RedPoint.GetRedNum(kind) == count), $"{kind} does not show");
            Change(end);
            Player.Until(() => !API.RedPoint.GetRedResult(kind), $"{kind} does not go");
        }

        foreach (var one in cases) Change(one.Begin);
        Player.Wait(1.5);
        var before = On;
        Player.Cut();
        Player.Wait(1.5);
        Assert.Equal(before, On);

        void Change(Action<Thing, Thing> change) => Ask(player =>
        {
            change(player.Thing, player.Own(Schema.CityOwner).Single());
            return true;
        });
    }
}
