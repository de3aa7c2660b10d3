/// <summary>Truces of cities, and the protection of beaten players, which they lose if they attack.</summary>
public sealed class TruceJourney : ServerJourney
{
    [Fact]
    public void A_protected_player_is_asked_before_attacking_another_lords_field()
    {
        Server.Loop.Ask(() => Eras.Begin(Server.World, 1, Server.Clock.Now));
        BeginNewRole();
        Player.UntilMapShows();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var (x, y) = ChangeWorld(() =>
        {
            Anna.Role.OccupyProtectTime = Server.Clock.Now + 3600;
            var home = Cities.HomeOf(Anna)!.Value;
            var field = (
                from right in Enumerable.Range(-9, 19)
                from down in Enumerable.Range(-9, 19)
                where right * right + down * down > 9
                orderby right * right + down * down
                let at = (X: home.X + right, Y: home.Y + down)
                where Server.Places.ResourceAt(at.X, at.Y).Kind is > 0 and <= Purse.Kinds
                select at
            ).First();
            Fields.Take(Server, Server.Player("Bert"), field.X, field.Y);
            return field;
        });
        API.GoToTools.GoToTile(x, y, touch: true);
        Player.Until(
            static () => SceneView.Find("RedeployPanel") is { } card && SceneView.Tree(card).Contains("Bert"),
            "The card does not show whose field it is"
        );
        Picture("spared");
        Player.TapCommand(TileCommand.Attack);
        Player.Until("MessagePanel/hideNode/Bg/No");
        Player.Do("key enter");
        Assert.Null(SceneView.Find("ChooseArmyPanel"));
    }

    [Fact]
    public void The_card_of_a_city_tells_when_its_truce_ends_and_when_the_next_can_begin()
    {
        var beginTruce = Driver.CommandButton(TileCommand.Truce);
        BeginNewRole();
        ChangeWorld(() =>
        {
            var home = Anna.Role.Cities[0];
            var now = Server.Clock.Now;
            Cities.SetTruce(home, AvoidWarState.AVOID_WAR_MANUAL, now + 600);
            home.NextTruce = now + 7200;
        });
        API.GoToTools.GoToTile(API.Role.MainCityPos, touch: true);
        Player.Until(static () => HasCountdown, "The card does not show when the truce ends");
        Picture("truce");
        Assert.Null(SceneView.Find(beginTruce));
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until(beginTruce);
        Assert.False(HasCountdown);
        Player.Tap(beginTruce);
        Player.Until(
            static () =>
                SceneView.Find("SystemTipsPanel/Lines") is { } lines
                && SceneView.Tree(lines).Contains("The next truce can begin in"),
            "The player was not told when the next truce can begin"
        );
        Picture("truce-wait");
        Assert.Null(SceneView.Find("MessagePanel"));
    }

    /// <summary>Whether the tile card shows a countdown.</summary>
    static bool HasCountdown =>
        SceneView.Find("RedeployPanel/UI/SubGo/Tips") is { } tips && SceneView.Tree(tips).Contains("[Countdown]");
}
