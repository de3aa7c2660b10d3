/// <summary>Truces of cities, and the protection of beaten players, which they lose if they attack.</summary>
public sealed class TruceJourney : ServerJourney
{
    [Fact]
    public void A_protected_player_is_asked_before_attacking_another_lords_field()
    {
        BeginEra(EraIndex.ERA_INDEX_WAR);
        BeginNewRole();
        Player.UntilMapShows();
        using var bert = TestClient.Settled(Server, "Bert", API.Role.BornRegion);
        var (x, y) = ChangeWorld(() =>
        {
            // Anna herself is the protected one. Her hour of protection is what the question
            // before the attack is about.
            Anna.Role.OccupyProtectTime = Server.Clock.Now + Hour;
            var home = Cities.HomeOf(Anna)!.Value;
            // Kinds from 1 up to Purse.Kinds are accepted. First throws if no tile beside the city
            // has one.
            var field = TilesBesideCity(home)
                .First(tile => Server.Places.ResourceAt(tile.X, tile.Y).Kind is > 0 and <= Purse.Kinds);
            Fields.Take(Server, Server.Player("Bert"), field.X, field.Y);
            return field;
        });
        API.GoToTools.GoToTile(x, y, touch: true);
        Player.Until(static () => Shows("RedeployPanel", "Bert"), "The card does not show whose field it is");
        Picture("spared");
        Player.TapCommand(TileCommand.Attack);
        Player.Until("MessagePanel/hideNode/Bg/No");
        // Enter must not count as a yes, or the choice of an army would open.
        Player.Do("key enter");
        Assert.Null(SceneView.Find("ChooseArmyPanel"));
    }

    /// <summary>
    /// The truce ends after 10 minutes, but the next can begin only 2 hours after the start.
    /// Skipping 10 minutes therefore brings the button back while about 110 minutes of waiting
    /// remain, so a tap must give a notice and not a question.
    /// </summary>
    [Fact]
    public void The_card_of_a_city_tells_when_its_truce_ends_and_when_the_next_can_begin()
    {
        var beginTruce = Driver.CommandButton(TileCommand.Truce);
        BeginNewRole();
        ChangeWorld(() =>
        {
            var home = Anna.Role.Cities[0];
            var now = Server.Clock.Now;
            Cities.SetTruce(home, AvoidWarState.AVOID_WAR_MANUAL, now + 10 * Minute);
            home.NextTruce = now + 2 * Hour;
        });
        API.GoToTools.GoToTile(API.Role.MainCityPos, touch: true);
        Player.Until(static () => HasCountdown, "The card does not show when the truce ends");
        Picture("truce");
        // The button is missing during the truce, so its return below shows that the card noticed
        // the end.
        Assert.Null(SceneView.Find(beginTruce));
        Player.SkipTime(TimeSpan.FromMinutes(10));
        Player.Until(beginTruce);
        Assert.False(HasCountdown);
        Player.Tap(beginTruce);
        Player.Until(
            static () => Shows("SystemTipsPanel/Lines", "The next truce can begin in"),
            "The player was not told when the next truce can begin"
        );
        Picture("truce-wait");
        Assert.Null(SceneView.Find("MessagePanel"));
    }

    /// <summary>Whether the tile card shows a countdown.</summary>
    static bool HasCountdown => Shows("RedeployPanel/UI/SubGo/Tips", "[Countdown]");
}
