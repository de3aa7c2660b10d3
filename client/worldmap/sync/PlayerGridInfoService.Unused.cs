namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class PlayerGridInfoService
{
    public int GetGridAmountByRestype(int resType) => PlayerGridList.Count(field => field.mResType == resType);

    /// <summary>Returns the lowest level of the player's fields of this kind, or 0 if there are none.</summary>
    public int GetMinLVByRestype(ResType resType) =>
        PlayerGridList
            .Where(field => field.mResType == (int)resType)
            .Select(static field => (int)field.mLevel)
            .DefaultIfEmpty()
            .Min();

    public PlayerGridRecord? mPlayerGridRecord => Record;
}
