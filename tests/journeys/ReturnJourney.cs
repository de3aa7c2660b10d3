/// <summary>A returning player starts the game again.</summary>
public sealed class ReturnJourney : LongJourney
{
    const string Enter = "LoginPanel/UI/ChildLoginPanel/Enter";

    [Fact]
    public async Task A_returning_player_enters_the_world_with_one_tap()
    {
        using (var first = Start())
        {
            Newcomer.Login(first.Player);
            Newcomer.FoundCity(first.Player);
        }
        using (var again = Start())
        {
            again.Player.Until(Enter);
            Picture("return");
            again.Player.Tap(Enter);
            again.Player.Until(() => In(SceneType.MainScene), "The player did not come back");
            again.Player.Until("MainPanel");
            LoginSceneService.Return();
            again.Player.Tap(Enter);
            again.Player.Until(() => In(SceneType.MainScene), "The player did not come back from the login");
        }
        // On a computer without a keyring, the player only has to type the password.
        using (var forgetful = Start(new MemoryStore()))
        {
            forgetful.Player.Until("LoginPanel/UI/ChildAccountPanel");
            Picture("return-forgetful");
            Assert.Equal("anna", InputOf("ChildAccountPanel/Account"));
            forgetful.Player.Type("secret");
            forgetful.Player.Do("key enter");
            forgetful.Player.Do("key enter");
            forgetful.Player.Until(() => In(SceneType.MainScene), "The password was not accepted");
        }
        // This keyring asks the player before it returns the password. If the form opens first, the password appears in
        // it later.
        using (var late = Start(new LateStore()))
        {
            late.Player.Until("LoginPanel/UI/ChildAccountPanel");
            Assert.Equal("secret", InputOf("ChildAccountPanel/Password"));
        }
        // The saved password must never be sent to another server.
        await using var other = new LocalServer(new() { FixedTime = Journey.Noon });
        using var elsewhere = Start(server: other);
        elsewhere.Player.Until("LoginPanel/UI/ChildAccountPanel");
    }

    sealed class LateStore : ICredentialStore
    {
        public string? Get(string key)
        {
            GameLoop.Post(static () =>
                SceneView.Find("LoginPanel/UI/ChildLoginPanel/Account")!.Get<CButton>()!.Clicked.Raise()
            );
            return "secret";
        }

        public void Set(string key, string value) { }
    }
}
