using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;

namespace Drive;

/// <summary>The steps of a new player from the first screen into the world, with keys and taps only.</summary>
public static class Newcomer
{
    public const string Form = "CreatPowerPanel/NameNode/Form", Found = "CreatPowerPanel/MapNode/Info/Sure";

    public static void Login(Driver player, string account = "anna", string password = "secret")
    {
        player.Until("LoginPanel/UI/ChildAccountPanel");
        player.Wait(0.5);
        player.Do("key ctrl+a");
        player.Type(account);
        player.Do("key tab");
        player.Type(password);
        player.Do("key enter");
        player.Do("key enter");
        player.Until(Form);
        player.Until(() => TextInput.Area != null, "No name can be typed");
        player.Wait(0.5);
    }

    public static void Name(Driver player, string name)
    {
        player.Type(name);
        player.Do("key enter");
    }

    /// <summary>Taps the middle of the map, and waits until the server has said that one can settle there.</summary>
    public static void ChooseProvince(Driver player)
    {
        player.Until(Found);
        player.Until(() => SceneView.Find("CreatPowerPanel/MapNode/DragMap/ChooseFragments")?.Transform.Count > 0, "There is no map");
        player.Wait(1);
        player.Tap($"{Screen.Width / 2},{Screen.Height / 2}");
        player.Wait(0.5);
    }

    public static void Settle(Driver player, string name = "Anna")
    {
        Name(player, name);
        ChooseProvince(player);
        player.Do("key enter");
        player.Until(() => API.Scene.CurSceneType == SceneType.MainScene && API.Role.IsMainCityExist, "The player did not reach the world");
    }

    /// <summary>Through the clouds into the own city, once the world stands.</summary>
    public static void EnterCity(Driver player)
    {
        player.Until(() => SceneView.Find("MainPanel") != null && SceneView.Find("LoadingPanel") == null, "The world does not open");
        player.Wait(1);
        API.CommonUI.GotoCityScene(API.Role.MainCityUID, true, new(0, 1.5f, 0));
        player.Until("MainCityPanel");
        player.Wait(1.5);
    }
}
