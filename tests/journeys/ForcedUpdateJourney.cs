/// <summary>A program that is too old must say so, at the start and at each press of the button.</summary>
public sealed class ForcedUpdateJourney : ServerJourney
{
    public ForcedUpdateJourney()
        : base(new LocalServer(new() { NewerProgram = "https://example.org/get", FixedTime = Noon })) { }

    [Fact]
    public void An_outdated_program_is_refused_at_the_login()
    {
        var openedLinks = new List<string>();
        void RecordLink(LogLevel _, string text)
        {
            if (text.Contains("example.org"))
                openedLinks.Add(text);
        }
        Log.Written += RecordLink;
        Player.Until("MessagePanel/hideNode/Bg/content");
        Picture("login-forced-update");
        Player.Do("key enter");
        Player.Wait(0.2);
        Log.Written -= RecordLink;
        Assert.Single(openedLinks);
    }
}
