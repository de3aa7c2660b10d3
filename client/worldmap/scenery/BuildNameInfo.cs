namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The texts below a city or another building on the map: its name, and below that its holder. Each can have an icon.
/// </summary>
/// <param name="mStrBuildName">Empty where the holder's name is enough.</param>
public readonly record struct BuildNameInfo(
    string mStrBuildName,
    string mStrBuildIcon,
    string mStrOwnerName,
    string mStrOwnerIcon,
    Color mStrBuildColor,
    Color mStrOwnerColor
)
{
    public static readonly BuildNameInfo None = new(
        mStrBuildName: "",
        mStrBuildIcon: "",
        mStrOwnerName: "",
        mStrOwnerIcon: "",
        mStrBuildColor: default,
        mStrOwnerColor: default
    );
}
