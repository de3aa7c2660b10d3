using Ordovan.GameLogic.Chat;
using Ordovan.GameLogic.Guide;
using Ordovan.Lanuch.Serializer;
using Ordovan.Launch;

/// <summary>Two players chat with each other.</summary>
public sealed class ChatJourney : ServerJourney
{
    const string Line = "ChatPanel/Right/Input/CInputField";

    void Open()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftBottomPart/TalkButton");
        Player.Until(() => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_REGION) > 0, "The chat did not connect");
    }

    static string Word(string key) => API.Text.GetUIString(key);

    static bool Reads(string words) =>
        SceneView.Tree(SceneView.Find("ChatPanel/Right/LoopVerticalScrollRect/Content")).Contains(words);

    static void TapText(string window, string words)
    {
        var texts = new List<CText>();
        SceneView.Find(window)!.ListBelow(texts);
        var at = Hand.Middle(texts.Find(text => text.Owner.Active && text.Text.Contains(words))!.Owner);
        Hand.Tap(at);
    }

    [Fact]
    public void Chat_lines_can_share_battles_heroes_and_places()
    {
        Open();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestChat(Server, bert);
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Is anybody there? <size=90>[bq05] [no emoji]");
        Player.Until(
            () => SceneView.Tree(SceneView.Find("MainPanel/LeftBottomPart/TalkButton")).Contains("anybody"),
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
        Player.Until(
            () => SceneView.Find(Line) is { } field && field.Get<InputField>()!.Text == "",
            "The line was not sent"
        );
        Assert.Contains("Where do you live", atBert.NextMessage() + atBert.NextMessage());
    }

    void PayForALine()
    {
        // After the free lines are used up, the player is told what another one costs, and in which currency.
        Server.Loop.Ask(() =>
        {
            var me = Server.Player(API.Role.Name).Role;
            return (me.Level, me.WorldChatCount) = (3, 100);
        });
        Player.Until(
            () => ChatLimits.GetCooldown(ChatTypeData.CHATROOMTYPE_WORLD) == 0,
            "The player still can't write to the realm"
        );
        Player.Tap(Line);
        Player.Type("Hear me!");
        Player.Tap("ChatPanel/Right/Input/SendBtn");
        Player.Until("MessagePanel");
        Assert.Contains("100 Copper", SceneView.Tree(SceneView.Find("MessagePanel")));
        Picture("chat-price");
        Player.AnswerMessage("Yes");
        Player.Until(() => SceneView.Find(Line)!.Get<InputField>()!.Text == "", "The paid line was not sent");
    }

    void ReadAllKindsOfLines(TestChat atBert)
    {
        Server.Loop.Ask(() => Server.Player(API.Role.Name).Role.WorldChatCount = 1);
        atBert.Write(
            ChatTypeData.CHATROOMTYPE_WORLD,
            new SharedPlace(PlayerNames.Key("UIResType2"), "3", "Bert", 2200, 2100).Write("Anna")
        );
        atBert.Write(
            ChatTypeData.CHATROOMTYPE_WORLD,
            "BigEmojiHead_AtalsName:EmojiBigAtlas1\u0003<quad name=BigEj7- size=100 width=1 />"
        );
        atBert.Write(
            ChatTypeData.CHATROOMTYPE_WORLD,
            "Mind the wolves: they come down from the hills at night, and they are hungry this year. I lost two mules near 2201,2105 last week."
        );
        Player.Until(() => SceneView.Tree(SceneView.Find("ChatPanel")).Contains("wolves"), "Bert's line does not show");
        API.Chat.AddSystemWorldChat("The gates close at dusk.");
        Picture("chat");

        API.Chat.AddSystemChat("A treasure lies at (2253,2096).", GameTime.GetServerTimestamp);
        Assert.Contains(
            WorldMapManager.ProvinceNameAt(2253, 2096) + ":2253,2096",
            API.DataService.Running<ChatDataService>()!.GetChatDataList(ChatTypeData.CHATROOMTYPE_SYSTEM)[^1].Context
        );
    }

    void WriteEmojis()
    {
        Player.Tap("ChatPanel/Right/Input/EmojiBtn");
        Player.Wait(0.6);
        Hand.Tap(SceneView.Find("EmojiScrollRect/Content")!.Transform[0][0].Owner);
        Player.Type(" and ");
        Hand.Tap(SceneView.Find("EmojiScrollRect/Content")!.Transform[4][0].Owner);
        Player.Wait(0.3);
        Assert.Equal("[bq01] and [bq05]", SceneView.Find(Line)!.Get<CInputField>()!.TextWithCodes);
        Picture("chat-emoji");
    }

    /// <summary>Opens a battle report and a hero from the lines in which Bert shares them.</summary>
    void OpenWhatBertShares(TestChat atBert)
    {
        var hero = Server.Loop.Ask(() => Won(Server.Player("Bert")));
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "\u0003BattleHead_{\"BattleUID\":\"B7\"}");
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "\u0003ShareHero_" + hero);
        Player.Tap("ChatPanel/EmojiPanel/Frame/Tabs/Big");
        Picture("chat-emoji-big");
        Player.Until(
            () => ChatLimits.GetCooldown(ChatTypeData.CHATROOMTYPE_WORLD) == 0,
            "The player still can't write to the realm"
        );
        Hand.Tap(SceneView.Find("BigEmojiScrollRect/Content")!.Transform[0][0].Owner);
        Player.Until(
            () =>
                API.DataService.Running<ChatDataService>()!.GetChatDataList(ChatTypeData.CHATROOMTYPE_WORLD)[^1]
                    is { Self: true, BigAtlsName: "EmojiBigAtlas1" },
            "The thumbs-up was not sent"
        );

        Picture("chat-shares");
        Player.Tap("ChatPanel/History");
        Player.Until(
            () => SceneView.Find("HistoryChatPanel") is { } record && SceneView.Tree(record).Contains("Bert attacks"),
            "The chat history does not mention the battle"
        );
        Picture("chat-record");
        API.UIService.Close<HistoryChatPanelService>();
        TapText("ChatPanel", Word("UI_Chat_Report"));
        Player.Until(
            () => SceneView.Find("BattleReportOverView") is { } report && SceneView.Tree(report).Contains("Bert"),
            "The battle report did not open"
        );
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
        Player.Until(
            () => SceneView.Tree(SceneView.Find("ChatPanel")).Contains("Who are you?"),
            "Bert's line does not show"
        );
        TapText("ChatPanel", "Who are you?");
        Player.Until("RoleInfoPanel");
        API.UIService.Close<RoleInfoPanelService>();
        var friends = API.DataService.Running<FriendsDataService>()!;
        friends.AddBlackList("Bert");
        Player.Until(() => !Reads("Who are you?"), "The blocked player's lines still show");
        atBert.Write(ChatTypeData.CHATROOMTYPE_REGION, "Does nobody hear me?");
        Player.Wait(0.5);
        Assert.DoesNotContain(ChatTypeData.CHATROOMTYPE_REGION, ChatHistoryDataManager.UnreadChannels);
        friends.DelBlackList("Bert");
        Player.Until(() => Reads("Who are you?"), "The unblocked player's lines do not show");
    }

    void AskForATranslation()
    {
        // Without a translation service, no line offers a translation. With one, the translation shows below the text.
        var asked = API.DataService.Running<ChatDataService>()!.GetChatDataList(ChatTypeData.CHATROOMTYPE_WORLD)[^1];
        Assert.Null(SceneView.Find("ChatItemCell/Content/Translation"));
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
        Player.Until(
            () => SceneView.Tree(SceneView.Find("ChatPanel")).Contains("2200,2100"),
            "Bert's line does not show"
        );
        TapText("ChatPanel", "2200,2100");
        Player.Until(
            () => SceneView.Find("ChatPanel") == null && SceneView.Find("MainPanel/LeftBottomPart") is { Active: true },
            "The chat did not close"
        );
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
    static string Won(Player player)
    {
        string[] fields = [.. Enumerable.Repeat("0", 35)];
        (fields[1], fields[2], fields[3], fields[9]) = (player.Name, "Lions", "Hero5007", "800");
        (fields[12], fields[14], fields[20]) = ("Hero4001", "Hero4001", "650");
        player.Role.Reports.Add(
            new()
            {
                BattleUid = "B7",
                Result = FightResultType.Win,
                ReportText = string.Join('|', fields),
            }
        );
        player.World.Give<SavedBattle>(player, static story => story.SavedBattleUid = "B7");
        return Heroes.Recruit(player, "Hero5007")!.Uid;
    }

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

        static string? Band(string name) =>
            SceneView.Find("SystemBroadCastPanel/" + name) is { Active: true } band ? SceneView.Tree(band) : null;
    }

    [Fact]
    public void Two_players_talk_in_every_channel()
    {
        Open();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        Server.Loop.Ask(() =>
        {
            var now = Server.Clock.Now;
            Alliances.Join(Alliances.Found(Anna, "Lions", "LIO", now), Server.Player("Bert"), now);
            foreach (var player in Server.World.Players)
            {
                var role = player.Role;
                role.GuildPositionStr = "7;Keeper of the keys;1";
                role.GroupName = "6;Smiths;1";
                role.HegemonyFlag = true;
                role.AncientFlagNew = true;
                role.AncientID = 2;
            }
        });
        Player.Until(
            () => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN + 6) > 0,
            "The new chat rooms did not open"
        );
        using var atBert = new TestChat(Server, bert);
        Player.Tap("MainPanel/LeftBottomPart/TalkButton");
        Player.Until(Line);
        TalkInEachChannel(atBert);
        StayInTheOpenChannel(atBert);
        ReadTheHeraldsAnnouncements();
        ReadAnAnnouncementInAnotherLanguage();
    }

    void TalkInEachChannel(TestChat atBert)
    {
        foreach (
            var channel in ChatTypeCellData
                .ListChannels()
                .Where(static channel => channel.chatTypeData != ChatTypeData.CHATROOMTYPE_SYSTEM)
        )
        {
            TapText("ChatPanel/Left/LeftScroll", channel.strTypeName);
            atBert.Write(channel.chatTypeData, $"Who is in {channel.strTypeName}?");
            Player.Until(
                () => SceneView.Tree(SceneView.Find("ChatPanel/Right")).Contains($"Who is in {channel.strTypeName}?"),
                $"Bert's line in {channel} does not show"
            );
            atBert.NextMessage();
            Player.Tap(Line);
            Player.Type("I am");
            Player.Do("key enter");
            Player.Until(() => Field == "", $"The line to {channel} was not sent");
            Assert.Equal($"{(int)channel.chatTypeData} Anna: I am", atBert.NextMessage());
            Server.Clock.Advance(10);
        }
    }

    void StayInTheOpenChannel(TestChat atBert)
    {
        // The open channel must stay, although the newest line belongs to another one.
        var here = API.UIService.Running<ChatPanelService>()!.mCurChatChannel;
        Server.Loop.Ask(() =>
        {
            atBert.Write(here, "We meet at dusk");
            atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Bread for sale");
        });
        Player.Until(() => Reads("We meet at dusk"), "The newest line of another channel hides this one's");
        Picture("chat-channels");
    }

    void ReadTheHeraldsAnnouncements()
    {
        // In the system channel, a herald announces what concerns the whole realm.
        TapText("ChatPanel/Left/LeftScroll", Word("UIChatSys"));
        Server.Clock.Advance(8 * 86400);
        Player.Until(() => Reads(Word("EraResult1")), "The herald's announcement does not show");
        Picture("chat-herald");
        // Cities in the eastern style have another herald.
        Assert.True(Reads(API.Text.GetTaskString("yind")));
        Server.Loop.Ask(() => Anna.Role.InnerCityStyle = 1);
        Player.Until(() => API.Role.InnerCityStyle == 1, "The city's style did not change");
        API.Chat.AddSystemChat("The fair begins.", GameTime.GetServerTimestamp);
        Player.Until(() => Reads(API.Text.GetTaskString("waner")), "The eastern herald's announcement does not show");
        Picture("chat-herald-east");
    }

    void ReadAnAnnouncementInAnotherLanguage()
    {
        // After a change of language, old announcements show in the new one.
        Assert.Contains(ChatHistoryDataManager.Shown(ChatTypeData.CHATROOMTYPE_SYSTEM), line =>
            line.Context.Contains(Word("EraResult1"))
        );
        Language.SetLanguageType((int)Language.LanguageType.Germany);
        App.Instance.ResetApp();
        Player.Until(() => API.Scene?.CurSceneType == SceneType.LoginScene, "The game did not restart");
        Player.Do("begin Anna");
        Player.Until(
            () =>
                ChatHistoryDataManager
                    .Shown(ChatTypeData.CHATROOMTYPE_SYSTEM)
                    .Exists(line => line.Context.Contains(Word("EraResult1"))),
            "The old announcement does not show in the new language"
        );
    }

    [Fact]
    public void No_chat_line_is_lost_in_a_reconnect()
    {
        Open();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestChat(Server, bert);
        atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "First");
        Assert.True(
            StaysTrue(
                "ChatPanel",
                static () => API.UIService.Open<ChatPanelService>(),
                () => atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Second")
            )
        );
        // Lines that others wrote while the connection was broken stay marked as new until the player reads them.
        Assert.Empty(ChatHistoryDataManager.UnreadChannels);
        Player.Cut(() => atBert.Write(ChatTypeData.CHATROOMTYPE_WORLD, "Third"));
        Player.Cut();
        Assert.Equal([ChatTypeData.CHATROOMTYPE_WORLD], ChatHistoryDataManager.UnreadChannels);

        KeepAllianceLinesPrivate();
        MoveATextToAnotherChannel();
        SendATextAfterTheChatReconnects();

        // The chat logs in again while a line is being sent.
        API.Chat.Connect();
        Assert.True(API.Chat.SendToChannel(ChatTypeData.CHATROOMTYPE_WORLD, "Bread for sale"));
        Player.Until(
            () => ChatHistoryDataManager.GetLastChat()?.Written == "Bread for sale",
            "The line was lost with the old login"
        );
    }

    /// <summary>Lines to an alliance must reach nobody else, even after a reconnect or a change of alliance.</summary>
    void KeepAllianceLinesPrivate()
    {
        Server.Loop.Ask(() => Server.FoundAlliance("Owls", "Anna"));
        API.UIService.Open<ChatPanelService>();
        Player.Until(
            () => SceneView.Tree(SceneView.Find("ChatPanel")).Contains(Word("UIChatGuild")),
            "The alliance's channel does not show"
        );
        TapText("ChatPanel", Word("UIChatGuild"));
        Player.Wait(0.5);
        Player.Cut();
        Player.Wait(1);
        Assert.Equal(ChatTypeData.CHATROOMTYPE_GUILD, API.UIService.Running<ChatPanelService>()!.mCurChatChannel);
        Assert.Null(SceneView.Find("MainPanel/LeftBottomPart"));
        API.Chat.SendToChannel(ChatTypeData.CHATROOMTYPE_GUILD, "Owls only");
        Player.Until(
            () => SceneView.Tree(SceneView.Find("ChatPanel")).Contains("Owls only"),
            "The line to the alliance does not show"
        );
        Server.Loop.Ask(() =>
        {
            Alliances.Leave(Alliances.Of(Anna)!, Anna, Server.Clock.Now);
            return Alliances.Found(Anna, "Foxes", "FOX", Server.Clock.Now);
        });
        Player.Until(
            () => !SceneView.Tree(SceneView.Find("ChatPanel")).Contains("Owls only"),
            "The new alliance's channel shows the former one's lines"
        );
        Player.Until(
            () => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_GUILD) > 0,
            "The new alliance has no chat room"
        );
        API.Chat.SendToChannel(ChatTypeData.CHATROOMTYPE_GUILD, "Foxes only");
        Player.Until(
            () => ChatHistoryDataManager.GetLastChat()?.Written == "Foxes only",
            "The line to the new alliance does not show"
        );
        Server.Loop.Ask(() =>
        {
            Alliances.Leave(Alliances.Of(Anna)!, Anna, Server.Clock.Now);
        });
        Player.Until(
            () => ChatHistoryDataManager.GetLastChat()?.Written != "Foxes only",
            "The main screen still shows a line of the alliance that the player left"
        );
    }

    void MoveATextToAnotherChannel()
    {
        // A text that was written for the alliance must not go to the realm until the player sends it there.
        Player.Tap(Line);
        Player.Type("They march tonight");
        Player.Do("key enter");
        Player.Wait(1);
        Assert.Equal("They march tonight", Field);
        TapText("ChatPanel", Word("UIChatWorld"));
        Player.Do("key enter");
        Player.Until(() => Field == "", "The line to the realm was not sent");
        // Wait until the player may write in the realm's channel again.
        Player.Do("later 60");
        API.UIService.Close<ChatPanelService>();
        Player.Wait(0.5);
    }

    void SendATextAfterTheChatReconnects()
    {
        // Only the chat's connection is lost: the text stays in its field, and can be sent after the reconnect.
        API.UIService.Open<ChatPanelService>();
        Player.Until(Line);
        Server.Chat.Faults.Refuse = true;
        Server.Chat.ConnectionFrom(API.Chat.Traffic!.Value.Port)!.Close();
        Player.Tap(Line);
        Player.Type("Can you hear me?");
        Player.Do("key enter");
        Player.Wait(1);
        Assert.Equal("Can you hear me?", Field);
        API.UIService.Close<ChatPanelService>();
        Player.Wait(0.5);
        API.UIService.Open<ChatPanelService>();
        Player.Until(Line);
        Assert.Equal("Can you hear me?", Field);
        Server.Chat.Faults.Refuse = false;
        Player.Until(() => API.Chat.getRoomId(ChatTypeData.CHATROOMTYPE_WORLD) > 0, "The chat did not reconnect");
        Player.Tap("ChatPanel/Right/Input/SendBtn");
        Player.Until(() => Field == "", "The line was not sent");
    }

    static string Field => SceneView.Find(Line)!.Get<InputField>()!.Text;

    [Fact]
    public void A_place_can_be_shared_with_a_province()
    {
        Open();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        using var atBert = new TestChat(Server, bert);
        SharePosSubPanelService.SharePlace(new("UIResType2", "3", Owner: "", 1200, 1300));
        Player.Until("SharePosSubPanel/Frame/Scroll");
        Picture("share");
        TapText("SharePosSubPanel", Word("UIChatArea"));
        Player.UntilGone("SharePosSubPanel");
        Assert.Contains("1200,1300", atBert.NextMessage());
    }
}
