using Xunit;

public sealed class StartJourney : Journey
{
    [Fact]
    public void The_game_starts()
    {
        Player.Until("UICamera");
        Player.Wait(1);
        Picture("start");
    }
}
