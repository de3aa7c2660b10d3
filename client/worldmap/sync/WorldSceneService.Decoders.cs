using static Ordovan.GameLogic.Scene.World.WorldBuildInfo;

namespace Ordovan.GameLogic.Service;

// Not in use. Reads tiles, cities and armies in older formats, and updates the map with them.
public sealed partial class WorldSceneService
{
    const int KeptDistance = 80;

    // ---------- tiles and cities

    bool IsReady(string caller)
    {
        if (mWorldCity is null)
            LogHelper.LogWarning("mWorldCity is NULL at ", caller, "()");
        else if (mWorldMarch is null)
            LogHelper.LogWarning("mWorldMarch is NULL at ", caller, "()");
        return mWorldCity is not null && mWorldMarch is not null;
    }
}
