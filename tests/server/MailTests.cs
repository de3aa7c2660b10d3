using Common;
using Server;
using Server.Features;

public sealed class MailTests
{
    const int Mail = ClientMsgDefine.CLIENT_CUSTOMMSG_SYSTEM_MAIL, Answer = ServerMsgDefine.SERVER_CUSTOMMSG_SYSTEM_MAIL;

    [Fact]
    public async Task The_first_letter_gives_its_gift_once_and_can_be_thrown_away_then()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        var (letter, copper) = server.Loop.Ask(() => (Mails.Box(server.World.PlayerNamed("Anna")!).Rows.Single().Text("mail id"), Copper()));

        Assert.Equal(2, Ask(1, letter));
        Assert.Equal(1, Ask(3, letter));
        var rich = server.Loop.Ask(Copper);
        Assert.True(rich > copper);
        Assert.Equal(0, Ask(3, letter));
        Assert.Equal(0, Ask(4));
        Assert.Equal(rich, server.Loop.Ask(Copper));
        Assert.Equal(1, Ask(2));
        Assert.Equal(4, Ask(5, letter));

        int Ask(int sub, params object[] args)
        {
            client.Ask(Mail, [sub, .. args]);
            var answer = client.Answer(Answer);
            Assert.Equal(sub, answer[0]);
            return (int)answer[1];
        }

        long Copper() => Purse.Money(server.World.PlayerNamed("Anna")!, 1).Long("value");
    }

    [Fact]
    public async Task Only_who_has_the_right_writes_to_his_whole_alliance()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        server.Loop.Ask(() => (Role("Anna")["GuildName"], Role("Bert")["GuildName"]) = ("Owls", "Owls"));

        Assert.Equal("UIMail_NoRight", anna.Refusal(Mail, 6, 1, "To arms", 3));
        server.Loop.Ask(() => Role("Anna")["GuildRight"] = 1 << 8);
        anna.Ask(Mail, 6, 1, " \bTo arms", 3);
        Assert.Equal([6, 1], anna.Answer(Answer));
        Assert.Equal(" \bTo arms", server.Loop.Ask(() => Mails.Box(server.World.PlayerNamed("Bert")!).Rows[^1].Text("content")));
        Assert.Single(server.Loop.Ask(() => Mails.Box(server.World.PlayerNamed("Carl")!).Rows.ToList()));
        Assert.Equal("UIMail_Wait", anna.Refusal(Mail, 6, 1, "To arms", 3));

        Server.World.Thing Role(string name) => server.World.PlayerNamed(name)!.Thing;
    }

    [Fact]
    public async Task A_full_box_loses_what_is_done_with_before_gifts()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var player = server.World.PlayerNamed("Anna")!;
            for (var i = 0; i < 150; i++) Mails.Send(player, MailKind.System, "", $"{i}", "", 0);
            Assert.Equal(100, Mails.Box(player).Rows.Count);
            return Assert.Single(Mails.Box(player).Rows, Mails.HoldsGifts);
        });
    }
}
