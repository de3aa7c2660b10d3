using Server;
using Server.Features;

/// <summary>What others do to a player is said to him if he plays, and else he finds a letter.</summary>
public sealed class NewsTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Nothing_happens_to_a_player_without_a_word(bool plays)
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var anna = TestClient.Settled(server);
        var bert = TestClient.Settled(server, "Bert");
        server.Loop.Ask(() =>
        {
            var leader = server.World.PlayerNamed("Anna")!;
            leader.Thing.Table("friend_rec").Add(("player uid", Bert().Uid));
            Bag.Add(leader, "MedalOak", 1);
            Purse.GiveMoney(leader, Purse.Copper, 1_000_000);
            Purse.GiveMoney(leader, Purse.Silver, 1_000_000);
            return Alliances.Found(leader, "Owls", "OWL", server.Clock.Now).Uid;
        });
        if (!plays)
        {
            bert.Dispose();
            while (server.Loop.Ask(() => server.Sessions.Count) > 1) await Task.Delay(5);
        }

        // One of the texts' arguments is a text too; a name is none, even if it reads like one.
        Told("UI_CollectionsGiven#Anna,@,MedalOak",
            () => anna.Refusal(PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE, "MedalOak", server.Loop.Ask(() => Bert().Uid), 1));
        Told("UIAlliance_Declined#Owls", () => Answer(AllianceOrders.CS_GUILD_REFUSE_APPLY));
        Told("UIAlliance_TakenIn#Owls", () => Answer(AllianceOrders.CS_GUILD_ACCEPT_APPLY));
        Told("UIAlliance_Expelled#Anna,Owls", () => anna.Refusal(AllianceOrders.CS_GUILD_FIRE, "Bert"));
        Answer(AllianceOrders.CS_GUILD_ACCEPT_APPLY);
        if (plays) bert.News();
        Told("UIAlliance_Dissolved#Anna,Owls", () => anna.Refusal(AllianceOrders.CS_GUILD_DISMISS));
        if (plays) bert.Dispose();

        Server.World.Player Bert() => server.World.PlayerNamed("Bert")!;

        string? Answer(Order answer)
        {
            server.Loop.Ask(() => Alliances.Named(server.World, "Owls")!.Table("requests").Add(("player", Bert().Uid)));
            return anna.Refusal(answer, "Bert");
        }

        void Told(string news, Func<string?> deed)
        {
            var letters = Letters();
            Assert.Null(deed());
            if (plays) Assert.Equal([news], bert.News());
            Assert.Equal(plays ? letters : [.. letters, news], Letters());
        }

        List<string> Letters() => server.Loop.Ask(() => Mails.Box(Bert()).Rows.Select(static mail => mail.Text("content")).ToList());
    }
}
