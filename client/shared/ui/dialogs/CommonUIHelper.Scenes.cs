namespace Ordovan.GameLogic.UI;

// Functions that change between the world map, the cities and the battles, hidden by clouds.
public sealed partial class CommonUIHelper
{
    /// <summary>Closes the clouds over the screen and shows a city behind them.</summary>
    /// <param name="action">Runs with <paramref name="actionVar"/> when the scene is ready.</param>
    public void GotoCityScene(
        string strCityUID,
        bool MainCity,
        Vector3 CameraPos,
        OnNextEnterFrameDelegate? action = null,
        VarStore? actionVar = null
    )
    {
        if (EnsureRunning(CloudLoading))
            CloudLoading.GotoCityScene(strCityUID, MainCity, CameraPos, action, actionVar);
    }

    /// <summary>Closes the clouds over the screen and shows a tile of the world map behind them.</summary>
    /// <param name="action">Runs with <paramref name="actionVar"/> when the scene is ready.</param>
    public void GotoWorldScene(int PosX, int PosY, OnNextEnterFrameDelegate? action = null, VarStore? actionVar = null)
    {
        if (TileMap.list is [var map, ..])
            map.EndFollow();
        if (EnsureRunning(CloudLoading))
            CloudLoading.GotoWorldScene(PosX, PosY, action, actionVar);
    }

    /// <summary>Closes the clouds over the screen and shows a battle behind them.</summary>
    public void GotoBattleScene(VarStore varStore)
    {
        if (EnsureRunning(CloudLoading))
            CloudLoading.GotoBattleScene(varStore);
    }

    /// <summary>Opens the clouds when the new scene is ready.</summary>
    public void PlayReverse()
    {
        if (CloudLoading?.CloudState == true && EnsureRunning(CloudLoading))
            CloudLoading.PlayReverse();
    }
}
