namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class MapTools
{
    /// <summary>Returns the position of a tile on a layer whose middle shows another tile.</summary>
    public Vector2 GetUIPosByDataPos(Vector2 dataPos, Vector2 mapCenter) =>
        new(((int)dataPos.X - mapCenter.X) * Scale, -((int)dataPos.Y - mapCenter.Y) * Scale);

    public static IntVector2 GetMapRealOffset(Vector2 offset, float scale) =>
        new((int)((offset.X - offset.Y) * One45Sin / scale), (int)((offset.X + offset.Y) * One45Sin / scale));

    public List<int> GetNewMapFragments_Temp(List<int> numbers) => GetNewNumbers(FragmentNumbersOld_Temp, numbers);

    public List<int> GetOutMapFragments_Temp(List<int> numbers) => GetOutNumbers(FragmentNumbersOld_Temp, numbers);

    /// <summary>The size of a small piece of the map, in tiles.</summary>
    public IntVector2 FragmentVec { get; } = new(nSmallFragment, nSmallFragment);
}
