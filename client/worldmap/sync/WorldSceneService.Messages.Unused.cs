namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class WorldSceneService
{
    public enum WildRefreshType
    {
        REFRESH_TYPE_INVALID,
        REFRESH_TYPE_WEEKDAY,
        REFRESH_TYPE_DAY,
    }
}
