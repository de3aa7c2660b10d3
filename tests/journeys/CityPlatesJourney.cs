/// <summary>What the city's main screen says over the city, and what its plates lead to.</summary>
public sealed class CityPlatesJourney : ServerJourney
{
    [Fact]
    public void A_city_bears_its_own_name_and_the_plate_of_research_leads_there()
    {
        const string name = "Longhaven", next = "Oakhaven";
        BeginNewRole();
        Server.Loop.Ask(() =>
        {
            var player = Server.World.Players.Single().Thing;
            (player["ScieTechID"], player["STFinishTime"]) = (1, Server.Clock.Now + 3600);
            return player.Table("city_rec").Rows[0]["name"] = name;
        });
        Newcomer.EnterCity(Player);
        Player.Until(() => IsCalled(name), "The header calls it something else");
        Player.Wait(1);
        Picture("city-plates");
        Player.Tap("MainCityPanel/Technology");
        Player.Until("TechnologyPanel");
        Server.Loop.Ask(() => Server.World.Players.Single().Thing.Table("city_rec").Rows[0]["name"] = next);
        Player.Until(() => IsCalled(next), "The header has its old name");

        static bool IsCalled(string name) => SceneView.Find("MainCityPanel/CityName/CityNameTex")!.Get<CText>()!.text.StartsWith(name, StringComparison.Ordinal);
    }
}
