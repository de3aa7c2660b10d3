namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class CreateRole_ContinentSerializer
{
    /// <summary>Returns the continent with this colour on the map picture, within the given tolerance.</summary>
    public CreateRole_ContinentInfo? IsHasColor(int destR, int destG, int destB, int offsetVal) =>
        mArrays.First((destR, destG, destB, offsetVal), static (row, seen) =>
            Math.Abs(seen.destR - row.R) <= seen.offsetVal
            && Math.Abs(seen.destG - row.G) <= seen.offsetVal
            && Math.Abs(seen.destB - row.B) <= seen.offsetVal
        );
}
