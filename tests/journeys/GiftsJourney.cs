using Server.Features;

/// <summary>
/// What a player gets besides the ordinary work: treasures of the day, activities, lucky wheels and exchanges.
/// </summary>
public sealed class GiftsJourney : ServerJourney
{
    const int Silver = 2;

    T Ask<T>(Func<Server.World.Player, T> question) => Server.Loop.Ask(() => question(Server.World.Players.Single()));

    void Ask(Action<Server.World.Player> change) => Server.Loop.Ask(() => change(Server.World.Players.Single()));

    long Money(int kind) => Ask(player => Purse.Money(player, kind).Long("value"));

    [Fact]
    public void Treasures_can_be_shuffled_and_activities_bring_rewards()
    {
        BeginNewRole();
        Player.Wait(2);
        API.UIService.Open<OperationActivityService>(VarStores.Of(ACT_DYNAMIC_TYPE.TreasureWelfare));
        Player.Until("TreasurePart/BtnFree");
        Player.Wait(1);
        Picture("treasures");
        var places = Places();
        Player.Tap("TreasurePart/BtnFree");
        Player.Until("TreasurePart/BtnCost");
        Assert.NotEqual(places, Places());
        Player.Wait(1);
        Player.Do("key escape");
        Player.Wait(0.5);
        Player.Tap("TreasurePart/BtnCost");
        Player.Until("TreasurePart/Notice");
        Player.Wait(1);
        Player.Do("key escape");

        // The player has taken a share of the great treasure. Scouts find another one, which costs alliance orders and
        // copper.
        const string order = "AllianceOrder";
        var vault = Ask(player =>
        {
            global::Server.Holdings.Bag.Add(player, order, 6);
            Purse.GiveMoney(player, 1, 5000);
            var great = Server
                .World.Only("frontier")
                .Table("treasure_rec")
                .Rows.Single(static row => row.Int("level") == 0);
            great["taken"] = player.Uid + ",";
            return great;
        });
        API.UIService.Running<OperationActivityService>()!.SelectIndex(ACT_DYNAMIC_TYPE.BigTreasureWelfare);
        Player.Until("BigTreasurePart/BtnSearch");
        Player.Tap("BigTreasurePart/BtnSearch");
        Player.Until("BigTreasureSearchPanel/sure");
        Player.Wait(1);
        Player.Tap("BigTreasureSearchPanel/sure");
        Player.Until(() => Bag(order) == 1, "The scouts did not set out");
        Assert.Equal("", Server.Loop.Ask(() => vault.Text("taken")));
        Player.Wait(1);
        Picture("treasure-found");
        Player.Do("key escape");
        Player.Wait(0.5);

        API.UIService.Running<OperationActivityService>()!.SelectIndex(ACT_DYNAMIC_TYPE.OperationActivity);
        Player.Until("OperateActivityLoopScrollItem/BtnBuy");
        Player.Wait(1);
        Picture("stall");
        var silver = Money(Silver);
        Player.Tap("1141,392");
        Player.Wait(1);
        Player.Tap("556,477");
        Player.Until(() => Money(Silver) == silver - 104, "Nothing was bought");
        Player.Wait(3);
        Picture("stall-sold");

        // After a reconnect, the player must still have the reward, and only once.
        Ask(player =>
        {
            for (var i = 0; i < 3; i++)
                Server.Events.Tell(player, global::Server.GameEvent.FightWon);
        });
        Player.Wait(1);
        API.UIService.Running<OperationActivityService>()!.SelectIndex(ACT_DYNAMIC_TYPE.DYNAMIC_ACT_TYPE_BATTLE);
        Player.Until("ActivityMenuLoopScrollItem/BtnActivity/imgSelected");
        Player.Until("ActivityDetailLoopScrollItem/BtnGo");
        Player.Wait(1);
        Picture("activity");
        var copper = Money(1);
        Player.Tap("1136,348");
        Player.Until(() => Money(1) == copper + 1000, "The reward did not arrive");
        Player.Cut(static () => { });
        Player.Wait(2);
        Picture("activity-taken");
        Assert.Equal(copper + 1000, Money(1));
    }

    /// <summary>The wheel turns for a ticket, and then for silver. The needle must stop at the prize.</summary>
    [Fact]
    public void A_wheel_turns_for_a_ticket_and_for_silver()
    {
        const string ticket = "Packet001";
        BeginNewRole();
        Ask(player =>
        {
            global::Server.Holdings.Bag.Add(player, ticket, 1 - global::Server.Holdings.Bag.Count(player, ticket));
            Purse.GiveMoney(player, Silver, 100 - Purse.Money(player, Silver).Long("value"));
        });
        Player.Wait(2);
        API.UIService.Open<ItemUsePanelService>(
            new ItemUsePanelService.Arguments(API.DataService.Get<MaterialInfoService>()!.GetMaterialCard(ticket))
        );
        Player.Until("ItemUsePanel/OnlyOne/BtnLeft");
        Player.Wait(0.6);
        Player.Tap("ItemUsePanel/OnlyOne/BtnLeft");
        Player.Until("Wheel/Page/BtnGo");
        Player.Wait(1);
        Picture("wheel");
        Player.Tap("Wheel/Circle/Item10/item/imgBg");
        Player.Until("RewardReview/Frame");
        Player.Wait(0.5);
        Assert.Null(SceneView.Find("MessagePanel"));
        Picture("wheel-place");
        Player.Do("key escape");
        Player.Wait(0.5);
        var place = -1;
        void Hear(VarStore args) => place = args.GetInt(7);
        API.Recived.RegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER, Hear);
        Player.Tap("Wheel/Page/BtnGo");
        Player.Until(() => Bag(ticket) == 0, "No ticket was spent");
        Player.Wait(5);
        API.Recived.UnRegistCustomCallback(ServerMsgDefine.SERVER_CUSTOMMSG_ITEM_CONTAINER, Hear);
        var needle = SceneView.Find("Wheel/Circle/Arrow")!.Transform;
        var prize = SceneView.Find($"Wheel/Circle/Item{place + 1}")!.Transform;
        Assert.True(
            System.Numerics.Vector3.Dot(
                System.Numerics.Vector3.Transform(System.Numerics.Vector3.UnitY, needle.Rotation),
                System.Numerics.Vector3.Normalize(prize.Position - needle.Position)
            ) > 0.99f,
            $"The needle misses place {place}"
        );
        Player.Until(static () => SceneView.Find("RewardPanel") is null, "The reward window did not close");
        PutHeroAside();
        Player.Wait(1);
        Picture("wheel-rests");
        // One more draw can be bought. A player who leaves before the needle stops gets the prize all the same.
        Player.Until("Wheel/Page/BuyLastNum");
        Player.Tap("Wheel/Page/BtnGo");
        Player.Wait(1);
        Assert.Equal(0, Ask(static player => player.Thing.Table("lottery_buy_count_rec").Rows.Count)); // a question comes first
        Player.Tap("MessagePanel/hideNode/Bg/Yes");
        Player.Until(
            () => Ask(static player => player.Thing.Table("lottery_buy_count_rec").Rows.Count) == 1,
            "No draw was bought"
        );
        Player.Cut(static () => { });
        Player.Wait(2);
        Assert.Equal(1, Ask(static player => player.Thing.Table("lottery_buy_count_rec").Rows.Single().Int("times")));
        Picture("wheel-back");

        // With many tickets, the wheel keeps turning by itself until the player stops it.
        Ask(player => global::Server.Holdings.Bag.Add(player, ticket, 120));
        Player.Until("Wheel/Page/AutoBtnGo");
        Player.Wait(5);
        PutHeroAside();
        Player.Tap("Wheel/Page/AutoBtnGo");
        Player.Wait(1);
        Player.Tap("556,477");
        Player.Until(() => Bag(ticket) < 117, "The wheel did not keep turning");
        Picture("wheel-goes-on");
        Player.Tap("Wheel/Circle/Skip");
        Player.Wait(1);
        var left = Bag(ticket);
        Player.Wait(5);
        Assert.Equal(left, Bag(ticket));

        // The wheel uses up the tickets, and buys no draws after the last one. Without any ticket, it first tells the
        // price of the draws.
        Ask(player =>
        {
            global::Server.Holdings.Bag.Take(player, ticket, global::Server.Holdings.Bag.Count(player, ticket) - 2);
            Purse.GiveMoney(player, Silver, 6000);
        });
        PutHeroAside();
        Many();
        Player.Until(() => Bag(ticket) == 0, "The wheel stopped before all tickets were spent");
        Player.Wait(6);
        PutHeroAside();
        Assert.Equal(1, Ask(Bought));
        Many();
        Player.Until(() => Ask(Bought) == 5, "The draws were not bought");

        static int Bought(Server.World.Player player) =>
            player.Thing.Table("lottery_buy_count_rec").Rows.Single().Int("times");

        void Many()
        {
            Player.Until("Wheel/Page/AutoBtnGo");
            Player.Wait(1);
            Player.Tap("Wheel/Page/AutoBtnGo");
            Player.Wait(1);
            Picture($"wheel-many-{Bag(ticket)}");
            Player.Tap("MessagePanel/hideNode/Bg/Yes");
        }

        // Closes the window of a hero, in case the wheel has brought one.
        void PutHeroAside()
        {
            if (SceneView.Find("GetHeroCradPanel") is null)
                return;
            Player.Do("key escape");
            Player.Until(static () => SceneView.Find("GetHeroCradPanel") is null, "The hero's window did not close");
        }
    }

    /// <summary>
    /// Collects three gifts in the welfare window: a pack for a hero task, copper for exchanged items, and a letter for
    /// a code word.
    /// </summary>
    [Fact]
    public void Gifts_can_be_collected_in_the_welfare_window()
    {
        BeginNewRole();
        Ask(player =>
        {
            for (var i = 0; i < 5; i++)
                Server.Events.Tell(player, global::Server.GameEvent.Recruited, "Hero3001");
        });
        Player.Wait(2);
        Player.Tap("WelfareButton");
        Player.Until("HeroWelfareLoopScrollItem/BtnGo");
        Player.Wait(1);
        Picture("gifts-heroes");
        Player.Tap("1140,318");
        Player.Until(() => Bag("HeroPacket") == 1, "The pack did not arrive");
        Player.Wait(3);
        Picture("gifts-heroes-taken");

        Player.Tap("150,194");
        Player.Until("ItemExchangeScrollItem/BtnBuy");
        Player.Wait(1);
        Picture("gifts-exchange");
        var copper = Money(1);
        Player.Tap("1140,326");
        Player.Until(() => Money(1) == copper + 1000, "Nothing was exchanged");
        Player.Wait(3);

        Player.Tap("150,258");
        Player.Until("CDKExchange/BtnGet");
        Player.Tap("CDKExchange/InputField/Input");
        Player.Type("FirstBread");
        Player.Wait(0.5);
        Picture("gifts-word");
        Player.Tap("CDKExchange/BtnGet");
        Player.Until(() => Ask(static player => Mails.Box(player).Rows.Count) == 2, "The letter did not arrive");
        Player.Wait(1);
        Picture("gifts-word-said");
    }

    /// <summary>After a change of name, the player can still log in, and friends see the new name.</summary>
    [Fact]
    public void A_name_is_changed_once()
    {
        BeginNewRole();
        Ask(anna =>
        {
            Newcomer.EnsurePlayer(Server, "bert", "Bert");
            return Server
                .World.PlayerNamed("Bert")!
                .Thing.Table("contact_rec")
                .Add(("player uid", anna.Uid), ("player name", anna.Name));
        });
        Player.Wait(2);
        API.UIService.Open<OperationActivityService>();
        Player.Until("OperationActivityPanel");
        Player.Wait(1);
        API.UIService.Running<OperationActivityService>()!.SelectIndex(ACT_DYNAMIC_TYPE.Rename);
        Player.Until("Rename/InputField/Input");
        Player.Tap("Rename/InputField/Input");
        Player.Type("Nora");
        Player.Wait(0.5);
        Picture("rename");
        Player.Tap("Rename/BtnGet");
        Player.Wait(1);
        Player.Tap("556,477");
        Player.Until(static () => API.Role.Name == "Nora", "The name did not change");
        Player.Wait(1);
        Picture("renamed");
        Player.Cut(static () => { });
        Player.Wait(2);
        Assert.Equal("Nora", API.Role.Name);
        Assert.Equal(
            "Nora",
            Server.Loop.Ask(() =>
                Server.World.PlayerNamed("Bert")!.Thing.Table("contact_rec").Rows.Single().Text("player name")
            )
        );
    }

    [Fact]
    public void Growing_armies_are_rewarded()
    {
        BeginNewRole();
        Ask(player =>
        {
            var army = Armies.Led(player).Single();
            foreach (var hero in Armies.HeroesOf(player, army))
                hero["SoldierCount"] = 450;
            Armies.UpdateTotals(player, army);
        });
        Server.Clock.Advance(1);
        Player.Wait(2);
        Player.Tap("ArmyCntButton");
        Player.Until("ArmyCntActivityPanel/ArmyPart/LoopVerticalScrollRect/Content/ArmyStageItem/Get");
        Player.Wait(1);
        Picture("muster");
        var copper = Money(1);
        Player.Tap("526,348");
        Player.Until(() => Money(1) == copper + 250, "The reward did not arrive");
        Player.Wait(3);
        Picture("muster-taken");
    }

    int Bag(string item) => Ask(player => global::Server.Holdings.Bag.Count(player, item));

    string Places() =>
        Server.Loop.Ask(() =>
            string.Join(
                ' ',
                Server.World.Only("frontier").Table("treasure_rec").Rows.Select(static row => $"{row["x"]},{row["y"]}")
            )
        );
}
