/*
 * Plays one long conversation between Anna, who uses the chat window, and Bert, a second client
 * without a window. The test first gives both of them the same memberships, so that they share the
 * same channels, and then runs four steps on the one open window. The order matters: the herald's
 * announcement from the third step is what the last step looks for, and that step restarts the
 * game, after which the window is gone.
 */
using Ordovan.GameLogic.Chat;
using Ordovan.GameLogic.Guide;
using Ordovan.Launch;

/// <summary>Players talk in each channel of the chat, and a herald announces news there.</summary>
public sealed class ChatChannelsJourney : ChatWindowJourney
{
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
                // The leading number identifies the group. With 6, its channel is
                // CHATROOMTYPE_NEW_GROUP_BEGIN + 6, which the wait below asks for.
                role.GroupName = "6;Smiths;1";
                role.HegemonyFlag = true;
                role.AncientFlagNew = true;
                role.AncientID = 2;
            }
        });
        // A room id above 0 means that the client knows the room. Without this wait, the list of
        // channels could be read before the new ones are in it.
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
        // The system channel is left out because the herald speaks there; a later step covers it.
        foreach (
            var channel in ChatTypeCellData
                .ListChannels()
                .Where(static channel => channel.chatTypeData != ChatTypeData.CHATROOMTYPE_SYSTEM)
        )
        {
            TapText("ChatPanel/Left/LeftScroll", channel.strTypeName);
            atBert.Write(channel.chatTypeData, $"Who is in {channel.strTypeName}?");
            Player.Until(
                () => Shows("ChatPanel/Right", $"Who is in {channel.strTypeName}?"),
                $"Bert's line in {channel} does not show"
            );
            // Bert also receives his own line. It has to be taken from the queue first, or the
            // comparison below would get it instead of Anna's.
            atBert.NextMessage();
            Player.Tap(Line);
            Player.Type("I am");
            Player.Do("key enter");
            // The field empties when the line has been sent, so this wait comes before Bert's next
            // message is read.
            Player.Until(() => Field == "", $"The line to {channel} was not sent");
            Assert.Equal($"{(int)channel.chatTypeData} Anna: I am", atBert.NextMessage());
            Server.Clock.Advance(10);
        }
    }

    void StayInTheOpenChannel(TestChat atBert)
    {
        // The open channel must stay, although the newest line belongs to another one.
        var here = API.UIService.Running<ChatPanelService>()!.mCurChatChannel;
        // Both lines are written in one call on the server's loop, which keeps their order: the
        // line for the world channel is the newest.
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
        Server.Clock.Advance(8 * Day);
        Player.Until(() => Reads(Word("EraResult1")), "The herald's announcement does not show");
        Picture("chat-herald");
        // Cities in the eastern style have another herald.
        Assert.True(Reads(API.Text.GetTaskString("yind")));
        Server.Loop.Ask(() => Anna.Role.InnerCityStyle = 1);
        // The announcement is added on the client, so the client must know the new style first.
        // Otherwise the former herald would still speak.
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
        // Word looks the text up again at each call. After this change it returns the German
        // wording, so the last wait can succeed only if the old announcement is shown in German as
        // well.
        Language.SetLanguageType((int)Language.LanguageType.Germany);
        App.Instance.ResetApp();
        Player.Until(() => In(SceneType.LoginScene), "The game did not restart");
        Player.Do("begin Anna");
        Player.Until(
            () =>
                ChatHistoryDataManager
                    .Shown(ChatTypeData.CHATROOMTYPE_SYSTEM)
                    .Exists(line => line.Context.Contains(Word("EraResult1"))),
            "The old announcement does not show in the new language"
        );
    }
}
