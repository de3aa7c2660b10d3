namespace Ordovan.GameLogic.Scene.World;

/// <summary>The building site of a player.</summary>
public sealed class PersonalBuildEffect : BuildingSite
{
    public PersonalBuildEffect(string id, int buildType, int buildLevel, int count)
        : base(id, count) => ChangeResult(buildType, buildLevel);

    /// <summary>The kind of building that is being built.</summary>
    public int nBuildType { get; private set; }

    /// <summary>The level that the building will have after the work.</summary>
    public int nBuildLv { get; private set; }

    /// <summary>Shows the building site of another kind or level of building.</summary>
    public void ChangeResult(int buildType, int buildLevel)
    {
        if ((buildType, buildLevel) == (nBuildType, nBuildLv))
            return;
        // Fall back to the lowest level in the table: a building's first level depends on its land, and needn't be 1.
        var kind = Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig(buildType);
        if ((kind?.GetLvInfo(buildLevel) ?? kind?.GetMinLvInfo()) is not { } row)
            return;
        nBuildType = buildType;
        nBuildLv = buildLevel;
        Show(row.BuildingEffectPrefab);
    }
}
