using System.Text.RegularExpressions;
using Common;
using Drive;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.UI;
using Server.World;
using Xunit;

/// <summary>The connection breaks while windows are open. Nobody may notice afterwards.</summary>
public sealed partial class CutJourney : ServerJourney
{
    static readonly (string Window, VarStore? Arguments)[] windows =
    [
        ("LordPanel", null), ("PlayerResInfoPanel", VarStores.Of(0)), ("NobilityPanel", null), ("CollectionsPanel", null), ("ChangePortraitPanel", null), ("ChangeFramePanel", null),
        ("ChangeSkinPanel", null), ("PlayerBuffPanel", VarStores.Of(PlayerInfoHelper.InfoType.Role)), ("HeroChallengeRewardPanel", null), ("GrowthRewardPanel", null), ("ForceIncreasePanel", null),
        ("ExploitShopPanel", null), ("FreeTaxationPanel", null), ("CostTaxationPanel", null), ("MarketPanel", null), ("TechnologyPanel", null),
    ];

    /// <summary>Running clocks stand for any time.</summary>
    [GeneratedRegex(@"\d+:\d\d(:\d\d)?")]
    private static partial Regex Time();

    static string Look(string window) => Time().Replace(SceneView.Tree(SceneView.Find(window)!), "0:00");

    void OnServer(Action<Thing, Thing> act) => Server.Loop.Ask(() =>
    {
        var player = Server.World.Players.Single();
        act(player.Thing, player.Own(Schema.CityOwner).Single());
        return true;
    });

    void OpenAll()
    {
        foreach (var (window, arguments) in windows)
        {
            API.UIService.Open(window, arguments);
            Player.Until(window);
        }
        Player.Wait(3);
    }

    /// <summary>They show what they would show if they had just been opened.</summary>
    [Fact]
    public void Open_windows_show_the_truth_after_a_broken_connection()
    {
        BeginNewRole();
        Newcomer.EnterCity(Player);
        OnServer((player, city) =>
        {
            city.Table("MarketRec").Add(("index", 1));
            player.Table("TaxationGetRec").Add(("taxation number", 100));
        });
        OpenAll();

        Helper.Net.Disconnect();
        OnServer((player, city) =>
        {
            Server.Rules.GiveBuff(Server.World.Players.Single(), Server.World.Players.Single().Uid, "1", 86400);
            (player["ExploitTotal"], player["ExploitCur"]) = (777, 777);
            foreach (var stock in player.Table("resource_rec").Rows) stock["amount"] = 54_321;
            foreach (var money in player.Table("player_capital_rec").Rows) money["value"] = 1_234;
            player.Table("city_rec").Rows[0]["name"] = "Elsewhere";
            player.Table("TaxationGetRec").Add(("taxation number", 200));
            player.Table("TaxationDecreeRec").Add(("index", 1), ("money", 300));
            city.Table("MarketRec").Rows[0]["state"] = 1;
        });
        Player.Until(() => !API.Connect.Block.Mending, "The connection was not mended");
        Player.Wait(4);
        var seen = windows.Select(open => Look(open.Window)).ToList();
        API.UIService.CloseAllNormalUI();
        Player.Wait(0.5);
        OpenAll();
        Assert.All(windows, open => Assert.Equal(Look(open.Window), seen[Array.IndexOf(windows, open)]));
    }
}
