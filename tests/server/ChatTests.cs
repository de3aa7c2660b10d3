/*
 * Checks the chat from the players' side: who receives a line, what the server changes or refuses,
 * and what a later login still shows. A test starts a server with NewServer, logs players in as
 * TestClient, and opens a TestChat on top of that login. Lines written in a TestChat come back
 * through NextMessage, as do refusals, which are bare words without a room number. What was said
 * before the chat opened is in EarlierMessages instead. Roles, money and reports are set directly
 * on the server's loop, so a player's rights must be in place before the step that depends on
 * them.
 */
using Server.World;
using static Common.ChatTypeData;

/// <summary>Tests of what players can hear in the chat, and what they must not hear.</summary>
public class ChatTests
{
    /// <summary>
    /// The fixed start time means that time passes for the chat's limits when a test advances the
    /// clock. Two servers opened one after the other on the same folder play a restart, because the
    /// second one loads what the first one saved.
    /// </summary>
    static LocalServer NewServer(string? folder = null) =>
        new(new ServerOptions { FixedTime = TestClock.Start, Folder = folder });

    /// <summary>The lowest level at which players can write private messages to strangers.</summary>
    static int LevelForPrivateMessages => GameTables.Setting(PrivateMessageRule.LevelSetting);

    /// <summary>
    /// Looks the player up and changes the role in one call on the server's loop, and returns when
    /// that is done, so the next step of the test already meets the new value.
    /// </summary>
    static void Change(LocalServer server, string name, Action<Role> change) =>
        server.Loop.Ask(() => change(server.Player(name).Role));

    /// <summary>
    /// Puts Anna into a group, once she is in the game. The server sets the group anew when a player enters.
    /// </summary>
    static void EnterGroup(LocalServer server, TestClient anna, int group)
    {
        anna.AssertAccepted();
        // The number before the first semicolon decides the room: "101;Scouts;1" belongs to
        // CHATROOMTYPE_NEW_GROUP_BEGIN + 101. It must be the same number with which the test
        // writes.
        Change(server, "Anna", role => role.GroupName = $"{group};Scouts;1");
    }

    /// <summary>
    /// Runs two servers on one folder. The first one is disposed at the end of its block, before
    /// the second one opens the folder, so what Anna reads after the restart can only come from the
    /// saved world.
    /// </summary>
    [Fact]
    public async Task Chat_lines_only_reach_their_own_room_and_survive_a_restart()
    {
        // The alliance has created this office itself.
        const int group = 101;
        // Anna and Bert get the same number and so share the ancient room. Carl gets none of these
        // role values and lives in another province.
        const int oldNation = 2;
        using var folder = new TempFolder();
        // The world chat has to stay first: its line becomes heard[0], the one that Carl is
        // expected to receive as well.
        ChatTypeData[] open =
        [
            CHATROOMTYPE_WORLD,
            CHATROOMTYPE_REGION,
            CHATROOMTYPE_NEWWORLD,
            CHATROOMTYPE_ANCIENT,
            CHATROOMTYPE_GUILD,
            CHATROOMTYPE_NEW_GROUP_BEGIN + group,
        ];
        // The format D writes the room's number, while the plain form writes its name, or the
        // number again where the enum has no name for the sum. Number and words both tell the
        // room, so a line that arrives under a wrong room number doesn't match.
        string[] heard = [.. open.Select(room => $"{room:D} Anna: Hello, {room}!")];
        await using (var server = NewServer(folder.Path))
        {
            using var anna = TestClient.Settled(server);
            using var bert = TestClient.Settled(server, "Bert");
            using var carl = TestClient.Settled(server, "Carl", province: 7001);
            server.Loop.Ask(() => server.FoundAlliance("Lions", "Anna", "Bert"));
            foreach (var friend in new string[] { "Anna", "Bert" })
                Change(server, friend, static role =>
                    (role.GroupName, role.HegemonyFlag, role.AncientFlagNew, role.AncientID) = (
                        $"{group};Scouts;1",
                        true,
                        true,
                        oldNation
                    )
                );
            using var atAnna = new TestChat(server, anna);
            using var atBert = new TestChat(server, bert);
            using var atCarl = new TestChat(server, carl);
            foreach (var room in open)
                atAnna.Write(room, $"Hello, {room}!");
            // Anna gets her own lines back too. Both players must receive them in the order in
            // which they were written.
            foreach (var words in heard)
            {
                Assert.Equal(words, atAnna.NextMessage());
                Assert.Equal(words, atBert.NextMessage());
            }
            Assert.Equal(heard[0], atCarl.NextMessage());

            // Anna has just written six lines at one moment of the clock, and nine at once bring a
            // TooFast in the test of floods. The minute keeps the next two lines apart from these.
            server.Clock.Advance(Minute);

            // A player who left the alliance must not hear it any more, even if the client is still in its room.
            Change(server, "Bert", role => role.GuildName = "");
            // The order of these two lines makes the test work. Silence can't be awaited, so the
            // world line follows the alliance's line: if it is the next thing Bert hears, the
            // first one has passed him by.
            atAnna.Write(CHATROOMTYPE_GUILD, "Only among us");
            atAnna.Write(CHATROOMTYPE_WORLD, "And all of you");
            Assert.Equal($"{CHATROOMTYPE_WORLD:D} Anna: And all of you", atBert.NextMessage());
            atBert.Write(CHATROOMTYPE_GUILD, "Let me in");
            Assert.Equal("NotInRoom", atBert.NextMessage());
        }
        await using (var server = NewServer(folder.Path))
        {
            using var anna = TestClient.Back(server);
            // The group must be set before the chat opens, because its old line is expected among
            // the earlier messages. The flags for the other rooms aren't set again, so this also
            // relies on their being saved with the role.
            EnterGroup(server, anna, group);
            using var atAnna = new TestChat(server, anna);
            atAnna.Write(CHATROOMTYPE_WORLD, "Still here?");
            Assert.Equal($"{CHATROOMTYPE_WORLD:D} Anna: Still here?", atAnna.NextMessage());
            // Eight lines are expected: the six greetings and the two written after Bert left.
            // Bert's refused line must be missing, and "Still here?" counts as new, not as
            // earlier. Both sides are sorted, as the order between rooms doesn't matter here.
            Assert.Equal(
                [
                    .. heard
                        .Append($"{CHATROOMTYPE_GUILD:D} Anna: Only among us")
                        .Append($"{CHATROOMTYPE_WORLD:D} Anna: And all of you")
                        .Order(),
                ],
                atAnna.EarlierMessages.Order()
            );
        }
    }

    /// <summary>The new office gets the number of the old one, and so does its group.</summary>
    [Fact]
    public async Task The_group_of_a_new_office_cannot_read_what_an_old_group_wrote()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        server.Loop.Ask(() => server.FoundAlliance("Lions", "Anna").Level = 8);
        // The first round leaves a line behind and deletes the office. The second round creates an
        // office again, which gets the same number, and only there can the check for empty earlier
        // messages fail: the old "Only among us" would show up.
        for (var i = 0; i < 2; i++)
        {
            Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_CREATE_POS, "Scouts"));
            EnterGroup(server, anna, AllianceOffices.FirstCustom);
            using (var atAnna = new TestChat(server, anna))
            {
                atAnna.Write(CHATROOMTYPE_NEW_GROUP_BEGIN + AllianceOffices.FirstCustom, "Only among us");
                Assert.EndsWith("Only among us", atAnna.NextMessage());
                Assert.Empty(atAnna.EarlierMessages);
            }
            // Deleting by FirstCustom without a refusal also confirms that the new office really
            // had this number, on which the room above depends.
            Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DELETE_POS, AllianceOffices.FirstCustom));
        }
    }

    /// <summary>
    /// The rows show three outcomes: a line is kept, changed or refused with a bare word such as
    /// NotYours. Of eight accents on one letter, four remain. A shared position keeps its brackets
    /// with the text keys for sharing, where Carl's name is replaced by Anna's, the true writer;
    /// with ServerCloseDown it loses them. The big emoji keeps its control character at size 100
    /// and width 1, but loses it at size 900 and width 9.
    /// </summary>
    [Theory]
    [InlineData("  two   blanks\nand a line ", "two blanks and a line")]
    [InlineData("\u202Eevil\u202C \u2066x\u2069\u200F", "evil x")] // would reverse the text beside it
    [InlineData("\u200B\u3164\u2800", "Unreadable")]
    [InlineData("Z\u0301\u0301\u0301\u0301\u0301\u0301\u0301\u0301", "Z\u0301\u0301\u0301\u0301")] // covers other lines
    [InlineData("<color=#FF0000>Herald</color> [bq01]", "<color=#FF0000>Herald</color> [bq01]")] // readers see the tags
    [InlineData("שלום 你好 👩‍🚀", "שלום 你好 👩‍🚀")]
    [InlineData("┫○ミServerCloseDownΨж┢", "○ミServerCloseDownΨж")] // the form of a text of the game
    [InlineData("\u0003BattleHead_{\"BattleUID\":\"x\",\"Attack\":\"Anna\"}", "NotYours")]
    [InlineData("\u0003BattleHead_", "NotYours")]
    [InlineData("\u0003ShareHero_H999", "NotYours")]
    [InlineData(
        "\u0003SharePosition_┫○ミUIShareToChat2#Carl,@,Iron,3,12,34Ψж┢",
        "\u0003SharePosition_┫○ミUIShareToChat2#Anna,@,Iron,3,12,34Ψж┢"
    )]
    [InlineData(
        "\u0003SharePosition_┫○ミUIShareToChat3#Anna,Owls,@,CityHead1#CityTail1,6,12,34Ψж┢",
        "\u0003SharePosition_┫○ミUIShareToChat3#Anna,Owls,@,CityHead1#CityTail1,6,12,34Ψж┢"
    )]
    [InlineData(
        "\u0003SharePosition_┫○ミServerCloseDown#Anna,@,Iron,3,12,34Ψж┢",
        "\u0003SharePosition_○ミServerCloseDown#Anna,@,Iron,3,12,34Ψж"
    )]
    [InlineData("\u0003SharePosition_Anna: my mine (12,34)", "\u0003SharePosition_Anna: my mine (12,34)")]
    [InlineData(
        "BigEmojiHead_AtalsName:EmojiBigAtlas1\u0003<quad name=BigEj7- size=100 width=1 />",
        "BigEmojiHead_AtalsName:EmojiBigAtlas1\u0003<quad name=BigEj7- size=100 width=1 />"
    )]
    [InlineData(
        "BigEmojiHead_AtalsName:EmojiBigAtlas1\u0003<quad name=BigEj7- size=900 width=9 />",
        "BigEmojiHead_AtalsName:EmojiBigAtlas1<quad name=BigEj7- size=900 width=9 />"
    )]
    public async Task Players_cannot_send_the_games_own_kinds_of_lines(string written, string heard)
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var atAnna = new TestChat(server, anna);
        atAnna.Write(CHATROOMTYPE_REGION, written);
        // An accepted line carries the room and the name in front, a refusal doesn't. Cutting that
        // part off lets one expected text serve for both.
        Assert.Equal(heard, atAnna.NextMessage().Replace($"{CHATROOMTYPE_REGION:D} Anna: ", ""));
    }

    [Fact]
    public async Task Messages_wait_for_offline_players_and_floods_are_stopped()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var atAnna = new TestChat(server, anna);
        var uid = server.Loop.Ask(() => server.Player("Bert").Uid);
        // Anna's level hasn't been raised yet, so a message to a stranger is refused. The same
        // kind of message passes once her role has reached the required level.
        atAnna.WritePrivately(uid, "Buy gold!");
        Assert.Equal("NotAllowed", atAnna.NextMessage());
        Change(server, "Anna", role => role.Level = LevelForPrivateMessages);
        atAnna.WritePrivately(uid, "Where are you?");
        // The writer's copy comes under its own room number and names the receiver, Bert. The copy
        // that Bert gets names the writer, Anna.
        Assert.Equal($"{CHATROOMTYPE_WHISPER_SHOWBACK:D} Bert: Where are you?", atAnna.NextMessage());
        atAnna.WritePrivately("P999", "Anybody?");
        Assert.Equal("Nobody", atAnna.NextMessage());

        // Bert's chat opens only now. The message written before is therefore among the earlier
        // ones, and the one written while it is open arrives as a new one.
        using (var atBert = new TestChat(server, bert))
        {
            Assert.Equal([$"{CHATROOMTYPE_WHISPER:D} Anna: Where are you?"], atBert.EarlierMessages);
            atAnna.WritePrivately(uid, "There you are");
            Assert.Equal($"{CHATROOMTYPE_WHISPER:D} Anna: There you are", atBert.NextMessage());
        }
        // Bert's connection may have broken before the last message arrived, so it is sent again until he has certainly
        // received it.
        server.Clock.Advance(Minute);
        using (var again = new TestChat(server, bert))
        {
            Assert.Equal($"{CHATROOMTYPE_WHISPER:D} Anna: There you are", again.EarlierMessages.Last());
            // Bert writes something after the clock has moved on, which shows that his connection
            // still works. From then on the server takes the message as received, and the next
            // login finds nothing. The receiver P999 doesn't exist, so this creates no message for
            // anybody.
            server.Clock.Advance(1);
            again.WritePrivately("P999", "Anybody?");
            Assert.Equal("Nobody", again.NextMessage());
        }
        using (var again = new TestChat(server, bert))
            Assert.Empty(again.EarlierMessages);
        bert.Ask(FriendOrders.CS_FRIEND_ADD_BLACKLIST, "Anna");
        bert.AssertAccepted();
        // This is the copy of the message that Anna sent while Bert's chat was open. It has been
        // waiting unread and must be taken first, or the next check would get it instead of
        // "Hello?".
        Assert.Equal($"{CHATROOMTYPE_WHISPER_SHOWBACK:D} Bert: There you are", atAnna.NextMessage());
        atAnna.WritePrivately(uid, "Hello?");
        // Anna still gets her usual copy, so she can't tell that Bert has blocked her. Bert's next
        // login shows that the message never reached him.
        Assert.Equal($"{CHATROOMTYPE_WHISPER_SHOWBACK:D} Bert: Hello?", atAnna.NextMessage());
        using (var deaf = new TestChat(server, bert))
            Assert.Empty(deaf.EarlierMessages);

        for (var i = 0; i < 9; i++)
            atAnna.Write(CHATROOMTYPE_REGION, "Buy!");
        // Each of the nine lines is answered, either by the line itself or by a refusal, so nine
        // reads take up all answers. The test leaves open which of them is the first to be too
        // fast.
        string[] heard = [.. Enumerable.Range(0, 9).Select(_ => atAnna.NextMessage())];
        Assert.Contains("TooFast", heard);
        // Logging in again doesn't lift the limit.
        using (var once = new TestChat(server, anna))
        {
            once.Write(CHATROOMTYPE_REGION, "Buy!");
            Assert.Equal("TooFast", once.NextMessage());
        }
    }

    [Fact]
    public async Task Many_messages_from_one_player_push_out_nobody_elses()
    {
        // Anna writes one message and Carl 100 after her, 101 in all, of which Bert receives 100.
        // Dropping the oldest would remove Anna's. As hers is still the first, the one that gave
        // way was Carl's.
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        using var atAnna = new TestChat(server, anna);
        using var atCarl = new TestChat(server, carl);
        var uid = server.Loop.Ask(() => server.Player("Bert").Uid);
        foreach (var name in new string[] { "Anna", "Carl" })
            Change(server, name, role => role.Level = LevelForPrivateMessages);
        atAnna.WritePrivately(uid, "They come at nine");
        atAnna.NextMessage();
        for (var i = 0; i < 100; i++)
        {
            // Time passes between the messages, so they aren't a burst like the one in the test of
            // floods. Reading the answer each time makes sure that the server has handled a
            // message before the clock moves on.
            server.Clock.Advance(1);
            atCarl.WritePrivately(uid, "Buy gold!");
            atCarl.NextMessage();
        }
        using var atBert = new TestChat(server, bert);
        Assert.Equal(
            (100, $"{CHATROOMTYPE_WHISPER:D} Anna: They come at nine"),
            (atBert.EarlierMessages.Count, atBert.EarlierMessages[0])
        );
    }

    [Fact]
    public async Task The_server_rolls_the_dice_and_limits_the_regions_chat_lines_a_day()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var atAnna = new TestChat(server, anna);
        atAnna.Write(CHATROOMTYPE_REGION, "[roll]1000");
        // The number that Anna wrote, 1000, can't match, because the pattern wants a point and two
        // decimals after at most three digits, as in "[roll]512.07". The result must therefore
        // come from the server.
        Assert.Matches(@"^4 Anna: \[roll\]\d{1,3}\.\d\d$", atAnna.NextMessage());
        // The line has as many emoji as the input field can hold.
        var emoji = string.Concat(Enumerable.Repeat("[bq01]", 240));
        // The line is 240 times 6, or 1440 characters long, and must come back uncut.
        atAnna.Write(CHATROOMTYPE_REGION, emoji);
        Assert.Equal($"{CHATROOMTYPE_REGION:D} Anna: {emoji}", atAnna.NextMessage());
        // Setting the day's count to 100 stands for a hundred written lines, which would run into
        // the limit on speed first.
        Change(server, "Anna", role => role.ContinetChatCount = 100);
        atAnna.Write(CHATROOMTYPE_REGION, "One more");
        Assert.Equal("NotAllowed", atAnna.NextMessage());
    }

    [Fact]
    public async Task A_shared_battle_is_told_as_it_was_and_opens_for_others()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        server.Loop.Ask(() => AddVictory(server.Player("Anna")));
        var uid = server.Loop.Ask(() => server.Player("Anna").Uid);
        // Bert asks with this same object before and after Anna shares the battle. The first
        // request is refused and the second one answered, so the sharing alone makes the
        // difference.
        var shared = new AskBattle
        {
            Source = ReportSource.Chat,
            Battle = "B7",
            Owner = uid,
        };
        Assert.Equal(
            "UIBattleReport_Unknown",
            bert.Refusal(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared)
        );

        using var atAnna = new TestChat(server, anna);
        // The line claims a false attacker and 99999 soldiers. The server must fill in the values
        // of the stored report, Anna and 800, and use the battle's id to find it.
        atAnna.Write(
            CHATROOMTYPE_REGION,
            "\u0003BattleHead_{\"BattleUID\":\"B7\",\"Attack\":\"Emperor\",\"ASS\":99999}"
        );
        var line = atAnna.NextMessage();
        Assert.Contains("\"Attack\":\"Anna\"", line);
        Assert.Contains("\"ASS\":800", line);
        bert.Ask(CSSubMsgReport.CS_SUB_MSG_QUERY_REPORT_DETAIL_INFO, shared);
        Assert.Equal("B7", bert.Answer<SharedBattle>(SCSubMsgReport.SC_SUB_MSG_SEND_REPORT_DETAIL_CHAT).Report.Battle);

        // A player to whom the battle was shown can share it with others.
        using var atBert = new TestChat(server, bert);
        // The report belongs to Anna, so Bert's line names her uid as the sender, and the server
        // has to keep it rather than put Bert's own there. The doubled braces give single ones in
        // the text.
        atBert.Write(CHATROOMTYPE_REGION, $"\u0003BattleHead_{{\"BattleUID\":\"B7\",\"SenderUID\":\"{uid}\"}}");
        Assert.Contains($"\"SenderUID\":\"{uid}\"", atBert.NextMessage());
    }

    /// <summary>Adds the report of a battle that the player has won with 800 soldiers.</summary>
    static void AddVictory(Player player)
    {
        // A report is one flat list of texts: the attacker's fields come first, and the defender's
        // follow in the same order, SideFields places later. Fields that aren't set below stay
        // "0".
        string[] fields = [.. Enumerable.Repeat("0", BattleReportText.Fields)];
        fields[(int)ReportSideField.Name] = player.Name;
        fields[(int)ReportSideField.Leader] = "Hero5007";
        fields[(int)ReportSideField.SoldiersBefore] = "800";
        const int defender = BattleReportText.SideFields;
        fields[defender + (int)ReportSideField.Name] = "Hero4001";
        fields[defender + (int)ReportSideField.Leader] = "Hero4001";
        fields[defender + (int)ReportSideField.SoldiersBefore] = "650";
        player.Role.Reports.Add(
            new()
            {
                BattleUid = "B7",
                Result = FightResultType.Win,
                ReportText = string.Join(BattleReportText.Separator, fields),
            }
        );
        // The id B7 must be the same here, in the report and in the shared lines, since it is what
        // ties them together.
        player.World.Give<SavedBattle>(player, static story => story.SavedBattleUid = "B7");
    }

    /// <summary>Rooms of older worlds are named after their alliances, and their lines must still be there.</summary>
    [Fact]
    public async Task An_alliance_keeps_its_chat_when_one_with_a_similar_name_is_dissolved()
    {
        const int group = 5;
        using var folder = new TempFolder();
        await using (var server = NewServer(folder.Path))
        {
            using var anna = TestClient.Settled(server);
            using var bert = TestClient.Settled(server, "Bert");
            server.Loop.Ask(() =>
            {
                // The names are chosen so that "Men of Ash" ends with "Ash", and "group 5 of Men
                // of Ash" even ends with "of Ash". If dissolving the alliance Ash compared only
                // the ends of room names, it would delete these lines as well.
                Alliances.Found(server.Player("Anna"), "Men of Ash", "MEN", server.Clock.Now);
                server.FoundAlliance("Ash", "Bert");
                // The text of each line is the name of its room, so the result tells from which
                // room it came. The time is the clock's value times 1000.
                foreach (var room in new string[] { "alliance Men of Ash", $"group {group} of Men of Ash" })
                    server.World.Add<SavedMessage>(said =>
                        (said.Room, said.Time, said.Name, said.About, said.Text) = (
                            room,
                            server.Clock.Now * 1000,
                            "Anna",
                            "",
                            room
                        )
                    );
            });
        }
        await using (var server = NewServer(folder.Path))
        {
            using var anna = TestClient.Back(server);
            using var bert = TestClient.Back(server, "Bert");
            EnterGroup(server, anna, group);
            // Ash is dissolved before Anna's chat opens, so that her earlier messages show what is
            // left afterwards.
            Assert.Null(bert.Refusal(AllianceOrders.CS_GUILD_DISMISS));
            using var atAnna = new TestChat(server, anna);
            atAnna.Write(CHATROOMTYPE_REGION, "Awake?");
            atAnna.NextMessage();
            // Rooms saved under names must come back under the numbers that clients use today. The
            // new line "Awake?" isn't among them, because it was written after the chat opened.
            Assert.Equal(
                [
                    $"{CHATROOMTYPE_GUILD:D} Anna: alliance Men of Ash",
                    $"{(int)CHATROOMTYPE_NEW_GROUP_BEGIN + group} Anna: group 5 of Men of Ash",
                ],
                atAnna.EarlierMessages
            );
        }
    }

    [Fact]
    public async Task A_new_alliance_with_an_old_name_cannot_read_the_old_chat()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        FoundOwls(anna, "Anna");
        using (var atAnna = new TestChat(server, anna))
            Tell(atAnna, "The gate stands open at night");
        Assert.Null(anna.Refusal(AllianceOrders.CS_GUILD_DISMISS));
        FoundOwls(bert, "Bert");
        using var atBert = new TestChat(server, bert);
        // Hearing his own line proves that Bert is in the room of the new alliance. Without that,
        // an empty list of earlier messages would say nothing.
        Tell(atBert, "Anybody here?");
        Assert.Empty(atBert.EarlierMessages);

        void FoundOwls(TestClient client, string name)
        {
            // The founder gets copper first, as the order below must pass without a refusal.
            server.Loop.Ask(() => Purse.Money(server.Player(name), Purse.Copper).Value = 10_000L);
            Assert.Null(
                client.Refusal(AllianceOrders.CS_GUILD_CREATE, new FoundAlliance { Name = "Owls", ShortName = "OWL" })
            );
        }

        static void Tell(TestChat talker, string words)
        {
            // Waiting for the line to come back makes sure that the server has handled it before
            // the test goes on, for example to dissolve the alliance.
            talker.Write(CHATROOMTYPE_GUILD, words);
            Assert.EndsWith(words, talker.NextMessage());
        }
    }

    [Fact]
    public async Task A_line_in_the_world_chat_costs_money_after_the_free_ones()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        // The first value of the setting is the number of free lines a day, and the third one is
        // the price of a further line.
        var cost = GameTables.Get<GameConfig>().Find("WorldChatCost")!.List("Value");
        var price = int.Parse(cost[2]);
        using var atAnna = new TestChat(server, anna);
        // Leaves exactly one free line. The first permission therefore takes none of the 1000
        // copper, and after that line the next permission takes the whole price and leaves 0.
        Change(server, "Anna", role => role.WorldChatCount = int.Parse(cost[0]) - 1);
        // The order inside the pair matters: IsAllowed sets the copper and asks the server, and
        // only then does Copper read what is left.
        Assert.Equal((true, 1000L), (IsAllowed(1000), Copper()));
        Say();
        Assert.Equal((true, 0L), (IsAllowed(price), Copper()));
        // This line is paid for, but not sent yet, so it must not cost anything again.
        Assert.Equal((true, 0L), (IsAllowed(0), Copper()));
        Say();
        // The second line has used up the paid permission, so a new one is due, and one copper
        // less than the price isn't enough.
        Assert.False(IsAllowed(price - 1));

        void Say()
        {
            atAnna.Write(CHATROOMTYPE_WORLD, "Hear me!");
            Assert.Equal($"{CHATROOMTYPE_WORLD:D} Anna: Hear me!", atAnna.NextMessage());
        }

        long Copper() => server.Money("Anna", Purse.Copper);

        // Asks for permission to write a line, with this much copper.
        bool IsAllowed(long copper)
        {
            server.Loop.Ask(() => Purse.Money(server.Player("Anna"), Purse.Copper).Value = copper);
            anna.Ask(ChatOrders.CLIENT_SUB_MSG_CAN_WORLD_CHAT);
            // The first value of the answer is the number of its kind. Any kind other than the
            // permission counts as a refusal.
            var answer = (ChatAnswers)(int)anna.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_CHATROOM)[0];
            return answer == ChatAnswers.SERVER_SUB_MSG_CAN_WORLD_CHAT;
        }
    }

    [Fact]
    public async Task Announcements_are_kept_for_later_logins_and_players_cannot_send_any()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        using var atAnna = new TestChat(server, anna);
        // Within these eight days an era ends, which makes the server announce it without any
        // player's doing.
        server.Clock.Advance(8 * Day);
        // The name before the colon is empty, as no player speaks. The text is a key with its
        // values between two marks, not finished words.
        var said =
            $"{(int)CHATROOMTYPE_SYSTEM} : {CodedTexts.ChatBegin}Herald_Era#@,Era1,@,EraResult1{CodedTexts.ChatEnd}";
        Assert.Equal(said, atAnna.NextMessage());
        atAnna.Write(CHATROOMTYPE_SYSTEM, "Anna is queen now");
        Assert.Equal("NotAllowed", atAnna.NextMessage());
        using var bert = TestClient.Settled(server, "Bert");
        using var atBert = new TestChat(server, bert);
        // Bert entered the game after the announcement and still gets it. It must be the only
        // line, so Anna's refused attempt wasn't kept.
        Assert.Equal([said], atBert.EarlierMessages);
    }

    /// <summary>A player could fill all rooms with long lines, to keep others from logging in.</summary>
    [Fact]
    public async Task Only_the_last_of_many_long_chat_lines_are_sent_at_a_login()
    {
        await using var server = NewServer();
        using var anna = TestClient.Settled(server);
        server.Loop.Ask(() =>
        {
            // Puts the lines straight into the saved world, past the limits on writing. The format
            // D500 fills each number up with zeros to 500 digits, which makes 100,000 characters
            // in all. The rising times make number 199 the latest.
            for (var i = 0; i < 200; i++)
                server.World.Add<SavedMessage>(said =>
                    (said.Room, said.Time, said.Name, said.Text) = ("realm", (long)i, "Bert", $"{i:D500}")
                );
        });
        using var atAnna = new TestChat(server, anna);
        Assert.Equal(
            (40, $"{CHATROOMTYPE_WORLD:D} Bert: {199:D500}"),
            (atAnna.EarlierMessages.Count, atAnna.EarlierMessages[^1])
        );
    }
}
