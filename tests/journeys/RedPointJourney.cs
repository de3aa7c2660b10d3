/*
 * Checks that the client's red points follow the state of the server. Each kind is described by a
 * Case with one action that causes the point and one that removes it; the actions change the
 * server through Server.Loop.Ask, and the test then polls API.RedPoint until the client agrees.
 * The first test runs the cases one by one, then causes them together and compares the points
 * before and after a cut connection. The second follows the point for events, which goes out only
 * after the windows have been looked at and the remaining events are completed on the server.
 */
using Ordovan.GameLogic.RedPoint;
using static Ordovan.GameLogic.RedPoint.RedPointType;

/// <summary>Red points show what is waiting for the player, and disappear once it is done.</summary>
public sealed class RedPointJourney : ServerJourney
{
    const int Done = (int)HeroWelfareState.HERO_WELFARE_STATE_CAN_GET;
    const int Level = 8;
    const BuildType Camp = BuildType.BUILD_TYPE_REDIF_INFANTRY;

    /// <summary>
    /// Each read asks the client anew about the whole enum, so a state that is to be compared later
    /// has to be stored first. The order is that of the enum's values, which makes two results
    /// comparable as sequences.
    /// </summary>
    static RedPointType[] ShownPoints => [.. Enum.GetValues<RedPointType>().Where(API.RedPoint.GetRedResult)];

    /// <summary>A kind of red point, what makes it appear and with which count, and what removes it.</summary>
    sealed record Case(RedPointType Kind, Action<Role, City> Begin, Action<Role, City> End, int Count = 0);

    /// <summary>
    /// The property is looked up by name when the action runs. A count of 0 means that the number
    /// on the point is not checked; 3 for unread battle reports means that the point must show
    /// exactly 3.
    /// </summary>
    static Case Property(RedPointType kind, string name, int on, int off, int count = 0) =>
        new(kind, (lord, _) => lord[name] = on, (lord, _) => lord[name] = off, count);

    /// <summary>
    /// The end clears the whole table and not just the added row, so it also works before the
    /// beginning has run, and a repeated beginning starts from an empty table.
    /// </summary>
    static Case Row(RedPointType kind, string table, params (string, object)[] values) =>
        new(kind, (lord, _) => lord.Table(table).Add(values), (lord, _) => lord.Table(table).Clear());

    /// <summary>Returns a red point that the server switches by a message of its own.</summary>
    Case Notice(RedPointType kind, S2C_NOTIFY_TYPE notice, int count = 0)
    {
        // Single throws unless exactly one client is connected, so a notice case cannot run with a
        // second player online or while the connection is cut.
        void Send(int on) =>
            Server.Sessions.Values.Single().Reply(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_NOTIFY, (int)notice, on, count);
        return new(kind, (_, _) => Send(1), (_, _) => Send(0), count);
    }

    /// <summary>Sets the time at which the training of recruits ends.</summary>
    static void SetEndOfTraining(City city, long until)
    {
        // Reuses the camp's row if there is one, so repeated calls move the end time and don't
        // pile up orders. An end time of 0 has long passed and means finished recruits, while
        // long.MaxValue / 2 is never reached during the test.
        var orders = city.Recruitments;
        (orders.Find(row => row.BuildingType == Camp) ?? orders.Add(new() { BuildingType = Camp, Count = 1 })).EndTime =
            until;
    }

    [Fact]
    public void Each_red_point_shows_and_disappears_with_its_cause()
    {
        BeginNewRole();
        // The city has to be grown before the client enters it, so that the client finds the
        // buildings and resources there from the start.
        GrowCity();
        var gifts = Server.Loop.Ask(() => Server.FoundAlliance("Lions", "Anna").RedPackets);
        Newcomer.EnterCity(Player);
        Player.Wait(2);
        // Values passed to Row and Property are read here, such as the world's day for the order,
        // while the cases with their own lambdas read the clock only when they run.
        var cases = CasesWith(gifts);
        foreach (var (kind, begin, end, count) in cases)
        {
            // Starting with the end gives a known state: a point that is lit for another reason
            // fails here, and cannot pass as the effect of the beginning.
            Change(end);
            Player.Until(() => !API.RedPoint.GetRedResult(kind), $"{kind} is on already");
            Change(begin);
            Player.Until(
                () => API.RedPoint.GetRedResult(kind) && (count == 0 || API.RedPoint.GetRedNum(kind) == count),
                $"{kind} does not show"
            );
            Change(end);
            Player.Until(() => !API.RedPoint.GetRedResult(kind), $"{kind} did not disappear");
        }

        // Two cases write ChallengeFlag, and the later one overwrites the earlier. The points
        // shown now are therefore compared with those after the reconnection, not with the list of
        // cases.
        foreach (var redPoint in cases)
            Change(redPoint.Begin);
        Player.Wait(1.5);
        var shownBefore = ShownPoints;
        // After the cut the client has to build its points again from what the server sends,
        // without the single changes that lit them before.
        Player.Cut();
        Player.Wait(1.5);
        Assert.Equal(shownBefore, ShownPoints);

        void Change(Action<Role, City> change) => Server.Loop.Ask(() => change(Anna.Role, Anna.Own<City>().Single()));
    }

    /// <summary>Fills the plots of the main region with buildings, and gives the player resources.</summary>
    void GrowCity()
    {
        Server.Loop.Ask(() =>
        {
            var lord = Anna.Role;
            var city = Anna.Own<City>().Single();
            GrownCity.Build(city, Level, CityLand.Plots().Where(static plot => plot.AreaID == 1));
            // Placing the buildings only fills the table; the rules are told of each one
            // separately, as if it had just been raised.
            foreach (var building in city.Buildings)
                Server.Rules.BuildingRaised(Anna, building);
            lord.MainCityLevel = Level;
            foreach (var stock in lord.Resources)
                stock.Amount = 1_000_000;
        });
    }

    /// <param name="gifts">The gifts for the player's alliance.</param>
    Case[] CasesWith(Table<StoredRedPacket> gifts) =>
        [
            Row(RED_TYPE_FRIEND, "friend_apply_rec", ("player uid", "x"), ("player name", "Bert")),
            Row(RED_TYPE_WELFARE_ACTIVITY, "herow_type_count_rec", ("task id", 1), ("state", Done)),
            Property(RED_TYPE_BATTLEREPORT, "BattleReportUnreadNums", 3, 0, 3),
            Property(RED_TYPE_CHALLENGEREDPOINT, "GeneralRewardStatus", 1, 0),
            Property(RED_TYPE_CGFOMATION, "ChallengeFlag", ChallengeRules.FlagOf(ChallengeType.CHALLENGE_FORMATION), 0),
            Property(
                RED_TYPE_RANK_FOMATION,
                "ChallengeFlag",
                ChallengeRules.FlagOf(ChallengeType.CHALLENGE_FORMATION_RANK),
                0
            ),
            Property(RED_TYPE_CGGENERAL, "GeneralFinalRound", 10, 0),
            Property(RED_TYPE_TRAINGENERAL, "HeroTrainCount", 7, 8),
            // Explorers are needed for strange places, which appear from the next era on. The current era is about to
            // end.
            new(
                RED_TYPE_WORLD_SIN_SEED,
                (lord, _) =>
                {
                    const int before = Common.Explorers.FirstEra - 1;
                    lord.SingularityCount = 0;
                    // The start is set back by the era's full length, so its time is used up at
                    // this moment. With a length of 100 and a clock at 1000, it would have begun
                    // at 900.
                    Eras.Begin(Server.World, before, Server.Clock.Now - Eras.Row(before)!.MaxTime);
                },
                static (lord, _) => lord.SingularityCount = Common.Explorers.SearchesPerDay
            ),
            new(
                RED_TYPE_HBGIFT,
                (_, _) =>
                    gifts.Add(
                        new()
                        {
                            Gift = "x",
                            Time = Server.Clock.Now,
                            Portions = 4,
                        }
                    ),
                (_, _) => gifts.Clear(),
                1
            ),
            Notice(RED_TYPE_NEW_ERA, S2C_NOTIFY_TYPE.NEW_NOTIFY_NEW_ERA),
            Notice(RED_TYPE_TROOPSREDPOINT, S2C_NOTIFY_TYPE.NEW_NOTIFY_CAPACITY_REWARD_NOT_GET),
            Row(
                RED_TYPE_WELFARE_INVEST,
                "order_rec",
                ("order", "x"),
                ("product", PayOffers.SmallPlan),
                ("delivered", 1),
                ("day", Server.World.Day)
            ),
            new(
                RED_TYPE_INFREDIF,
                static (_, city) => SetEndOfTraining(city, 0),
                static (_, city) => SetEndOfTraining(city, long.MaxValue / 2)
            ),
        ];

    /// <summary>
    /// The red point for events disappears when the player has looked at all of them, and comes back when new ones
    /// begin.
    /// </summary>
    [Fact]
    public void Events_show_a_red_point_until_the_player_has_looked_at_them()
    {
        BeginNewRole();
        // New players don't see the red point until their castle has grown a little.
        Player.Until(
            static () =>
                SceneView.Find("LoadingPanel") is null && API.RedPoint.GetRedResult(RED_TYPE_OPERATIONREDPOINT),
            "No event is waiting"
        );
        // The point is already set in the data here, but the button must not show it yet at the
        // low castle level.
        Assert.Null(SceneView.Find("ActivityButton/RedPoint"));
        Server.Loop.Ask(() => Anna.Role.MainCityLevel = 3);
        Player.Until(
            static () =>
                SceneView.Find("ActivityButton/RedPoint") is not null && SceneView.Find("LoadingPanel") is null,
            "The button has no red point"
        );
        LookAtAllEvents();
        CompleteOtherEvents();
        // Comes after the gifts have been entered as taken, so that the client's request meets the
        // completed state.
        LoginActivityPart.RequestGifts();
        Player.Until(
            static () => !API.RedPoint.GetRedResult(RED_TYPE_OPERATIONREDPOINT),
            "The red point stays although everything was looked at"
        );
        // Imitates a new day without moving the clock: the rounds count as unseen again and the
        // month has one more login.
        Server.Loop.Ask(() =>
        {
            foreach (var round in Anna.Role.Activities)
                round.Seen = false;
            Anna.Role.MonthlyLoginCount += 1;
        });
        Player.Until(
            static () => API.RedPoint.GetRedResult(RED_TYPE_OPERATIONREDPOINT),
            "The red point did not come back on the new day"
        );
    }

    void LookAtAllEvents()
    {
        Player.Tap("ActivityButton");
        Player.Until("OperationActivityPanel");
        foreach (
            var kind in new ActivityKind[]
            {
                ActivityKind.SilverSpent,
                ActivityKind.FightsWon,
                ActivityKind.MinutesOnline,
                ActivityKind.Vitality,
                ActivityKind.MuchVitality,
                ActivityKind.Rename,
            }
        )
        {
            // The service exists only while the panel is open, hence the wait for the panel above.
            // The pause after each selection gives the client time to report it as seen before the
            // next one replaces it.
            API.UIService.Running<OperationActivityService>()!.Select(kind);
            Player.Wait(0.5);
        }
        Player.CloseAllWindows();
    }

    /// <summary>Completes everything else in the window of events that could cause a red point.</summary>
    void CompleteOtherEvents()
    {
        Server.Loop.Ask(() =>
        {
            Anna.Role.PlayerResCount = 2;
            Anna.Role.DoubleSilverCount = 2;
            Anna.Role.ArenaTodayStatus = BattleState.SignedUp;
            Anna.Role.ArenaTomorrowStatus = BattleState.SignedUp;
            Anna.Role.ArenaTodayChallengeCount = 1;
            // Enters each monthly gift as taken, whatever number of logins it needs, so none of
            // them can keep the point lit.
            foreach (var gift in GameTables.Get("LoginReward").Rows.Where(static row => row["Type"] == "Month"))
                Anna.Role.TakenDailyGifts.Add(new() { Id = gift.Int("ID") });
        });
    }
}
