/*
 * Feeds raw chat, mail and building texts into the client's text tools and compares what a player
 * would read. Places, coded texts and names go straight to API.ChatDataTool, while whole chat
 * lines go through Read, which escapes a text, wraps it in a ChatData and unescapes its Context.
 * One test fills ChatHistoryDataManager and reads back the order and the time labels, and the last
 * one pushes framed bytes through ChatFraming. The constructor loads the texts before each case,
 * because many expected strings are translated ones.
 */
using ClientTests.Tools;
using Common;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Chat;
using Ordovan.GameLogic.Tools;
using TestKit;
using Xunit;

namespace ClientTests.Chat;

/// <summary>Tests of how chat lines arrive, are formatted and are sorted.</summary>
public sealed class ChatTests : ToolsTest
{
    /// <summary>
    /// ChatData takes its channel as a number, so the cast is done once here;
    /// ChatHistoryDataManager.Shown takes the enum value itself.
    /// </summary>
    const int Realm = (int)ChatTypeData.CHATROOMTYPE_WORLD;

    /// <summary>The id and the level of the player who has written a message.</summary>
    const string Author = "P7,1";

    public ChatTests() => LoadTexts();

    /// <summary>
    /// Two numbers become a link only in some surroundings: 0,5 and 8192,5 and 12345,6 stay plain,
    /// and so do pairs next to a percent sign or followed by k or M. A missing closing bracket is
    /// tolerated, but then the opening one stays outside the link. In 12&amp;34&amp;56&amp;78 the
    /// numbers are taken in twos, and each label ends with a comma.
    /// </summary>
    [Theory]
    [InlineData("at 12,34", "at [12,34|(12,34)]")]
    [InlineData("(11,22) and 1,2 and 1，2", "[11,22|(11,22)] and [1,2|(1,2)] and [1,2|(1,2)]")] // several in one text
    [InlineData("12&34&56&78", "[12,34|(12,34),][56,78|(56,78)]")]
    [InlineData("level 1(12,34)", "level 1[12,34|(12,34)]")] // the form in mails that share a place
    [InlineData("木材 3级（12,34）", "木材 3级[12,34|(12,34)]")]
    [InlineData("0,5 8192,5 12345,6 (7,8", "0,5 8192,5 12345,6 ([7,8|(7,8)]")]
    [InlineData("1,2k, 3,4 M, 5,6 %, %5,6 (7,8)", "1,2k, 3,4 M, 5,6 %, %5,6 [7,8|(7,8)]")]
    [InlineData(
        "<a href=3,4>there</a> <quad name=bq01 size=30 width=1 />",
        "[3,4|there] <quad name=bq01 size=30 width=1 />"
    )]
    public void Places_in_a_text_are_links(string text, string linked)
    {
        // The colour tags go first, so that only the anchors are left to shorten: <a
        // href=12,34>(12,34)</a> becomes [12,34|(12,34)]. The lazy groups in the pattern below
        // stop at the nearest end tag, which keeps two links in one text apart.
        var read = API.ChatDataTool.CheckContent(text).Replace("<color=#72BD6AFF>", "").Replace("</color>", "");
        Assert.Equal(linked, System.Text.RegularExpressions.Regex.Replace(read, "<a href=(.*?)>(.*?)</a>", "[$1|$2]"));
    }

    [Fact]
    public void Each_channel_has_a_name_of_its_own_in_every_language()
    {
        // Range takes a start and a count, so the last entry adds AllianceNation101 to
        // AllianceNation105 and the list has 11 keys.
        string[] channels =
        [
            "UIChatWorld",
            "UIChatArea",
            "UIChatNewWorld",
            "UI_Camp",
            "UIChatGuild",
            "UIChatSys",
            .. Enumerable.Range(101, 5).Select(static state => $"AllianceNation{state}"),
        ];
        // The search pattern has no wildcard, so it finds the files called exactly UiString in all
        // subfolders.
        foreach (
            var texts in Directory.GetFiles(
                Path.Combine(GameData.Folder, "Languages"),
                "UiString",
                SearchOption.AllDirectories
            )
        )
        {
            // Splitting into at most two parts keeps a text whole that has an equals sign itself.
            // The filter on the key runs before text[1] is read, so lines without an equals sign,
            // such as empty ones, drop out first.
            var names = File.ReadLines(texts)
                .Select(static line => line.Split('=', 2))
                .Where(text => channels.Contains(text[0]))
                .Select(static text => text[1])
                .ToList();
            // The count comes first, because a missing key would only shorten the list and the
            // remaining names could still be distinct.
            Assert.Equal(channels.Length, names.Count);
            Assert.Distinct(names);
        }
    }

    [Theory]
    [InlineData("UIShareToChat2#Anna,@,UIResType2,3,12,34", "Anna shares Wood, level 3 ")]
    [InlineData("UIChatWorld\uFFE3UIChatArea", "RealmRegion")]
    [InlineData("UIChatNormal#@,UIChatWorld\u2225UIChatArea,3;Boss;1", "RealmRegion (Boss)")]
    [InlineData("UIChatNormal#@,UIChatWorld|UIChatArea,@", "Realm,Region (@)")]
    [InlineData(
        "AllianceLogType053#Bert,@,City-S1-R1\u2225GuildBuilding_5,12,34",
        "Bert has torn down our Ambermark Alliance fortress at "
    )]
    [InlineData("Errand_Learned#@,_amount:21029", "The training is over: 21,029 experience")]
    [InlineData("NoSuchKey#1,x", "NoSuchKey")]
    [InlineData("#", "")]
    public void Coded_texts_read_in_the_players_language(string coded, string text) =>
        Assert.StartsWith(text, API.ChatDataTool.ProcessMailContent(coded, '#').Replace("<a href=12,34>", ""));

    /// <summary>
    /// The same field holds either a name from the game, which is translated, or one that a player gave, which is not.
    /// </summary>
    [Theory]
    [InlineData("City-S1-R1\u2225GuildBuilding_5", "Ambermark Alliance fortress")]
    [InlineData("_UIYes", "Yes")]
    [InlineData("UIYes", "UIYes")]
    [InlineData("_seconds:43200", "12\u00A0h")]
    [InlineData("Old Mill", "Old Mill")]
    public void Only_names_of_the_game_are_read_in_the_players_language(string name, string read) =>
        Assert.Equal(read, API.ChatDataTool.ProcessBuildName(name));

    [Fact]
    public void Chat_lines_of_players_never_look_like_the_games_own()
    {
        // Tags that a player types are shown as plain text and never format the line.
        Assert.Equal("<color=#FF0000>The server closes</color>", Read("<color=#FF0000>The server closes</color>"));
        // The characters ┫ and ┢ mark the game's own texts, so they are removed, like invisible characters.
        Assert.Equal("evil ○ミUIChatWorldΨж", Read("\u202Eevil\u200B ┫○ミUIChatWorldΨж┢"));
        // The writer's name equals the displayed name of the system channel here, yet the line has
        // a player as its author, so System must stay false.
        var announcement = new ChatData(
            Realm,
            API.Text.GetUIString("UIChatSys"),
            "The server closes",
            time: 1,
            self: false,
            Author
        );
        Assert.False(announcement.System);
    }

    [Fact]
    public void Chat_lines_can_share_a_place_or_show_a_large_emoji()
    {
        // The link to the place begins with a tag, so cutting at the first < leaves the words
        // before it. An empty owner leaves out the "of" part, as the next check with Carl shows.
        Assert.Equal(
            "Bert: Wilderness ",
            Read(new SharedPlace("Wilderness", Level: "", Owner: "", 12, 34).Write("Bert")).Split('<')[0]
        );
        Assert.Equal(
            "Bert: Wilderness of Carl ",
            Read(new SharedPlace("Wilderness", Level: "", "Carl", 12, 34).Write("Bert")).Split('<')[0]
        );
        // A place name made of two text keys joined by # is translated, so the line begins with
        // Alder and not with CityHead1.
        Assert.StartsWith(
            "Bert shares Alder",
            Read(new SharedPlace("CityHead1#CityTail1", "6", Owner: "", 12, 34).Write("Bert"))
        );
        // This is the marker written by hand: the prefix up to the underscore must vanish, and the
        // words before the coordinates must stay.
        Assert.Equal("Bert: my mine ", Read("\u0003SharePosition_Bert: my mine (12,34)").Split('<')[0]);
        Assert.Contains(
            "<quad name=BigEj7- size=100 width=1 />",
            Read("BigEmojiHead_AtalsName:EmojiBigAtlas1\u0003<quad name=BigEj7- size=100 width=1 />")
        );
    }

    /// <summary>Returns what players read when Bert has written this line.</summary>
    static string Read(string written) =>
        PlainText.Unescape(
            new ChatData(Realm, "Bert", PlainText.Escape(written), time: 1, self: false, Author).Context
        );

    [Fact]
    public void Chat_lines_are_sorted_by_time_without_duplicates_and_show_the_day()
    {
        var newYear = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        GameTime.WallClock = () => newYear;
        // The server's time is set to the same instant as the wall clock, so "Today" and
        // "Yesterday" do not depend on the date of the machine.
        API.GameTime.CorrectLocalTime(
            new DateTimeOffset(newYear).ToUnixTimeSeconds(),
            ServerMilliSecond: 0,
            ServerMilliSecondOverseas: 0
        );
        // The lines are added out of order and "today" twice with the same time. Noon minus 13
        // hours is 23:00 of the day before, which also lies in the old year.
        Say("31 December", newYear.AddHours(-13));
        Say("today", newYear.AddMinutes(-30));
        Say("late", newYear.AddDays(-2));
        Say("soon after", newYear.AddMinutes(-25));
        Say("today", newYear.AddMinutes(-30));
        Say("long ago", newYear.AddDays(-4));
        Say("a year ago", newYear.AddYears(-1));
        // The lines from four days and from a year ago are left out, and the one from two days ago
        // has its full date. "soon after" follows only five minutes after 11:30, so its label is
        // empty and just the space of the format is left before it.
        Assert.Equal(
            ["2029-12-30 12:00 late", "Yesterday 23:00 31 December", "Today 11:30 today", " soon after"],
            ChatHistoryDataManager
                .Shown(ChatTypeData.CHATROOMTYPE_WORLD)
                .Select(static line => $"{line.strTimer} {line.Written}")
        );

        // Chat times are in milliseconds, while CorrectLocalTime above is given seconds.
        static void Say(string text, DateTime time) =>
            ChatHistoryDataManager.Add(
                new(Realm, "Bert", text, new DateTimeOffset(time).ToUnixTimeMilliseconds(), self: false, Author)
            );
    }

    [Fact]
    public void A_message_arrives_however_its_bytes_are_split()
    {
        var framing = new ChatFraming();
        var received = new List<string>();
        byte[] stream = [.. framing.Encode([1, 0xFC, 0, 0]), .. framing.Encode([2, 0xFC, 0, 0, 65, 0])];
        // A frame is the length of the message in four bytes, lowest byte first, and then the
        // message. The first frame has 4 + 4 bytes and the second 4 + 6, so the stream is 18 bytes
        // long.
        Assert.Equal("0400000001FC0000", Convert.ToHexString(stream[..8]));
        // Piece sizes run from single bytes to the whole stream at once. The same framing object
        // serves all rounds, which works because each round ends exactly at the end of a message
        // and leaves no rest behind.
        foreach (var pieceSize in Enumerable.Range(1, stream.Length))
        {
            received.Clear();
            // Decode calls back once for each completed message, so one piece can yield none, one
            // or both. Only the first size bytes of data belong to the message.
            for (var start = 0; start < stream.Length; start += pieceSize)
                Assert.True(
                    framing.Decode(stream.AsSpan(start, Math.Min(pieceSize, stream.Length - start)), (data, size) =>
                        received.Add(Convert.ToHexString(data.AsSpan(0, size)))
                    )
                );
            Assert.Equal(["01FC0000", "02FC00004100"], received);
        }
        // The length field says 3 here, less than the four bytes of the shortest message above,
        // and Decode must answer false.
        Assert.False(framing.Decode([3, 0, 0, 0, 0], (_, _) => { }));
    }
}
