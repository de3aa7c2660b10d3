/// <summary>Tests that nobody can pretend to be another player by choosing a similar name.</summary>
public class NameTests
{
    [Theory]
    [InlineData("Änne d’Arc 2", true)]
    [InlineData("Лев", true)]
    [InlineData("علی\u200Cرضا", true)]
    [InlineData("王小明", true)]
    [InlineData("สมชาย", true)]
    [InlineData("বাঘ", false)] // no font has its letters
    [InlineData("A\u0301nna", false)] // an accent as a separate character
    [InlineData("Hero12", false)] // a text key
    public void Names_only_contain_characters_that_everybody_can_read(string name, bool plain) =>
        Assert.Equal(plain, PlayerNames.IsPlain(name));

    [Theory]
    [InlineData("Ill", "lI1", true)]
    [InlineData("Bernd", "Bemd", true)]
    [InlineData("Anna", "Annạ", true)]
    [InlineData("ロカ", "口力", true)]
    [InlineData("Anne", "Änne", false)]
    [InlineData("Anna", "Annab", false)]
    public void Lookalike_names_are_found(string name, string other, bool alike) =>
        Assert.Equal(alike, PlayerNames.LookAlike(name, other));

    /// <summary>
    /// Open lists still show a player's old name for a while, so nobody else may take it immediately.
    /// </summary>
    [Fact]
    public async Task A_players_former_name_stays_reserved_for_a_while()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var anna = TestClient.Settled(server);
        using var bert = TestClient.Settled(server, "Bert");
        using var carl = TestClient.Settled(server, "Carl");
        server.Loop.Ask(() =>
        {
            var owls = Alliances.Found(server.Player("Anna"), "Owls", "OWL", 0);
            foreach (var member in new string[] { "Bert", "Carl" })
                Alliances.Join(owls, server.Player(member), 0);
        });
        Assert.Null(bert.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, "Berthold"));
        Assert.Equal("UI_Rename_Taken", carl.Refusal(ClientMsgDefine.CLIENT_CUSTOMMSG_CHANGE_NAME, "BERT"));
        Assert.Equal("UIAlliance_NoMember", anna.Refusal(AllianceOrders.CS_GUILD_DO_DEMISE, "Bert"));
    }
}
