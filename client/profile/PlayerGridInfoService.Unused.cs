namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class PlayerGridInfoService
{
    public int GetGridAmountByRestype(int resType) => PlayerGridList.Count(tile => tile.mResType == resType);

    /// <summary>Returns the lowest level of the player's tiles of this kind, or 0 if there are none.</summary>
    public int GetMinLVByRestype(ResType resType) =>
        PlayerGridList
            .Where(tile => tile.mResType == (int)resType)
            .Select(static tile => (int)tile.mLevel)
            .DefaultIfEmpty()
            .Min();
}
