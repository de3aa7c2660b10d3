/*
 * Tests what chat lines can carry and how announcements and shared places reach their readers. The
 * longest test is a single conversation in which Bert writes through a TestChat and Anna answers
 * in the window; its steps share that window, the text field and the lines written so far, so they
 * can't be reordered freely. Emojis, for example, leave their panel open for the step after them,
 * and the shared place comes last because it closes the chat. Changes to a role are made on the
 * server's loop, and the steps then wait until the client shows the effect.
 */
using Ordovan.GameLogic.Chat;
using Ordovan.Lanuch.Serializer;

/// <summary>Two players chat with each other.</summary>
public sealed class ChatJourney : ChatWindowJourney
{
    [Fact]
    public void Chat_lines_can_share_battles_heroes_and_places()
    {
        Open();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestChat(Server, bert);
        // The line mixes plain words with an unclosed size tag, an emoji code and brackets that
        // are no code. The word "anybody" must still be readable on the main screen.
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Is anybody there? <size=90>[bq05] [no emoji]");
        Player.Until(
            () => Shows("MainPanel/LeftBottomPart/TalkButton", "anybody"),
            "The main screen does not show Bert's line"
        );
        Picture("chat-strip");

        AnswerBert(atBert);
        PayForALine();
        ReadAllKindsOfLines(atBert);
        WriteEmojis();
        OpenWhatBertShares(atBert);
        BlockAndUnblockBert(atBert);
        AskForATranslation();
        GoToASharedPlace(atBert);
    }

    void AnswerBert(TestChat atBert)
    {
        Player.Tap("MainPanel/LeftBottomPart/TalkButton");
        Player.Until("ChatPanel");
        Player.Tap(Line);
        Player.Type("I am! Where do you live?");
        Player.Tap("ChatPanel/Right/Input/SendBtn");
        // The pattern also covers a field that can't be found at the moment; the wait then goes on
        // instead of failing on null.
        Player.Until(
            () => SceneView.Find(Line) is { } field && field.Get<InputField>()!.Text == "",
            "The line was not sent"
        );
        // Bert gets his own earlier line back as well as Anna's answer. Joining two messages makes
        // the check independent of which one comes first.
        Assert.Contains("Where do you live", atBert.NextMessage() + atBert.NextMessage());
    }

    void PayForALine()
    {
        // After the free lines are used up, the player is told what another one costs, and in which currency.
        Server.Loop.Ask(() =>
        {
            var me = Anna.Role;
            (me.Level, me.WorldChatCount) = (6, 100);
        });
        // A running cooldown would stop the line for another reason than its price, so it has to
        // be over before the player writes.
        Player.Until(
            () => ChatLimits.GetCooldown(ChatTypeData.CHATROOMTYPE_WORLD) == 0,
            "The player still can't write to the realm"
        );
        Player.Tap(Line);
        Player.Type("Hear me!");
        Player.Tap("ChatPanel/Right/Input/SendBtn");
        Player.Until("MessagePanel");
        Assert.Contains("100 Copper", ContentOf("MessagePanel"));
        Picture("chat-price");
        Player.AnswerMessage("Yes");
        Player.Until(() => Field == "", "The paid line was not sent");
    }

    void ReadAllKindsOfLines(TestChat atBert)
    {
        // Sets the count back from 100, so that the lines which Anna sends later in the
        // conversation don't bring up the question about the price again.
        Server.Loop.Ask(() => Anna.Role.WorldChatCount = 1);
        atBert.Write(
            ChatTypeData.CHATROOMTYPE_WORLD,
            new SharedPlace(PlayerNames.Key("UIResType2"), "3", "Bert", 2200, 2100).Write("Anna")
        );
        atBert.Write(
            ChatTypeData.CHATROOMTYPE_WORLD,
            "BigEmojiHead_AtalsName:EmojiBigAtlas1\u0003<quad name=BigEj7- size=100 width=1 />"
        );
        // This line is long enough to wrap and has coordinates in the middle of a sentence, unlike
        // the shared place above, which consists of nothing else.
        atBert.Write(
            ChatTypeData.CHATROOMTYPE_WORLD,
            "Mind the wolves: they come down from the hills at night, and they are hungry this year. I lost two mules near 2201,2105 last week."
        );
        Player.Until(() => Shows("ChatPanel", "wolves"), "Bert's line does not show");
        API.Chat.AddSystemWorldChat("The gates close at dusk.");
        Picture("chat");

        API.Chat.AddSystemChat("A treasure lies at (2253,2096).", GameTime.GetServerTimestamp);
        // The place in brackets must come out with its province in front: "(2253,2096)" turns into
        // the province's name followed by ":2253,2096". The index ^1 takes the newest line, which
        // is the one just added.
        Assert.Contains(
            WorldMapManager.ProvinceNameAt(2253, 2096) + ":2253,2096",
            API.DataService.Running<ChatDataService>()!.GetChatDataList(ChatTypeData.CHATROOMTYPE_SYSTEM)[^1].Context
        );
    }

    /// <summary>
    /// Leaves the text unsent and the emoji panel open. OpenWhatBertShares continues from there
    /// with the tab for big emojis.
    /// </summary>
    void WriteEmojis()
    {
        Player.Tap("ChatPanel/Right/Input/EmojiBtn");
        Player.Wait(0.6);
        Hand.Tap(SceneView.Find("EmojiScrollRect/Content")!.Transform[0][0].Owner);
        Player.Type(" and ");
        Hand.Tap(SceneView.Find("EmojiScrollRect/Content")!.Transform[4][0].Owner);
        Player.Wait(0.3);
        // The cells count from 0 and the codes from 1, so cell 0 gives bq01 and cell 4 gives bq05.
        // The words typed in between must stay between them.
        Assert.Equal("[bq01] and [bq05]", SceneView.Find(Line)!.Get<CInputField>()!.TextWithCodes);
        Picture("chat-emoji");
    }

    /// <summary>Opens a battle report and a hero from the lines in which Bert shares them.</summary>
    void OpenWhatBertShares(TestChat atBert)
    {
        // The hero and the report must exist on the server before Bert's lines refer to them. The
        // hero's id is only known once he is recruited, while the battle has the fixed id B7.
        var hero = Server.Loop.Ask(() => AddVictory(Server.Player("Bert")));
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "\u0003BattleHead_{\"BattleUID\":\"B7\"}");
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "\u0003ShareHero_" + hero);
        Player.Tap("ChatPanel/EmojiPanel/Frame/Tabs/Big");
        Picture("chat-emoji-big");
        // Anna's paid line may have started a new cooldown, and a big emoji is sent to the same
        // channel.
        Player.Until(
            () => ChatLimits.GetCooldown(ChatTypeData.CHATROOMTYPE_WORLD) == 0,
            "The player still can't write to the realm"
        );
        // A tap on a big emoji sends it at once, without the send button. The wait below therefore
        // looks for a line of her own with that atlas as the newest one.
        Hand.Tap(SceneView.Find("BigEmojiScrollRect/Content")!.Transform[0][0].Owner);
        Player.Until(
            () =>
                API.DataService.Running<ChatDataService>()!.GetChatDataList(ChatTypeData.CHATROOMTYPE_WORLD)[^1]
                    is { Self: true, BigAtlsName: "EmojiBigAtlas1" },
            "The thumbs-up was not sent"
        );

        Picture("chat-shares");
        Player.Tap("ChatPanel/History");
        Player.Until(() => Shows("HistoryChatPanel", "Bert attacks"), "The chat history does not mention the battle");
        Picture("chat-record");
        // Each window is closed before the next tap, because the lines to be tapped are in the
        // chat window beneath.
        API.UIService.Close<HistoryChatPanelService>();
        TapText("ChatPanel", Word("UI_Chat_Report"));
        Player.Until(() => Shows("BattleReportOverView", "Bert"), "The battle report did not open");
        Picture("chat-report");
        API.UIService.Close<BattleOverViewPanelService>();
        TapText("ChatPanel", API.Text.GetNameString("Hero5007"));
        Player.Until("NewHeroCardInfoPanel");
        Picture("chat-hero");
        API.UIService.Close<NewHeroCardInfoPanelSvr>();
        Player.Wait(0.3);
    }

    void BlockAndUnblockBert(TestChat atBert)
    {
        // A tap on Bert's line opens his card. There the player can block him, which also hides his old lines.
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Who are you?");
        Player.Until(() => Shows("ChatPanel", "Who are you?"), "Bert's line does not show");
        TapText("ChatPanel", "Who are you?");
        Player.Until("RoleInfoPanel");
        API.UIService.Close<RoleInfoPanelService>();
        var friends = API.DataService.Running<FriendsDataService>()!;
        // The block goes through the friends service. The card was opened just to show that a tap
        // on the line leads there, and is closed again by now.
        friends.AddBlackList("Bert");
        Player.Until(() => !Reads("Who are you?"), "The blocked player's lines still show");
        atBert.Write(ChatTypeData.CHATROOMTYPE_REGION, "Does nobody hear me?");
        // Bert's line must leave no trace, and there is nothing to wait for, so it gets half a
        // second to arrive before the list of unread channels is checked.
        Player.Wait(0.5);
        Assert.DoesNotContain(ChatTypeData.CHATROOMTYPE_REGION, ChatHistoryDataManager.UnreadChannels);
        // The old line must come back after this, so blocking may hide lines but must not delete
        // them.
        friends.DelBlackList("Bert");
        Player.Until(() => Reads("Who are you?"), "The unblocked player's lines do not show");
    }

    void AskForATranslation()
    {
        // Without a translation service, no line offers a translation. With one, the translation shows below the text.
        var asked = API.DataService.Running<ChatDataService>()!.GetChatDataList(ChatTypeData.CHATROOMTYPE_WORLD)[^1];
        Assert.Null(SceneView.Find("ChatItemCell/Content/Translation"));
        // Asks for the translation of the newest line. As no service answers, the line must end up
        // in the maintenance state; the waits read it through the object fetched above.
        TranslationDataManager.OnTranslationStateChange(
            asked.Key,
            asked.Written,
            API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_WORLD)
        );
        Player.Until(
            () => asked.ShowTranslationContent == TranslationDataManager.TranslationState.TranslationMaintenance,
            "The request for a translation was not answered"
        );
        Picture("chat-untranslated");
        // Sends the event that a translation service's answer would cause. The key ties the answer
        // to the line, so it must be the key of the line that was asked about.
        API.Event.Send(
            EventDefine.Translation_Received,
            VarStores.Of(new TranslatedText { Key = asked.Key, Text = "Wer seid Ihr?" })
        );
        Player.Until(() => Reads("Wer seid Ihr?"), "The translation does not show");
        Picture("chat-translated");
    }

    void GoToASharedPlace(TestChat atBert)
    {
        // A tap on a line with a shared place shows that place on the map.
        var map = WorldMapManager.Instance;
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "2200,2100");
        Player.Until(() => Shows("ChatPanel", "2200,2100"), "Bert's line does not show");
        TapText("ChatPanel", "2200,2100");
        // The chat must be gone and the main screen active again before the position on the map
        // means anything.
        Player.Until(
            () => SceneView.Find("ChatPanel") == null && SceneView.Find("MainPanel/LeftBottomPart") is { Active: true },
            "The chat did not close"
        );
        // The place must lie less than 100 pixels from the middle of the screen in both
        // directions. On a screen 1280 wide, that allows an X between 540 and 740.
        Player.Until(
            () =>
                map.TileMap is { } land
                && land.mCamera.ToScreen(land.GetWorldPosByData(2200, 2100)) is var at
                && Math.Abs(at.X - Screen.Width / 2f) < 100
                && Math.Abs(at.Y - Screen.Height / 2f) < 100,
            "The map does not show the shared place"
        );
        Picture("chat-place");
    }

    /// <summary>Gives the player a hero and the report of a battle. Returns the hero's id.</summary>
    static string AddVictory(Player player)
    {
        // The report is a flat list of texts in which unset fields are "0". The attacker's fields
        // come first, and the same fields of the other side follow, shifted by SideFields. Writing
        // the defender's name thus needs SideFields plus the index of Name.
        string[] fields = [.. Enumerable.Repeat("0", BattleReportText.Fields)];
        fields[(int)ReportSideField.Name] = player.Name;
        fields[(int)ReportSideField.Alliance] = "Lions";
        fields[(int)ReportSideField.Leader] = "Hero5007";
        fields[(int)ReportSideField.SoldiersBefore] = "800";
        fields[BattleReportText.SideFields + (int)ReportSideField.Name] = "Hero4001";
        fields[BattleReportText.SideFields + (int)ReportSideField.Leader] = "Hero4001";
        fields[BattleReportText.SideFields + (int)ReportSideField.SoldiersBefore] = "650";
        player.Role.Reports.Add(
            new()
            {
                BattleUid = "B7",
                Result = FightResultType.Win,
                ReportText = string.Join(BattleReportText.Separator, fields),
            }
        );
        // The saved battle has the same id as the report above and as the line that Bert writes.
        // If one of them differed, the shared line would lead to no battle.
        player.World.Give<SavedBattle>(player, static story => story.SavedBattleUid = "B7");
        return Heroes.Recruit(player, "Hero5007")!.Uid;
    }

    /// <summary>
    /// Two bands are involved: BG shows announcements in turn, and BG2 shows the urgent one without
    /// waiting for them. The low one is announced before the urgent one but must appear after it.
    /// </summary>
    [Fact]
    public void Urgent_announcements_show_at_once()
    {
        Open();
        void Announce(string text, PriorityEnum weight) => API.CommonUI.PlayBroadCast(text, new("", (int)weight, 1, 3));
        Announce("Lady Isolde has taken the fortress of Ashmere", PriorityEnum.Normal);
        Player.Until(() => Band("BG")?.Contains("Ashmere") == true, "The announcement does not show");
        Player.Wait(5);
        Picture("broadcast");
        Announce("Second", PriorityEnum.Low);
        Announce("The server closes in five minutes", PriorityEnum.Highest);
        Player.Until(
            () => Band("BG2")?.Contains("five minutes") == true,
            "The urgent announcement does not show at once"
        );
        Picture("broadcast-still");
        Player.Until(() => Band("BG")?.Contains("Second") == true, "The less urgent announcement did not follow");

        // Returns null for a band that is missing or inactive. The waits compare with true, so
        // null counts as not shown yet.
        static string? Band(string name) =>
            SceneView.Find("SystemBroadCastPanel/" + name) is { Active: true } band ? SceneView.Tree(band) : null;
    }

    [Fact]
    public void A_place_can_be_shared_with_a_province()
    {
        Open();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestChat(Server, bert);
        // Opens the window for sharing directly, with a place that has no owner.
        SharePosSubPanelService.SharePlace(new("UIResType2", "3", Owner: "", 1200, 1300));
        Player.Until("SharePosSubPanel/Frame/Scroll");
        Picture("share");
        TapText("SharePosSubPanel", Word("UIChatArea"));
        Player.UntilGone("SharePosSubPanel");
        // Bert was created in Anna's region of birth, so a line to the province's channel reaches
        // him, too. He has written nothing himself, and the first message he gets must be the
        // shared place.
        Assert.Contains("1200,1300", atBert.NextMessage());
    }
}
