using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Medals: those that a player shows work for him. Friends can have them, for a price.</summary>
sealed class MedalFeature(LocalServer server) : IFeature
{
    const int Show = 0, Hide = 1, Give = 2;
    const int Silver = 1, MostShown = 3;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL, Show, (session, args) =>
        {
            if (RowOf(session.Me, args.Text()) is not { } medal || medal.Int("shown") != 0) return;
            if (Shown(session.Me) >= MostShown) session.Refuse("UI_CollectionsFull");
            else Turn(session.Me, medal, 1);
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL, Hide, (session, args) =>
        {
            if (RowOf(session.Me, args.Text()) is { } medal && medal.Int("shown") != 0) Turn(session.Me, medal, 0);
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MEDAL, Give, OnGive);
        router.EveryDay(static player => player.Thing["MedalGiftCount"] = 0);
    }

    /// <summary>What the medals that others can see do for their owner.</summary>
    public static IEnumerable<string> BuffsOf(Player player) => Medals(player).Rows.Where(medal => medal.Int("shown") != 0)
        .Select(medal => GameTables.Get("MedalInfo").Find("ConfigID", medal.Text("config id"))?["buffID"]).OfType<string>();

    public static void Got(Player player, string item)
    {
        if (GameTables.Get("MedalInfo").Find("ConfigID", item) is null) return;
        Medals(player).Add(("config id", item));
        player.Thing["MedalMax"] = MostShown;
    }

    public static void Lost(Player player, string item)
    {
        if (RowOf(player, item) is not { } medal) return;
        Medals(player).Remove(medal);
        player.Thing["MedalCur"] = Shown(player);
    }

    void OnGive(Session session, Args args)
    {
        var (medal, friend, amount) = (args.Text(), args.Text(), args.Int());
        if (amount != 1 || GameTables.Get("Hero").Find("ID", medal) is not { } card || !card.Bool("CanBeGive") || RowOf(session.Me, medal) is null
            || session.World.PlayerBy(friend) is not { } receiver || GameTables.Get("MedalGiftCost").Find("Color", card.Int("Color")) is not { } price) return;
        // He may have ended the friendship meanwhile.
        if (!Acquaintances.Has(session.Me, Acquaintances.Friends, receiver))
        {
            session.Refuse("UIFunc_NoFriend", new WideText(receiver.Name));
            return;
        }
        if (!Purse.PayMoney(session.Me, price.Int("GiftCostTYPE") == Silver ? Purse.Silver : Purse.Copper, price.Long("GiftCost")))
        {
            session.Refuse("UI_CollectionsLessMoney");
            return;
        }
        Bag.Take(session.Me, medal, amount);
        Bag.Add(receiver, medal, amount);
        session.Role["MedalGiftCount"] = session.Role.Int("MedalGiftCount") + amount;
        News.Tell(server, receiver, "UI_CollectionsGiven", session.Me.Name, News.Text(medal));
        News.Tell(server, session.Me, "UI_CollectionsGave", receiver.Name, News.Text(medal));
        // The last one may have been on show.
        server.Rules.BuffsChanged(session.Me);
    }

    void Turn(Player player, Row medal, int shown)
    {
        medal["shown"] = shown;
        player.Thing["MedalCur"] = Shown(player);
        server.Rules.BuffsChanged(player);
    }

    static int Shown(Player player) => Medals(player).Rows.Count(medal => medal.Int("shown") != 0);
    static Table Medals(Player player) => player.Thing.Table("player_medal_rec");
    static Row? RowOf(Player player, string medal) => Medals(player).RowBy("config id", medal);
}
