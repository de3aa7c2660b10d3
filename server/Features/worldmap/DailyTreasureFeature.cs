using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasures around a player's city. Each day the player can have them placed again, once for free and once for money.
/// After they have taken the great treasure, scouts can look for another one.
/// </summary>
sealed class DailyTreasureFeature(LocalServer server) : IFeature
{
    const int FreeLeft = 0;
    const int PaidLeft = 1;
    const string Renewed = "PlayerResCount";
    const string AllTaken = "UI_BigTreasureNoAvailable1";

    TreasureFeature Treasures => server.Rules.Feature<TreasureFeature>();

    public void Register(Router router)
    {
        router.EveryDay(player =>
        {
            foreach (
                var count in (string[])
                    [
                        Renewed,
                        "TreasureRewardCount",
                        "GTRewardCount",
                        "TribeRewardCount",
                        "PTRewardCount",
                        TreasureFeature.DoubleGoods,
                        TreasureFeature.DoubleLessons,
                        TreasureGifts.Springs,
                        TreasureFeature.ChosenX,
                        TreasureFeature.ChosenY,
                    ]
            )
                player.Thing[count] = 0;
            // Others may still have a share in the old treasure, but if the player had to wait for them, there might
            // never be a new one.
            if (Cities.HomeOf(player) is not null && Treasures.GreatFor(player) is null)
                Treasures.FindGreat(player, static () => true);
        });
        router.On(C2S_RESET.CS_SUB_MSG_FREE_RESET, (session, _) =>
            Renew(session, S2C_RESET.SC_SUB_MSG_FREE_RESET, FreeLeft)
        );
        router.On(C2S_RESET.CS_SUB_MSG_RESET, (session, _) => Renew(session, S2C_RESET.SC_SUB_MSG_RESET, PaidLeft));
        router.On(C2S_RESET.Where, (session, args) => Tell(session, args.Text()));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_BIGT_COUNT, (session, _) => TellGreat(session));
        // Without an argument, the player agrees to pay for a search. With one, they only want to find the treasure
        // that the client shows.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH, (session, args) =>
            Search(session, mayPay: args.Left == 0)
        );
    }

    /// <summary>
    /// Sends, for each kind of great treasure, whether one is waiting for the player and whether scouts could find
    /// another one.
    /// </summary>
    void TellGreat(Session session)
    {
        var more = Treasures.HasTakenAllGreat(session.Me) ? 0 : 1;
        foreach (var kind in GameTables.Get("BigTreasureType").Rows)
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_BIGT_COUNT,
                kind.Int("Type"),
                Treasures.GreatFor(session.Me) is { } great && KindOf(great) == kind.Int("Type") ? 1 : 0,
                more
            );
    }

    /// <summary>Sends the place of the player's nearest small treasure of a kind.</summary>
    /// <param name="item">The id of a daily treasure, or empty for any kind.</param>
    void Tell(Session session, string item)
    {
        if (Treasures.ClosestTo(session.Me, item) is { } near)
            session.Reply(S2C_RESET.Where, near.Int("x"), near.Int("y"));
        else
            session.Refuse(RefusalOrNoHome(session, "UI_DailyActivity_None"));
    }

    /// <summary>
    /// Returns why the player has no treasures. They are around the main city, so a player without a place for it has
    /// to find one first.
    /// </summary>
    static string RefusalOrNoHome(Session session, string usual) =>
        Cities.HomeOf(session.Me) is null ? "March_NoHome" : usual;

    static int KindOf(Row great) => TreasureFeature.RowOf(great)!.Int("TreasureType");

    void Renew(Session session, S2C_RESET how, int left)
    {
        var today = (int)server.Clock.LocalTime.TimeOfDay.TotalSeconds;
        var hours = Setting("TreasureActivityTime", ':');
        if (
            Cities.HomeOf(session.Me) is null
            || session.Role.Int(Renewed) != left
            || today < hours[0]
            || today > hours[1]
        )
            session.Refuse(RefusalOrNoHome(session, "UI_DailyActivity_07"));
        else if (how == S2C_RESET.SC_SUB_MSG_FREE_RESET || Costs.Pay(session, Price()))
        {
            session.Role[Renewed] = left + 1;
            Treasures.Renew(session.Me);
            session.Reply(how);
        }

        static (string, long) Price() =>
            Setting("TreasureAcivityCost", ',') is var price ? (Purse.MoneyIds[price[0] - 1], price[1]) : default;
        static int[] Setting(string name, char between) =>
            [.. GameTables.Get("GameConfig").Find("ID", name)!["Value"].Split(between).Select(int.Parse)];
    }

    /// <summary>
    /// Sends the place of the player's great treasure. Only if there is none do scouts look for another, which costs
    /// something.
    /// </summary>
    /// <param name="mayPay">Whether the player has read the price of a search.</param>
    void Search(Session session, bool mayPay)
    {
        var thereIsOne = false;
        if ((Treasures.GreatFor(session.Me) ?? (mayPay ? Treasures.FindGreat(session.Me, Pay) : null)) is { } great)
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_BIGTREASURE_SEARCH,
                great.Int("x"),
                great.Int("y"),
                KindOf(great)
            );
        else if (!mayPay)
        {
            TellGreat(session);
            session.Refuse(Treasures.HasTakenAllGreat(session.Me) ? AllTaken : "UI_Unrefreshed2");
        }
        else if (!thereIsOne)
            session.Refuse(
                RefusalOrNoHome(session, Treasures.HasTakenAllGreat(session.Me) ? AllTaken : "BigTreasure_NothingFound")
            );

        bool Pay()
        {
            thereIsOne = true;
            return Costs.Pay(
                session,
                (ItemIds.AllianceOrder, GameTables.Setting("BigTreasureSearchAlOderNum")),
                ("Copper", GameTables.Setting("BigTreasureSearchCopperNum"))
            );
        }
    }
}
