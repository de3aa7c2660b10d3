/// <summary>The question whether to leave the game.</summary>
public sealed class DialogsJourney : Journey
{
    const string Dialog = "MessagePanel/hideNode/Bg/";

    static bool Open => Helper.GUI.GetPanel<MessagePanel>()?.IsShow() == true;

    [Fact]
    public void Escape_asks_before_it_ends_the_game()
    {
        Player.Until(Form);
        // The first Escape only leaves the field of the login form.
        if (TextInput.CaretArea is not null)
            Player.Do("key escape");
        Player.Do("key escape");
        Player.Until(Dialog + "No");
        Assert.Equal("Leave the game?", TextOf(Dialog + "content"));
        Picture("leave");
        // A frame marks the answer that Enter gives.
        Assert.NotNull(SceneView.Find("FocusFrame/FocusFrame/Ring"));
        Player.Do("key enter");
        Assert.False(Open);
        Player.Do("key escape");
        Player.Tap(Dialog + "No");
        Assert.False(Open);
    }
}
