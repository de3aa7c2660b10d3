/// <summary>Those who lead to the challenges, as a new player meets them in his city.</summary>
public sealed class CityChallengeJourney : ServerJourney
{
    const string Hero = "30029", Ranked = "30030";

    [Theory]
    [InlineData(Hero)]
    [InlineData(Ranked)]
    public void Who_comes_too_early_reads_what_is_missing(string guard)
    {
        BeginNewRole();
        Newcomer.EnterCity(Player);
        Player.Until($"CharacterHeadItem_{guard}/UnLock/Name");
        Player.Wait(1);
        Player.Tap($"CharacterHeadItem_{guard}/UnLock/Name");
        Player.Until(static () => SceneView.Tree().Contains("Raise your castle to level", StringComparison.Ordinal), "He says nothing that one can read");
    }
}
