/*
 * Shows an alliance its treasure hunts and starts new ones. SendState reports the counts, limits
 * and conditions, while OnHunt checks the same counts, takes the payment, records the hunt and
 * then has PlaceTreasuresFor serve each member in turn. The counts are kept in the alliance with
 * the day and week they belong to, and both paths read them through CountsOf.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasure hunts of alliances. An alliance pays for one with its alliance orders, and treasures appear near the city
/// of each member.
/// </summary>
sealed class AllianceHuntFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// Both limits apply together: three days with two hunts each use up the week.
    /// </summary>
    const int MaxPerDay = 2;
    const int MaxPerWeek = 6;

    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD,
            new Order(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE)
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA, (session, _) => SendState(session));
        router.On<int>(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE, OnHunt);
    }

    /// <summary>Returns how many hunts the alliance has had today and this week.</summary>
    public static (int Today, int Week) CountsOf(Alliance alliance, GameWorld world)
    {
        // A count from another day or week reads as 0, so nothing has to reset it. With 2 hunts
        // stored for day 11, day 12 starts at 0, while the week's count stays until the week
        // changes. Read the counts through this method, not from the fields.
        var isToday = alliance.HuntDay == world.Day;
        var isThisWeek = alliance.HuntWeek == world.Week;
        return (isToday ? alliance.HuntsToday : 0, isThisWeek ? alliance.HuntsOfTheWeek : 0);
    }

    void SendState(Session session)
    {
        if (Alliances.Of(session.Me) is not { } alliance)
            return;
        var (today, week) = CountsOf(alliance, server.World);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_TRE_DATA,
            new TreasureHuntState
            {
                FamousCities = FamousCities.Of(alliance).Count,
                Today = today,
                MostPerDay = MaxPerDay,
                Week = week,
                MostPerWeek = MaxPerWeek,
                Orders = alliance.Orders,
            }
        );
    }

    /// <summary>
    /// An unknown hunt or a player without an alliance is ignored silently. Payment is the last
    /// condition, so a hunt refused by an earlier one costs no orders.
    /// </summary>
    void OnHunt(Session session, int id)
    {
        if (
            GameTables.Get<GuildFindTreConfig>().Find(id) is not { } hunt
            || Alliances.Of(session.Me) is not { } alliance
        )
            return;
        var (today, week) = CountsOf(alliance, server.World);
        var price = hunt.NeedGuildOrder;
        var firstEra = TreasureHunts.FirstEra(session.Role.WorldType);
        if (Eras.Now(server.World) < firstEra)
            session.Refuse(TreasureHunts.NeedsEra, Eras.Row(firstEra)?.AgeName ?? "");
        else if (today >= MaxPerDay || week >= MaxPerWeek)
            session.Refuse(TreasureHunts.NoneLeft);
        else if (FamousCities.Of(alliance).Count < hunt.SCiytCount)
            session.Refuse("TreasurePanel_Cities", hunt.SCiytCount);
        else if (Alliances.PayOrders(session, alliance, price))
        {
            // The day and its count must be written together, as must the week and its count. They
            // start from the values of CountsOf, so the first hunt of a new day stores 1, whatever
            // the old count was.
            alliance.HuntDay = server.World.Day;
            alliance.HuntsToday = today + 1;
            alliance.HuntWeek = server.World.Week;
            alliance.HuntsOfTheWeek = week + 1;
            Alliances.AddToLog(alliance, server.Clock.Now, AllianceLogEvent.OrdersSpent, session.Me.Name, $"{price}");
            foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
                PlaceTreasuresFor(member, session.Me, hunt);
            // The message about alliance orders also updates the number of hunts in the open windows.
            server.Rules.Feature<AllianceUpdateFeature>().SendOrders(alliance);
        }
    }

    /// <summary>
    /// Places treasures near a member's city. The member gets a mail with a link, and also a message if they are
    /// online.
    /// </summary>
    void PlaceTreasuresFor(Player member, Player officer, GuildFindTreConfig hunt)
    {
        // PlaceOnce may find no place, and OfType drops those empty results. If one of three finds
        // has none, the member is told of 2 treasures. The name of a find must be a whole number,
        // as it is parsed into one.
        var places = hunt
            .Finds.Select(find =>
                server.Rules.Feature<TreasureFeature>().PlaceOnce(member, int.Parse(find.Name), (int)find.Value)
            )
            .OfType<(int X, int Y)>()
            .ToList();
        // Without treasures or a home city there is nothing to report. MinBy below also needs at
        // least one place, since it throws on an empty list of tuples.
        if (places.Count == 0 || Cities.HomeOf(member) is not { } home)
            return;
        // The message links to only one treasure, the one nearest to the member's city, but gives
        // the number of all.
        var (x, y) = places.MinBy(place => TradeHouses.Distance(place, home));
        object[] values = [officer.Name, places.Count, x, y];
        News.TellIfOnline(server, member, "TreasurePanel_Found", values);
        Mails.SendToMember(member, "UIAlliance_Treasure", News.Write("TreasurePanel_Found", values), server.Clock.Now);
    }
}
