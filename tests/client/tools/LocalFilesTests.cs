/*
 * Checks LocalSecretMsg, which keeps private chats in one file per player ID, remembers deleted
 * chats, and stores the regions of provinces with their versions. The tests save through it, then
 * cut bytes off a file, reset the static state or switch the server, and load again. Resetting
 * matters because otherwise data still in memory could hide what is missing on disk. Talk builds a
 * chat with player 7, and SavedLines reads its texts back.
 */
using Ordovan.GameLogic.Chat;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.UI;
using Xunit;
using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace ClientTests.Tools;

/// <summary>
/// Tests of the files that the client saves on the player's computer, also after a write that was cut off.
/// </summary>
public sealed class LocalFilesTests : ToolsTest
{
    readonly LocalSecretMsg files = new();

    [Fact]
    public void A_private_chat_is_saved_with_all_details_of_its_lines()
    {
        files.SaveFriendFile(Talk("hello", "how are you?"));
        // A second save for the same player adds its lines to the file and does not replace the
        // earlier ones.
        files.SaveFriendFile(Talk("bye"));
        Assert.Equal(["hello", "how are you?", "bye"], SavedLines());
        var line = files.LoadFriendFile("7")!.mChatRecordList[2];
        // These details come from the comma-separated text in Talk, so they show that it is saved
        // and parsed again in full.
        Assert.Equal(
            ("Mira", 1700000000L, 12, 5, "s1", 3),
            (line.Name, line.Timer, line.Level, line.NobilityRank, line.ServerID, line.HeadFrame)
        );
    }

    [Fact]
    public void Lines_that_the_player_wrote_under_an_earlier_name_still_count_as_their_own()
    {
        files.SaveFriendFile(
            new()
            {
                PlayerUID = "8",
                Name = "Ida",
                mChatRecordList =
                [
                    new("Earlier", "mine", time: 1, self: true, "9"),
                    new("Ida", "hers", time: 2, self: false, "8"),
                    new("Earlier", "mine", time: 3, self: true, "9"),
                ],
            }
        );
        var talk = files.LoadFriendFile("8")!;
        // The chat keeps the partner's name, Ida, although its first and last lines carry another
        // one. Whose line it is must survive by itself, since "Earlier" matches no current name.
        Assert.Equal(("Ida", true, false), (talk.Name, talk.mChatRecordList[0].Self, talk.mChatRecordList[1].Self));
    }

    [Fact]
    public void A_line_that_was_cut_off_is_lost_but_no_other()
    {
        files.SaveFriendFile(Talk("hello", "how are you?", "bye"));
        var path = LocalPathDefine.mLocalRootPath + "7";
        // Four bytes less damage the last record, "bye", and leave the two before it whole.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..^4]);
        // Simulate a restart, after which nothing of this file is in memory.
        Ordovan.Core.StaticState.Reset();
        Ordovan.GameLogic.API.Create();
        // Saving to the damaged file must remove the broken rest first, so that "again" follows
        // directly on the last whole line.
        files.SaveFriendFile(Talk("again"));
        Assert.Equal(["hello", "how are you?", "again"], SavedLines());
        // The damaged state is kept in a copy next to the file, and LoadAllFile must not count
        // that copy as a second chat.
        Assert.True(File.Exists(path + ".damaged") && files.LoadAllFile().Count == 1);
    }

    /// <summary>The server may send the last messages again, which must not bring the chat back.</summary>
    [Fact]
    public void A_deleted_chat_is_still_known_after_a_restart()
    {
        files.SaveFriendFile(Talk("hello"));
        files.DelFriendFile("7");
        Ordovan.Core.StaticState.Reset();
        Ordovan.GameLogic.API.Create();
        Assert.Empty(files.LoadAllFile());
        // The stored number equals the time of the chat's line, so messages sent again can be
        // compared with it.
        Assert.Equal(1700000000, files.LoadDeletedChats()["7"]);
    }

    [Fact]
    public void A_player_id_cannot_lead_out_of_the_folder_for_chats()
    {
        files.SaveFriendFile(Talk("hello"));
        Expect("no file name");
        // The ID becomes a file name, so one with a path in it must be refused.
        files.SaveFriendFile(new() { PlayerUID = "../7", Name = "Nobody" });
        Assert.Single(Directory.GetDirectories(UserFolder, "*", SearchOption.AllDirectories), folder =>
            folder.EndsWith("SecretMsg", StringComparison.Ordinal)
        );
    }

    string[] SavedLines() => [.. files.LoadFriendFile("7")!.mChatRecordList.Select(static line => line.Written)];

    /// <summary>The same player id can belong to different people on different servers.</summary>
    [Fact]
    public void Files_saved_for_one_server_are_not_read_on_another()
    {
        files.SaveFriendFile(Talk("hello"));
        Assert.Single(files.LoadAllFile());
        Play("another");
        try
        {
            Assert.Empty(files.LoadAllFile());
        }
        finally
        {
            // The host name is static and would affect later tests if it weren't set back, even
            // when the assertion fails.
            Play("");
        }

        static void Play(string host)
        {
            // The paths depend on the host name, so they are reset after it changes.
            ClientNet.NamedHost.Name = host;
            LocalPathDefine.Reset();
        }
    }

    [Fact]
    public void The_server_is_asked_again_for_a_province_that_was_cut_off()
    {
        var provinces = new Dictionary<int, List<RegionState>>
        {
            [3] =
            [
                new()
                {
                    AreaID = 31,
                    PlayerUID = "7",
                    GuildName = "Oak",
                },
            ],
            [5] = [new() { AreaID = 51 }, new() { AreaID = 52, GuildName = "Elm" }],
        };
        // Province 4 has a version but no regions and must come back as an empty list, not be
        // missing. Province 3 has two versions, of which the first, 100, counts.
        files.NewSaveRegionFile(
            provinces,
            [
                Version(province: 3, version: 100),
                Version(province: 4, version: 200),
                Version(province: 5, version: 300),
                Version(province: 3, version: 1),
            ]
        );
        Dictionary<int, long>? versions = null;
        var read = files.NewLoadRegionDataFile(ref versions)!;
        Assert.Equal([3, 4, 5], read.Keys);
        Assert.Equal((100L, 0, "Elm"), (versions![3], read[4].Count, read[5][1].GuildName));

        var path = LocalPathDefine.mNewLocalRegionDataPath + "RRR";
        // The cut hits the last province, 5. It must vanish from the versions as well as from the
        // regions, because a version left behind would make its data look up to date.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..^2]);
        read = files.NewLoadRegionDataFile(ref versions)!;
        Assert.Equal([3, 4], read.Keys);
        Assert.Equal([3, 4], versions!.Keys);
        // A further load returns null, not an empty dictionary.
        Assert.Null(files.NewLoadRegionDataFile(ref versions));

        files.ClearLocalData();
        Assert.False(Directory.Exists(Path.GetDirectoryName(path)));
    }

    static RegionVersionData Version(int province, long version) => new() { nProvinceId = province, uID = version };

    /// <summary>
    /// The last argument is one text with the sender's details: 12 is the level, 5 the nobility
    /// rank, s1 the server and the final 3 the head frame. The part with semicolons is a single
    /// field.
    /// </summary>
    static FriendChatData Talk(params string[] lines) =>
        new()
        {
            PlayerUID = "7",
            Name = "Mira",
            mChatRecordList =
            [
                .. lines.Select(text => new ChatData(
                    "Mira",
                    text,
                    time: 1700000000,
                    self: false,
                    "7,12,4,100,200,Oak,OAK,1;x;0,9,5,1,s1,3"
                )),
            ],
        };
}
