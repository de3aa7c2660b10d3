/// <summary>Tests of the names that players give their cities.</summary>
public class CityNameTests
{
    /// <summary>
    /// A null refusal means that the new name is accepted. After a refusal the city must keep the
    /// name that it had from the start, "Anna". The seven characters of "Seaview" fit, the eleven
    /// of "Eleven char" are too many.
    /// </summary>
    [Theory]
    [InlineData("Seaview", "Seaview", null)]
    [InlineData("", "Anna", "UIRedeploy_BadName")]
    [InlineData("Sea;view", "Anna", "UIRedeploy_BadName")]
    [InlineData("Eleven char", "Anna", "UIRedeploy_BadName")]
    public async Task A_city_takes_a_name_that_fits(string name, string then, string? refusal)
    {
        await using var server = new LocalServer(new ServerOptions { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        var city = client.City;
        client.Ask(CS_CHANGENAME.CS_NAME_CAN_CHANGE, city);
        Assert.Equal([(int)RenameAnswer.Accepted], client.Answer(SC_CHANGENAME.SC_NAME_CAN_CHANGE));
        Assert.Equal(
            refusal,
            client.Refusal(CS_CHANGENAME.CS_NAME_CHANGE, new RenameCity { City = city, Name = name })
        );
        Assert.Equal(then, server.Loop.Ask(() => server.Player("Anna").Role.Cities[0].Name));
        // Anna's army also shows the name of its city, so a rename must reach it, and a refused
        // one must not.
        Assert.Equal(then, server.Loop.Ask(() => Armies.Led(server.Player("Anna")).First().PosCityName));
    }
}
