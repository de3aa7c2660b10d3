/*
 * Forwards to the block's own members and stores nothing itself, so a change through either name
 * shows in both.
 */
namespace Ordovan.GameLogic.Scene.World;

// Other names for members, and one that nothing calls yet.
public sealed partial class Regin
{
    static Stack<Regin> freeRegin => releasedBlocks;
    static Dictionary<(int, int), Regin> reginMap => blocks;
    UIPanel?[] regionLayers => panels;
    bool genNew => isNew;
    bool doneCheckVisible => isChecked;

    void LoadReginData() => LoadTiles();

    void GenRegionMeshForOptimization() => PaintGround();

    /// <summary>
    /// Needs a filled dataBuffer, and appends 8 * 8 = 64 tiles without clearing the list first.
    /// </summary>
    void CreateTile() => CreateTiles();

    public void UpdateRegionLayers()
    {
        foreach (var panel in panels)
            panel?.FourceUpdate();
    }
}
