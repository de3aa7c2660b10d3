/// <summary>Tests of mails with gifts, of mails to a whole alliance, and of which mails a full mailbox keeps.</summary>
public sealed class MailTests
{
    /// <summary>
    /// Both the order to the alliance and the order to the group use this body with channel 0, so
    /// the kind of order decides who gets the letter, not the channel.
    /// </summary>
    static MailToMany LetterOf(string text) => new() { Text = text, Channel = 0 };

    [Fact]
    public async Task The_first_letter_gives_its_gift_once_and_can_be_thrown_away_then()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        // The id and the copper are read in one call to the loop, so both describe the same
        // moment. Single also requires that a newly settled player has exactly one mail.
        var (letter, copper) = server.Loop.Ask(() => (Mails.Box(server.Player("Anna")).Single().MailId, Copper()));

        // As long as the gift is inside, deleting must be refused, because the gift would be lost
        // with the letter.
        Assert.Equal(
            SystemMailResultCode.MAIL_CODE_ATTACHEMENT_UNPICKED,
            Ask(SystemMailSubMsg.MAIL_SUB_MSG_DELETE, letter)
        );
        Assert.Equal(SystemMailResultCode.MAIL_CODE_SUCCESS, Ask(SystemMailSubMsg.MAIL_SUB_MSG_PICK, letter));
        var copperAfter = server.Loop.Ask(Copper);
        Assert.True(copperAfter > copper);
        // Neither a second pick nor picking everything finds a gift now. The comparison of the
        // copper below shows that these failed orders paid nothing.
        Assert.Equal(SystemMailResultCode.MAIL_CODE_FAILED, Ask(SystemMailSubMsg.MAIL_SUB_MSG_PICK, letter));
        Assert.Equal(SystemMailResultCode.MAIL_CODE_FAILED, Ask(SystemMailSubMsg.MAIL_SUB_MSG_PICK_ALL));
        Assert.Equal(copperAfter, server.Loop.Ask(Copper));
        // With the gift taken, the same letter no longer resists deletion, and reading it
        // afterwards reports that it doesn't exist.
        Assert.Equal(SystemMailResultCode.MAIL_CODE_SUCCESS, Ask(SystemMailSubMsg.MAIL_SUB_MSG_DELETE_ALL));
        Assert.Equal(SystemMailResultCode.MAIL_CODE_MAIL_NOT_FOUND, Ask(SystemMailSubMsg.MAIL_SUB_MSG_READ, letter));

        SystemMailResultCode Ask(SystemMailSubMsg sub, params object[] args)
        {
            client.Ask(sub, [.. args]);
            return (SystemMailResultCode)(int)client.Answer(sub)[0];
        }

        // Reads the player's state directly, so callers must run it inside the server's loop.
        long Copper() => Purse.Money(server.Player("Anna"), Purse.Copper).Value;
    }

    [Fact]
    public async Task Officers_can_write_to_the_whole_alliance_or_to_their_group()
    {
        const int sent = 1;
        const int herald = 7;
        const int captain = 5;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var dora = TestClient.Settled(server, "Dora");
        // Carl stays outside the alliance, so his mailbox shows whether a letter goes too far.
        var owls = server.Loop.Ask(() => server.FoundAlliance("Owls", "Dora", "Anna", "Bert"));

        // This refusal must not start the waiting time, because the next letter is accepted
        // without any advance of the clock.
        Assert.Equal("UIMail_NoRight", anna.Refusal(SystemMailSubMsg.MAIL_SUB_MSG_MASS, LetterOf("To arms")));
        Give("Anna", "office", herald);
        anna.Ask(SystemMailSubMsg.MAIL_SUB_MSG_MASS, LetterOf(MailContents.WrittenByPlayer + "To arms"));
        Assert.Equal([sent], anna.Answer(SystemMailSubMsg.MAIL_SUB_MSG_MASS));
        const string letter = MailContents.WrittenByPlayer + "To arms";
        Assert.Equal((letter, letter), (Last("Bert"), Last("Dora")));
        Assert.Single(server.Loop.Ask(() => Mails.Box(server.Player("Carl")).ToList()));
        // The clock hasn't moved since the last letter, so the right to write isn't enough here.
        Assert.Equal("UIMail_Wait", anna.Refusal(SystemMailSubMsg.MAIL_SUB_MSG_MASS, LetterOf("To arms")));

        server.Clock.Advance(Minute);
        // A group has the number of its captain's office. Anna gets office 5 and Bert group 5,
        // which makes him a member of her group, while Dora stays outside.
        Give("Anna", "office", captain);
        Give("Bert", "group", captain);
        // The message goes to the writer's own group, no matter which one the client names. Each emoji counts as one
        // character.
        var smiles = string.Concat(Enumerable.Repeat("[bq01]", 50));
        anna.Ask(SystemMailSubMsg.MAIL_SUB_MSG_GROUP, LetterOf(smiles));
        Assert.Equal([sent], anna.Answer(SystemMailSubMsg.MAIL_SUB_MSG_GROUP));
        // The text has 50 times 6, or 300, characters, but counts as 50. Dora's newest mail is
        // still the earlier one to the whole alliance.
        Assert.Equal((MailContents.WrittenByPlayer + smiles, letter), (Last("Bert"), Last("Dora")));

        // New mails are at the end of the box.
        string Last(string name) => server.Loop.Ask(() => Mails.Box(server.Player(name))[^1].Content);
        void Give(string name, string what, int office) =>
            server.Loop.Ask(() =>
            {
                Alliances.MemberRow(owls, server.Player(name))![what] = office;
                Alliances.UpdateMembers(server.World, owls);
            });
    }

    /// <summary>
    /// Each change of an office sends a mail and adds a line to the log. Even many changes must not push out older
    /// mails and lines.
    /// </summary>
    [Fact]
    public async Task An_officer_drives_out_neither_the_letters_of_a_sleeping_member_nor_the_history()
    {
        const int many = 150;
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        // Bert must exist to join the alliance, but he has to be offline while his offices change.
        TestClient.Settled(server, "Bert").Dispose();
        server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna", "Bert");
            Mails.Send(
                server.Player("Bert"),
                SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                "",
                "",
                "Letter_Unread",
                server.Clock.Now
            );
            owls.Level = 8;
        });
        // The server notices a closed connection with a delay. Without this wait, Bert could still
        // count as online in the first rounds.
        SpinWait.SpinUntil(() => server.Loop.Ask(() => server.Sessions.Count) == 1);
        // Deleting the office at the end of each round frees its number, so the next round can use
        // the first custom office again. 150 rounds exceed the 100 system mails that a box keeps
        // in the test below.
        for (var i = 0; i < many; i++)
        {
            anna.Ask(AllianceOrders.CS_GUILD_CREATE_POS, $"Keeper {i}");
            anna.Ask(
                AllianceOrders.CS_GUILD_ASSIGN_POS,
                new AppointMember { Member = "Bert", Office = AllianceOffices.FirstCustom }
            );
            Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DELETE_POS, AllianceOffices.FirstCustom));
        }
        server.Loop.Ask(() =>
        {
            var box = Mails.Box(server.Player("Bert"));
            // At least one mail about the offices must have arrived. Otherwise the unread letter
            // would survive without having been under any pressure.
            Assert.Contains(box, static mail => mail.Content.Contains("Keeper", StringComparison.Ordinal));
            Assert.Equal(AllianceLogEvent.Founded, Alliances.Of(server.Player("Anna"))!.Log[0].Type);
            return Assert.Single(box, static mail => mail.Content == "Letter_Unread");
        });
    }

    [Fact]
    public async Task A_full_mailbox_keeps_letters_with_gifts_longest()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            var player = server.Player("Anna");
            // This mail is already read and older in order than the 150 below, yet it stays,
            // because they are of another type.
            Mails.Send(player, SYETEM_MAIL_TYPE.MAIL_TYPE_GUILD, "", "", "Orders", now: 0).Read = true;
            for (var i = 0; i < 150; i++)
                Mails.Send(player, SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM, "", $"{i}", "", now: 0);
            Assert.Equal(
                100,
                Mails.Box(player).Count(static mail => mail.MailType == SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM)
            );
            Assert.Single(Mails.Box(player), static mail => mail.Content == "Orders");
            // The letter with a gift is the one that the player had from the start, so it outlasts
            // newer mails without gifts.
            return Assert.Single(Mails.Box(player), Mails.HasGifts);
        });
    }
}
