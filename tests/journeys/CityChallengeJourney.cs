/// <summary>The people who lead to the challenges, as a new player meets them in the city.</summary>
public sealed class CityChallengeJourney : ServerJourney
{
    // In the city, a person stands for each challenge. The person for the next one has a label with a name. Those for
    // later ones have no name yet, but answer a tap, too.
    const string Hero = "CharacterHeadItem_30029/UnLock/Name";
    const string Ranked = "Challenge_30030";

    [Theory]
    [InlineData(Hero)]
    [InlineData(Ranked)]
    public void A_locked_challenge_names_the_missing_castle_level(string guard)
    {
        BeginNewRole();
        Newcomer.EnterCity(Player);
        Player.Tap(guard);
        Player.Until(
            static () => SceneView.Tree().Contains("Upgrade your castle to level", StringComparison.Ordinal),
            "The missing castle level is not mentioned"
        );
    }
}
