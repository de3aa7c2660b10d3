using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The player's orders for the treasures around their city. Each day they can renew the small ones, once for free and
/// once for money. After they have taken the great one, they can let scouts look for another.
/// </summary>
sealed class DailyTreasureFeature(LocalServer server) : IFeature
{
    TreasureFeature Treasures => server.Rules.Feature<TreasureFeature>();

    public void Register(Router router)
    {
        router.EveryDay(player =>
        {
            ResetCounts(player.Role);
            // Place a new great treasure for a player who has taken their share of yesterday's, even if shares for
            // others are left: nobody may ever come for them.
            if (Cities.HomeOf(player) is not null && Treasures.GreatFor(player) is null)
                Treasures.FindGreat(player, pay: static () => true);
        });
        router.On(C2S_RESET.CS_SUB_MSG_FREE_RESET, (session, _) => OnRenewForFree(session));
        router.On(C2S_RESET.CS_SUB_MSG_RESET, (session, _) => OnRenewForMoney(session));
        router.On<string>(C2S_RESET.Where, SendNearest);
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_BIGT_COUNT, (session, _) => SendGreatTreasures(session));
        // Without an argument, the player agrees to pay for a search. With an argument, they only want to see the great
        // treasure that is already waiting.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH, (session, args) =>
            OnSearch(session, mayPay: args.Left == 0)
        );
    }

    /// <summary>Resets what the player has done with treasures on the day before.</summary>
    static void ResetCounts(Role role)
    {
        role.PlayerResCount = 0;
        foreach (var counter in GreatTreasures.Counters)
            role[counter] = 0;
        role.DoubleSilverCount = 0;
        role.DoubleExpCount = 0;
        role.FountainCount = 0;
        role.FltPosX = 0;
        role.FltPosZ = 0;
    }

    /// <summary>
    /// Sends, for each type of great treasure, whether one is waiting for the player and whether scouts could find
    /// another one.
    /// </summary>
    void SendGreatTreasures(Session session)
    {
        int? waitingType = Treasures.GreatFor(session.Me) is { } treasure ? TreasureFeature.TypeOf(treasure) : null;
        var canFindMore = !Treasures.HasTakenAllGreat(session.Me);
        foreach (var type in GameTables.Get<BigTreasureTypeConfig>().Rows)
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_BIGT_COUNT,
                new GreatTreasureState
                {
                    Type = type.Type,
                    IsThere = waitingType == type.Type,
                    CanFindMore = canFindMore,
                }
            );
    }

    /// <summary>Sends the place of the player's nearest small treasure of a kind.</summary>
    /// <param name="item">The id of a daily treasure, or empty for any kind.</param>
    void SendNearest(Session session, string item)
    {
        if (Treasures.ClosestTo(session.Me, item) is { } treasure)
            session.Reply(S2C_RESET.Where, new MapPoint { X = treasure.X, Y = treasure.Y });
        else
            session.Refuse(RefusalOrNoHome(session, "UI_DailyActivity_None"));
    }

    /// <summary>
    /// Returns the text key that says why no treasure was found. If the main city has no place on the map, this is the
    /// reason, because treasures are placed around it.
    /// </summary>
    /// <param name="refusal">The text key for a player whose main city has a place.</param>
    static string RefusalOrNoHome(Session session, string refusal) =>
        Cities.HomeOf(session.Me) is null ? MarchRefusals.NoHome : refusal;

    // ---------- renewal

    void OnRenewForFree(Session session)
    {
        if (CheckRenewal(session, SmallTreasures.FreshCount.CanFree))
            Renew(session, S2C_RESET.SC_SUB_MSG_FREE_RESET);
    }

    void OnRenewForMoney(Session session)
    {
        if (!CheckRenewal(session, SmallTreasures.FreshCount.CanCost))
            return;
        var (money, amount) = SmallTreasures.ReadPrice(GameTables.TextSetting(SmallTreasures.PriceSetting));
        if (Costs.Pay(session, (Currencies.IdOf(money), amount)))
            Renew(session, S2C_RESET.SC_SUB_MSG_RESET);
    }

    /// <summary>
    /// Returns whether the free renewal or the paid one is possible for the player now. If not, they are told why.
    /// </summary>
    bool CheckRenewal(Session session, SmallTreasures.FreshCount renewal)
    {
        var isPossible =
            Cities.HomeOf(session.Me) is not null
            && renewal
                == SmallTreasures.NextRenewal(
                    session.Role.PlayerResCount,
                    GameTables.TextSetting(SmallTreasures.HoursSetting),
                    (int)server.Clock.LocalTime.TimeOfDay.TotalSeconds
                );
        if (!isPossible)
            session.Refuse(RefusalOrNoHome(session, "UI_DailyActivity_07")); // "They have been moved twice today…"
        return isPossible;
    }

    void Renew(Session session, S2C_RESET answer)
    {
        session.Role.PlayerResCount += 1;
        Treasures.Renew(session.Me);
        session.Reply(answer);
    }

    // ---------- great treasures

    /// <summary>
    /// Sends the place of the player's great treasure. If there is none, scouts look for another one, and the player
    /// has to pay them.
    /// </summary>
    /// <param name="mayPay">Whether the player has agreed to pay for a search. Otherwise scouts don't look for another
    /// treasure.</param>
    void OnSearch(Session session, bool mayPay)
    {
        if (Treasures.GreatFor(session.Me) is { } treasure)
            SendPlace(session, treasure);
        else if (mayPay)
            LetScoutsSearch(session);
        else
        {
            SendGreatTreasures(session);
            session.Refuse(
                Treasures.HasTakenAllGreat(session.Me) ? GreatTreasures.NoSharesLeft : GreatTreasures.NoneWaiting
            );
        }
    }

    void LetScoutsSearch(Session session)
    {
        var wasAskedToPay = false;
        if (Treasures.FindGreat(session.Me, Pay) is { } treasure)
            SendPlace(session, treasure);
        // If the player couldn't pay, they have already been told what is missing.
        else if (!wasAskedToPay)
            session.Refuse(
                RefusalOrNoHome(
                    session,
                    Treasures.HasTakenAllGreat(session.Me) ? GreatTreasures.NoSharesLeft : "BigTreasure_NothingFound"
                )
            );

        bool Pay()
        {
            wasAskedToPay = true;
            return Costs.Pay(
                session,
                (ItemIds.AllianceOrder, GameTables.Setting(GreatTreasures.OrdersForSearchSetting)),
                (Currencies.Copper, GameTables.Setting(GreatTreasures.CopperForSearchSetting))
            );
        }
    }

    static void SendPlace(Session session, Treasure greatTreasure) =>
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_BIGTREASURE_SEARCH,
            new GreatTreasurePlace
            {
                X = greatTreasure.X,
                Y = greatTreasure.Y,
                Type = TreasureFeature.TypeOf(greatTreasure),
            }
        );
}
