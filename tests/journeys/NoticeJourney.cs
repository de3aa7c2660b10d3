using Ordovan.Launch.Utils;

/// <summary>Players read the notices of a server's owner before they log in.</summary>
public sealed class NoticeJourney() : ServerJourney(new LocalServer(new() { NoticeFile = file }))
{
    static readonly string file = Path.Combine(Path.GetTempPath(), $"ordovan-notices-{Environment.ProcessId}.txt");

    static NoticeJourney() =>
        File.WriteAllText(file, "# A feast\r\nWith \"good\" ale.\r\n\r\nCome!\r\n# ! The gate\r\nIt is shut.");

    public override void Dispose()
    {
        base.Dispose();
        File.Delete(file);
    }

    static void AssertShows(string title, string text)
    {
        Assert.Equal(title, TextOf("BillboardPanel/RightPart/imgTitle/Title"));
        Assert.Equal(
            text,
            SceneView.Find("BillboardPanel/RightPart/ScrollView/Viewport/Content")!.Get<ImageText>()!.text
        );
    }

    [Fact]
    public void The_board_opens_by_itself_and_shows_the_notice_that_is_tapped()
    {
        const string lastNotice = "BillboardPanel/LeftScroll/Content/ActivityCellItem/BtnActivity";
        Player.Until(lastNotice);
        Picture("notices");
        AssertShows("A feast", "With “good” ale.\n\nCome!");
        Assert.True(SceneView.Find(lastNotice + "/New")!.ActiveSelf);
        Player.Tap(lastNotice);
        Player.Wait(0.2);
        AssertShows("The gate", "It is shut.");

        // A player who returns to the login reads the changed notices. The title in the first line needs no "#" before
        // it.
        Return("3 < 5 & more", static () => IsShown("3 < 5 & more"));
        // The board also opens by itself if there was no notice before.
        Return("", static () => !Config.HasNotices);
        Player.Tap("BillboardPanel/btnClose");
        Return("News", static () => IsShown("News"));

        void Return(string notices, Func<bool> isUpdated)
        {
            File.WriteAllText(file, notices);
            LoginSceneService.Return();
            Player.Until(isUpdated, $"The old notices still show instead of “{notices}”");
        }

        static bool IsShown(string title) =>
            SceneView.Find("BillboardPanel/RightPart/imgTitle/Title")?.Get<CText>()?.text == title;
    }
}
