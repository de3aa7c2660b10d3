using Engine;
using Ordovan.Core.Net;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Service;
using Server;
using VexaEngine.UI.Extends;

namespace Drive;

/// <summary>
/// The steps of a new player from the first screen into the world, either in a single call or one by one with keys and
/// taps only.
/// </summary>
public static class Newcomer
{
    const int Portrait = 10;
    const int MiddleProvince = 7010;
    const string DefaultPassword = "secret";

    public const string NameForm = "CreatPowerPanel/NameNode/Form";
    public const string FoundButton = "CreatPowerPanel/MapNode/Info/Sure";
    public const string FilmCover = "OpeningFilmPanel/Tap";

    /// <summary>
    /// Takes the player with this name to the world map. The account has the same name. A server in this process
    /// creates the city directly; on another server, a new player goes through all the steps.
    /// </summary>
    /// <param name="guided">Whether a new player gets the tutorial.</param>
    public static void Arrive(Driver player, string name = "Anna", bool guided = false)
    {
        var account = name.ToLowerInvariant();
        if (player.Server is { } server)
        {
            server.Accounts.Check(account, DefaultPassword).Wait();
            server.Loop.Ask(() => EnsurePlayer(server, account, name, guided));
        }
        Enter(player, account);
        if (API.Scene.CurSceneType == SceneType.MainScene)
            player.Until(() => API.Role.IsMainCityExist, "The player did not reach the world");
        else
        {
            WaitForForm(player);
            FoundCity(player, name, guided);
        }
        player.UntilMapShows();
    }

    /// <summary>
    /// Logs in without the login window, and waits for the world map or for the screen on which a city is founded.
    /// </summary>
    public static void Enter(Driver player, string account = "anna")
    {
        if (API.Scene is { CurSceneType: not SceneType.LoginScene and not SceneType.None })
            API.Scene.GoBackLogin();
        player.Until(() => API.Scene?.CurSceneType == SceneType.LoginScene, "The login did not open");
        var realm = ServerStateManager.GetInstance().serverList.Values.First();
        API.Connect.Gateway.ConnectToGateway(realm.IP, realm.Port, account, DefaultPassword);
        player.Until(
            () => API.Scene.CurSceneType is SceneType.MainScene or SceneType.CreatScene,
            "The server lets nobody in"
        );
    }

    /// <summary>
    /// Makes sure that an account has a player with a city on this server. Nobody needs to be logged in for that.
    /// </summary>
    /// <returns>False if there was no place for the city.</returns>
    public static bool EnsurePlayer(LocalServer server, string account, string name, bool guided = false)
    {
        if (server.World.PlayerOf(account) != null)
            return true;
        server.Rules.NewRole(server.World, account, name, Portrait);
        if (!guided)
            server.World.PlayerOf(account)!.Role.GuideOver = true;
        var provinces = server.Places.Provinces(new HashSet<(int, int)>()).Select(province => province.Id);
        return server.Rules.FoundMainCity(
            server.World.PlayerOf(account)!,
            provinces.Contains(MiddleProvince) ? MiddleProvince : provinces.First()
        );
    }

    public static void Login(Driver player, string account = "anna", string password = DefaultPassword)
    {
        player.Until("LoginPanel/UI/ChildAccountPanel");
        player.Wait(0.5);
        player.Do("key ctrl+a");
        player.Type(account);
        player.Do("key tab");
        player.Type(password);
        player.Do("key enter");
        player.Do("key enter");
        WaitForForm(player);
    }

    /// <summary>
    /// Waits for the form in which a new player enters a name. A tap skips the film that may be shown before.
    /// </summary>
    public static void WaitForForm(Driver player)
    {
        player.Until(
            static () => SceneView.Find(NameForm) != null || SceneView.Find(FilmCover) != null,
            "No role can be made"
        );
        if (SceneView.Find(FilmCover) != null)
            player.Tap(FilmCover);
        player.Until(NameForm);
        player.Until(() => TextInput.CaretArea != null, "No name can be typed");
        player.Wait(0.5);
    }

    public static void EnterName(Driver player, string name)
    {
        player.Type(name);
        player.Do("key enter");
    }

    /// <summary>
    /// Waits until the map of provinces shows, and taps its middle to choose the province there.
    /// </summary>
    public static void ChooseProvince(Driver player)
    {
        player.Until(FoundButton);
        player.Until(
            () => SceneView.Find("CreatPowerPanel/MapNode/Land/DragMap/ChooseFragments")?.Transform.Count > 0,
            "There is no map"
        );
        player.Wait(1);
        player.Tap($"{Screen.Width / 2},{Screen.Height / 2}");
        player.Wait(0.5);
        // A province that was full before only opens with the server's answer to the tap.
        player.Until(
            static () => SceneView.Find(FoundButton)?.Get<CButton>()?.Interactable == true,
            "The province is not open"
        );
    }

    /// <summary>
    /// Enters the name of a new player and founds their city, in the province in the middle of the map of provinces.
    /// </summary>
    public static void FoundCity(Driver player, string name = "Anna", bool guided = false)
    {
        EnterName(player, name);
        ChooseProvince(player);
        player.Do("key enter");
        player.Until(
            () => API.Scene.CurSceneType == SceneType.MainScene && API.Role.IsMainCityExist,
            "The player did not reach the world"
        );
        if (!guided)
            API.DataService.Running<GuideDataService>()?.EndAllTutorials();
    }

    /// <summary>Waits until the world map has opened, and enters the player's city.</summary>
    public static void EnterCity(Driver player)
    {
        player.UntilMapShows();
        API.CommonUI.GotoCityScene(API.Role.MainCityUID, MainCity: true, new(0, 1.5f, 0));
        player.Until("MainCityPanel");
        player.Wait(1.5);
    }
}
