/// <summary>
/// Tests that players are told what others do to them: by a message while they play, and by mail otherwise.
/// </summary>
public sealed class NewsTests
{
    /// <summary>
    /// Runs the same deeds twice: with Bert connected, and with Bert gone.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Players_are_told_of_everything_that_others_do_to_them(bool plays)
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        var bert = TestClient.Settled(server, "Bert");
        server.Loop.Ask(() =>
        {
            var leader = server.Player("Anna");
            leader.Role.Friends.Add(new() { PlayerUid = Bert().Uid });
            Bag.Add(leader, "MedalOak", 1);
            Purse.GiveMoney(leader, Purse.Copper, 1_000_000);
            Purse.GiveMoney(leader, Purse.Silver, 1_000_000);
            return server.FoundAlliance("Owls", "Anna").Uid;
        });
        if (!plays)
        {
            bert.Dispose();
            // The server notices the closed connection a little later. Until only Anna's session
            // is left, news could still go out as a message instead of a mail.
            while (server.Loop.Ask(() => server.Sessions.Count) > 1)
                await Task.Delay(5);
        }

        // The "@" marks an argument that is a text key itself. Names have no mark, even if they read like a key.
        Told("UI_CollectionsGiven#Anna,@,MedalOak", () =>
            anna.Refusal(
                PlayerMedalC2S.CS_SUB_MSG_MEDAL_GIVE,
                new MedalGift { Medal = "MedalOak", Friend = server.Loop.Ask(() => Bert().Uid) }
            )
        );
        Told("UIAlliance_Declined#Owls", () => Answer(AllianceOrders.CS_GUILD_REFUSE_APPLY));
        Told("UIAlliance_TakenIn#Owls", () => Answer(AllianceOrders.CS_GUILD_ACCEPT_APPLY));
        Told("UIAlliance_Expelled#Anna,Owls", () => anna.Refusal(AllianceOrders.CS_GUILD_FIRE, "Bert"));
        // Bert was just expelled, and must be a member again to be told of the end of the
        // alliance.
        Answer(AllianceOrders.CS_GUILD_ACCEPT_APPLY);
        if (plays)
            bert.ReadNews();
        // The news of the admission above had to be read first, or Told would find two messages
        // instead of one.
        Told("UIAlliance_Dissolved#Anna,Owls", () => anna.Refusal(AllianceOrders.CS_GUILD_DISMISS));
        if (plays)
            bert.Dispose();

        Server.World.Player Bert() => server.Player("Bert");

        string? Answer(Order answer)
        {
            // Puts a request of Bert's straight into the list, so that Anna has something to
            // answer.
            server.Loop.Ask(() => Alliances.Named(server.World, "Owls")!.Requests.Add(new() { Player = Bert().Uid }));
            return anna.Refusal(answer, "Bert");
        }

        // Does the deed, which must be accepted, and checks that it brings exactly this one piece
        // of news and only in the way that fits: a message leaves the mailbox as it was, a mail
        // adds one letter at its end.
        void Told(string news, Func<string?> deed)
        {
            var letters = Letters();
            Assert.Null(deed());
            if (plays)
                Assert.Equal([news], bert.ReadNews());
            Assert.Equal(plays ? letters : [.. letters, news], Letters());
        }

        // The list is built inside the loop's call, so it stays as it was when later mails arrive.
        List<string> Letters() => server.Loop.Ask(() => Mails.Box(Bert()).Select(static mail => mail.Content).ToList());
    }
}
