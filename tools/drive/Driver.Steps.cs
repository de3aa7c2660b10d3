using System.Numerics;
using Engine;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.UI;
using VexaEngine.UI.Extends;

namespace Drive;

// Steps that many journeys share.
public sealed partial class Driver
{
    /// <summary>How long the view of the world map takes to reach another tile at most.</summary>
    const double MapTravelSeconds = 3;

    /// <summary>Waits until no object with this path shows anymore.</summary>
    public void UntilGone(string path) => Until(() => SceneView.Find(path) is null, $"\"{path}\" still shows");

    /// <summary>
    /// Waits until the world map has opened and can be tapped. A new player may see a dialogue there first.
    /// </summary>
    public void UntilMapShows()
    {
        Until(
            static () =>
                WorldMapManager.Instance?.InitedView == true
                && (SceneView.Find("MainPanel") ?? SceneView.Find("DialoguePanel")) is not null
                && SceneView.Find("LoadingPanel") is null,
            "The world map did not open"
        );
        Settle();
    }

    /// <summary>Waits until a battle shows and can be left.</summary>
    public void UntilBattleShows()
    {
        Until("FightMainPanel/SubView/Back");
        Until(static () => API.CommonUI.CloudLoading is { Travelling: false }, "The loading clouds did not open");
    }

    /// <summary>Clicks "Yes", "No" or "Close" below a message as soon as it shows.</summary>
    public void AnswerMessage(string button) => Tap("MessagePanel/hideNode/Bg/" + button);

    /// <summary>Closes the window that celebrates a new hero, star or item.</summary>
    public void CloseHeroCard()
    {
        Until("GetHeroCradPanel");
        // The window ignores clicks in its first second.
        Wait(1);
        Tap("GetHeroCradPanel/Bg");
        UntilGone("GetHeroCradPanel");
    }

    /// <summary>Closes all windows above the scene, also those that were waiting for their turn.</summary>
    public void CloseAllWindows()
    {
        while (API.UIService.Back())
            Settle();
    }

    /// <summary>Clicks a row or card of a list as soon as it shows.</summary>
    /// <param name="list">The path of the list.</param>
    /// <param name="index">Counted among the visible cells: 0 is the first one, ^1 the last.</param>
    /// <param name="part">The path of a button in the cell, or null to click the middle of the cell.</param>
    public void TapCell(string list, Index index, string? part = null)
    {
        Until(() => FindCell(list, index) is not null, $"The list \"{list}\" has no cell {index}");
        Settle();
        var cell = FindCell(list, index)!;
        if (part is null)
            Hand.Tap(Hand.Middle(cell));
        else
            Hand.Tap(cell.Transform.Find(part)?.Owner ?? throw new DriveException($"The cell has no \"{part}\"."));
    }

    /// <summary>Moves the view of the world map to a tile.</summary>
    public void ShowTile(int x, int y)
    {
        WorldMapManager.Instance.MoveTo(x, y, openCard: false);
        Wait(MapTravelSeconds);
    }

    /// <summary>Moves the view of the world map to a tile, and opens its card or window.</summary>
    public void OpenTile(int x, int y)
    {
        WorldMapManager.Instance.MoveTo(x, y);
        Settle();
    }

    /// <summary>Returns the path of a command's button on the card of a tile.</summary>
    public static string CommandButton(TileCommand command) => $"RedeployPanel/UI/SubGo/btns/Button_{(int)command}";

    /// <summary>Clicks a command on the card of a tile as soon as it shows.</summary>
    public void TapCommand(TileCommand command) => Tap(CommandButton(command));

    /// <summary>Clicks a tile of the world map, which must be on the screen.</summary>
    public void TapTile(int x, int y)
    {
        var map = WorldMapManager.Instance.TileMap ?? throw new DriveException("The world map is not open.");
        Settle();
        var point = map.mCamera.ToScreen(map.GetWorldPosByData(x, y));
        Hand.Tap(new Vector2(point.X, point.Y));
    }

    /// <summary>The button that sends out the chosen army, below the forecast.</summary>
    public const string SendButton = "ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng";

    /// <summary>Chooses the first army of the list, and waits for the forecast of its march.</summary>
    public void ChooseArmy()
    {
        Tap("ChooseArmyLoopScrollItem/Click");
        Until(SendButton);
    }

    /// <summary>Sends the first army of the list in the window that asks for an army.</summary>
    public void SendArmy()
    {
        ChooseArmy();
        Tap(SendButton);
        Until(static () => SceneView.Find("ChooseArmySurePanel") is null, "The army did not set out");
    }

    static SceneObject? FindCell(string list, Index index)
    {
        if (SceneView.Find(list) is not { } owner)
            return null;
        var cells = new List<ScrollCellBase>();
        owner.ListBelow(cells);
        return cells.OrderBy(static cell => cell.index).ElementAtOrDefault(index)?.Owner;
    }
}
