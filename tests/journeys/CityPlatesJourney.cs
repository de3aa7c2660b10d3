/*
 * Checks that the main screen follows the server while the player looks at the city. Both tests
 * begin a new role, enter the city, change data on the server's loop, and then poll the screen
 * until the new text appears. Nothing is reopened in between, so a label that is only filled in on
 * entering would fail.
 */
using Ordovan.Logic.InnerCity;

/// <summary>The labels and icons that the main screen shows above the city, and the windows that they open.</summary>
public sealed class CityPlatesJourney : ServerJourney
{
    [Fact]
    public void The_city_shows_its_name_and_the_sign_for_research_opens_its_window()
    {
        const string name = "Longhaven";
        const string next = "Oakhaven";
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            // Research 1 runs for another hour on the server's clock, so it is still unfinished
            // when the sign is tapped.
            var player = Anna.Role;
            (player.ScieTechID, player.STFinishTime) = (1, Server.Clock.Now + Hour);
            player.Cities[0].Name = name;
        });
        Newcomer.EnterCity(Player);
        Player.Until(() => IsCalled(name), "The header does not show the city's name");
        Picture("city-plates");
        Player.Tap("MainCityPanel/Technology");
        Player.Until("TechnologyPanel");
        // The second name comes while the city is already shown, so the header has to change in
        // place.
        Server.Loop.Ask(() => Anna.Role.Cities[0].Name = next);
        Player.Until(() => IsCalled(next), "The header still shows the city's old name");

        static bool IsCalled(string name) =>
            TextOf("MainCityPanel/CityName/CityNameTex").Contains(name, StringComparison.Ordinal);
    }

    [Fact]
    public void An_army_in_the_yard_shows_the_name_of_its_current_leader()
    {
        const string next = "Hero5001";
        BeginNewRole();
        Newcomer.EnterCity(Player);
        Player.Until(static () => Sign is { Length: > 0 }, "No army stands in the yard");
        // If the hero led the army already, the last wait would succeed without any change.
        Assert.NotEqual(API.Text.GetNameString(next), Sign);
        Server.Loop.Ask(() =>
        {
            Armies.Join(Anna, Armies.Led(Anna).First(), Heroes.Recruit(Anna, next)!, ArmyRules.Leader);
        });
        Player.Until(static () => Sign == API.Text.GetNameString(next), "The sign still shows the old leader");
    }

    /// <summary>
    /// Looks up the walking army and its label anew on each call. It is null while no city scene is
    /// shown, no army walks there or its label is missing, so callers poll it.
    /// </summary>
    static string? Sign =>
        MainCitySceneService.Shown?.SceneHelper.Walkers.OfType<FormationObject>().FirstOrDefault() is { } army
            ? SceneView.Find($"CharacterHeadItem_{army.GetNpcID()}/Formation")?.Get<Hint>()?.text
            : null;
}
