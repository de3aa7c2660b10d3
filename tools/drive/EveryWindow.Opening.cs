using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Scene.World;

namespace Drive;

// Opens the windows one after the other, for tests and pictures.
public static partial class EveryWindow
{
    /// <summary>Opens the windows one after the other, and saves a picture of each.</summary>
    /// <param name="words">The folder for the pictures, then the names of windows. Without names, all windows are
    /// opened.</param>
    /// <returns>Texts in the windows that can hardly be read, one per line.</returns>
    public static string Save(Driver player, string words)
    {
        if (words.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var folder, .. var names])
            throw new DriveException("windows FOLDER [NAME]");
        var faults = new List<string>();
        Open(player, names, window =>
        {
            faults.AddRange(TextLayoutFaults.In(window.Name));
            Shot.Save(Path.Combine(folder, window.Name + ".png"));
        });
        return string.Concat(faults.Distinct().Select(static line => line + "\n"));
    }

    /// <summary>Opens windows one after the other.</summary>
    /// <param name="names">Names of the windows to open; empty for all.</param>
    /// <param name="whenOpen">Called while the window is open.</param>
    public static void Open(Driver player, string[] names, Action<Window> whenOpen)
    {
        var server = player.Server
            ?? throw new DriveException("The windows' data can only be added to a server in this process.");
        // Prepare the world only once: the neighbour stays in it.
        if (server.Loop.Ask(() => server.World.PlayerNamed(NeighbourName)) is null)
        {
            if (server.Loop.Ask(() => server.World.Players.Count) > 1)
                throw new DriveException("The world must have only one player: use another --user-folder.");
            PrepareWorld(server);
        }
        if (API.Scene.CurSceneType != SceneType.MainScene)
            API.CommonUI.GotoWorldScene(API.Role.MainCityPos.x, API.Role.MainCityPos.y);
        player.Until(
            static () => API.Scene.CurSceneType == SceneType.MainScene && SceneView.Find("MainPanel") is not null,
            "The map does not open"
        );
        player.Wait(2);
        // Load the map again, because it doesn't know yet what was added directly on the server.
        WorldMapManager.Instance.RequestView(all: true);
        player.Wait(1);
        OpenAll(OnTheMap);
        if (names.Length > 0 && !InTheCity.Any(window => names.Contains(window.Name)))
            return;
        Newcomer.EnterCity(player);
        OpenAll(InTheCity);

        void OpenAll(IEnumerable<Window> windows)
        {
            foreach (var window in windows.Where(window => names.Length == 0 || names.Contains(window.Name)))
            {
                window.Open();
                player.Until(window.Name);
                player.Wait(1);
                whenOpen(window);
                while (API.UIService.Back())
                    player.RunFrame();
                // Stop the messages of this window, so that they don't show in the next one.
                API.CommonUI.MessageBox?.Stop();
            }
        }
    }
}
