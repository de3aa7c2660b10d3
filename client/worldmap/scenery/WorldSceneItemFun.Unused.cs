namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use: another name for <see cref="BuildingNames"/>.</summary>
public static class WorldSceneItemFun
{
    public static BuildNameInfo GetBuildName(WorldBuildInfo? build, string landName) =>
        BuildingNames.Get(build, landName);
}
