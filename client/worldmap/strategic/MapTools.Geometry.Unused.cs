namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class MapTools
{
    /// <summary>Half the sine of 45 degrees.</summary>
    public const float Half45Sin = 0.35355f;

    // The number of small pieces across and down the map.
    public int MaxXNumber => AreaGrid.MapSize / SmallPieceSide;
    public int MaxYNumber => AreaGrid.MapSize / SmallPieceSide;

    /// <summary>A second list of shown pieces.</summary>
    public List<int> FragmentNumbersOld_Temp { get; private set; } = [];

    public void AddOldFragments_temp(List<int> numbers) => FragmentNumbersOld_Temp = numbers;

    /// <summary>Returns the position of a tile on a layer whose middle shows another tile.</summary>
    public Vector2 GetUIPosByDataPos(Vector2 dataPos, Vector2 mapCenter) =>
        new(((int)dataPos.X - mapCenter.X) * Scale, -((int)dataPos.Y - mapCenter.Y) * Scale);

    public static IntVector2 GetMapRealOffset(Vector2 offset, float scale) =>
        new((int)((offset.X - offset.Y) * Sin45 / scale), (int)((offset.X + offset.Y) * Sin45 / scale));

    public List<int> GetNewMapFragments_Temp(List<int> numbers) => OnlyInFirst(numbers, FragmentNumbersOld_Temp);

    public List<int> GetOutMapFragments_Temp(List<int> numbers) => OnlyInFirst(FragmentNumbersOld_Temp, numbers);

    /// <summary>The size of a small piece of the map, in tiles.</summary>
    public IntVector2 FragmentVec { get; } = new(SmallPieceSide, SmallPieceSide);
}
