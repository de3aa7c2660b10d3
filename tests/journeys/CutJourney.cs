/// <summary>After a mended connection every open window tells the truth again. A new window joins the list.</summary>
public sealed class CutJourney : ServerJourney
{
    static readonly string[] windows =
    [
        "LordPanel", "NobilityPanel", "HeroCardsPanel", "ChangeSkinPanel", "GrowthRewardPanel", "ExploitShopPanel", "HeroChallengeRewardPanel",
        "MarketPanel", "WorldMapPanel",
    ];

    /// <summary>Something of everything that windows show.</summary>
    void Change() => Server.Loop.Ask(() =>
    {
        var lord = Server.World.Players.Single().Thing;
        foreach (var property in (string[])["ExploitCur", "Prestige", "GernalChallengLevel"]) lord[property] = lord.Int(property) + 1;
        foreach (var money in lord.Table("player_capital_rec").Rows) money["value"] = money.Long("value") + 100;
        return true;
    });

    [Fact]
    public void Windows_stay_true_across_a_lost_connection()
    {
        BeginNewRole();
        Player.Wait(2);
        var changed = new List<string>();
        foreach (var window in windows)
        {
            StaysTrue(window, () => API.UIService.Open(window));
            if (StaysTrue(window, () => API.UIService.Open(window), Change)) changed.Add(window);
        }
        // Else nothing would have been compared.
        Assert.Contains("LordPanel", changed);
    }
}
