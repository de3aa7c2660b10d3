using Xunit;

public sealed class StartJourney : Journey
{
    [Fact]
    public void The_game_starts_up_to_its_first_screen()
    {
        Player.Until("GuideUIPanel/rate");
        Player.Wait(0.5);
        Picture("start");
    }
}
