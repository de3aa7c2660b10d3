namespace Ordovan.GameLogic.Scene.World;

/// <summary>A text on the map with a countdown.</summary>
/// <param name="End">The server time at which the countdown ends.</param>
/// <param name="Armies">The number of armies that do the work, or 0 for countdowns without armies.</param>
public readonly record struct WorkLeft(WorldSceneItemType Kind, long End, int Armies = 0)
{
    /// <summary>The key of the countdown's text, which has a placeholder for the time.</summary>
    public string Key =>
        Kind switch
        {
            WorldSceneItemType.AbandonTile or WorldSceneItemType.AbandonBuild => "ui_landinfo_abandontime",
            WorldSceneItemType.DeclareTime => "UI_DeclareTime",
            WorldSceneItemType.StudySingularity => "UI_ResearchTime",
            WorldSceneItemType.OccupyResTime => "UI_UnlockTime",
            WorldSceneItemType.OccupyBuildTime => "UI_HeldTime",
            _ => "UI_BuildTime",
        };
}
