using Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Tests of talks with people in the city, who ask for the player's opinion, open the windows of buildings and bring
/// presents.
/// </summary>
public sealed class TalkJourney : LongJourney
{
    const string Crier = "CharacterHeadItem_30024/Task/TaskIcon";
    const string Frame = "DailyTaskPanel/FF/Talk/Frame";
    const string Choices = "DailyTaskPanel/FF/Talk/Choices";

    static long CopperOf(Driver player) =>
        player.Server!.Loop.Ask(() => Purse.Money(player.Server.World.Players.Single(), Purse.Copper).Value);

    /// <summary>Gives the second answer. A double-click must not skip what is said next.</summary>
    static void Answer(Driver player)
    {
        player.Tap(Frame);
        player.Until(Choices);
        Hand.TapTwice(CellsOf<ChatChosenScrollCell>(Choices)[1].GetChild("Button")!);
        player.Until(Frame);
        player.UntilGone(Choices);
    }

    [Fact]
    public void An_affair_takes_two_answers_on_different_days_and_pays_once()
    {
        using (var first = Start())
        {
            var player = first.Player;
            Newcomer.Arrive(player);
            Newcomer.EnterCity(player);
            player.Tap(Crier);
            player.Until(Frame);
            Answer(player);
        }
        using (var second = Start())
        {
            // The talk goes on where it stopped.
            var player = second.Player;
            Newcomer.Arrive(player);
            Newcomer.EnterCity(player);
            player.Tap(Crier);
            player.Until(Frame);
            Picture("talk");
            var moneyBefore = CopperOf(player);
            Answer(player);
            player.Until("RewardPanel");
            Assert.Equal(moneyBefore + 1200, CopperOf(player));
            player.UntilGone("RewardPanel");
            Picture("talk-end");
            player.Tap(Frame);
            player.Until(() => SceneView.Find("DailyTaskPanel/FF/Talk") is null, "The talk is not over");
            const string besideTalk = "600,300";
            player.Tap(besideTalk);
            player.UntilGone("DailyTaskPanel");
            Assert.Null(SceneView.Find(Crier));

            player.Server!.Clock.Advance(Day);
            player.Until(Crier);
        }
    }

    /// <summary>The talk ends by opening a window, and is over when that window closes.</summary>
    [Fact]
    public void A_tap_on_the_person_beside_a_building_opens_its_window()
    {
        using var game = Start();
        var player = game.Player;
        Newcomer.Arrive(player);
        EveryWindow.PrepareWorld(player.Server!);
        Newcomer.EnterCity(player);
        // This row leads to the tavern on plot 10, and to the talk about its details.
        var row = new DGoToInfo(new() { ["@TargetPos"] = "10", ["@CDialogInnerBuildKVID"] = "2" });
        Assert.True(API.GoToTools.OpenPanelByInnerBuildKVInfo(row));
        player.Until("CDialogPanel/FF/DialogArea/Content");
        Picture("talk-tavern");
        Assert.Null(SceneView.Find("CDialogPanel/FF/DialogArea/More"));
        const string person = "1030,310";
        player.Tap(person);
        player.Until("BuildDetailsPanel");
        Picture("talk-details");
        API.UIService.Close<BuildDetailsPanelService>();
        player.Until(() => SceneView.Find("CDialogPanel") is null, "The talk goes on after the window has closed");
    }

    /// <summary>
    /// After the castle has a new level, a talk announces a present. The present follows once the player has closed the
    /// window that they asked for.
    /// </summary>
    [Fact]
    public void A_talk_announces_the_presents_for_a_new_castle_level()
    {
        using var game = Start();
        var player = game.Player;
        Newcomer.Arrive(player);
        player.Server!.Loop.Ask(() =>
            player.Server.World.Players.Single().Own<City>().Single().Buildings.Find(row => row.ChunkId == 1)!.Level = 4
        );
        Newcomer.EnterCity(player);
        ClickInMenu(player, Castle, Details);
        player.Until("CDialogPanel/FF/DialogArea/Content");
        player.Wait(3);
        Picture("talk-present");
        const string presentText = "640,600";
        player.Tap(presentText);
        player.Until("BuildDetailsPanel");
        // The present shows when no other window is open.
        API.UIService.Close<BuildDetailsPanelService>();
        player.Until(
            () => player.Server.Loop.Ask(() => player.Server.World.Players.Single().Role.BuildingRewards.Count) == 1,
            "The present was not asked for"
        );
    }
}
