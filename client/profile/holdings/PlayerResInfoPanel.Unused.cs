using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.UI;

// Members that nothing calls yet.
public sealed partial class PlayerResInfoPanel
{
    /// <summary>Updates the rows that show this holding.</summary>
    public void RefreshAbandonTime(int x, int y)
    {
        foreach (var cell in mResRect.GetAllScrollBase<PlayerResInfoCell>())
            if (cell.EqualCoord(x, y))
                cell.Refresh();
    }

    public void RefreshAbandonTimeData(PlayerGridInfo gridInfo) =>
        ResetListAbandonTime(GetKind(gridInfo), gridInfo.mX, gridInfo.mY, gridInfo.mAbandonTime);

    /// <summary>Updates the time at which the player loses an outpost.</summary>
    public void RefreshAbandonTimeData(LandresInfo info) =>
        ResetListAbandonTime(LandInfoType.AttachCity, info.mCoordX, info.mCoordY, info.mAbandonTime);

    void ResetListAbandonTime(LandInfoType kind, int x, int y, long time)
    {
        if (Find(kind, x, y) is { } entry)
            entry.ResetTimeData(time);
        else
            LogHelper.LogError("cannot find abandon land!!! x:", x, "  y:", y);
    }
}
