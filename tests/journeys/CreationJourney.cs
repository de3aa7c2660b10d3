/*
 * Leads new players through login, name, province and founding, and disturbs them on the way with
 * lost connections, refused names, full or closed provinces and a silent server. The tests share a
 * wrapper around the real provinces. The server asks this same object, so a flag that a test sets
 * counts from the server's next question on. Where a test needs a role that the player didn't
 * create in the windows, NewRole makes it directly on the server's loop.
 */
using Ordovan.Core.Net;
using Ordovan.GameLogic.RedPoint;

/// <summary>A new player gets a role and a place in the world, or is told what is wrong and can go on.</summary>
public sealed class CreationJourney : ServerJourney
{
    const string Box = "MessagePanel/hideNode/Bg/content";
    const string Messages = "SystemTipsPanel/Lines";

    readonly Provinces provinces;

    /// <summary>
    /// Creates the provinces first, because the same object must go both to the base class, inside
    /// the server's options, and into the field.
    /// </summary>
    public CreationJourney()
        : this(new Provinces()) { }

    CreationJourney(Provinces provinces)
        : base(new LocalServer(new() { Places = provinces, FixedTime = Noon })) => this.provinces = provinces;

    /// <summary>The real provinces. A test can make them all full or closed.</summary>
    sealed class Provinces : IPlaces
    {
        readonly IPlaces real = Game.RunningGame.CreatePlaces();
        /// <summary>
        /// Changes the list of provinces and also makes Free find no place, so founding fails even
        /// in a province that the client still believes to be open.
        /// </summary>
        public bool Full;
        /// <summary>
        /// Changes only the list, where it goes before Full: with both set, every province is
        /// listed as closed.
        /// </summary>
        public bool Closed;

        /// <summary>Called once, when the server next asks for the provinces.</summary>
        public Action? Asked;

        IReadOnlyList<(int Id, ProvinceRoom Room)> IPlaces.Provinces(IReadOnlySet<(int X, int Y)> taken)
        {
            // Takes the action and clears it in one step, so it can't run twice, even if the
            // server asks again while it runs. It runs before the list is made.
            Interlocked.Exchange(ref Asked, null)?.Invoke();
            return
            [
                .. real.Provinces(taken)
                    .Select(province =>
                        (
                            province.Id,
                            Closed ? ProvinceRoom.Closed
                            : Full ? ProvinceRoom.Full
                            : province.Room
                        )
                    ),
            ];
        }

        public (int X, int Y)? Free(int province, IReadOnlySet<(int X, int Y)> taken) =>
            Full ? null : real.Free(province, taken);

        public (int Area, int Province) AreaAt(int x, int y) => real.AreaAt(x, y);

        public int KindAt(int x, int y) => real.KindAt(x, y);

        public (Climate Climate, Ground Ground)? LandAt(int x, int y) => real.LandAt(x, y);
    }

    /// <summary>
    /// The scene alone isn't enough: the client must also know of its city.
    /// </summary>
    void UntilInTheWorld() =>
        Player.Until(() => In(SceneType.MainScene) && API.Role.IsMainCityExist, "The player did not reach the world");

    /// <summary>Waits until a message shows at the top of the screen.</summary>
    void UntilTold(string text, string picture)
    {
        Player.Until(() => Shows(Messages, text), $"\"{text}\" does not show");
        Picture(picture);
    }

    [Fact]
    public void A_new_player_founds_a_city_within_a_minute()
    {
        // Taken before the login, so that the whole way into the world counts towards the limit.
        var start = Time.Now;
        Newcomer.Login(Player);
        Picture("creation-name");
        Player.Tap(Newcomer.NameForm + "/Random");
        Assert.NotEqual("", InputOf(Newcomer.NameForm + "/Name"));
        Player.Tap(Newcomer.NameForm + "/Name");
        // Selects the random name, so that typing replaces it and doesn't add to it.
        Player.Do("key ctrl+a");
        Player.Type("Maximilianowski the Great");
        const string name = Newcomer.NameForm + "/Name";
        // The typed name has 25 characters. The field keeps the first 15, which end exactly after
        // the first word.
        Assert.Equal("Maximilianowski", InputOf(name));
        Assert.Contains("15/15", TextOf(name + "/Room/Text"));
        Player.Do("key ctrl+a");
        Newcomer.EnterName(Player, "Anna");
        Newcomer.ChooseProvince(Player);
        Picture("creation-map");
        // A second tap on the chosen region asks for confirmation, and must not change the chosen place.
        const string regions = "CreatPowerPanel/MapNode/SelectArea/CToggleGroup";
        // The number of the selected toggle is part of its object's name, so this taps whichever
        // region was chosen before: number 2 gives Toggle_2.
        Player.Tap($"{regions}/Toggle_{SceneView.Find(regions)!.Get<CToggleGroup>()!.GetSelectedIndex().Single()}");
        Player.Until(Box);
        Player.Do("key escape");
        Player.Tap(Newcomer.FoundButton);
        UntilInTheWorld();
        Assert.InRange(Time.Now - start, 0, 60);

        // The city must lie in the region that the player chose.
        var home = Anna.Role.Cities.Single();
        // Looks up the region from the place that the server stored, so a city in the wrong region
        // is found even if the client shows the right one.
        Assert.Equal(API.Role.BornRegion, WorldMapManager.GetRegionId_CreateRole(home.X, home.Y));
    }

    [Fact]
    public void A_connection_lost_while_the_city_is_founded_still_leads_into_the_world()
    {
        Newcomer.Login(Player);
        Newcomer.EnterName(Player, "Anna");
        Newcomer.ChooseProvince(Player);
        // The server founds the city during the break, so the client didn't ask for it and must
        // learn of it when it reconnects.
        Player.Cut(() => Server.Loop.Ask(() => Server.Rules.FoundMainCity(Anna, TestClient.ProvinceOfRealm)));
        UntilInTheWorld();
    }

    [Fact]
    public void A_role_created_while_the_connection_was_lost_plays_like_any_other()
    {
        Newcomer.Login(Player);
        // The role appears during the break, without the name form being filled in. The client
        // must then go straight on to the choice of a province.
        Player.Cut(() => NewRole("Anna"));
        Newcomer.ChooseProvince(Player);
        Player.Tap(Newcomer.FoundButton);
        UntilInTheWorld();
        // This player must have the red points for new things, like any other player.
        Assert.True(API.RedPoint.GetRedResult(RedPointType.RED_TYPE_SENVENLOGIN));
    }

    [Fact]
    public void Open_provinces_are_requested_again_after_a_reconnect()
    {
        Newcomer.Login(Player);
        var isCut = false;
        // Set only after the login, so that it waits for the question that follows the name. The
        // connection then breaks just when the list of provinces is due.
        provinces.Asked = () =>
        {
            Server.Game.Faults.Clear();
            Server.Game.Faults.CutAfterMessages(0);
            isCut = true;
        };
        Newcomer.EnterName(Player, "Anna");
        Newcomer.ChooseProvince(Player);
        // Without this check, the test would also pass if the connection had never been cut.
        Assert.True(isCut);
        Player.Until(static () => CanPress(Newcomer.FoundButton), "No city can be founded in any province");
    }

    [Fact]
    public void A_mistyped_account_can_be_corrected()
    {
        Newcomer.Login(Player, "ana");
        Assert.Equal("Account: ana", TextOf("CreatPowerPanel/NameNode/Account"));
        Player.Tap("CreatPowerPanel/NameNode/Leave");
        Player.Tap("LoginPanel/UI/ChildLoginPanel/Account");
        Player.Tap("LoginPanel/UI/ChildAccountPanel/Account");
        Newcomer.Login(Player, "anna");
        Assert.Equal("Account: anna", TextOf("CreatPowerPanel/NameNode/Account"));
    }

    [Fact]
    public void The_opening_film_is_seen_once()
    {
        LogIn("anna", "secret");
        Player.Until(Newcomer.FilmCover);
        Picture("creation-film");
        // The film ends by itself, and the form for a new role follows.
        Player.Until(Newcomer.NameForm);
        API.Scene.GoBackLogin();
        Player.Tap("LoginPanel/UI/ChildLoginPanel/Enter");
        // Waits for either page, so that a film shown by mistake is caught by the check below and
        // doesn't end as a mere timeout.
        Player.Until(
            static () =>
                SceneView.Find(Newcomer.FilmCover) is not null || SceneView.Find(Newcomer.NameForm) is not null,
            "The page for a new role did not open"
        );
        Assert.Null(SceneView.Find(Newcomer.FilmCover));
        // Another account on the same computer has not seen the film yet.
        API.Scene.GoBackLogin();
        Player.Until("LoginPanel/UI/ChildLoginPanel/Enter");
        var realm = ServerStateManager.GetInstance().serverList.Values.First();
        // Changes the account and connects without the login form. The film must show again, so
        // the memory of it has to belong to the account and not to the computer.
        LoginDataManager.Instance.strCurrentUserName = "bert";
        API.Connect.Gateway.ConnectToGateway(realm.IP, realm.Port, "bert", "secret");
        Player.Until(Newcomer.FilmCover);
    }

    [Fact]
    public void Names_that_cannot_be_taken_are_refused_one_by_one()
    {
        // This role takes the name on another account, so that Anna's later try is refused.
        NewRole("Bertha");
        Newcomer.Login(Player);
        Player.Do("key enter");
        UntilTold("Enter a name.", "creation-no-name");
        Newcomer.EnterName(Player, "An;na");
        UntilTold(
            "This name is not allowed. Use only letters, digits, spaces and - ' . and no rude words.",
            "creation-bad-name"
        );
        // A refused name stays in the field for correction, so it must be selected before the next
        // one is typed.
        Assert.Equal("An;na", InputOf(Newcomer.NameForm + "/Name"));
        Player.Do("key ctrl+a");
        Newcomer.EnterName(Player, "Bertha");
        Player.Until(Box);
        Picture("creation-taken-name");
        Assert.Equal("This name is taken.", TextOf(Box));
        Player.Do("key enter");
        Player.Wait(0.5);
        Player.Do("key ctrl+a");
        Newcomer.EnterName(Player, "Anna");
        Player.Until(Newcomer.FoundButton);
    }

    [Fact]
    public void A_disconnect_while_a_refusal_shows_leads_back_to_the_login()
    {
        NewRole("Bertha");
        Newcomer.Login(Player);
        Newcomer.EnterName(Player, "Bertha");
        Player.Until(Box);
        // The connection ends while the box is still open. Closing the box must then lead to the
        // login and not back to a form that has no server.
        Helper.Net.Disconnect();
        Player.Wait(0.5);
        Player.Do("key enter");
        Player.Until(() => In(SceneType.LoginScene), "The player was not led back to the login");
    }

    /// <summary>
    /// Breaks the connection before the role has a name, and again when only the province is missing.
    /// </summary>
    [Fact]
    public void A_reconnect_leaves_the_player_at_the_same_step()
    {
        Newcomer.Login(Player);
        Player.Cut();
        Player.Until(Newcomer.NameForm);
        Newcomer.EnterName(Player, "Anna");
        Newcomer.ChooseProvince(Player);
        Player.Cut();
        // The name is kept on the server, but the choice of a province was only in the window, so
        // it has to be made again.
        Newcomer.ChooseProvince(Player);
        Picture("creation-mended");
        Player.Do("key enter");
        UntilInTheWorld();
    }

    [Fact]
    public void A_full_province_leaves_the_choice_of_others()
    {
        Newcomer.Login(Player);
        Newcomer.EnterName(Player, "Anna");
        Newcomer.ChooseProvince(Player);
        // Set after the client has received its list, so the province still looks open and only
        // the server can refuse it.
        provinces.Full = true;
        Player.Do("key enter");
        UntilTold("This province is full.", "creation-full");
        // The refusal must also refresh the list, or the player could press the button for the
        // same province again.
        Player.Until(static () => !CanPress(Newcomer.FoundButton), "The full province is still offered");
        provinces.Full = false;
        Newcomer.ChooseProvince(Player);
        Player.Do("key enter");
        Player.Until(() => In(SceneType.MainScene), "The player did not reach the world from another province");
    }

    [Fact]
    public void A_world_without_room_leads_back_to_the_other_servers()
    {
        // Set before the login, so that the very first list has no open province.
        provinces.Closed = true;
        Newcomer.Login(Player);
        Newcomer.EnterName(Player, "Anna");
        Player.Until(Box);
        Assert.StartsWith("All provinces are closed.", TextOf(Box));
        Player.Do("key escape");
        Player.Until(() => In(SceneType.LoginScene), "The player was not led back to the login");
    }

    [Fact]
    public void Without_answers_from_the_server_the_login_window_opens()
    {
        Newcomer.Login(Player);
        // Set after the login, so that the name is the first request without an answer.
        Server.Game.Faults.Silence = true;
        Newcomer.EnterName(Player, "Anna");
        const int answerSeconds = 31; // how long the client waits for an answer, and one more
        // Steps the game's clock by hand, one second at a time, until the client's wait of 30
        // seconds is surely over.
        for (var second = 0; second < answerSeconds; second++)
            GameLoop.Step(1);
        Player.Until(Box);
        Picture("creation-silence");
        Assert.Equal("The server does not answer. Please try again.", TextOf(Box));
        Assert.Equal(SceneType.LoginScene, API.Scene.CurSceneType);
    }

    /// <summary>The game was closed after the role was created, but before a province was chosen.</summary>
    [Fact]
    public void A_role_without_a_province_finds_the_map_when_it_returns()
    {
        Return();
        Newcomer.ChooseProvince(Player);
        Player.Do("key enter");
        UntilInTheWorld();
    }

    /// <summary>In some worlds, a new player first joins a nation.</summary>
    [Fact]
    public void Closed_countries_cannot_be_joined()
    {
        Return(role => role["CreateRoleCountryNew"] = "1,1;2,0");
        const string panel = "CreatPowerPanel/JoinCountry";
        const string join = panel + "/Dialog/Join";
        Player.Until(join);
        // The point is worked out from the screen's size, to hit the right-hand nation at any
        // resolution: 1280 by 900 gives 960,300.
        Player.Tap($"{Screen.Width * 3 / 4},{Screen.Height / 3}");
        UntilTold("Hill Crown: not open to new lords yet.", "creation-country-closed");
        Player.Tap($"{Screen.Width / 4},{Screen.Height / 3}");
        Picture("creation-countries");
        Assert.Equal("Your choice: League of the Coast", TextOf(panel + "/Dialog/Choice"));
        // The left-hand nation can be chosen in the window, yet the server still refuses it, so
        // this covers a second kind of refusal.
        Player.Tap(join);
        UntilTold("This land belongs to another country.", "creation-country-refused");
    }

    /// <summary>
    /// The account is the name in small letters: "Anna" belongs to the account "anna", with which
    /// Return logs in. The change is made in the same call on the server's loop, so the role is
    /// never seen without it.
    /// </summary>
    void NewRole(string name, Action<Thing>? change = null) =>
        Server.Loop.Ask(() =>
        {
            const int portrait = 1;
            Server.Rules.NewRole(Server.World, name.ToLowerInvariant(), name, portrait);
            change?.Invoke(Server.Player(name).Role);
        });

    /// <summary>Logs in with a role that has no province yet.</summary>
    void Return(Action<Thing>? change = null)
    {
        // Waits for the account check to finish, so that the role and the login come after it.
        Server.Accounts.Check("anna", "secret").Wait();
        NewRole("Anna", change);
        LogIn("anna", "secret");
    }
}
